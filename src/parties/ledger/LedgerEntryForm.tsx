import { useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NoBoxNote } from "../../core/forms/NoBoxNote.tsx";
import { useFormOfDay } from "../../core/forms/useFormOfDay.ts";
import { DueSubForm } from "../../core/pickers/DueSubForm.tsx";
import { ItemNameField } from "../../core/pickers/ItemNameField.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { parseDayMonth } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import {
  customerEntryKinds,
  type EntryKind,
  supplierEntryKinds,
} from "../../core/values/vocabulary.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { EntryGoods } from "./EntryGoods.tsx";
import {
  buildEntry,
  carriedEntryForm,
  emptyEntryForm,
  type EntryForm,
  type NewEntry,
  nextEntryForm,
  readEntryForm,
} from "./newEntry.ts";

export interface LedgerEntryFormProps {
  partyId: string;
  cur: string;
  supplier: boolean;
  phone: string;
  boxes: readonly CashBox[];
  items: readonly StockItem[];
  onAdd: (...entry: NewEntry) => boolean;
}

/** Goods on account or money: one new line of a party's ledger. */
export function LedgerEntryForm(props: LedgerEntryFormProps) {
  const { partyId, cur, supplier, phone, boxes, items, onAdd } = props;
  const [form, setForm] = useFormOfDay(() => emptyEntryForm(supplier));
  const [account, setAccount] = useState({ partyId, cur, supplier });
  if (account.partyId !== partyId || account.cur !== cur) {
    setAccount({ partyId, cur, supplier });
    const carried = carriedEntryForm(form, account.cur === cur);
    // What a customer pays would be a refund from a supplier.
    const isSameSide = account.supplier === supplier;
    setForm(isSameSide ? carried : { ...carried, kind: emptyEntryForm(supplier).kind });
  }
  const itemNames = useMemo(() => items.map(({ name }) => name), [items]);
  const set = (fields: Partial<EntryForm>) => setForm({ ...form, ...fields });

  const context = { items, boxes, cur };
  const read = readEntryForm(form, context);
  const { kind } = form;
  const symbol = currencySymbol(cur);
  const boxId = read.boxes.find(({ id }) => id === form.boxId)?.id ?? "";

  const add = () => {
    if (!read.missing && onAdd(...buildEntry(form, context, newId))) setForm(nextEntryForm(form));
  };
  return (
    <>
      <ChoiceRow
        label="نوع الحركة"
        value={kind}
        onChange={(next: EntryKind) => set({ kind: next })}
        options={supplier ? supplierEntryKinds : customerEntryKinds}
      />
      <div className="tx-entry">
        <div className="is-full">
          <DateField
            label="التاريخ"
            value={form.date}
            onChange={(date) => set({ date })}
            read={parseDayMonth}
          />
        </div>
        <div className="is-full">
          <ItemNameField
            label="البيان"
            value={form.text}
            onChange={(text) => set({ text })}
            placeholder="وصف الحركة أو اسم الصنف"
            extra={itemNames}
          />
        </div>
        {read.goods ? (
          <>
            <NumberField
              label="الكمية"
              value={form.quantity}
              onChange={(quantity) => set({ quantity })}
            />
            <NumberField
              label="السعر"
              unit={symbol}
              value={form.price}
              onChange={(price) => set({ price })}
            />
          </>
        ) : (
          <div className="is-wide">
            <NumberField
              label={`المبلغ (${currencyName(cur)})`}
              value={form.amount}
              onChange={(amount) => set({ amount })}
            />
          </div>
        )}
      </div>
      {read.goods && (
        <EntryGoods form={form} item={read.item} items={items} cur={cur} onSet={set} />
      )}
      {read.goods && (
        <DueSubForm
          v={form.due}
          onChange={(next) => set({ due: next })}
          defAmt={read.total}
          cur={cur}
          phone={phone}
          out={kind === "buy"}
        />
      )}
      {!read.goods && read.boxes.length > 0 && (
        <ChoiceRow
          label={kind === "pay" ? "استلمتها في حساب (اختياري)" : "دفعتها من حساب (اختياري)"}
          value={boxId}
          onChange={(id) => set({ boxId: id })}
          options={[
            { value: "", label: "بدون تسجيل بالخزينة" },
            ...read.boxes.map(({ id, name }) => ({
              value: id,
              label: <span data-nolang="1">{name}</span>,
            })),
          ]}
        />
      )}
      <div className="tx-entry-end">
        <div className="tx-total">
          <small>{read.goods ? "الإجمالي (الكمية × السعر)" : "المبلغ"}</small>
          <b>
            <Sum value={formatMoney(read.total)} unit={symbol} />
          </b>
          <small>{read.side === "db" ? "يُسجّل مدين (عليه)" : "يُسجّل دائن (له)"}</small>
        </div>
        <Button wide disabled={read.missing !== ""} onClick={add}>
          إضافة الحركة
        </Button>
        <MissingNote text={read.missing} />
        {!read.missing && !read.goods && !boxId && <NoBoxNote />}
      </div>
    </>
  );
}
