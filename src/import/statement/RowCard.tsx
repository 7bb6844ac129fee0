import { memo } from "react";

import { DateField } from "../../core/forms/DateField.tsx";
import { parseDayMonth } from "../../core/values/dates.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import { classes } from "../../kit/classes.ts";
import { isUnclearNumber, unclearNumberText } from "../../kit/unclearNumber.ts";
import {
  type AmountField,
  amountText,
  type MarkedRow,
  type ReviewRow,
  withAmount,
} from "./reviewRows.ts";

interface RowCardProps {
  marked: MarkedRow;
  /** Always changes the newest rows: keep it the same. */
  onChange: (key: number, change: (row: ReviewRow) => ReviewRow | undefined) => void;
}

const amounts: { field: AmountField; label: string }[] = [
  { field: "db", label: "مدين" },
  { field: "cr", label: "دائن" },
  { field: "qi", label: "وارد" },
  { field: "qo", label: "صادر" },
  { field: "p", label: "سعر" },
];

/** One line of a statement with its seven fields. */
export const RowCard = memo(function RowCard({ marked, onChange }: RowCardProps) {
  const { row, isSkipped, isMismatch } = marked;
  const { key } = row;
  const isWrong = amounts.some(({ field }) => isUnclearNumber(row.typed?.[field] ?? ""));
  return (
    <li className={classes("tx-import-row", isSkipped && "is-known", isMismatch && "is-wrong")}>
      <input
        className="tx-input"
        aria-label="البيان"
        dir="auto"
        autoComplete="off"
        value={row.t}
        onChange={({ target }) => onChange(key, (now) => ({ ...now, t: target.value }))}
      />
      <button
        type="button"
        className="tx-import-x"
        aria-label="شيل الصف"
        onClick={() => onChange(key, () => undefined)}
      >
        ×
      </button>
      <DateField
        bare
        label="التاريخ"
        value={row.d}
        read={parseDayMonth}
        onChange={(d) => onChange(key, (now) => ({ ...now, d }))}
      />
      {amounts.map(({ field, label }) => (
        <label key={field}>
          {label}
          <input
            className="tx-input is-num"
            dir="ltr"
            inputMode="decimal"
            autoComplete="off"
            aria-invalid={isUnclearNumber(row.typed?.[field] ?? "") || undefined}
            value={amountText(row, field)}
            onChange={({ target }) => onChange(key, (now) => withAmount(now, field, target.value))}
          />
        </label>
      ))}
      {isWrong && <small role="alert">{unclearNumberText}</small>}
      {isSkipped ? (
        <small>متكرر: هيتخطى</small>
      ) : (
        isMismatch && (
          <small>
            {"الرصيد المقروء "}
            <bdi className="tx-n">{formatSigned(row.bal ?? 0)}</bdi>
            {" مش مطابق"}
          </small>
        )
      )}
    </li>
  );
});
