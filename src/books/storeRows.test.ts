import { expect, test } from "vitest";

import { chunkedKeys } from "../core/storage/chunkStore.ts";
import { namesOfStores } from "../core/storage/storeNames.ts";
import { completeRecords } from "./merge/completeRecords.ts";
import { type StoreRow, storeList } from "./storeList.ts";
import { areaKey, type LocalArea, localAreas } from "./sync/localAreas.ts";

const rows: readonly StoreRow[] = Object.values(storeList);

test("a large store is a row of the table and has a name for the user", () => {
  const known = rows.map(({ key }) => key);
  const [unnamed] = namesOfStores(["acct.nothing.v1"]);
  expect(chunkedKeys.filter((key) => !known.includes(key))).toEqual([]);
  expect(chunkedKeys.filter((key) => namesOfStores([key])[0] === unnamed)).toEqual([]);
});

test("what a merge may leave in a file has a name for the user", () => {
  const areas = Object.entries(localAreas).map(([area, { merge }]) => ({
    key: areaKey(area as LocalArea),
    merge,
  }));
  const [unnamed] = namesOfStores(["acct.nothing.v1"]);
  const left = [...rows, ...areas].filter(({ merge }) => merge === "ifNone");
  expect(left.filter(({ key }) => namesOfStores([key])[0] === unnamed)).toEqual([]);
});

/** Lists whose records no screen reads yet, and those with a reader of their own. */
const readElsewhere = "arch deals".split(" ");

test("a list that travels is read with the fields that old programs left out", () => {
  const travelling = rows.flatMap(({ backup, fallback }) =>
    backup && Array.isArray(fallback) ? [backup] : [],
  );
  const incomplete = travelling.filter((field) => {
    const [record] = completeRecords(field, [{}]);
    return Object.keys(record ?? {}).length === 0;
  });
  expect(incomplete.filter((field) => !readElsewhere.includes(field))).toEqual([]);
});
