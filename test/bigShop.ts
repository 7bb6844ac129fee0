import type { Books } from "../src/books/storeList.ts";
import type { CashBox } from "../src/core/records/cash.ts";
import type { Document } from "../src/core/records/document.ts";
import type { Party } from "../src/core/records/party.ts";
import type { StockItem } from "../src/core/records/stock.ts";

export interface ShopSize {
  parties: number;
  /** Ledger entries of all parties, movements of all items. */
  entries: number;
  items: number;
  moves: number;
  documents: number;
  cashEntries: number;
}

const bigShopSize: ShopSize = {
  parties: 20_000,
  entries: 400_000,
  items: 20_000,
  moves: 400_000,
  documents: 100_000,
  cashEntries: 100_000,
};

export type ShopBooks = Pick<Books, "slot1" | "slot2" | "slot3" | "items" | "cash" | "documents">;

/** The books of a big shop after some years, always the same. A smaller size keeps its proportions in a test. */
export function bigShop(size: Partial<ShopSize> = {}): ShopBooks {
  const shop = { ...bigShopSize, ...size };
  const parties = times(shop.parties, (i) => shopParty(i, shop.entries / shop.parties));
  const third = Math.ceil(parties.length / 3);
  return {
    slot1: parties.slice(0, third),
    slot2: parties.slice(third, 2 * third),
    slot3: parties.slice(2 * third),
    items: times(shop.items, (i) => shopItem(i, shop.moves / shop.items)),
    cash: times(3, (i) => shopBox(i, shop.cashEntries / 3)),
    documents: times(shop.documents, (i) => shopDocument(i, shop)),
  };
}

const times = <Value>(count: number, make: (i: number) => Value) =>
  Array.from({ length: Math.round(count) }, (_, i) => make(i));

const firstDay = Date.UTC(2024, 0, 1, 8);
const stamp = (i: number) => firstDay + i * 61_000;
const recordId = (prefix: string, i: number) =>
  `${prefix}-${stamp(i).toString(36)}${(i % 36 ** 4).toString(36).padStart(4, "0")}`;
const dayMonth = (i: number) => `${(i % 28) + 1}/${(i % 12) + 1}`;
const amount = (i: number) => ((i * 7919) % 500_000) / 100 + 1;
const pick = (words: readonly string[], i: number) => words[i % words.length] ?? "";

const firstNames = ["أحمد", "محمود", "سيد", "منى", "كريم", "هدى", "مصطفى", "إبراهيم", "سعاد"];
const lastNames = ["عبد الله", "حسن", "الشربيني", "فؤاد", "المصري", "رمضان", "جاد"];
const goods = ["سكر", "أرز", "زيت", "دقيق", "شاي", "مكرونة", "صابون", "جبنة", "بن", "عدس", "فول"];

const partyName = (i: number) => `${pick(firstNames, i)} ${pick(lastNames, i >> 3)} ${i}`;
const itemName = (i: number) => `${pick(goods, i)} صنف ${i}`;

function shopParty(at: number, entries: number): Party {
  return {
    id: recordId("c", at),
    name: partyName(at),
    cur: at % 20 === 0 ? "USD" : "EGP",
    ph: `010${String(10_000_000 + at * 13)}`,
    ...(at % 7 === 0 && { k: "s" as const }),
    e: times(entries, (i) => {
      const line = at * entries + i;
      const isPayment = i % 3 === 2;
      return {
        id: recordId("e", line),
        ts: stamp(line),
        d: dayMonth(line),
        t: isPayment ? "دفعة نقدية" : `فاتورة رقم ف-${String(line).padStart(4, "0")}`,
        db: isPayment ? 0 : amount(line),
        cr: isPayment ? amount(line) : 0,
        qi: 0,
        qo: 0,
        p: 0,
      };
    }),
  };
}

function shopItem(at: number, moves: number): StockItem {
  return {
    id: recordId("i", at),
    ts: stamp(at),
    name: itemName(at),
    unit: "قطعة",
    sp: amount(at),
    bc: String(6_220_000_000_000 + at),
    m: times(moves, (i) => {
      const line = at * moves + i;
      const isIn = i % 4 === 0;
      return {
        id: recordId("m", line),
        ts: stamp(line),
        d: dayMonth(line),
        t: isIn ? "فاتورة مشتريات" : "بيع كاشير",
        qi: isIn ? 40 : 0,
        qo: isIn ? 0 : 1 + (i % 9),
        ...(isIn && { c: amount(line), cc: "EGP" }),
      };
    }),
  };
}

const shopBox = (at: number, entries: number): CashBox => ({
  id: recordId("b", at),
  name: pick(["الخزنة", "البنك", "المحفظة"], at),
  cur: "EGP",
  ty: at === 0 ? "cash" : at === 1 ? "bank" : "wallet",
  e: times(entries, (i) => ({
    id: recordId("x", at * entries + i),
    d: dayMonth(i),
    t: "بيع كاشير",
    inn: i % 5 === 0 ? 0 : amount(i),
    out: i % 5 === 0 ? amount(i) : 0,
  })),
});

function shopDocument(at: number, { parties, items }: ShopSize): Document {
  const lines = times(2 + (at % 4), (i) => {
    const item = (at * 5 + i) % items;
    return { n: itemName(item), q: 1 + (i % 3), p: amount(item), id: recordId("i", item) };
  });
  const total = Math.round(lines.reduce((sum, { q, p }) => sum + q * p, 0) * 100) / 100;
  const party = at % parties;
  return {
    id: recordId("doc", at),
    kind: "inv",
    no: `ف-${String(at + 1).padStart(4, "0")}`,
    d: dayMonth(at),
    pid: recordId("c", party),
    pn: partyName(party),
    cur: "EGP",
    lines,
    disc: 0,
    vr: 0,
    paid: 0,
    note: "",
    total,
    eids: [recordId("e", at)],
    bb: 0,
    ba: total,
  };
}
