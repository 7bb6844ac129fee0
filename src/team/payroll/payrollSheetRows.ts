import { groupBy } from "../../core/values/groupBy.ts";
import { departmentOf, monthLabel, noDepartmentText } from "../staff/staff.ts";
import {
  allDepartments,
  noDepartment,
  payrollColumns,
  type PayrollEntry,
  type PayrollQuestion,
  payrollTotals,
} from "./payroll.ts";

export const payrollHeads = [
  "م",
  "الاسم",
  "الوظيفة",
  "القسم",
  "الأساسي",
  "بدلات",
  "إضافي",
  "خصومات",
  "سلف",
  "الصافي",
  "التوقيع",
] as const;

export interface SheetRow {
  kind: "employee" | "part" | "all";
  /** The department whose sum it is, "" for those without one. */
  part?: string;
  cells: (string | number)[];
}

/** The month as it is printed: a block for each department with its sum, then the sum of all. */
export function payrollSheetRows(
  entries: readonly PayrollEntry[],
  { dept }: PayrollQuestion,
): SheetRow[] {
  const sums = (list: readonly PayrollEntry[]) => {
    const totals = payrollTotals(list);
    return payrollColumns.map((column) => totals[column]);
  };
  const total = (title: string, list: readonly PayrollEntry[]) => ({
    cells: ["", title, "", "", ...sums(list), ""],
  });
  const groups = groupBy(entries, ({ employee }) => departmentOf(employee));
  const hasParts = dept === allDepartments && [...groups.keys()].some(Boolean);
  const others = groups.get("");
  groups.delete("");
  const parts = hasParts
    ? [...groups, ...(others ? [["", others] as const] : [])]
    : [["", entries] as const];
  let no = 0;
  return [
    ...parts.flatMap(([name, list]) => [
      ...list.map(({ employee, line }): SheetRow => {
        const { name: who, job = "", dept: own = "" } = employee;
        const figures = payrollColumns.map((column) => line[column]);
        return { kind: "employee", cells: [++no, who, job, own, ...figures, ""] };
      }),
      ...(hasParts
        ? [
            {
              kind: "part" as const,
              part: name,
              ...total(`إجمالي ${name || noDepartmentText}`, list),
            },
          ]
        : []),
    ]),
    { kind: "all", ...total("الإجمالي", entries) },
  ];
}

export function payrollTitle({ ym, dept }: PayrollQuestion): string {
  const part = dept === noDepartment ? noDepartmentText : dept;
  return `كشف مرتبات ${monthLabel(ym)}${dept === allDepartments ? "" : ` · ${part}`}`;
}
