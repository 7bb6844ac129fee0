import { expect, test } from "vitest";

import { after, books, item, moment, party } from "../../../test/builders.ts";
import type { Deal } from "../../core/records/trade.ts";
import { itemStock } from "../../core/values/stock.ts";
import { postDealToParty, postDealToStock } from "./dealPosting.ts";

const deal = (fields: Partial<Deal> = {}): Deal => ({
  id: "p-1",
  no: "12",
  d: "",
  t: "شحنة سكر",
  cur: "EGP",
  cust: "cust",
  sup: "supp",
  ship: "",
  lines: [
    { item: "سكر", qty: 10, buy: 0, sell: 5.5 },
    { item: " زيت", qty: 3, buy: 7, sell: 2 },
  ],
  costs: [],
  ...fields,
});
const shop = books({
  slot1: [party({ id: "cust" }), party({ id: "supp", k: "s" }), party({ id: "usd", cur: "USD" })],
  items: [item({ name: "سُكر" }), item({ id: "i-2", name: "زيت " })],
});
const withDeal = (fields: Partial<Deal> = {}) => ({ ...shop, deals: [deal(fields)] });
const dealId = "p-1";

test.each([
  { side: "sale", account: 0, line: { db: 61, cr: 0, qo: 13, qi: 0, p: 4.6923 } },
  { side: "buy", account: 1, line: { db: 0, cr: 21, qo: 0, qi: 13, p: 1.6154 } },
] as const)("the $side of a deal is one line", ({ side, account, line }) => {
  const before = withDeal();
  const posting = postDealToParty(before, { dealId, side }, moment());
  expect(posting).toHaveProperty("log", "تعديل في الصفقات");
  const next = after(before, posting);
  expect(next.slot1[account]?.e).toMatchObject([{ t: "صفقة 12 شحنة سكر", d: "5/03", ...line }]);
  expect(next.deals).toEqual([deal(side === "sale" ? { postS: true } : { postB: true })]);
  expect(postDealToParty(next, { dealId, side }, moment()).ok).toBe(false);
});

test.each([
  { cust: "c-gone", reason: "اختر الطرف الأول." },
  {
    cust: "usd",
    reason: "عملة حساب أحمد (دولار) غير عملة الصفقة (جنيه). غيّر عملة أحدهما أو سجّل الحركة يدويا.",
  },
])("a sale to $cust is refused", ({ cust, reason }) => {
  const posting = postDealToParty(withDeal({ cust }), { dealId, side: "sale" }, moment());
  expect(posting).toEqual({ ok: false, reason });
});

test("goods come in at their price, into items of exactly the same name", () => {
  const again = { item: "سكر", qty: 1, buy: 4, sell: 0 };
  const before = withDeal({ no: "", d: "1/2", lines: [...deal().lines, again] });
  const next = after(before, postDealToStock(before, { dealId, direction: "in" }, moment()));
  const move = { d: "1/2", t: "صفقة شحنة سكر", qo: 0, cc: "EGP" };
  expect(next.items[0]).toBe(shop.items[0]);
  expect(next.items.slice(1)).toMatchObject([
    { id: "i-2", m: [{ ...move, qi: 3, c: 7 }] },
    {
      name: "سكر",
      unit: "",
      m: [
        { ...move, qi: 10, c: 0 },
        { ...move, qi: 1, c: 4 },
      ],
    },
  ]);
});

test("goods go out without a cost", () => {
  const before = withDeal();
  const posting = postDealToStock(before, { dealId, direction: "out" }, moment());
  expect(posting).toHaveProperty("log", "تعديل في الصفقات");
  const next = after(before, posting);
  expect(next.items[1]?.m).toEqual([
    { id: expect.any(String) as string, d: "5/03", t: "صفقة 12 شحنة سكر", qi: 0, qo: 3 },
  ]);
});

test("a deal of last year writes today with its year, and its lines are the same on every device", () => {
  const id = `p-${new Date(2025, 10, 2).getTime().toString(36)}abcd`;
  const before = { ...shop, deals: [deal({ id })] };
  const post = () => {
    const sold = after(before, postDealToParty(before, { dealId: id, side: "sale" }, moment()));
    return after(sold, postDealToStock(sold, { dealId: id, direction: "out" }, moment()));
  };
  expect(post()).toEqual(post());
  const { slot1, items } = post();
  expect([slot1[0]?.e[0]?.d, items[1]?.m[0]?.d]).toEqual(["5/3/2026", "5/3/2026"]);
});

test("new goods that were renamed between coming in and going out are still the same item", () => {
  const before = { ...withDeal(), items: [] };
  const came = after(before, postDealToStock(before, { dealId, direction: "in" }, moment()));
  const renamed = {
    ...came,
    items: came.items.map((made) => ({ ...made, name: `${made.name} 2` })),
  };
  const gone = after(renamed, postDealToStock(renamed, { dealId, direction: "out" }, moment()));
  expect(gone.items.map(({ id }) => id)).toEqual(came.items.map(({ id }) => id));
  expect(gone.items.map(itemStock)).toEqual(came.items.map(() => 0));
});
