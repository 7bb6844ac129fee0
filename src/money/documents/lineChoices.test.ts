import { expect, test } from "vitest";

import { item } from "../../../test/builders.ts";
import { lineChoices } from "./lineChoices.ts";

const items = [
  "ماسورة 1/2 بوصة",
  "ماسورة 1 1/2 بوصة",
  "ماسورة 1 بوصة",
  "ماسورة 2 بوصة",
  "ماسورة 3/4 بوصة",
  "حديد 12 مم",
  "دهان أبيض لاكيه",
  "دهان لاكيه",
  "فلتر 0451103079",
].map((name) => item({ id: name, name }));

// Nothing stands for the name as typed.
test.each([
  ["ماسورة 2 بوصة", "ماسورة 2 بوصة"],
  ["ماسوره ٢", "ماسورة 2 بوصة"],
  ["ماسورة 1", "ماسورة 1 بوصة"],
  ["ماسورة 1/2", "ماسورة 1/2 بوصة"],
  ["ماسورة 3", "ماسورة 3/4 بوصة"],
  ["ماسورة 3 بوصة", undefined],
  ["حديد 2 مم", undefined],
  ["دهان لاكيه", "دهان لاكيه"],
  ["لاكيه", "دهان أبيض لاكيه"],
  ["فلتر 3079", "فلتر 0451103079"],
])("Enter after «%s» takes %s", (typed, taken) => {
  expect(lineChoices(items, typed)[0]?.name).toBe(taken);
});
