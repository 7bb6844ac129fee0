import type { PlannerTask } from "../../core/records/dailyTools.ts";
import { addDaysIso, weekStartIso } from "../../core/values/isoDates.ts";

export interface TaskForm {
  t: string;
  /** Undefined until it is touched: then it is today. */
  d: string | undefined;
  tm: string;
  ap: boolean;
}

export const emptyTaskForm: TaskForm = { t: "", d: undefined, tm: "", ap: false };

export const newTask = ({ t, d, tm, ap }: TaskForm, id: string, today: string): PlannerTask => ({
  id,
  t: t.trim(),
  d: d || today,
  tm,
  ap,
  dn: 0,
});

/** What is late, what today holds and the coming seven days, each in the order in which it is done. */
export function dayPlan(tasks: readonly PlannerTask[], today: string) {
  const lastDay = addDaysIso(today, 7);
  return {
    late: tasks.filter(({ d, dn }) => d < today && dn === 0).sort(byDay),
    now: tasks.filter(({ d }) => d === today).sort(byTime),
    next: tasks
      .filter(({ d }) => d > today && d <= lastDay)
      .sort((a, b) => byDay(a, b) || byTime(a, b)),
  };
}

/** How much of the week, from Saturday to Friday, is done. */
export function weekReport(tasks: readonly PlannerTask[], today: string) {
  const from = weekStartIso(today);
  const to = addDaysIso(from, 6);
  const week = tasks.filter(({ d }) => d >= from && d <= to);
  const done = week.filter(({ dn }) => dn !== 0).length;
  const percent = week.length > 0 ? Math.round((done / week.length) * 100) : 0;
  return { from, to, all: week.length, done, percent };
}

/** Everything that is open today or since before. */
export const isLeft = (today: string) => (task: PlannerTask) => task.dn === 0 && task.d <= today;

export function moveToTomorrow(tasks: readonly PlannerTask[], today: string): PlannerTask[] {
  const tomorrow = addDaysIso(today, 1);
  const moves = isLeft(today);
  return tasks.map((task) => (moves(task) ? { ...task, d: tomorrow } : task));
}

const compare = (a: string, b: string) => (a === b ? 0 : a < b ? -1 : 1);
const byDay = (a: PlannerTask, b: PlannerTask) => compare(a.d, b.d);
const byTime = (a: PlannerTask, b: PlannerTask) => compare(a.tm || "99:99", b.tm || "99:99");
