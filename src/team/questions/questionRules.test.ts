import { expect, test } from "vitest";

import { isoDate } from "../../core/values/dates.ts";
import { parseQuestionByRules } from "./questionRules.ts";

/** A Tuesday. */
const now = new Date(2026, 2, 10, 15);

const understood = (question: string) => {
  const plan = parseQuestionByRules(question, now);
  if (!plan) return undefined;
  const { t, cur, from, to, over, dir } = plan;
  const period = from && to && `${isoDate(from)}..${isoDate(to)}`;
  return [t, cur, period, over && "over", dir].filter(Boolean).join(" ");
};

test.each([
  ["مين عليه فلوس؟", "debtors"],
  ["مين عليه فلوس من البيع", "debtors"],
  ["مين ليه فلوس عندي", "creditors"],
  ["بعت كام النهارده", "sales 2026-03-10..2026-03-10"],
  ["مبيعات الشهر ده بالدولار", "sales USD 2026-03-01..2026-03-10"],
  ["فواتير شراء امبارح", "purchases 2026-03-09..2026-03-09"],
  ["إيه اللي قرب يخلص؟", "lowstock"],
  ["المواعيد المتأخرة", "dues over"],
  ["المواعيد اللي عليا", "dues out"],
  ["مواعيد التحصيل الأسبوع ده", "dues 2026-03-04..2026-03-10 in"],
  ["الشيكات", "cheques"],
  ["شيكات متأخرة", "cheques over"],
  ["صباح الخير", undefined],
])("%s → %s", (question, plan) => expect(understood(question)).toBe(plan));

test.each([
  ["حساب ربيع", undefined],
  ["الشيكولاتة قربت تخلص", "lowstock"],
  ["مبيعات عامر", "sales"],
  ["مبيعات أمين وخامس", "sales"],
])("a word inside another one says nothing: %s", (question, plan) =>
  expect(understood(question)).toBe(plan),
);

test.each([
  ["الشهر اللي فات", "2026-02-01..2026-02-28"],
  ["الشهر الماضي", "2026-02-01..2026-02-28"],
  ["الشهر فاتورة فاتورة", "2026-03-01..2026-03-10"],
  ["شهر ٥", "2025-05-01..2025-05-31"],
  ["شهر 3", "2026-03-01..2026-03-31"],
  ["شهر فبراير", "2026-02-01..2026-02-28"],
  ["شهر 2 سنة 2024", "2024-02-01..2024-02-29"],
  ["السنة اللي فاتت", "2025-01-01..2025-12-31"],
  ["سنة 2024", "2024-01-01..2024-12-31"],
  ["العام ده", "2026-01-01..2026-03-10"],
  ["الأسبوع اللي فات", "2026-02-25..2026-03-03"],
  ["آخر يومين", "2026-03-09..2026-03-10"],
  ["آخر 3 شهور", "2025-12-10..2026-03-10"],
  ["يوم ٥/٣", "2026-03-05..2026-03-05"],
  ["12/3", "2025-03-12..2025-03-12"],
  ["شهر 5/2024", "2024-05-01..2024-05-31"],
  ["أمس", "2026-03-09..2026-03-09"],
])("مبيعات %s covers %s", (period, days) =>
  expect(understood(`مبيعات ${period}`)).toBe(`sales ${days}`),
);

test("what is past its day is overdue and no month of the past", () => {
  expect(understood("مواعيد الشهر اللي فات ميعادها")).toBe("dues 2026-03-01..2026-03-10 over");
});
