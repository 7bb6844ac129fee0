import { expect, test } from "vitest";

import type { Employee, HrData, PayrollMonth, PayrollRow } from "../../core/records/staff.ts";
import {
  absenceCut,
  allDepartments,
  changePayrollRow,
  computePayrollLine,
  noDepartment,
  payrollEntries,
  shownBasic,
  unreadableFigures,
} from "./payroll.ts";
import { payrollSheetRows } from "./payrollSheetRows.ts";

const employee = (id: string, fields: Partial<Employee> = {}): Employee => ({
  id,
  name: id,
  cur: "EGP",
  salary: 5000,
  ...fields,
});
const ym = "2026-03";

test.each<[PayrollRow, number]>([
  [{}, 5000],
  [{ b: "", al: "100" }, 5100],
  [{ b: "0", oh: "10", or: "25.5" }, 255],
  [{ dd: "5,300", ad: "200" }, -500],
  [{ px: { box: "", eid: "", at: 0, b: "4000" } }, 4000],
  [{ b: "4500", px: { box: "", eid: "", at: 0, b: "4000" } }, 4500],
])("the net of %j is %d", (row, net) => {
  expect(computePayrollLine(employee("em-1"), row).net).toBe(net);
});

test("a basic emptied by hand stays empty in its field", () => {
  expect([{}, { b: "" }].map((row) => shownBasic(employee("em-1"), row))).toEqual(["5000", ""]);
});

test("figures that are no plain number are told, the salary among them", () => {
  expect(
    unreadableFigures(employee("em-1"), { al: "1O0", oh: "7:30", dd: "-200", ad: "50" }),
  ).toEqual(["al", "oh", "dd"]);
  // A damaged backup may hold a salary that nobody can read.
  expect(unreadableFigures(employee("em-1", { salary: "5 آلاف" as never }), {})).toEqual(["b"]);
});

test("absence is deducted by the day", () => {
  const att = { "2026-03-01": { "em-1": "غ" }, "2026-03-02": { "em-1": "غ" } } as const;
  const line = computePayrollLine(employee("em-1"));
  expect(absenceCut({ emps: [], att }, employee("em-1"), line, ym)).toEqual({
    days: 2,
    amount: "333.33",
  });
  expect(absenceCut({ emps: [], att }, employee("em-2"), line, ym)).toBeUndefined();
});

const hr: HrData = {
  att: {},
  emps: [
    employee("em-1", { dept: "المحل", job: "كاشير" }),
    employee("em-2"),
    employee("em-3", { dept: "المحل ", off: true }),
    employee("em-4", { dept: "المخزن", off: true }),
  ],
};
const months = changePayrollRow([], ym, "em-3", (row) => ({ ...row, b: "100", dd: "300" }));
const sheet = (dept: string) =>
  payrollSheetRows(payrollEntries(hr, months, [], { ym, dept }), { ym, dept });

test("the sheet has a block for each department, and who was stopped only with figures", () => {
  expect(sheet(allDepartments).map(({ cells }) => cells)).toEqual([
    [1, "em-1", "كاشير", "المحل", 5000, 0, 0, 0, 0, 5000, ""],
    [2, "em-3", "", "المحل ", 100, 0, 0, 300, 0, -200, ""],
    ["", "إجمالي المحل", "", "", 5100, 0, 0, 300, 0, 4800, ""],
    [3, "em-2", "", "", 5000, 0, 0, 0, 0, 5000, ""],
    ["", "إجمالي بدون قسم", "", "", 5000, 0, 0, 0, 0, 5000, ""],
    ["", "الإجمالي", "", "", 10100, 0, 0, 300, 0, 9800, ""],
  ]);
  expect(sheet("المحل").map(({ kind }) => kind)).toEqual(["employee", "employee", "all"]);
  expect(sheet(noDepartment)[0]?.cells[1]).toBe("em-2");
});

test("the month that is begun last pushes out the one begun first", () => {
  let list: PayrollMonth[] = [];
  const begun = Array.from(
    { length: 121 },
    (_, i) => `${2000 + Math.floor(i / 12)}-${(i % 12) + 1}`,
  );
  for (const month of begun) list = changePayrollRow(list, month, "em-1", (row) => row);
  expect([list.length, list[0]?.ym, list.at(-1)?.ym]).toEqual([120, begun[120], begun[1]]);
});
