import { expect, test } from "vitest";

import { entry, item, party, stockMove } from "../../../test/builders.ts";
import type { Due } from "../../core/records/due.ts";
import type { Cheque } from "../../core/records/money.ts";
import { piecesText } from "../find/findHit.ts";
import { inOrder, readTaskOrdering } from "./orderTasksWithAi.ts";
import { suggestedTasks, type TaskBooks } from "./suggestedTasks.ts";

/** Early in January: last year's dates without a year lie behind. */
const now = new Date(2026, 0, 10, 12);
const lastYear = (month: number, day: number) => new Date(2025, month - 1, day).getTime();
const entryOf = (month: number, day: number, db: number) =>
  entry({ id: `e-${lastYear(month, day).toString(36)}0000`, d: `${day}/${month}`, db });

const due = (id: string, fields: Partial<Due>): Due => ({
  id,
  party: "c-1",
  dir: "in",
  amt: 300,
  cur: "EGP",
  due: "",
  note: "",
  st: "p",
  ts: lastYear(12, 1),
  ...fields,
});
const cheque = (id: string, fields: Partial<Cheque>): Cheque => ({
  id,
  no: "77",
  dir: "in",
  party: "c-9",
  bank: "",
  amt: 500,
  cur: "USD",
  due: "",
  st: "p",
  note: "",
  d: "",
  ...fields,
});

const nothing: TaskBooks = { parties: [], dues: [], chqs: [], inv: [] };
const told = (books: Partial<TaskBooks>, closed = "") =>
  suggestedTasks({ ...nothing, ...books }, (section) => section !== closed, now).tasks.map(
    ({ id, tier, title, detail }) => `${id} ${tier} ${piecesText(title)} | ${piecesText(detail)}`,
  );

const books: TaskBooks = {
  parties: [
    party({ e: [entryOf(11, 26, 100)] }),
    party({ id: "c-2", name: "منى", e: [entryOf(8, 1, 50)], blk: true }),
    party({ id: "c-3", name: "هدى", e: [entryOf(12, 20, 70)] }),
    party({ id: "c-4", name: "سيد", e: [entryOf(7, 1, 70), entryOf(7, 1, -70)] }),
    party({ id: "c-5", name: "النور", k: "s", e: [entry({ cr: 900 })] }),
  ],
  dues: [
    due("late", { due: "28/12" }),
    due("today", { due: "10/1/2026", dir: "out" }),
    due("soon", { due: "13/1/2026" }),
    due("later", { due: "14/1/2026" }),
    due("unread", { due: "بكرة" }),
  ],
  chqs: [
    cheque("tomorrow", { due: "11/1/2026" }),
    cheque("week", { due: "17/1/2026", dir: "out" }),
    cheque("later", { due: "18/1/2026" }),
    cheque("late", { due: "1/1/2026" }),
  ],
  inv: [
    item({ min: 5 }),
    item({ id: "i-2", name: "شاي", min: 5, m: [stockMove({ qi: 5 })] }),
    item({ id: "i-3", m: [stockMove({ qo: 1 })] }),
  ],
};

test("what presses most comes first, each with its figures", () => {
  expect(told(books)).toEqual([
    "due-late 1 تحصيل متأخر: أحمد | 300 ج · متأخر 13 يوم",
    "chq-late 1 شيك وارد استحقه عدى: c-9 | شيك 77 · 500 $ · متأخر 9 يوم",
    "blk-c-2 1 حساب محظور عليه رصيد: منى | 50 ج عليه",
    "stk-i-1 1 خلص من المخزن: سكر | المتاح 0 كيلو · الحد الأدنى 5",
    "due-today 2 سداد قريب: أحمد | 300 ج · النهاردة",
    "due-soon 2 تحصيل قريب: أحمد | 300 ج · بعد 3 يوم",
    "chq-tomorrow 1 شيك وارد مستحق قريب: c-9 | شيك 77 · 500 $ · بعد 1 يوم",
    "chq-week 2 شيك صادر مستحق قريب: c-9 | شيك 77 · 500 $ · بعد 7 يوم",
    "stk-i-2 2 قرب يخلص: شاي | المتاح 5 كيلو · الحد الأدنى 5",
    "old-c-1 2 رصيد قديم بدون حركة: أحمد | 100 ج عليه · آخر حركة من 45 يوم",
    "sup-c-5 3 مستحق لمورد: النور | 900 ج علينا",
  ]);
});

test("a closed screen gives no task", () => {
  expect(told(books, "chq").some((task) => task.includes("شيك"))).toBe(false);
  expect(told(books, "home").some((task) => task.startsWith("blk"))).toBe(false);
});

test("forty are shown and all are counted", () => {
  const inv = Array.from({ length: 60 }, (_, i) => item({ id: `i-${i}`, min: 1 }));
  const { count, tasks } = suggestedTasks({ ...nothing, inv }, () => true, now);
  expect([count, tasks.length, tasks[0]?.id]).toEqual([60, 40, "stk-i-0"]);
});

test("the AI's order holds for the tasks that it knows, and the others follow as they stood", () => {
  const { tasks } = suggestedTasks(books, () => true, now);
  const answer = {
    order: ["sup-c-5", "gone", "stk-i-1", "sup-c-5"],
    summary: "س".repeat(400),
    tips: { "stk-i-1": "اطلب النهاردة", gone: "لا", "sup-c-5": 5 },
  };
  const ordering = readTaskOrdering(answer, tasks);
  expect(ordering?.sum).toHaveLength(300);
  expect([...(ordering?.tips ?? [])]).toEqual([["stk-i-1", "اطلب النهاردة"]]);
  expect(
    inOrder(tasks, ordering?.order ?? [])
      .slice(0, 4)
      .map(({ id }) => id),
  ).toEqual(["sup-c-5", "stk-i-1", "due-late", "chq-late"]);
  expect(
    [null, {}, { order: "stk-i-1" }, { order: ["gone"] }].map((bad) =>
      readTaskOrdering(bad, tasks),
    ),
  ).toEqual(Array(4).fill(undefined));
});
