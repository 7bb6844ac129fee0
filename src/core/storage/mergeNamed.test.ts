import { expect, test } from "vitest";

import { changedNames, mergeNamed } from "./mergeNamed.ts";

const demo = { id: "c-demo", name: "demo" };
const entry = (id: string) => ({ id });

test.each([
  {
    name: "a new record joins the stored ones, the demo record does not",
    stored: [{ id: "c-1" }],
    base: [demo],
    copy: [demo, { id: "c-2" }],
    merged: [{ id: "c-1" }, { id: "c-2" }],
  },
  {
    name: "lines of both sides of one record stay",
    stored: [{ id: "c-1", name: "old", e: [entry("e-1"), entry("e-2")] }],
    base: [],
    copy: [{ id: "c-1", name: "new", e: [entry("e-1"), entry("e-3")] }],
    merged: [{ id: "c-1", name: "new", e: [entry("e-1"), entry("e-2"), entry("e-3")] }],
  },
  {
    name: "records without an id are told apart by what they say",
    stored: [{ d: "1/3", EGP: 50 }],
    base: [],
    copy: [
      { d: "1/3", EGP: 50 },
      { d: "2/3", EGP: 51 },
    ],
    merged: [
      { d: "1/3", EGP: 50 },
      { d: "2/3", EGP: 51 },
    ],
  },
])("$name", ({ stored, base, copy, merged }) =>
  expect(mergeNamed(stored, copy, changedNames(base, copy))).toEqual(merged),
);
