import { expect, test } from "vitest";

import { decodeText } from "./decodeText.ts";
import { readTextSheets } from "./readTextSheets.ts";

test.each([
  { title: "UTF-8 with a mark", bytes: [0xef, 0xbb, 0xbf, 0xd9, 0x84, 0xd9, 0x87] },
  { title: "UTF-16", bytes: [0xff, 0xfe, 0x44, 0x06, 0x47, 0x06] },
  { title: "UTF-16, high byte first", bytes: [0xfe, 0xff, 0x06, 0x44, 0x06, 0x47] },
  { title: "the old Arabic code page", bytes: [0xe1, 0xe5] },
])("decodes $title", ({ bytes }) => {
  expect(decodeText(Uint8Array.from(bytes))).toBe("له");
});

test("lines with separators are one table", async () => {
  const sheets = await readTextSheets('"x","y"\r\n\r\n"a,b"', "كشف");
  expect(sheets).toEqual([{ name: "كشف", rows: [["x", "y"], [""], ["a,b"]] }]);
});

test("blank lines alone are no table", async () => {
  expect(await readTextSheets(' \n"";,\n', "x")).toEqual([]);
});

test("reads the innermost tables of a page and runs nothing in it", async () => {
  const page = `<html><script>document.title = "run"</script><TABLE><tr><td>
    <table><tr><th colspan="2">مدين</th><td> 5
    6 </td></tr><tr><td> </td></tr></table></td></tr></TABLE><table></table>
    <table><tr><td>له<img src="x" onerror="document.title = 'run'"></td></tr></table>`;
  expect(await readTextSheets(page, "كشف")).toEqual([
    { name: "كشف", rows: [["مدين", "", "5 6"]] },
    { name: "جدول 4", rows: [["له"]] },
  ]);
  const merged = `<table><tr><td rowspan="2">5/3</td><td colspan="2" rowspan="2">رز</td><td>5</td></tr>
    <tr><td>7</td></tr></table>`;
  expect((await readTextSheets(merged, "كشف"))[0]?.rows).toEqual([
    ["5/3", "رز", "", "5"],
    ["", "", "", "7"],
  ]);
  expect(document.title).not.toBe("run");
});

const workbook = (rows: string, sheet = '<Worksheet ss:Name="A &amp; B">') =>
  `<?xml version="1.0"?><Workbook xmlns:ss="urn:schemas-microsoft-com:office:spreadsheet">${sheet}<Table>${rows}</Table></Worksheet></Workbook>`;

test.each([
  {
    title: "places and merged cells",
    row: '<Cell ss:MergeAcross="2"><Data ss:Type="String">a</Data></Cell><Cell ss:Index="6"><Data ss:Type="Number">1</Data></Cell><Cell/>',
    cells: ["a", "", "", "", "", "1", ""],
  },
  {
    title: "dates as day, month and year",
    row: '<Cell><Data ss:Type="DateTime">2024-03-05T00:00:00.000</Data></Cell><Cell><Data ss:Type="String">2024-03-05</Data></Cell>',
    cells: ["5/3/2024", "2024-03-05"],
  },
  {
    title: "formatted text under a prefix",
    row: '<Cell><ss:Data ss:Type="String"><B>عليه</B> &lt;5&gt;</ss:Data></Cell>',
    cells: ["عليه <5>"],
  },
])("reads an XML workbook: $title", async ({ row, cells }) => {
  const text = workbook(`<Row ss:Height="12">${row}</Row><Row/><Row><Cell/></Row>`);
  expect(await readTextSheets(text, "x")).toEqual([{ name: "A & B", rows: [cells] }]);
});

test("an empty XML workbook is not read again as lines, a huge broken one takes a moment", async () => {
  expect(await readTextSheets(workbook("<Row><Cell/></Row>"), "x")).toEqual([]);
  expect(await readTextSheets(workbook("<Row><Cell><Data>".repeat(100_000)), "x")).toEqual([]);
});
