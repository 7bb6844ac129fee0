import { expect, test } from "vitest";

import { entry, party } from "../../../test/builders.ts";
import { fakeHost } from "../../../test/fakeHosts.ts";
import type { RestorePoint } from "../../core/records/backup.ts";
import { dayMs } from "../../core/values/dates.ts";
import { areStrangers } from "./areStrangers.ts";
import { noCounts } from "./backupCounts.ts";
import { backupSizeText, checkData, sizeLevel } from "./dataCheck.ts";
import { hasNativeOpen, pickBackupFile } from "./pickBackupFile.ts";
import { trimRestorePoints } from "./restorePoints.ts";
import { formatAge, formatSize, formatStamp } from "./stampTexts.ts";

const now = new Date(2025, 2, 5, 9, 7).getTime();
const minute = 60_000;

test.each([
  [0, "", "لسه ما اتعملتش"],
  [now + minute, "دلوقتي", "05/03/2025 09:08"],
  [now - 59 * minute, "من 59 دقيقة", "05/03/2025 08:08"],
  [now - 60 * minute, "من 1 ساعة", "05/03/2025 08:07"],
  [now - 2 * dayMs, "من 2 يوم", "03/03/2025 09:07"],
])("a copy of %s is %s old", (time, age, stamp) => {
  expect([formatAge(time, now), formatStamp(time)]).toEqual([age, stamp]);
});

test("sizes", () => {
  expect([0, 1536, 2 ** 20 - 1, 2 ** 20].map(formatSize)).toEqual([
    "0.0 KB",
    "1.5 KB",
    "1024.0 KB",
    "1.0 MB",
  ]);
  expect([100, 2000, 3 * 2 ** 20].map(backupSizeText)).toEqual(["1 KB", "2 KB", "3.0 MB"]);
  expect([49_999, 50_000, 149_999, 150_000].map(sizeLevel)).toEqual([0, 1, 1, 2]);
});

test.each([
  ["another shop", "c-seed-1 c-1 c-2", "c-seed-1 c-3", true],
  ["this shop, long ago", "c-2 c-3", "c-1 c-2", false],
  ["this shop, opened on a new phone", "c-seed-1", "c-1 c-2", false],
  ["a shop without accounts", "c-1", "", false],
])("a copy of %s", (_, ours, theirs, expected) => {
  const accounts = (ids: string) => ids.split(" ").map((id) => ({ id }));
  expect(areStrangers(accounts(ours), accounts(theirs))).toBe(expected);
});

const fails = () => {
  throw new Error("gone");
};

test.each([
  ["android", { open: "[]" }, "[]"],
  ["android", { open: "" }, ""],
  ["android", { open: fails }, null],
  ["desktop", { tabrixOpen: "[]" }, "[]"],
  ["desktop", { tabrixOpen: () => Promise.reject(new Error("gone")) }, null],
] as const)("a file opened by %s, which answers %o", async (kind, answers, text) => {
  const host = fakeHost({ kind, answers });
  expect([hasNativeOpen(), await pickBackupFile()]).toEqual([true, text]);
  host.remove();
  expect(hasNativeOpen()).toBe(false);
});

const pointsOf = (kinds: string) =>
  Array.from(kinds, (kind, i): RestorePoint => ({
    id: `${kind}${i}`,
    ts: 0,
    kind: kind === "a" ? "auto" : kind === "p" ? "pre" : "manual",
    label: "",
    sum: "",
    size: 0,
    counts: noCounts,
    bl: 1,
  }));

test.each([
  ["maaa", "m0 a1 a2"],
  ["aaaa", "a0 a1 a2"],
  ["aaa", "a0 a1 a2"],
  ["mpmpmpmpm", "m0 p1 m2 p3 m4 p5 m6 p7"],
  ["", ""],
])("of the points %s stay %s", (kinds, kept) => {
  const ids = trimRestorePoints(pointsOf(kinds)).map(({ id }) => id);
  expect(ids.join(" ")).toBe(kept);
});

test("the data check counts accounts that stand twice and unreadable amounts", () => {
  const sound = party({ e: [entry({ db: 5 })] });
  expect(checkData([sound])).toMatchObject({ ok: true });
  const damaged = party({ e: [entry({ db: "x" as unknown as number }), entry()] });
  expect(checkData([sound, damaged]).text).toBe(
    "⚠ لقينا 1 حساب مكرر و 1 حركة بقيمة غير سليمة من 3 حركة.",
  );
  const { e: _, ...withoutLedger } = sound;
  expect(checkData([withoutLedger as typeof sound]).text).toBe("⚠ تعذر فحص البيانات.");
});
