import { expect, test } from "vitest";

import {
  after,
  books,
  cashBox,
  documentRecord,
  entry,
  item,
  moment,
  party,
} from "../../../test/builders.ts";
import type { CashEntry } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { walkThrough } from "../../core/values/useWalk.ts";
import { startReconciliation } from "../../money/documents/reconcileDocuments.ts";
import type { Books } from "../storeList.ts";
import { postDocument } from "./documentPosting.ts";

const empty = books({ slot1: [party()], items: [item()], cash: [cashBox()] });
const post = (fields: Partial<Document>, boxId?: string) =>
  after(empty, postDocument(empty, { document: documentRecord(fields), boxId }, moment()));

const found = ({ documents, slot1, cash, items }: Books) => {
  const { issues, info } = walkThrough(documents, startReconciliation(slot1, cash, items));
  return { issues: issues.flatMap(({ bad }) => bad), info: info.flatMap(({ bad }) => bad) };
};
const withEntries = (shop: Books, change: (entries: LedgerEntry[]) => LedgerEntry[]): Books => ({
  ...shop,
  slot1: shop.slot1.map((account) => ({ ...account, e: change(account.e) })),
});
const withCash = (shop: Books, change: (entries: CashEntry[]) => CashEntry[]): Books => ({
  ...shop,
  cash: shop.cash.map((box) => ({ ...box, e: change(box.e) })),
});

const goods = { lines: ["سكر", "شاي", "بن"].map((n) => ({ n, q: 1, p: 50 })), paid: 40 };
const sale = post(goods, "k-1");

test.each<Partial<Document>>([
  goods,
  { ...goods, kind: "pinv" },
  { ...goods, kind: "sret" },
  { ...goods, kind: "pret" },
  { ...goods, kind: "qt", paid: 0 },
  { kind: "rcpt", total: 80 },
  { kind: "pay", total: 80 },
])("what a posting wrote fits its document: %#", (fields) => {
  expect(found(post(fields, "k-1"))).toEqual({ issues: [], info: [] });
});

test.each<[string, Books, string[]]>([
  ["the account is gone", { ...sale, slot1: [] }, ["العميل/المورد مش موجود"]],
  [
    "a line of the account is gone",
    withEntries(sale, ([first]) => [first!]),
    ["قيد في حساب أحمد ناقص"],
  ],
  [
    "a line was changed by two piastres",
    withEntries(sale, ([first, ...rest]) => [{ ...first!, db: 150.02 }, ...rest]),
    ["مبلغ القيد في حساب أحمد مختلف عن المستند"],
  ],
  ["the box is gone", { ...sale, cash: [] }, ["الخزنة مش موجودة"]],
  ["the box lost its line", withCash(sale, () => []), ["حركة الخزنة الخزينة ناقصة"]],
  [
    "the payment was changed",
    withCash(sale, ([payment]) => [{ ...payment!, inn: 4 }]),
    ["مبلغ حركة الخزنة مختلف عن المستند"],
  ],
  [
    "one of three goods no longer moved",
    { ...sale, items: sale.items.map((one) => (one.name === "شاي" ? { ...one, m: [] } : one)) },
    ["1 صنف حركته ناقصة في المخزن"],
  ],
])("a difference: %s", (_, shop, issues) => {
  expect(found(shop)).toEqual({ issues, info: [] });
});

test("one piastre is no difference", () => {
  const shop = withEntries(sale, ([first, ...rest]) => [{ ...first!, db: 150.01 }, ...rest]);
  expect(found(shop).issues).toEqual([]);
});

test("a payment without a box and an expense without an account are notes", () => {
  expect(found(post({ kind: "rcpt", total: 1200 })).info).toEqual(["مدفوع 1,200 من غير خزنة"]);
  expect(found(post({ kind: "pay", pid: "", total: 80 }, "k-1")).info).toEqual([
    "من غير عميل/مورد",
  ]);
});

test.each([
  { to: 2026, issues: [], info: ["قيد في حساب أحمد اتنقل للأرشيف"] },
  { to: 2025, issues: ["قيد في حساب أحمد ناقص"], info: [] },
])("lines of 2026 with a balance carried from $to", ({ to, ...expected }) => {
  const carried = entry({ id: "e-arch-a1-c-1", d: `31/12/${to}`, db: 110 });
  expect(found(withEntries(sale, () => [carried]))).toEqual(expected);
});
