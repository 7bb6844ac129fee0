import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { type FakeHost, fakeHost } from "../../../test/fakeHosts.ts";
import { openSite, whatsAppLink, writeEmail } from "./contactLinks.ts";
import { callDriveBridge, driveErrorText, hasDriveBridge } from "./driveBridge.ts";
import { hasAndroidSave, hasDesktopSave } from "./host.ts";
import { nativeCallbacks, nextVoiceReply } from "./nativeCallbacks.ts";
import { openExternal } from "./openExternal.ts";

const hosts: FakeHost[] = [];
const start = (...options: Parameters<typeof fakeHost>) => {
  const host = fakeHost(...options);
  hosts.push(host);
  return host;
};

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  hosts.splice(0).forEach(({ remove }) => remove());
  vi.useRealTimers();
});

test("a plain browser has no host, and says so at once", async () => {
  expect([hasDriveBridge(), hasAndroidSave(), hasDesktopSave()]).toEqual([false, false, false]);
  expect(await callDriveBridge("get")).toEqual({ ok: false, err: "unsupported" });
});

test("the desktop's drive goes before the phone's", async () => {
  const phone = start({ kind: "android", answers: { status: { ok: true } } });
  const desktop = start({ kind: "desktop", answers: { status: { ok: true, signed: true } } });
  const reply = callDriveBridge("status");
  await vi.runAllTimersAsync();
  expect(await reply).toEqual({ ok: true, signed: true });
  expect([phone.calls.length, desktop.calls[0]!.slice(0, 3)]).toEqual([
    0,
    ["tabrixDrive", "status", "{}"],
  ]);
});

test("answers find their own call in any order; a second one falls away", async () => {
  const host = start({ kind: "android" });
  const replies = [callDriveBridge("get", { cid: "c" }), callDriveBridge("status")];
  const [get, status] = host.calls.map((call) => String(call.at(-1)));
  host.reply(status!, { ok: true, email: "a@b.c" });
  host.reply(get!, { ok: true, found: false });
  host.reply(get!, { ok: true, found: true });
  host.reply("cb-unknown", {});
  expect(await Promise.all(replies)).toEqual([
    { ok: true, found: false },
    { ok: true, email: "a@b.c" },
  ]);
  expect(nativeCallbacks.size).toBe(0);
});

const fail = () => {
  throw new Error("gone");
};
test.each([
  { kind: "android", what: "a broken answer", answer: "{", err: "bad_reply" },
  { kind: "android", what: "an empty answer", answer: "null", err: "bad_reply" },
  { kind: "android", what: "a failing call", answer: fail, err: "bridge" },
  {
    kind: "desktop",
    what: "a call that fails later",
    answer: () => Promise.reject(new Error()),
    err: "bridge",
  },
  { kind: "desktop", what: "silence", answer: undefined, err: "timeout" },
] as const)("$what is the failure $err", async ({ kind, answer, err }) => {
  const host = start({ kind, answers: kind === "desktop" && answer ? {} : { get: answer } });
  if (kind === "desktop" && answer) (globalThis as { tabrixDrive?: unknown }).tabrixDrive = answer;
  const reply = callDriveBridge("get");
  await vi.advanceTimersByTimeAsync(120_000);
  expect(await reply).toEqual({ ok: false, err });
  for (const call of host.calls) host.reply(call.at(-1) as string, { ok: true });
});

test("a sign-in leaves its user ten minutes", async () => {
  const host = start({ kind: "android" });
  const reply = callDriveBridge("signin");
  await vi.advanceTimersByTimeAsync(500_000);
  host.reply(String(host.calls[0]!.at(-1)), { ok: true, signed: true });
  expect(await reply).toEqual({ ok: true, signed: true });
});

test.each([
  ["denied", "ما تمش تسجيل الدخول."],
  ["drive_403_x", "جوجل رفض الوصول للمساحة. اتأكد إن Google Drive API متفعل في المشروع."],
  ["x", "تعذرت المزامنة (x)."],
  ["toString", "تعذرت المزامنة (toString)."],
])("the error %s in words", (code, text) => expect(driveErrorText(code)).toBe(text));

test("the newest voice listener gets one answer", async () => {
  const host = start({ kind: "android", answers: { voice: "خمسة كيلو" } });
  const heard = vi.fn<(text: string) => void>();
  nextVoiceReply(() => heard("old"));
  nextVoiceReply(heard);
  (globalThis as { tabrixAndroid?: { voice: (language: string) => void } }).tabrixAndroid!.voice(
    "ar-EG",
  );
  await vi.runAllTimersAsync();
  expect(heard.mock.calls).toEqual([["خمسة كيلو"]]);
  expect(host.calls).toEqual([["voice", "ar-EG"]]);
});

test.each([
  { what: "the phone's own way", answers: {}, opened: 0 },
  { what: "a window when the phone fails", answers: { openLink: fail }, opened: 1 },
  { what: "a window without the phone's function", answers: { openLink: null }, opened: 1 },
])("a link takes $what", ({ answers, opened }) => {
  const open = vi.fn<typeof window.open>();
  vi.stubGlobal("window", { open });
  start({ kind: "android", answers });
  openExternal("https://wa.me/201000000000");
  expect(open).toHaveBeenCalledTimes(opened);
  vi.unstubAllGlobals();
});

test("a name cut in the middle of an emoji still makes an address", () => {
  const cut = "سيد 😀".slice(0, -1);
  expect(whatsAppLink("01000000000", `${cut} 😀`)).toBe(
    `https://wa.me/201000000000?text=${encodeURIComponent("سيد  😀")}`,
  );
});

test.each([
  ["www.gulfood.com", "https://www.gulfood.com/"],
  [" http://x.com/a?b=1 ", "http://x.com/a?b=1"],
  ["x.com:8080", "https://x.com:8080/"],
  ["javascript:alert(1)", undefined],
  ["data:text/html,x", undefined],
  ["مفيش موقع", undefined],
])("the site %s opens %s", (site, address) => {
  const open = vi.fn<typeof window.open>();
  vi.stubGlobal("window", { open });
  openSite(site);
  expect(open.mock.calls[0]?.[0]).toBe(address);
  vi.unstubAllGlobals();
});

test("an address cannot add lines of its own to an e-mail", () => {
  const open = vi.fn<typeof window.open>();
  vi.stubGlobal("window", { open });
  writeEmail("a@x.com?bcc=b@x.com", "سعر & كمية", "أ\nب");
  const url = new URL(String(open.mock.calls[0]?.[0]));
  expect(url.pathname).toBe("a@x.com%3Fbcc%3Db@x.com");
  expect([...url.searchParams]).toEqual([
    ["subject", "سعر & كمية"],
    ["body", "أ\nب"],
  ]);
  vi.unstubAllGlobals();
});
