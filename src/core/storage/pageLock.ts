import { useSyncExternalStore } from "react";

import { live } from "../live.ts";

type Hold = "asking" | "ours" | "elsewhere";

/** Unless a window asks for them, the books are open to it: tests and tools need no lock. */
const hold = live<Hold>("ours");

/** A window that is just closing, or reloading, needs a moment to let go. */
const patienceMs = 2000;

/** Asks for the books. Two windows over one device would write over each other's records, so one holds them until it closes. */
export function holdBooks(): void {
  // Some web views have no locks, or refuse them to a page that was opened from a file: there is one window then.
  if (!navigator.locks) return;
  hold.set("asking");
  const keepForever = () => {
    hold.set("ours");
    return new Promise<void>(() => {});
  };
  navigator.locks
    .request("tabrix.books", { signal: AbortSignal.timeout(patienceMs) }, keepForever)
    .catch((error: unknown) => {
      // Older browsers say that the request was broken off, not why.
      const isTaken = /^(Timeout|Abort)Error$/.test(
        error instanceof DOMException ? error.name : "",
      );
      hold.set(isTaken ? "elsewhere" : "ours");
    });
}

/** Settles when this window holds the books; in a second window never. */
export async function booksAreOurs(): Promise<void> {
  // Stores open while the script is still starting, before it could ask.
  await Promise.resolve();
  if (hold.get() === "ours") return;
  await new Promise<void>((resolve) => {
    const stop = hold.subscribe(() => {
      if (hold.get() !== "ours") return;
      stop();
      resolve();
    });
  });
}

export const booksElsewhereText =
  "دفاترك مفتوحة في نافذة تانية على الجهاز ده. اقفلها وجرب تاني من هنا.";

/** True in a second window: it shows `booksElsewhereText` and a button for `tryBooksAgain`, and nothing else. */
export const isElsewhere = () => hold.get() === "elsewhere";
export const useBooksElsewhere = () => useSyncExternalStore(hold.subscribe, isElsewhere);

/** Starts anew, so that everything is read as the other window left it. */
export const tryBooksAgain = () => location.reload();
