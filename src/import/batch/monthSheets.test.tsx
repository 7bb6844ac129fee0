import { expect, test } from "vitest";

import { zipFile } from "../../../test/workbookFiles.ts";
import { startBatchRead } from "./batchRun.ts";
import { buildPreviewGroups } from "./previewGroups.ts";

const settings = { key: { k: "", m: "" }, usesAi: false, kind: "auto" } as const;
const each = { mode: "each", name: "", target: "new" } as const;
const accounts = { parties: [], boxes: [], items: [], business: "" };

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

const rent = [headings, "|رصيد سابق|||300", "1/3/2026|إيجار|300||600", "1/3/2026|سداد||300|300"];
const paidRent = (day: number) => [
  headings,
  "|رصيد سابق|||300",
  `${day}/3/2026|إيجار وسداد|300|300|300`,
];
const owedRent = (before: number) => [
  headings,
  `|رصيد سابق|||${before}`,
  `1/3/2026|إيجار|300||${before + 300}`,
];

test.each([
  { names: ["شقة 1", "شقة 2"], sheets: [rent, rent] },
  { names: ["1", "2"], sheets: [rent, rent] },
  { names: ["1", "2"], sheets: [paidRent(1), paidRent(2)] },
  { names: ["1", "2"], sheets: [owedRent(300), owedRent(600)] },
])("the flats $names stay apart though their rents are equal", async ({ names, sheets }) => {
  const readings = await read(Object.fromEntries(names.map((name, i) => [name, sheets[i]!])));
  const groups = buildPreviewGroups(readings, each, accounts, []);
  expect(groups.map(({ name, use }) => [name, use])).toEqual([
    [`هدى - ${names[0]}`, true],
    [`هدى - ${names[1]}`, false],
  ]);
});

test.each([
  ["حساب يناير", "حساب فبراير"],
  ["الأسبوع الأول", "الأسبوع الثاني"],
  ["Sheet1", "Sheet2"],
  ["Table 1", "Table 2"],
])("%s and %s are one account though a day stands on both", async (...names) => {
  const first = [headings, "5/1/2026|فاتورة|500||500", "31/1/2026|دفعة||200|300"];
  const second = [headings, "|رصيد سابق|||300", "31/1/2026|فاتورة|50||350"];
  const readings = await read({ [names[0]!]: first, [names[1]!]: second });
  expect(buildPreviewGroups(readings, each, accounts, [])).toMatchObject([{ rows: [{}, {}, {}] }]);
});

test("the tables of a page are one account though a day is parted between them", async () => {
  const lines = ["5/1/2026|فاتورة|500||500", "31/1/2026|دفعة||200|300"];
  const others = ["31/1/2026|فاتورة|50||350", "1/2/2026|نقل|50||400"];
  const tables = [lines, others].map((part) =>
    [headings, ...part].map((line) => `<tr><td>${line.replaceAll("|", "<td>")}`).join(""),
  );
  const page = new File([`<table>${tables.join("</table><table>")}</table>`], "هدى.html");
  const readings = await startBatchRead([page], settings, () => undefined).readings;
  expect(buildPreviewGroups(readings!, each, accounts, [])).toMatchObject([{ name: "هدى" }]);
});

test("the months of a customer who settled in between are one account", async () => {
  const january = [headings, "5/1/2026|فاتورة|500||500", "9/1/2026|دفعة||500|0"];
  const february = [headings, "2/2/2026|فاتورة|50||50"];
  const readings = await read({ يناير: january, فبراير: february });
  expect(buildPreviewGroups(readings, each, accounts, [])).toMatchObject([{ rows: [{}, {}, {}] }]);
});

const goods = ["الصنف|الكمية", "سكر|5", "صابون|7"];
test.each([
  {
    name: "السنة كلها",
    sums: ["الشهر|وارد|منصرف", "يناير|500|0"],
    part: ["التاريخ|البيان|وارد|منصرف", "5/1/2026|مبيعات|500|"],
  },
  {
    name: "ملخص السنة",
    sums: ["الشهر|وارد|منصرف", "يناير|500|0"],
    part: ["اليوم|البيان|وارد|منصرف", "5/1/2026|مبيعات|500|"],
  },
  { name: "إجمالي المخزن", sums: goods, part: goods.slice(0, 2) },
])("«$name» sums up the other sheets and comes unticked", async ({ name, sums, part }) => {
  const readings = await read({ [name]: sums, بقالة: part });
  expect(buildPreviewGroups(readings, each, accounts, [])).toMatchObject([
    { name: `هدى - ${name}`, use: false },
    { name: "هدى - بقالة", use: true },
  ]);
});

test("sheets of sums without others are no summary", async () => {
  const sums = ["التاريخ|البيان|وارد|منصرف", "5/1/2026|مبيعات|500|"];
  const others = [sums[0]!, "6/1/2026|إيجار||90"];
  const readings = await read({ "إجمالي المبيعات": sums, "إجمالي المصروفات": others });
  expect(buildPreviewGroups(readings, each, accounts, [])).toMatchObject([
    { use: true },
    { use: true },
  ]);
});

test("a sheet whose sums are formulas without results says how to get them", async () => {
  const [reading] = await read({ هدى: [headings, "5/1/2026|فاتورة|=2*250||=C2"] });
  expect(reading?.ok).toBe(false);
  expect(reading?.msg).toContain("افتح الملف في إكسل");
});
