/*
 * Checks how announcements get from the feed to the cache: signature, choice of the latest,
 * storing, and what happens when the feed fails. `releaseMaker` gives real signed announcements,
 * `feedOf` serves them as the answer of `fetch`, and `texts` takes the place of the browser's
 * storage. The main line drawn is between a feed that was read and holds nothing valid, which
 * clears the cache, and one that couldn't be read, which returns "off" and leaves it.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { releaseMaker } from "../../../test/releases.ts";
import { appBuild } from "../../core/appInfo.ts";
import {
  checkForRelease,
  downloadAddress,
  newerRelease,
  readCachedRelease,
  verifyReleaseOp,
} from "./releaseCheck.ts";

/**
 * One key for the whole file; each further call of `releaseMaker` makes a maker whose signatures
 * this key refuses.
 */
const maker = await releaseMaker();
const source = { feed: "https://feed.example/ops.json", key: maker.key };
const texts = new Map<string, string>();

beforeEach(() => {
  texts.clear();
  vi.stubGlobal("localStorage", {
    // A missing key gives null, as in the real storage, not undefined.
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => texts.set(key, text),
    removeItem: (key: string) => texts.delete(key),
  });
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
/**
 * Builds a new response for each call, because a response body can be read only once.
 */
const feedOf = (...ops: unknown[]) =>
  vi.stubGlobal("fetch", () => Promise.resolve(Response.json({ ops })));

test("only the maker's signature over the very text makes an announcement", async () => {
  const signed = await maker.announce();
  expect(await verifyReleaseOp(signed, maker.key)).toEqual({
    ver: "9.0.1",
    vc: 900,
    ts: 1000,
    n: "جديد",
    u: "",
  });
  const stranger = await releaseMaker();
  // Each entry differs from a valid announcement in one respect. Those made with `maker.announce`
  // are signed correctly and fall by their content alone, such as `vc` as the text "900".
  const refused = {
    "one letter changed": { ...signed, o: signed.o.replace("9.0.1", "9.0.2") },
    "another key": await stranger.announce(),
    "another announcement's signature": { o: signed.o, s: (await maker.announce({ vc: 901 })).s },
    "a signature cut short": { ...signed, s: signed.s.slice(0, -4) },
    "no signature": { o: signed.o },
    "a broken signature": { ...signed, s: "%" },
    "another kind of payload": await maker.announce({ id: "usr" }),
    "a later form": await maker.announce({ v: 2 }),
    "a build number as text": await maker.announce({ vc: "900" }),
    nothing: null,
  };
  // The name goes into the comparison so that a failure tells which case it was.
  for (const [what, operation] of Object.entries(refused))
    expect([what, await verifyReleaseOp(operation, maker.key)]).toEqual([what, undefined]);
  for (const key of ["", "{}", "null"])
    expect([key, await verifyReleaseOp(signed, key)]).toEqual([key, undefined]);
  // What it holds besides its version and note stays outside.
  const odd = await verifyReleaseOp(await maker.announce({ n: { x: 1 }, u: 5 }), maker.key);
  expect(odd).toMatchObject({ n: "", u: "" });
});

test("the latest announcement is kept, the first of two at one time, and none without a valid one", async () => {
  // The invalid first entry is passed over. Of the rest, time decides: 5 beats 4 even though the
  // last has build 999, and between the two at 5 the earlier in the list wins.
  feedOf(
    { o: "{}", s: "AA" },
    await maker.announce({ ts: 5, ver: "first" }),
    await maker.announce({ ts: 5, ver: "second" }),
    await maker.announce({ ts: 4, vc: 999 }),
  );
  expect(await checkForRelease(source)).toMatchObject({ ver: "first", ts: 5 });
  expect(readCachedRelease()).toMatchObject({ ver: "first" });
  expect(newerRelease()).toBeDefined();

  // An old announcement that is sent again takes its place, and leads nobody back.
  feedOf(await maker.announce({ vc: appBuild, ver: "old", ts: 1 }));
  // Its `ts` of 1 is below the cached 5 and still replaces it: the cache follows the feed.
  // `newerRelease` stays undefined, as its build equals the running one.
  await checkForRelease(source);
  expect([readCachedRelease()?.ver, newerRelease()]).toEqual(["old", undefined]);

  // The feed can be read, but its only signature is from another maker. That counts as no
  // announcement, so the cache is emptied.
  feedOf(await (await releaseMaker()).announce());
  expect(await checkForRelease(source)).toBeUndefined();
  expect(readCachedRelease()).toBeUndefined();
});

test.each<[string, () => unknown]>([
  ["gone", () => Promise.reject(new Error())],
  ["refused", () => Promise.resolve(new Response("{}", { status: 500 }))],
  ["no JSON", () => Promise.resolve(new Response("<html>"))],
  ["without a list", () => Promise.resolve(Response.json({ ops: {} }))],
  ["silent", () => new Promise(() => {})],
  ["endless", () => Promise.resolve(new Response(new ReadableStream()))],
])("a feed that is %s leaves the known announcement", async (_what, answer) => {
  // Fills the cache with real timers first; only then is the feed broken and the clock taken over.
  feedOf(await maker.announce());
  await checkForRelease(source);
  vi.useFakeTimers();
  vi.stubGlobal("fetch", answer);
  // Not awaited yet: the silent and the endless feed never finish by themselves, so the clock has
  // to move on first. The check must have given up within these 9 seconds.
  const check = checkForRelease(source);
  await vi.advanceTimersByTimeAsync(9000);
  expect(await check).toBe("off");
  expect(readCachedRelease()?.ver).toBe("9.0.1");
});

test("where no signature can be checked nothing is asked and nothing forgotten", async () => {
  feedOf(await maker.announce());
  await checkForRelease(source);
  const ask = vi.fn<typeof fetch>();
  vi.stubGlobal("fetch", ask);
  expect(await checkForRelease()).toBe("off"); // a build without a feed
  vi.stubGlobal("crypto", {}); // a page over plain http
  expect(await checkForRelease(source)).toBe("off");
  // Zero calls shows that both checks stopped before the network.
  expect([ask.mock.calls.length, readCachedRelease()?.ver]).toEqual([0, "9.0.1"]);
});

test("a damaged record tells of no release", () => {
  // Broken JSON, JSON that is no record, and a record whose `vc` is text instead of a number.
  for (const text of ["{", "null", "[]", '{"ver":"9","vc":"900","ts":1}']) {
    texts.set("acct.rel.v1", text);
    expect([text, readCachedRelease()]).toEqual([text, undefined]);
  }
});

// Only a full https address passes; others give an empty text, on which `ReleaseCard` leaves out
// its download button.
test.each([
  ["https://x.example/a.apk", "https://x.example/a.apk"],
  ["http://x.example/a.apk", ""],
  ["javascript:alert(1)", ""],
  ["x.example/a.apk", ""],
  ["", ""],
])("the download address %s leads to %j", (u, address) =>
  expect(downloadAddress({ u })).toBe(address),
);
