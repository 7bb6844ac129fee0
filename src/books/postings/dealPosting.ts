import type { StockItem } from "../../core/records/stock.ts";
import type { Deal } from "../../core/records/trade.ts";
import { currencyName } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { appendMoves, newItem } from "../../core/values/stockPosting.ts";
import { dealBuyTotal, dealQtyTotal, dealSellTotal } from "../../trade/deals/dealTotals.ts";
import { changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { type Moment, newEntry, type Posting, refuse } from "./posting.ts";

export interface DealSide {
  deal: Deal;
  side: "sale" | "buy";
}

/** The deal's whole value and quantity in the account of its customer or its supplier. */
export function postDealToParty(books: Books, { deal, side }: DealSide, moment: Moment): Posting {
  const party = findParty(books, side === "sale" ? deal.cust : deal.sup);
  if (!party) return refuse("اختر الطرف الأول.");
  if (party.cur !== deal.cur) return refuse(otherCurrencyText(party.name, party.cur, deal.cur));

  const quantity = dealQtyTotal(deal);
  const value = side === "sale" ? dealSellTotal(deal) : dealBuyTotal(deal);
  const entry = newEntry(moment, {
    d: dealDate(deal, moment),
    t: dealText(deal),
    ...(side === "sale" ? { db: value, qo: quantity } : { cr: value, qi: quantity }),
    p: quantity ? Math.round((value / quantity) * 10_000) / 10_000 : 0,
  });
  return {
    ok: true,
    changes: changeParty(books, party.id, (old) => ({ ...old, e: [...old.e, entry] })),
  };
}

export interface DealGoods {
  deal: Deal;
  direction: "in" | "out";
}

/** The deal's goods in or out of stock. Items are the same only when their names are, letter by letter. */
export function postDealToStock(
  books: Books,
  { deal, direction }: DealGoods,
  moment: Moment,
): Posting {
  const names = new Set(deal.lines.map(({ item }) => item.trim()));
  const byName = new Map<string, StockItem>();
  for (const item of books.items) {
    const name = item.name.trim();
    if (names.has(name) && !byName.has(name)) byName.set(name, item);
  }
  const created = [...names]
    .filter((name) => !byName.has(name))
    .map((name) => newItem(name, moment.newId));
  for (const item of created) byName.set(item.name, item);

  const d = dealDate(deal, moment);
  const moves = deal.lines.map(({ item, qty, buy }) => {
    const move = { id: moment.newId("m"), d, t: dealText(deal) };
    const goods =
      direction === "in" ? { qi: qty, qo: 0, c: buy, cc: deal.cur } : { qi: 0, qo: qty };
    return { itemId: byName.get(item.trim())?.id ?? "", move: { ...move, ...goods } };
  });
  return { ok: true, changes: { items: appendMoves(books.items, moves, { made: created }) } };
}

const dealDate = ({ d }: Deal, { now }: Moment) => d || todayShort(now);

const dealText = ({ no, t }: Deal) => `صفقة ${no || ""} ${t}`.replace("  ", " ").trim();

const otherCurrencyText = (name: string, own: string, other: string) =>
  `عملة حساب ${name} (${currencyName(own)}) غير عملة الصفقة (${currencyName(other)}). ` +
  "غيّر عملة أحدهما أو سجّل الحركة يدويا.";
