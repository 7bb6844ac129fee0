import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import { currencySymbol, moneyText } from "../../core/values/currencies.ts";
import { normalizeDigits } from "../../core/values/dates.ts";
import type { NewId } from "../../core/values/ids.ts";
import { formatSigned, sumBy, typedAmount } from "../../core/values/numbers.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { openingEntry, withBox, withEntries } from "./cashBoxes.ts";

export type EntryKind = "in" | "out";

/** A movement typed in one go with others and not posted yet. */
export interface QuickBatchRow {
  id: string;
  k: EntryKind;
  d: string;
  t: string;
  a: number;
  /** Expense category; "" for money in. */
  cat: string;
}

/** What was typed, as the entry of a box. Money in has no expense category. */
export const typedEntry = (
  { k, d, t, a, cat }: Omit<QuickBatchRow, "id">,
  newId: NewId,
): CashEntry => ({
  id: newId("e"),
  d,
  t,
  inn: k === "in" ? a : 0,
  out: k === "out" ? a : 0,
  ...(k === "out" && cat && { cat }),
});

/** Names the side: who collects money may have left the form at "paid out". */
export const savedText = ({ inn, out }: Pick<CashEntry, "inn" | "out">, { cur }: CashBox) =>
  inn > out
    ? `اتسجلت الحركة: وارد ${moneyText(inn - out, cur)}.`
    : `اتسجلت الحركة: صرف ${moneyText(out - inn, cur)}.`;

export function batchTotals(rows: readonly QuickBatchRow[]) {
  const sum = (kind: EntryKind) => sumBy(rows, ({ k, a }) => (k === kind ? a : 0));
  return { inn: sum("in"), out: sum("out") };
}

/** The text and the amount of a line such as "نولون شحن 500". Who sent money stands there with his phone: 0100… */
const textAndAmount = (line: string) => {
  const [, text = "", amount = ""] =
    /^(.+?)[\s:–-]+(?!0\d)(\d[\d.,،]*?)[,،]*$/.exec(normalizeDigits(line).trim()) ?? [];
  return [text.trim(), amount] as const;
};

/** The movements in pasted lines, and the lines that are to be mended: "شاي 12,5" reads in two ways. */
export function pastedRows(
  text: string,
  shared: Pick<QuickBatchRow, "k" | "d" | "cat">,
  newId: NewId,
) {
  const rows: QuickBatchRow[] = [];
  let unread = "";
  for (const line of text.split(/\r?\n/)) {
    const [t, amount] = textAndAmount(line);
    const a = typedAmount(amount);
    if (t && a !== 0) rows.push({ id: newId("b"), ...shared, t, a });
    // What is pasted next begins a line of its own.
    else if (line.trim()) unread += `${line}\n`;
  }
  return { rows, unread };
}

export const hasUnclearAmount = (pasted: string) =>
  pasted.split("\n").some((line) => isUnclearNumber(textAndAmount(line)[1]));

/** The opening goes before all other entries, so that the running balance starts from it. */
export const withOpening = (
  boxes: CashBox[],
  id: string,
  amount: number,
  date: string,
  newId: NewId,
) => withBox(boxes, id, (box) => ({ ...box, e: [openingEntry(amount, date, newId), ...box.e] }));

export interface Transfer {
  from: string;
  to: string;
  /** In the currency of the box it leaves. */
  sent: number;
  /** In the currency of the box it reaches. */
  received: number;
}

/** Both sides of a transfer; the same list when one of the boxes is gone. */
export function withTransfer(
  boxes: CashBox[],
  { from, to, sent, received }: Transfer,
  date: string,
  newId: NewId,
): CashBox[] {
  const source = boxes.find(({ id }) => id === from);
  const target = boxes.find(({ id }) => id === to);
  if (!source || !target) return boxes;
  const id = newId("e");
  const sending = { id: `${id}-o`, d: date, t: `تحويل إلى ${target.name}`, inn: 0, out: sent };
  const receiving = { id: `${id}-i`, d: date, t: `تحويل من ${source.name}`, inn: received, out: 0 };
  return withEntries(withEntries(boxes, from, [sending]), to, [receiving]);
}

/** What the deletion log says of an entry. */
export function deletedEntryText({ name, cur }: CashBox, { t, inn, out }: CashEntry): string {
  const amounts = `${inn ? `داخل ${formatSigned(inn)}` : ""}${out ? `خارج ${formatSigned(out)}` : ""}`;
  return `${name}: ${t} ${amounts} ${currencySymbol(cur)}`.trim();
}
