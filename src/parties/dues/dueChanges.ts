import type { Due } from "../../core/records/due.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";

type SetDues = (change: (dues: Due[]) => Due[]) => string;

/** Changes one appointment as it stands now, which may be newer than the one drawn. */
export const changeDue = (setDues: SetDues, { id }: Due, change: (due: Due) => Due) =>
  setDues((dues) => {
    const newest = findRecord(dues, id);
    return newest ? replaceRecords(dues, [change(newest)]) : dues;
  });
