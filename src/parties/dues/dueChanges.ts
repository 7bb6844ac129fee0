import type { Along, Change } from "../../core/records/change.ts";
import type { Due } from "../../core/records/due.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";

export type ChangeDues = Change<Due[]>;

/** Changes one due as it stands now, which may be newer than the one drawn. */
export const changeDue = (
  setDues: ChangeDues,
  { id }: Due,
  change: (due: Due) => Due,
  along?: Along,
) =>
  setDues((dues) => {
    const newest = findRecord(dues, id);
    return newest ? replaceRecords(dues, [change(newest)]) : dues;
  }, along);
