import type { HealthFixRecord, RemovedEntry } from "../../core/records/health.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { removeEmptyEntries } from "../../settings/health/emptyEntries.ts";
import { changeAllParties, type Slots, slotNames } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { type Moment, type Posting, refuse } from "./posting.ts";

const keptFixes = 10;

/** Takes the entries without amount and quantity out of every account, and keeps them for the way back. */
export function removeEmptyLines(books: Books, _event: undefined, moment: Moment): Posting {
  const changes: { -readonly [Name in keyof Slots]?: Slots[Name] } = {};
  const rows: RemovedEntry[] = [];
  for (const name of slotNames) {
    const { next, removed } = removeEmptyEntries(books[name]);
    if (removed.length === 0) continue;
    changes[name] = next;
    rows.push(...removed);
  }
  if (rows.length === 0) return refuse("مفيش حاجة تتصلح.");
  const fix: HealthFixRecord = { id: moment.newId("fx"), at: moment.now.getTime(), rows };
  return {
    ok: true,
    changes: { ...changes, healthFixes: [fix, ...books.healthFixes].slice(0, keptFixes) },
    log: `فحص: حذف ${rows.length} حركة فاضية`,
  };
}

/** Puts the removed entries at the end of their accounts; accounts that are gone get nothing back. */
export function undoHealthFix(books: Books, { id }: Pick<HealthFixRecord, "id">): Posting {
  const fix = books.healthFixes.find((record) => record.id === id);
  if (!fix) return { ok: true, changes: {} };
  const removed = groupBy(fix.rows, ({ pid }) => pid);
  const slots = changeAllParties(books, (party) => {
    // The recycle bin or a backup may have brought an entry back already.
    const here = new Set(removed.has(party.id) ? party.e.map((entry) => entry.id) : []);
    const back = (removed.get(party.id) ?? [])
      .map(({ e }) => e)
      .filter(({ id: entryId }) => !here.has(entryId));
    return back.length > 0 ? { ...party, e: [...party.e, ...back] } : party;
  });
  return {
    ok: true,
    changes: { ...slots, healthFixes: books.healthFixes.filter((record) => record !== fix) },
    log: "تراجع عن إصلاح الفحص",
  };
}
