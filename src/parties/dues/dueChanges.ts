import type { Due } from "../../core/records/due.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";

/** Changes the newest list; answers "" or why it was not stored. */
export type ChangeDues = (change: (dues: Due[]) => Due[]) => string;

/** Changes one appointment as it stands now, which may be newer than the one drawn. */
export const changeDue = (setDues: ChangeDues, { id }: Due, change: (due: Due) => Due) =>
  setDues((dues) => {
    const newest = findRecord(dues, id);
    return newest ? replaceRecords(dues, [change(newest)]) : dues;
  });
