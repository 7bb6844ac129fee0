/*
 * Checks lookup and replacement by id, above all that list versions sharing one map of places do
 * not see each other's records.
 */
import { expect, test } from "vitest";

import { findRecord, replaceRecords } from "./recordIndex.ts";

/**
 * "a" stands twice: the first one is found, and the second must survive a replacement.
 */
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
  // toBe asks for the very same array, not an equal copy.
  expect(replaceRecords(list, [{ id: "gone" }, list[1]!])).toBe(list);
});

test("each version of a growing list finds its own records", () => {
  const [a, b, c, d] = ["a", "b", "c", "d"].map((id) => ({ id })) as [Id, Id, Id, Id];
  // All begin with the same record, by which the index looks for an earlier version to extend.
  const versions = [
    [a],
    [a, b],
    [a, b, c],
    [a, c], // b was undone, c came after it
    [a, c, b],
    replaceRecords([a, b], [{ ...b }]),
    [a, b, d, c],
  ];
  const places = () =>
    versions.map((list) => [a, b, c, d].map(({ id }) => list.indexOf(at(list, id))));
  const at = (list: Id[], id: string) => findRecord(list, id)!;
  const expected = versions.map((list) =>
    [a, b, c, d].map(({ id }) => list.findIndex((record) => record.id === id)),
  );
  expect(places()).toEqual(expected);
  // By now the map of [a] also holds b and c from longer versions; places beyond its length must
  // count as none.
  expect(places()).toEqual(expected);
});

interface Id {
  id: string;
}
