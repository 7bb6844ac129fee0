import { expect, test } from "vitest";

import type { ContentItem } from "../../core/records/dailyTools.ts";
import {
  contentPlan,
  draftQuestion,
  ideasQuestion,
  isTitleUsed,
  newContent,
  newIdea,
  readIdeas,
} from "./content.ts";

test.each([
  ["1. فكرة أولى\n\n2) تانية\r\n٣- تالتة", ["فكرة أولى", "تانية", "تالتة"]],
  ["* - نجمة\n • نقطة", ["نجمة", "نقطة"]],
  ["5 نصايح لتنظيم المخزن\n10% خصم", ["5 نصايح لتنظيم المخزن", "10% خصم"]],
  ["- 3 أسباب\n1. 7 أخطاء\n1.5 لتر زيت هدية", ["3 أسباب", "7 أخطاء", "1.5 لتر زيت هدية"]],
  ["أ\nب\nج\nد\nه\nو\nز", ["أ", "ب", "ج", "د", "ه"]],
  [" \n- \n", []],
])("the ideas in %j", (answer, ideas) => expect(readIdeas(answer)).toEqual(ideas));

const item = (t: string, d: string, fields: Partial<ContentItem> = {}): ContentItem => ({
  ...newContent({ t, d, k: "ستوري", pf: "" }, t),
  ...fields,
});

test("the plan puts this week before what is done, and loses nothing", () => {
  const items = [
    item("فكرة", ""),
    item("الجمعة", "2026-03-13"),
    item("السبت", "2026-03-07"),
    item("الأسبوع الجاي", "2026-03-14"),
    item("اتنسى", "2026-03-06"),
    item("اتنشر", "2026-02-01", { st: "اتنشر" }),
  ];
  const plan = contentPlan(items, "2026-03-10");
  expect(Object.entries(plan).map(([part, found]) => [part, found.map(({ t }) => t)])).toEqual([
    ["late", ["اتنسى"]],
    ["week", ["السبت", "الجمعة"]],
    ["later", ["الأسبوع الجاي"]],
    ["undated", ["فكرة"]],
    ["done", ["اتنشر"]],
  ]);
});

test("what has a date is scheduled; a title counts as used without its blanks", () => {
  expect(item("أ", "2026-03-07").st).toBe("مجدول");
  expect(item("أ", "").st).toBe("فكرة");
  expect(isTitleUsed([item("عرض رمضان", "")], " عرض رمضان ")).toBe(true);
  expect(isTitleUsed([item("", "")], " ")).toBe(false);
});

test("the AI is told the first 60 titles, and what kind of draft for where", () => {
  const many = Array.from({ length: 80 }, (_, i) => newIdea(`ت${i}.`, String(i)));
  const [, input] = ideasQuestion("رمضان", many);
  expect(input).toContain("TOPIC: رمضان\nHISTORY: ت0. | ت1.");
  expect(input.split(" | ")).toHaveLength(60);
  expect(ideasQuestion(" ", [])[1]).toMatch(/^TOPIC: Promoting .+\nHISTORY: none$/);
  const [instruction, idea] = draftQuestion(item("عرض", ""));
  expect(instruction).toContain("ready-to-edit ستوري draft");
  expect(idea).toBe("IDEA: عرض\nPLATFORM: any");
});
