import type { StockItem } from "../../core/records/stock.ts";
import { readTypedNumber, round2, round6 } from "../../core/values/numbers.ts";
import { dayOfRecord } from "../../core/values/recordDays.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { itemStock } from "../../core/values/stock.ts";

export interface PurchaseSuggestion {
  item: StockItem;
  /** In stock, and gone out in the period. */
  st: number;
  out: number;
  /** Gone out a day, days that the stock lasts (below 0 when it is short), and what to buy. */
  avg: number;
  days: number;
  sug: number;
}

/** Goods that only changed their place, or were never there, were not sold. */
// No phrases: beginnings of stored texts
const notSold = ["نقل بين", "إرسال (في الطريق)", "استلام من الطريق", "تسوية جرد"];

/** What left the stock, each with its day; read once a day, for the user may try several periods. */
const outgoing = rememberLast((item: StockItem, today: number) =>
  item.m.flatMap((move) => {
    if (!move.qo || notSold.some((text) => move.t.startsWith(text))) return [];
    const day = dayOfRecord(move, today);
    return day === undefined || day > today ? [] : [{ day, qo: move.qo }];
  }),
);

/** What to buy so that the stock lasts `cover` days, as it went in the `period` days before today and today. */
export function suggestPurchases(
  items: readonly StockItem[],
  { period, cover, today }: { period: number; cover: number; today: number },
): PurchaseSuggestion[] {
  const rows: PurchaseSuggestion[] = [];
  for (const item of items) {
    let out = 0;
    for (const { day, qo } of outgoing(item, today)) if (day >= today - period) out += qo;
    out = round6(out);
    if (out <= 0) continue;
    const st = itemStock(item);
    const sug = Math.max(0, Math.ceil(round6((out * cover) / period - st)));
    rows.push({ item, st, out, avg: out / period, days: (st * period) / out, sug });
  }
  return rows.sort((a, b) => a.days - b.days);
}

/** Days typed in a field: 1 to 365, and 30 for what is no number. */
export const readDays = (text: string) =>
  Math.min(Math.max(Math.round(readTypedNumber(text, { isWholeText: true }) || 30), 1), 365);

export const suggestionTable = (rows: readonly PurchaseSuggestion[]) => [
  ["الصنف", "الرصيد", "المباع في المدة", "متوسط يومي", "يكفي كام يوم", "مقترح شراء"],
  ...rows.map(({ item, st, out, avg, days, sug }) => [
    item.name,
    st,
    out,
    round2(avg),
    Math.floor(days),
    sug,
  ]),
];
