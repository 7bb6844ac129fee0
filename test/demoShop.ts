/*
 * Builds a shop by replaying 63 days of trade, oldest day first, through the posting functions,
 * then adds the other sections and returns the stores by storage key. The variable shop holds the
 * books so far; each posting reads it and replaces it, so balances and document numbers follow
 * from what came before. Parties, goods and boxes are addressed by their place in the lists, which
 * makes the order of the tables part of the data.
 */
import { postDocument } from "../src/books/postings/documentPosting.ts";
import type { Moment } from "../src/books/postings/posting.ts";
import { postPosSale } from "../src/books/postings/salePosting.ts";
import { type Books, storeList, type StoreName } from "../src/books/storeList.ts";
import { dailyToolsKey } from "../src/core/records/dailyTools.ts";
import type { Document, DocumentKind } from "../src/core/records/document.ts";
import { partyBalance } from "../src/core/values/balances.ts";
import { formatDayMonthYear } from "../src/core/values/dates.ts";
import { newId } from "../src/core/values/ids.ts";
import { round2, sumBy } from "../src/core/values/numbers.ts";
import { balanceAfterDocument, documentTotals } from "../src/money/documents/documentTotals.ts";
import { openingEntry } from "../src/money/treasury/cashBoxes.ts";
import { after, books, cashBox, documentRecord, item, party, stockMove } from "./builders.ts";
import { withDemoMoney } from "./demoMoney.ts";
import { demoWorkbooks } from "./demoSheets.ts";
import { demoStock } from "./demoStock.ts";
import { demoStudio } from "./demoStudio.ts";
import { withDemoTeam } from "./demoTeam.ts";
import { demoChat, demoNotes, demoTools } from "./demoTools.ts";
import { demoProject, demoTrade, demoTransport } from "./demoTrade.ts";

// A small grocer's two months, posted event by event: every figure on every screen agrees. For pictures and walks.

const customers = [
  "مطعم البركة",
  "مخبز السلام",
  "حاج فتحي المنياوي",
  "كافيه ركن الشاي",
  "سوبر ماركت الأمل",
  "أم كريم",
  "محمود عبد العزيز",
  "مدرسة النور الخاصة",
];
const suppliers = ["شركة النور للحبوب", "مصنع الوادي للزيوت", "مؤسسة الشرق للتوريدات"];
/**
 * Name, unit, selling price, cost. Invoice lines pick their price by position, 2 or 3, so the
 * columns must stay in this order.
 */
const goods = [
  ["أرز مصري 5 كجم", "كيس", 165, 142],
  ["سكر 1 كجم", "كيس", 38, 33],
  ["زيت عباد 1 لتر", "زجاجة", 92, 81],
  ["مكرونة 400 جم", "كيس", 14.5, 11.75],
  ["شاي العروسة 250 جم", "علبة", 68, 59],
  ["دقيق فاخر 1 كجم", "كيس", 27, 22.5],
  ["صلصة طماطم 320 جم", "برطمان", 21, 17],
  ["جبنة بيضا", "كيلو", 145, 118],
  ["بن محوج 200 جم", "كيس", 96, 80],
  ["فول مدمس 400 جم", "علبة", 16, 12.5],
] as const;

/**
 * Apart from the tea the amounts spread between 100 and 132: item 1 gives 13 % 9 = 4, so 100 + 4 ×
 * 4 = 116.
 */
const openingStock = (i: number, c: number, { now, newId: nextId }: Moment) =>
  stockMove({
    id: nextId("m"),
    ts: now.getTime(),
    d: formatDayMonthYear(now),
    t: "رصيد أول المدة",
    qi: i === 4 ? 70 : 100 + ((i * 13) % 9) * 4, // the tea is sold out today
    c,
    cc: "EGP",
  });

/**
 * Looks at the first box alone and gives the ids of the entries that took money out; without a box
 * the list is empty.
 */
const paidOut = ([box]: Books["cash"]) =>
  (box?.e ?? []).filter(({ out }) => out > 0).map(({ id }) => id);

/** The stores of the shop as the device holds them: storage key → value. */
export function demoShop(today = new Date()): Record<string, unknown> {
  // Date accepts a day of zero or below and counts back into earlier months. The minutes vary with
  // the day, 10 days ago giving 70 % 60 = 10, so events do not all fall on the full hour.
  const daysAgo = (days: number, hour: number): Moment => {
    const now = new Date(
      today.getFullYear(),
      today.getMonth(),
      today.getDate() - days,
      hour,
      (days * 7) % 60,
    );
    return {
      now,
      // The time plus the count could meet the same sum from another moment, so the count follows
      // once more as a part of its own. Kept below 46,000 it needs three base-36 digits at most
      // and is padded to four.
      newId: (prefix) =>
        `${prefix}-${(now.getTime() + counter++).toString(36)}${(counter % 46_000).toString(36).padStart(4, "0")}`,
      user: null,
    };
  };
  // Shared by all moments, so ids made at the same instant differ. It is declared after the
  // function that uses it, which works because the first call comes later.
  let counter = 0;
  // A day before the first trading day, so each box has its money before anything is paid.
  const opening = (amount: number) => {
    const { now, newId: nextId } = daysAgo(63, 8);
    return [openingEntry(amount, formatDayMonthYear(now), nextId)];
  };
  // Customers come first and suppliers after them, so a place of 8 or more is a supplier and gets
  // k: "s". For a customer the spread of false adds no field.
  let shop: Books = books({
    slot1: [...customers, ...suppliers].map((name, i) =>
      party({
        id: newId("c"),
        name,
        ph: `010${String(12_345_678 + i * 7_919)}`,
        ...(i >= customers.length && { k: "s" as const }),
      }),
    ),
    items: goods.map(([name, unit, sp, cost], i) =>
      item({
        id: newId("i"),
        name,
        unit,
        sp,
        m: [openingStock(i, cost, daysAgo(63, 8))],
        bc: String(6_221_000_000_000 + i * 137),
        min: i % 3 === 0 ? 80 : 5,
        sec: i === 7 ? "ألبان وجبن" : "بقالة",
      }),
    ),
    cash: [
      cashBox({ id: newId("k"), name: "خزينة المحل", e: opening(12_000) }),
      cashBox({ id: newId("k"), name: "بنك مصر", ty: "bank", e: opening(245_000) }),
      cashBox({ id: newId("k"), name: "فودافون كاش", ty: "wallet", e: opening(2_500) }),
    ],
  });
  // Read for its id from here on; its entries are those of the opening and do not grow with the
  // shop.
  const [shopBox] = shop.cash;

  const write = (
    kind: DocumentKind,
    partyIndex: number,
    lines: Document["lines"],
    paid: number,
    at: Moment,
  ) => {
    // Looked up in the current books each time, because the balance before the document has to
    // include all earlier postings.
    const account = shop.slot1[partyIndex]!;
    // Numbers run separately for each kind: the first sale and the first purchase both end in
    // 0001.
    const count = shop.documents.filter((document) => document.kind === kind).length + 1;
    // Purchases bear 14 % VAT, and so do sales to customers at an even place; the others are
    // without.
    const vr = kind === "pinv" || (kind === "inv" && partyIndex % 2 === 0) ? 14 : 0;
    // Receipts and payments have no lines to add up, so the sum handed over is itself the total.
    const total = kind === "rcpt" || kind === "pay" ? paid : documentTotals(lines, 0, vr).total;
    // The balances before and after are fixed here, ahead of the posting that changes the account.
    // For a document without lines paid is stored as 0, as the sum already stands in the total.
    const record = documentRecord({
      id: at.newId("doc"),
      kind,
      no: `${{ inv: "ف", pinv: "ش", qt: "ع", sret: "مب", pret: "مش", rcpt: "س", pay: "ص" }[kind]}-${String(count).padStart(4, "0")}`,
      d: formatDayMonthYear(at.now),
      pid: account.id,
      pn: account.name,
      lines,
      vr,
      total,
      paid: lines.length > 0 ? paid : 0,
      bb: partyBalance(account),
      ba: balanceAfterDocument({ kind, total, paid }, partyBalance(account)),
    });
    shop = after(shop, postDocument(shop, { document: record, boxId: shopBox?.id }, at));
  };
  // The item and its price come from two lists in the same order, and the remainder keeps any
  // index within them: 126 lands on place 6.
  const line = (index: number, q: number, side: 2 | 3) => {
    const { id, name } = shop.items[index % shop.items.length]!;
    return { n: name, q, p: goods[index % goods.length]![side], id };
  };

  // Within a day the hours rise from 9 to 20 in the order of the blocks, so the entries are
  // written in order of time.
  for (let day = 62; day >= 0; day--) {
    // Days 62, 50, 38, 26, 14 and 2. On day 62 the buyer's partner is place 8 + 62 % 3 = 10, with
    // 14 + 434 % 12 = 16 of each item at cost.
    if (day % 12 === 2)
      write(
        "pinv",
        customers.length + (day % suppliers.length),
        [0, 1, 2, 3].map((i) => line(day + i * 3, 14 + ((day * 7) % 12), 3)),
        2000,
        daysAgo(day, 9),
      );
    // Every third day; on odd days nothing is paid, on even ones 500, so the customers' accounts
    // build up a debt.
    if (day % 3 === 0)
      write(
        "inv",
        day % customers.length,
        [0, 1].map((i) => line(day + i * 4, 4 + (day % 9), 2)),
        day % 2 ? 0 : 500,
        daysAgo(day, 12),
      );
    // Day 57, for example, brings 350 + 285 = 635 from customer 59 % 8 = 3.
    if (day % 7 === 1)
      write("rcpt", (day + 2) % customers.length, [], 350 + day * 5, daysAgo(day, 17));
    if (day % 15 === 4)
      write("pay", customers.length + (day % suppliers.length), [], 1500, daysAgo(day, 18));
    const at = daysAgo(day, 20);
    const lines = [0, 1, 2]
      .map((i) => ({ index: day * 2 + i, qty: 1 + ((day + i) % 4) }))
      .map(({ index, qty }) => {
        const { n: name, p: price, id } = line(index, qty, 2);
        return { id, name, qty, price };
      });
    // Paid in full to the last piastre, so a counter sale without a customer leaves nothing owed.
    const paid = round2(sumBy(lines, ({ qty, price }) => qty * price));
    shop = after(
      shop,
      postPosSale(
        shop,
        {
          lines,
          cust: "",
          box: shopBox?.id ?? "",
          cur: "EGP",
          paid,
          vat: 0,
          rate: 0,
          disc: 0,
          no: 63 - day,
        },
        at,
      ),
    );
    // The log entry is put together from the same lines and sum as the sale just posted, under the
    // same number, 1 on the oldest day and 63 today.
    const sale = { no: 63 - day, at: at.now.getTime(), who: "نقدي", cur: "EGP" };
    const sums = { sub: paid, disc: 0, vat: 0, total: paid, paid, n: lines.length };
    // Newest first, unlike the order in which the days are played.
    shop = { ...shop, posLog: [{ ...sale, ...sums }, ...shop.posLog] };
  }
  // The right side still reads the books as they stood after the loop, so the project receives the
  // payments posted there. Settings are spread before the new ones to keep the rest. The three
  // dues are late, due today and four days off: 1,200, 1,650 and 2,100.
  shop = {
    ...demoStock(shop, daysAgo(0, 9)),
    ...demoTrade(today, shop.slot1[0]!.id, shop.slot1[customers.length]!.id),
    settings: {
      ...shop.settings,
      prj: [demoProject(today, shopBox!.id, paidOut(shop.cash))],
      lg: demoTransport(today),
      co: {
        name: "بقالة زهرة النيل",
        phone: "01012345678",
        addr: "12 شارع طلعت حرب، القاهرة",
        tax: "123-456-789",
        note: "البضاعة المباعة ترد خلال 14 يوم بالفاتورة",
      },
    },
    rates: [{ d: formatDayMonthYear(today), EGP: 50.25, KWD: 0.307 }],
    dues: [-3, 0, 4].map((days, i) => ({
      id: newId("d"),
      party: shop.slot1[i]!.id,
      dir: "in" as const,
      amt: 1200 + i * 450,
      cur: "EGP",
      note: "باقي فاتورة",
      st: "p" as const,
      ts: today.getTime(),
      due: formatDayMonthYear(
        new Date(today.getFullYear(), today.getMonth(), today.getDate() + days),
      ),
    })),
  };
  // The number of customers is passed on as the place where the suppliers begin.
  shop = withDemoMoney(shop, customers.length, daysAgo);
  shop = withDemoTeam(shop, shopBox!.id, daysAgo(0, 9));
  shop = { ...shop, notes: demoNotes(today), ...demoStudio(today.getTime(), newId) };
  shop = {
    ...shop,
    workbooks: demoWorkbooks(daysAgo(0, 9)),
    chat: demoChat(daysAgo(0, 9).now.getTime()),
  };
  // A store is left out while it is still the very default object from storeList; this compares
  // identity, so a store rebuilt with equal contents would be written. The daily tools are added
  // under their own key.
  const names = Object.keys(storeList) as StoreName[];
  return Object.fromEntries<unknown>([
    ...names
      .filter((name) => shop[name] !== storeList[name].fallback)
      .map((name) => [storeList[name].key, shop[name]] as const),
    [dailyToolsKey, demoTools(today)],
  ]);
}
