import { afterEach, expect, test, vi } from "vitest";

import { readLedgerAnswer } from "../aiReading.ts";
import { readSheetRows } from "./readStatement.ts";

afterEach(() => vi.unstubAllGlobals());

const lines = [
  ["5/3/2026", "بضاعة", "1000", ""],
  ["6/3/2026", "دفعة", "", "400"],
];
const headings = ["التاريخ", "البيان", "مدين", "دائن"];

test.each([
  { found: "the headings", rows: [headings, ...lines], read: [1000, -400] },
  { found: "no headings", rows: lines, read: [999] },
])("an AI's answer of one row, where the device found $found", async ({ rows, read }) => {
  const answer = { rows: [{ date: "5/3/2026", description: "بضاعة", debit: 999 }] };
  const parts = [{ text: JSON.stringify(answer) }];
  vi.stubGlobal("fetch", () =>
    Promise.resolve(Response.json({ candidates: [{ content: { parts } }] })),
  );
  const { signal } = new AbortController();
  const reading = await readSheetRows({ name: "", rows }, "", { k: "key", m: "" }, signal);
  expect(reading.rows.map(({ db, cr }) => db - cr)).toEqual(read);
});

test("a closed year that the AI read leaves what is owed, and says so", () => {
  const { rows, notes } = readLedgerAnswer({
    rows: [
      { description: "فاتورة", debit: 500, balance: 500 },
      { description: "رصيد مرحل", credit: 500, balance: 0 },
    ],
  });
  expect(rows).toMatchObject([{ db: 500 }]);
  expect(notes).toContain("رصيد مرحل");
});
