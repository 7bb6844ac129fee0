import { type BuiltReport, incompleteNote, openFrame, type ReportData } from "./reportFrame.ts";
import { type ReportKind, reportKinds } from "./reportKinds.ts";

/** A report of the books between two typed dates, "" for an open end. An unknown kind tells the expenses. */
export function buildReport(
  kind: string,
  from: string,
  to: string,
  data: ReportData,
  now = new Date(),
): BuiltReport {
  const { build } = reportKinds[isReport(kind) ? kind : "exp"];
  const report = build(openFrame(from, to, data, now), data);
  return data.isIncomplete ? { ...report, notes: [incompleteNote, ...report.notes] } : report;
}

const isReport = (kind: string): kind is ReportKind => Object.hasOwn(reportKinds, kind);
