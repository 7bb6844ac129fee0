import { useMemo, useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { DateField } from "../../core/forms/DateField.tsx";
import { findPartyChoices } from "../../core/pickers/findParties.ts";
import { NameWithOffers } from "../../core/pickers/NameWithOffers.tsx";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import { PartyHits } from "../../core/pickers/PartySearch.tsx";
import type { Party } from "../../core/records/party.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { currencyName } from "../../core/values/currencies.ts";
import { parseDayMonth } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { isOwnWarehouse } from "../../core/values/stock.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { type DocumentDraft, partiesFor } from "./documentDraft.ts";
import type { DocumentForm } from "./documentForm.ts";
import { isPurchaseDocument, isStockDocument } from "./documentKinds.ts";
import { sideWord, symbolOf } from "./documentSums.ts";
import { documentPlaces } from "./missingInDocument.ts";
import { type NewPartyDraft, NewPartyDialog } from "./NewPartyDialog.tsx";

interface DocumentPartySectionProps {
  draft: DocumentDraft;
  form: DocumentForm;
  onChange: (fields: Partial<DocumentForm>) => void;
  onParty: (pid: string) => void;
  parties: readonly Party[];
  whs: readonly Warehouse[];
  /** Absent for a user who may open no accounts. */
  onNewParty: ((party: NewPartyDraft) => boolean) | undefined;
}

const newParty = "+new";

/** For whom, when, and out of which warehouse. */
export function DocumentPartySection(props: DocumentPartySectionProps) {
  const { draft, form, onChange, onParty, parties, whs, onNewParty } = props;
  const [isAdding, setIsAdding] = useState(false);
  const { kind, party } = draft;
  const fitting = useMemo(() => partiesFor(kind, parties), [kind, parties]);
  const isPurchase = isPurchaseDocument(draft);
  const isExpense = kind === "pay";
  const title = isExpense
    ? "الصرف لمين؟"
    : isPurchase
      ? "المورد"
      : kind === "rcpt"
        ? "العميل (اللي دفع)"
        : "العميل";
  const newLabel = isPurchase ? "+ مورد جديد" : "+ عميل جديد";
  const choice = {
    parties: fitting,
    value: party?.id ?? "",
    onChange: (pid: string) => (pid === newParty ? setIsAdding(true) : onParty(pid)),
    post: onNewParty && [{ value: newParty, label: newLabel }],
  };
  return (
    <Group id={documentPlaces.party} label={title} heading>
      <div>
        {isExpense && (
          <PartyPicker
            {...choice}
            label="اختر مورد أو عميل، أو مصروف بدون حساب"
            noneLabel="مصروف (بدون حساب)"
            sup="suffix"
          />
        )}
        {!isExpense && fitting.length > 0 && (
          <PartyPicker {...choice} label={isPurchase ? "اختر المورد" : "اختر العميل"} />
        )}
        {party && hasRight("parties") && <BalanceNow party={party} />}
      </div>
      {!isExpense &&
        fitting.length === 0 &&
        (onNewParty ? (
          <PlainButton variant="secondary" onClick={() => setIsAdding(true)}>
            {newLabel}
          </PlainButton>
        ) : (
          <p>{isPurchase ? "ضيف مورد الأول من صفحة الموردين." : "ضيف عميل الأول من صفحة العملاء."}</p>
        ))}
      {isAdding && onNewParty && (
        <NewPartyDialog
          isSupplier={isPurchase}
          onAdd={onNewParty}
          onClose={() => setIsAdding(false)}
        />
      )}
      {isExpense && !party && (
        <Recipient
          name={form.recipient}
          onName={(recipient) => onChange({ recipient })}
          parties={fitting}
          onParty={onParty}
        />
      )}
      <div className="tx-fields">
        <DateField
          label="التاريخ"
          value={form.d}
          onChange={(d) => onChange({ d })}
          read={parseDayMonth}
        />
        {isStockDocument(draft) && whs.length > 1 && (
          <SelectField
            label="المخزن"
            value={draft.wh}
            onChange={(wh) => onChange({ wh })}
            options={whs.map((warehouse) => ({
              value: warehouse.id,
              label: warehouse.name,
              isName: isOwnWarehouse(warehouse),
            }))}
          />
        )}
      </div>
    </Group>
  );
}

interface RecipientProps extends Pick<DocumentPartySectionProps, "parties" | "onParty"> {
  name: string;
  onName: (name: string) => void;
}

/** Who is paid without an account. One who has an account is offered by it: paid as an expense, he would still be owed. */
function Recipient({ name, onName, parties, onParty }: RecipientProps) {
  const hits = useMemo(() => (name.trim() ? findPartyChoices(parties, name) : []), [parties, name]);
  return (
    <NameWithOffers>
      <TextField
        id={documentPlaces.recipient}
        label="اسم المستلم / نوع المصروف"
        placeholder="مثال: إيجار المحل، كهرباء، مصاريف شحن"
        value={name}
        onChange={onName}
      />
      {hits.length > 0 && (
        <div className="tx-suggest">
          <PartyHits hits={hits} sup="suffix" onChoose={onParty} />
        </div>
      )}
    </NameWithOffers>
  );
}

function BalanceNow({ party }: { party: Party }) {
  const balance = partyBalance(party);
  const side = sideWord(balance);
  return (
    <p className="tx-soft">
      {"رصيده دلوقتي: "}
      <Sum value={formatMoney(balance)} unit={symbolOf(party.cur)} />
      {side && ` ${side}`}
      {` (حساب بال${currencyName(party.cur)})`}
    </p>
  );
}
