import { expect, test } from "vitest";

import { zipFile } from "../../../test/workbookFiles.ts";
import { startBatchRead } from "./batchRun.ts";
import { buildPreviewGroups } from "./previewGroups.ts";

const settings = { key: { k: "", m: "" }, usesAi: false, kind: "auto" } as const;
const each = { mode: "each", name: "", target: "new" } as const;
const accounts = { parties: [], boxes: [], business: "" };

const headings = "التاريخ|البيان|مدين|دائن|الرصيد";
const cellPart = (cell: string) =>
  cell.startsWith("=") ? `<c><f>${cell.slice(1)}</f></c>` : `<c t="str"><v>${cell}</v></c>`;

/** Sheets by their names, cells parted by "|". */
async function workbook(sheets: Record<string, string[]>): Promise<File> {
  const names = Object.keys(sheets).map((name) => `<sheet name="${name}"/>`);
  const parts = Object.values(sheets).map((lines, index) => ({
    name: `xl/worksheets/sheet${index + 1}.xml`,
    data: `<worksheet>${lines.map((line) => `<row>${line.split("|").map(cellPart).join("")}</row>`).join("")}</worksheet>`,
  }));
  const list = { name: "xl/workbook.xml", data: `<workbook>${names.join("")}</workbook>` };
  return new File([await zipFile([list, ...parts])], "هدى.xlsx");
}

const read = async (sheets: Record<string, string[]>) =>
  (await startBatchRead([await workbook(sheets)], settings, () => undefined).readings) ?? [];

test("a sheet a month is one account where balance and day go on exactly", async () => {
  const january = [headings, "5/1/2026|فاتورة|500||500", "9/1/2026|دفعة||200|300"];
  const february = [headings, "|رصيد سابق|||300", "2/2/2026|فاتورة|50||350"];
  const march = [headings, "|رصيد سابق|||350", "2/3/2026|فاتورة|50||400"];
  const other = [headings, "|رصيد سابق|||401", "2/4/2026|فاتورة|50||451"];
  const earlier = [headings, "|رصيد سابق|||451", "2/1/2026|فاتورة|50||501"];
  const readings = await read({
    يناير: january,
    فبراير: february,
    مارس: march,
    منى: other,
    نور: earlier,
  });
  const groups = buildPreviewGroups(readings, each, accounts, []);
  expect(groups.map(({ name, rows, use }) => [name, rows.length, use])).toEqual([
    ["هدى", 4, true],
    ["هدى - منى", 1, true],
    ["هدى - نور", 1, true],
  ]);
});

test("a sheet whose sums are formulas without results says how to get them", async () => {
  const [reading] = await read({ هدى: [headings, "5/1/2026|فاتورة|=2*250||=C2"] });
  expect(reading?.ok).toBe(false);
  expect(reading?.msg).toContain("افتح الملف في إكسل");
});
