import { expect, test } from "vitest";

import type { Cheque } from "../../core/records/money.ts";
import { chequeCards, chequeSums, daysToCheque, orderedCheques } from "./cheques.ts";

const today = new Date(2026, 2, 5);
let count = 0;
const cheque = (fields: Partial<Cheque>): Cheque => ({
  id: `q-${++count}`,
  no: "",
  dir: "in",
  party: "c-1",
  bank: "",
  amt: 100,
  cur: "EGP",
  due: "",
  st: "p",
  note: "",
  d: "05/03",
  ...fields,
});

test("cheques stand by their day, those without one last and as they were entered", () => {
  const dues = ["", "20/3/2026", "31/12", "؟", "1/2/2026", "20/3/2026"];
  const cheques = dues.map((due, i) => cheque({ due, no: String(i) }));
  expect(
    orderedCheques(cheques, today)
      .map(({ no }) => no)
      .join(""),
  ).toBe("415203");
});

test.each([
  ["4/3/2026", "متأخر"],
  ["5/3/2026", "خلال 7 أيام"],
  ["12/3/2026", "خلال 7 أيام"],
  ["13/3", "من 8 لـ 30 يوم"],
  ["4/4/2026", "من 8 لـ 30 يوم"],
  ["5/4/2026", "بعد 30 يوم"],
  ["بكرة", "بدون تاريخ"],
])("a cheque due on %s lies under %s", (due, name) => {
  expect(chequeCards([cheque({ due })], "due", today)).toMatchObject([{ name }]);
});

test("a cheque of last December is late in January", () => {
  const id = `q-${new Date(2025, 11, 1).getTime().toString(36)}0000`;
  expect(daysToCheque(cheque({ id, due: "28/12" }), new Date(2026, 0, 4))).toBe(-7);
});

test("only the card of late cheques warns, and a bank of that name does not", () => {
  const cheques = [cheque({ due: "1/3", bank: "متأخر" }), cheque({ due: "9/9" }), cheque({})];
  const cards = (grouping: "due" | "bank") =>
    chequeCards(cheques, grouping, today).map(({ name, isLate }) => [name, isLate]);
  expect(cards("due")).toEqual([
    ["متأخر", true],
    ["بعد 30 يوم", false],
    ["بدون تاريخ", false],
  ]);
  expect(cards("bank")).toEqual([
    ["بدون بنك", false],
    ["متأخر", false],
  ]);
});

test("sums stay apart by currency, and a settled cheque is never late", () => {
  const cheques = [cheque({ amt: 1000 }), cheque({ cur: "USD", amt: 50 }), cheque({ amt: 0.5 })];
  expect([...chequeSums(cheques)]).toEqual([
    ["EGP", 1000.5],
    ["USD", 50],
  ]);
  expect(daysToCheque(cheque({ due: "1/3" }), today)).toBe(-4);
  expect(daysToCheque(cheque({ due: "1/3", st: "b" }), today)).toBeNull();
});
