import type { LedgerEntry } from "../../core/records/party.ts";
import { dateToCorrect } from "../../core/values/dates.ts";
import { typedAmount, round2 } from "../../core/values/numbers.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";

const numberFields = ["db", "cr", "qi", "qo", "p"] as const;

/** An entry's fields as texts while they are edited. */
export type EntryTexts = Record<"d" | "t" | (typeof numberFields)[number], string>;

export function entryTexts(entry: LedgerEntry): EntryTexts {
  const texts = { d: dateToCorrect(entry), t: entry.t } as EntryTexts;
  for (const field of numberFields) texts[field] = entry[field] ? String(entry[field]) : "";
  return texts;
}

export const hasLettersInNumbers = (texts: EntryTexts) =>
  numberFields.some((field) => isUnclearNumber(texts[field]));

/** One field changed. A new quantity or price brings the amount along, on the side where one stands. */
export function changeText(texts: EntryTexts, field: keyof EntryTexts, text: string): EntryTexts {
  const next = { ...texts, [field]: text };
  if (field !== "qi" && field !== "qo" && field !== "p") return next;
  const quantity = typedAmount(next.qi) || typedAmount(next.qo);
  const price = typedAmount(next.p);
  const side = typedAmount(next.db) > 0 ? "db" : typedAmount(next.cr) > 0 ? "cr" : undefined;
  if (side && quantity > 0 && price > 0) next[side] = String(round2(quantity * price));
  return next;
}

/** The stored entry with what was typed; its id, branch and all else stay. */
export function editedEntry(entry: LedgerEntry, texts: EntryTexts, now = Date.now()): LedgerEntry {
  const edited = { ...entry, d: texts.d.trim(), t: texts.t.trim(), ts: now };
  for (const field of numberFields) edited[field] = typedAmount(texts[field]);
  return edited;
}
