import { expect, test } from "vitest";

import { countingIds } from "../../../test/builders.ts";
import {
  draftOfPlan,
  emptyPlan,
  planOfDraft,
  planText,
  withAmount,
  withPercent,
  withPlan,
} from "./capitalPlans.ts";
import { readSuggestion, splitQuestion } from "./planSuggestion.ts";

const bucket = (n: string, pct: number) => ({ id: n, n, pct });
const draft = { ...emptyPlan, type: "trade", capital: "250,000", b: [bucket("بضاعة", 60)] };

test("a plan is saved under its name, in its place", () => {
  const plan = planOfDraft(draft, "pl-1", 5);
  expect(plan).toMatchObject({ id: "pl-1", name: "تجارة 250,000", cap: 250_000 });
  expect(plan).not.toHaveProperty("ai");
  const other = { ...plan, id: "pl-2" };
  const again = { ...plan, name: "محل" };
  expect(withPlan([other, plan], again)).toEqual([other, again]);
  expect(withPlan([other], plan)).toEqual([plan, other]);
  expect(draftOfPlan(plan)).toEqual({ ...draft, id: "pl-1", name: plan.name, capital: "250000" });
});

test("a typed amount becomes a percent of one decimal", () => {
  expect(withAmount(bucket("a", 0), 250, 1200).pct).toBe(20.8);
  expect(withPercent(bucket("a", 0), 150).pct).toBe(100);
  expect(withPercent(bucket("a", 0), -3).pct).toBe(0);
  const text = planText({ ...draft, b: [bucket("بضاعة", 60), bucket("إيجار", 30)] });
  expect(text).toContain("بضاعة: 60% = 150,000");
  expect(text.endsWith("الإجمالي: 90%")).toBe(true);
});

test("of an AI answer only what is usable counts", () => {
  const read = (answer: unknown) => readSuggestion(answer, countingIds());
  const entry = { n: "x".repeat(60), pct: "10", why: "y".repeat(200) };
  const broken = [null, { n: " ", pct: 5 }, { n: "a", pct: 0 }, { n: "b", pct: "?" }, { pct: 9 }];
  const found = read({
    buckets: [...broken, ...Array<unknown>(14).fill(entry)],
    tips: [1, "a", "b", "c", "d", "e"],
  });
  expect(found?.b).toHaveLength(12);
  expect(found?.b.reduce((sum, { pct }) => sum + pct, 0)).toBeCloseTo(100);
  expect([found?.b[1]?.n.length, found?.b[1]?.why.length]).toEqual([40, 120]);
  expect(found?.tips).toEqual(["a", "b", "c", "d"]);
  for (const answer of [null, "text", {}, { buckets: [entry, entry] }, { buckets: "no" }])
    expect(read(answer)).toBeUndefined();
  expect(splitQuestion(draft)).toContain("Capital: 250000 EGP (for context only");
});
