/*
 * Runs the outlets against fake hosts and compares both the answer for the user and the calls that
 * reached the host. A test starts a host with chosen answers, calls an outlet and reads `calls`;
 * what the browser itself offers is stubbed through `navigator` and `window`. The activity log is
 * led into `logged`, so its wording can be checked too. Hosts, stubs and log are shared by the
 * file, therefore the hooks set them up and clear them around each test.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { type FakeHost, type FakeHostOptions, fakeHost } from "../../../test/fakeHosts.ts";
import { keepActivityIn } from "../access/activityLog.ts";
import type { ActivityEntry } from "../records/access.ts";
import { bytesToBase64 } from "./base64.ts";
import { printPage, saveFile, sharePdf, shareTextFile } from "./outlets.ts";

let hosts: FakeHost[] = [];
let logged: string[] = [];
const start = (options: FakeHostOptions) => {
  const host = fakeHost(options);
  hosts.push(host);
  return host;
};
/**
 * Gives a function that throws when it is called, not when the table of cases is built.
 */
const fail = (error: unknown) => () => {
  throw error;
};
/**
 * Four bytes give eight Base64 characters, the last two of them padding: the "JVBERg==" expected
 * below.
 */
const pdf = new Uint8Array([37, 80, 68, 70]);

beforeEach(() => {
  vi.stubGlobal("navigator", {}); // a browser that shares nothing
  let entries: ActivityEntry[] = [];
  // The log may hand over a finished list or a function of the old one, so both are taken.
  // `entries` begins empty for each test.
  keepActivityIn({
    set(next) {
      entries = typeof next === "function" ? next(entries) : next;
      logged = entries.map(({ a }) => a);
    },
  });
});
afterEach(() => {
  for (const host of hosts) host.remove();
  hosts = [];
  logged = [];
  vi.unstubAllGlobals();
});

// A path means saved, an empty path means that the user cancelled, and a thrown error is refused.
// `sharePdf` gets as far as the export only because the stubbed browser shares nothing.
test.each([
  {
    path: "/home/a/x.csv",
    tone: "done",
    text: "تم حفظ الملف: /home/a/x.csv",
    pdfText: "تم حفظ ملف PDF: /home/a/x.csv",
  },
  { path: "", tone: "plain", text: "اتلغى الحفظ.", pdfText: "اتلغى الحفظ." },
  { path: fail(new Error()), tone: "refused", text: "تعذر حفظ الملف.", pdfText: "تعذرت المشاركة." },
])("the desktop's answer $path is told", async ({ path, tone, text, pdfText }) => {
  const { calls } = start({ kind: "desktop", answers: { tabrixExport: path } });
  expect(await saveFile("a/b.csv", "text/csv", "نص")).toMatchObject({ tone, text });
  expect(await sharePdf("x.pdf", pdf, "كشف")).toMatchObject({ tone, text: pdfText });
  // Comparing the whole list also proves that each outlet exported once. The slash of "a/b.csv"
  // has become a space, text goes as it is, and a PDF carries the "base64:" prefix.
  expect(calls).toEqual([
    ["tabrixExport", "a b.csv", "نص"],
    ["tabrixExport", "x.pdf", "base64:JVBERg=="],
  ]);
});

test("the phone saves, shares and prints; an older one saves what it cannot share", async () => {
  const phone = start({ kind: "android" });
  expect(await saveFile("../x.txt", "text/plain", "نص")).toMatchObject({ tone: "done", text: "" });
  expect(await shareTextFile("x.csv", "text/csv", "نص")).toMatchObject({ tone: "done", text: "" });
  expect(await sharePdf("x.pdf", pdf, "كشف")).toMatchObject({ tone: "done", text: "" });
  printPage("كشف حساب");
  expect(phone.calls).toEqual([
    ["save", "x.txt", "text/plain", "نص"],
    ["share", "x.csv", "text/csv", "نص"],
    ["share", "x.pdf", "application/pdf;base64", "JVBERg=="],
    ["print", "كشف حساب"],
  ]);
  const print = vi.fn<() => void>();
  // `printPage` looks up `window.print` at the moment it needs it, so a stub set here is the one
  // it finds.
  vi.stubGlobal("window", { print });
  const older = start({ kind: "android", answers: { share: null, print: null } });
  expect(await sharePdf("x.pdf", pdf, "كشف")).toMatchObject({ tone: "done", text: "" });
  printPage("كشف حساب");
  expect(older.calls).toEqual([["save", "x.pdf", "application/pdf;base64", "JVBERg=="]]);
  expect(print).toHaveBeenCalledOnce();
});

test.each([
  { name: "x.csv", mime: "text/csv", text: "نص", shared: "\ufeffنص" },
  { name: "x.csv", mime: "text/csv", text: "\ufeffنص", shared: "\ufeffنص" },
  { name: "x.json", mime: "application/json", text: "{}", shared: "{}" },
])("a shared $mime carries one mark at most, JSON none", async ({ name, mime, text, shared }) => {
  const share = vi.fn<(offer: { files: File[] }) => Promise<void>>();
  vi.stubGlobal("navigator", { share, canShare: () => true });
  expect(await shareTextFile(name, mime, text)).toMatchObject({ tone: "done", text: "" });
  const file = share.mock.calls[0]![0].files[0]!;
  // A decoder drops a leading mark unless told to ignore it. Without `ignoreBOM` the first two
  // cases would fail although the file is right.
  expect(new TextDecoder("utf-8", { ignoreBOM: true }).decode(await file.arrayBuffer())).toBe(
    shared,
  );
});

test.each([
  { what: "a dismissed sheet", error: new DOMException("", "AbortError"), saves: 0 },
  { what: "a refusal of the browser", error: new DOMException("", "NotAllowedError"), saves: 1 },
])("after $what a file is saved $saves times", async ({ error, saves }) => {
  // `canShare` has to agree, or `share` would not be reached. Its error becomes a rejection inside
  // the async `shareInBrowser`.
  vi.stubGlobal("navigator", { share: fail(error), canShare: () => true });
  const { calls } = start({ kind: "desktop", answers: { tabrixExport: "/x" } });
  const answers = [
    await sharePdf("x.pdf", pdf, "كشف"),
    await shareTextFile("x.txt", "text/plain", "نص"),
  ];
  // After "AbortError" the user has decided, so nothing is told and nothing saved. After another
  // error both outlets go on to the desktop's export: two calls, one for each.
  expect(answers.map(({ text }) => text)).toEqual(
    saves ? ["تم حفظ ملف PDF: /x", "تم حفظ الملف: /x"] : ["", ""],
  );
  expect(calls).toHaveLength(2 * saves);
});

test("the log tells backups from other exports, and cannot stop one", async () => {
  start({ kind: "android" });
  // The name decides, in capitals or not: "BACKUP" makes it a backup. A PDF is logged by its title
  // instead of its file name.
  await shareTextFile("My-BACKUP.json", "application/json", "{}");
  await shareTextFile("x.txt", "text/plain", "");
  await sharePdf("x.pdf", pdf, "كشف حساب علي");
  expect(logged).toEqual([
    "نسخة احتياطية: My-BACKUP.json",
    "تصدير ملف: x.txt",
    "تصدير ملف PDF: كشف حساب علي",
  ]);
  // From here on writing to the log throws, and the export must still answer "done".
  keepActivityIn({ set: fail(new Error("full")) });
  expect(await sharePdf("x.pdf", pdf, "كشف")).toMatchObject({ tone: "done", text: "" });
});

test("bytes beyond one slice keep their Base64", () => {
  // The remainder by 251 stays within a byte and does not repeat in step with powers of two, so
  // slices that are swapped or doubled would show. The length leaves two bytes after the last
  // group of three, which tests the padding as well.
  const bytes = Uint8Array.from({ length: 100_001 }, (_, index) => index % 251);
  expect(bytesToBase64(bytes)).toBe(Buffer.from(bytes).toString("base64"));
});
