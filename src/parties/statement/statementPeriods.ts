import type { Branch } from "../../core/records/settings.ts";
import { formatDayMonthYear } from "../../core/values/dates.ts";
import type { Period, StatementFilter } from "./buildStatement.ts";

const openFrom = (year: number, month: number, day = 1): Period => ({
  from: formatDayMonthYear(new Date(year, month, day)),
  to: "",
});

/** The periods asked for most, as seen from today. */
export const statementPeriodPresets: readonly {
  label: string;
  period: (today?: Date) => Period;
}[] = [
  { label: "الكل", period: () => ({ from: "", to: "" }) },
  {
    label: "الشهر ده",
    period: (today = new Date()) => openFrom(today.getFullYear(), today.getMonth()),
  },
  {
    label: "الشهر اللي فات",
    period: (today = new Date()) => ({
      ...openFrom(today.getFullYear(), today.getMonth() - 1),
      to: formatDayMonthYear(new Date(today.getFullYear(), today.getMonth(), 0)),
    }),
  },
  {
    label: "آخر 3 شهور",
    period: (today = new Date()) =>
      openFrom(today.getFullYear(), today.getMonth() - 3, today.getDate()),
  },
  { label: "السنة دي", period: (today = new Date()) => openFrom(today.getFullYear(), 0) },
];

/** The period and branch as the statement names them. */
export function periodText(
  { from, to, branch }: StatementFilter,
  branches: readonly Branch[],
): string {
  const period = from || to ? `الفترة: ${from || "من البداية"} إلى ${to || "اليوم"}` : "كل الحركات";
  if (branch === "all") return period;
  const name =
    branch === "main" ? "الرئيسي" : (branches.find(({ id }) => id === branch)?.name ?? "");
  return `${period} — الفرع: ${name}`;
}
