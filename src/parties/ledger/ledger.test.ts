import { describe, expect, test } from "vitest";

import type { CashBox } from "../../core/records/cash.ts";
import { emptyDueForm } from "../../core/records/due.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { recordDate } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { changeText, editedEntry, entryTexts, hasLettersInNumbers } from "./entryEdit.ts";
import {
  buildEntry,
  carriedEntryForm,
  emptyEntryForm,
  type EntryForm,
  readEntryForm,
} from "./newEntry.ts";

const sugar: StockItem = { id: "i-1", name: "سكر", unit: "كيلو", m: [] };
const box = (id: string, cur: string): CashBox => ({ id, name: id, cur, ty: "cash", e: [] });
const context = { items: [sugar], boxes: [box("k-egp", "EGP"), box("k-usd", "USD")], cur: "EGP" };
const now = new Date(2026, 2, 5, 9);
const form = (fields: Partial<EntryForm>): EntryForm => ({
  ...emptyEntryForm(false, now),
  ...fields,
});
const build = (fields: Partial<EntryForm>) =>
  buildEntry(form(fields), context, (prefix) => `${prefix}-1`, 7);

test("a form opens with the day and what is done most", () => {
  expect([emptyEntryForm(false, now), emptyEntryForm(true, now)]).toMatchObject([
    { kind: "sale", date: "5/03" },
    { kind: "buy", date: "5/03" },
  ]);
});

test.each([
  { isSameCurrency: true, amounts: ["50", "20"] },
  { isSameCurrency: false, amounts: ["", ""] },
])("an entry that goes along to another account brings amounts of its currency alone", (to) => {
  const due = { ...emptyDueForm, ph: "0100", amt: "20" };
  const next = carriedEntryForm(form({ text: "سكر", price: "50", due }), to.isSameCurrency);
  expect(next).toMatchObject({ text: "سكر", price: to.amounts[0], due: { amt: to.amounts[1] } });
  expect(next.due.ph).toBe("");
});

describe("an entry stands on its side", () => {
  const goods = { text: "بضاعة", quantity: "2.5", price: "٣٫٣٣٣" };
  const money = { text: "دفعة", amount: "1,000.50" };
  test.each([
    { kind: "sale", fields: goods, entry: { db: 8.33, cr: 0, qi: 0, qo: 2.5, p: 3.333 } },
    { kind: "buy", fields: goods, entry: { db: 0, cr: 8.33, qi: 2.5, qo: 0, p: 3.333 } },
    { kind: "pay", fields: money, entry: { db: 0, cr: 1000.5, qi: 0, qo: 0, p: 0 } },
    { kind: "exp", fields: money, entry: { db: 1000.5, cr: 0, qi: 0, qo: 0, p: 0 } },
  ] as const)("$kind", ({ kind, fields, entry }) => {
    expect(build({ kind, ...fields })[0]).toEqual({
      id: "e-1",
      d: "5/03",
      t: fields.text,
      ts: 7,
      ...entry,
    });
  });
});

test.each([
  {
    name: "picked goods",
    fields: { itemId: "i-1" },
    item: { id: "i-1", name: "سكر" },
    text: "سكر",
  },
  { name: "new goods", fields: { newItem: " أرز " }, item: { name: "أرز" }, text: "أرز" },
  { name: "a description alone", fields: { text: "أرز" }, item: undefined, text: "أرز" },
  {
    name: "no quantity",
    fields: { text: "أرز", itemId: "i-1", quantity: "" },
    item: undefined,
    text: "أرز",
  },
])("goods go with the entry: $name", ({ fields, item, text }) => {
  const [entry, boxId, moved] = build({ quantity: "1", price: "5", ...fields });
  expect([entry.t, boxId, moved]).toEqual([text, undefined, item]);
});

test.each([
  { name: "the party's currency", kind: "pay", boxId: "k-egp", taken: "k-egp" },
  {
    name: "kept from a party with another currency",
    kind: "pay",
    boxId: "k-usd",
    taken: undefined,
  },
  { name: "kept from before the change to goods", kind: "sale", boxId: "k-egp", taken: undefined },
] as const)("cash box: $name", ({ kind, boxId, taken }) => {
  expect(build({ kind, boxId, amount: "5", text: "دفعة" })[1]).toBe(taken);
});

test("a due takes the whole total, or the amount typed", () => {
  const due = { ...emptyDueForm, on: true, d: "1/4/2026", tm: "09:05" };
  const sale = { text: "بضاعة", quantity: "10", price: "100" };
  expect(build({ ...sale, due })[3]).toMatchObject({ d: "1/4/2026", tm: "09:05", amt: 1000 });
  expect(build({ ...sale, due: { ...due, amt: "500" } })[3]).toMatchObject({ amt: 500 });
  expect(build({ kind: "pay", text: "دفعة", amount: "5", due })[3]).toBeUndefined();
});

const due = { ...emptyDueForm, on: true };
test.each([
  { name: "all there", fields: {}, can: true },
  { name: "no text", fields: { text: " " }, can: false },
  { name: "no price", fields: { price: "" }, can: false },
  { name: "due without a date", fields: { due }, can: false },
  { name: "due with a date", fields: { due: { ...due, d: "1/4" } }, can: true },
  { name: "due over nothing", fields: { due: { ...due, d: "1/4", amt: "0" } }, can: false },
  {
    name: "its half-typed due is no matter for money",
    fields: { kind: "pay", amount: "5", due },
    can: true,
  },
] as const)("can be added: $name", ({ fields, can }) => {
  const typed = form({ text: "بضاعة", quantity: "1", price: "5", ...fields });
  expect(readEntryForm(typed, context).missing === "").toBe(can);
});

const stored: LedgerEntry = {
  id: "e-9",
  d: "1/3",
  t: "سكر",
  db: 50,
  cr: 0,
  qi: 10,
  qo: 0,
  p: 5,
  br: "b-1",
};

test("a corrected quantity or price brings the amount along, a typed amount stays", () => {
  const texts = changeText(entryTexts(stored), "qi", "12");
  expect(texts.db).toBe("60");
  expect(changeText(texts, "db", "55").db).toBe("55");
  expect(changeText(entryTexts({ ...stored, db: 0, cr: 50 }), "p", "5.005")).toMatchObject({
    db: "",
    cr: "50.05",
  });
  expect(changeText(entryTexts({ ...stored, db: 0 }), "p", "6")).toMatchObject({ db: "", cr: "" });
});

test("an edited entry stays the same one, and one unclear amount among its numbers is noticed", () => {
  const texts = { ...entryTexts(stored), t: " أرز ", db: "غلط" };
  expect(editedEntry(stored, texts, 99)).toEqual({ ...stored, t: "أرز", db: 0, ts: 99 });
  expect([texts, entryTexts(stored)].map(hasLettersInNumbers)).toEqual([true, false]);
});

// As a device further east dates it.
const paid = new Date(2026, 11, 9, 23).getTime();
const later = new Date(2027, 11, 20).getTime();
test.each([
  { line: "an instalment", id: `due-e-${newId("d")}3`, ts: paid },
  { line: "a line corrected before", id: `e-${paid.toString(36)}0000`, ts: later },
])("$line of last year stays there when only its text is corrected", ({ id, ts }) => {
  const line = { ...stored, id, d: "10/12", ts };
  const corrected = editedEntry(line, { ...entryTexts(line), t: "قسط" }, later);
  expect(recordDate(corrected, new Date(later))).toEqual(new Date(2026, 11, 10));
});
