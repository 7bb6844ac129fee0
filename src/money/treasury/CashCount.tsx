import { useState } from "react";

import type { CashBox } from "../../core/records/cash.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, formatSigned, typedAmount, round2 } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";

/** The evening's question: does the drawer hold what the books say? Nothing typed here is kept. */
export function CashCount({ boxes }: { boxes: readonly CashBox[] }) {
  const [counted, setCounted] = useState<Readonly<Record<string, string>>>({});
  const drawers = boxes.filter(({ ty }) => ty !== "bank" && ty !== "wallet");
  if (drawers.length === 0) return null;
  return (
    <Group label="جرد الخزينة (عدّ النقدية)" heading>
      <p>
        اكتب الفلوس اللي عدّيتها في كل خزنة، والبرنامج يقارنها برصيد الدفاتر. ده للمراجعة بس، مش
        بيسجل أي حاجة ومش بيغيّر الرصيد.
      </p>
      {drawers.map((box) => {
        const typed = counted[box.id] ?? "";
        const symbol = currencySymbol(box.cur);
        return (
          <NumberField
            key={box.id}
            label={<b data-nolang="1">{box.name}</b>}
            placeholder="المعدود"
            unit={symbol}
            value={typed}
            onChange={(text) => setCounted({ ...counted, [box.id]: text })}
            hint={
              <>
                {"رصيد الدفاتر: "}
                <Sum value={formatSigned(cashBalance(box))} unit={symbol} />{" "}
                {typed.trim() && !isUnclearNumber(typed) && (
                  <Verdict difference={round2(typedAmount(typed) - cashBalance(box))} />
                )}
              </>
            }
          />
        );
      })}
    </Group>
  );
}

function Verdict({ difference }: { difference: number }) {
  if (difference === 0) return <Tag tone="in">مطابق</Tag>;
  return difference > 0 ? (
    <Tag tone="wait">{`زيادة ${formatMoney(difference)}`}</Tag>
  ) : (
    <Tag tone="out">{`عجز ${formatMoney(difference)}`}</Tag>
  );
}
