import type { ActivityEntry } from "../records/access.ts";
import type { Store } from "../storage/store.ts";
import { newId } from "../values/ids.ts";
import { currentUser } from "./currentUser.ts";
import { sha256Hex } from "./sha256.ts";

type ActivityStore = Pick<Store<ActivityEntry[]>, "set">;

let log: ActivityStore | undefined;

/** The shell names the store of the log; before that nothing is logged. */
export function keepActivityIn(store: ActivityStore): void {
  log = store;
}

/** Adds a line to the activity log. */
export function logActivity(action: string): void {
  const user = currentUser();
  const line = { id: newId("a"), t: Date.now(), uid: user?.id ?? "", a: action };
  // The store hands over its newest list, also while it is still loading: lines of one moment chain onto each other.
  log?.set((entries) => {
    const p = entries.at(-1)?.h ?? "";
    const entry = { ...line, un: user?.name ?? "", p, h: activityHash(p, line) };
    return [...entries.slice(1 - maxEntries), entry];
  });
}

const maxEntries = 2000;

/** Links a line to the one before it, so that a line changed or removed later shows. */
export const activityHash = (
  previousHash: string,
  { id, t, uid, a }: Pick<ActivityEntry, "id" | "t" | "uid" | "a">,
) => sha256Hex(`${previousHash}|${id}|${t}|${uid}|${a}`).slice(0, 16);

export interface ChainCheck {
  /** Lines with a hash, and older ones without. */
  chained: number;
  old: number;
  /** Lines changed after they were written, and places where one is missing. */
  bad: number;
  gaps: number;
}

export function verifyActivityChain(entries: readonly ActivityEntry[]): ChainCheck {
  const check: ChainCheck = { chained: 0, old: 0, bad: 0, gaps: 0 };
  const hashes = new Set(entries.map(({ h }) => h));
  for (const entry of [...entries].sort((one, other) => one.t - other.t)) {
    const { p: previous = "", h } = entry;
    if (!h) {
      check.old++;
      continue;
    }
    // The oldest kept line names one that the limit has dropped.
    const isFirst = check.chained++ === 0;
    if (activityHash(previous, entry) !== h) check.bad++;
    else if (previous && !hashes.has(previous) && !isFirst) check.gaps++;
  }
  return check;
}
