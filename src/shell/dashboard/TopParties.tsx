import type { RateRecord } from "../../core/records/money.ts";
import { keepsLanguage, type Party } from "../../core/records/party.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { debtFigures } from "../../reports/figures/dashboardFigures.ts";
import { openPartyLedger } from "../navigation/navigation.ts";

interface TopPartiesProps {
  title: string;
  parties: readonly Party[];
  isSupplierSide?: boolean;
  overdueDays: number;
  rates: RateRecord | null;
}

export function TopParties({
  title,
  parties,
  isSupplierSide = false,
  overdueDays,
  rates,
}: TopPartiesProps) {
  const { top } = debtFigures(parties, isSupplierSide, overdueDays, rates);
  return (
    <Group label="">
      <h2>{title}</h2>
      {top.length === 0 && <p>لا يوجد.</p>}
      <Rows>
        {top.map(({ party, open, over }, index) => {
          const { id, name, cur } = party;
          const symbol = currencySymbol(cur);
          return (
            <Row
              key={id}
              icon={<span className="tx-no">{index + 1}</span>}
              title={<span data-nolang={keepsLanguage(party)}>{name}</span>}
              small={
                over > 0 ? (
                  <span className="tx-is-out">
                    {`متأخر أكتر من ${overdueDays} يوم: `}
                    <Sum value={formatMoney(over)} unit={symbol} />
                  </span>
                ) : (
                  "لا يوجد متأخر"
                )
              }
              end={<Sum value={formatMoney(open)} unit={symbol} />}
              onClick={() => openPartyLedger(id)}
            />
          );
        })}
      </Rows>
    </Group>
  );
}
