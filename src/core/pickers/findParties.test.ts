import { expect, test } from "vitest";

import { party } from "../../../test/builders.ts";
import { findParties, findPartyChoices } from "./findParties.ts";

const parties = [
  party({ id: "a", name: "عبد الله حسن", ph: "0100 123-4567" }),
  party({ id: "b", name: "منى", biz: "مخبز" }),
];

test.each([
  ["عبدالله", "a"],
  ["عبد الله", "a"],
  ["٠١٠٠١٢٣٤", "a"],
  ["0100 1234", "a"],
  ["مخبز", "b"],
  ["  ", "ab"],
  ["سامي", ""],
])("%j finds %j", (query, ids) => {
  expect(
    findParties(parties, query)
      .map(({ id }) => id)
      .join(""),
  ).toBe(ids);
});

test.each([
  ["محمد علي", "bdac"],
  ["محمدعلى", "bdac"],
  ["محمد", "abcd"],
])("a choice by %j offers %j", (query, ids) => {
  const names = { a: "محمد علي حسن", b: "محمد علي", c: "الحاج محمد علي", d: "محمد على" };
  const namesakes = Object.entries(names).map(([id, name]) => party({ id, name, ph: "010" }));
  expect(
    findPartyChoices(namesakes, query)
      .map(({ id }) => id)
      .join(""),
  ).toBe(ids);
});
