import { type KeyboardEvent, useState } from "react";

import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { hasRight } from "../access/rights.ts";
import { BalanceBadge } from "../forms/BalanceBadge.tsx";
import type { Party } from "../records/party.ts";
import { partyBalance } from "../values/balances.ts";
import { formatCount } from "../values/numbers.ts";
import { findPartyChoices } from "./findParties.ts";
import { PartyName, type SupplierMark } from "./PartyName.tsx";

/** An answer besides the parties: none, or a new account. */
export interface ExtraOption {
  value: string;
  label: string;
}

interface PartySearchProps {
  label: string;
  parties: readonly Party[];
  extras: readonly ExtraOption[];
  sup: SupplierMark | undefined;
  onChoose: (value: string) => void;
  onClose: () => void;
}

const shownHits = 8;

/** The open picker: a name or phone is typed, the first hits can be pressed. */
export function PartySearch(props: PartySearchProps) {
  const { label, parties, extras, sup, onChoose, onClose } = props;
  const [query, setQuery] = useState("");
  const isAsked = query.trim() !== "";
  const hits = isAsked ? findPartyChoices(parties, query) : [];
  const hidden = hits.length - shownHits;

  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Enter" && event.key !== "Escape") return;
    // Neither the form nor the dialog around it is meant.
    event.preventDefault();
    event.stopPropagation();
    if (event.key === "Escape") onClose();
    else if (hits.length === 1) onChoose(hits[0]!.id);
  };
  return (
    <div className="tx-stack tx-search">
      <TextField
        label={`${label} (${formatCount(parties.length)})`}
        value={query}
        onChange={setQuery}
        onKeyDown={onKeyDown}
        placeholder="اكتب أول حروف الاسم أو رقم الموبايل"
        enterKeyHint="search"
        autoFocus
        hint={
          isAsked
            ? hits.length === 0 && "مفيش نتيجة."
            : "اكتب جزء من الاسم وهيظهر هنا، من غير ما نعرض كل الأسماء."
        }
      />
      {hits.length > 0 && <PartyHits hits={hits} sup={sup} onChoose={onChoose} />}
      {hidden > 0 && (
        <small className="tx-soft">{`فيه ${formatCount(hidden)} كمان. اكتب أكتر عشان تضيّق.`}</small>
      )}
      <div className="tx-actions">
        {extras.map((extra) => (
          <PlainButton
            key={extra.value}
            variant="secondary"
            compact
            onClick={() => onChoose(extra.value)}
          >
            {extra.label}
          </PlainButton>
        ))}
        <PlainButton variant="ghost" compact onClick={onClose}>
          إغلاق
        </PlainButton>
      </div>
    </div>
  );
}

interface PartyHitsProps extends Pick<PartySearchProps, "sup" | "onChoose"> {
  hits: readonly Party[];
}

/** The first hits, to be pressed. */
export function PartyHits({ hits, sup, onChoose }: PartyHitsProps) {
  const shown = hits.slice(0, shownHits);
  return (
    <Rows>
      {shown.map((party) => (
        <Row
          key={party.id}
          title={<PartyName party={party} sup={sup} marked />}
          end={hasRight("parties") ? <Balance party={party} /> : phoneOfNamesake(party, shown)}
          onClick={() => onChoose(party.id)}
        />
      ))}
    </Rows>
  );
}

/** Who sees no balances still tells two of one name apart. */
const phoneOfNamesake = (party: Party, shown: readonly Party[]) =>
  shown.some((other) => other !== party && other.name === party.name) ? (
    <bdi className="tx-n">{party.ph}</bdi>
  ) : undefined;

function Balance({ party }: { party: Party }) {
  const balance = partyBalance(party);
  return balance === 0 ? "صفر" : <BalanceBadge v={balance} cur={party.cur} />;
}
