import { expect, test } from "vitest";

import {
  cashBox,
  countingIds,
  documentRecord,
  entry,
  item,
  party,
} from "../../../test/builders.ts";
import type { DocumentKind } from "../../core/records/document.ts";
import { emptyDueForm } from "../../core/records/due.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import {
  buildDocument,
  type DocumentGround,
  readDocumentForm,
  requestedDue,
} from "./documentDraft.ts";
import {
  blankLine,
  changedForm,
  convertedForm,
  type DocumentForm,
  emptyDocumentForm,
} from "./documentForm.ts";

const ground: DocumentGround = {
  parties: [
    party({ ph: "0100", e: [entry({ db: 50 })] }),
    party({ id: "c-blocked", name: "علي", blk: true }),
    party({ id: "c-usd", cur: "USD" }),
    party({ id: "s-1", name: "النور", k: "s" }),
  ],
  boxes: [cashBox(), cashBox({ id: "k-usd", cur: "USD" })],
  items: [item(), item({ id: "i-blocked", name: "ملح", blk: true })],
  whs: [mainWarehouse, { id: "w-2", name: "الفرع" }],
  vatRate: 14,
};
const line = (n: string, q: string, p: string, id?: string) => ({
  ...blankLine(),
  n,
  q,
  p,
  ...(id && { id }),
});
const form = (fields: Partial<DocumentForm>): DocumentForm => ({
  ...emptyDocumentForm(),
  lines: [line("سكر", "2", "50")],
  ...fields,
});
const read = (kind: DocumentKind, fields: Partial<DocumentForm>) =>
  readDocumentForm(kind, form(fields), ground);

const withTea = (p: string, q = "12") => [line("سكر", "2", "50"), line("شاي", q, p)];
const dueOn = { ...emptyDueForm, on: true };

test.each<[string, DocumentKind, Partial<DocumentForm>, string]>([
  ["an invoice", "inv", { pid: "c-1" }, ""],
  ["an invoice without a customer", "inv", {}, "اختار العميل"],
  ["an invoice for a supplier", "inv", { pid: "s-1" }, "اختار العميل"],
  ["a receipt from a supplier", "rcpt", { pid: "s-1", amount: "10" }, "اختار العميل"],
  ["a purchase from a customer", "pinv", { pid: "c-1" }, "اختار المورد"],
  ["an empty line", "inv", { pid: "c-1", lines: [blankLine()] }, "اكتب الصنف"],
  ["no price", "inv", { pid: "c-1", lines: [line("سكر", "2", "0")] }, "اكتب سعر «سكر»"],
  ["one price of two", "inv", { pid: "c-1", lines: withTea("") }, "اكتب سعر «شاي»"],
  ["one quantity of two", "pinv", { pid: "s-1", lines: withTea("9", "") }, "اكتب كمية «شاي»"],
  ["goods left out", "sret", { pid: "c-1", lines: withTea("9", "0") }, ""],
  ["a gift", "inv", { pid: "c-1", lines: withTea("0") }, ""],
  ["one price of two bought", "pinv", { pid: "s-1", lines: withTea("") }, "اكتب سعر «شاي»"],
  ["a supplier's gift", "pinv", { pid: "s-1", lines: withTea("0") }, ""],
  [
    "a wiped name",
    "inv",
    { pid: "c-1", lines: [line("سكر", "2", "50"), line("", "3", "")] },
    "اكتب الصنف",
  ],
  ["a discount of the whole", "inv", { pid: "c-1", disc: "100" }, "الخصم أخد الإجمالي كله"],
  ["a discount of letters", "inv", { pid: "c-1", disc: "1O" }, "راجع رقم الخصم"],
  ["no quantity", "inv", { pid: "c-1", lines: [line("سكر", "", "50")] }, "اكتب كمية «سكر»"],
  ["an expense for nobody", "pay", { amount: "10", boxId: "k-1" }, "اكتب الصرف لمين"],
  ["an expense without a box", "pay", { amount: "10", recipient: "إيجار" }, "اختار الخزينة"],
  ["an expense with both", "pay", { amount: "10", recipient: "إيجار", boxId: "k-1" }, ""],
  ["a payment to a party without a box", "pay", { pid: "s-1", amount: "10" }, ""],
  ["a voucher of letters", "rcpt", { pid: "c-1", amount: "عشرة" }, "اكتب المبلغ."],
  ["1O0", "inv", { pid: "c-1", lines: [line("سكر", "2", "1O0")] }, "اكتب سعر «سكر»"],
  ["a due without a date", "inv", { pid: "c-1", due: dueOn }, "اكتب تاريخ الميعاد ومبلغه."],
  ["the same when all is paid", "inv", { pid: "c-1", due: dueOn, paid: "100" }, ""],
  ["the same on a return", "sret", { pid: "c-1", due: dueOn }, ""],
])("%s (%s) can be saved, or says what it lacks: %#", (_, kind, fields, text) => {
  const { missing, canSave } = read(kind, fields);
  expect([missing?.text ?? "", canSave]).toEqual([text, !text]);
});

test.each<[string, DocumentKind, Partial<DocumentForm>, string]>([
  ["a blocked customer", "inv", { pid: "c-blocked" }, "الحساب علي محظور"],
  ["a quotation for him", "qt", { pid: "c-blocked" }, ""],
  ["a return from him", "sret", { pid: "c-blocked" }, ""],
  [
    "a blocked item by its name",
    "pinv",
    { pid: "s-1", lines: [line("مِلح", "1", "1")] },
    "فيه صنف محظور في الفاتورة",
  ],
])("%s is blocked until somebody lets it pass", (_, kind, fields, block) => {
  expect(read(kind, fields)).toMatchObject({ block, canSave: !block });
  expect(read(kind, { ...fields, acknowledged: block }).canSave).toBe(true);
  expect(read(kind, { ...fields, acknowledged: "الحساب منى محظور" }).canSave).toBe(!block);
});

test.each<[DocumentKind, string, { paid: number; rest: number }]>([
  ["inv", "٣٠", { paid: 30, rest: 70 }],
  ["inv", "500", { paid: 100, rest: 0 }],
  ["inv", "-50", { paid: 0, rest: 100 }],
  ["qt", "30", { paid: 0, rest: 100 }],
])("on a %s of 100, paid '%s' counts as %o", (kind, paid, expected) => {
  expect(read(kind, { pid: "c-1", paid })).toMatchObject(expected);
});

test("a box in another currency than the party's counts as none", () => {
  const expense = { recipient: "إيجار", amount: "500", boxId: "k-usd" };
  expect(read("pay", expense)).toMatchObject({ cur: "USD", box: { id: "k-usd" } });
  expect(read("pay", { ...expense, pid: "c-1" })).toMatchObject({ cur: "EGP", box: undefined });
});

test("an invoice with everything", () => {
  const typed = form({
    pid: "c-1",
    lines: [line(" سكر ", "2", "10", "i-1"), line("شاي", "1", "5.5"), blankLine()],
    disc: "5.5",
    hasVat: true,
    paid: "10",
    note: " عاجل ",
    wh: "w-2",
    d: "5/3/2026",
    due: { ...dueOn, d: "1/4/2026" },
  });
  const draft = readDocumentForm("inv", typed, ground);
  expect(buildDocument(draft, typed, [documentRecord()], countingIds())).toEqual({
    id: "doc-n1",
    kind: "inv",
    no: "ف-0002",
    d: "5/3/2026",
    wh: "w-2",
    pid: "c-1",
    pn: "أحمد",
    ph: "0100",
    cur: "EGP",
    lines: [
      { n: "سكر", q: 2, p: 10, id: "i-1" },
      { n: "شاي", q: 1, p: 5.5 },
    ],
    disc: 5.5,
    vr: 14,
    paid: 10,
    note: "عاجل",
    total: 22.8,
    eids: [],
    bb: 50,
    ba: 62.8,
  });
  expect(requestedDue(draft, typed)).toMatchObject({ d: "1/4/2026", amt: 12.8 });
});

test("half a ton at 1.500, 0.500 paid, leaves a quarter to be due", () => {
  const lines = [line("سكر", "0.5", "1.500")];
  const typed = form({ pid: "c-1", lines, paid: "0.500", due: { ...dueOn, d: "1/4/2026" } });
  const draft = readDocumentForm("inv", typed, ground);
  expect(draft).toMatchObject({ total: 0.75, paid: 0.5, canSave: true });
  expect(requestedDue(draft, typed)).toMatchObject({ amt: 0.25 });
});

test("an expense without an account keeps none of the goods typed before", () => {
  const typed = form({ recipient: " كهرباء ", amount: "75", boxId: "k-usd", disc: "5", paid: "9" });
  const draft = readDocumentForm("pay", typed, ground);
  expect(buildDocument(draft, typed, [], countingIds())).toMatchObject({
    no: "ص-0001",
    pid: "",
    pn: "كهرباء",
    cur: "USD",
    lines: [],
    disc: 0,
    paid: 0,
    total: 75,
    ba: 0,
  });
});

test("a quotation becomes an invoice with the VAT of today", () => {
  const quotation = documentRecord({
    kind: "qt",
    lines: [{ n: "سكر", q: 1.5, p: 20, id: "i-1" }],
    disc: 3,
    vr: 10,
  });
  const next = convertedForm(form({ paid: "7", boxId: "k-1", d: "1/2/2026" }), quotation);
  expect(next).toMatchObject({ disc: "3", hasVat: true, paid: "", boxId: "", d: "1/2/2026" });
  expect(readDocumentForm("inv", next, ground)).toMatchObject({
    party: { id: "c-1" },
    lines: [{ n: "سكر", q: 1.5, p: 20, id: "i-1" }],
    total: 30.78,
  });
});

test("goods that come back in part take their part of the discount, until another one is typed", () => {
  const sold = documentRecord({ lines: [{ n: "سكر", q: 5, p: 100 }], disc: 50 });
  const whole = convertedForm(form({}), sold);
  expect(whole.disc).toBe("50");
  const lines = (q: string) => [{ ...whole.lines[0]!, q }];
  const part = changedForm(whole, { lines: lines("1") });
  expect(part.disc).toBe("10");
  expect(changedForm(part, { lines: lines("9") }).disc).toBe("50");
  expect(changedForm(whole, { lines: [{ ...lines("1")[0]!, p: "50" }] }).disc).toBe("5");
  const typed = changedForm(part, { disc: "7" });
  expect(changedForm(typed, { lines: lines("2") }).disc).toBe("7");
});

test("a quotation delivered in two parts gives its discount once, whatever name and price become", () => {
  const lines = [
    { n: "سرير", q: 1, p: 100 },
    { n: "مكتب", q: 1, p: 300 },
  ];
  const whole = convertedForm(form({}), documentRecord({ kind: "qt", lines, disc: 40 }));
  const discount = (...left: typeof whole.lines) => changedForm(whole, { lines: left }).disc;
  const [bed, desk] = [whole.lines[0]!, whole.lines[1]!];
  expect([discount(bed), discount(desk)]).toEqual(["10", "30"]);
  expect(discount({ ...bed, n: "سرير زان", p: "80" }, desk)).toBe("40");
  expect(discount(bed, line("توصيل", "1", "300"))).toBe("10");
});
