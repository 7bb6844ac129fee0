import { memo } from "react";

import { BalanceBadge } from "../../core/forms/BalanceBadge.tsx";
import { keepsLanguage, type Party } from "../../core/records/party.ts";
import { partyBalance, trustLevel } from "../../core/values/balances.ts";
import { currencyName } from "../../core/values/currencies.ts";
import { Row } from "../../kit/Row.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { debtAgeing } from "../debtAges.ts";

interface PartyRowProps {
  party: Party;
  number: number;
  onOpen: (partyId: string) => void;
}

const trustTags = {
  r: { tone: "out", label: "⚠ قائمة حمراء" },
  y: { tone: "wait", label: "⚠ مراقبة" },
  w: { tone: undefined, label: "✓ موثوق" },
} as const;

/** A party of the customer or supplier list, with what to mind before dealing with it. */
export const PartyRow = memo(function PartyRow({ party, number, onOpen }: PartyRowProps) {
  const level = trustLevel(party);
  const trust = level && trustTags[level];
  const late = party.k !== "s" && lateness(party);
  return (
    <Row
      icon={<span className="tx-no">{number}</span>}
      title={<span data-nolang={keepsLanguage(party)}>{party.name}</span>}
      small={
        <>
          {`${party.e.length} حركة، حساب بال${currencyName(party.cur)}`}
          {(trust || late) && (
            <span className="tx-tags">
              {trust && <Tag tone={trust.tone}>{trust.label}</Tag>}
              {late && <Tag tone={late.tone}>{late.label}</Tag>}
            </span>
          )}
        </>
      }
      end={<BalanceBadge v={partyBalance(party)} cur={party.cur} />}
      onClick={() => onOpen(party.id)}
    />
  );
});

function lateness(party: Party) {
  const ageing = debtAgeing(party);
  if (ageing && ageing.b2 > 0) return { tone: "out", label: "متأخر أكتر من 60 يوم" } as const;
  if (ageing && ageing.b1 > 0) return { tone: "wait", label: "متأخر من 31 يوم" } as const;
  return undefined;
}
