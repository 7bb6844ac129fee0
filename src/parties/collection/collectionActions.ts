import type { Party } from "../../core/records/party.ts";
import type { CollectionSettings } from "../../core/records/settings.ts";
import { addDays, formatDayMonthYear, startOfDay } from "../../core/values/dates.ts";
import type { ReminderTone } from "../../core/values/reminders.ts";

// What a reminder card writes into the collection settings. Every other field stays the very same.

export const mostLogged = 200;

export function withContact(
  settings: CollectionSettings,
  { id: c, name: n }: Party,
  kind: "wa" | "call" | "ok",
  tone: ReminderTone | "",
  t = Date.now(),
): CollectionSettings {
  const line = { c, n, t, k: kind, tn: tone };
  return { ...settings, lg: [line, ...(settings.lg ?? [])].slice(0, mostLogged) };
}

/** No alert before that many days from today have passed. */
export const withSnooze = (
  settings: CollectionSettings,
  partyId: string,
  days: number,
  now = new Date(),
): CollectionSettings => ({
  ...settings,
  sn: { ...settings.sn, [partyId]: formatDayMonthYear(addDays(now, days)) },
});

/** No alert until the party owes more than this. */
export const withCollected = (
  settings: CollectionSettings,
  party: Party,
  balance: number,
): CollectionSettings =>
  withContact({ ...settings, ok: { ...settings.ok, [party.id]: balance } }, party, "ok", "");

export function withMute(
  settings: CollectionSettings,
  partyId: string,
  isMuted: boolean,
): CollectionSettings {
  const { [partyId]: _before, ...others } = settings.no ?? {};
  return { ...settings, no: isMuted ? { ...others, [partyId]: true } : others };
}

export function wasContactedToday(
  { lg = [] }: CollectionSettings,
  partyId: string,
  now = new Date(),
): boolean {
  const midnight = startOfDay(now).getTime();
  return lg.some(({ c, t }) => c === partyId && t >= midnight);
}
