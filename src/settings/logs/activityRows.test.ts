/*
 * Checks how log entries are given a kind, merged, filtered and put into words. Five fixture rows
 * with one-letter ids serve the filter cases, which compare the joined ids and so check the order
 * as well as the choice.
 */
import { expect, test } from "vitest";

import type { ActivityEntry, AuditRecord } from "../../core/records/access.ts";
import { activityDocument } from "./activityExport.ts";
import {
  type ActivityFilter,
  activityKindOf,
  activityRows,
  everything,
  filterActivity,
} from "./activityRows.ts";
import { chainText } from "./chainText.ts";

// Some actions fit more than one pattern, so these cases hold the order of the patterns in place:
// the first has words of both login and add, and the second starts as an export but also contains
// a backup word.
test.each([
  ["تسجيل دخول", "login"],
  ["تصدير ملف: نسخ.csv", "ex"],
  ["نسخة احتياطية تلقائية", "bk"],
  ["فحص: حذف 3 حركة فاضية", "del"],
  ["ربط جوجل للاسترجاع", "res"],
  ["إضافة موظف: منى", "add"],
  ["تغيير باسورد: منى", "edit"],
  ["فاتورة رقم 7", "other"],
])("«%s» is of the kind %s", (action, kind) => expect(activityKindOf(action)).toBe(kind));

/**
 * Local time in March 2026, as months count from 0, with the minute fixed at 59: at(6, 0) is 00:59
 * on 6 March.
 */
const at = (day: number, hour: number, second = 0) =>
  new Date(2026, 2, day, hour, 59, second).getTime();
const act = (id: string, t: number, a: string, un = ""): ActivityEntry => ({
  id,
  t,
  uid: "",
  a,
  un,
});
const audit = (id: string, time: number, kind: string): AuditRecord => ({
  id,
  at: time,
  kind,
  what: "فاتورة",
  why: "مكررة",
  by: "منى",
});
/**
 * Newest first, this gives e, d, c, b, a. The entries b and c share one moment, and c stands above
 * because it was stored later.
 */
const rows = activityRows(
  [act("a", at(4, 23, 59), "تسجيل دخول", "علي"), act("b", at(5, 9), "١"), act("c", at(5, 9), "٢")],
  [audit("d", at(5, 23, 59), "doc"), audit("e", at(6, 0), "restore")],
);

// Each filter is laid over everything, so fields that are not named stay open. The one-day case
// keeps d at 23:59:59 on 5 March and drops e, which falls on the 6th, and a, one second before the
// 5th begins.
test.each<[string, Partial<ActivityFilter>, string]>([
  ["nothing", {}, "edcba"],
  ["one day to its last second", { from: "2026-03-05", to: "2026-03-05" }, "dcb"],
  ["a kind", { kind: "res" }, "e"],
  ["a user", { who: "بدون مستخدم" }, "cb"],
  ["a reason, however written", { search: " مكرره " }, "ed"],
  ["all together", { search: "منى", kind: "del", to: "2026-03-05" }, "d"],
])("filtered by %s", (_what, filter, ids) =>
  expect(
    filterActivity(rows, { ...everything, ...filter })
      .map(({ id }) => id)
      .join(""),
  ).toBe(ids),
);

test("the PDF tells how many of the found lines it holds", () => {
  const many = Array.from({ length: 1800 }, () => rows[0]!);
  expect(activityDocument(many, "كل الفترات").meta[1]).toBe("عدد السجلات: 1500 من 1800");
  expect(activityDocument(rows, "كل الفترات").meta[1]).toBe("عدد السجلات: 5");
});

test.each([
  [{ chained: 0, old: 0, bad: 0, gaps: 0 }, "السجل بيبدأ التأمين من أول عملية جديدة."],
  [
    { chained: 5, old: 2, bad: 0, gaps: 0 },
    "السجل سليم: 5 عملية متسلسلة ومفيش أي تعديل أو نقص. (2 عملية قديمة قبل التأمين)",
  ],
  [
    { chained: 5, old: 0, bad: 1, gaps: 2 },
    "تنبيه: السجل فيه 1 عملية اتغيّرت بعد تسجيلها و2 عملية ناقصة. ممكن يكون من دمج أجهزة، راجع.",
  ],
])("the chain %o in words", (chain, text) => expect(chainText(chain)).toBe(text));
