import { expect, test } from "vitest";

import { after, books, cashBox, cashEntry, moment } from "../../../test/builders.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Employee, PayrollRow } from "../../core/records/staff.ts";
import { newId } from "../../core/values/ids.ts";
import {
  allDepartments,
  payrollEntries,
  postableEntries,
  unreadableEntries,
} from "../../team/payroll/payroll.ts";
import { setSalary } from "../../team/staff/staff.ts";
import type { Books } from "../storeList.ts";
import { boxesWithBinned, postPayroll, undoPayrollPosting } from "./payrollPosting.ts";

const at = moment();
const question = { ym: "2026-02", dept: allDepartments };
const employee = (id: string, name: string, salary: number): Employee => ({
  id,
  name,
  salary,
  cur: "EGP",
});
const rows: Record<string, PayrollRow> = {
  "em-2": { al: "1O0" },
  "em-3": { dd: "9000" },
  "em-4": { oh: "10", or: "25.5" },
};
const shop = books({
  cash: [cashBox({ e: [cashEntry({ inn: 9000 })] }), cashBox({ id: "k-usd", cur: "USD" })],
  staff: {
    att: {},
    emps: [
      employee("em-1", "أحمد", 5000),
      employee("em-2", "منى", 4000),
      employee("em-3", "كريم", 3000),
      employee("em-4", "أحمد", 1000),
    ],
  },
  payroll: [{ ym: "2026-02", r: rows }],
});

const entriesOf = (now: Books) =>
  payrollEntries(now.staff, now.payroll, boxesWithBinned(now), question);
const pay = (now: Books, total = 6255, boxId = "k-1") =>
  postPayroll(now, { ...question, boxId, total }, at);
const paid = after(shop, pay(shop));
const undo = (now: Books, employeeId = "em-1") =>
  after(now, undoPayrollPosting(now, { ym: "2026-02", employeeId }));
const outOf = ({ cash }: Pick<Books, "cash">) => cash[0]?.e.map(({ out }) => out);

test("open nets go out of the box as salaries; an unreadable figure and a net below zero don't", () => {
  expect(paid.cash[0]?.e.slice(1)).toEqual([
    {
      id: "sal-em-1-2026-02",
      d: "5/3",
      t: "مرتب أحمد فبراير 2026",
      inn: 0,
      out: 5000,
      cat: "مرتبات وعمال",
    },
    expect.objectContaining({ id: "sal-em-4-2026-02", t: "مرتب أحمد فبراير 2026", out: 1255 }),
  ]);
  expect(unreadableEntries(entriesOf(paid)).map((entry) => entry.employee.name)).toEqual(["منى"]);
  expect(pay(paid).ok).toBe(false);
});

test.each([
  ["another total than was asked about", 6000, "k-1"],
  ["a box that is gone", 6255, "k-9"],
  ["a box of another currency", 6255, "k-usd"],
])("nothing is paid with %s", (_, total, boxId) => {
  expect(pay(shop, total, boxId).ok).toBe(false);
});

test("a raise leaves what was paid as it was", () => {
  const raised = { ...paid, staff: setSalary(paid.staff, "em-1", 6000) };
  expect(entriesOf(raised)[0]).toMatchObject({ paid: 5000, line: { net: 5000 } });
  expect(entriesOf(undo(raised))[0]).toMatchObject({ paid: undefined, line: { net: 6000 } });
});

test("paid without a mark, as after an older backup, it is not offered again and can be undone", () => {
  const older = { ...paid, payroll: [] };
  expect(postableEntries(entriesOf(older)).map((entry) => entry.employee.id)).toEqual([
    "em-2",
    "em-3",
  ]);
  const undone = undo(older);
  expect(outOf(undone)).toEqual([0, 1255]);
  expect(undone.payroll).toEqual([]);
});

test("a mark of an older version counts by its entry, and once that is gone only the mark is cleared", () => {
  const px = { box: "k-1", eid: "e-old", at: 0 };
  const marked = {
    ...shop,
    cash: [cashBox({ e: [cashEntry({ id: "e-old", out: 700 })] })],
    payroll: [{ ym: "2026-02", r: { "em-1": { px } } }],
  };
  expect(entriesOf(marked)[0]).toMatchObject({ paid: 700, isLost: false });
  const lost = { ...marked, cash: shop.cash };
  expect(entriesOf(lost)[0]).toMatchObject({ paid: undefined, isLost: true });
  expect(postableEntries(entriesOf(lost)).map((entry) => entry.employee.id)).not.toContain("em-1");
  const cleared = undo(lost);
  expect(cleared.cash).toBe(shop.cash);
  expect(cleared.payroll[0]?.r["em-1"]).toEqual({});
});

test("in a deleted box a salary stays paid, and undoing takes it out of the whole bin", () => {
  const row = { id: "bn", at: 0, label: "", why: "" };
  const now = {
    ...paid,
    cash: paid.cash.slice(1),
    bin: [{ ...row, kind: "cash", p: { b: paid.cash[0] } }],
  };
  expect(entriesOf(now)[0]).toMatchObject({ paid: 5000, isLost: false });
  const { p } = undo(now).bin[0]!;
  expect(outOf({ cash: [p.b as CashBox] })).toEqual([0, 1255]);

  const [, e] = paid.cash[0]!.e;
  const bin = [{ ...row, kind: "cashe", p: { bid: "k-1", e } }];
  expect(undo({ ...paid, cash: shop.cash, bin }).bin).toEqual([]);
});

test("paid again after an undoing it has an id of its own, and its date has its year", () => {
  const id = newId("em");
  const staff = { att: {}, emps: [employee(id, "هبة", 800)] };
  const tomb = { [`sal-${id}-2026-02`]: 1 };
  const now = { ...shop, staff, sync: { ...shop.sync, tomb } };
  const entry = after(now, pay(now, 800)).cash[0]?.e[1];
  expect(entry).toMatchObject({ id: `sal-2-${id}-2026-02`, d: "5/3/2026" });
  expect(entriesOf(after(now, pay(now, 800)))[0]?.paid).toBe(800);
});
