import { expect, test } from "vitest";

import { type ZipPart, zipFile } from "../../../test/workbookFiles.ts";
import ledgerAddress from "./fixtures/ledger.xlsx?url";
import { readXlsx } from "./readXlsx.ts";

const workbookPart = (sheets: string, settings = "") => ({
  name: "xl/workbook.xml",
  data: `<workbook xmlns="http://schemas.openxmlformats.org/spreadsheetml/2006/main"
    xmlns:r="http://schemas.openxmlformats.org/officeDocument/2006/relationships">${settings}<sheets>${sheets}</sheets></workbook>`,
});
const sheetPart = (rows: string, number = 1) => ({
  name: `xl/worksheets/sheet${number}.xml`,
  data: `<worksheet><sheetData>${rows}</sheetData></worksheet>`,
});
const oneSheet = workbookPart('<sheet name="A" r:id="rId1"/>');

async function readRows(rows: string, ...parts: ZipPart[]) {
  const [sheet] = await readXlsx(await zipFile([oneSheet, sheetPart(rows), ...parts]));
  return sheet?.rows;
}

test("reads a workbook that a spreadsheet program saved", async () => {
  const file = await (await fetch(ledgerAddress)).arrayBuffer();
  const [ledger, items] = await readXlsx(new Uint8Array(file));
  expect(ledger).toEqual({
    name: "كشف",
    rows: [
      ["التاريخ", "البيان", "مدين", "دائن", "الرصيد"],
      ["46086", "فاتورة رقم 12", "1250.75", "", "1250.75"],
      ["5/3", 'دفعة <نقدي> & "كاش"', "", "0.3", "متبقي!"],
      ["1", "مُحمّد أحمد-علي", "-5", "1000000000", "123.45"],
    ],
  });
  expect(items?.rows).toHaveLength(130);
});

test.each([
  {
    title: "a reference names the column, a cell without one follows the cell before",
    rows: '<row><c><v>1</v></c><c/><c><v></v></c><c><v>4</v></c><c r="AB7"><v>28</v></c></row>',
    cells: ["1", "", "", "4", ...Array<string>(23).fill(""), "28"],
  },
  {
    title: "a column beyond the limit is left out",
    rows: '<row><c r="A1"><v>1</v></c><c r="BXZ1"><v>2</v></c></row>',
    cells: ["1"],
  },
  {
    title: "runs of a text are joined without its reading aids",
    rows: '<row><c t="inlineStr"><is><r><t>عليه </t></r><r><t>5 &lt; 6&#x110000;</t></r><rPh sb="0"><t>no</t></rPh></is></c></row>',
    cells: ["عليه 5 < 6&#x110000;"],
  },
  {
    title: "prefixed elements and a text result",
    rows: '<x:row r="1"><x:c r="B1" t="str"><x:f>1</x:f><x:v>&#1593;</x:v></x:c></x:row>',
    cells: ["", "ع"],
  },
])("$title", async ({ rows, cells }) => {
  expect(await readRows(`${rows}<row r="9"/><row r="10"><c r="A10"/></row>`)).toEqual([cells]);
});

test.each([
  { title: "a formula without its result", rows: "<row><c><f>1+1</f><v></v></c></row>" },
  { title: "no empty text", rows: '<row><c t="str"><f>""</f><v></v></c></row>', isSure: true },
])("$title speaks against a sheet", async ({ rows, isSure = false }) => {
  const [sheet] = await readXlsx(await zipFile([oneSheet, sheetPart(rows)]));
  expect(sheet?.doubt === undefined).toBe(isSure);
});

test("finds the parts by their relationships, stored or packed, behind a comment", async () => {
  const relationships = `<Relationships><Relationship Id="rId1" Target="/xl/other.xml"/>
    <Relationship Id="rId2" Target="worksheets/gone.xml"/></Relationships>`;
  const file = await zipFile(
    [
      workbookPart(
        '<sheet r:id="rId1"/><sheet name="Gone" r:id="rId2"/><sheet name="C" r:id="none"/>',
        '<workbookPr date1904="true"/>',
      ),
      { name: "xl/_rels/workbook.xml.rels", data: relationships },
      { name: "xl/other.xml", data: "<row><c><v>1</v></c></row>", isStored: true },
      sheetPart("<row><c t='s'><v>1</v></c><c t='s'><v>7</v></c></row>", 3),
      { name: "xl/sharedStrings.xml", data: "<sst><si/><si><t>له</t></si></sst>" },
    ],
    "a comment of the writer",
  );
  expect(await readXlsx(file)).toEqual([
    { name: "ورقة 1", rows: [["1"]], date1904: true },
    { name: "C", rows: [["له"]], date1904: true },
  ]);
});

test("a workbook part that is no XML gives no sheets", async () => {
  const broken = { name: "xl/workbook.xml", data: "<workbook><sheet" };
  expect(await readXlsx(await zipFile([broken, sheetPart("<row><c><v>1</v></c></row>")]))).toEqual(
    [],
  );
});

test("a zip file of another program is no workbook", async () => {
  const type = "application/vnd.oasis.opendocument.spreadsheet";
  const file = await zipFile([
    { name: "mimetype", data: type, isStored: true },
    { name: "content.xml", data: "<table:table-row/>" },
  ]);
  await expect(readXlsx(file)).rejects.toThrow("type");
});

test("what is no zip file, or a cut one, is refused", async () => {
  const file = await zipFile([oneSheet, sheetPart("<row><c><v>1</v></c></row>")]);
  await expect(readXlsx(new Uint8Array(10))).rejects.toThrow("zip");
  await expect(readXlsx(file.slice(0, -30))).rejects.toThrow("zip");
  file.fill(0xff, 40, 60);
  await expect(readXlsx(file)).rejects.toThrow(Error);
});

test("a file of a few kilobytes that unpacks to more than a phone holds is refused", async () => {
  const bomb = await zipFile([{ name: "xl/workbook.xml", data: new Uint8Array(21_000_000) }]);
  expect(bomb.length).toBeLessThan(30_000);
  await expect(readXlsx(bomb)).rejects.toThrow("zip");
});

test("cells that share a text longer than any cell hold its beginning", async () => {
  const strings = {
    name: "xl/sharedStrings.xml",
    data: `<sst><si><t>${"ن".repeat(1_000_000)}</t></si></sst>`,
  };
  const file = await zipFile([oneSheet, strings, sheetPart('<row><c t="s"><v>0</v></c></row>')]);
  expect((await readXlsx(file))[0]?.rows[0]?.[0]).toHaveLength(32_767);
});

test("hundreds of thousands of rows without an end, or with one far cell each, take a moment", async () => {
  expect(await readRows("<row>".repeat(300_000))).toEqual([]);
  const rows = await readRows('<row><c r="BXY1"><v>1</v></c></row>'.repeat(100_000));
  expect(rows?.length).toBeLessThan(10_100);
});
