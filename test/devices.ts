/*
 * Simulates several devices that share one file over an unreliable network, with all chance drawn
 * from a seed so that a failing history can be repeated. A Device holds books, marks its own
 * changes and takes in merged ones; badDrive plays the shared file with its delays and errors.
 * Once the devices have exchanged their changes, essence brings their books into a form that can
 * be compared whatever the order of the records.
 */
import { markChanges } from "../src/books/merge/changeMarks.ts";
import type { SyncDevice, SyncDrive } from "../src/books/merge/exchange.ts";
import { partiesOf } from "../src/books/partySlots.ts";
import type { Books } from "../src/books/storeList.ts";
import { mergedStores, snapshotOf } from "../src/books/sync/bookSnapshot.ts";
import { changesBetween } from "../src/books/sync/changeTracking.ts";
import type { DriveReply } from "../src/core/host/driveBridge.ts";

// Devices that keep the same books, for histories made at random.

export function randomFrom(seed: number) {
  // The whole generator is this one number, so the order of calls matters: one extra draw anywhere
  // shifts all that follow.
  let state = seed;
  const next = () => {
    // Products beyond 2^53 are rounded, but in the same way on each run. Exact integers would give
    // other histories for the same seeds. Seed 1 gives 1,103,527,590, which next returns as about
    // 0.514.
    state = (state * 1_103_515_245 + 12_345) % 2_147_483_648;
    return state / 2_147_483_648;
  };
  return {
    next,
    // The result of next stays below 1, so the index stays inside the list; 0.514 of three entries
    // picks index 1. An empty list gives undefined but still uses up a draw.
    of: <T>(list: readonly T[]): T | undefined => list[Math.floor(next() * list.length)],
  };
}

/** One history each; `SEEDS=5000` before the command runs that many. */
export const seedsOf = (count: number) =>
  Array.from({ length: Number(process.env.SEEDS ?? count) }, (_, i) => i + 1);
export type Random = ReturnType<typeof randomFrom>;

/** A device with its own clock, which may run ahead or behind. */
export class Device implements SyncDevice {
  books: Books;
  readonly clock: () => number;
  /**
   * The last snapshot together with the books it was made from. It is reused as long as books is
   * the same object, so books must be replaced and never changed in place, or the snapshot would
   * go stale.
   */
  private latest: { books: Books; snapshot: ReturnType<typeof snapshotOf> } | undefined;
  readonly last = {};

  constructor(start: Books, clock: () => number) {
    this.books = start;
    this.clock = clock;
  }

  snapshot = () => {
    if (this.latest?.books !== this.books)
      this.latest = { books: this.books, snapshot: snapshotOf(this.books) };
    return this.latest.snapshot;
  };
  /**
   * The result is spread over the current books, so stores it does not mention stay as they are.
   * Replacing the object also makes the next snapshot a fresh one.
   */
  take: SyncDevice["take"] = (merged, ours) => {
    this.books = { ...this.books, ...mergedStores(this.books, ours, merged, this.clock()) };
    return true;
  };
  refusal = () => Promise.resolve("");

  /**
   * The comparison has to come before books is replaced. Marks build on the sync state and change
   * times of the old books, and these win over whatever next carries in their place. Without
   * changes to mark, next is taken as it is.
   */
  change(next: Books): void {
    const changes = changesBetween(this.books, next);
    const { sync, changeTimes: times } = this.books;
    const marks = changes && markChanges({ ...sync, times }, changes, this.clock());
    this.books = marks
      ? { ...next, sync: { ...sync, mod: marks.mod, tomb: marks.tomb }, changeTimes: marks.times }
      : next;
  }
}

/** The shared file behind a network that is late, breaks off before or after the host has done its work. */
export function badDrive(random: Random): SyncDrive & { text?: string; isGood: boolean } {
  // Waits by giving way to other promises instead of using a timer, which keeps the order
  // repeatable. A draw of 2.3 makes three turns, and four is the most.
  const later = async () => {
    for (let turns = random.next() * 4; turns > 0; turns--) await Promise.resolve();
  };
  // Below 0.15 the request fails before any work is done. From 0.15 to 0.3 the work is done and
  // the caller still hears of a timeout, so a put may have been stored despite the error. The
  // reply is made before the second wait, so a text that was read can be out of date on arrival.
  // Setting isGood ends the failures but not the first wait.
  const answer = async (reply: () => DriveReply): Promise<DriveReply> => {
    await later();
    if (drive.isGood) return reply();
    const luck = random.next();
    if (luck < 0.15) return { ok: false, err: "drive_500" };
    const done = reply();
    await later();
    return luck < 0.3 ? { ok: false, err: "timeout" } : done;
  };
  const drive: ReturnType<typeof badDrive> = {
    isGood: false,
    // The text is read when the request is served, not when it is sent. Only undefined counts as
    // no file yet.
    get: () =>
      answer(() =>
        drive.text === undefined
          ? { ok: true, found: false }
          : { ok: true, found: true, text: drive.text },
      ),
    put: (text) =>
      answer(() => {
        drive.text = text;
        return { ok: true };
      }),
  };
  return drive;
}

/** Everything that counts, in one order. */
export function essence(now: Books) {
  // Sorts a copy, since the books being compared must not change; a record without an id sorts as
  // if its id were empty.
  const byId = <T extends { id?: string }>(list: readonly T[]) =>
    [...list].sort((one, other) => ((one.id ?? "") < (other.id ?? "") ? -1 : 1));
  // Parties are compared as one list, so it makes no difference which of the three slots holds
  // them.
  const { all } = partiesOf(now.slot1, now.slot2, now.slot3);
  // Nested lists with ids are sorted as well, because two devices may have received the same
  // entries in a different order. Missing projects or tasks count as empty lists. Sync marks and
  // change times are left out, so books that differ only there are equal.
  return {
    parties: byId(all).map((record) => ({ ...record, e: byId(record.e) })),
    items: byId(now.items).map((record) => ({ ...record, m: byId(record.m) })),
    cash: byId(now.cash).map((record) => ({ ...record, e: byId(record.e) })),
    documents: byId(now.documents),
    cheques: byId(now.cheques),
    dues: byId(now.dues),
    deals: byId(now.deals),
    weighings: byId(now.weighings),
    assignments: byId(now.assignments).map((record) => ({ ...record, pays: byId(record.pays) })),
    settings: {
      ...now.settings,
      prj: byId(now.settings.prj ?? []).map((project) => ({
        ...project,
        items: byId(project.items).map((item) => ({ ...item, l: byId(item.l) })),
        ts: byId(project.ts ?? []),
      })),
    },
  };
}
