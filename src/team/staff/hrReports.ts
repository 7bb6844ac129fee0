import { isEnglishUi } from "../../core/language/language.ts";
import type { Cell } from "../../core/paper/csv.ts";
import type { AttendanceCode, Employee, HrData, PayrollMonth } from "../../core/records/staff.ts";
import { sumByCurrency } from "../../core/values/currencies.ts";
import { formatSigned, sumBy } from "../../core/values/numbers.ts";
import { computePayrollLine } from "../payroll/payroll.ts";
import { attendanceCodes, countAttendance, markedDays } from "./attendance.ts";
import {
  activeEmployees,
  employeeName,
  hrRequestKinds,
  hrRequestStates,
  inclusiveDays,
  labelOf,
  leaveOf,
  monthLabel,
  newestRequests,
  peopleByDepartment,
} from "./staff.ts";

export interface HrReportTable {
  title: string;
  head: string[];
  /** A number is an amount; counts, dates and names are texts. */
  rows: Cell[][];
  foot?: string;
}

interface HrReport {
  label: string;
  /** Follows the shown month, or its year. */
  isTimed?: boolean;
  table: (hr: HrData, pay: readonly PayrollMonth[], ym: string) => HrReportTable;
}

const yearOf = (ym: string) => ym.slice(0, 4);

/** Who has this mark in the month, how often, and on which days. */
const markReport =
  (code: AttendanceCode, title: string, count: string): HrReport["table"] =>
  (hr, _, ym) => ({
    title: `${title} ${monthLabel(ym)}`,
    head: ["الموظف", count, "الأيام"],
    rows: activeEmployees(hr).flatMap(({ id, name }) => {
      const days = markedDays(hr, id, code, ym).map((day) => day.slice(-2));
      return days.length > 0
        ? [[name, String(days.length), days.join(isEnglishUi ? ", " : "، ")]]
        : [];
    }),
  });

export const hrReports = {
  emp: {
    label: "قائمة الموظفين",
    table: (hr) => ({
      title: "قائمة الموظفين",
      head: ["الاسم", "الوظيفة", "القسم", "الحالة", "المرتب الأساسي", "العملة"],
      rows: hr.emps.map(({ name, job, dept, off, salary, cur }) => [
        name,
        job || "-",
        dept || "-",
        off ? "موقوف" : "شغال",
        salary ?? "-",
        cur,
      ]),
      foot: `العدد: ${hr.emps.length} (شغال ${activeEmployees(hr).length})`,
    }),
  },
  att: {
    label: "كشف الحضور",
    isTimed: true,
    table: (hr, _, ym) => ({
      title: `كشف الحضور ${monthLabel(ym)}`,
      head: ["الموظف", "حضور", "غياب", "إجازة", "تأخير"],
      rows: activeEmployees(hr).map(({ id, name }) => [
        name,
        ...attendanceCodes.map(({ value }) => String(countAttendance(hr, id, value, ym))),
      ]),
    }),
  },
  abs: {
    label: "الغياب",
    isTimed: true,
    table: markReport("غ", "كشف الغياب", "عدد أيام الغياب"),
  },
  late: {
    label: "التأخير",
    isTimed: true,
    table: markReport("ت", "كشف التأخير", "عدد مرات التأخير"),
  },
  lv: {
    label: "الإجازات",
    isTimed: true,
    table: (hr, _, ym) => {
      const year = yearOf(ym);
      const taken = (hr.req ?? [])
        .filter(
          ({ st, k, from }) => st === "a" && (k === "lv" || k === "sk") && from.startsWith(year),
        )
        .sort((a, b) => (a.from < b.from ? -1 : Number(a.from > b.from)));
      const total = sumBy(taken, ({ from, to }) => inclusiveDays(from, to));
      return {
        title: `الإجازات الموافق عليها ${year}`,
        head: ["الموظف", "النوع", "من", "إلى", "الأيام"],
        rows: taken.map(({ eid, k, from, to }) => [
          employeeName(hr, eid),
          labelOf(hrRequestKinds, k),
          from,
          to,
          String(inclusiveDays(from, to)),
        ]),
        foot: `مجموع أيام الإجازة الموافق عليها (لسنة ${year}): ${total}. رصيد الإجازات المستحق مش محسوب لأنه محتاج لائحة الشركة.`,
      };
    },
  },
  rq: {
    label: "الطلبات والسلف",
    table: (hr) => {
      const all = newestRequests(hr);
      const counts = hrRequestStates.map(
        ({ value, label }) => `${label} ${all.filter(({ st }) => st === value).length}`,
      );
      return {
        title: "كل الطلبات",
        head: ["الموظف", "النوع", "من", "إلى", "الحالة", "ملاحظة"],
        rows: all.map(({ eid, k, from, to, st, note }) => [
          employeeName(hr, eid),
          labelOf(hrRequestKinds, k),
          from,
          to,
          labelOf(hrRequestStates, st),
          note || "-",
        ]),
        foot: counts.join(" · "),
      };
    },
  },
  dp: {
    label: "الموظفين لكل قسم",
    table: (hr) => ({
      title: "عدد الموظفين لكل قسم",
      head: ["القسم", "العدد"],
      rows: peopleByDepartment(hr).map(({ name, count }) => [name, String(count)]),
      foot: `الإجمالي: ${activeEmployees(hr).length}`,
    }),
  },
  lb: {
    label: "رصيد الإجازات",
    isTimed: true,
    table: (hr, _, ym) => ({
      title: `رصيد الإجازات ${yearOf(ym)}`,
      head: ["الموظف", "الرصيد السنوي", "اتاخد (موافق عليه)", "المتبقي", "مرضي", "في الانتظار"],
      rows: activeEmployees(hr).map((employee) => {
        const { taken, left = "—", sick, pending } = leaveOf(hr, employee, yearOf(ym));
        const balance = employee.lvb ?? "مش مكتوب";
        return [employee.name, ...[balance, taken, left, sick, pending].map(String)];
      }),
      foot: "الرصيد السنوي بتكتبه إنت في ملف الموظف. مفيش رقم جاهز.",
    }),
  },
  fl: {
    label: "ملفات الموظفين",
    table: (hr) => ({
      title: "ملفات الموظفين",
      head: [
        "الاسم",
        "الوظيفة",
        "القسم",
        "التليفون",
        "الرقم القومي",
        "تاريخ التعيين",
        "الوردية",
        "المرتب",
        "ملاحظات",
      ],
      rows: hr.emps.map(({ name, job, dept, ph, nid, hire, sh1, sh2, salary, nt }) =>
        [name, job, dept, ph, nid, hire, sh1 && sh2 && `${sh1} - ${sh2}`, salary, nt].map((cell) =>
          String(cell ?? ""),
        ),
      ),
    }),
  },
  pay: { label: "المرتبات (شهر)", isTimed: true, table: salaryReport },
} satisfies Record<string, HrReport>;

export type HrReportKey = keyof typeof hrReports;

export const hrReportOf = (key: HrReportKey): HrReport => hrReports[key];

function salaryReport(hr: HrData, pay: readonly PayrollMonth[], ym: string): HrReportTable {
  const month = pay.find((other) => other.ym === ym);
  const rowOf = ({ id }: Employee) => month?.r[id] ?? {};
  const lines = activeEmployees(hr).map((employee) => ({
    employee,
    row: rowOf(employee),
    line: computePayrollLine(employee, rowOf(employee)),
  }));
  const nets = sumByCurrency(lines, ({ employee, line }) => ({
    cur: employee.cur,
    amount: line.net,
  }));
  const remark = month ? "" : " (مفيش أرقام متسجلة للشهر ده، الأساسي من ملف الموظف)";
  return {
    title: `المرتبات ${monthLabel(ym)}`,
    head: [
      "الموظف",
      "القسم",
      "الأساسي",
      "بدلات",
      "ساعات إضافي",
      "قيمة الإضافي",
      "خصومات",
      "سلف",
      "الصافي",
      "العملة",
    ],
    rows: lines.map(({ employee: { name, dept, cur }, row, line }) => [
      name,
      dept || "-",
      line.basic,
      line.al,
      row.oh || "-",
      line.ot,
      line.dd,
      line.ad,
      line.net,
      cur,
    ]),
    foot: [...nets].map(([cur, net]) => `صافي ${cur}: ${formatSigned(net)}`).join(" · ") + remark,
  };
}

/** A text of digits leaves as a number; a phone, a national id and a date stay what they are. */
export const exportedCell = (cell: Cell): Cell =>
  typeof cell === "string" && cell.length < 10 && /^-?(?!0\d)\d+(?:\.\d+)?$/.test(cell)
    ? Number(cell)
    : cell;
