import { expect, test, vi } from "vitest";

import { backupCounts, noCounts } from "./backupCounts.ts";
import { backupFileName, readBackupText, wrapBackup } from "./backupFile.ts";
import { decryptBackup, encryptBackup } from "./encryptBackup.ts";
import { payloadDigest } from "./payloadDigest.ts";

const payload = JSON.stringify({
  v: 7,
  customers: [{ id: "c-1", name: "مخبز السلام", e: [{ id: "e-1", db: 1250 }] }],
  docs: [{}, {}],
});
const counts = { ...noCounts, acc: 1, mov: 1, doc: 2 };
const password = "سر الدفتر";
const refused = { name: "OperationError" };

test("what is encrypted comes back only with the password, each time in another form", async () => {
  const [first, second] = [
    await encryptBackup(payload, password),
    await encryptBackup(payload, password),
  ];
  expect([first.salt.length, first.iv.length]).toEqual([24, 16]);
  expect(first.ct).not.toBe(second.ct);
  expect(await decryptBackup(second, password)).toBe(payload);
  await expect(decryptBackup(first, `${password} `)).rejects.toMatchObject(refused);
  const swapped = (first.ct[40] === "A" ? "B" : "A") + first.ct.slice(41);
  await expect(
    decryptBackup({ ...first, ct: first.ct.slice(0, 40) + swapped }, password),
  ).rejects.toMatchObject(refused);
  const empty = await encryptBackup("", password);
  expect([empty.ct.length, await decryptBackup(empty, password)]).toEqual([24, ""]);
});

// Made by another program with the same rules: files of years ago must still open.
test("a file of an older device opens", async () => {
  const stored = {
    salt: "AAECAwQFBgcICQoLDA0ODw==",
    iv: "AAECAwQFBgcICQoL",
    ct: "8Mxj64Blm3Eyt/Hny5n6+FA3vxUK+3xS",
  };
  expect(await decryptBackup(stored, "secret")).toBe("دفتر");
});

test("a password with Arabic digits opens the file on a keyboard with others", async () =>
  expect(await decryptBackup(await encryptBackup(payload, "١٢٣٤٥٦"), "123456")).toBe(payload));

test.each([
  ["plain", undefined, "data"],
  ["encrypted", password, "enc"],
])("a %s file shows what it holds", async (_, secret, content) => {
  const file = await wrapBackup(payload, counts, secret);
  const fields = Object.keys(JSON.parse(file) as object);
  expect(fields.join(" ")).toBe(`tabrixo fmt ts app counts algo sum size ${content}`);
  const reading = await readBackupText(file, "ملف", secret);
  const preview = { raw: payload, src: "ملف", sumState: "ok", counts, enc: content === "enc" };
  expect(reading).toMatchObject({ ok: true, preview });
});

const wrapped = JSON.parse(await wrapBackup(payload, counts)) as Record<string, unknown>;
const locked = await wrapBackup(payload, counts, password);

test.each([
  ["cut short", JSON.stringify(wrapped).slice(0, -30), "json"],
  ["a picture", "\u0089PNG\r\n", "json"],
  ["empty", "null", "foreign"],
  ["of another program", '{"name":"x","dependencies":{}}', "foreign"],
  ["with one letter changed", JSON.stringify(wrapped).replace("السلام", "السلاح"), "sum"],
  ["whose payload is no text", JSON.stringify({ ...wrapped, data: {} }), "payload"],
  ["whose payload was cut", JSON.stringify({ ...wrapped, data: payload.slice(0, -9) }), "payload"],
  ["with an account without a ledger", '{"v":7,"customers":[{"id":"c-1"}]}', "foreign"],
  ["that waits for its password", locked, "locked", ""],
  ["with a wrong password", locked, "password"],
  ["encrypted, with one letter changed", locked.replace(/.("\}\})$/, "_$1"), "password"],
])("a file %s is refused", async (_, text, reason, typed = "غلط خالص") => {
  expect(await readBackupText(text, "ملف", typed)).toEqual({ ok: false, reason });
});

test.each([
  ["an old list of accounts", '[{"id":"c-1","e":[]}]', "none"],
  ["a text of an older version", '{"v":3,"customers":[{"id":"c-1","e":[]}]}', "none"],
  [
    "a text with nonsense beside its accounts",
    '{"customers":[{"id":"c-1","e":[null]}],"set":null,"urs":[null,7],"inv":"x","docs":null}',
    "none",
  ],
  ["a file of another form number", JSON.stringify({ ...wrapped, fmt: 9, size: 1 }), "ok"],
  ["a seal of another kind", JSON.stringify({ ...wrapped, sum: "fnv:1" }), "ok"],
  ["a file without a seal", JSON.stringify({ ...wrapped, sum: undefined }), "ok"],
])("%s is read", async (_, text, sumState) => {
  expect(await readBackupText(text, "ملف")).toMatchObject({ ok: true, preview: { sumState } });
});

test("a file of 200 MB of something else gets its sentence", async () => {
  const film = "x".repeat(200 * 2 ** 20);
  expect(await readBackupText(film, "ملف")).toEqual({ ok: false, reason: "json" });
});

test("the password has at least six letters", async () => {
  await expect(wrapBackup(payload, counts, "خمسةح")).rejects.toThrow("pw");
  expect(await wrapBackup(payload, counts, "ستة حر")).toContain('"enc"');
});

test("without the platform's digest the published hash stands in", async () => {
  vi.spyOn(crypto.subtle, "digest").mockRejectedValue(new Error("none"));
  expect(await payloadDigest("abc")).toBe("fnv:11f9f91ac18c8d");
  vi.restoreAllMocks();
  expect(await payloadDigest("abc")).toBe(
    "sha256:ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad",
  );
});

test("the file is named after the day, and accounts of an archive count too", () => {
  const justAfterMidnight = new Date(2026, 2, 5, 1);
  expect(backupFileName(true, justAfterMidnight)).toBe("Tabrixo-backup-2026-03-04-enc.json");
  expect(backupCounts('{"customersA":[{"id":"c-1","e":[1,2]}],"inv":{}}')).toEqual({
    ...noCounts,
    acc: 1,
    mov: 2,
  });
});
