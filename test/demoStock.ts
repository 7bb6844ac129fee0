/*
 * Adds a product, orders, consignment goods and lost sales to the books it is handed, then
 * executes one production order in them. The tables hold what differs from row to row, and
 * demoStock gives each row its id and time. The new books are put together first and the posting
 * runs last, because it is handed just the order's id and has to find the order and its product in
 * those books.
 */
import type { Moment } from "../src/books/postings/posting.ts";
import { executeProductionOrder } from "../src/books/postings/productionPosting.ts";
import type { Books } from "../src/books/storeList.ts";
import type {
  ConsignmentItem,
  CustomerOrder,
  LostSale,
  OrderState,
} from "../src/core/records/followUp.ts";
import { dayMs, formatDayMonthYear } from "../src/core/values/dates.ts";
import { after, item, productionOrder } from "./builders.ts";

/**
 * Customer, goods, amount, due day counted from today, rep, state. A due day of 0 is today and -3
 * is three days ago; undefined leaves the order without a due date.
 */
const orders: readonly [string, string, number, number | undefined, string, OrderState][] = [
  ["مطعم البركة", "20 كيس أرز 5 كجم + 10 زيت", 4220, 1, "يوسف", "جديد"],
  ["كافيه ركن الشاي", "5 كجم بن محوج", 2400, 0, "", "جديد"],
  ["سوبر ماركت الأمل", "كرتونة شاي و3 كراتين سكر", 3180, 0, "يوسف", "بيتجهز"],
  ["مخبز السلام", "15 شيكارة دقيق فاخر", 9750, 2, "حسن", "بيتجهز"],
  ["محمود عبد العزيز", "طلب المدرسة: عصاير وبسكويت", 1860, undefined, "حسن", "بيتجهز"],
  ["أم كريم", "شنطة رمضان × 12", 7200, -1, "يوسف", "اتشحن"],
  ["حاج فتحي المنياوي", "10 كيس سكر", 380, -3, "حسن", "اتسلم"],
  ["مدرسة النور الخاصة", "مياه للرحلة", 600, -5, "", "اتلغى"],
];
const left: readonly Pick<ConsignmentItem, "who" | "item" | "qty" | "st">[] = [
  { who: "كافيه ركن الشاي", item: "بن محوج 200 جم", qty: 12, st: "عنده" },
  { who: "كافيه ركن الشاي", item: "شاي العروسة 250 جم", qty: 6, st: "عنده" },
  { who: "يوسف", item: "شنطة رمضان", qty: 3, st: "عنده" },
  { who: "مطعم البركة", item: "زيت عباد 1 لتر", qty: 24, st: "اتباع" },
];
const lost: readonly Pick<LostSale, "item" | "qty" | "why" | "note">[] = [
  { item: "شاي العروسة 250 جم", qty: 2, why: "مش موجود عندنا" },
  { item: "عسل سدر", qty: 1, why: "مش موجود عندنا", note: "سأل عنه مرتين" },
  { item: "زيت زيتون 1 لتر", qty: 3, why: "السعر غالي" },
  { item: "عسل سدر", qty: 2, why: "مش موجود عندنا" },
];

/** What the demo shop makes, and what it only follows: orders, consignment goods, lost sales. */
export function demoStock(shop: Books, at: Moment): Books {
  const now = at.now.getTime();
  // The place in the table sets the age: row 0 is dated now and row 3 three days back, so each
  // list runs from newest to oldest.
  const record = (prefix: string, place: number) => ({
    id: at.newId(prefix),
    at: now - place * dayMs,
  });
  const bag = item({ id: at.newId("i"), name: "شنطة رمضان", unit: "شنطة", sp: 420, sec: "بقالة" });
  // The raw materials are the first three items of the shop passed in, or fewer if it has fewer.
  // Each takes its cost from the item's first movement, or an empty text where there is none.
  const made = productionOrder({
    id: at.newId("pr"),
    at: now,
    fin: bag.id,
    qty: "15",
    raws: shop.items.slice(0, 3).map(({ id, m }) => ({ id, q: "15", c: String(m[0]?.c ?? "") })),
    ex: [
      { l: "تعبئة وتغليف", a: "150" },
      { l: "عمالة وأجور", a: "200" },
    ],
  });
  // Shares the raw materials of the made order but needs its own id and number. Only made.id goes
  // to the posting below, so this one stays a draft.
  const draft = { ...made, id: at.newId("pr"), no: 2, qty: "20", ex: [] };
  // The due day is compared with undefined because a plain truth test would also drop 0, an order
  // due today. An empty rep spreads to nothing, so the field is left out.
  const drafted: Books = {
    ...shop,
    items: [...shop.items, bag],
    production: [draft, made],
    orders: orders.map(([who, what, amt, days, rep, st], place): CustomerOrder => ({
      ...record("o", place),
      who,
      what,
      amt,
      cur: "EGP",
      st,
      ...(days !== undefined && { due: formatDayMonthYear(new Date(now + days * dayMs)) }),
      ...(rep && { rep }),
    })),
    consignment: left.map((goods, place) => ({ ...record("c", place), ...goods })),
    lostSales: lost.map((sale, place) => ({ ...record("l", place), ...sale })),
  };
  return after(drafted, executeProductionOrder(drafted, made.id, at));
}
