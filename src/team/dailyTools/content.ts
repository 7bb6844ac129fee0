import type { ContentItem } from "../../core/records/dailyTools.ts";
import { addDaysIso, weekStartIso } from "../../core/values/isoDates.ts";
import type { Question } from "./useAskForText.ts";

export const contentKinds = ["منشور", "مقال", "سكريبت فيديو", "ستوري"];
const published = "اتنشر";
export const contentStatuses = ["فكرة", "مسودة", "للمراجعة", "مجدول", published];

export type ContentForm = Pick<ContentItem, "t" | "k" | "pf" | "d">;

export const newContent = (
  { t, k, pf, d }: ContentForm,
  id: string,
  st = d ? "مجدول" : "فكرة",
): ContentItem => ({ id, t: t.trim(), k, pf, b: "", d, st, perf: "" });

/** A title alone, as the ideas bring it. */
export const newIdea = (title: string, id: string) =>
  newContent({ t: title, k: "منشور", pf: "", d: "" }, id, "فكرة");

export const isTitleUsed = (items: readonly ContentItem[], title: string) =>
  title.trim() !== "" && items.some(({ t }) => t.trim() === title.trim());

/** By date: what should have appeared already, this week, later, without a date, and what appeared before this week. */
export function contentPlan(items: readonly ContentItem[], today: string) {
  const weekStart = weekStartIso(today);
  const weekEnd = addDaysIso(weekStart, 6);
  const dated = items.filter(({ d }) => d).sort((a, b) => (a.d === b.d ? 0 : a.d < b.d ? -1 : 1));
  const past = dated.filter(({ d }) => d < weekStart);
  return {
    late: past.filter(({ st }) => st !== published),
    week: dated.filter(({ d }) => d >= weekStart && d <= weekEnd),
    later: dated.filter(({ d }) => d > weekEnd),
    undated: items.filter(({ d }) => !d),
    done: past.filter(({ st }) => st === published),
  };
}

const historyLength = 60;

export const ideasQuestion = (topic: string, items: readonly ContentItem[]): Question => {
  const history = items.slice(0, historyLength).map(({ t }) => t);
  return [
    "Suggest 5 fresh content ideas on the topic given: short Arabic titles, one per line. Do NOT repeat or closely resemble any title in HISTORY. No made-up statistics, features, prices or claims. Never name any competitor product or brand.",
    `TOPIC: ${topic.trim() || "Promoting the Tabrixo / Zahralon accounting app on all social platforms"}\nHISTORY: ${history.join(" | ") || "none"}`,
  ];
};

export const draftQuestion = ({ k, t, pf }: ContentItem): Question => [
  `Write a ready-to-edit ${k} draft in Egyptian Arabic for the idea given. Keep it short and natural. Invent no facts, features, prices or offers. Never name any competitor product or brand.`,
  `IDEA: ${t}\nPLATFORM: ${pf || "any"}`,
];

const mostIdeas = 5;
/** Bullets, and numbers that count the lines: «5 نصايح» and «1.5 لتر» begin with numbers of their own. */
const lineStart = /^(?:[\s\-*.)•]+|[\d٠-٩۰-۹]+[.)-](?![\d٠-٩۰-۹]))+/;

/** The ideas of an answer, one a line. */
export const readIdeas = (answer: string): string[] =>
  answer
    .split(/\r?\n/)
    .map((line) => line.replace(lineStart, "").trim())
    .filter(Boolean)
    .slice(0, mostIdeas);
