import { expect, test } from "vitest";

import { cashBox, entry, item, party, stockMove } from "../../../test/builders.ts";
import type { DirectPostRecord } from "../../core/records/imports.ts";
import { answerNotes } from "../aiReading.ts";
import { bestStockMatch, isWronglyAdded, linesSum, nameClass } from "./captureLines.ts";
import { buildCapturePlan, type CaptureBooks, type CaptureReading } from "./capturePlan.ts";
import { guessInvoiceFields } from "./guessInvoiceFields.ts";
import { ocrScale, stretchGreys } from "./prepareImageForOcr.ts";

const line = (n = "سكر", q = "2", p = "10", t = "20") => ({ n, q, p, t });
const items = [
  item({ id: "i-2", name: "سكر ناعم" }),
  item({ m: [stockMove({ qi: 10 })] }),
  item({ id: "i-3", name: "زيت" }),
];

test("a stock item that only begins with the name is a suggestion", () => {
  const match = bestStockMatch("سكر", items);
  expect([match?.item.id, nameClass("سكر", match)]).toEqual(["i-2", "suggestion"]);
  expect(nameClass("زيت", bestStockMatch("زيت", items))).toBe("matched");
  expect(nameClass("شاي", bestStockMatch("شاي", items))).toBe("new");
});

test("sums of lines: the written total counts, else quantity times price", () => {
  expect(linesSum([line("", "3", "1.25", ""), line(), line("", "", "", "")])).toBe(23.75);
  expect(isWronglyAdded(line("", "3", "10", "31"))).toBe(false);
  expect(isWronglyAdded(line("", "3", "10", "32"))).toBe(true);
});

const paper: CaptureReading = {
  rtype: "invoice",
  pay: "cash",
  name: "",
  cur: "EGP",
  items: [line()],
  tot: "",
  notes: "",
  no: "7",
  d: "5/3/2026",
};
const shop: CaptureBooks = {
  parties: [
    party({ name: "مطعم البركة" }),
    party({ id: "c-2", name: "شركة النور", k: "s" }),
    party({ id: "c-3", name: "أحمد علي" }),
    party({ id: "c-4", name: "علي حسن" }),
  ],
  items,
  boxes: [cashBox()],
  log: [],
};
const now = Date.UTC(2026, 2, 5);
const posted = { pid: "", total: 20, no: "7", at: now - 1 } as DirectPostRecord;
const plan = (of: Partial<CaptureReading> = {}, books: Partial<CaptureBooks> = {}) =>
  buildCapturePlan({ ...paper, ...of }, { ...shop, ...books }, now);

test.each([
  [["الإجمالي مش واضح", " البند 3 "], "الإجمالي مش واضح البند 3"],
  [{ total: "?" }, '{"total":"?"}'],
  [true, "true"],
  [[], ""],
  [{}, ""],
  [null, ""],
])("an AI's notes %j are the note «%s»", (notes, text) => {
  expect(answerNotes(notes)).toBe(text);
});

test("a clear invoice becomes a plan", () => {
  expect(plan()).toMatchObject({
    ok: true,
    plan: { mode: "cash", pid: "", bid: "k-1", total: 20, rows: [{ iid: "i-1", q: 2 }] },
  });
  expect(plan({ d: "" }).ok).toBe(true);
  const credit = {
    pay: "credit",
    name: "السيد مطعم البركة",
    items: [line("أي صنف", "4", "", "10")],
  };
  expect(plan(credit)).toMatchObject({
    ok: true,
    plan: { mode: "credit", pid: "c-1", bid: "", rows: [{ p: 2.5, t: 10 }] },
  });
});

test.each<[Partial<CaptureReading>, Partial<CaptureBooks>, RegExp]>([
  [{ rtype: "unknown", notes: "x" }, {}, /^نوع الورقة/],
  [{ notes: " خط مش واضح " }, {}, /^القراءة سابت ملاحظة: خط مش واضح$/],
  [{ cur: "SAR" }, {}, /^العملة مش واضحة/],
  [{ items: [] }, {}, /^مفيش بنود/],
  [{ items: [line(), line("سكر", "0")] }, {}, /^البند 2 ناقص/],
  [{ items: [line(), line("سكر", "2", "10", "32")] }, {}, /^البند 1?2?: الكمية/],
  [{ tot: "21" }, {}, /مش متطابقين$/],
  [{ pay: "credit" }, {}, /^اسم العميل مش مكتوب/],
  [{ name: "منى" }, {}, /مش موجود في حساباتك$/],
  [{ name: "شركة النور" }, {}, /مورد مش عميل$/],
  [{ name: "أحمد علي حسن" }, {}, /أكتر من حساب$/],
  [{ name: "علي أحمد" }, {}, /مش موجود في حساباتك$/],
  [{ name: "البركة مطعم شارع 5" }, {}, /مش موجود في حساباتك$/],
  [{ d: "45/19/2026" }, {}, /^التاريخ مش واضح/],
  [{ d: "31/2/2026" }, {}, /^التاريخ مش واضح/],
  [{ d: "20/12/2062" }, {}, /^التاريخ مش واضح/],
  [{ items: [line("سكر", "6", "1", "6"), line("سكر", "5", "1", "5")] }, {}, /الرصيد \(10\)$/],
  [{ items: [line("ملح")] }, {}, /مش موجود في المخزن$/],
  [{}, { boxes: [] }, /^مفيش خزينة/],
  [{}, { boxes: [cashBox(), cashBox({ id: "k-2" })] }, /^في أكتر من خزينة/],
  [{}, { log: [posted] }, /\(رقم 7\)$/],
  [{ no: "٧" }, { log: [posted] }, /\(رقم 7\)$/],
  [{}, { log: [{ ...posted, no: "٧" }] }, /\(رقم 7\)$/],
  [{ no: "" }, { log: [posted] }, /^الفاتورة دي اتسجلت قبل كده$/],
])("the paper %j with %j goes to review", (of, books, reason) => {
  const answer = plan(of, books);
  expect(answer.ok ? [] : answer.why).toEqual(
    expect.arrayContaining([expect.stringMatching(reason)]),
  );
});

test("an invoice that stands in the account by its whole number is not posted again", () => {
  const of = { pay: "credit", name: "مطعم البركة" };
  const withLine = (t: string) => ({
    parties: [party({ name: "مطعم البركة", e: [entry({ t })] })],
  });
  expect(plan(of, withLine("فاتورة رقم 7 - سكر")).ok).toBe(false);
  expect(plan(of, withLine("فاتورة رقم ٧ - سكر")).ok).toBe(false);
  expect(plan(of, withLine("فاتورة رقم 71 - سكر")).ok).toBe(true);
  expect(plan({ ...of, no: "8" }, { log: [posted] }).ok).toBe(true);
});

test("guesses the figures of a recognised text", () => {
  const text = `\u200fمطعم البركة\nفاتورة رقم: ٥٥٢ بتاريخ ٥ / ٣ / ٢٠٢٦\nسكر ٣ × ٥٠ = ١٥٠\nالإجمالي 2,410`;
  expect(guessInvoiceFields(text, shop.parties)).toMatchObject({
    total: 150,
    stated: 2410,
    qty: 3,
    price: 50,
    date: "5/3/2026",
    no: "552",
    party: "c-1",
  });
  expect(guessInvoiceFields("عدد 4\nNo. 12\n90", [])).toMatchObject({
    total: 90,
    stated: 0,
    qty: 4,
    price: 0,
    no: "12",
  });
  expect(guessInvoiceFields("", [])).toMatchObject({ total: 0, nums: [] });
});

const goods = "1 سكر 1كجم 12 38 456\n2 أرز بلدي 7 142 994\n";
test.each([
  ["the total beside its word unread", "إجمالي الفاتورة 0ح\n1,450", 1450],
  ["a total with tax", "المجموع 1,450\nالإجمالي 1,653", 1653],
])("the total of a recognised paper: %s", (_, end, stated) => {
  expect(guessInvoiceFields(goods + end, [])).toMatchObject({ stated, total: 994, qty: 7 });
});

test("prepares a photo: size and contrast", () => {
  expect([ocrScale(1000, 800), ocrScale(4000, 3000)]).toEqual([1, 0.5]);
  expect(Math.round(4000 * ocrScale(4000, 1500))).toBe(3733);
  const pixels = Uint8ClampedArray.from([50, 50, 50, 9, 110, 110, 110, 9, 150, 150, 150, 9]);
  stretchGreys(pixels);
  expect([...pixels]).toEqual([0, 0, 0, 9, 153, 153, 153, 9, 255, 255, 255, 9]);
});
