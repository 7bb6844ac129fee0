import { beforeEach, expect, test } from "vitest";

import { blobStore } from "./blobStore.ts";
import { writeStates } from "./chunkStore.ts";
import { emptyDevice } from "./testWindow.ts";

beforeEach(emptyDevice);

test.each([
  ["the empty text", ""],
  ["one piece", "x".repeat(200_000)],
  ["a sign cut in two by a piece's end", `${"x".repeat(199_999)}😀${"ي".repeat(300_000)}`],
])("%s comes back whole and leaves nothing in memory", async (_, text) => {
  expect(await blobStore.put("acct.bkd.1", text)).toBe(true);
  expect(await blobStore.has("acct.bkd.1")).toBe(true);
  expect((await blobStore.get("acct.bkd.1")) === text).toBe(true);
  expect(await blobStore.del("acct.bkd.1")).toBe(true);
  expect([await blobStore.has("acct.bkd.1"), await blobStore.get("acct.bkd.1")]).toEqual([
    false,
    null,
  ]);
  expect(writeStates).toEqual({});
});
