import type { UserRecord } from "../../core/records/access.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { todayShort } from "../../core/values/dates.ts";
import type { NewId } from "../../core/values/ids.ts";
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
  /** Passing message for the user. */
  message?: string;
  /** Id of the record that the caller goes on with. */
  reply?: string;
}

export interface Refusal {
  ok: false;
  reason: string;
}

export const refuse = (reason: string): Refusal => ({ ok: false, reason });

export const itemGoneText = "الصنف ده مش موجود. يمكن يكون اتمسح.";
export const accountGoneText = "الحساب ده مش موجود. يمكن يكون اتمسح.";

/** A ledger line of today; the fields say what it holds. */
export const newEntry = (
  { now, newId }: Moment,
  fields: Partial<LedgerEntry> & Pick<LedgerEntry, "t">,
): LedgerEntry => ({
  id: fields.id ?? newId("e"),
  d: todayShort(now),
  ts: now.getTime(),
  db: 0,
  cr: 0,
  qi: 0,
  qo: 0,
  p: 0,
  ...fields,
});
