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
  rows: string[][];
  /** Totals under the rows. */
  foot?: string[] | undefined;
  /** Shares of the columns in the width; without them the outlet chooses. */
  w?: number[] | undefined;
}
