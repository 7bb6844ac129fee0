import { balances } from "./kinds/balances.ts";
import { cashMovement } from "./kinds/cashMovement.ts";
import { consolidated } from "./kinds/consolidated.ts";
import { dealProfits } from "./kinds/dealProfits.ts";
import { debtsByAge } from "./kinds/debtsByAge.ts";
import { expenses } from "./kinds/expenses.ts";
import { itemMargin } from "./kinds/itemMargin.ts";
import { periodSummary } from "./kinds/periodSummary.ts";
import { profitAndLoss } from "./kinds/profitAndLoss.ts";
import { reliability } from "./kinds/reliability.ts";
import { stockValue } from "./kinds/stockValue.ts";
import {
  type BuiltReport,
  incompleteNote,
  openFrame,
  type ReportBuilder,
  type ReportData,
} from "./reportFrame.ts";

const builders = new Map<string, ReportBuilder>([
  ["period", periodSummary],
  ["pl", profitAndLoss],
  ["profit", dealProfits],
  ["margin", itemMargin],
  ["bal", balances],
  ["cons", consolidated],
  ["cash", cashMovement],
  ["stock", stockValue],
  ["age", debtsByAge],
  ["rely", reliability],
  ["exp", expenses],
]);

/** A report of the books between two typed dates, "" for an open end. An unknown kind tells the expenses. */
export function buildReport(
  kind: string,
  from: string,
  to: string,
  data: ReportData,
  now = new Date(),
): BuiltReport {
  const build = builders.get(kind) ?? expenses;
  const report = build(openFrame(from, to, data, now), data);
  return data.isIncomplete ? { ...report, notes: [incompleteNote, ...report.notes] } : report;
}
