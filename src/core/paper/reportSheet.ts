import { appDisplayName } from "../appInfo.ts";
import { companyLine } from "../forms/company.ts";
import type { Cell } from "./csv.ts";
import { isSumColumn, type ReportModel, type ReportSection, writtenRows } from "./reportModel.ts";

/** The report as lines of a spreadsheet, under the name of the business. */
export function reportSheet({ title, sub, secs, notes }: ReportModel): Cell[][] {
  const company = companyLine();
  return [
    [appDisplayName],
    ...(company ? [[company]] : []),
    [title],
    [sub],
    [],
    ...secs.flatMap(sectionLines),
    ...notes.map((note) => [note]),
  ];
}

/** A section with its heading and an empty line after it. Sums are numbers, so that a spreadsheet can add them up. */
export function sectionLines(section: ReportSection): Cell[][] {
  const { h, head, foot, cols = [] } = section;
  const line = (texts: readonly string[]) =>
    texts.map((text, column) => (isSumColumn(cols[column]) ? sumOf(text) : text));
  return [[h], head, ...writtenRows(section).map(line), ...(foot ? [line(foot)] : []), []];
}

/** "-1,250.5 $" as a number; what is no sum stays as it is written: "-", "12.5%". */
function sumOf(text: string): Cell {
  const [, sum] = /^(-?\d[\d,]*(?:\.\d+)?)(?: \S+)?$/.exec(text) ?? [];
  return sum ? Number(sum.replaceAll(",", "")) : text;
}
