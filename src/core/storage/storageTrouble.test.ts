import { expect, test } from "vitest";

import { arabicLetterPattern } from "../language/arabic.ts";
import { loadEnglish, translateToEnglish } from "../language/translate.ts";
import { chunkedKeys } from "./chunkStore.ts";
import { storageTroubleText } from "./storageTrouble.ts";

await loadEnglish();

test.each([
  { name: "all is well", failed: [], unsaved: {}, says: /^$/ },
  {
    name: "a store is unreadable",
    failed: ["acct.inv.v1"],
    unsaved: {},
    says: /restore .*\(Stock\)/,
  },
  {
    name: "all are unreadable",
    failed: chunkedKeys,
    unsaved: {},
    says: /\(Customers and suppliers \+ Stock/,
  },
  {
    name: "a change waits",
    failed: ["acct.inv.v1"],
    unsaved: { a: "refused" },
    says: /not saved .* backup/,
  },
  { name: "the device is full", failed: [], unsaved: { a: "refused", b: "full" }, says: /full/ },
] as const)("when $name, English readers are told so", ({ failed, unsaved, says }) => {
  const text = translateToEnglish(storageTroubleText({ failed, unsaved }));
  expect(text).toMatch(says);
  expect(text).not.toMatch(arabicLetterPattern);
});
