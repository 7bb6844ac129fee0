/*
 * Checks which news counts as fresh, how it is ordered and what reaches the digest question. Each
 * date is measured against one fixed day, so the results don't depend on the real clock.
 */
import { expect, test } from "vitest";

import type { NewsItem } from "../../core/records/dailyTools.ts";
import { digestQuestion, emptyNewsForm, isOldNews, recentNews, sortedNews } from "./news.ts";

const today = "2026-03-10";
const news = (id: string, d: string, imp = 2): NewsItem => ({
  ...emptyNewsForm,
  id,
  t: id,
  d,
  imp,
});

test("news is fresh for seven days; without a date it never was", () => {
  const items = [
    news("من 7 أيام", "2026-03-03"),
    news("من 8 أيام", "2026-03-02", 3),
    news("من غير تاريخ", "", 3),
    news("مهم", "2026-03-05", 3),
    news("النهارده", today),
  ];
  // Seven days before 10 March is 3 March, which is still fresh. An empty date sorts below every
  // ISO date, so it is old.
  expect(items.filter((item) => isOldNews(item, today)).map(({ t }) => t)).toEqual([
    "من 8 أيام",
    "من غير تاريخ",
  ]);
  expect(recentNews(items, today).map(({ t }) => t)).toEqual(["مهم", "النهارده", "من 7 أيام"]);
  expect(sortedNews(items).map(({ d }) => d)).toEqual([
    today,
    "2026-03-05",
    "2026-03-03",
    "2026-03-02",
    "",
  ]);
});

test("a digest is made of the fifteen most important", () => {
  // Only the last item has importance 3, so it must overtake the nineteen before it.
  const items = Array.from({ length: 20 }, (_, i) => news(`خ${i}`, today, i === 19 ? 3 : 1));
  const lines = digestQuestion(recentNews(items, today))[1].split("\n");
  expect(lines).toHaveLength(15);
  expect(lines[0]).toBe("1. خ19 | المصدر: غير مذكور |  | تاريخ 10/3/2026 | أهمية 3/3 |  | ");
});
