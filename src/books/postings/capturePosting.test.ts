import { expect, test } from "vitest";

import { after, books, cashBox, item, moment, party, stockMove } from "../../../test/builders.ts";
import type { CapturePlan } from "../../core/records/imports.ts";
import { cashBalance, partyBalance } from "../../core/values/balances.ts";
import { itemStock } from "../../core/values/stock.ts";
import { postEntriesToParty, postPhotoInvoice } from "./capturePosting.ts";

const shop = books({
  slot1: [party()],
  items: [item({ m: [stockMove({ qi: 9 })] })],
  cash: [cashBox()],
});
const plan: CapturePlan = {
  mode: "cash",
  pid: "c-1",
  pname: "أحمد",
  d: "1/3/2026",
  no: "7",
  cur: "EGP",
  rows: [{ n: "سكر", q: 2, p: 10, t: 20, iid: "i-1" }],
  total: 20,
  bid: "k-1",
};

test.each([
  { title: "a cash sale to a customer", of: {}, owed: 0, lines: 2, cash: 20, stock: 7 },
  { title: "to nobody", of: { pid: "", pname: "" }, owed: 0, lines: 0, cash: 20, stock: 7 },
  { title: "on credit", of: { mode: "credit", bid: "" }, owed: 20, lines: 1, cash: 0, stock: 9 },
] as const)("a photographed invoice, $title", ({ of, owed, lines, cash, stock }) => {
  const now = after(shop, postPhotoInvoice(shop, { ...plan, ...of }, moment()));
  expect(partyBalance(now.slot1[0]!)).toBe(owed);
  expect(now.slot1[0]?.e).toHaveLength(lines);
  expect(cashBalance(now.cash[0]!)).toBe(cash);
  expect(itemStock(now.items[0]!)).toBe(stock);
  expect(now.directPosts[0]?.eids).toHaveLength(lines);
});

test.each([
  { pid: "gone" },
  { bid: "gone" },
  { cur: "USD" },
  { rows: [{ ...plan.rows[0]!, iid: "x" }] },
])("a plan that no longer fits the books is refused: %j", (of) => {
  expect(postPhotoInvoice(shop, { ...plan, ...of }, moment()).ok).toBe(false);
});

test("reviewed lines keep their empty date, and open an account when there is none", () => {
  const line = { d: "", t: "فاتورة", db: 5, cr: 0, qi: 0, qo: 0, p: 0 };
  const target = { name: " منى ", cur: "EGP", sup: false };
  const now = after(shop, postEntriesToParty(shop, { target, entries: [line] }, moment()));
  const made = [...now.slot2, ...now.slot3].find(({ name }) => name === "منى");
  expect(made?.e).toMatchObject([{ ...line, ts: moment().now.getTime() }]);
  const gone = { target: { id: "gone" }, entries: [line] };
  expect(postEntriesToParty(shop, gone, moment()).ok).toBe(false);
});

test("a paper of 1/1 that is posted on 31 December is of that year", () => {
  const evening = moment({ now: new Date(2026, 11, 31, 21) });
  const sold = after(shop, postPhotoInvoice(shop, { ...plan, d: "1/1" }, evening));
  expect([sold.slot1[0]?.e[0]?.d, sold.cash[0]?.e[0]?.d]).toEqual(["1/1/2026", "1/1/2026"]);
  const entries = [{ d: "1/1", t: "رصيد", db: 5, cr: 0, qi: 0, qo: 0, p: 0 }];
  const now = after(shop, postEntriesToParty(shop, { target: { id: "c-1" }, entries }, evening));
  expect(now.slot1[0]?.e[0]?.d).toBe("1/1/2026");
});
