import { expect, test } from "vitest";

import { documentRecord } from "../../../test/builders.ts";
import { formatDayMonthYear } from "../../core/values/dates.ts";
import {
  areBoundsComplete,
  bracketTax,
  lastMonth,
  taxDeadlines,
  taxFigures,
} from "./taxFigures.ts";
import { taxDocument, taxSummary } from "./taxPaper.ts";
import { taxSettings } from "./taxSettings.ts";

const invoice = (d: string, total: number, vr = 14, fields = {}) =>
  documentRecord({ d, total, vr, ...fields });
const bought = { kind: "pinv" } as const;
const march = { year: "2026", month: "3" };
const figures = (docs: ReturnType<typeof invoice>[], tx = {}) =>
  taxFigures(docs, "EGP", taxSettings({ tx }), march);

test("VAT of the month and profit of the year, from whole dates in one currency", () => {
  const docs = [
    invoice("5/3/2026", 1140),
    invoice("31/03/2026", 1140, 0),
    invoice("1/3/2026", 2280, 14, bought),
    invoice("5/4/2026", 114),
    invoice("5/3/2025", 999),
    invoice("5-3-2026", 500),
    invoice("5/3/2026", 700, 14, { cur: "USD" }),
    invoice("5/3/2026", 700, 14, { kind: "sret" }),
    invoice("5/3/2026", 200, 14, { kind: "pret" }),
    invoice("5/4/2026", 700, 14, { kind: "sret" }),
  ];
  expect(figures(docs, { oth: "40" })).toMatchObject({
    sales: { n: 2, base: 2140, tax: 140, tot: 2280 },
    purchases: { n: 1, base: 2000, tax: 280 },
    vat: -140,
    yearSales: 2240,
    profit: 200,
    gaps: [
      "1 فاتورة بعملة تانية سنة 2026، مش داخلة في الأرقام دي.",
      expect.stringMatching(/^1 فاتورة/) as string,
      "ضريبة المرتجعات مش محسوبة هنا: 61.4 لصالحنا.",
    ],
  });
});

const rising = [
  { u: "40000", r: "0" },
  { u: "60000", r: "10" },
  { u: "9", r: "15" },
];
test.each([
  { name: "three brackets", profit: 100_000, br: rising, total: 8000, count: 3, complete: true },
  { name: "a loss", profit: -5, br: rising, total: 0, count: 0, complete: true },
  { name: "the default", profit: 30_000, br: undefined, total: 0, count: 1, complete: true },
  { name: "the default", profit: 100_000, br: undefined, total: 0, count: 1, complete: false },
  {
    name: "a letter in a bound",
    profit: 50_000,
    br: [{ u: "4O000", r: "10" }, ...rising],
    total: 0,
    count: 0,
    complete: false,
  },
])("tax on $profit with $name", ({ profit, br, total, count, complete }) => {
  const brackets = taxSettings({ tx: { br } }).br;
  const result = bracketTax(profit, brackets);
  expect([result.total, result.rows.length, result.complete]).toEqual([total, count, complete]);
  expect(areBoundsComplete(brackets)).toBe(br === rising);
});

test("a company pays its rate, and nothing on a loss", () => {
  const ofCompany = (d: string, kind: "inv" | "pinv") =>
    figures([invoice(d, 1000, 0, { kind })], { ent: "co" }).tax;
  expect(ofCompany("5/3/2026", "inv")).toBe(225);
  expect(ofCompany("5/3/2026", "pinv")).toBe(0);
});

test("stored nonsense counts as absent, an emptied rate stays empty", () => {
  const tx = { ent: null, pr: "", br: [null, { u: 5, r: "10" }], wh: "؟", re: 7 };
  expect(taxSettings({ tx })).toMatchObject({
    ent: "ind",
    pr: "",
    br: [{ u: "", r: "10" }],
    wh: [{ n: "خدمات" }, {}, {}],
    re: "10",
  });
});

test.each([
  { now: new Date(2027, 0, 10), dates: ["31/1/2027", "15/1/2027", "31/3/2027", "30/4/2027"] },
  { now: new Date(2026, 2, 31), dates: ["31/3/2026", "15/4/2026", "31/3/2026", "30/4/2026"] },
  { now: new Date(2026, 3, 1), dates: ["30/4/2026", "15/4/2026", "31/3/2027", "30/4/2026"] },
  { now: new Date(2026, 4, 16), dates: ["31/5/2026", "15/6/2026", "31/3/2027", "30/4/2027"] },
])("deadlines on $now", ({ now, dates }) => {
  const found = taxDeadlines(now).flatMap(({ date }) => (date ? [formatDayMonthYear(date)] : []));
  expect(found).toEqual(dates);
});

test("days are counted over the change of the clocks; in January the last month is December", () => {
  const [vat] = taxDeadlines(new Date(2026, 9, 20, 9));
  expect(vat).toMatchObject({ days: 11, label: expect.stringContaining("شهر 9 ") as string });
  expect(lastMonth(new Date(2027, 0, 10))).toEqual({ year: "2026", month: "12" });
});

test("the papers say what is missing, never 0 %", () => {
  const docs = [invoice("5/3/2026", 100_000, 0), invoice("6/3/2026", 1140, 14, bought)];
  const paper = (tx: object) => ({
    currency: "EGP",
    settings: taxSettings({ tx: { ...tx } }),
    at: march,
    figures: figures(docs, tx),
    notes: ["بيع الكاشير"],
  });
  const person = paper({});
  expect(taxSummary(person).split("\n").slice(1, 4)).toEqual([
    "ضريبة القيمة المضافة شهر 3/2026: مبيعات 100,000 وضريبتها 0، مشتريات 1,000 وضريبتها 140، الصافي رصيد دائن 140",
    "الأرباح التقديرية سنة 2026: مبيعات قبل الضريبة 100,000 - مشتريات 1,000 - مصروفات مكتوبة 0 = 99,000",
    "الضريبة التقديرية على الأرباح (فرد بالشرائح): 0 (الشرائح ناقصة)",
  ]);
  const tables = (document: ReturnType<typeof taxDocument>) =>
    document.blocks.flatMap((block) => (block.k === "table" ? [block] : []));
  const [vat, profit, rates] = tables(taxDocument(person));
  expect(vat?.foot).toEqual(["الصافي (رصيد دائن)", "", "140 ج"]);
  expect(profit?.foot?.[1]).toBe("0 ج (الشرائح ناقصة)");
  expect(rates?.rows[0]).toEqual(["شريحة فرد 1 (حتى 40000)", "0%"]);
  expect(rates?.rows[6]).toEqual(["شريحة فرد 7", "27.5%"]);
  const company = taxDocument(paper({ ent: "co", pr: "2O" }));
  expect(tables(company)[2]?.rows).toEqual([["شركة: نسبة ضريبة الأرباح", "غير مكتوبة"]]);
  expect(tables(company)[1]?.foot?.[1]).toBe("0 ج (النسبة غير مكتوبة)");
});
