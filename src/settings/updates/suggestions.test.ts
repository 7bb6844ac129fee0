/*
 * Checks how a model's answer becomes suggestions and what the prompt and approved list contain,
 * with hand-built records and a plain number as the time.
 */
import { expect, test } from "vitest";

import { countingIds } from "../../../test/builders.ts";
import type { DevSuggestion } from "../../core/records/suggestions.ts";
import { approvedListText, ideasPrompt, newIdeas } from "./suggestions.ts";

const suggestion = (t: string, s: string, why = ""): DevSuggestion => ({
  id: t,
  t,
  why,
  k: "report",
  at: 0,
  s,
});

test("of an answer come the first five ideas that nobody has seen, in their types", () => {
  const long = "ط".repeat(150);
  // Three of the first five are dropped: one already known, one null, one blank. The valid sixth
  // still doesn't move up, so the cut to five comes before the filtering.
  const ideas = [
    { t: " مرفوضة ", why: "x", k: "report" },
    { t: long, why: "س".repeat(300), k: "design" },
    null,
    { t: "  " },
    { t: "تقرير", k: "report" },
    { t: "السادسة" },
  ];
  const known = [suggestion("مرفوضة", "no")];
  // The long title is cut to 120 letters, its reason to 240, and the unknown kind "design" becomes
  // "feature".
  const fresh = newIdeas({ ideas }, known, countingIds(), 7);
  expect(fresh.map(({ t, why, k, at, s }) => [t, why.length, k, at, s])).toEqual([
    [long.slice(0, 120), 240, "feature", 7, "new"],
    ["تقرير", 0, "report", 7, "new"],
  ]);
  // The same answer again, from the cache, holds nothing new: not even the title that was cut.
  expect(newIdeas({ ideas }, [...known, ...fresh], countingIds(), 8)).toEqual([]);
  for (const answer of [null, [], { ideas: "x" }, "text"])
    expect(newIdeas(answer, [], countingIds(), 1)).toEqual([]);
});

test("the question holds the wish alone, and the list what was approved", () => {
  expect(ideasPrompt("  ")).not.toContain("ملاحظة");
  expect(ideasPrompt(" تقارير ")).toContain("ملاحظة من صاحب النشاط: تقارير. رجّع JSON");
  // Numbers count approved items only: the third suggestion is listed as 2.
  const items = [suggestion("أ", "ok"), suggestion("ب", "new"), suggestion("ج", "ok", "عشان")];
  expect(approvedListText(items).split("\n").slice(1)).toEqual([
    "1. [تقرير] أ",
    "2. [تقرير] ج - عشان",
  ]);
});
