import type { StockItem } from "../../core/records/stock.ts";
import type { Deal } from "../../core/records/trade.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { appendMoves, newItem } from "../../core/values/stockPosting.ts";
import { dealBuyTotal, dealQtyTotal, dealSellTotal } from "../../trade/deals/dealTotals.ts";
import { normalizeDeal } from "../../trade/deals/normalizeDeal.ts";
import { findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { otherCurrencyText } from "./otherCurrencyText.ts";
import { dayWithYear, type Moment, newEntry, type Posting, refuse } from "./posting.ts";
import { withEntries } from "./putBack.ts";
import { settledId } from "./settledLines.ts";

// Each of a deal's four postings runs once. The deal is marked in the same write, and its lines have ids made from its
// own: another device that posts it too writes the same ones.

const dealGoneText = "الصفقة دي مش موجودة. يمكن تكون اتمسحت.";
const log = "تعديل في الصفقات";

export interface DealSide {
  dealId: string;
  side: "sale" | "buy";
}

/** The deal's whole value and quantity in the account of its customer or its supplier. */
export function postDealToParty(books: Books, { dealId, side }: DealSide, moment: Moment): Posting {
  const deal = findDeal(books, dealId);
  if (!deal) return refuse(dealGoneText);
  const isSale = side === "sale";
  if (isSale && deal.postS) return refuse("تم ترحيل البيع لحساب العميل");
  if (!isSale && deal.postB) return refuse("تم ترحيل الشراء لحساب المورد");
  const party = findParty(books, isSale ? deal.cust : deal.sup);
  if (!party) return refuse("اختر الطرف الأول.");
  if (party.cur !== deal.cur) return refuse(otherCurrencyText("deal", party, deal.cur));

  const quantity = dealQtyTotal(deal);
  const value = isSale ? dealSellTotal(deal) : dealBuyTotal(deal);
  const id = settledId(books, isSale ? "deal-s" : "deal-b", dealId);
  const entry = newEntry(moment, {
    id,
    d: deal.d || dayWithYear(id, moment.now),
    t: dealText(deal),
    ...(isSale ? { db: value, qo: quantity } : { cr: value, qi: quantity }),
    p: quantity ? Math.round((value / quantity) * 10_000) / 10_000 : 0,
  });
  return {
    ok: true,
    changes: {
      ...withEntries(books, party.id, [entry]),
      ...marked(books, deal, isSale ? "postS" : "postB"),
    },
    log,
  };
}

export interface DealGoods {
  dealId: string;
  direction: "in" | "out";
}

/** The deal's goods in or out of stock. Items are the same only when their names are, letter by letter. */
export function postDealToStock(
  books: Books,
  { dealId, direction }: DealGoods,
  moment: Moment,
): Posting {
  const deal = findDeal(books, dealId);
  if (!deal) return refuse(dealGoneText);
  const isIn = direction === "in";
  if (isIn && deal.invIn) return refuse("تم تسجيل الوارد في المخزون");
  if (!isIn && deal.invOut) return refuse("تم تسجيل الصادر من المخزون");

  const names = new Set(deal.lines.map(({ item }) => item.trim()));
  const byName = new Map<string, StockItem>();
  for (const item of books.items) {
    const name = item.name.trim();
    if (names.has(name) && !byName.has(name)) byName.set(name, item);
  }
  const created: StockItem[] = [];
  const idAt = (place: number) => settledId(books, "i-deal", `${dealId}-${place}`);
  [...names].forEach((name, first) => {
    if (byName.has(name)) return;
    const taken = new Set([...byName.values()].map(({ id }) => id));
    let place = first;
    while (taken.has(idAt(place))) place += names.size;
    // What this deal made before may have been renamed since.
    const known = findRecord(books.items, idAt(place));
    const item = known ?? newItem(name, () => idAt(place));
    if (!known) created.push(item);
    byName.set(name, item);
  });

  const moves = deal.lines.map(({ item, qty, buy }, place) => {
    const id = settledId(books, isIn ? "mv-deal-i" : "mv-deal-o", `${dealId}-${place}`);
    const move = { id, d: deal.d || dayWithYear(id, moment.now), t: dealText(deal) };
    const goods = isIn ? { qi: qty, qo: 0, c: buy, cc: deal.cur } : { qi: 0, qo: qty };
    return { itemId: byName.get(item.trim())?.id ?? "", move: { ...move, ...goods } };
  });
  const missing = moves.filter(
    ({ itemId, move }) => !findRecord(books.items, itemId)?.m.some(({ id }) => id === move.id),
  );
  return {
    ok: true,
    changes: {
      items: appendMoves(books.items, missing, { made: created }),
      ...marked(books, deal, isIn ? "invIn" : "invOut"),
    },
    log,
  };
}

export function findDeal({ deals }: Books, dealId: string | undefined): Deal | undefined {
  const stored = findRecord(deals, dealId);
  return stored && normalizeDeal(stored);
}

const marked = ({ deals }: Books, deal: Deal, flag: "postS" | "postB" | "invIn" | "invOut") => ({
  deals: replaceRecords(deals, [{ ...deal, [flag]: true }]),
});

const dealText = ({ no, t }: Deal) => `صفقة ${no || ""} ${t}`.replace("  ", " ").trim();
