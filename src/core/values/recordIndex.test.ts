import { expect, test } from "vitest";

import { findRecord, replaceRecords } from "./recordIndex.ts";

const list = [{ id: "a" }, { id: "b" }, { id: "a", second: true }];

test("a record is found by its id, also after others were replaced", () => {
  const changed = { id: "b", n: 1 };
  const next = replaceRecords(list, [changed, { id: "gone" }]);
  expect(next).toEqual([list[0], changed, list[2]]);
  expect(["a", "b", "gone", undefined].map((id) => findRecord(next, id))).toEqual([
    list[0],
    changed,
    undefined,
    undefined,
  ]);
  expect(findRecord(list, "b")).toBe(list[1]);
});

test("a list stays the same when nothing in it changes", () => {
  expect(replaceRecords(list, [{ id: "gone" }, list[1]!])).toBe(list);
});
