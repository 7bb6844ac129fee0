import { type KeyboardEvent, useRef, useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { good, type Tell } from "../../core/messages.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { useStoredState } from "../../core/storage/storedState.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Figures } from "../../kit/Figures.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
// Emptying a batch deletes nothing from the books: no PIN, no right.
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { unclearNumberText } from "../../kit/unclearNumber.ts";
import {
  batchTotals,
  hasUnclearAmount,
  pastedRows,
  type QuickBatchRow,
  typedEntry,
} from "./boxEntries.ts";
import { BoxSum } from "./BoxSum.tsx";
import { type ChangeBoxes, withEntries } from "./cashBoxes.ts";

interface QuickBatchProps {
  box: CashBox;
  /** Closed, it still shows what waits: those entries are in no balance yet. */
  isOpen: boolean;
  /** What the entry form holds: kind, date and category stay, text and amount are shared with it. */
  draft: Omit<QuickBatchRow, "id">;
  texts: { text: string; amount: string };
  onTexts: (texts: Partial<QuickBatchProps["texts"]>) => void;
  onChange: ChangeBoxes;
  onMsg: Tell;
}

const noBatches: Readonly<Record<string, QuickBatchRow[]>> = {};

/** Many movements behind each other, kept on the device until they are posted in one go. */
export function QuickBatch(props: QuickBatchProps) {
  const { box, isOpen, draft, texts, onTexts, onChange, onMsg } = props;
  const [batches, setBatches] = useStoredState("acct.batch.v1", noBatches);
  const [pasted, setPasted] = useState("");
  const descriptionInput = useRef<HTMLInputElement>(null);
  const rows = batches[box.id] ?? [];
  const setRows = (change: (rows: QuickBatchRow[]) => QuickBatchRow[]) =>
    setBatches((current) => ({ ...current, [box.id]: change(current[box.id] ?? []) }));

  const canAdd = draft.t !== "" && draft.a !== 0;
  const add = () => {
    if (!canAdd) return;
    setRows((current) => [...current, { id: newId("b"), ...draft }]);
    onTexts({ text: "", amount: "" });
    descriptionInput.current?.focus();
  };
  const addOnEnter = (event: KeyboardEvent) => {
    if (event.key === "Enter") add();
  };
  const addPasted = () => {
    const { rows: read, unread } = pastedRows(pasted, draft, newId);
    if (read.length === 0) {
      onMsg("مفيش سطور مفهومة. اكتب كل حركة في سطر: البيان ثم المبلغ.");
      return;
    }
    setRows((current) => [...current, ...read]);
    setPasted(unread);
    onMsg(good(`اتضافت ${read.length} حركة للدفعة. راجعها وبعدين رحّلها.`));
  };
  const post = () => {
    const entries = rows.map((row) => typedEntry(row, newId));
    const done = `اتسجلت ${rows.length} حركة مرة واحدة`;
    if (onChange((boxes) => withEntries(boxes, box.id, entries), { done }))
      setRows((current) => current.filter((row) => !rows.includes(row)));
  };

  const symbol = currencySymbol(box.cur);
  const { inn, out } = batchTotals(rows);
  return (
    <>
      {isOpen && (
        <>
          <p>
            سجّل حركات كتير ورا بعض: اكتب البيان والمبلغ واضغط Enter. التاريخ والنوع يفضلوا زي ما هم.
            وبعدين رحّل الكل مرة واحدة.
          </p>
          <div className="tx-fields is-pair">
            <TextField
              ref={descriptionInput}
              label="البيان"
              value={texts.text}
              onChange={(text) => onTexts({ text })}
            />
            <NumberField
              label="المبلغ"
              value={texts.amount}
              onChange={(amount) => onTexts({ amount })}
              onKeyDown={addOnEnter}
            />
          </div>
          <div className="tx-actions">
            <PlainButton variant="secondary" disabled={!canAdd} onClick={add}>
              + أضف
            </PlainButton>
            {!canAdd && <MissingNote text={draft.t ? "اكتب المبلغ." : "اكتب البيان الأول."} />}
          </div>
        </>
      )}
      {(isOpen || pasted.trim()) && (
        <TextField
          label="لصق دفعة"
          rows={Math.min(Math.max(3, pasted.split("\n").length), 8)}
          placeholder={"أو الصق عدة سطور (كل حركة في سطر):\nنولون شحن 500\nعمال 1200"}
          value={pasted}
          onChange={setPasted}
          error={hasUnclearAmount(pasted) && unclearNumberText}
        />
      )}
      {pasted.trim() && (
        <div className="tx-actions">
          <PlainButton variant="secondary" onClick={addPasted}>
            تحويل السطور لحركات
          </PlainButton>
        </div>
      )}
      {rows.length > 0 && (
        <>
          <ol className="tx-batch">
            {rows.map((row, index) => (
              <li key={row.id}>
                <span className="tx-no">{index + 1}</span>
                <span className="tx-body">
                  <b data-nolang="1">{row.t}</b>
                  <small>
                    <span>{row.k === "in" ? "وارد" : "صرف"}</span> ·{" "}
                    <bdi className="tx-n">{row.d}</bdi>
                  </small>
                </span>
                <b>
                  <bdi className="tx-n">{formatMoney(row.a)}</bdi>
                </b>
                <button
                  type="button"
                  className="tx-iconbtn"
                  aria-label="شيل الحركة"
                  onClick={() => setRows((current) => current.filter(({ id }) => id !== row.id))}
                >
                  ✕
                </button>
              </li>
            ))}
          </ol>
          <Figures
            items={[
              { label: "وارد الدفعة", value: formatMoney(inn), unit: symbol },
              { label: "صادر الدفعة", value: formatMoney(out), unit: symbol },
              {
                label: "الرصيد بعد الترحيل",
                value: <BoxSum amount={cashBalance(box) + inn - out} />,
                unit: symbol,
              },
            ]}
          />
          <div className="tx-actions">
            <PlainButton onClick={post}>{`ترحيل الكل (${rows.length})`}</PlainButton>
            <PlainButton variant="secondary" onClick={() => setRows(() => [])}>
              مسح الدفعة
            </PlainButton>
          </div>
        </>
      )}
    </>
  );
}
