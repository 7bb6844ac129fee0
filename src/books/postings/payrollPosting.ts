import type { CashEntry } from "../../core/records/cash.ts";
import { formatMoney, round2, sumBy } from "../../core/values/numbers.ts";
import { salaryCategory } from "../../core/values/vocabulary.ts";
import {
  changePayrollRow,
  payrollEntries,
  type PayrollQuestion,
  postableEntries,
  salariesPaid,
  salaryKey,
  salaryKind,
} from "../../team/payroll/payroll.ts";
import { monthLabel } from "../../team/staff/staff.ts";
import type { Books } from "../storeList.ts";
import { binned } from "./binned.ts";
import { addCashEntry, cashBoxFor, removeCashEntries } from "./cashEntries.ts";
import { dayWithYear, type Moment, type Posting, refuse } from "./posting.ts";
import { settledId } from "./settledLines.ts";

export interface PayrollEvent extends PayrollQuestion {
  boxId: string;
  /** What the user was asked about and said yes to. */
  total: number;
}

/** A salary counts as paid while its box lies in the recycle bin: it comes back with the box. */
export const boxesWithBinned = ({ cash, bin }: Pick<Books, "cash" | "bin">) => [
  ...cash,
  ...binned(bin, "cash").map(({ b }) => b),
];

/** Pays the open nets of a month out of a box, each as an expense, and marks their rows. */
export function postPayroll(books: Books, event: PayrollEvent, moment: Moment): Posting {
  const { ym, boxId, total } = event;
  const box = cashBoxFor(books.cash, boxId, "EGP");
  if (typeof box === "string") return refuse(box);
  const open = postableEntries(
    payrollEntries(books.staff, books.payroll, boxesWithBinned(books), event),
  );
  if (open.length === 0) return refuse("كل المرتبات اتسجلت أو مفيش صافي");
  const sum = round2(sumBy(open, ({ line }) => line.net));
  if (sum !== total) return refuse("المرتبات اتغيرت بعد ما فتحت السؤال. راجع الإجمالي وأكد تاني.");

  let { cash, payroll } = books;
  for (const { employee, line } of open) {
    const id = settledId(books, salaryKind, salaryKey(employee.id, ym));
    const entry: CashEntry = {
      id,
      // 5/3, as the expenses beside it.
      d: dayWithYear(id, moment.now).replace("/0", "/"),
      t: `مرتب ${employee.name} ${monthLabel(ym)}`,
      inn: 0,
      out: line.net,
      cat: salaryCategory,
    };
    cash = addCashEntry(cash, box.id, entry);
    const px = { box: box.id, eid: id, at: moment.now.getTime(), b: String(line.basic) };
    payroll = changePayrollRow(payroll, ym, employee.id, (row) => ({ ...row, px }));
  }
  return {
    ok: true,
    changes: { cash, payroll },
    message: `اتسجل ${open.length} مرتب في ${box.name} بإجمالي ${formatMoney(sum)} ج (تصنيف مرتبات وعمال).`,
  };
}

/** Takes a salary back out of whichever box holds it, and its mark away. */
export function undoPayrollPosting(
  books: Books,
  { ym, employeeId }: { ym: string; employeeId: string },
): Posting {
  const row = books.payroll.find((month) => month.ym === ym)?.r[employeeId] ?? {};
  const entries = salariesPaid(boxesWithBinned(books), employeeId, ym, row);
  const { px, ...figures } = row;
  if (!px && entries.length === 0) return { ok: true, changes: {} };
  // An entry that was deleted by itself lies in the bin: brought back later, it would pay a second time.
  const ids = [...entries.map(({ id }) => id), ...(px ? [px.eid] : [])];
  return {
    ok: true,
    changes: {
      ...removeCashEntries(books, ids),
      ...(px && { payroll: changePayrollRow(books.payroll, ym, employeeId, () => figures) }),
    },
    message: "اتلغى تسجيل المرتب من الخزينة.",
  };
}
