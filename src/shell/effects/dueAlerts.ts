import { useMemo } from "react";

import { stores } from "../../books/books.ts";
import { useDues, useParties } from "../../books/useBooks.ts";
import { live, liveOfUser, useLive } from "../../core/live.ts";
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { daysUntilDue, dueAlarmTime, dueWhenText } from "../../core/values/dues.ts";

const hourMs = 3_600_000;

/** Pending dues of today and before, the latest first. */
export function duesDueNow(dues: readonly Due[]): Due[] {
  return dues
    .filter(({ st }) => st === "p")
    .map((due) => ({ due, days: daysUntilDue(due) }))
    .filter((row): row is { due: Due; days: number } => row.days !== null && row.days <= 0)
    .sort((a, b) => a.days - b.days)
    .map(({ due }) => due);
}

/** Those of them whose party has a phone and was not reminded lately. */
export function duesNeedingReminder(
  now: readonly Due[],
  partyOf: (id: string) => Party | undefined,
  everyHours: number,
): Due[] {
  const since = Date.now() - everyHours * hourMs;
  return now.filter(({ party, wa = 0 }) => partyOf(party)?.ph && wa <= since);
}

/** Raised every minute, so that what falls due while the program is open is seen. */
export const minuteTick = live(0);

/** The user has seen the alert of what is due; it stays away until the shell starts anew. */
export const dueAlertDismissed = liveOfUser(false);

export function useDuesNow(): { now: Due[]; toRemind: Due[] } {
  const dues = useDues();
  const tick = useLive(minuteTick);
  const every = useLive(stores.reminderHours) || 6;
  const { byId } = useParties();
  return useMemo(() => {
    const now = duesDueNow(dues);
    return { now, toRemind: duesNeedingReminder(now, (id) => byId.get(id), every) };
    // oxlint-disable-next-line react/exhaustive-deps -- the tick stands for the time
  }, [dues, tick, every, byId]);
}

/** An alarm as the phone's app takes it. */
export interface DueAlarm {
  id: string;
  ts: number;
  title: string;
  text: string;
}

/** The complete list of pending alarms, with the early reminders that were asked for. */
export function dueAlarms(
  dues: readonly Due[],
  partyOf: (id: string) => Party | undefined,
  hour: number,
): DueAlarm[] {
  return dues.flatMap((due) => {
    const at = due.st === "p" && dueAlarmTime(due, hour)?.getTime();
    if (!at) return [];
    const kind = due.dir === "in" ? "تحصيل" : "سداد";
    const party = partyOf(due.party)?.name ?? "";
    const side = due.dir === "in" ? "لينا" : "علينا";
    const amount = moneyText(due.amt, due.cur);
    const text = `${side} ${amount} · ميعاده ${dueWhenText(due)}${due.note ? ` - ${due.note}` : ""}`;
    const alarm = { id: due.id, ts: at, title: `موعد ${kind}: ${party}`, text };
    if (!due.pre || due.pre <= 0) return alarm;
    return [
      alarm,
      {
        id: `${due.id}~p`,
        ts: at - due.pre * 60_000,
        title: `تذكير بموعد ${kind}: ${party}`,
        text,
      },
    ];
  });
}
