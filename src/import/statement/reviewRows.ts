import type { ImportRow } from "../../core/records/imports.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";

export type AmountField = "qi" | "qo" | "p" | "db" | "cr";

/** A row under correction. The text of an amount stays as typed ("7.") while it means the stored number. */
export interface ReviewRow extends ImportRow {
  /** Keeps its place in the list while it is edited. */
  key: number;
  typed?: Partial<Record<AmountField, string>>;
}

let lastKey = 0;

export const toReviewRows = (rows: readonly ImportRow[]): ReviewRow[] =>
  rows.map((row) => ({ ...row, key: ++lastKey }));

export const withAmount = (row: ReviewRow, field: AmountField, text: string): ReviewRow => ({
  ...row,
  [field]: typedAmount(text),
  typed: { ...row.typed, [field]: text },
});

export function amountText(row: ReviewRow, field: AmountField): string {
  const typed = row.typed?.[field];
  if (typed !== undefined && typedAmount(typed) === row[field]) return typed;
  return row[field] ? String(row[field]) : "";
}

/** "1O0" would be posted as 1. */
export const hasUnclearAmount = ({ typed }: ReviewRow) =>
  typed !== undefined && Object.values(typed).some(isUnclearNumber);

/** What the review tells about a row. */
export interface MarkedRow {
  row: ReviewRow;
  /** The account holds it already, and it will be left out. */
  isSkipped: boolean;
  isMismatch: boolean;
}

/** The same object while nothing about the row changes, so that a key draws one card. */
export const markRow = rememberLast(
  (row: ReviewRow, isSkipped: boolean, isMismatch: boolean): MarkedRow => ({
    row,
    isSkipped,
    isMismatch,
  }),
);
