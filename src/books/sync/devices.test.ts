/*
 * Plays random histories on several simulated devices that share one unreliable drive, then checks
 * what they hold against a record of what was done. In the first test `live` makes one random
 * change on a device and notes it in the diary, while `exchange` carries the books through the
 * drive between such changes. Once the drive turns good and everybody has synchronised, the
 * devices must agree with each other, with the diary and with balances counted afresh. The second
 * test does the same for the list of rates, where the one typed last must win.
 */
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
import {
  badDrive,
  Device,
  essence,
  type Random,
  randomFrom,
  seedsOf,
} from "../../../test/devices.ts";
import type { Cheque, RateRecord } from "../../core/records/money.ts";
import { cashBalance, partyBalance } from "../../core/values/balances.ts";
import { round2 } from "../../core/values/numbers.ts";
import { itemStock } from "../../core/values/stock.ts";
import { exchange } from "../merge/exchange.ts";
import { findParty, partiesOf } from "../partySlots.ts";
import { addAssignmentPayment, deleteAssignment } from "../postings/assignmentPosting.ts";
import { deleteDocument, postDocument } from "../postings/documentPosting.ts";
import { addLedgerEntry, deleteLedgerEntry } from "../postings/ledgerPosting.ts";
import { addCustomer, deleteParty, updateParty } from "../postings/partyPosting.ts";
import type { Posting } from "../postings/posting.ts";
import { addRate } from "../postings/ratePosting.ts";
import { settledThingOf } from "../postings/settledLines.ts";
import { clearCheque } from "../postings/settlePosting.ts";
import { cancelWeighTicket, recordSecondWeight } from "../postings/weighPosting.ts";
import type { Books } from "../storeList.ts";
import { mergeRules } from "./bookSnapshot.ts";

// Two or three devices keep the same books through a bad network: they post, delete, bring back and synchronise in random order.
// In the end both hold the same, and what they hold is what their users did.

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

/**
 * Each device gets its own copy of these books, with the same ids in all of them, so they begin
 * with a common past. The four cheques go round the three accounts: q-1 to c-1, q-2 to c-2, q-3 to
 * c-3 and q-4 to c-1 again.
 */
const start = () =>
  books({
    slot1: [party({ id: "c-1" }), party({ id: "c-2", name: "منى" })],
    slot2: [party({ id: "c-3", name: "سيد" })],
    items: [item({ id: "i-1" }), item({ id: "i-2", name: "زيت" })],
    cash: [cashBox()],
    cheques: ["q-1", "q-2", "q-3", "q-4"].map((id, i) => cheque(id, `c-${(i % 3) + 1}`)),
    weighings: ["w-1", "w-2", "w-3"].map((id, i) => ({
      id,
      no: "",
      d: "",
      tm: "",
      st: "open",
      veh: "",
      drv: "",
      pid: `c-${i + 1}`,
      pn: "",
      cur: "EGP",
      dir: "out",
      item: "رمل",
      w1: 900,
      unit: "kg",
      price: 2,
      note: "",
    })) as Books["weighings"],
    assignments: ["as-1", "as-2", "as-3"].map((id, i) => ({
      id,
      no: "",
      d: "",
      st: "run",
      kind: "company",
      name: "",
      desc: "",
      pid: `c-${i + 1}`,
      val: 0,
      cur: "EGP",
      pays: [],
    })) as Books["assignments"],
  });

/** What the users did, written down apart from the program. */
interface Diary {
  /** What they entered, with the account that it lies in, if any. */
  entered: Map<string, string>;
  /**
   * Ids of entries, documents and accounts together. Once in here, an id may not turn up on a
   * device at the end.
   */
  removed: Set<string>;
  /**
   * Cheques that were cleared on at least one device; the merge may not set them back to pending.
   */
  cleared: Set<string>;
}

/** Nobody removes this account for good, but it is taken away and brought back all the time. */
const restless = "c-3";

/**
 * One counter serves all devices, so two of them never give the same id to different things.
 */
const newId = countingIds();

/**
 * One draw picks the action by the width of its band: 0.4 to 0.5 deletes an entry, for instance,
 * so about one step in ten tries it. A draw that finds nothing to work on leaves the books alone,
 * and so does one of 0.97 or more.
 */
function live(device: Device, diary: Diary, random: Random): void {
  const { books: now } = device;
  const moment = { now: new Date(2026, 2, 5), newId, user: null };
  const done = (posting: Posting) => device.change(after(now, posting));
  const parties = partiesOf(now.slot1, now.slot2, now.slot3).all;
  const customer = random.of(parties);
  const what = random.next();
  // Without an account there is nothing to post on, so an empty list leads here whatever was
  // drawn.
  if (what < 0.1 || !customer) {
    const posting = addCustomer(now, { name: "جديد", cur: "EGP" }, moment);
    done(posting);
    // The reply carries the id of the new account. It has no owner, hence the empty string, and a
    // refused posting is not expected to be found later.
    if (posting.ok) diary.entered.set(posting.reply ?? "", "");
  } else if (what < 0.4) {
    const line = entry({ id: newId("e"), db: Math.round(random.next() * 9000) / 100 });
    done(addLedgerEntry(now, { partyId: customer.id, entry: line }, moment));
    diary.entered.set(line.id, customer.id);
  } else if (what < 0.5) {
    const line = random.of(customer.e);
    // Accounts also hold lines that came from other postings. Only those typed as plain entries
    // are deleted here.
    if (!line || !diary.entered.has(line.id)) return;
    done(deleteLedgerEntry(now, { partyId: customer.id, entryId: line.id }));
    diary.removed.add(line.id);
  } else if (what < 0.7) {
    const goods = random.of(now.items);
    if (!goods) return;
    const lines = [{ n: goods.name, q: 2, p: 5, id: goods.id }];
    const document = documentRecord({ id: newId("doc"), pid: customer.id, lines, paid: 4 });
    done(postDocument(now, { document, boxId: "k-1" }, moment));
    // No owner is noted, although the document names an account: it has to outlast the removal of
    // that account.
    diary.entered.set(document.id, "");
  } else if (what < 0.77) {
    const document = random.of(now.documents);
    if (!document) return;
    done(deleteDocument(now, document.id));
    diary.removed.add(document.id);
  } else if (what < 0.84) {
    // Pending on this device only. Another one may have cleared the same cheque without having
    // synchronised yet, so the merge can meet it cleared twice.
    const pending = random.of(now.cheques.filter(({ st }) => st === "p"));
    if (!pending) return;
    done(clearCheque(now, { chequeId: pending.id, boxId: "k-1" }, moment));
    diary.cleared.add(pending.id);
  } else if (what < 0.86) {
    const [ticket, work] = [random.of(now.weighings), random.of(now.assignments)];
    if (ticket?.st === "open") done(recordSecondWeight(now, { id: ticket.id, w2: 100 }, moment));
    const event = { id: work?.id ?? "", amount: 3, note: "", boxId: "k-1" };
    // Built on `device.books` and not on `now`, because the weighing above may just have changed
    // them. Starting from `now` would throw that change away.
    if (work) device.change(after(device.books, addAssignmentPayment(device.books, event, moment)));
  } else if (what < 0.87) {
    const [ticket, work] = [random.of(now.weighings), random.of(now.assignments)];
    if (ticket) done(cancelWeighTicket(now, ticket.id));
    if (work) device.change(after(device.books, deleteAssignment(device.books, work.id)));
  } else if (what < 0.9) {
    // A fresh id as the note makes every edit differ from the one before.
    const nt = newId("note");
    done(updateParty(now, { partyId: customer.id, change: (old) => ({ ...old, nt }) }));
  } else if (what < 0.95) {
    const account = findParty(now, restless)!;
    done(deleteParty(now, restless));
    // The record read before the deletion goes back with its id and lines, so the merge must tell
    // an account that returned from one that is gone. It isn't noted as removed, and its entries
    // are still expected at the end.
    device.change({ ...device.books, slot3: [...device.books.slot3, account] });
  } else if (what < 0.97 && customer.id !== restless) {
    // The restless account is left out here, since the branch above counts on finding it.
    done(deleteParty(now, customer.id));
    diary.removed.add(customer.id);
  }
}

// The seed in the title is enough to play a failing history again, as the actions, the choice of
// device and the drive's trouble all draw from the same source.
test.each(seedsOf(60))("all devices end with the same books, history %i", async (seed) => {
  const random = randomFrom(seed * 7919);
  let time = 1_000_000;
  // Every third seed sets the second device's clock ahead, and every fourth adds a third device.
  // Seed 12 has both.
  const skew = seed % 3 === 0 ? 50_000 : 0;
  const drive = badDrive(random);
  const devices = [
    new Device(start(), () => ++time),
    new Device(start(), () => ++time + skew),
    ...(seed % 4 === 0 ? [new Device(start(), () => ++time)] : []),
  ];
  const diary: Diary = { entered: new Map(), removed: new Set(), cleared: new Set() };
  const run = (device: Device) => exchange(device, drive, mergeRules, device.last);

  for (let step = 0; step < 120; step++) {
    const device = random.of(devices)!;
    // Seven steps in ten are work. Of the rest, 0.3 × 0.3 = 9 in a hundred synchronise all devices
    // at once, and 21 in a hundred just one.
    if (random.next() < 0.7) live(device, diary, random);
    // Both may be at it at once, and go on working meanwhile.
    else if (random.next() < 0.3) {
      // The runs are started but not awaited, so the change on the next line falls into the middle
      // of them.
      const runs = devices.map(run);
      live(device, diary, random);
      await Promise.all(runs);
    } else await run(device);
  }
  drive.isGood = true;
  // One round is not enough: the first device has had its turn before the later ones bring their
  // changes. Further rounds carry these back.
  for (let round = 0; round < 4; round++) for (const device of devices) await run(device);

  const [phone, ...others] = devices as [Device, ...Device[]];
  for (const other of others) expect(essence(other.books)).toEqual(essence(phone.books));
  // Nothing more to say: a quiet network stays quiet.
  const written = drive.text;
  for (const device of devices) await run(device);
  expect(drive.text).toBe(written);

  const { parties, items, cash, documents, cheques, weighings, assignments } = essence(phone.books);
  const present = new Set([
    ...parties.flatMap(({ id, e }) => [id, ...e.map((line) => line.id)]),
    ...documents.map(({ id }) => id),
  ]);
  const { entered, removed, cleared } = diary;
  // Also holds when another device went on using the thing before it heard of the removal.
  expect([...removed].filter((id) => present.has(id))).toEqual([]);
  // A removed account takes with it what anybody wrote in it.
  const kept = [...entered].filter(([id, owner]) => !removed.has(id) && !removed.has(owner));
  expect(kept.filter(([id]) => !present.has(id))).toEqual([]);
  expect(cheques.filter(({ id, st }) => cleared.has(id) && st !== "c")).toEqual([]);
  // An event is whole: no line without what it belongs to, and no invoice without its lines.
  const things = [...weighings, ...assignments.flatMap(({ pays }) => pays)].map(({ id }) => id);
  // Lines of accounts, cash boxes and goods, since one event can leave its mark in all three.
  const lines = [
    ...parties.map(({ e }) => e),
    ...cash.map(({ e }) => e),
    ...items.map(({ m }) => m),
  ];
  // The id of a line tells which event it belongs to. Ids that name none fall back to empty
  // strings and pass.
  const orphans = lines.flat().filter(({ id }) => {
    const { kind = "", thingId = "" } = settledThingOf(id) ?? {};
    return /wgh|asg/.test(kind) && !things.includes(thingId);
  });
  expect(orphans).toEqual([]);
  // Documents of a removed account are passed over, because their lines went away with it.
  const lives = documents.filter(({ pid }) => present.has(pid));
  expect(lives.filter(({ eids }) => !eids.every((id) => present.has(id)))).toEqual([]);
  for (const record of parties)
    expect(partyBalance(record)).toBeCloseTo(recount(record.e, "db", "cr"), 6);
  for (const record of items)
    expect(itemStock(record)).toBeCloseTo(recount(record.m, "qi", "qo"), 6);
  for (const record of cash)
    expect(cashBalance(record)).toBeCloseTo(recount(record.e, "inn", "out"), 6);
});

/**
 * Adds up in whole thousandths so that fractions leave no error behind: 0.1 and 0.2 become 100 +
 * 200 = 300 and return as 0.3, where plain addition gives 0.30000000000000004.
 */
function recount<Field extends string>(
  lines: readonly Record<Field, number>[],
  plus: Field,
  minus: Field,
): number {
  let sum = 0;
  for (const line of lines) sum += Math.round((line[plus] - line[minus]) * 1000);
  return round2(sum / 1000);
}

// Typing order decides and not the date on the rate: one without a date, or with an earlier one,
// still has to end up last in the list.
test.each(seedsOf(60))("the rate typed last holds on all devices, history %i", async (seed) => {
  const random = randomFrom(seed);
  const drive = badDrive(random);
  let time = Date.UTC(2026, 2, 5);
  const devices = [1, 2, 3].map(() => new Device(books(), () => time));
  const synchronise = (device: Device) => exchange(device, drive, mergeRules, device.last);
  let typed: RateRecord | undefined;
  for (let step = 0; step < 15; step++) {
    // All devices read the same clock, and it moves before each rate, so no two rates are typed at
    // the same time.
    time += 5_000_000;
    const device = random.of(devices)!;
    // In about half of the steps the device types on a list that may lack the others' latest
    // rates.
    if (random.next() < 0.5) await synchronise(device);
    typed = {
      d: random.of(["", "", "5/3/2026", "6/3/2026"])!,
      EGP: random.of([50, 51, 500])!,
      KWD: 0,
    };
    device.change(after(device.books, addRate(device.books, typed)));
  }
  drive.isGood = true;
  // The first pass gathers all rates on the drive, the second brings them to the devices that had
  // their turn early.
  for (const device of [...devices, ...devices]) await synchronise(device);
  const [first, ...others] = devices.map(({ books: { rates } }) => rates);
  expect(first!.at(-1)).toEqual(typed);
  for (const rates of others) expect(rates).toEqual(first);
});
