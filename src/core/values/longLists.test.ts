/*
 * Compares the two shortcuts for long lists with the plain filter and sort they replace.
 */
import { expect, test } from "vitest";

import { firstSorted, keptFilter } from "./longLists.ts";

test("a kept filter answers as a new one would, whatever became of the list", () => {
  const over = keptFilter((n: number, limit: number) => n > limit);
  const asked: [number[], number][] = [
    [[5, 1], 2],
    [[5, 1, 7], 2],
    [[5, 1, 7], 6],
    [[5, 1], 6],
    [[1, 5, 9], 2],
    [[], 2],
  ];
  for (const [list, limit] of asked)
    expect(over(list, limit)).toEqual(list.filter((n) => n > limit));
});

test.each([1, 3, 9])("the first %i of a list are those of the sorted one", (most) => {
  const list = ["b2", "a1", "c3", "a2", "b1", "a3"];
  // Only the letter counts, so "a1", "a2" and "a3" tie and must keep their list order, as in a
  // stable sort.
  const compare = (a: string, b: string) => a.charCodeAt(0) - b.charCodeAt(0);
  expect(firstSorted(list, compare, most)).toEqual([...list].sort(compare).slice(0, most));
});
