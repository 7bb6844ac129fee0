import { describe, expect, test } from "vitest";

import type { HrData, HrRequest } from "../../core/records/staff.ts";
import { countAttendance, markAttendance, markedDays } from "./attendance.ts";
import {
  addEmployee,
  addHrRequest,
  inclusiveDays,
  leaveOf,
  onLeave,
  peopleByDepartment,
  setEmployeeField,
  setLeaveBalance,
  setSalary,
  toggleStopped,
} from "./staff.ts";

const empty: HrData = { emps: [], att: {} };
const form = { name: " منى ", job: "", dept: " المحل ", salary: "٥٬٠٠٠٫٥" };
const hr = addEmployee(empty, form, "em-1");
const request = (fields: Partial<HrRequest>): HrRequest => ({
  id: "rq-1",
  eid: "em-1",
  k: "lv",
  from: "2026-12-30",
  to: "2027-01-02",
  st: "a",
  at: 1,
  ...fields,
});

test("a new employee holds only what was typed, and a salary that can't be paid adds nobody", () => {
  expect(hr.emps).toEqual([{ id: "em-1", name: "منى", dept: "المحل", salary: 5000.5, cur: "EGP" }]);
  for (const salary of ["5O00", "12,5", "-200"])
    expect(addEmployee(hr, { ...form, salary }, "em-2")).toBe(hr);
});

test("an emptied field goes, but a name stays", () => {
  expect(setEmployeeField(hr, "em-1", "name", "  ")).toBe(hr);
  const bare = setSalary(setEmployeeField(hr, "em-1", "dept", ""), "em-1", 0);
  expect(bare.emps).toEqual([{ id: "em-1", name: "منى", cur: "EGP" }]);
  expect(toggleStopped(toggleStopped(bare, "em-1"), "em-1")).toEqual(bare);
  expect(setLeaveBalance(setLeaveBalance(bare, "em-1", "21"), "em-1", " ")).toEqual(bare);
});

test("the same mark again takes it away, and a month is counted by its own days", () => {
  let now = hr;
  for (const day of ["2026-03-09", "2026-03-02", "2026-04-01"])
    now = markAttendance(now, day, "em-1", "غ");
  expect(markedDays(now, "em-1", "غ", "2026-03")).toEqual(["2026-03-02", "2026-03-09"]);
  now = markAttendance(markAttendance(now, "2026-03-02", "em-1", "غ"), "2026-03-09", "em-1", "ت");
  expect(now.att["2026-03-02"]).toEqual({});
  expect(countAttendance(now, "em-1", "غ", "2026-03")).toBe(0);
  expect(countAttendance(now, "em-1", "ت", "2026-03")).toBe(1);
});

describe("leave", () => {
  test.each([
    ["2026-03-05", "2026-03-05", 1],
    ["2026-12-30", "2027-01-02", 4],
    ["2026-03-05", "2026-03-04", 0],
    ["", "2026-03-04", 0],
  ])("from %s to %s lasts %i days", (from, to, days) => {
    expect(inclusiveDays(from, to)).toBe(days);
  });

  test("counts in the year in which it begins; what waits is told apart", () => {
    const req = [
      request({}),
      request({ id: "rq-2", from: "2026-05-01", to: "2026-05-08" }),
      request({ id: "rq-3", st: "p", from: "2025-05-01", to: "2025-05-02" }),
      request({ id: "rq-4", k: "sk", from: "2026-06-01", to: "2026-06-01" }),
      request({ id: "rq-5", st: "r" }),
    ];
    const [employee] = setLeaveBalance(hr, "em-1", "10").emps;
    const told = { taken: 12, left: -2, sick: 1, pending: 0, pendingOfAllYears: 2 };
    expect(leaveOf({ ...hr, req }, employee!, "2026")).toEqual(told);
    const names = (day: string) => onLeave({ ...hr, req }, day).map(({ name }) => name);
    expect([names("2027-01-02"), names("2027-01-03")]).toEqual([["منى"], []]);
  });

  test("is asked for by an employee, for days in their order", () => {
    const asked = {
      eid: "em-1",
      k: "lv",
      from: "2026-03-05",
      to: "2026-03-06",
      note: " ",
    } as const;
    const made = addHrRequest(hr, asked, "rq-1", 5).req;
    expect(made).toEqual([
      { id: "rq-1", eid: "em-1", k: "lv", from: "2026-03-05", to: "2026-03-06", st: "p", at: 5 },
    ]);
    expect(addHrRequest(hr, { ...asked, eid: "" }, "rq-1", 5)).toBe(hr);
    expect(addHrRequest(hr, { ...asked, to: "2026-03-04" }, "rq-1", 5)).toBe(hr);
  });
});

test("departments are told by size, without who was stopped", () => {
  let now = hr;
  for (const [id, dept] of [
    ["em-2", ""],
    ["em-3", "المخزن"],
    ["em-4", "المخزن "],
    ["em-5", ""],
  ] as const)
    now = addEmployee(now, { ...form, dept }, id);
  expect(peopleByDepartment(toggleStopped(now, "em-5"))).toEqual([
    { name: "المخزن", count: 2 },
    { name: "المحل", count: 1 },
    { name: "بدون قسم", count: 1 },
  ]);
});
