import type { Due, DueRequest } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { parseDateThisYear } from "../../core/values/dates.ts";
import type { Books } from "../storeList.ts";
import type { Moment } from "./posting.ts";

type DueSource = Pick<Due, "party" | "dir" | "cur" | "note" | "ref">;

/** The dues with the one that was asked for. One without a date or an amount is not made. */
export function addRequestedDue(
  dues: Due[],
  request: DueRequest | undefined,
  source: DueSource,
  { now, newId }: Moment,
): Due[] {
  if (!request || !(request.amt > 0) || !parseDateThisYear(request.d, now)) return dues;
  const { d: due, amt, tm, pre } = request;
  const made: Due = { id: newId("d"), ...source, amt, due, st: "p", ts: now.getTime() };
  if (tm) made.tm = tm;
  if (pre > 0) made.pre = pre;
  return [...dues, made];
}

/** Whether the due of an entry or a document still waits in the due book. */
export const hasPendingDue = ({ dues }: Books, sourceId: string): boolean =>
  dues.some(({ ref, st }) => ref === sourceId && st === "p");

/** A due may bring the phone that the party lacks. */
export const withPhone = (party: Party, request: DueRequest | undefined): Party =>
  request?.ph && !party.ph ? { ...party, ph: request.ph } : party;
