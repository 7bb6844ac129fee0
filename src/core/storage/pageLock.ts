import { useSyncExternalStore } from "react";

import { live } from "../live.ts";

type Hold = "free" | "asking" | "ours" | "elsewhere";

/** Free until a window asks for the books: tests and tools need no lock. */
const hold = live<Hold>("free");

const lockName = "tabrix.books";

/** A window that is just closing, or reloading, needs a moment to let go. */
const patienceMs = 2000;

/** Asks for the books. Two windows over one device would write over each other's records, so one holds them until it closes. */
export function holdBooks(): void {
  // Some web views have no locks, or refuse them to a page that was opened from a file.
  if (!navigator.locks) return;
  hold.set("asking");
  const keepForever = () => {
    // Whoever was told of the other window starts anew: what he sees may be old.
    if (isElsewhere()) return undefined;
    hold.set("ours");
    return new Promise<void>(() => {});
  };
  navigator.locks.request(lockName, keepForever).catch(() => hold.set("free"));
  const giveUp = async () => {
    // On a slow phone the start itself uses up the time: an answer that waits is heard before this one.
    await navigator.locks.query().catch(() => undefined);
    if (hold.get() === "asking") hold.set("elsewhere");
  };
  setTimeout(() => void giveUp(), patienceMs);
}

/** True when no other window can write. */
export const holdsBooksAlone = () => hold.get() === "ours";

const isOpenToUs = () => hold.get() === "ours" || hold.get() === "free";

/** Settles when this window may use the books; in a second window never. */
export async function booksAreOurs(): Promise<void> {
  // Stores open while the script is still starting, before it could ask.
  await Promise.resolve();
  if (isOpenToUs()) return;
  await new Promise<void>((resolve) => {
    const stop = hold.subscribe(() => {
      if (!isOpenToUs()) return;
      stop();
      resolve();
    });
  });
}

export const booksElsewhereText =
  "دفاترك مفتوحة في نافذة تانية على الجهاز ده. اقفلها وجرب تاني من هنا.";

export const isElsewhere = () => hold.get() === "elsewhere";

/** True in a second window: it shows `booksElsewhereText` and a button for `tryBooksAgain`, and nothing else. */
export const useBooksElsewhere = () => useSyncExternalStore(hold.subscribe, isElsewhere);

/** Starts anew, so that everything is read as the other window left it. */
export const tryBooksAgain = () => location.reload();
