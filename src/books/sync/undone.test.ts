import { expect, test } from "vitest";

import {
  after,
  books,
  cashBox,
  cashEntry,
  documentRecord,
  entry,
  importGroup,
  importRow,
  moment,
} from "../../../test/builders.ts";
import { badDrive, Device, essence, randomFrom, seedsOf } from "../../../test/devices.ts";
import {
  deleteAny,
  figures,
  happenings,
  liveParties,
  posted,
  type HappenedEvent,
  randomEvents,
  start,
  withBin,
} from "../../../test/randomEvents.ts";
import type { CashEntry } from "../../core/records/cash.ts";
import type { DocumentKind } from "../../core/records/document.ts";
import { exchange } from "../merge/exchange.ts";
import { binned } from "../postings/binned.ts";
import { restoreFromBin } from "../postings/binPosting.ts";
import { deleteDocument, postDocument } from "../postings/documentPosting.ts";
import { commitImportBatch, undoImportBatch } from "../postings/importPosting.ts";
import { addLedgerEntry } from "../postings/ledgerPosting.ts";
import { deleteParty } from "../postings/partyPosting.ts";
import type { Books } from "../storeList.ts";
import { mergeRules } from "./bookSnapshot.ts";
import { changesBetween } from "./changeTracking.ts";

// Two or three devices undo what they did while accounts, boxes and items lie in the recycle bin, and bring these back.
// What is undone stays undone on every device, and nothing else is lost.

const liveItems = ({ items }: Books) => items.map(({ id }) => id);
const binnedItems = ({ bin }: Books) => binned(bin, "item").map(({ it }) => it.id);
const holders = ["party", "cash", "item"];

test.each(seedsOf(40))("what is undone stays undone on every device, history %i", async (seed) => {
  const random = randomEvents(seed * 7919);
  let time = 1_000_000;
  const clock = () => (time += 10);
  const drive = badDrive(randomFrom(seed));
  const devices = [new Device(start, clock), new Device(start, clock)];
  if (seed % 3 === 0) devices.push(new Device(start, clock));
  const run = (device: Device) => exchange(device, drive, mergeRules, device.last);
  const settle = async () => {
    drive.isGood = true;
    for (let round = 0; round < 4; round++) for (const device of devices) await run(device);
    drive.isGood = false;
  };
  const events: HappenedEvent[] = [];
  // An item that an undone event had made goes with what others moved in it meanwhile.
  const unmade = new Set<string>();
  let step = 0;

  const undoAny = (device: Device) => {
    const chosen = random.of(events.filter(({ undo, isUndone }) => undo && !isUndone));
    const posting = chosen?.undo!(device.books);
    // Another device may know nothing of it, and a salary that was never paid is no refusal.
    if (!posting?.ok || Object.keys(posting.changes).length === 0) return;
    const before = device.books;
    device.change(posted(device.books, posting, step++));
    chosen!.isUndone = true;
    for (const itemsOf of [liveItems, binnedItems]) {
      const left = itemsOf(device.books);
      for (const id of itemsOf(before)) if (!left.includes(id)) unmade.add(id);
    }
  };
  const restoreAny = (device: Device) => {
    const row = random.of(device.books.bin.filter(({ kind }) => holders.includes(kind)));
    const posting = row && restoreFromBin(device.books, row.id);
    if (posting?.ok) device.change(after(device.books, posting));
    return Boolean(posting?.ok);
  };
  const shelveAny = (device: Device) =>
    device.change(withBin(device.books, deleteAny(device.books, random), step++));

  // Everybody works; what one puts into the bin he fetches before anybody hears of it.
  for (let turn = 0; turn < 80; turn++) {
    const device = random.of(devices);
    const dice = random.next();
    if (dice < 0.5) {
      const { now, event } = random.of(happenings)(device.books, random);
      const known = events.find(({ id }) => id && id === event.id);
      // Done on two devices it counts once, and undone on one of them it is undone.
      if (known?.isUndone) continue;
      device.change(now);
      if (!known) events.push(event);
    } else if (dice < 0.6) undoAny(device);
    else if (dice < 0.75) {
      shelveAny(device);
      for (let count = 0; count < 3; count++) undoAny(device);
      while (restoreAny(device));
    } else await run(device);
  }
  await settle();
  const check = () => {
    const [first, ...others] = devices as [Device, ...Device[]];
    for (const other of others) expect(essence(other.books)).toEqual(essence(first.books));
    const { told, expected } = figures(first.books, events);
    for (const place of Object.keys(told))
      if (unmade.has(/^stock (.*)\/[^/]+$/.exec(place)?.[1] ?? "")) delete told[place];
    expect(expected).toMatchObject(told);
  };
  check();

  // Now what one put into the bin, another may undo.
  for (let turn = 0; turn < 40; turn++) {
    const device = random.of(devices);
    const dice = random.next();
    if (dice < 0.3) undoAny(device);
    else if (dice < 0.5) shelveAny(device);
    else if (dice < 0.65) restoreAny(device);
    else await run(device);
  }
  for (const device of devices) while (restoreAny(device));
  await settle();
  check();
});

test("goods that an undone invoice had made come back from another device's bin without it", async () => {
  let time = 1000;
  const devices = [0, 1].map(() => new Device(start, () => (time += 10)));
  const [shop, store] = devices as [Device, Device];
  const drive = badDrive(randomFrom(1));
  drive.isGood = true;
  const settle = async () => {
    for (const device of [...devices, ...devices])
      await exchange(device, drive, mergeRules, device.last);
  };
  const document = documentRecord({ kind: "pinv", pid: "supp", lines: [{ n: "بن", q: 7, p: 1 }] });
  shop.change(after(shop.books, postDocument(shop.books, { document }, moment())));
  await settle();
  const items = store.books.items.filter(({ name }) => name !== "بن");
  store.change(withBin(store.books, { ...store.books, items }, 1));
  shop.change(posted(shop.books, deleteDocument(shop.books, document.id), 2));
  await settle();
  store.change(after(store.books, restoreFromBin(store.books, store.books.bin[0]!.id)));
  expect(store.books.items.at(-1)).toMatchObject({ name: "بن", m: [] });
});

test("what another device wrote in imported accounts and boxes outlives the import, not a deletion by hand", async () => {
  let time = 1000;
  const at = moment();
  const devices = [0, 1].map(() => new Device(books(), () => (time += 10)));
  const [shop, store] = devices as [Device, Device];
  const drive = badDrive(randomFrom(1));
  drive.isGood = true;
  const run = (device: Device) => exchange(device, drive, mergeRules, device.last);
  const settle = async () => {
    for (const device of [...devices, ...devices]) await run(device);
    const [one, other] = devices.map(({ books: now }) => essence(now));
    expect(one).toEqual(other);
    return [...one!.parties, ...one!.cash].map(({ name, e }) => [name, e.length]);
  };
  const names = ["سمير", "هدى", "منى", "ليلى", "نور"];
  const owed = names.map((name) => importGroup({ name, rows: [importRow({ db: 100 })] }));
  const groups = [...owed, importGroup({ ...owed[0], kind: "cash", name: "درج" })];
  shop.change(after(shop.books, commitImportBatch(shop.books, { groups, files: [] }, at)));
  const idOf = (wanted: string, { books: now }: Device = store) =>
    liveParties(now).find(({ name }) => name === wanted)?.id ?? "";
  const away = deleteParty(shop.books, idOf("ليلى", shop));
  shop.change(withBin(shop.books, after(shop.books, away), 1));
  shop.change(after(shop.books, restoreFromBin(shop.books, shop.books.bin[0]!.id)));
  const sell = (...customers: string[]) => {
    const deal = { no: "", d: "", t: "", cur: "EGP", sup: "", ship: "", costs: [], lines: [] };
    const deals = customers.map((cust, i) => ({ ...deal, id: `p-${i}`, cust }));
    shop.change({ ...shop.books, deals });
  };
  sell(idOf("نور", shop), idOf("نور", shop));
  await settle();
  // One goes to another customer, one away: only the shared file still names him.
  sell("");

  const post = (id: string, name: string, kind: DocumentKind = "inv") => {
    const document = documentRecord({ id, kind, pid: idOf(name), paid: 10 });
    const event = { document, boxId: store.books.cash[0]!.id };
    store.change(after(store.books, postDocument(store.books, event, at)));
  };
  post("doc-1", "منى");
  await run(store);
  store.change(after(store.books, deleteParty(store.books, idOf("منى"))));
  const line = { partyId: idOf("سمير"), boxId: store.books.cash[0]!.id, entry: entry({ db: 5 }) };
  store.change(after(store.books, addLedgerEntry(store.books, line, at)));
  post("doc-3", "هدى", "qt");
  shop.change(after(shop.books, undoImportBatch(shop.books, shop.books.importBatches[0]!.id)));
  expect(await settle()).toEqual([
    ["سمير", 1],
    ["هدى", 0],
    ["درج", 2],
  ]);
  post("doc-2", "سمير");
  shop.change(after(shop.books, deleteParty(shop.books, idOf("سمير"))));
  expect(await settle()).toEqual([
    ["هدى", 0],
    ["درج", 3],
  ]);
});

test("only what a posting took out of the bin's records makes the books newer", () => {
  const line = cashEntry({ inn: 40 });
  const row = (e: CashEntry[]) => ({ ...binRow, p: { b: cashBox({ e }) } });
  const binRow = { id: "bn", at: 0, kind: "cash", label: "", why: "" };
  const shop = books({ bin: [row([line]), { ...row([line]), id: "old" }] });
  expect(changesBetween(shop, { ...shop, bin: [row([line])] })).toBeUndefined();
  expect(changesBetween(shop, { ...shop, bin: [row([])] })?.gone).toEqual(new Set([line.id]));
});
