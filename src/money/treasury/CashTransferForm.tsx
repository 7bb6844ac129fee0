import { useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { RateRecord } from "../../core/records/money.ts";
import {
  convertCurrency,
  currencyName,
  currencySymbol,
  moneyText,
} from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { BoxChoice } from "./BoxChoice.tsx";
import { withTransfer } from "./boxEntries.ts";
import type { ChangeBoxes } from "./cashBoxes.ts";

interface CashTransferFormProps {
  boxes: readonly CashBox[];
  /** The rate in force: it gives a hint, never the amount. */
  rates: RateRecord | null;
  onChange: ChangeBoxes;
}

/** Money from one box to another; between currencies both amounts are typed. */
export function CashTransferForm({ boxes, rates, onChange }: CashTransferFormProps) {
  const [form, setForm] = useState({ from: "", to: "", sent: "", received: "" });
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const source = boxes.find(({ id }) => id === form.from);
  const target = boxes.find(({ id }) => id === form.to);
  const isExchange = source !== undefined && target !== undefined && source.cur !== target.cur;
  const sent = typedAmount(form.sent);
  const received = isExchange ? typedAmount(form.received) : sent;
  const worth = isExchange ? convertCurrency(sent, source.cur, target.cur, rates) : null;
  const missing =
    ((!source || !target || source === target) && "اختار حسابين مختلفين") ||
    (sent > 0 && received > 0 ? "" : "اكتب المبلغ.");

  const send = () => {
    if (!source || !target) return;
    const transfer = { from: form.from, to: form.to, sent, received };
    const move = (list: CashBox[]) => withTransfer(list, transfer, todayShort(), newId);
    const done = `اتحوّل ${moneyText(sent, source.cur)} من ${source.name} إلى ${target.name}.`;
    if (onChange(move, { done })) set({ sent: "", received: "" });
  };
  return (
    <Group label="تحويل بين الحسابات" heading>
      <BoxChoice
        label="من حساب"
        boxes={boxes}
        value={source?.id ?? ""}
        onChange={(from) => set({ from })}
        withCurrency
      />
      <BoxChoice
        label="إلى حساب"
        boxes={boxes}
        value={target?.id ?? ""}
        onChange={(to) => set({ to })}
        withCurrency
      />
      <div className="tx-fields">
        <NumberField
          label={
            <>
              المبلغ المحوّل
              {source && (
                <>
                  {" ("}
                  <span>{currencyName(source.cur)}</span>)
                </>
              )}
            </>
          }
          value={form.sent}
          onChange={(text) => set({ sent: text })}
        />
        {isExchange && (
          <NumberField
            label={
              <>
                المبلغ المستلم (<span>{currencyName(target.cur)}</span>)
              </>
            }
            value={form.received}
            onChange={(text) => set({ received: text })}
          />
        )}
      </div>
      {isExchange && worth !== null && worth > 0 && (
        <p>
          {"حسب أسعار الصرف المسجلة: "}
          <Sum value={formatMoney(worth)} unit={currencySymbol(target.cur)} />
          {" تقريبا. اكتب المبلغ الفعلي اللي اتسلم."}
        </p>
      )}
      <div className="tx-actions">
        <PlainButton disabled={missing !== ""} onClick={send}>
          تنفيذ التحويل
        </PlainButton>
        <MissingNote text={missing} />
      </div>
    </Group>
  );
}
