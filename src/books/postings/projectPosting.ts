import { normalizeSettings } from "../../core/records/settings.ts";
import { todayShort } from "../../core/values/dates.ts";
import { round2 } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import type { Books } from "../storeList.ts";
import { addCashEntry, cashBoxFor } from "./cashEntries.ts";
import { type Moment, type Posting, refuse } from "./posting.ts";

export interface ProjectExpense {
  projectId: string;
  itemId: string;
  boxId: string;
  amount: number;
  note: string;
}

/**
 * Money out of a box for an item of a project, linked to it at once. It is taken back where it stands: deleted in the
 * box, it counts in the project no more.
 */
export function spendOnProject(
  books: Books,
  { projectId, itemId, boxId, amount, note }: ProjectExpense,
  { now, newId }: Moment,
): Posting {
  const settings = normalizeSettings(books.settings);
  const project = findRecord(settings.prj ?? [], projectId);
  const item = findRecord(project?.items ?? [], itemId);
  const out = round2(amount);
  if (!project || !item || !boxId || !(out > 0))
    return refuse("اختار البند والخزينة واكتب المبلغ.");
  const box = cashBoxFor(books.cash, boxId, project.cur);
  if (typeof box === "string") return refuse(box);

  const entry = {
    id: newId("prjc"),
    d: todayShort(now),
    t: `مشروع ${project.name} - ${item.n}${note.trim() && `: ${note.trim()}`}`,
    inn: 0,
    out,
  };
  const link = { id: newId("pl"), k: "c" as const, ref: boxId, eid: entry.id };
  const items = replaceRecords(project.items, [{ ...item, l: [...item.l, link] }]);
  return {
    ok: true,
    changes: {
      cash: addCashEntry(books.cash, boxId, entry),
      settings: { ...settings, prj: replaceRecords(settings.prj ?? [], [{ ...project, items }]) },
    },
    log: "مصروف مشروع في الخزينة",
    message: "اتسجل المصروف في الخزينة واتربط بالبند.",
  };
}
