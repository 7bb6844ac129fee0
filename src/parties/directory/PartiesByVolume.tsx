import { useCallback, useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { Button } from "../../core/forms/Button.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import type { Party } from "../../core/records/party.ts";
import { partyBalance, partyVolume } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { initials } from "../initials.ts";
import { ContactActions, greeting } from "./ContactActions.tsx";
import type { DirectoryCallbacks } from "./directoryCallbacks.ts";
import { phoneLabel } from "./PartyCard.tsx";

type Callbacks = Pick<DirectoryCallbacks, "update" | "onOpen">;

interface PartiesByVolumeProps extends Callbacks {
  found: readonly Party[];
}

/** Customers or suppliers with what was traded; one opens to its number and trade. */
export function PartiesByVolume({ found, update, onOpen }: PartiesByVolumeProps) {
  const [openId, setOpenId] = useState("");
  const row = useCallback(
    (party: Party) => (
      <li key={party.id}>
        <VolumeRow
          party={party}
          isOpen={party.id === openId}
          onToggle={() => setOpenId(party.id === openId ? "" : party.id)}
        />
        {party.id === openId && (
          <ContactPanel
            party={party}
            update={update}
            onOpen={onOpen}
            onClose={() => setOpenId("")}
          />
        )}
      </li>
    ),
    [openId, update, onOpen],
  );
  return (
    <Group label="">
      {found.length === 0 ? <p>مفيش حسابات.</p> : <LongList waits items={found} render={row} />}
    </Group>
  );
}

interface VolumeRowProps {
  party: Party;
  isOpen: boolean;
  onToggle: () => void;
}

function VolumeRow({ party, isOpen, onToggle }: VolumeRowProps) {
  const { name, k, biz, ph, cur } = party;
  const { v, n, last } = partyVolume(party);
  const balance = partyBalance(party);
  const unit = currencySymbol(cur);
  return (
    <button type="button" className="tx-row tx-fact-row" aria-expanded={isOpen} onClick={onToggle}>
      <span className="tx-dot is-initials" data-nolang="1" aria-hidden="true">
        {initials(name)}
      </span>
      <span className="tx-body">
        <b dir="auto" data-nolang="1">
          {name}
        </b>
      </span>
      <span className="tx-sum">
        <Sum value={formatMoney(v)} unit={unit} />
        <small>{k === "s" ? "مشتريات" : "مبيعات"}</small>
      </span>
      <span className="tx-briefs">
        <small>{biz ? <span data-nolang="1">{biz}</span> : "النشاط: غير مسجل"}</small>
        {ph && (
          <small>
            <bdi className="tx-n">
              <WholeNumbers text={ph} />
            </bdi>
          </small>
        )}
        <small>
          <span>{`${n} عملية`}</span>
          {" · "}
          <span>{`آخر تعامل ${last || "-"}`}</span>
        </small>
        <small>
          <span>{`الرصيد ${formatMoney(balance)}`}</span> <span>{unit}</span>{" "}
          {balance !== 0 && <span>{balance > 0 ? "عليه" : "له"}</span>}
        </small>
      </span>
    </button>
  );
}

interface ContactPanelProps extends Callbacks {
  party: Party;
  onClose: () => void;
}

/** What an account lacks, everybody may add; only who may edit replaces it. */
const isLocked = (stored: string) => stored !== "" && !hasRight("del");

function ContactPanel({ party, update, onOpen, onClose }: ContactPanelProps) {
  const [before] = useState({ ph: party.ph ?? "", biz: party.biz ?? "" });
  const [form, setForm] = useState(before);
  const save = () => {
    // A field that the user left alone may have changed elsewhere in the meantime.
    const changed = {
      ...(form.ph !== before.ph && { ph: form.ph.trim() }),
      ...(form.biz !== before.biz && { biz: form.biz.trim() }),
    };
    const along = { done: "تم الحفظ.", forMs: 2000 };
    if (update(party.id, (newest) => ({ ...newest, ...changed }), along)) onClose();
  };
  return (
    <div className="tx-inset tx-stack">
      <div className="tx-fields">
        <TextField
          label={phoneLabel}
          inputMode="tel"
          readOnly={isLocked(before.ph)}
          value={form.ph}
          onChange={(ph) => setForm({ ...form, ph })}
        />
        <TextField
          label="النشاط / شغله إيه"
          readOnly={isLocked(before.biz)}
          value={form.biz}
          onChange={(biz) => setForm({ ...form, biz })}
        />
      </div>
      <div className="tx-actions">
        <Button
          needs={isLocked(before.ph) && isLocked(before.biz) ? "edit" : undefined}
          compact
          onClick={save}
        >
          حفظ
        </Button>
        <PlainButton variant="secondary" compact onClick={() => onOpen(party.id)}>
          فتح الحساب
        </PlainButton>
        <ContactActions phone={party.ph ?? ""} message={greeting(party.name)} />
      </div>
    </div>
  );
}
