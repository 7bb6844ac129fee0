import { execFileSync, spawnSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";

import { expect, test } from "vitest";

import { entry, party } from "../../test/builders.ts";
import { toExcelXml } from "../core/paper/excelXml.ts";
import { reportSheet } from "../core/paper/reportSheet.ts";
import { reportToCsv } from "../core/paper/reportTexts.ts";
import { defaultSettings } from "../core/records/settings.ts";
import { packScope } from "./accountant/pack.ts";
import { packSheet } from "./accountant/packPapers.ts";
import { buildReport } from "./buildReport.ts";

const hasOffice = spawnSync("soffice", ["--version"]).status === 0;
const now = new Date(2026, 6, 10);

test.skipIf(!hasOffice)(
  "a spreadsheet program adds up the sums of every file",
  () => {
    const folder = mkdtempSync(join(tmpdir(), "reports-"));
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
    try {
      writeFileSync(join(folder, "report.xls"), toExcelXml(report.title, reportSheet(report)));
      writeFileSync(
        join(folder, "pack.xls"),
        toExcelXml("حزمة", packSheet({ data, scope, notes: [], gaps: [] })),
      );
      writeFileSync(join(folder, "list.csv"), reportToCsv(report));
      // Texts come back in quotes, numbers without.
      const filter = "csv:Text - txt - csv (StarCalc):44,34,76,1,,0,true,false";
      const files = ["report.xls", "pack.xls", "list.csv"].map((file) => join(folder, file));
      const options = ["--headless", "--convert-to", filter, "--outdir", join(folder, "out")];
      const profile = `-env:UserInstallation=file://${folder}/profile`;
      execFileSync("soffice", [profile, ...options, ...files], { stdio: "ignore" });
      const sumOf = (file: string, column: number) =>
        readFileSync(join(folder, "out", file), "utf8")
          .split("\n")
          .filter((line) => line.startsWith('"Ali"'))
          .map((line) => line.split(",")[column]!)
          .reduce((sum, cell) => sum + Number(cell), 0);
      expect(sumOf("report.csv", 3)).toBe(1_125_479.75);
      expect(sumOf("list.csv", 3)).toBe(1_125_479.75);
      // The trial balance, the opening lines of the ledgers and their entries.
      expect(sumOf("pack.csv", 5)).toBe(2 * 1_125_479.75);
    } finally {
      rmSync(folder, { recursive: true, force: true });
    }
  },
  120_000,
);
