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
