import { searchedText } from "../../core/language/language.ts";
import type { ActivityEntry, AuditRecord } from "../../core/records/access.ts";
import { allTime, type Period, periodDays, periodText } from "../../core/values/periods.ts";
import { dayNumber } from "../../core/values/recordDays.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";

/** Kinds of actions, in the order of the filter. */
export const activityKinds = {
  login: "دخول وخروج",
  add: "إضافة",
  edit: "تعديل",
  del: "حذف",
  res: "استرجاع",
  bk: "نسخ احتياطي",
  ex: "تصدير",
} as const;

export type ActivityKind = keyof typeof activityKinds | "other";

export const kindLabel = (kind: ActivityKind) => (kind === "other" ? "أخرى" : activityKinds[kind]);

// The first that fits decides: "تسجيل دخول" is a login and no addition.
const kindWords: [ActivityKind, RegExp][] = [
  ["login", /دخول|خروج/],
  ["ex", /^تصدير/],
  ["bk", /نسخ|مزامنة/],
  ["del", /حذف/],
  ["res", /استرجاع|تراجع/],
  ["add", /إضافة|تسجيل|إنشاء/],
  ["edit", /تعديل|تحديد|إنهاء|تحصيل|إيقاف|تغيير/],
];

export const activityKindOf = (action: string): ActivityKind =>
  kindWords.find(([, words]) => words.test(action))?.[0] ?? "other";

/** A line of the activity log or of the deletions, as the screen lists both. */
export interface ActivityLogRow {
  id: string;
  t: number;
  who: string;
  a: string;
  k: ActivityKind;
  why: string;
  /** "a" from the activity log, "u" from the deletions. */
  src: "a" | "u";
}

export const nobody = "بدون مستخدم";

/** Both logs in one, newest first. */
export function activityRows(
  acts: readonly ActivityEntry[],
  auds: readonly AuditRecord[],
): ActivityLogRow[] {
  const rows: ActivityLogRow[] = [
    // Stored oldest first: of one moment's lines the last stands above.
    ...[...acts]
      .reverse()
      .map(
        ({ id, t, un, a }) =>
          ({ id, t, who: un || nobody, a, k: activityKindOf(a), why: "", src: "a" }) as const,
      ),
    ...auds.map(
      ({ id, at, by, what, why, kind }) =>
        ({
          id,
          t: at,
          who: by || nobody,
          a: what,
          k: kind === "restore" ? "res" : "del",
          why,
          src: "u",
        }) as const,
    ),
  ];
  return rows.sort((one, other) => other.t - one.t);
}

export interface ActivityFilter extends Period {
  search: string;
  kind: ActivityKind | "";
  who: string;
}

export const everything: ActivityFilter = { search: "", kind: "", who: "", ...allTime };

export function filterActivity(
  rows: readonly ActivityLogRow[],
  { search, kind, who, ...period }: ActivityFilter,
): ActivityLogRow[] {
  const wanted = normalizeForSearch(search);
  const [first, last] = periodDays(period);
  const isInPeriod = ({ t }: ActivityLogRow) => {
    if (!period.from && !period.to) return true;
    const day = dayNumber(new Date(t));
    return day >= first && day <= last;
  };
  return rows.filter(
    (row) =>
      (!kind || row.k === kind) &&
      (!who || row.who === who) &&
      isInPeriod(row) &&
      (!wanted || searchKey(row).includes(wanted)),
  );
}

/** Before the colon stands what was done, behind it a name. */
export function actionParts({ a, src }: ActivityLogRow): [action: string, name: string] {
  const end = src === "u" ? 0 : a.includes(": ") ? a.indexOf(": ") + 1 : a.length;
  return [a.slice(0, end), a.slice(end)];
}

const searchKey = remember<ActivityLogRow, string>((row) => {
  const [action, name] = actionParts(row);
  return normalizeForSearch(`${searchedText(action)}${name} ${row.why} ${row.who}`);
});

export const activityPeriodText = (period: Period) =>
  period.from || period.to ? periodText(period, ["...", "..."]) : "كل الفترات";
