import { expect, test } from "vitest";

import type { HrData, HrRequest } from "../../core/records/staff.ts";
import { exportedCell, type HrReportKey, hrReportOf } from "./hrReports.ts";

const request = (id: string, fields: Partial<HrRequest>): HrRequest => ({
  id,
  eid: "em-1",
  k: "lv",
  from: "2026-12-30",
  to: "2027-01-02",
  st: "a",
  at: 1,
  ...fields,
});
const hr: HrData = {
  emps: [
    { id: "em-1", name: "منى", cur: "EGP", salary: 1500, dept: "المحل", lvb: 3, ph: "0100" },
    { id: "em-2", name: "كريم", cur: "EGP", salary: 900, off: true, sh1: "09:00", sh2: "17:00" },
    { id: "em-3", name: "هبة", cur: "EGP" },
  ],
  att: { "2026-12-09": { "em-1": "غ" }, "2026-12-02": { "em-1": "غ", "em-2": "غ" } },
  req: [
    request("rq-1", {}),
    request("rq-2", { eid: "em-gone", k: "sk", from: "2026-02-01", to: "2026-02-01", at: 3 }),
    request("rq-3", { k: "ad", st: "p", from: "2026-02-01", to: "2026-02-01", at: 2 }),
  ],
};
const pay = [
  { ym: "2026-12", r: { "em-1": { dd: "1700", oh: "2", or: "5" }, "em-2": { al: "5" } } },
];
const table = (key: HrReportKey, ym = "2026-12") => hrReportOf(key).table(hr, pay, ym);

test.each<[HrReportKey, (string | number)[][], string | undefined]>([
  ["abs", [["منى", "2", "02، 09"]], undefined],
  [
    "lv",
    [
      ["موظف اتمسح", "مرضي", "2026-02-01", "2026-02-01", "1"],
      ["منى", "إجازة", "2026-12-30", "2027-01-02", "4"],
    ],
    "مجموع أيام الإجازة الموافق عليها (لسنة 2026): 5. رصيد الإجازات المستحق مش محسوب لأنه محتاج لائحة الشركة.",
  ],
  [
    "lb",
    [
      ["منى", "3", "4", "-1", "0", "0"],
      ["هبة", "مش مكتوب", "0", "—", "0", "0"],
    ],
    "الرصيد السنوي بتكتبه إنت في ملف الموظف. مفيش رقم جاهز.",
  ],
  [
    "pay",
    [
      ["منى", "المحل", 1500, 0, "2", 10, 1700, 0, -190, "EGP"],
      ["هبة", "-", 0, 0, "-", 0, 0, 0, 0, "EGP"],
    ],
    "صافي EGP: -190",
  ],
])("%s tells what was entered", (key, rows, foot) => {
  expect(table(key)).toMatchObject({ rows, ...(foot && { foot }) });
});

test("lists of everybody hold who was stopped, and requests the newest first", () => {
  expect(table("emp").foot).toBe("العدد: 3 (شغال 2)");
  expect(table("fl").rows[1]).toEqual(["كريم", "", "", "", "", "", "09:00 - 17:00", "900", ""]);
  expect(table("rq").rows.map(([name]) => name)).toEqual(["موظف اتمسح", "منى", "منى"]);
  expect(table("rq").foot).toBe("في الانتظار 1 · تمت الموافقة 2 · مرفوض 0");
  expect(table("pay", "2026-11").foot).toBe(
    "صافي EGP: 1,500 (مفيش أرقام متسجلة للشهر ده، الأساسي من ملف الموظف)",
  );
});

test.each([
  ["1500", 1500],
  ["-2", -2],
  ["0.5", 0.5],
  [-190, -190],
  ["0100", "0100"],
  ["29801011234567", "29801011234567"],
  ["2026-12-30", "2026-12-30"],
  ["-", "-"],
])("%s leaves as %s", (cell, exported) => {
  expect(exportedCell(cell)).toBe(exported);
});
