import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DeleteInTwo } from "../../core/forms/DeleteInTwo.tsx";
import { ItemNameField } from "../../core/pickers/ItemNameField.tsx";
import type { Deal, DealLine } from "../../core/records/trade.ts";
import { formatMoney, formatQuantity, round2 } from "../../core/values/numbers.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { Table } from "../../kit/Table.tsx";
import { Signed } from "../Signed.tsx";
import { emptyLineForm, readDealLine } from "./dealForm.ts";

interface DealLinesProps {
  deal: Deal;
  /** Changes the newest lines. */
  onLines: (change: (lines: readonly DealLine[]) => DealLine[]) => boolean;
}

const columns = [
  { title: "الصنف" },
  { title: "الكمية", num: true },
  { title: "سعر الشراء", num: true },
  { title: "سعر البيع", num: true },
  { title: "ربح البند", num: true },
  { title: "" },
];

/** The goods of a deal, and the next line. */
export function DealLines({ deal, onLines }: DealLinesProps) {
  const [form, setForm] = useState(emptyLineForm);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const line = readDealLine(form);
  const add = () => {
    if (line && onLines((lines) => [...lines, line])) setForm(emptyLineForm);
  };
  const remove = (index: number) => void onLines((lines) => lines.filter((_, i) => i !== index));
  return (
    <>
      {deal.lines.length === 0 ? (
        <p>أضف أول بند.</p>
      ) : (
        <Table
          label="بنود الأصناف"
          columns={columns}
          rows={deal.lines.map(({ item, qty, buy, sell }, index) => ({
            // Lines have no ids: they are known by their place.
            key: String(index),
            cells: [
              <span key="item">
                {`${index + 1}. `}
                <span data-nolang="1">{item}</span>
              </span>,
              formatQuantity(qty),
              formatMoney(buy),
              formatMoney(sell),
              <Signed key="profit" amount={round2((sell - buy) * qty)} />,
              // Whoever was asked about one line never deletes another that came to its place.
              <DeleteInTwo key={[item, qty, buy, sell].join()} onDelete={() => remove(index)} />,
            ],
          }))}
        />
      )}
      <ItemNameField label="الصنف" value={form.item} onChange={(item) => set({ item })} />
      <div className="tx-fields">
        <NumberField label="الكمية" value={form.qty} onChange={(qty) => set({ qty })} />
        <NumberField label="سعر الشراء" value={form.buy} onChange={(buy) => set({ buy })} />
        <NumberField label="سعر البيع" value={form.sell} onChange={(sell) => set({ sell })} />
      </div>
      <div className="tx-actions">
        <Button variant="secondary" disabled={!line} onClick={add}>
          إضافة البند
        </Button>
      </div>
    </>
  );
}
