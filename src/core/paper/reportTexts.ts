import { toCsv, withoutFormula } from "./csv.ts";
import type { ReportModel } from "./reportModel.ts";

export const reportToCsv = (report: ReportModel) =>
  toCsv([...reportRows(report), ...report.notes.map((note) => [note])]);

/** For the clipboard, to paste into a spreadsheet; without the notes. */
export const reportToTabText = (report: ReportModel) =>
  reportRows(report)
    .map((cells) => cells.map(pastedText).join("\t"))
    .join("\n");

const reportRows = ({ title, sub, secs }: ReportModel): string[][] => [
  [title],
  [sub],
  [],
  ...secs.flatMap(({ h, head, rows, foot }) => [[h], head, ...rows, ...(foot ? [foot] : []), []]),
];

// After a tab or a line break inside a text the next cell begins.
const pastedText = (text: string) =>
  text
    .split(/(?<=[\t\r\n])/)
    .map(withoutFormula)
    .join("");
