import type { ChatMessage } from "../../core/records/notes.ts";
import { formatDayDate } from "../../core/values/dates.ts";
import type { NewId } from "../../core/values/ids.ts";

const mostShown = 300;
const longestText = 2000;

export interface ShownMessage extends ChatMessage {
  /** The day, where the message begins one. */
  day: string;
}

/** The newest messages, the oldest of them first. */
export function shownMessages(messages: readonly ChatMessage[]): ShownMessage[] {
  const newest = [...messages].sort((a, b) => a.t - b.t).slice(-mostShown);
  return newest.map((message, i) => {
    const day = formatDayDate(message.t);
    const before = newest[i - 1];
    return { ...message, day: before && formatDayDate(before.t) === day ? "" : day };
  });
}

/**
 * The time up to which everything is seen once the chat was open. One message from a phone whose clock lies years ahead
 * must not end the count: nothing is seen beyond the present, and a time kept from before it counts no more.
 */
export function seenUntil(
  messages: readonly ChatMessage[],
  seen: number,
  now = Date.now(),
): number {
  const times = messages.map(({ t }) => t).filter((t) => t <= now);
  return times.reduce((newest, t) => Math.max(newest, t), seen <= now ? seen : 0);
}

/** Other people's messages since then, up to now. */
export const unreadMessages = (
  messages: readonly ChatMessage[],
  { seen, self }: { seen: number; self: string },
  now = Date.now(),
) => messages.filter(({ t, by }) => t > seen && t <= now && by !== self).length;

/** Undefined for a blank text. */
export function newMessage(
  typed: string,
  { id: by, n }: { id: string; n: string },
  newId: NewId,
  now = Date.now(),
): ChatMessage | undefined {
  const x = typed.trim().slice(0, longestText);
  return x ? { id: newId("ch"), t: now, by, n, x } : undefined;
}
