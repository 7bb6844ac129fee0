import type { ReportModel } from "../../core/paper/reportModel.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { formatDayMonthYear } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { agingBucketLabels, oldestAgeLabel } from "../../core/values/vocabulary.ts";
import type { DebtGroup } from "../debtAges.ts";

/** "بالجنيه" */
export const inCurrency = (cur: string) => `بال${currencyName(cur)}`;

/** The ages of all debts, as a report for every outlet. */
export const debtReport = (
  groups: readonly DebtGroup[],
  isSupplierSide: boolean,
  now = new Date(),
): ReportModel => ({
  title: isSupplierSide
    ? "المستحقات المالية: ما علينا للموردين"
    : "المستحقات المالية: ديون العملاء لنا",
  sub: `بتاريخ ${formatDayMonthYear(now)}`,
  secs: groups.map(({ cur, rows, buckets, total }) => ({
    h: `حسابات ${inCurrency(cur)} (${currencySymbol(cur)})`,
    head: [isSupplierSide ? "المورد" : "العميل", ...agingBucketLabels, "الإجمالي", "أقدم بند"],
    rows: rows.map((row) => () => [
      row.party.name,
      ...row.buckets.map((sum) => (sum ? formatMoney(sum) : "-")),
      formatMoney(row.total),
      oldestAgeLabel(row.oldest),
    ]),
    foot: ["الإجمالي", ...buckets.map(formatMoney), formatMoney(total), ""],
    cols: ["name", "sum", "sum", "sum", "sum", "key", "word"],
  })),
  notes: [
    "العمر محسوب من تاريخ الحركة. الدفعات بتسدد أقدم الحركات أول بأول. الحركة بدون تاريخ مفهوم بتتحسب في أكبر عمر.",
    "كل عملة لوحدها، ومفيش تحويل بين العملات.",
  ],
});
