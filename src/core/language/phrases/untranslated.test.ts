import { expect, test } from "vitest";

import { untranslatedTexts } from "../../../../scripts/phrases.ts";

test("every text on a screen has its English", () => {
  expect(untranslatedTexts()).toEqual([]);
});
