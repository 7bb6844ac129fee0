import { expect, test } from "vitest";

import { hasOffice, openInOffice } from "../../../test/officeProgram.ts";
import { toCsv } from "./csv.ts";
import { toExcelXml, xmlEscape } from "./excelXml.ts";
import type { ReportModel } from "./reportModel.ts";
import { reportToCsv, reportToTabText } from "./reportTexts.ts";

test("a workbook is written to the letter", () => {
  const rows = [["م", 1], [], [2.5, "أ & ب"]];
  const namespace = "urn:schemas-microsoft-com:office:spreadsheet";
  expect(toExcelXml("كشف حساب", rows)).toBe(
    `<?xml version="1.0" encoding="UTF-8"?>\n<?mso-application progid="Excel.Sheet"?>\n` +
      `<Workbook xmlns="${namespace}" xmlns:ss="${namespace}">` +
      '<Worksheet ss:Name="كشف حساب" ss:RightToLeft="1"><Table>' +
      '<Row><Cell><Data ss:Type="String">م</Data></Cell><Cell><Data ss:Type="Number">1</Data></Cell></Row><Row></Row>' +
      '<Row><Cell><Data ss:Type="Number">2.5</Data></Cell><Cell><Data ss:Type="String">أ &amp; ب</Data></Cell></Row>' +
      "</Table></Worksheet></Workbook>",
  );
});

test.each([
  ["س".repeat(40), "س".repeat(30)],
  ["", "Sheet1"],
  ["\u0001", "Sheet1"],
  ["[:]", "   "],
  ['1/2 "<أ>"', "1 2 &quot;&lt;أ&gt;&quot;"],
])("a sheet called %j gets the name %j", (name, written) =>
  expect(toExcelXml(name, [])).toContain(`ss:Name="${written}"`),
);

test.each([
  ['<b> & "', '&lt;b&gt; &amp; "'],
  ["a\u0000\u000b\ufffe\tb\n", "a\tb\n"],
  ["\ud83d نص \ud83d\ude00", " نص \ud83d\ude00"],
])("%j is safe inside XML", (text, escaped) => expect(xmlEscape(text)).toBe(escaped));

test.each([
  { cells: ['a"b', 5], line: '"a""b","5"' },
  { cells: [Number.NaN, -0.25], line: '"","-0.25"' },
  { cells: ["=1+1", "@SUM(A1)", "+cmd|x", "-2+3"], line: `"'=1+1","'@SUM(A1)","'+cmd|x","'-2+3"` },
  {
    cells: ["-1,250.5", "+20 100 123", "- 500", "-", "a=b"],
    line: '"-1,250.5","+20 100 123","- 500","-","a=b"',
  },
])("the CSV line $line runs no formula", ({ cells, line }) =>
  expect(toCsv([cells])).toBe(`\ufeff${line}`),
);

const report: ReportModel = {
  title: "تقرير",
  sub: "مارس",
  secs: [{ h: "العملاء", head: ["الاسم", "الرصيد"], rows: [() => ["=علي", "5"]], foot: ["", "5"] }],
  notes: ["ملحوظة"],
};

test("a report keeps its lines in both texts; notes only go into the file", () => {
  expect(reportToCsv(report)).toBe(
    '\ufeff"تقرير"\r\n"مارس"\r\n\r\n"العملاء"\r\n"الاسم","الرصيد"\r\n"\'=علي","5"\r\n"","5"\r\n\r\n"ملحوظة"',
  );
  expect(reportToTabText(report)).toBe("تقرير\nمارس\n\nالعملاء\nالاسم\tالرصيد\n'=علي\t5\n\t5\n");
  const { secs } = report;
  const bare = { ...report, secs: [{ ...secs[0]!, foot: undefined }], notes: [] };
  expect(reportToCsv(bare).endsWith(`"'=علي","5"\r\n`)).toBe(true);
});

test("a tab inside a name starts no formula in the next cell", () => {
  const secs = [{ h: "", head: [], rows: [() => ["علي\t=1+1"]] }];
  expect(reportToTabText({ ...report, secs })).toContain("علي\t'=1+1");
});

test.skipIf(!hasOffice)(
  "a spreadsheet program reads workbook and CSV as they were meant",
  () => {
    const rows = [
      ["الاسم", "الرصيد"],
      ['شركة "النور" <أ & ب>\u0001', 1126480.25],
      ["=1+1", Number.NaN],
      [],
      ["سطر\nتاني", -0.5],
    ];
    const files = { "book.xls": toExcelXml("كشف/حساب", rows), "list.csv": toCsv(rows) };
    const [book, list] = openInOffice(files, { write: "44,34,76" });
    const name = '"شركة ""النور"" <أ & ب>"';
    expect(book).toEqual(["الاسم,الرصيد", `${name},1126480.25`, "=1+1,", ",", '"سطر', 'تاني",-0.5']);
    expect(list!.join("\n")).toContain("'=1+1,");
    expect(list!.join("\n")).toContain(",1126480.25\n");
  },
  300_000,
);
