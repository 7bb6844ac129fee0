import { expect, test } from "vitest";

import { after } from "../../../test/builders.ts";
import {
  deleteAny,
  figures,
  happenings,
  posted,
  type HappenedEvent,
  randomEvents,
  start,
  withBin,
} from "../../../test/randomEvents.ts";
import { restoreFromBin } from "./binPosting.ts";

// Posts, undoes, deletes and restores at random and holds balances, stock and cash against a recount of what each event
// is worth. What lies in the recycle bin is counted again once it is back.

test.each([1, 2, 3, 4, 5, 6, 7, 8])(
  "after each of many random events all figures hold (seed %i)",
  (seed) => {
    const random = randomEvents(seed);
    let now = start;
    const events: HappenedEvent[] = [];
    const done = { undone: 0, deleted: 0, restored: 0 };
    for (let step = 0; step < 400; step++) {
      const dice = random.next();
      const chosen = random.of(events.filter(({ undo, isUndone }) => undo && !isUndone));
      const row = random.of(now.bin.slice(0, 8));
      if (dice < 0.3 && chosen) {
        const posting = chosen.undo!(now);
        // The line of an account in the bin can't be reached by hand.
        if (!posting.ok) continue;
        now = posted(now, posting, step);
        chosen.isUndone = true;
        done.undone++;
      } else if (dice < 0.4) {
        now = withBin(now, deleteAny(now, random), step);
        done.deleted++;
      } else if (dice < 0.55 && row) {
        const posting = restoreFromBin(now, row.id);
        if (!posting.ok) continue;
        now = after(now, posting);
        const { d, e, m } = row.p as { [part in "d" | "e" | "m"]?: { id: string } };
        // Of a transfer either side brings back both.
        const backId = (d ?? e ?? m)?.id.replace(/-[io]$/, "");
        const back = events.find(({ id }) => id && id === backId);
        if (back) back.isUndone = false;
        done.restored++;
      } else {
        const happened = random.of(happenings)(now, random);
        ({ now } = happened);
        events.push(happened.event);
      }
      const { told, expected } = figures(now, events);
      expect(told, `step ${step}`).toEqual(expected);
    }
    expect(Math.min(...Object.values(done))).toBeGreaterThan(10);
  },
);
