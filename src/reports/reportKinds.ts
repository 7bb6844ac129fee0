import { balances, readBalances } from "./kinds/balances.ts";
import { cashMovement } from "./kinds/cashMovement.ts";
import { consolidated } from "./kinds/consolidated.ts";
import { dealProfits } from "./kinds/dealProfits.ts";
import { debtsByAge, readAges } from "./kinds/debtsByAge.ts";
import { expenses } from "./kinds/expenses.ts";
import { itemMargin, readCosts } from "./kinds/itemMargin.ts";
import { periodSummary, readAccounts } from "./kinds/periodSummary.ts";
import { profitAndLoss } from "./kinds/profitAndLoss.ts";
import { readPayments, reliability } from "./kinds/reliability.ts";
import { stockValue } from "./kinds/stockValue.ts";
import type { ReportBuilder, ReportReading } from "./reportFrame.ts";

interface KindRow {
  label: string;
  build: ReportBuilder;
  /** What takes long the first time, where that is more than a moment in a big shop. */
  read?: ReportReading;
  /** It tells what happened between two days, how things stood on a day, or how they stand today. */
  time: "period" | "day" | "today";
}

const rows = {
  period: {
    label: "تقرير مالي للفترة (كل العملات)",
    build: periodSummary,
    read: readAccounts,
    time: "period",
  },
  pl: { label: "الأرباح والخسائر", build: profitAndLoss, time: "period" },
  profit: { label: "الربحية (صفقة/عميل/صنف)", build: dealProfits, time: "period" },
  margin: { label: "ربح الأصناف من الفواتير", build: itemMargin, read: readCosts, time: "period" },
  bal: { label: "أرصدة العملاء والموردين", build: balances, read: readBalances, time: "day" },
  cons: { label: "حسابات مجمعة (لكل عملة)", build: consolidated, time: "day" },
  cash: { label: "حركة الخزينة", build: cashMovement, time: "period" },
  stock: { label: "المخزون والنقص", build: stockValue, time: "today" },
  age: { label: "أعمار الديون", build: debtsByAge, read: readAges, time: "today" },
  rely: { label: "التزام العملاء بالسداد", build: reliability, read: readPayments, time: "today" },
  exp: { label: "المصاريف", build: expenses, time: "period" },
} satisfies Record<string, KindRow>;

export type ReportKind = keyof typeof rows;

/** Every report, in the order in which they are offered. */
export const reportKinds: Readonly<Record<ReportKind, KindRow>> = rows;
