import type { ImportBatch, ImportedFile, ImportGroup } from "../../core/records/imports.ts";
import { countRows } from "../readingNotes.ts";
import { checkGroups, groupName, isCommittable, targetOf } from "./groupCheck.ts";
import type { Accounts, PreviewGroup } from "./previewGroup.ts";
import type { ImportReading } from "./readFile.ts";

/** The ticked groups as the posting takes them, and what the log of files is to say of every reading. */
export function batchEvent(
  groups: readonly PreviewGroup[],
  readings: readonly ImportReading[],
  accounts: Accounts,
) {
  const saved = new Map<string, ImportGroup>();
  for (const [group, check] of checkGroups(groups, accounts)) {
    if (!isCommittable(group, check, accounts)) continue;
    const { key, kind, pid, name, cur, sup, fl } = group;
    const target = targetOf(group, accounts);
    saved.set(key, {
      kind,
      pid: kind === "stk" ? pid : (target?.id ?? ""),
      name,
      cur: target?.cur ?? cur,
      sup,
      rows: check.fresh,
      fl,
    });
  }
  const groupOf = new Map(groups.flatMap((group) => group.ids.map((id) => [id, group] as const)));
  const files = readings.map((reading) =>
    fileOf(reading, groupOf.get(reading.id), saved, accounts),
  );
  return { groups: [...saved.values()], files };
}

function fileOf(
  reading: ImportReading,
  preview: PreviewGroup | undefined,
  saved: ReadonlyMap<string, ImportGroup>,
  accounts: Accounts,
): ImportedFile {
  const { id, scan, file, sheet, fmt, kind: kd, ok, rows, opening, msg } = reading;
  const about = { file, sheet, fmt, kd };
  if (!ok) return { ...about, read: 0, saved: 0, dup: 0, target: "", st: "failed", why: msg };

  const read = countRows(reading);
  const target = preview ? groupName(preview, accounts) : "";
  const group = preview && saved.get(preview.key);
  if (!group) {
    const why = preview?.use
      ? "كل الصفوف كانت موجودة في الحساب قبل كده"
      : "الحساب كان مقفول وقت الحفظ";
    return { ...about, read, saved: 0, dup: read, target, st: "dup", why };
  }
  // The rows of a reading follow each other in its group.
  const own = new Set(opening ? [opening, ...rows] : rows);
  const count = group.rows.filter((row) => own.has(row)).length;
  const first = group.rows.findIndex((row) => own.has(row));
  const isAlone = preview.key === (scan ?? id);
  return {
    ...about,
    read,
    saved: count,
    dup: Math.max(0, read - count),
    target,
    st: "saved",
    why: isAlone ? "" : "اتدمج مع ملفات تانية في حساب واحد",
    group,
    ...(isAlone && { part: [first, first + count] }),
  };
}

/** What the screen tells after a save. */
export interface BatchSaveSummary {
  /** Counts of rows and accounts, the latter by kind too. */
  n: number;
  accts: number;
  led: number;
  cash: number;
  stk: number;
  names: string[];
  /** Parties that the rows went to. */
  ids: string[];
  at: number;
}

const namedAccounts = 8;

/** Several months may go into one account at once. */
export const countAccounts = (groups: readonly Pick<PreviewGroup | ImportGroup, "pid">[]) =>
  new Set(groups.map((group) => (["", "new"].includes(group.pid) ? group : group.pid))).size;

export function saveSummary(
  { at, n, accts, made, items }: ImportBatch,
  groups: readonly ImportGroup[],
): BatchSaveSummary {
  const countOf = (kind: ImportGroup["kind"]) =>
    countAccounts(groups.filter((group) => group.kind === kind));
  const known = groups.filter(({ kind, pid }) => kind === "led" && pid).map(({ pid }) => pid);
  return {
    n,
    accts,
    led: countOf("led"),
    cash: countOf("cash"),
    stk: countOf("stk"),
    names: [...new Set(items.map((item) => item.n))].slice(0, namedAccounts),
    ids: [...new Set([...made, ...known])],
    at,
  };
}
