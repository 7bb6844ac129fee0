import { expect, test } from "vitest";

import { after, books, cashBox, item, moment, party } from "../../../test/builders.ts";
import type { PosSale } from "../../core/records/posSale.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { addItem, changeLine } from "../../money/cashier/cart.ts";
import { buildSale } from "../../money/cashier/sale.ts";
import { posTotals } from "../../money/cashier/saleTotals.ts";
import { hasTillSales, postPosSale } from "./salePosting.ts";

const shop = books({
  slot2: [party()],
  items: [item({ sp: 9 }), item({ id: "i-2", name: "زيت", sp: 50 })],
  cash: [cashBox()],
});
const sale = (fields: Partial<PosSale>): PosSale => ({
  lines: [{ id: "i-1", name: "سكر", qty: 2, price: 10 }],
  cust: "",
  box: "",
  cur: "EGP",
  paid: 0,
  vat: 0,
  rate: 0,
  disc: 0,
  ...fields,
});
const sell = (fields: Partial<PosSale>) => after(shop, postPosSale(shop, sale(fields), moment()));

test("a cash sale moves goods and cash and no account", () => {
  const next = sell({ box: "k-1", paid: 20 });
  expect(next.items[0]).toMatchObject({ sp: 10, m: [{ t: "كاشير", d: "5/03", qi: 0, qo: 2 }] });
  expect(next.cash[0]?.e).toMatchObject([{ t: "كاشير - بيع نقدي", inn: 20, out: 0 }]);
  expect([...shop.cash, ...next.cash].map(hasTillSales)).toEqual([false, true]);
  expect(next.slot2).toBe(shop.slot2);
  expect(next.items[1]).toBe(shop.items[1]);
});

test("a customer's account gets lines, discount, VAT and payment, each rounded by itself", () => {
  const lines = [
    { id: "i-1", name: "سكر", qty: 0.335, price: 10.5 },
    { id: "i-1", name: "سكر", qty: 1, price: 12 },
    { id: "i-gone", name: "خدمة", qty: 1, price: 5 },
  ];
  const next = sell({
    cust: "c-1",
    box: "k-1",
    lines,
    disc: 2,
    vat: 2.59,
    rate: 14,
    paid: 10,
    no: 7,
  });
  expect(next.slot2[0]?.e.map(({ t, db, cr, qo, p }) => [t, db, cr, qo, p])).toEqual([
    ["كاشير - سكر", 3.52, 0, 0.335, 10.5],
    ["كاشير - سكر", 12, 0, 1, 12],
    ["كاشير - خدمة", 5, 0, 1, 5],
    ["خصم - كاشير رقم 7", 0, 2, 0, 0],
    ["ضريبة قيمة مضافة 14% - كاشير", 2.59, 0, 0, 0],
    ["دفعة نقدية - كاشير", 0, 10, 0, 0],
  ]);
  expect(next.items[0]).toMatchObject({ sp: 12, m: [{ t: "كاشير - أحمد", qo: 0.335 }, { qo: 1 }] });
  expect(next.cash[0]?.e).toMatchObject([{ t: "كاشير - أحمد", inn: 10 }]);
});

test("a price from a list stays out of the item", () => {
  const lines = [{ id: "i-1", name: "سكر", qty: 2, price: 10, keepsPrice: true }];
  expect(sell({ lines }).items[0]).toMatchObject({ sp: 9, m: [{ qo: 2 }] });
});

test("a price that rose while the cart waited stays; one that was typed is for everybody", () => {
  const [sugar, oil] = shop.items.map((one) => ({ ...one, sp: 5 }));
  const cart = changeLine(addItem(addItem([], sugar!), oil!), 1, { price: "60" });
  const terms = { disc: "", dtype: "a", rate: 0, paid: "", isCredit: false } as const;
  const draft = { cart, totals: posTotals(cart, terms), cur: baseCurrency, vatRate: 0 };
  const next = sell(buildSale({ ...draft, customer: undefined, box: undefined }, 1));
  expect(next.items.map(({ sp }) => sp)).toEqual([9, 60]);
});

test.each([
  { paid: 19, isTaken: false },
  { paid: 20, isTaken: true },
])("with $paid of 20 paid, a sale to a deleted account is taken: $isTaken", ({ paid, isTaken }) => {
  expect(postPosSale(shop, sale({ cust: "c-gone", paid }), moment()).ok).toBe(isTaken);
});
