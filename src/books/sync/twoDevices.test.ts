import { expect, test } from "vitest";

import {
  after,
  books,
  cashBox,
  countingIds,
  documentRecord,
  entry,
  item,
  party,
} from "../../../test/builders.ts";
import type { DriveReply } from "../../core/host/driveBridge.ts";
import type { Cheque } from "../../core/records/money.ts";
import { cashBalance, partyBalance } from "../../core/values/balances.ts";
import { round2 } from "../../core/values/numbers.ts";
import { itemStock } from "../../core/values/stock.ts";
import { markChanges } from "../merge/changeMarks.ts";
import { exchange, type SyncDevice, type SyncDrive } from "../merge/exchange.ts";
import { findParty, partiesOf } from "../partySlots.ts";
import { deleteDocument, postDocument } from "../postings/documentPosting.ts";
import { addLedgerEntry, deleteLedgerEntry } from "../postings/ledgerPosting.ts";
import { addCustomer, deleteParty, updateParty } from "../postings/partyPosting.ts";
import type { Posting } from "../postings/posting.ts";
import { clearCheque } from "../postings/settlePosting.ts";
import type { Books } from "../storeList.ts";
import { mergedStores, mergeRules, snapshotOf } from "./bookSnapshot.ts";
import { changesBetween } from "./changeTracking.ts";

// Two devices keep the same books through a bad network: they post, delete, bring back and synchronise in random order.
// In the end both hold the same, and what they hold is what their users did.

function randomFrom(seed: number) {
  let state = seed;
  const next = () => {
    state = (state * 1_103_515_245 + 12_345) % 2_147_483_648;
    return state / 2_147_483_648;
  };
  return {
    next,
    of: <T>(list: readonly T[]): T | undefined => list[Math.floor(next() * list.length)],
  };
}
type Random = ReturnType<typeof randomFrom>;

/** A device with its own clock, which may run ahead or behind. */
class Device implements SyncDevice {
  books: Books;
  private readonly clock: () => number;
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
  take: SyncDevice["take"] = (merged, ours) => {
    this.books = { ...this.books, ...mergedStores(this.books, ours, merged, this.clock()) };
    return true;
  };
  refusal = () => Promise.resolve("");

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
function badDrive(random: Random): SyncDrive & { text?: string; isGood: boolean } {
  const later = async () => {
    for (let turns = random.next() * 4; turns > 0; turns--) await Promise.resolve();
  };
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

const cheque = (id: string, party: string): Cheque => ({
  id,
  no: id,
  dir: "in",
  party,
  bank: "",
  amt: 100,
  cur: "EGP",
  due: "1/4",
  st: "p",
  note: "",
  d: "1/3",
});

const start = () =>
  books({
    slot1: [party({ id: "c-1" }), party({ id: "c-2", name: "منى" })],
    slot2: [party({ id: "c-3", name: "سيد" })],
    items: [item({ id: "i-1" }), item({ id: "i-2", name: "زيت" })],
    cash: [cashBox()],
    cheques: ["q-1", "q-2", "q-3", "q-4"].map((id, i) => cheque(id, `c-${(i % 3) + 1}`)),
  });

/** What the users did, written down apart from the program. */
interface Diary {
  /** What they entered, with the account that it lies in, if any. */
  entered: Map<string, string>;
  removed: Set<string>;
  cleared: Set<string>;
}

/** Nobody removes this account for good, but it is taken away and brought back all the time. */
const restless = "c-3";

const newId = countingIds();

function live(device: Device, diary: Diary, random: Random): void {
  const { books: now } = device;
  const moment = { now: new Date(2026, 2, 5), newId, user: null };
  const done = (posting: Posting) => device.change(after(now, posting));
  const parties = partiesOf(now.slot1, now.slot2, now.slot3).all;
  const customer = random.of(parties);
  const what = random.next();
  if (what < 0.1 || !customer) {
    const posting = addCustomer(now, { name: "جديد", cur: "EGP" }, moment);
    done(posting);
    if (posting.ok) diary.entered.set(posting.reply ?? "", "");
  } else if (what < 0.4) {
    const line = entry({ id: newId("e"), db: Math.round(random.next() * 9000) / 100 });
    done(addLedgerEntry(now, { partyId: customer.id, entry: line }, moment));
    diary.entered.set(line.id, customer.id);
  } else if (what < 0.5) {
    const line = random.of(customer.e);
    if (!line || !diary.entered.has(line.id)) return;
    done(deleteLedgerEntry(now, { partyId: customer.id, entryId: line.id }));
    diary.removed.add(line.id);
  } else if (what < 0.7) {
    const goods = random.of(now.items);
    if (!goods) return;
    const lines = [{ n: goods.name, q: 2, p: 5, id: goods.id }];
    const document = documentRecord({ id: newId("doc"), pid: customer.id, lines, paid: 4 });
    done(postDocument(now, { document, boxId: "k-1" }, moment));
    diary.entered.set(document.id, "");
  } else if (what < 0.77) {
    const document = random.of(now.documents);
    if (!document) return;
    done(deleteDocument(now, document.id));
    diary.removed.add(document.id);
  } else if (what < 0.84) {
    const pending = random.of(now.cheques.filter(({ st }) => st === "p"));
    if (!pending) return;
    done(clearCheque(now, { chequeId: pending.id, boxId: "k-1" }, moment));
    diary.cleared.add(pending.id);
  } else if (what < 0.9) {
    const nt = newId("note");
    done(updateParty(now, { partyId: customer.id, change: (old) => ({ ...old, nt }) }));
  } else if (what < 0.95) {
    const account = findParty(now, restless)!;
    done(deleteParty(now, restless));
    device.change({ ...device.books, slot3: [...device.books.slot3, account] });
  } else if (what < 0.97 && customer.id !== restless) {
    done(deleteParty(now, customer.id));
    diary.removed.add(customer.id);
  }
}

/** Everything that counts, in one order. */
function essence(now: Books) {
  const byId = <T extends { id?: string }>(list: readonly T[]) =>
    [...list].sort((one, other) => ((one.id ?? "") < (other.id ?? "") ? -1 : 1));
  const { all } = partiesOf(now.slot1, now.slot2, now.slot3);
  return {
    parties: byId(all).map((record) => ({ ...record, e: byId(record.e) })),
    items: byId(now.items).map((record) => ({ ...record, m: byId(record.m) })),
    cash: byId(now.cash).map((record) => ({ ...record, e: byId(record.e) })),
    documents: byId(now.documents),
    cheques: byId(now.cheques),
  };
}

test.each(Array.from({ length: 60 }, (_, i) => i + 1))(
  "two devices end with the same books, history %i",
  async (seed) => {
    const random = randomFrom(seed * 7919);
    let time = 1_000_000;
    const skew = seed % 3 === 0 ? 50_000 : 0;
    const drive = badDrive(random);
    const devices = [
      new Device(start(), () => ++time),
      new Device(start(), () => ++time + skew),
    ] as const;
    const diary: Diary = { entered: new Map(), removed: new Set(), cleared: new Set() };
    const run = (device: Device) => exchange(device, drive, mergeRules, device.last);

    for (let step = 0; step < 120; step++) {
      const device = devices[random.next() < 0.5 ? 0 : 1];
      if (random.next() < 0.7) live(device, diary, random);
      // Both may be at it at once, and go on working meanwhile.
      else if (random.next() < 0.3) {
        const runs = devices.map(run);
        live(device, diary, random);
        await Promise.all(runs);
      } else await run(device);
    }
    drive.isGood = true;
    for (let round = 0; round < 4; round++) for (const device of devices) await run(device);

    const [phone, desktop] = devices;
    expect(essence(phone.books)).toEqual(essence(desktop.books));
    // Nothing more to say: a quiet network stays quiet.
    const written = drive.text;
    for (const device of devices) await run(device);
    expect(drive.text).toBe(written);

    const { parties, items, cash, documents, cheques } = essence(phone.books);
    const present = new Set([
      ...parties.flatMap(({ id, e }) => [id, ...e.map((line) => line.id)]),
      ...documents.map(({ id }) => id),
    ]);
    const { entered, removed, cleared } = diary;
    expect([...removed].filter((id) => present.has(id))).toEqual([]);
    // A removed account takes with it what anybody wrote in it.
    const kept = [...entered].filter(([id, owner]) => !removed.has(id) && !removed.has(owner));
    expect(kept.filter(([id]) => !present.has(id))).toEqual([]);
    expect(cheques.filter(({ id, st }) => cleared.has(id) && st !== "c")).toEqual([]);
    for (const record of parties)
      expect(partyBalance(record)).toBeCloseTo(recount(record.e, "db", "cr"), 6);
    for (const record of items)
      expect(itemStock(record)).toBeCloseTo(recount(record.m, "qi", "qo"), 6);
    for (const record of cash)
      expect(cashBalance(record)).toBeCloseTo(recount(record.e, "inn", "out"), 6);
  },
);

function recount<Field extends string>(
  lines: readonly Record<Field, number>[],
  plus: Field,
  minus: Field,
): number {
  let sum = 0;
  for (const line of lines) sum += Math.round((line[plus] - line[minus]) * 1000);
  return round2(sum / 1000);
}
