import { expect, test } from "vitest";

import {
  after,
  books,
  cashBox,
  cashEntry,
  documentRecord,
  entry,
  item,
  moment,
  party,
  stockMove,
} from "../../../test/builders.ts";
import type { BinEntry } from "../../core/records/access.ts";
import type { Cheque } from "../../core/records/money.ts";
import type { Books } from "../storeList.ts";
import { collectDeleted, purgeRecycleBin } from "./binCapture.ts";
import { deleteDocument, postDocument } from "./documentPosting.ts";
import { addLedgerEntry, deleteLedgerEntry } from "./ledgerPosting.ts";
import { deleteParty } from "./partyPosting.ts";

const capture = { at: 1_772_700_000_000, why: "اتسجلت غلط", random: "abcde" };
const at = moment();
const empty = books({
  slot1: [party({ e: [entry({ id: "e-old", t: "رصيد", db: 70 })] })],
  items: [item({ m: [stockMove({ qi: 50 })] })],
  cash: [cashBox({ e: [cashEntry({ t: "رصيد", inn: 500 })] })],
});
const document = documentRecord({ lines: [{ id: "i-1", n: "سكر", q: 2, p: 10 }], paid: 5 });
const invoiced = after(empty, postDocument(empty, { document, boxId: "k-1" }, at));
const goods = {
  partyId: "c-1",
  entry: entry({ id: "e-7", t: "بيع", db: 30, qo: 3 }),
  item: { name: "سكر" },
};
const sold = after(invoiced, addLedgerEntry(invoiced, goods, at));

test.each<{
  name: string;
  change: (now: Books) => Partial<Books>;
  kept: [kind: string, label: string][];
}>([
  {
    name: "an invoice with its lines, cash and goods",
    change: (now) => after(now, deleteDocument(now, "doc-1")),
    kept: [["doc", "فاتورة رقم ف-0001 - أحمد"]],
  },
  {
    name: "an account with its lines",
    change: (now) => after(now, deleteParty(now, "c-1")),
    kept: [["party", "حساب: أحمد (4 حركة)"]],
  },
  {
    name: "a ledger entry with its goods",
    change: (now) => after(now, deleteLedgerEntry(now, { partyId: "c-1", entryId: "e-7" })),
    kept: [["ledger", "حركة على أحمد: بيع مدين 30"]],
  },
  {
    name: "single lines of stock and cash",
    change: ({ items: [goodsItem], cash: [box] }) => ({
      items: [{ ...goodsItem!, m: goodsItem!.m.slice(1) }],
      cash: [{ ...box!, e: box!.e.slice(1) }],
    }),
    kept: [
      ["move", "حركة مخزون سكر: رصيد أول"],
      ["cashe", "الخزينة: رصيد داخل 500"],
    ],
  },
  {
    name: "a whole item and a whole box",
    change: () => ({ items: [], cash: [] }),
    kept: [
      ["item", "صنف: سكر (3 حركة)"],
      ["cash", "خزينة: الخزينة (2 حركة)"],
    ],
  },
  {
    name: "nothing when nothing is gone",
    change: ({ items }) => ({ items: [...items, item({ id: "i-9" })] }),
    kept: [],
  },
])("the bin keeps $name", ({ change, kept }) => {
  const found = collectDeleted(sold, { ...sold, ...change(sold) }, capture);
  expect(found.map(({ kind, label }) => [kind, label])).toEqual(kept);
  expect(found.every(({ why }) => why === capture.why)).toBe(true);
});

test("a deleted invoice holds all that a restore puts back", () => {
  const [kept] = collectDeleted(sold, after(sold, deleteDocument(sold, "doc-1")), capture);
  const [main, payment] = sold.slot1[0]!.e.slice(1);
  expect(kept?.p).toEqual({
    d: sold.documents[0],
    es: [main, payment],
    ce: { b: "k-1", e: sold.cash[0]?.e[1] },
    mv: [{ i: "i-1", m: sold.items[0]?.m[1] }],
  });
});

test("the lines of an invoice whose account lies in the bin are kept with the invoice", () => {
  const account = { id: "bn", at: 0, kind: "party", label: "", why: "", p: { c: sold.slot1[0] } };
  const before = { ...after(sold, deleteParty(sold, "c-1")), bin: [account] };
  const [kept] = collectDeleted(before, after(before, deleteDocument(before, "doc-1")), capture);
  expect(kept?.p).toMatchObject({ es: sold.slot1[0]?.e.slice(1, 3) });
});

test("other records are kept whole, a price list with its prices", () => {
  const list = { id: "pl-1", name: "جملة" };
  const order = { id: "o-1", at: 0, who: "منى", what: "سكر", cur: "EGP", st: "جديد" } as const;
  const cheque = { id: "q-1", no: "55", party: "c-1", amt: 700 } as Cheque;
  const before = books({
    slot1: [party()],
    cheques: [cheque],
    orders: [order],
    priceLists: { lists: [list], px: { "pl-1": { "i-1": 9 } } },
  });
  const next = { ...before, cheques: [], orders: [], priceLists: { lists: [], px: {} } };
  expect(collectDeleted(before, next, capture)).toMatchObject([
    { kind: "chq", label: "شيك 55 - أحمد 700", p: { x: cheque } },
    { kind: "ord", label: "طلب: منى سكر", p: { x: order } },
    { kind: "pl", label: "قائمة أسعار: جملة", p: { x: list, px: { "i-1": 9 } } },
  ]);
});

test("the bin is emptied of what is older than it keeps", () => {
  const days = (count: number): BinEntry => ({
    id: "",
    at: capture.at - count * 86_400_000,
    kind: "",
    label: "",
    why: "",
    p: {},
  });
  const [young, old] = [days(89), days(91)];
  expect(purgeRecycleBin([young, old], capture.at, 90)).toEqual([young]);
  const fresh = [young];
  expect(purgeRecycleBin(fresh, capture.at, 90)).toBe(fresh);
});
