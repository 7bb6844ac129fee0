import type { Audit } from "../../core/access/auditLog.ts";
import type { UserRecord } from "../../core/records/access.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { daysBetween, formatDayMonthYear, todayShort } from "../../core/values/dates.ts";
import { type NewId, timeInId } from "../../core/values/ids.ts";
import type { Books } from "../storeList.ts";

/** What a posting needs to know besides the books and its event. */
export interface Moment {
  now: Date;
  newId: NewId;
  user: Pick<UserRecord, "name"> | null;
}

/** What an event does to the books, or the sentence why it can't be done. */
export type Posting = AcceptedPosting | Refusal;

export interface AcceptedPosting {
  ok: true;
  /** New values of the stores that change. */
  changes: Partial<Books>;
  /** Line for the activity log. */
  log?: string;
  /** Line for the deletion log. Without its own reason it gets the one that the user gave. */
  audit?: Omit<Audit, "why"> & Partial<Audit>;
  /** Passing message for the user: good news, or a warning where something is missing. */
  message?: string;
  isWarning?: boolean;
  /** Written also when the device is nearly full: it stops something from going on. */
  urgent?: boolean;
  /** Id of the record that the caller goes on with. */
  reply?: string;
}

export interface Refusal {
  ok: false;
  reason: string;
}

export const refuse = (reason: string): Refusal => ({ ok: false, reason });

/** Changes one after another, each made on the books that those before it left: two may touch the same store. */
export const inTurn = (
  books: Books,
  ...steps: ((now: Books) => Partial<Books>)[]
): Partial<Books> =>
  steps.reduce<Partial<Books>>(
    (changes, step) => ({ ...changes, ...step({ ...books, ...changes }) }),
    {},
  );

export const itemGoneText = "الصنف ده مش موجود. يمكن يكون اتمسح.";
export const accountGoneText = "الحساب ده مش موجود. يمكن يكون اتمسح.";

/**
 * Today, as a line with this id writes it. A date without a year takes it from the time in the id: one that was made
 * from an older record's id on an earlier day writes the year too.
 */
export function dayWithYear(id: string, now: Date): string {
  const time = timeInId(id);
  const isOfToday = time === undefined || daysBetween(new Date(time), now) === 0;
  return isOfToday ? todayShort(now) : formatDayMonthYear(now);
}

/** A ledger line of today; the fields say what it holds. */
export const newEntry = (
  { now, newId }: Moment,
  { id = newId("e"), ...fields }: Partial<LedgerEntry> & Pick<LedgerEntry, "t">,
): LedgerEntry => ({
  id,
  d: dayWithYear(id, now),
  ts: now.getTime(),
  db: 0,
  cr: 0,
  qi: 0,
  qo: 0,
  p: 0,
  ...fields,
});
