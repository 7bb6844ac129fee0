/** A report as tables of texts, ready for every outlet. */
export interface ReportModel {
  title: string;
  /** The period, or what else the title leaves open. */
  sub: string;
  secs: ReportSection[];
  notes: string[];
}

export interface ReportSection {
  h: string;
  head: string[];
  rows: ReportRow[];
  /** Totals under the rows. */
  foot?: string[] | undefined;
  /** Shares of the columns in the width; without them the outlet chooses. */
  w?: number[] | undefined;
  /** What each column holds; without it all are texts. */
  cols?: readonly ReportColumn[] | undefined;
  /** The key figure under which the screen draws a full bar; without it no row has one. */
  full?: number | undefined;
}

/** Writes the texts of a row. A big shop's report has 20,000 of them, and a screen shows fifty. */
export type ReportRow = () => string[];

/** The texts of all rows, for what leaves the program. */
export const writtenRows = ({ rows }: Pick<ReportSection, "rows">): string[][] =>
  rows.map((write) => write());

/**
 * The user's own name for something; a text such as a phone or a date; a word of ours, which "tag" sets off and "side"
 * puts beside the key figure; a sum, of which the first "key" that a line fills is the one to read first.
 */
export type ReportColumn = "name" | "text" | "word" | "tag" | "side" | "sum" | "key";

export const isSumColumn = (column: ReportColumn | undefined) =>
  column === "sum" || column === "key";
