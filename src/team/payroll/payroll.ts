import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import type { Employee, HrData, PayrollMonth, PayrollRow } from "../../core/records/staff.ts";
import { isUnpayable, round2, sumBy, typedAmount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember } from "../../core/values/remember.ts";
import { countAttendance } from "../staff/attendance.ts";
import { departmentOf } from "../staff/staff.ts";

export type PayrollFigure = "b" | "al" | "oh" | "or" | "dd" | "ad";

export interface PayrollLine {
  basic: number;
  al: number;
  ot: number;
  dd: number;
  ad: number;
  /** The only one that can lie below zero. */
  net: number;
}

export const noRow: PayrollRow = {};

/** What the basic is read from: typed for the month, else paid in it, else the salary. */
const basicText = ({ salary }: Employee, { b, px }: PayrollRow) =>
  b || px?.b || (salary === undefined ? "" : String(salary));

/** As its field shows it: emptied by hand it stays empty. */
export const shownBasic = (employee: Employee, row: PayrollRow) =>
  row.b ?? basicText(employee, row);

/** A text that is no plain number counts as 0; `unreadableFigures` keeps it from being paid. */
export function computePayrollLine(employee: Employee, row: PayrollRow = noRow): PayrollLine {
  const amount = (text = "") => Math.max(0, typedAmount(text));
  const basic = amount(basicText(employee, row));
  const [al, dd, ad] = [amount(row.al), amount(row.dd), amount(row.ad)];
  const ot = round2(amount(row.oh) * amount(row.or));
  return { basic, al, ot, dd, ad, net: round2(basic + al + ot - dd - ad) };
}

const typedFigures = ["al", "oh", "or", "dd", "ad"] as const;

export function unreadableFigures(employee: Employee, row: PayrollRow): PayrollFigure[] {
  return [
    ...(isUnpayable(basicText(employee, row)) ? (["b"] as const) : []),
    ...typedFigures.filter((figure) => isUnpayable(row[figure] ?? "")),
  ];
}

export interface AbsenceCut {
  days: number;
  /** As it is written into the deductions. */
  amount: string;
}

/** Basic by thirty for each absent day: what the owner may deduct. Nothing without absence. */
export function absenceCut(
  hr: HrData,
  { id }: Employee,
  { basic }: PayrollLine,
  ym: string,
): AbsenceCut | undefined {
  const days = countAttendance(hr, id, "غ", ym);
  if (days === 0 || basic === 0) return undefined;
  return { days, amount: String(round2((basic / 30) * days)) };
}

// Two devices that pay one month write the same entry: its id is made from the employee and the month.
export const salaryKind = "sal";
export const salaryKey = (employeeId: string, ym: string) => `${employeeId}-${ym}`;
const salaryEntry = new RegExp(`^${salaryKind}-(?:\\d+-)?(.+-\\d{4}-\\d\\d)$`);

const boxSalaries = remember((box: CashBox) => {
  const salaries = new Map<string, CashEntry[]>();
  for (const entry of box.e) {
    const key = entry.id.startsWith(salaryKind) && salaryEntry.exec(entry.id)?.[1];
    if (key) salaries.set(key, [...(salaries.get(key) ?? []), entry]);
  }
  return salaries;
});

/**
 * The entries that paid an employee's month, in whichever box they lie: also without a mark, as after restoring an older
 * backup, and by the mark alone where an older version wrote them.
 */
export const salariesPaid = (
  boxes: readonly CashBox[],
  employeeId: string,
  ym: string,
  { px }: PayrollRow,
): CashEntry[] =>
  boxes.flatMap((box) => {
    const found = boxSalaries(box).get(salaryKey(employeeId, ym)) ?? [];
    const marked = px && findRecord(box.e, px.eid);
    return marked && !found.includes(marked) ? [...found, marked] : found;
  });

export const allDepartments = "__all";
export const noDepartment = "__none";

/** Of all employees, in their order. */
export const departments = ({ emps }: HrData) => [
  ...new Set(emps.map(departmentOf).filter(Boolean)),
];

/** `dept` is a name, `allDepartments` or `noDepartment`. */
export const isInDepartment = (employee: Employee, dept: string) =>
  dept === allDepartments || departmentOf(employee) === (dept === noDepartment ? "" : dept);

export interface PayrollEntry {
  employee: Employee;
  row: PayrollRow;
  line: PayrollLine;
  unreadable: PayrollFigure[];
  /** What went out of the boxes for this month; undefined while nothing did. */
  paid: number | undefined;
  /** Marked as paid, but no box holds the money's way out. */
  isLost: boolean;
}

export interface PayrollQuestion {
  ym: string;
  dept: string;
}

/** Everybody of a month. Who was stopped stays where he has figures or was paid. */
export function payrollEntries(
  hr: HrData,
  months: readonly PayrollMonth[],
  boxes: readonly CashBox[],
  { ym, dept }: PayrollQuestion,
): PayrollEntry[] {
  const rows = months.find((month) => month.ym === ym)?.r ?? {};
  return hr.emps.flatMap((employee) => {
    if (!isInDepartment(employee, dept)) return [];
    const row = rows[employee.id] ?? noRow;
    const entries = salariesPaid(boxes, employee.id, ym, row);
    if (employee.off && row === noRow && entries.length === 0) return [];
    return {
      employee,
      row,
      line: computePayrollLine(employee, row),
      unreadable: unreadableFigures(employee, row),
      paid: entries.length > 0 ? round2(sumBy(entries, ({ out }) => out)) : undefined,
      isLost: row.px !== undefined && entries.length === 0,
    };
  });
}

const isOpen = ({ paid, isLost }: PayrollEntry) => paid === undefined && !isLost;

export const postableEntries = (entries: readonly PayrollEntry[]) =>
  entries.filter((entry) => isOpen(entry) && entry.line.net > 0 && entry.unreadable.length === 0);

/** Who is left out of paying until a figure is mended. */
export const unreadableEntries = (entries: readonly PayrollEntry[]) =>
  entries.filter((entry) => isOpen(entry) && entry.unreadable.length > 0);

export const payrollColumns = ["basic", "al", "ot", "dd", "ad", "net"] as const;

export function payrollTotals(entries: readonly PayrollEntry[]): PayrollLine {
  const sum = { basic: 0, al: 0, ot: 0, dd: 0, ad: 0, net: 0 };
  for (const { line } of entries)
    for (const column of payrollColumns) sum[column] = round2(sum[column] + line[column]);
  return sum;
}

const mostMonths = 120;

/** The months with an employee's row changed. A month begins with its first change, and stands first. */
export function changePayrollRow(
  months: PayrollMonth[],
  ym: string,
  employeeId: string,
  change: (row: PayrollRow) => PayrollRow,
): PayrollMonth[] {
  const month = months.find((other) => other.ym === ym);
  const r = { ...month?.r, [employeeId]: change(month?.r[employeeId] ?? noRow) };
  return month
    ? months.map((other) => (other === month ? { ...month, r } : other))
    : [{ ym, r }, ...months].slice(0, mostMonths);
}
