/*
 * Runs the updater against a fake host that gives prepared answers, and compares what the user
 * would be told. Timers are faked: a question is started first, the clock is then moved on, and
 * only afterwards is the answer awaited, so silence from the host costs no real time. The kind of
 * updater is detected from the host, so each test's host is removed before the next begins.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { type FakeHost, fakeHost } from "../../../test/fakeHosts.ts";
import { appBuild } from "../../core/appInfo.ts";
import { checkForUpdate, installOnPhone, sendUpdaterCommand, updaterKind } from "./updater.ts";

let host: FakeHost | undefined;
beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  host?.remove();
  host = undefined;
  vi.useRealTimers();
});
/**
 * A desktop check by hand may wait for two silent commands in turn, 120,000 ms each. Moving on
 * 300,000 ms covers both.
 */
async function answerOf<Answer>(question: Promise<Answer>): Promise<Answer> {
  await vi.advanceTimersByTimeAsync(300_000);
  return question;
}

const offline = "مفيش اتصال أو مفيش إصدار موقّع متاح دلوقتي.";
const latest = "إنت على آخر إصدار.";
/**
 * Counted from the running build, so it stays newer when the build number rises.
 */
const newer = `${appBuild + 1}|2.18.0`;

// A desktop version that is ready is offered even if the check itself failed. A newer build
// without "|" gives an empty version and no note.
test.each([
  // A check by hand: the host's answers to "check" and "status", what is ready, what is said.
  ["win", { check: "", status: newer }, { ver: "2.18.0", note: "" }],
  ["win", { check: "err", status: newer }, { ver: "2.18.0", note: "" }],
  ["win", { check: "", status: `${appBuild}|2.17.128` }, { ver: "", note: latest }],
  ["win", { check: "", status: `${appBuild - 1}|2.1` }, { ver: "", note: latest }],
  ["win", { check: "", status: `${appBuild + 1}` }, { ver: "", note: "" }],
  ["win", { check: "err", status: `${appBuild}|` }, { ver: "", note: offline }],
  ["win", {}, { ver: "", note: offline }],
  ["and", { check: "signed 190|2.18.0" }, { ver: "2.18.0", note: "" }],
  ["and", { check: "190" }, { ver: "", note: "" }],
  ["and", { check: "" }, { ver: "", note: latest }],
  ["and", { check: "err" }, { note: offline }],
  ["and", {}, { note: offline }],
] as const)("%s answers %j: %j", async (kind, answers, found) => {
  host = fakeHost({ kind: kind === "win" ? "desktop" : "android", answers });
  expect(updaterKind()).toBe(kind);
  expect(await answerOf(checkForUpdate(kind, true))).toEqual(found);
  // Who did not ask is told of a version only.
  const { note, ...rest } = await answerOf(checkForUpdate(kind, false));
  expect(note ?? "").toBe("");
  // A failed phone check has no version field at all, which differs from "": the view then keeps
  // what it found earlier.
  expect(rest.ver).toBe("ver" in found ? found.ver : undefined);
});

// "toString" exists on every object by inheritance, so this row proves that only the table's own
// keys count as replies.
test.each([
  ["perm", /^اسمح لطبريكسو/],
  ["started", /^اضغط تثبيت/],
  ["none", /^إنت على آخر إصدار/],
  ["err", /^التحديث ما كملش/],
  ["toString", /^التحديث ما كملش/],
])("the phone's installer answers %s", async (install, note) => {
  host = fakeHost({ kind: "android", answers: { install } });
  expect(await answerOf(installOnPhone())).toMatch(note);
});

test("a command that fails is answered at once, and a plain browser has no updater", async () => {
  expect(updaterKind()).toBe("");
  const fail = () => {
    throw new Error("gone");
  };
  host = fakeHost({ kind: "android", answers: { check: fail } });
  // The fake clock isn't moved here, so the "err" can't come from the time limit.
  expect(await sendUpdaterCommand("check")).toBe("err");
});
