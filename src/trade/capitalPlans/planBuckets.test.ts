import { expect, test } from "vitest";

import { countingIds } from "../../../test/builders.ts";
import {
  bucketAmounts,
  normalizePercents,
  percentTotal,
  planTemplates,
  planWarnings,
  templateBuckets,
} from "./planBuckets.ts";

const buckets = (...percents: number[]) =>
  percents.map((pct, place) => ({ id: `pb-${place}`, n: `بند ${place}`, pct }));
const percents = (list: readonly { pct: number }[]) => list.map(({ pct }) => pct);

test.each([
  { from: [1, 1, 1], to: [33.4, 33.3, 33.3] },
  { from: [50, 30, 30], to: [45.4, 27.3, 27.3] },
  { from: [10, 20], to: [33.3, 66.7] },
  { from: [7, 7, 7, 7, 7, 7], to: [16.5, 16.7, 16.7, 16.7, 16.7, 16.7] },
  { from: [33.33, 33.33, 33.34], to: [33.4, 33.3, 33.3] },
  { from: [-5, 10], to: [0, 100] },
  { from: [0, 0], to: [0, 0] },
  { from: [], to: [] },
])("$from is brought to 100 as $to", ({ from, to }) => {
  expect(percents(normalizePercents(buckets(...from)))).toEqual(to);
});

test("a full plan places the capital to the last piastre", () => {
  expect(bucketAmounts(1000, buckets(33.4, 33.3, 33.3))).toEqual([334, 333, 333]);
  expect(bucketAmounts(999.99, buckets(33.4, 33.3, 33.3))).toEqual([333.99, 333, 333]);
  expect(bucketAmounts(100, buckets(33.3, 33.3, 33.3))).toEqual([33.3, 33.3, 33.3]);
  expect(percentTotal(buckets(33.33, 33.33, 33.34))).toBe(100);
});

test("a ready plan has no fault, a thin one has them all", () => {
  for (const { type } of planTemplates)
    expect(planWarnings(templateBuckets(type, countingIds()))).toEqual([]);
  const thin = buckets(4, 26, 80);
  thin[0]!.n = "احتياطي";
  thin[1]!.n = "إعلانات";
  thin[2]!.n = " ";
  expect(planWarnings(thin)).toHaveLength(4);
  expect(planWarnings(thin)[3]).toBe('مجموع النسب 110% وليس 100%. اضغط "ضبط المجموع 100%".');
  expect(planWarnings([])).toEqual([]);
});
