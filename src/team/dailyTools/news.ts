/*
 * Sorts news, picks what is fresh and words the questions that the AI gets about it. A digest
 * starts with the recent items, already ordered by importance, and numbers the first of them line
 * by line. Dates are ISO strings throughout, so comparing them as text compares them as days. The
 * day is passed in and never read from the clock.
 */
import type { NewsItem } from "../../core/records/dailyTools.ts";
import { addDaysIso, isoToDmy } from "../../core/values/isoDates.ts";
import type { Question } from "./useAskForText.ts";

export const importances = [
  { value: "3", label: "مهم جداً" },
  { value: "2", label: "مهم" },
  { value: "1", label: "عادي" },
];

export interface NewsForm extends Omit<NewsItem, "id" | "d"> {
  /** Undefined until it is touched: then it is today. */
  d: string | undefined;
}

export const emptyNewsForm: NewsForm = {
  t: "",
  src: "",
  url: "",
  d: undefined,
  imp: 2,
  why: "",
  opp: "",
};

const freshDays = 7;

/**
 * The limit itself is still fresh: on 2026-03-10 it is 2026-03-03, and only an earlier date is
 * old.
 */
export const isOldNews = ({ d }: Pick<NewsItem, "d">, today: string) =>
  d < addDaysIso(today, -freshDays);

/**
 * Equal days give 0, so a stable sort leaves them in the order they came in.
 */
const newestFirst = (a: NewsItem, b: NewsItem) => (a.d === b.d ? 0 : a.d < b.d ? 1 : -1);

/**
 * Sorting works in place, so a copy keeps the caller's list as it was.
 */
export const sortedNews = (news: readonly NewsItem[]) => [...news].sort(newestFirst);

/** The news of the last seven days, the most important first. */
export const recentNews = (news: readonly NewsItem[], today: string) =>
  news.filter((item) => !isOldNews(item, today)).sort((a, b) => b.imp - a.imp || newestFirst(a, b));

/** Under which the digest of a day is kept. */
export const digestKey = (day: string) => `dg-${day}`;

const textLength = 4000;
const digestItems = 15;

export const summaryQuestion = (text: string): Question => [
  "Summarise the pasted news in 2 short Egyptian-Arabic sentences, then say in one more short sentence why it may matter to a small trading business. Use only the pasted text. Add no facts, numbers or dates.",
  `TEXT:\n${text.slice(0, textLength)}`,
];

// No phrases: the model reads it.
export const digestQuestion = (recent: readonly NewsItem[]): Question => [
  "Write a short daily digest in Egyptian Arabic from ONLY the listed items (title, source, link, date, importance, why, opportunity). For each item: a one-line summary, its source and link exactly as given, why it matters and any opportunity the owner noted. Add nothing new and verify nothing. Say that the owner must check the sources.",
  recent
    .slice(0, digestItems)
    .map(
      ({ t, src, url, d, imp, why, opp }, i) =>
        `${i + 1}. ${t} | المصدر: ${src || "غير مذكور"} | ${url} | تاريخ ${isoToDmy(d)} | أهمية ${imp}/3 | ${why} | ${opp}`,
    )
    .join("\n"),
];
