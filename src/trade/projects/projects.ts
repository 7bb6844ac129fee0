import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type {
  Project,
  ProjectItem,
  ProjectLink,
  ProjectTask,
  Settings,
} from "../../core/records/settings.ts";
import { dayMs, isoDate, shownDate } from "../../core/values/dates.ts";
import type { NewId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeArabic } from "../../core/values/textKeys.ts";
import { isCarried } from "../../settings/backup/yearArchive.ts";

const defaultProjectItems = ["خامات", "عمالة", "نقل", "مقاولين", "مصاريف أخرى"];

export type ProjectForm = Pick<Project, "name" | "cur" | "budget">;

export const newProject = (form: ProjectForm, date: string, newId: NewId): Project => ({
  id: newId("pj"),
  ...form,
  d: date,
  items: defaultProjectItems.map((n) => ({ id: newId("pi"), n, b: 0, l: [] })),
});

/** Where linked lines lie: a project's spending is read from them every time. */
export interface Lines {
  cash: readonly CashBox[];
  parties: readonly Party[];
}

interface LinkedLine {
  amount: number;
  text: string;
  date: string;
}

/** The line behind a link; nothing when it was deleted or spends nothing any more. */
export function linkedLine(
  { k, ref, eid }: ProjectLink,
  { cash, parties }: Lines,
  now = new Date(),
): LinkedLine | undefined {
  if (k === "c") {
    const entry = findRecord(findRecord(cash, ref)?.e ?? [], eid);
    return entry && entry.out > 0
      ? { amount: entry.out, text: entry.t, date: shownDate(entry, now) }
      : undefined;
  }
  const entry = findRecord(findRecord(parties, ref)?.e ?? [], eid);
  return entry && entry.cr > 0
    ? { amount: entry.cr, text: entry.t, date: shownDate(entry, now) }
    : undefined;
}

/** Ids of the account lines that any project links. */
export const linkedEntries = remember(
  ({ prj = [] }: Settings): ReadonlySet<string> =>
    new Set(
      prj
        .flatMap(({ items }) => items.flatMap(({ l }) => l))
        .flatMap(({ k, eid }) => (k === "p" ? [eid] : [])),
    ),
);

export const itemSpent = ({ l }: ProjectItem, lines: Lines) =>
  round2(sumBy(l, (link) => linkedLine(link, lines)?.amount ?? 0));

export function projectTotals({ budget, items }: Project, lines: Lines) {
  const alloc = round2(sumBy(items, ({ b }) => b));
  const spent = round2(sumBy(items, (item) => itemSpent(item, lines)));
  return { alloc, spent, left: round2(budget - spent), free: round2(budget - alloc) };
}

/** Whole percent: the average of the tasks, or what was typed while there are none. */
export function projectProgress({ ts = [], pr = 0 }: Project): number {
  if (ts.length === 0) return pr;
  return Math.round(sumBy(ts, (task) => (task.dn ? 100 : task.pr)) / ts.length);
}

/** What is late, and what nobody has touched for a week. */
export function projectWarnings(project: Project, now = new Date()): string[] {
  const { dl, ts = [], c } = project;
  const today = isoDate(now);
  const progress = projectProgress(project);
  const warnings = ts.filter(({ dn }) => !dn).map((task) => taskWarning(task, c, today, now));
  const isLate = dl && dl < today && progress < 100;
  return [isLate && `عدّى ميعاد المشروع (${isoToDmy(dl)}) وتقدّمه ${progress}%`, ...warnings].filter(
    (text): text is string => Boolean(text),
  );
}

function taskWarning(
  { t, own, due, u }: ProjectTask,
  madeAt: number | undefined,
  today: string,
  now: Date,
): string {
  if (due && due < today) return `متأخرة: ${own ? `${t} (${own})` : t}`;
  const touchedAt = u || madeAt;
  const isIdle = touchedAt && now.getTime() - touchedAt > 7 * dayMs;
  return isIdle ? `واقفة من أكتر من أسبوع: ${t}` : "";
}

export interface LinkCandidate extends Omit<LinkedLine, "date"> {
  link: Omit<ProjectLink, "id">;
  place: string;
}

const mostCandidates = 40;

/**
 * Lines of the project's currency that paid out or bought on credit and belong to no project yet: the last ones of the
 * books, newest first. Walks from their end and only until enough are found.
 */
export function linkCandidates(
  { cur }: Project,
  projects: readonly Project[],
  { cash, parties }: Lines,
  search: string,
  now = new Date(),
): LinkCandidate[] {
  const linked = new Set(projects.flatMap(({ items }) => items.flatMap(({ l }) => l.map(linkKey))));
  const wanted = normalizeArabic(search);
  const found: LinkCandidate[] = [];
  const look = (
    link: LinkCandidate["link"],
    entry: CashEntry | LedgerEntry,
    { amount, text, where }: { amount: number; text: string; where: string },
  ) => {
    if (!(amount > 0) || linked.has(linkKey(link))) return;
    if (wanted && !normalizeArabic(`${text} ${where} · ${entry.d}`).includes(wanted)) return;
    found.push({ link, amount, text, place: `${where} · ${shownDate(entry, now)}` });
  };
  for (const { id, name, e } of backwards(parties.filter((p) => p.k === "s" && p.cur === cur)))
    for (const entry of backwards(e)) {
      if (found.length === mostCandidates) return found;
      // The balance of archived years was bought long ago.
      if (isCarried(entry)) continue;
      const { id: eid, t, cr: amount } = entry;
      look({ k: "p", ref: id, eid }, entry, {
        amount,
        text: t || "توريد",
        where: `${name} (مورد)`,
      });
    }
  for (const { id, name, e } of backwards(cash.filter((box) => box.cur === cur)))
    for (const entry of backwards(e)) {
      if (found.length === mostCandidates) return found;
      const { id: eid, t, out: amount } = entry;
      look({ k: "c", ref: id, eid }, entry, { amount, text: t || "مصروف", where: name });
    }
  return found;
}

const linkKey = ({ k, ref, eid }: Omit<ProjectLink, "id">) => k + ref + eid;

function* backwards<Item>(list: readonly Item[]): Generator<Item> {
  for (let i = list.length - 1; i >= 0; i--) yield list[i]!;
}

/** How far a bar is filled. */
export const spentPercent = (spent: number, budget: number) =>
  budget > 0 ? Math.min(100, (spent / budget) * 100) : spent > 0 ? 100 : 0;
