import type { Due } from "../core/records/due.ts";
import type { Party } from "../core/records/party.ts";
import { type CollectionSettings, defaultCollectionSettings } from "../core/records/settings.ts";
import { partyBalance } from "../core/values/balances.ts";
import {
  addDays,
  dateOfDay,
  daysBetween,
  parseDateThisYear,
  startOfDay,
} from "../core/values/dates.ts";
import { dueDate } from "../core/values/dues.ts";
import { dayNumber, ledgerDays } from "../core/values/recordDays.ts";
import { rememberLast } from "../core/values/remember.ts";

/** When a customer's balance is to be collected. */
export interface CollectionDate {
  d: Date;
  /** Typed by the user, a registered due, an agreed term, or an estimate that nobody agreed to. */
  src: "o" | "r" | "a" | "e";
  /** The balance. */
  b: number;
  /** Days late; negative while the date lies ahead. */
  late: number;
}

export interface CollectionAlert {
  c: Party;
  i: CollectionDate;
}

/** The customers to remind today, the latest first. */
export function collectionAlerts(
  parties: readonly Party[],
  settings: CollectionSettings,
  dues: readonly Due[],
  now = new Date(),
): CollectionAlert[] {
  const alerts: CollectionAlert[] = [];
  const day = startOfDay(now).getTime();
  for (const c of parties) {
    const i = alertOfDay(c, settings, dues, day);
    if (i) alerts.push({ c, i });
  }
  return alerts.sort((a, b) => b.i.late - a.i.late);
}

/** The collection date of a customer who is to be reminded now; null for everybody else. */
export const collectionAlert = (
  party: Party,
  settings: CollectionSettings,
  dues: readonly Due[],
  now = new Date(),
) => alertOfDay(party, settings, dues, startOfDay(now).getTime());

const alertOfDay = rememberLast(
  (party: Party, settings: CollectionSettings, dues: readonly Due[], day: number) => {
    const { on, no, sn, ok } = settings;
    if (on === false || no?.[party.id]) return null;
    const today = new Date(day);
    const date = collectionDue(party, settings, dues, today);
    if (!date || date.src === "e" || date.late < 0) return null;
    const snoozedUntil = parseDateThisYear(sn?.[party.id], today);
    if (snoozedUntil && snoozedUntil > today) return null;
    const acknowledged = ok?.[party.id];
    return acknowledged && date.b <= acknowledged ? null : date;
  },
);

/** Null for suppliers, for who owes nothing, and when no date can be worked out. */
export function collectionDue(
  party: Party,
  settings: CollectionSettings,
  dues: readonly Due[],
  now = new Date(),
): CollectionDate | null {
  const b = partyBalance(party);
  if (party.k === "s" || b <= 0) return null;
  const today = startOfDay(now);
  const found =
    typedDate(party, settings, today) ??
    registeredDate(party, dues, today) ??
    termDate(party, settings, today);
  return found && { ...found, b, late: daysBetween(found.d, today) };
}

type Found = Pick<CollectionDate, "d" | "src">;

function typedDate({ id }: Party, { ov }: CollectionSettings, today: Date): Found | null {
  const d = parseDateThisYear(ov[id], today);
  return d && { d, src: "o" };
}

function registeredDate({ id }: Party, dues: readonly Due[], today: Date): Found | null {
  const d = earliestDues(dues, today.getTime()).get(id);
  return d ? { d, src: "r" } : null;
}

/** The first pending due to collect, by party. */
export const earliestDues = rememberLast((dues: readonly Due[], day: number) => {
  const earliest = new Map<string, Date>();
  for (const due of dues) {
    const { st, dir, party } = due;
    const date = st === "p" && dir === "in" ? dueDate(due, new Date(day)) : null;
    const known = earliest.get(party);
    if (date && (!known || date < known)) earliest.set(party, date);
  }
  return earliest;
});

function termDate(party: Party, settings: CollectionSettings, today: Date): Found | null {
  const day = dayNumber(today);
  const last = dateOfDay(lastDebitDay(party, day, day));
  if (!last) return null;
  const own = settings.per[party.id] ?? 0;
  const general = settings.def > 0 ? settings.def : defaultCollectionSettings.def;
  return {
    d: addDays(last, own > 0 ? own : general),
    src: own > 0 || hasCollectionTerms(settings) ? "a" : "e",
  };
}

/** The day of the last debit up to a day, both as `dayNumber` counts; undefined without one. */
export const lastDebitDay = rememberLast((party: Party, until: number, today: number) => {
  const days = ledgerDays(party, today);
  let last: number | undefined;
  party.e.forEach(({ db }, i) => {
    const made = days[i];
    if (db > 0 && made !== undefined && made <= until && made > (last ?? -Infinity)) last = made;
  });
  return last;
});

/** The user agreed to the general term: by typing it, or by having another than the default. */
export const hasCollectionTerms = ({ dok, def }: CollectionSettings) =>
  dok === true || (def > 0 && def !== defaultCollectionSettings.def);
