import { afterEach, expect, test } from "vitest";

import { documentRecord } from "../../../test/builders.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { loadEnglish } from "../../core/language/translate.ts";
import type { Document } from "../../core/records/document.ts";
import { documentPrint } from "./documentPrint.ts";
import { documentWhatsAppLink, documentWhatsAppText } from "./documentWhatsAppText.ts";

await loadEnglish();

const invoice = documentRecord({
  ph: "010 1234-5678",
  lines: [
    { n: "سكر", q: 2, p: 10 },
    { n: "شاي", q: 1, p: 5.5 },
  ],
  disc: 5.5,
  vr: 14,
  paid: 10,
  total: 22.8,
  bb: 50,
  ba: 62.8,
  note: "لا يظهر",
});
const voucher = documentRecord({ kind: "pay", no: "ص-0001", total: 75, note: "كهرباء", ba: -20 });

afterEach(() => loggedInUser.set(null));

const logInWithout = (right: string) =>
  loggedInUser.set({
    id: "u-1",
    name: "منى",
    u: "mona",
    s: "",
    h: "",
    role: "staff",
    perms: ["docs", "parties"].filter((other) => other !== right),
  });

test("an invoice as a message", () => {
  expect(documentWhatsAppText(invoice).split("\n")).toEqual([
    "زهرلون",
    "فاتورة رقم ف-0001",
    "التاريخ: 5/3/2026",
    "السيد: أحمد",
    "",
    "1) سكر: 2 × 10 = 20 ج",
    "2) شاي: 1 × 5.5 = 5.5 ج",
    "",
    "المجموع: 25.5 ج",
    "الخصم: 5.5 ج",
    "ضريبة القيمة المضافة 14%: 2.8 ج",
    "إجمالي الفاتورة: 22.8 ج",
    "المدفوع: 10 ج",
    "المتبقي على الفاتورة: 12.8 ج",
    "",
    "رصيد الحساب بعد الفاتورة: 62.8 ج عليه",
  ]);
});

test("a voucher as a message, in English with the names as written", () => {
  expect(documentWhatsAppText(voucher, "en").split("\n").slice(1)).toEqual([
    "Cash payment voucher No. ص-0001",
    "Date: 5/3/2026",
    "Paid to: أحمد",
    "",
    "Amount paid: 75 ج",
    "For: كهرباء",
    "",
    expect.stringContaining("Account balance after the voucher: 20 ج "),
  ]);
});

test.each<[string, Partial<Document>, string[]]>([
  ["a return", { kind: "sret", disc: 0, vr: 0 }, ["المردود نقدًا", "إجمالي المرتجع"]],
  ["VAT alone", { disc: 0, paid: 0 }, ["المجموع", "ضريبة القيمة المضافة 14%", "إجمالي الفاتورة"]],
  ["nothing taken off or paid", { disc: 0, vr: 0, paid: 0 }, ["إجمالي الفاتورة"]],
])("sums of %s, the total last", (_, fields, labels) => {
  const [, , sums] = documentPrint({ ...invoice, ...fields }, "ar").blocks;
  expect(sums).toMatchObject({ strong: true });
  expect(sums?.k === "kv" && sums.items.map(([label]) => label)).toEqual(labels);
});

test("the printed invoice", () => {
  const lines = [
    { n: "سكر", q: 2, p: 1250 },
    { n: "مسمار", q: 13, p: 1.6154 },
  ];
  const { qr, meta, blocks } = documentPrint({ ...invoice, ph: "", lines }, "ar");
  expect(qr).toBe("زهرلون | #ف-0001 | 5/3/2026 | 22.8 EGP | أحمد");
  expect(meta).toEqual(["رقم: ف-0001", "التاريخ: 5/3/2026", "أحمد"]);
  expect(blocks[1]).toMatchObject({
    rows: [
      ["1", "سكر", "2", "1,250", "2,500"],
      ["2", "مسمار", "13", "1.6154", "21"],
    ],
  });
  expect(blocks.at(-1)).toMatchObject({
    items: [
      ["الرصيد قبل الفاتورة", "50 ج"],
      ["الرصيد بعد الفاتورة", "62.8 ج عليه"],
    ],
  });
  expect(JSON.stringify(blocks)).toContain("- 5.5 ج");
  expect(JSON.stringify(blocks)).not.toContain("لا يظهر");
});

test("the balance is for those who may see accounts, and not for quotations", () => {
  const texts = (document: Document) =>
    documentWhatsAppText(document) + JSON.stringify(documentPrint(document, "ar").blocks);
  expect(texts(invoice)).toContain("62.8");
  expect(texts({ ...invoice, kind: "qt" })).not.toContain("62.8");
  logInWithout("parties");
  expect(texts(invoice)).not.toContain("62.8");
});

test("the message goes to the international number", () => {
  expect(documentWhatsAppLink(invoice, "ar")).toMatch(/^https:\/\/wa\.me\/201012345678\?text=%D8/);
  expect(documentWhatsAppLink(voucher, "ar")).toMatch(/^https:\/\/wa\.me\/\?text=/);
});
