import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";

import { entry, party } from "../../../test/builders.ts";
import { setSettingsCompany } from "../../core/forms/company.ts";
import { defaultSettings } from "../../core/records/settings.ts";
import { periodPresets } from "../../core/values/periods.ts";
import { balanceChart } from "./balanceChart.ts";
import {
  buildStatement,
  type RowKind,
  rowsOfKind,
  type StatementFilter,
  statementPeriodText,
} from "./buildStatement.ts";
import {
  contactLines,
  statementFileName,
  statementGrid,
  statementText,
} from "./statementOutputs.ts";

const now = new Date(2026, 0, 20, 12);
const all: StatementFilter = { from: "", to: "", branch: "all" };

/** A line as the ledger writes it: the date without a year, the time beside it. */
const line = (year: number, month: number, day: number, sums: object) =>
  entry({
    id: `e-seed-${month}-${day}`,
    d: `${day}/${String(month).padStart(2, "0")}`,
    ts: new Date(year, month - 1, day, 11).getTime(),
    ...sums,
  });

/** 1,000 sold in November, 250.25 paid; 400 sold on 31 December, 99.5 paid on New Year's Day. */
const account = party({
  e: [
    line(2025, 11, 5, { db: 1000 }),
    line(2025, 12, 30, { cr: 250.25 }),
    line(2025, 12, 31, { db: 400 }),
    entry({ id: "e-seed-x", d: "؟", db: 10 }),
    line(2026, 1, 1, { cr: 99.5 }),
    line(2026, 1, 15, { db: 60.1 }),
  ],
});

test.each<{
  name: string;
  period: Partial<StatementFilter>;
  figures: (number | null)[];
  balances: number[];
}>([
  {
    name: "the whole account",
    period: {},
    figures: [null, 1470.1, 349.75, 1120.35],
    balances: [1000, 749.75, 1149.75, 1159.75, 1060.25, 1120.35],
  },
  {
    name: "the new year",
    period: { from: "1/1/2026" },
    figures: [1149.75, 70.1, 99.5, 1120.35],
    balances: [1159.75, 1060.25, 1120.35],
  },
  {
    name: "December, both ends included",
    period: { from: "30/12/2025", to: "31/12/2025" },
    figures: [1000, 410, 250.25, 1159.75],
    balances: [749.75, 1149.75, 1159.75],
  },
  {
    name: "only until the end of the year",
    period: { to: "31/12/2025" },
    figures: [null, 1410, 250.25, 1159.75],
    balances: [1000, 749.75, 1149.75, 1159.75],
  },
])("$name, from lines without a year", ({ period, figures, balances }) => {
  const { opening, debit, credit, last, rows } = buildStatement(
    account,
    { ...all, ...period },
    now,
  );
  expect([opening, debit, credit, last]).toEqual(figures);
  expect(rows.map(({ bal }) => bal)).toEqual(balances);
});

// 24 April has no midnight in Cairo, and 29 October has its last hour twice.
test.each([
  { day: "23/4/2026", opening: 0, debit: 1 },
  { day: "24/4/2026", opening: 1, debit: 2 },
  { day: "25/4/2026", opening: 3, debit: 4 },
  { day: "29/10/2026", opening: 7, debit: 8 },
  { day: "30/10/2026", opening: 15, debit: 16 },
])("$day alone, beside a change of the clocks", ({ day, opening, debit }) => {
  const days = ["23/4/2026", "24/4/2026", "25/4/2026", "29/10/2026", "30/10/2026"];
  const e = days.map((d, place) => entry({ d, db: 2 ** place }));
  const filter = { ...all, from: day, to: day };
  const end = new Date(2026, 10, 28, 12);
  const statement = buildStatement(party({ e }), filter, end);
  expect(statement).toMatchObject({ opening, debit, last: opening + debit });
  expect(statement.ageing).toEqual({ b0: 24, b1: 0, b2: 7, und: 0 });
});

test("only lines of earlier years bear their year", () => {
  const { rows } = buildStatement(account, all, now);
  const dates = ["5/11/2025", "30/12/2025", "31/12/2025", "؟", "1/01", "15/01"];
  expect(rows.map(({ d }) => d)).toEqual(dates);
});

test("an empty period ends with its opening balance", () => {
  const settled = party({ e: [line(2025, 11, 5, { db: 80 })] });
  expect(buildStatement(settled, { ...all, from: "1/1/2026" }, now)).toMatchObject({
    opening: 80,
    last: 80,
    rows: [],
  });
});

test("the ageing covers the whole account of the branch, not the period", () => {
  const e = [
    line(2025, 11, 5, { db: 100 }),
    line(2026, 1, 15, { db: 50, br: "b-1" }),
    line(2026, 1, 16, { db: 7, br: "" }),
  ];
  const ageing = (branch: string) =>
    buildStatement(party({ e }), { from: "1/1/2026", to: "", branch }, now).ageing;
  expect(ageing("all")).toEqual({ b0: 57, b1: 0, b2: 100, und: 0 });
  expect(ageing("main")).toEqual({ b0: 7, b1: 0, b2: 100, und: 0 });
  expect(ageing("b-1")).toEqual({ b0: 50, b1: 0, b2: 0, und: 0 });
});

test.each([
  { name: "goods out", goods: { qo: 10, p: 5 }, sums: { "": [50, 0], r: [0, 50], x: [0, 0] } },
  { name: "goods in", goods: { qi: 10, p: 5 }, sums: { "": [0, 50], r: [50, 0], x: [0, 0] } },
  { name: "both", goods: { qi: 2, qo: 3, p: 10 }, sums: { "": [50, 0], r: [0, 50], x: [0, 0] } },
  {
    name: "a sum of its own",
    goods: { qo: 10, p: 5, db: 45 },
    sums: { "": [45, 0], r: [45, 0], x: [45, 0] },
  },
])("$name without a price in money", ({ goods, sums }) => {
  for (const gm of ["", "r", "x"] as const) {
    const { debit, credit } = buildStatement(party({ gm, e: [entry(goods)] }), all, now);
    expect([debit, credit]).toEqual(sums[gm]);
  }
});

test("a kind shows its rows under their numbers in the whole statement", () => {
  const e = [entry({ db: 5 }), entry({ cr: 5 }), entry({ qo: 1, p: 9 }), entry({})];
  const { rows } = buildStatement(party({ e }), all, now);
  const numbers = (kind: RowKind) => rowsOfKind(rows, kind).map(({ number }) => number);
  expect([numbers("all"), numbers("db"), numbers("cr"), numbers("gd")]).toEqual([
    [1, 2, 3, 4],
    [1, 3],
    [2],
    [3],
  ]);
});

test.each([
  [new Date(2026, 2, 15), "الشهر اللي فات", "1/2/2026", "28/2/2026"],
  [new Date(2026, 0, 5), "الشهر اللي فات", "1/12/2025", "31/12/2025"],
  [new Date(2026, 4, 31), "آخر 3 شهور", "3/3/2026", ""],
  [new Date(2026, 0, 5), "آخر 3 شهور", "5/10/2025", ""],
  [new Date(2026, 4, 31), "السنة دي", "1/1/2026", ""],
])("on %s the period «%s» begins on %s", (today, wanted, from, to) => {
  const preset = periodPresets.find(({ label }) => label === wanted);
  expect(preset?.period(today)).toEqual({ from, to });
});

test("the period and branch in words", () => {
  const branches = [{ id: "b-1", name: "فرع طنطا" }];
  expect(statementPeriodText(all, branches)).toBe("كل الحركات");
  expect(statementPeriodText({ from: "", to: "5/1/2026", branch: "main" }, branches)).toBe(
    "الفترة: من البداية إلى 5/1/2026 — الفرع: الرئيسي",
  );
  expect(statementPeriodText({ ...all, branch: "b-1" }, branches)).toBe(
    "كل الحركات — الفرع: فرع طنطا",
  );
});

test("the chart runs from the highest balance to the lowest, with the line of zero", () => {
  const { top, zero, line: path } = balanceChart([0, 100, -100]);
  expect(top).toBe(100);
  expect(zero).toBe("M0,45.0H320");
  expect(path).toBe("M0.0,45.0L160.0,6.0L320.0,84.0");
  expect(balanceChart([0, 0]).line).toBe("M0.0,84.0L320.0,84.0");
});

test.each([
  [{ bank: "123" }, []],
  [
    { bk: "بنك مصر", bank: "123", swift: "BMISEGCX" },
    ["البنك: بنك مصر - حساب 123 - SWIFT BMISEGCX"],
  ],
  [{ biz: "مخبز", ph: "010", bk: "CIB" }, ["النشاط: مخبز", "التليفون: 010", "البنك: CIB"]],
])("contact lines of %o", (fields, lines) => {
  expect(contactLines(party(fields))).toEqual(lines);
});

describe("outputs", () => {
  beforeEach(() => {
    // One in the morning of 1 July in Cairo is still June in London.
    vi.useFakeTimers({ now: new Date(2026, 6, 1, 1) });
    setSettingsCompany({ ...defaultSettings.co, name: "بقالة النيل" });
  });
  afterEach(() => {
    vi.useRealTimers();
    setSettingsCompany(defaultSettings.co);
  });

  const customer = party({
    name: "ورشة الأمانة",
    e: [
      entry({ d: "20/6/2026", t: "رصيد", db: 300 }),
      entry({ d: "25/6/2026", t: "خشب", qo: 4, p: 2.5 }),
      entry({ d: "26/6/2026", t: "دفعة", cr: 1310.5 }),
    ],
  });
  const statement = buildStatement(customer, { ...all, from: "21/6/2026" }, new Date(2026, 6, 1));
  const head = { party: customer, period: "الفترة", contacts: ["التليفون: 010"], safety: "" };

  test("the file bears the day in UTC", () => {
    expect(statementFileName(customer, "xls")).toBe("كشف-ورشة الأمانة-2026-06-30.xls");
  });

  test("the spreadsheet keeps sums as numbers", () => {
    const grid = statementGrid(statement, "21/6/2026", head);
    expect(grid.slice(1, 6)).toEqual([
      ["بقالة النيل"],
      ["كشف حساب"],
      ["ورشة الأمانة"],
      ["العملة", "جنيه"],
      ["التليفون: 010"],
    ]);
    expect(grid.slice(9)).toEqual([
      ["م", "التاريخ", "البيان", "وارد", "صادر", "السعر", "مدين", "دائن", "الرصيد"],
      ["", "21/6/2026", "رصيد أول الفترة", "", "", "", "", "", 300],
      [1, "25/6/2026", "خشب", "", 4, 2.5, 10, "", 310],
      [2, "26/6/2026", "دفعة", "", "", "", "", 1310.5, -1000.5],
      [],
      ["", "", "الإجمالي", "", "", "", 10, 1310.5, -1000.5],
      ["الرصيد النهائي", "1,000.5 ج له (دائن)"],
    ]);
  });

  test("the message", () => {
    expect(statementText(statement, head).split("\n")).toEqual([
      "كشف حساب: ورشة الأمانة",
      "بقالة النيل — العملة: جنيه — الفترة — 01/07/2026",
      "رصيد أول الفترة: 300",
      "م\tالتاريخ\tالبيان\tوارد\tصادر\tالسعر\tمدين\tدائن\tالرصيد",
      "1\t25/6/2026\tخشب\t\t4\t2.5\t10\t\t310",
      "2\t26/6/2026\tدفعة\t\t\t\t\t1,310.5\t-1,000.5",
      "إجمالي مدين: 10 — إجمالي دائن: 1,310.5",
      "الرصيد النهائي: 1,000.5 ج له (دائن)",
    ]);
  });
});
