import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import type { Change } from "../../core/records/change.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import type { NewId } from "../../core/values/ids.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { remember } from "../../core/values/remember.ts";
import type { LabelledValue } from "../../core/values/vocabulary.ts";

export type BoxType = NonNullable<CashBox["ty"]>;

export type ChangeBoxes = Change<CashBox[]>;

export const boxTypes: readonly LabelledValue<BoxType>[] = [
  { value: "cash", label: "خزينة / نقدي" },
  { value: "bank", label: "حساب بنك" },
  { value: "wallet", label: "محفظة (فودافون كاش…)" },
];

/** Marks the entry with which a box began: the overview tells it apart from what came in later. */
export const openingText = "رصيد افتتاحي";

export const openingEntry = (amount: number, date: string, newId: NewId): CashEntry => ({
  id: newId("e"),
  d: date,
  t: openingText,
  inn: amount,
  out: 0,
});

export interface BoxForm {
  name: string;
  cur: string;
  ty: BoxType;
  /** Above 0, what lies in the box today. */
  opening: number;
}

export const newCashBox = (form: BoxForm, date: string, newId: NewId): CashBox => ({
  id: newId("k"),
  name: form.name.trim(),
  cur: form.cur,
  ty: form.ty,
  e: form.opening > 0 ? [openingEntry(form.opening, date, newId)] : [],
});

/** The same list when there is no such box. */
export function withBox(
  boxes: CashBox[],
  id: string,
  change: (box: CashBox) => CashBox,
): CashBox[] {
  return boxes.some((box) => box.id === id)
    ? boxes.map((box) => (box.id === id ? change(box) : box))
    : boxes;
}

export const withEntries = (boxes: CashBox[], id: string, entries: readonly CashEntry[]) =>
  withBox(boxes, id, (box) => ({ ...box, e: [...box.e, ...entries] }));

/** An entry with its place in the box and what lay there after it. */
export interface BoxLine {
  entry: CashEntry;
  index: number;
  balance: number;
}

export const boxLines = remember<CashBox, BoxLine[]>(({ e }) => {
  let balance = 0;
  return e.map((entry, index) => {
    balance = round2(balance + entry.inn - entry.out);
    return { entry, index, balance };
  });
});

export interface CurrencyTotal {
  cur: string;
  count: number;
  total: number;
}

/** What lies in the boxes of each currency, first seen first. */
export const currencyTotals = (boxes: readonly CashBox[]): CurrencyTotal[] =>
  [...groupBy(boxes, ({ cur }) => cur)].map(([cur, ofCurrency]) => ({
    cur,
    count: ofCurrency.length,
    total: round2(sumBy(ofCurrency, cashBalance)),
  }));
