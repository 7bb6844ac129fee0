import { toCsv, withoutFormula } from "./csv.ts";
import { type ReportModel, writtenRows } from "./reportModel.ts";
import { sectionLines } from "./reportSheet.ts";

export const reportToCsv = ({ title, sub, secs, notes }: ReportModel) =>
  toCsv([[title], [sub], [], ...secs.flatMap(sectionLines), ...notes.map((note) => [note])]);

/** For the clipboard, to paste into a spreadsheet; without the notes. */
export const reportToTabText = ({ title, sub, secs }: ReportModel) =>
  [
    [title],
    [sub],
    [],
    ...secs.flatMap((section) => [
      [section.h],
      section.head,
      ...writtenRows(section),
      ...(section.foot ? [section.foot] : []),
      [],
    ]),
  ]
    .map((cells) => cells.map(pastedText).join("\t"))
    .join("\n");

// After a tab or a line break inside a text the next cell begins.
const pastedText = (text: string) =>
  text
    .split(/(?<=[\t\r\n])/)
    .map(withoutFormula)
    .join("");
