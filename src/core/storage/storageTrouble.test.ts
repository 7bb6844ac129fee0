import { expect, test } from "vitest";

import { arabicLetterPattern } from "../language/arabic.ts";
import { loadEnglish, translateToEnglish } from "../language/translate.ts";
import { chunkedKeys } from "./chunkStore.ts";
import { type StorageTrouble, storageTroubleText } from "./storageTrouble.ts";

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
  {
    name: "the device is full",
    failed: [],
    unsaved: { a: "refused", b: "full" },
    wasShut: true,
    says: /full.* Keep the app open/,
  },
  {
    name: "the books did not open for it",
    failed: chunkedKeys,
    unsaved: {},
    wasShut: true,
    says: /Make room, then close/,
  },
])("when $name, English readers are told so", ({ says, ...trouble }) => {
  const text = translateToEnglish(storageTroubleText(trouble as StorageTrouble));
  expect(text).toMatch(says);
  expect(text).not.toMatch(arabicLetterPattern);
});
