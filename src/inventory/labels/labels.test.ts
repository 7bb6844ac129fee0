import { expect, test } from "vitest";

import { item } from "../../../test/builders.ts";
import { findLabelled, labelledItems, labelRun, readLabelCount } from "./labels.ts";

test("a count is whole labels, 0 to 200", () => {
  expect(["250", "-3", "2.7", "٣", "", "1O"].map(readLabelCount)).toEqual([200, 0, 2, 3, 0, 0]);
});

test("the sheet holds what a search hides, and nothing that is blocked or has no code", () => {
  const goods = [
    item({ id: "a", name: "أرز", bc: "622" }),
    item({ id: "b", name: "سكر", bc: "BRK-1" }),
    item({ id: "c", name: "زيت", bc: "7", blk: true }),
    item({ id: "d", name: "بن" }),
  ];
  const labelled = labelledItems(goods);
  const found = (search: string, most = 9) =>
    findLabelled(labelled, search, most).map(({ id }) => id);
  expect([found("ارز"), found(" BRK "), found(""), found("", 1)]).toEqual([
    ["a"],
    ["b"],
    ["a", "b"],
    ["a"],
  ]);
  expect(labelRun(labelled, { b: 2, a: 1, c: 5 }).map(({ id }) => id)).toEqual(["a", "b", "b"]);
});
