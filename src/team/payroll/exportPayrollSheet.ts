import { appDisplayName } from "../../core/appInfo.ts";
import { companyLine } from "../../core/forms/company.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import type { PayrollEntry, PayrollQuestion } from "./payroll.ts";
import { payrollHeads, payrollSheetRows, payrollTitle } from "./payrollSheetRows.ts";

/** Answers as the outlets do. */
// No phrases: a file keeps one name in both languages.
export const exportPayrollSheet = (entries: readonly PayrollEntry[], question: PayrollQuestion) =>
  shareExcel(`كشف-مرتبات-${question.ym}.xls`, `مرتبات ${question.ym}`, [
    [appDisplayName],
    ...(companyLine() ? [[companyLine()]] : []),
    [payrollTitle(question)],
    [],
    payrollHeads,
    ...payrollSheetRows(entries, question).map(({ cells }) => cells),
    [],
    ["من إعداد: ____________", "", "", "", "اعتماد المدير: ____________"],
  ]);
