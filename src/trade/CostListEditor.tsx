import { useState } from "react";

import { Button } from "../core/forms/Button.tsx";
import { DeleteInTwo } from "../core/forms/DeleteInTwo.tsx";
import { Glyph } from "../core/icons/Glyph.tsx";
import type { CostLine } from "../core/records/trade.ts";
import { currencyOptions, currencySymbol } from "../core/values/currencies.ts";
import { newId } from "../core/values/ids.ts";
import { formatSigned } from "../core/values/numbers.ts";
import { costTypes } from "../core/values/vocabulary.ts";
import { ChoiceRow } from "../kit/ChoiceRow.tsx";
import { NumberField } from "../kit/NumberField.tsx";
import { Row } from "../kit/Row.tsx";
import { Rows } from "../kit/Rows.tsx";
import { Sum } from "../kit/Sum.tsx";
import { TextField } from "../kit/TextField.tsx";
import { readCost } from "./costLines.ts";

interface CostListEditorProps {
  costs: readonly CostLine[];
  /** Currency that the choice starts at. */
  defCur: string;
  onAdd: (cost: CostLine) => boolean;
  onDel: (costId: string) => void;
}

/** The costs of a deal or a shipment, and the next one. */
export function CostListEditor({ costs, defCur, onAdd, onDel }: CostListEditorProps) {
  const [form, setForm] = useState({ type: costTypes[0]!, amount: "", note: "", cur: defCur });
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const cost = readCost(form, "");
  const add = () => {
    if (cost && onAdd({ ...cost, id: newId("x") })) set({ amount: "", note: "" });
  };
  return (
    <>
      {costs.length === 0 && <p>لا توجد تكاليف بعد.</p>}
      <Rows>
        {costs.map(({ id, t, amt, cur }) => (
          <Row
            key={id}
            title={<CostText text={t} />}
            end={<Sum value={formatSigned(amt)} unit={currencySymbol(cur)} />}
            endSmall={<DeleteInTwo onDelete={() => onDel(id)} />}
          />
        ))}
      </Rows>
      <details className="tx-unfold" open={costs.length === 0}>
        <summary>
          <Glyph n="plus" s={20} />
          <b>تكلفة جديدة</b>
        </summary>
        <div className="tx-stack">
          <ChoiceRow
            label="نوع التكلفة"
            value={form.type}
            onChange={(type) => set({ type })}
            options={costTypes.map((type) => ({ value: type, label: type }))}
          />
          <div className="tx-fields">
            <NumberField
              label="المبلغ"
              value={form.amount}
              onChange={(amount) => set({ amount })}
            />
            <TextField
              label="ملاحظة (اختياري)"
              value={form.note}
              onChange={(note) => set({ note })}
            />
          </div>
          <ChoiceRow
            label="عملة التكلفة"
            value={form.cur}
            onChange={(cur) => set({ cur })}
            options={currencyOptions}
          />
          <div className="tx-actions">
            <Button variant="secondary" disabled={!cost} onClick={add}>
              إضافة تكلفة
            </Button>
          </div>
        </div>
      </details>
    </>
  );
}

/** The type in the reader's language, the note as it was typed. */
function CostText({ text }: { text: string }) {
  const end = text.indexOf(": ");
  if (end < 0) return text;
  return (
    <>
      <span>{text.slice(0, end)}</span>
      {": "}
      <span data-nolang="1">{text.slice(end + 2)}</span>
    </>
  );
}
