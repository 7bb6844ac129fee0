import { expect, test } from "vitest";

import { estimateStoredSize } from "./storedSize.ts";

const party = (lines: number) => ({
  name: "عميل",
  e: Array.from({ length: lines }, () => ({ db: 1 })),
});
const listOf = <T>(length: number, record: T) => Array.from({ length }, () => record);

test.each<{ name: string; value: unknown }>([
  {
    name: "nested records",
    value: [party(3), { a: { b: [1, null, undefined] }, skipped: undefined }],
  },
  { name: "letters of one to four bytes", value: ["a", "é", "ع", "€", "😀", "\ud800", '"\n'] },
  { name: "a record", value: { co: { name: "شركة" }, od: 30, dp: false } },
  { name: "200 parties", value: listOf(200, party(10)) },
  { name: "an empty list", value: [] },
  { name: "a text", value: "نص" },
])("$name are measured by their JSON text", ({ value }) => {
  expect(estimateStoredSize(value)).toBe(Buffer.byteLength(JSON.stringify(value)));
});

test.each([
  { name: "parties", list: listOf(201, party(10)), size: 253_260 },
  { name: "items", list: listOf(201, { m: [1, 2] }), size: 201 * 380 },
  { name: "empty ledgers", list: listOf(201, party(0)), size: 201 * 160 },
  { name: "other records", list: listOf(201, { no: 1 }), size: 201 * 220 },
])("many $name are estimated", ({ list, size }) => {
  expect(estimateStoredSize(list)).toBe(size);
});

test.each([
  {
    change: "a longer ledger",
    next: (list: unknown[]) => [...list.slice(0, 7), party(99), ...list.slice(8)],
  },
  { change: "a new record", next: (list: unknown[]) => [...list, party(5)] },
  { change: "a removed record", next: (list: unknown[]) => list.slice(1) },
])("after $change the estimate from the list before is that of the list alone", ({ next }) => {
  const before = listOf(210, 0).map((_, i) => party(i));
  estimateStoredSize(before);
  const after = next(before);
  expect(estimateStoredSize(after, before)).toBe(estimateStoredSize([...after]));
});

test("what is missing takes no room", () => {
  expect(estimateStoredSize(undefined)).toBe(0);
});
