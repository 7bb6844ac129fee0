import { expect, test } from "vitest";

import { documentRecord } from "../../../test/builders.ts";
import type { Document } from "../../core/records/document.ts";
import { defaultSettings } from "../../core/records/settings.ts";
import { walkThrough } from "../../core/values/useWalk.ts";
import { draftText, gapSheet, listNames, salesInvoices } from "./eInvoiceFiles.ts";
import { buildEInvoiceDocument } from "./invoiceDocument.ts";
import { type EInvoiceProfile, profileInForce } from "./profile.ts";
import { checkEInvoiceReadiness, checkInvoices } from "./readiness.ts";

const company = { ...defaultSettings.co, tax: "123456789", name: "البركة" };
const address = { gov: "القاهرة", city: "مدينة نصر", st: "عباس العقاد", bld: "5" };
const coded = { ty: "GS1", code: "62", unit: "KGM" } as const;
const whole = profileInForce({
  co: { reg: "", br: "0", act: "4620", ...address },
  par: { "c-1": { t: "B", id: "987", ...address } },
  it: { "i-1": coded, "n:شاي": coded },
});
const sugar = { n: "سكر", q: 2, p: 50, id: "i-1" };
const sale = (fields: Partial<Document> = {}) =>
  documentRecord({ d: "5/3/2026", lines: [sugar], ...fields });
const buyer = (fields: object): Partial<EInvoiceProfile> => ({ par: { "c-1": fields } });
const lines = (...names: string[]) => names.map((n) => ({ n, q: 1, p: 1 }));

test.each<{
  name: string;
  invoice?: Partial<Document>;
  profile?: Partial<EInvoiceProfile>;
  block?: string[];
  warn?: number;
}>([
  { name: "all is there", block: [] },
  {
    name: "nothing is there",
    profile: profileInForce(null),
    block: ["كود الفرع", "كود النشاط", "عنوان الشركة", "نوع المشتري", "كود صنف ووحدة: سكر"],
  },
  {
    name: "dollars",
    invoice: { cur: "USD" },
    block: ["عملة غير الجنيه: لازم سعر صرف البنك يوم الفاتورة"],
  },
  {
    name: "a company without an address",
    profile: buyer({ t: "B", id: "1" }),
    block: ["رقم تسجيل وعنوان المشتري"],
  },
  {
    name: "a foreigner without a number",
    profile: buyer({ t: "F" }),
    block: ["رقم ضريبي للمشتري الأجنبي"],
  },
  { name: "a person without a number", profile: buyer({ t: "P" }), block: [], warn: 1 },
  {
    name: "four new names, one of them twice",
    invoice: { lines: lines("أ", "ب", "ج", "أ", "د", "شاي") },
    block: ["كود صنف ووحدة: أ، ب، ج و1 كمان"],
  },
  {
    name: "nothing sold",
    invoice: { lines: [{ ...sugar, q: 0 }] },
    block: ["كمية أو سعر صفر في «سكر»"],
  },
  { name: "a discount with VAT", invoice: { disc: 5, vr: 14 }, block: [], warn: 1 },
  { name: "a date without a year", invoice: { d: "5/3" }, block: ["تاريخ الفاتورة"] },
  { name: "a day that no month has", invoice: { d: "31/2/2026" }, block: ["تاريخ الفاتورة"] },
  { name: "a name that objects know", invoice: { pid: "constructor" }, block: ["نوع المشتري"] },
])("readiness with $name", ({ invoice, profile, block, warn = 0 }) => {
  const check = checkEInvoiceReadiness(sale(invoice), { ...whole, ...profile }, company);
  expect([check.block, check.warn.length]).toEqual([block, warn]);
});

test("an invoice is checked again only when its own entries change", () => {
  const invoice = sale();
  const first = checkEInvoiceReadiness(invoice, whole, company);
  const others = { ...whole, par: { ...whole.par, "c-2": {} } };
  expect(checkEInvoiceReadiness(invoice, others, company)).toBe(first);
  expect(checkEInvoiceReadiness(invoice, { ...whole, par: {} }, company)).not.toBe(first);
});

test("a ready invoice in the authority's layout, field by field", () => {
  const invoice = sale({
    no: "ف-0007",
    vr: 14,
    disc: 10,
    lines: [sugar, { n: "شاي", q: 1, p: 50 }],
  });
  const { document } = buildEInvoiceDocument(invoice, whole, company);
  const place = {
    country: "EG",
    governate: "القاهرة",
    regionCity: "مدينة نصر",
    street: "عباس العقاد",
    buildingNumber: "5",
  };
  const line = (fields: object) => ({
    itemType: "GS1",
    itemCode: "62",
    unitType: "KGM",
    valueDifference: 0,
    totalTaxableFees: 0,
    itemsDiscount: 0,
    internalCode: "",
    ...fields,
  });
  expect(document).toEqual({
    issuer: { type: "B", id: "123456789", name: "البركة", address: { branchId: "0", ...place } },
    receiver: { type: "B", id: "987", name: "أحمد", address: place },
    documentType: "i",
    documentTypeVersion: "1.0",
    dateTimeIssued: "2026-03-05T00:00:00Z",
    taxpayerActivityCode: "4620",
    internalId: "ف-0007",
    invoiceLines: [
      line({
        description: "سكر",
        quantity: 2,
        unitValue: { currencySold: "EGP", amountEGP: 50 },
        salesTotal: 100,
        total: 114,
        netTotal: 100,
        taxableItems: [{ taxType: "T1", amount: 14, subType: "", rate: 14 }],
      }),
      line({
        description: "شاي",
        quantity: 1,
        unitValue: { currencySold: "EGP", amountEGP: 50 },
        salesTotal: 50,
        total: 57,
        netTotal: 50,
        taxableItems: [{ taxType: "T1", amount: 7, subType: "", rate: 14 }],
      }),
    ],
    totalSalesAmount: 150,
    totalDiscountAmount: 0,
    netAmount: 150,
    taxTotals: [{ taxType: "T1", amount: 21 }],
    extraDiscountAmount: 10,
    totalItemsDiscountAmount: 0,
    totalAmount: 161,
  });
});

test("five decimals; without VAT no tax is listed", () => {
  const exact = [{ ...sugar, q: 1, p: 10.123456 }];
  const build = (vr: number) =>
    buildEInvoiceDocument(sale({ vr, lines: exact }), whole, company).document;
  const [line] = build(14).invoiceLines;
  expect([line?.salesTotal, line?.taxableItems[0]?.amount, line?.total]).toEqual([
    10.12346, 1.41728, 11.54074,
  ]);
  expect(build(0)).toMatchObject({ taxTotals: [], totalAmount: 10.12346 });
});

test("the newest first; files hold every invoice, the draft only the ready ones", () => {
  const docs = [
    sale({ no: "1", d: "؟" }),
    sale({ no: "2", d: "5/3/2026", cur: "USD", pn: "أحمد الجديد" }),
    sale({ no: "3", d: "1/4/2026" }),
    sale({ no: "4", kind: "qt" }),
    sale({ no: "5", d: "31/2" }),
  ];
  const invoices = salesInvoices(docs);
  expect(invoices.map(({ no }) => no)).toEqual(["3", "2", "1", "5"]);
  expect(walkThrough(invoices, listNames()).buyers).toEqual([{ key: "c-1", name: "أحمد" }]);
  const { checked, findings } = walkThrough(invoices, checkInvoices(whole, company));
  expect(findings).toEqual([
    ["تاريخ الفاتورة", 2],
    ["عملة غير الجنيه", 1],
  ]);
  const draft = JSON.parse(draftText(checked, whole, company)) as { documents: unknown[] };
  expect(draft.documents).toHaveLength(1);
  const [, , counts, , , ...rows] = gapSheet(checked);
  expect(counts?.[1]).toBe("جاهزة 1 من 4");
  expect(rows.map((row) => row[3])).toEqual(["جاهزة", "ناقصة", "ناقصة", "ناقصة"]);
});
