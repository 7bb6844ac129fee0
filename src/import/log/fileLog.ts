import type { ImportBatch, ImportedFileRecord } from "../../core/records/imports.ts";
import { dayMs } from "../../core/values/dates.ts";
import { sumBy } from "../../core/values/numbers.ts";
import { remember } from "../../core/values/remember.ts";
import { arabicCollator, normalizeForSearch } from "../../core/values/textKeys.ts";

export type FileStatus = ImportedFileRecord["st"] | "undone";

export const fileStatus = ({ st, undone }: ImportedFileRecord): FileStatus =>
  undone ? "undone" : st;

/** A failed file of an undone batch counts as both. */
export function fileCounts(records: readonly ImportedFileRecord[]) {
  const saved = records.filter((record) => fileStatus(record) === "saved");
  return {
    files: new Set(records.map(({ file }) => file)).size,
    saved: saved.length,
    rows: sumBy(saved, (record) => record.saved),
    dup: records.filter(({ st }) => st === "dup").length,
    failed: records.filter(({ st }) => st === "failed").length,
    undone: records.filter(({ undone }) => undone).length,
  };
}

export const targetsOf = (records: readonly ImportedFileRecord[]) =>
  [...new Set(records.map(({ target }) => target))].filter(Boolean).sort(arabicCollator.compare);

export interface FileFilter {
  search: string;
  status: FileStatus | "all";
  time: "all" | "day" | "week";
  target: string;
}

const times = { all: Infinity, day: dayMs, week: 7 * dayMs };

const searchKey = remember<ImportedFileRecord, string>(({ file, target }) =>
  normalizeForSearch(`${file} ${target}`),
);

export function filterFiles(
  records: readonly ImportedFileRecord[],
  { search, status, time, target }: FileFilter,
  now: number,
): ImportedFileRecord[] {
  const wanted = normalizeForSearch(search);
  return records.filter(
    (record) =>
      (status === "all" || fileStatus(record) === status) &&
      now - record.at < times[time] &&
      (!target || record.target === target) &&
      searchKey(record).includes(wanted),
  );
}

/** Only a file that had an account or a cash box to itself, in a batch that is still on this device. */
export const canUndo = (
  { st, undone, bid, es, cbx }: ImportedFileRecord,
  batches: readonly ImportBatch[],
) =>
  st === "saved" &&
  !undone &&
  (es !== undefined || cbx !== undefined) &&
  batches.some((batch) => batch.id === bid && !batch.undone);
