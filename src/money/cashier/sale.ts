import type { CashBox } from "../../core/records/cash.ts";
import type { Party } from "../../core/records/party.ts";
import type { PosLine, PosLogEntry, PosSale } from "../../core/records/posSale.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { formatClockTime, formatDayDate } from "../../core/values/dates.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import type { CartLine } from "./cart.ts";
import type { SaleTotals } from "./saleTotals.ts";

/** What the paper and the text of a sale show. */
export interface PosReceipt {
  /** Absent before the sale is made. */
  no?: number;
  lines: PosLine[];
  who: string;
  cur: string;
  /** Date and time as text: 21/12/2026, 13:05:09 */
  at: string;
  sub: number;
  disc: number;
  vat: number;
  total: number;
  paid: number;
}

export interface SaleDraft {
  cart: readonly CartLine[];
  totals: SaleTotals;
  customer: Party | undefined;
  box: CashBox | undefined;
  cur: string;
  /** VAT percent of the settings, also for a sale without VAT. */
  vatRate: number;
}

export const cashCustomer = "نقدي";

/** One more than the highest in the log. */
export const nextSaleNumber = (log: readonly PosLogEntry[]) =>
  log.reduce((highest, { no }) => Math.max(highest, no), 0) + 1;

export function buildReceipt({ cart, totals, customer, cur }: SaleDraft, now: Date): PosReceipt {
  const { sub, disc, vat, total, paid } = totals;
  return {
    lines: cart.map(saleLine),
    who: customer?.name ?? cashCustomer,
    cur,
    at: dayAndSecond(now),
    sub,
    disc,
    vat,
    total,
    paid,
  };
}

/** Put together by hand: the browser's own formatter keeps the first sale of a cheap phone waiting. */
const dayAndSecond = (now: Date) =>
  `${formatDayDate(now.getTime())}, ${formatClockTime(now.getTime())}:${String(now.getSeconds()).padStart(2, "0")}`;

const saleLine = ({ id = "", name, qty, price }: CartLine): PosLine => ({
  id,
  name: name.trim(),
  qty: typedAmount(qty),
  price: typedAmount(price),
});

export function buildSale(draft: SaleDraft, no: number): PosSale {
  const { cart, totals, customer, box, cur, vatRate } = draft;
  return {
    lines: cart.map((line) => ({ ...saleLine(line), keepsPrice: keepsPrice(line, cart, cur) })),
    cust: customer?.id ?? "",
    box: box?.id ?? "",
    cur,
    paid: totals.paid,
    vat: totals.vat,
    rate: vatRate,
    disc: totals.disc,
    no,
  };
}

/** A typed price is for everybody, unless it is a wholesale or foreign one. */
export const keepsPrice = ({ price, own }: CartLine, cart: readonly CartLine[], cur: string) =>
  price === own || cur !== baseCurrency || cart.some(({ fromList }) => fromList);

/** What one customer was spared, the next ones would be too. A raised price is meant for all. */
export const isLowered = ({ id, price }: CartLine, items: readonly StockItem[]) =>
  typedAmount(price) > 0 && typedAmount(price) < (findRecord(items, id)?.sp ?? 0);

export function buildLogEntry(draft: SaleDraft, no: number, at: number): PosLogEntry {
  const { sub, disc, vat, total, paid } = draft.totals;
  const who = draft.customer?.name ?? cashCustomer;
  return { no, at, who, cur: draft.cur, sub, disc, vat, total, paid, n: draft.cart.length };
}
