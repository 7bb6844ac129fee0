import { expect, test } from "vitest";

import { cashBox, item, party } from "../../../test/builders.ts";
import type { PosLogEntry } from "../../core/records/posSale.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { addItem, addOne, cartInCurrency, type CartLine, takeOne } from "./cart.ts";
import { dayByCurrency, daySummaryText, salesOfDay } from "./daySummary.ts";
import { findItemsToSell, itemsWithCode } from "./itemSearch.ts";
import { buildReceipt, buildSale, nextSaleNumber, type SaleDraft } from "./sale.ts";
import { boxInForce, missingInSale, saleBlock } from "./saleRules.ts";
import { saleText } from "./saleText.ts";
import { posTotals, quickAmounts, type SaleTerms } from "./saleTotals.ts";

const line = (fields: Partial<CartLine> = {}): CartLine => ({
  id: "i-1",
  name: "سكر",
  qty: "1",
  price: "100",
  ...fields,
});
const terms = (fields: Partial<SaleTerms> = {}): SaleTerms => ({
  disc: "",
  dtype: "a",
  rate: 0,
  paid: "",
  isCredit: false,
  ...fields,
});

test.each([
  { given: {}, total: 100, paid: 100 },
  { given: { disc: "10" }, disc: 10, total: 90, paid: 90 },
  { given: { disc: "٢٥", dtype: "p" }, disc: 25, total: 75, paid: 75 },
  { given: { disc: "150", dtype: "p" }, disc: 100, total: 0, paid: 0 },
  { given: { disc: "500" }, disc: 100, total: 0, paid: 0 },
  { given: { disc: "-50" }, disc: 0, total: 100, paid: 100 },
  { given: { disc: "10", rate: 14 }, disc: 10, vat: 12.6, total: 102.6, paid: 102.6 },
  { given: { paid: "200" }, total: 100, paid: 100, change: 100 },
  { given: { isCredit: true }, total: 100, paid: 0 },
  { given: { isCredit: true, paid: "40" }, total: 100, paid: 40 },
  { given: { isCredit: true, paid: "-50" }, total: 100, paid: 0 },
  { given: { isCredit: true, paid: "400" }, total: 100, paid: 100, change: 0 },
] as { given: Partial<SaleTerms>; [figure: string]: unknown }[])(
  "a sale of 100 with $given comes to $total",
  ({ given, ...figures }) => {
    expect(posTotals([line()], terms(given))).toMatchObject({ change: 0, vat: 0, ...figures });
  },
);

test("weighed goods are rounded once, after the sum", () => {
  const cart = [line({ qty: "0.125", price: "33.32" }), line({ qty: "0.125", price: "33.32" })];
  expect(posTotals(cart, terms()).total).toBe(8.33);
});

test.each([
  { total: 350, offered: [350, 400, 500, 1000] },
  { total: 1204.5, offered: [1204.5, 1210, 1250, 1300] },
  { total: 1000, offered: [1000] },
  { total: 0, offered: [] },
])("for $total a customer may hand over $offered", ({ total, offered }) => {
  expect(quickAmounts(total)).toEqual(offered);
});

test("an item touched twice is one line, and a price list counts also with 0", () => {
  const sugar = item({ id: "i-1", sp: 12 });
  expect(addItem(addItem([], sugar), sugar, { "i-1": 10 })).toEqual([
    { id: "i-1", name: "سكر", qty: "2", price: "12", own: "12" },
  ]);
  expect(addItem([], sugar, { "i-1": 10 })).toMatchObject([{ price: "10", fromList: true }]);
  expect(addItem([], sugar, { "i-1": 0 })).toMatchObject([{ price: "" }]);
  expect(addItem([], sugar, { "i-2": 10 })).toEqual([
    { id: "i-1", name: "سكر", qty: "1", price: "12", own: "12" },
  ]);
});

test("a waiting price leaves with its currency, though the item's own rose meanwhile", () => {
  const risen = [item({ sp: 110 })];
  const abroad = cartInCurrency(addItem([], item({ sp: 92 })), risen, "KWD");
  expect(abroad).toMatchObject([{ price: "" }]);
  expect(cartInCurrency(abroad, risen, baseCurrency)).toMatchObject([{ price: "110" }]);
});

test("one less takes the line away at its end, one more keeps fractions", () => {
  expect(takeOne([line(), line({ id: "i-2" })], 0)).toEqual([line({ id: "i-2" })]);
  expect(addOne([line({ qty: "0.7" })], 0)).toEqual([line({ qty: "1.7" })]);
});

const goods = [
  item({ id: "i-1", name: "مكرونة إسباجتي", sec: "بقالة", bc: "6221" }),
  item({ id: "i-2", name: "زيت مكرر", sec: "زيوت" }),
  item({ id: "i-3", name: "أرز", sec: "مكرونات وحبوب" }),
  item({ id: "i-4", name: "مكانس", sec: "منزلية", m: [{ id: "m", d: "", t: "", qi: 2, qo: 0 }] }),
  item({ id: "i-5", name: "سكر", sec: "عروض 5 %" }),
];

test.each([
  { text: "مك", found: ["i-4", "i-1", "i-2", "i-3"] },
  { text: "مكرونه اسبا", found: ["i-1"] },
  { text: "6221", found: ["i-1"] },
  { text: "622", found: ["i-1"] },
  { text: "عروض 5%", found: ["i-5"] },
  { text: "شاي", found: [] },
  { text: "", available: true, found: ["i-4"] },
  { text: "مك", section: "زيوت", found: ["i-2"] },
])("$text $section finds $found", ({ text, section = "", available = false, found }) => {
  expect(findItemsToSell(goods, { text, section, available }).map(({ id }) => id)).toEqual(found);
});

test("the order of names follows an item that was renamed or added", () => {
  const all = { text: "", section: "", available: false };
  findItemsToSell(goods, all);
  const renamed = goods.map((one) => (one.id === "i-5" ? { ...one, name: "آيس كريم" } : one));
  expect(findItemsToSell(renamed, all)[0]?.id).toBe("i-5");
  expect(findItemsToSell([...renamed, item({ id: "i-6", name: "آب" })], all)[0]?.id).toBe("i-6");
});

test("a barcode that two items carry gives both", () => {
  expect(itemsWithCode([...goods, item({ id: "i-9", bc: "6221" })], "٦٢٢١")).toHaveLength(2);
});

const boxes = [cashBox({ id: "k-1" }), cashBox({ id: "k-2" })];

test.each([
  { name: "the only box of a cash sale", list: 1, chosen: "", isCredit: false, box: "k-1" },
  { name: "none of two", list: 2, chosen: "", isCredit: false, box: undefined },
  { name: "the chosen one", list: 2, chosen: "k-2", isCredit: true, box: "k-2" },
  { name: "none for a customer", list: 1, chosen: "", isCredit: true, box: undefined },
  { name: "none that is not offered", list: 2, chosen: "k-usd", isCredit: true, box: undefined },
])("the money goes into $name", ({ list, chosen, isCredit, box }) => {
  expect(boxInForce(boxes.slice(0, list), chosen, isCredit)?.id).toBe(box);
});

const byHand: CartLine = { name: "شنطة", qty: "1", price: "" };

test.each([
  { name: "whole and paid" },
  {
    name: "paid too little",
    paid: "11.9",
    text: "ناقص 88.1 ج، أو اختار عميل للبيع على الحساب",
    field: "pos-paid",
  },
  { name: "paid in letters", paid: "1OO", text: "راجع رقم المدفوع", field: "pos-paid" },
  { name: "with a letter in its discount", disc: "1O", text: "راجع رقم الخصم", field: "pos-disc" },
  {
    name: "without a price",
    lines: [line(), byHand],
    text: "اكتب سعر «شنطة»",
    field: "pos-price-1",
  },
  {
    name: "at 1O0",
    lines: [line({ price: "1O0" })],
    text: "اكتب سعر «سكر»",
    field: "pos-price-i-1",
  },
  {
    name: "of -1",
    lines: [line({ qty: "-1" })],
    text: "اكتب كمية «سكر»",
    field: "pos-qty-i-1",
  },
  {
    name: "into none of two boxes",
    box: undefined,
    text: "اختار الخزينة اللي هتستلم فيها الفلوس، أو اختار عميل للبيع على الحساب.",
  },
  {
    name: "without any box",
    list: [],
    box: undefined,
    text: "مفيش حساب خزينة بعملة جنيه. أنشئه من الخزينة والبنوك.",
  },
  { name: "on account without a box", customer: party(), box: undefined },
])("a sale $name lacks: $text", (sale) => {
  const { lines = [line()], list = boxes, customer, disc = "", paid = "", text, field } = sale;
  const box = "box" in sale ? sale.box : boxes[0];
  const totals = posTotals(lines, terms({ disc, paid, isCredit: customer !== undefined }));
  const ground = { customer, boxes: list, box, cur: "EGP", disc, paid };
  const missing = missingInSale(lines, totals, ground);
  expect([missing?.text, missing?.field]).toEqual([text, field]);
});

test("a blocked customer stands before a blocked item", () => {
  const blocked = [item({ blk: true })];
  expect(saleBlock(party({ blk: true }), [line()], blocked)?.text).toBe("الحساب أحمد محظور");
  expect(saleBlock(party(), [line()], blocked)?.text).toBe("فيه صنف محظور في السلة");
  expect(saleBlock(party(), [line()], goods)).toBeUndefined();
});

const draft = (fields: Partial<SaleDraft> = {}): SaleDraft => {
  const cart = fields.cart ?? [line({ name: " سكر ", qty: "0.125" }), line({ price: "50" })];
  const customer = party();
  const totals = posTotals(cart, terms({ isCredit: true, paid: "20" }));
  return { cart, totals, customer, box: boxes[0], cur: "USD", vatRate: 14, ...fields };
};

test.each([
  { name: "own prices", fields: {}, keeps: false },
  { name: "another currency", fields: { cur: "KWD" }, keeps: true },
  { name: "a price list", fields: { cart: [line(), line({ fromList: true })] }, keeps: true },
])("a sale at $name keeps the items' prices: $keeps", ({ fields, keeps }) => {
  const lines = [{ keepsPrice: keeps }, { keepsPrice: keeps }];
  expect(buildSale(draft(fields), 7)).toMatchObject({ no: 7, paid: 20, lines });
});

test("the text of a sale tells three decimals of a weight or price, and what is left to pay", () => {
  const receipt = buildReceipt(draft(), new Date(2026, 11, 21, 13, 5, 9));
  expect(saleText({ ...receipt, no: 7 }, "فاتورة بيع")).toBe(
    `زهرلون - فاتورة بيع رقم 7
أحمد - 21/12/2026, 13:05:09

سكر: 0.125 × 100 = 12.5
سكر: 1 × 50 = 50

الإجمالي: 62.5 $
المدفوع: 20 $
المتبقي: 42.5 $`,
  );
  expect(saleText({ ...receipt, paid: 62.497 }, "")).not.toContain("المتبقي");
  const lines = [{ id: "i-1", name: "لبان", qty: 3, price: 0.375 }];
  expect(saleText({ ...receipt, lines }, "")).toContain("3 × 0.375 = 1.13");
});

const sold = (fields: Partial<PosLogEntry>): PosLogEntry => ({
  no: 1,
  at: new Date(2026, 9, 30, 12).getTime(),
  who: "نقدي",
  cur: "EGP",
  sub: 100,
  disc: 0,
  vat: 0,
  total: 100,
  paid: 100,
  n: 1,
  ...fields,
});

test("sale numbers run on from the highest", () => {
  expect(nextSaleNumber([])).toBe(1);
  expect(nextSaleNumber([sold({ no: 4 }), sold({ no: 9 })])).toBe(10);
});

test("the day's sums: one line a currency, from midnight to midnight", () => {
  // Clocks go back in this night: the day has 25 hours.
  const log = [
    sold({ at: new Date(2026, 9, 30, 0, 0, 1).getTime(), cur: "USD", total: 5, paid: 5 }),
    sold({ at: new Date(2026, 9, 29, 23, 59).getTime() }),
    sold({ paid: 30, disc: 2.5 }),
    sold({ total: 0.1, paid: 0.1 }),
    sold({ total: 0.2, paid: 0.2 }),
  ];
  const now = new Date(2026, 9, 30, 23, 59);
  const today = salesOfDay(log, now);
  expect(dayByCurrency(today)).toMatchObject([
    { cur: "USD", sales: 5 },
    { cur: "EGP", sales: 100.3, collected: 30.3, owed: 70, discounts: 2.5 },
  ]);
  expect(daySummaryText("مبيعات اليوم من الجهاز ده", today, now)).toBe(
    `ملخص مبيعات اليوم من الجهاز ده 30/10/2026
عدد الفواتير: 4
دولار: مبيعات 5 $ | محصّل 5 | على الحساب 0 | خصومات 0 | ضريبة 0
جنيه: مبيعات 100.3 ج | محصّل 30.3 | على الحساب 70 | خصومات 2.5 | ضريبة 0`,
  );
});
