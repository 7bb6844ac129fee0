import { expect, test } from "vitest";

import { longTexts, recordText } from "./recordText.ts";

type Box = { id: string; none?: undefined; e: (object | number | null)[]; اسم: string };
const entries = Array.from({ length: 10_500 }, (_, i) => ({ i, t: 'قيد "1"' }));
const box: Box = { id: "b-1", none: undefined, e: entries, اسم: "الخزنة" };

test.each([
  { name: "as it was", e: entries },
  { name: "with one more", e: [...entries, { i: -1 }] },
  { name: "with one changed inside", e: entries.map((entry, i) => (i === 2500 ? { i } : entry)) },
  { name: "with the first gone", e: entries.slice(1) },
  { name: "shortened", e: entries.slice(0, 10_000) },
  { name: "with plain values", e: [...entries.map((_, i) => i), null] },
])("a long list $name reads as JSON writes it", ({ e }) => {
  expect([...longTexts(box)].join().length).toBe(JSON.stringify(entries).length - 2);
  const changed = { ...box, e };
  expect(recordText(changed) === JSON.stringify(changed)).toBe(true);
});
