/*
 * Checks how tasks are split into late, today and coming, how open ones move on and how a week is
 * counted. Tasks are built through the same function that the planner uses, and then single fields
 * are replaced. The fixed day lies just before a change of the clock, where adding 24 hours
 * instead of a calendar day could go wrong.
 */
import { expect, test } from "vitest";

import type { PlannerTask } from "../../core/records/dailyTools.ts";
import { dayPlan, emptyTaskForm, isLeft, moveToTomorrow, newTask, weekReport } from "./planner.ts";

// A Thursday; in Egypt the clock goes forward at the midnight after it.
const today = "2026-04-23";
const task = (d: string, t = "", fields: Partial<PlannerTask> = {}): PlannerTask => ({
  ...newTask({ ...emptyTaskForm, t, d }, `${d} ${t}`, today),
  ...fields,
});
const titles = (tasks: PlannerTask[]) => tasks.map(({ t }) => t);

test("a day shows what is late, today by the hour and the coming week", () => {
  const plan = dayPlan(
    [
      task("2026-04-22", "امبارح"),
      task("2026-04-22", "خلص امبارح", { dn: 1 }),
      task("2026-04-20", "الاتنين"),
      task(today, "من غير ساعة"),
      task(today, "بعد الضهر", { tm: "14:30" }),
      task(today, "الصبح", { tm: "09:00", dn: 1 }),
      task("2026-04-30", "بعد أسبوع"),
      task("2026-05-01", "بعده بيوم"),
      task("2026-04-24", "بكرة"),
    ],
    today,
  );
  // Yesterday's finished task is missing: late holds open tasks only, the oldest first.
  expect(titles(plan.late)).toEqual(["الاتنين", "امبارح"]);
  // Today keeps its finished task, and the one without an hour comes last.
  expect(titles(plan.now)).toEqual(["الصبح", "بعد الضهر", "من غير ساعة"]);
  // The seventh day after today, 30 April, still belongs to the plan; 1 May does not.
  expect(titles(plan.next)).toEqual(["بكرة", "بعد أسبوع"]);
});

test("what is left moves to tomorrow, over a change of the clock too", () => {
  const tasks = [
    task("2026-04-01"),
    task("2026-04-22"),
    task(today),
    task(today, "", { dn: 5 }),
    task("2026-04-30"),
  ];
  expect(tasks.filter(isLeft(today))).toHaveLength(3);
  expect(moveToTomorrow(tasks, today).map(({ d }) => d)).toEqual([
    "2026-04-24",
    "2026-04-24",
    "2026-04-24",
    today,
    "2026-04-30",
  ]);
});

test.each([
  { day: "2026-04-25", from: "2026-04-25", to: "2026-05-01" }, // a Saturday
  { day: "2026-05-01", from: "2026-04-25", to: "2026-05-01" }, // its Friday
])("the week of $day", ({ day, from, to }) => {
  // The values of dn are 0, 1 and 2, and anything but 0 counts as done: 2 of 3 is 67 percent.
  const tasks = [from, to, from].map((d, i) => task(d, String(i), { dn: i }));
  expect(weekReport(tasks, day)).toEqual({ from, to, all: 3, done: 2, percent: 67 });
  expect(weekReport([], day)).toMatchObject({ all: 0, percent: 0 });
});

test.each([undefined, ""])("a day left at %j is today", (d) =>
  expect(newTask({ ...emptyTaskForm, t: " الكهربا ", d }, "tk-1", today)).toMatchObject({
    t: "الكهربا",
    d: today,
  }),
);
