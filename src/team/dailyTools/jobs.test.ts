import { expect, test } from "vitest";

import { fitQuestion, interviewQuestion, skillsQuestion } from "./jobs.ts";

const cv = "س".repeat(5000);
const count = (text: string) => text.split("س").length - 1;

test("the AI gets as much of the CV as a question needs", () => {
  const [, fit] = fitQuestion(cv, { t: "مدير", co: "" });
  expect(count(fit)).toBe(3500);
  expect(fit).toMatch(/\n\nJOB: مدير at $/);
  const [, first] = interviewQuestion(cv, undefined, []);
  expect(count(first)).toBe(2000);
  expect(first).toMatch(/^JOB: general job\nCV:\nس+$/);
  expect(count(skillsQuestion(cv)[1])).toBe(4000);
});

test("another question is another one", () =>
  expect(interviewQuestion("", undefined, ["ليه سبت شغلك؟"])[1]).toContain("ليه سبت شغلك؟"));
