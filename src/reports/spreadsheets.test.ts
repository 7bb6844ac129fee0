import { expect, test } from "vitest";

import { entry, party } from "../../test/builders.ts";
import { hasOffice, openInOffice } from "../../test/officeProgram.ts";
import { toExcelXml } from "../core/paper/excelXml.ts";
import { reportSheet } from "../core/paper/reportSheet.ts";
import { reportToCsv } from "../core/paper/reportTexts.ts";
import { defaultSettings } from "../core/records/settings.ts";
import { packScope } from "./accountant/pack.ts";
import { packSheet } from "./accountant/packPapers.ts";
import { buildReport } from "./buildReport.ts";

const now = new Date(2026, 6, 10);

test.skipIf(!hasOffice)(
  "a spreadsheet program adds up the sums of every file",
  () => {
    const parties = [1_126_480.25, -1000.5].map((balance, i) =>
      party({
        id: `c-${i}`,
        name: "Ali",
        ph: "01012345678",
        e: [entry({ d: "1/7/2026", db: Math.max(balance, 0), cr: Math.max(-balance, 0) })],
      }),
    );
    const books = { parties, inv: [], cash: [], docs: [] };
    const report = buildReport("cons", "", "", { ...books, deals: [], ships: [], rate: null }, now);
    const scope = packScope("2026-07-01", "2026-07-10", "EGP", now);
    const data = { ...books, chqs: [], co: defaultSettings.co, acts: [] };
    const lines = openInOffice({
      "report.xls": toExcelXml(report.title, reportSheet(report)),
      "pack.xls": toExcelXml("حزمة", packSheet({ data, scope, notes: [], gaps: [] })),
      "list.csv": reportToCsv(report),
    });
    const sumOf = (file: number, column: number) =>
      lines[file]!.filter((line) => line.startsWith('"Ali"'))
        .map((line) => line.split(",")[column]!)
        .reduce((sum, cell) => sum + Number(cell), 0);
    expect(sumOf(0, 3)).toBe(1_125_479.75);
    expect(sumOf(2, 3)).toBe(1_125_479.75);
    // The trial balance, the opening lines of the ledgers and their entries.
    expect(sumOf(1, 5)).toBe(2 * 1_125_479.75);
  },
  120_000,
);
