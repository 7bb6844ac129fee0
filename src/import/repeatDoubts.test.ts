import { expect, test } from "vitest";

import { cashBox, cashEntry, entry, importRow, party } from "../../test/builders.ts";
import { otherSideText } from "./ownName.ts";
import { changedDoubt } from "./repeatDoubts.ts";

const rent = (month: number) => ({ d: `1/${month}/2026`, t: "إيجار", db: 300 });

test.each([
  {
    why: "the rents of other months",
    held: [rent(1), rent(2)],
    file: [rent(2), rent(3)],
    isAlike: false,
  },
  {
    why: "an older rent, the newest line first",
    held: [rent(1), { t: "كهربا", d: "5/2/2026", db: 7 }, { t: "مياه", d: "5/4/2026", db: 8 }],
    file: [{ t: "مياه", d: "5/4/2026", db: 8 }, rent(3), { t: "كهربا", d: "5/2/2026", db: 7 }],
    isAlike: false,
  },
  {
    why: "an invoice of the other side",
    held: [{ t: "فاتورة", db: 500 }],
    file: [{ t: "فاتورة", cr: 9 }],
    isAlike: false,
  },
  {
    why: "goods without a price",
    held: [{ t: "أسمنت", qo: 5 }],
    file: [{ t: "حديد", qo: 3 }],
    isAlike: false,
  },
  {
    why: "the balance that holds what was before it",
    held: [
      { t: "رصيد سابق", d: "1/2/2026", db: 800 },
      { t: "نقل", d: "4/2/2026", db: 7 },
    ],
    file: [
      { t: "سداد", d: "6/2/2026", cr: 9 },
      { t: "بضاعة", d: "3/1/2026", db: 800 },
    ],
    isAlike: true,
  },
  {
    why: "the balance that stands alone and holds what was before it",
    held: [{ t: "رصيد سابق", d: "1/2/2026", db: 800 }],
    file: [
      { t: "بضاعة", d: "3/1/2026", db: 500 },
      { t: "سداد", d: "6/2/2026", cr: 9 },
    ],
    isAlike: true,
  },
  {
    why: "the balance, and a line between it and the next",
    held: [
      { t: "رصيد سابق", d: "1/2/2026", db: 800 },
      { t: "نقل", d: "4/2/2026", db: 7 },
    ],
    file: [{ t: "سداد", d: "2/2/2026", cr: 9 }],
    isAlike: false,
  },
  {
    why: "the balance that was typed under a later day",
    held: [
      { t: "رصيد سابق", d: "9/3/2026", db: 800 },
      { t: "نقل", d: "4/2/2026", db: 7 },
    ],
    file: [{ t: "سداد", d: "6/2/2026", cr: 9 }],
    isAlike: false,
  },
  {
    why: "the balance, and an old fee among newer lines",
    held: [{ t: "رصيد سابق", d: "1/2/2026", db: 800 }],
    file: [
      { t: "سداد", d: "6/2/2026", cr: 9 },
      { t: "رسوم", d: "3/1/2026", db: 5 },
      { t: "نقل", d: "7/2/2026", db: 8 },
    ],
    isAlike: false,
  },
  {
    why: "older lines that were added all the same",
    held: [
      { t: "رصيد سابق", d: "1/2/2026", db: 800 },
      { t: "نقل", d: "4/2/2026", db: 7 },
      { t: "بضاعة", d: "3/1/2026", db: 800 },
    ],
    file: [
      { t: "بضاعة", d: "3/1/2026", db: 800 },
      { t: "سداد", d: "6/3/2026", cr: 9 },
    ],
    isAlike: false,
  },
  {
    why: "two bills that the supplier has on his side",
    held: [
      { t: "عدسة -1.25", cr: 120 },
      { t: "عدسة +2.00", cr: 90 },
      { t: "إطار", d: "9/3/2026", cr: 600 },
    ],
    file: [
      { t: "فاتورة 15", db: 210 },
      { t: "فاتورة 18", d: "9/3/2026", db: 600 },
    ],
    isAlike: true,
  },
  {
    why: "the goods that were paid on their day",
    held: [{ t: "بضاعة", db: 900 }],
    file: [{ t: "سداد", cr: 900 }],
    isAlike: false,
  },
  {
    why: "an earlier line of the day in which the file begins",
    held: [{ t: "نقل", db: 300 }, { db: 200 }],
    file: [{ db: 200 }, { d: "9/3/2026", db: 300 }],
    isAlike: false,
  },
  {
    why: "a line of the file's only day that was corrected there",
    held: [{ t: "نقل", db: 300 }, { db: 200 }],
    file: [{ t: "نقل", db: 350 }, { db: 200 }],
    isAlike: true,
  },
  {
    why: "the last line under a new date",
    held: [rent(1), rent(2)],
    file: [rent(1), { ...rent(2), d: "3/2/2026" }],
    isAlike: true,
  },
])("a new row beside $why may be the same one: $isAlike", ({ held, file, isAlike }) => {
  const account = party({ e: held.map((line) => entry({ d: "5/3/2026", ...line })) });
  expect(changedDoubt(file.map(importRow), account, "led") !== undefined).toBe(isAlike);
});

const owed = [{ d: "1/3/2026", cr: 900 }, { db: 300 }];
const bought = { d: "1/3/2026", db: 900, bal: 900 };
test.each([
  { who: "a new supplier", rows: [{ db: 900 }, { cr: 400 }], isHis: true },
  { who: "a new supplier", rows: [{ cr: 900 }, { db: 400 }], isHis: false },
  { who: "a new customer", rows: [{ db: 900 }, { cr: 400 }], isHis: false },
  { who: "a supplier", held: owed, rows: [bought, { d: "4/3/2026", cr: 300 }], isHis: true },
  { who: "a supplier", held: owed, rows: [{ d: "4/3/2026", db: 800 }], isHis: false },
  { who: "a customer who paid before", held: [{ cr: 300 }], rows: [bought], isHis: false },
])("the lines $rows of $who stand on his own side: $isHis", ({ who, held = [], rows, isHis }) => {
  const e = held.map((line) => entry({ d: "5/3/2026", ...line }));
  const account = party({ e, ...(who.includes("supplier") && { k: "s" }) });
  expect(changedDoubt(rows.map(importRow), account, "led")?.text === otherSideText).toBe(isHis);
});

test("a statement that begins with our debt on its other side tells that before a line can", () => {
  const account = party({ k: "s", e: [entry({ cr: 1977 })] });
  const read = [importRow({ d: "1/4/2026", db: 50 })];
  const doubtOf = (opening: number) =>
    changedDoubt(read, account, "led", importRow({ db: opening }))?.text;
  expect(doubtOf(1977)).toBe(otherSideText);
  expect(doubtOf(-1900)).not.toBe(otherSideText);
});

test.each([
  ["كاشير - بيع نقدي", false],
  ["تحويل من الدرج", true],
])("a sum that stands in the box as «%s» may be that of a new row: %s", (t, isAlike) => {
  const box = cashBox({ e: [cashEntry({ d: "5/3/2026", t, inn: 500 })] });
  expect(changedDoubt([importRow({ qi: 500 })], box, "cash") !== undefined).toBe(isAlike);
});

const salary = { t: "رواتب", qo: 70 };
test.each([
  {
    why: "typed a day before, since the file's balance",
    opening: 900,
    file: [{ d: "5/3/2026", qo: 500 }],
    isAlike: true,
  },
  {
    why: "typed a day before, and before the file's balance",
    opening: 400,
    file: [{ d: "5/3/2026", qo: 500 }],
    isAlike: false,
  },
  {
    why: "typed in the time of the file",
    file: [
      { d: "3/3/2026", qo: 500 },
      { d: "28/3/2026", ...salary },
    ],
    isAlike: true,
  },
  {
    why: "of another month",
    file: [
      { d: "3/4/2026", qo: 500 },
      { d: "28/4/2026", ...salary },
    ],
    isAlike: false,
  },
])("500 that left the bank are those of a file, where $why: $isAlike", (one) => {
  const transfer = cashEntry({ d: "4/3/2026", t: "دفعة للمورد", out: 500 });
  const box = cashBox({ e: [cashEntry({ inn: 900 }), transfer] });
  const opening = one.opening === undefined ? undefined : importRow({ qi: one.opening });
  const doubt = changedDoubt(one.file.map(importRow), box, "cash", opening);
  expect(doubt !== undefined).toBe(one.isAlike);
});

test("what may be the same is named with its sum: a day has many entries of one text", () => {
  const goods = { d: "5/3/2026", t: "بضاعة" };
  const e = [entry({ ...goods, db: 1100 }), entry({ ...goods, id: "e-2", db: 250 })];
  const doubt = changedDoubt([importRow({ ...goods, db: 90 })], party({ e }), "led");
  expect(doubt?.of).toBe("5/3/2026 بضاعة 1,100، 5/3/2026 بضاعة 250");
});
