import { afterEach, beforeEach, expect, test } from "vitest";

import { cashBox, cashEntry, documentRecord, entry, party } from "../../../test/builders.ts";
import { setBaseCurrency } from "../../core/values/currencies.ts";
import { debtFigures, netPosition } from "./dashboardFigures.ts";
import { periodFigures, weekBars } from "./periodFigures.ts";

beforeEach(() => setBaseCurrency("EGP"));
afterEach(() => setBaseCurrency("USD"));

const now = new Date(2026, 2, 5, 12);
const customer = (cur: string, db: number) => party({ id: `c-${cur}`, cur, e: [entry({ db })] });
const supplier = party({ id: "s-1", k: "s", e: [entry({ cr: 300 })] });
const box = (cur: string, inn: number) => cashBox({ id: cur, cur, e: [cashEntry({ inn })] });
const rates = { d: "1/3/2026", EGP: 50, KWD: 0.5 };

test.each([
  {
    name: "pounds alone need no rate",
    customers: [customer("EGP", 1000)],
    boxes: [box("EGP", 500), box("USD", 0)],
    rate: null,
    expected: { receivables: 1000, treasury: 500, payables: 300, net: 1200, isRateMissing: false },
  },
  {
    name: "dollars and dinars are told in pounds",
    customers: [customer("EGP", 1000), customer("USD", 10)],
    boxes: [box("KWD", 2), box("USD", -1)],
    rate: rates,
    expected: { receivables: 1500, treasury: 150, payables: 300, net: 1350, isRateMissing: false },
  },
  {
    name: "dollars without a rate are left out, and told",
    customers: [customer("EGP", 1000), customer("USD", 10)],
    boxes: [],
    rate: null,
    expected: { receivables: 1000, treasury: 0, payables: 300, net: 700, isRateMissing: true },
  },
])("net position: $name", ({ customers, boxes, rate, expected }) => {
  expect(netPosition(customers, [supplier], boxes, rate)).toMatchObject(expected);
});

test("the largest debtors stand in order of worth, whatever their currency", () => {
  const parties = [customer("EGP", 400), customer("USD", 10), customer("KWD", 1)];
  const names = (rate: typeof rates | null) =>
    debtFigures(parties, false, 30, rate).top.map(({ party: { cur }, open }) => `${open} ${cur}`);
  expect(names(rates)).toEqual(["10 USD", "400 EGP", "1 KWD"]);
  expect(names(null)).toEqual(["400 EGP"]);
});

test("a period's sales, purchases and payments, each in its own currency", () => {
  const line = (n: string, q: number, p: number) => ({ n, q, p });
  const documents = [
    documentRecord({ d: "4/3/2026", lines: [line("سكر", 10, 40)], paid: 100 }),
    documentRecord({ d: "5/3/2026", cur: "USD", lines: [line("سكر", 2, 30)], paid: 60 }),
    documentRecord({ d: "5/3/2026", kind: "pinv", lines: [line("أرز", 5, 20)], paid: 30 }),
    documentRecord({ d: "5/3/2026", kind: "rcpt", total: 70 }),
    documentRecord({ d: "5/3/2026", kind: "pay", cur: "USD", total: 7 }),
    documentRecord({ d: "28/2/2026", lines: [line("زيت", 1, 999)] }),
    documentRecord({ d: "5/3", lines: [line("زيت", 1, 999)] }),
  ];
  expect(periodFigures(documents, "m", now)).toEqual({
    sales: { EGP: 400, USD: 60 },
    invoices: 2,
    purchases: { EGP: 100 },
    receipts: { EGP: 170, USD: 60 },
    payments: { EGP: 30, USD: 7 },
    best: [
      { name: "سكر", cur: "EGP", value: 400 },
      { name: "سكر", cur: "USD", value: 60 },
    ],
  });
  expect(periodFigures(documents, "d", now).sales).toEqual({ USD: 60 });
  expect(periodFigures(documents, "a", now).sales).toEqual({ EGP: 2398, USD: 60 });
  const bars = weekBars(documents, now);
  expect(bars?.cur).toBe("EGP");
  expect(bars?.bars.map(({ value }) => value)).toEqual([0, 999, 0, 0, 0, 400, 0]);
});

test.each([
  { span: "d", first: "5/3/2026", before: "4/3/2026" },
  { span: "w", first: "27/2/2026", before: "26/2/2026" },
  { span: "m", first: "1/3/2026", before: "28/2/2026" },
  { span: "y", first: "1/1/2026", before: "31/12/2025" },
] as const)("the span $span begins on $first", ({ span, first, before }) => {
  const sold = [documentRecord({ d: first, total: 1 }), documentRecord({ d: before, total: 2 })];
  expect(periodFigures(sold, span, now).sales).toEqual({ EGP: 1 });
});
