import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import {
  books,
  cashBox,
  cashEntry,
  documentRecord,
  entry,
  item,
  party,
  stockMove,
} from "../../../test/builders.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { hasLock } from "../../core/access/users.ts";
import { blobStore } from "../../core/storage/blobStore.ts";
import * as flush from "../../core/storage/flushAll.ts";
import { openStore } from "../../core/storage/storedState.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { archiveBlobKey } from "../../settings/backup/withArchiveBlocks.ts";
import { currentBooks, stores } from "../books.ts";
import { findParty } from "../partySlots.ts";
import { applyPosting } from "../postings/applyPosting.ts";
import { addAssignmentPayment, deleteAssignmentPayment } from "../postings/assignmentPosting.ts";
import { postDocument } from "../postings/documentPosting.ts";
import { deleteParty } from "../postings/partyPosting.ts";
import { completeDue } from "../postings/settlePosting.ts";
import { type Books, storeList, type StoreName, type StoreRow } from "../storeList.ts";
import { backupText, makeFullBackupText } from "./backupText.ts";
import { lookForChanges } from "./changeTracking.ts";
import { mergeBackupText, planMerge } from "./mergeBackupText.ts";
import { planRestore } from "./planRestore.ts";
import { restoreFromBackupText } from "./restoreFromBackupText.ts";

const shop = books({
  slot1: [party({ e: [entry({ db: 70 })] })],
  slot2: [party({ id: "c-2", name: 'منى "الكبيرة"' })],
  items: [item({ m: [stockMove({ qi: 50 })] })],
  cash: [cashBox({ e: [cashEntry({ inn: 500 })] })],
  documents: [documentRecord({ lines: [{ id: "i-1", n: "سكر", q: 1, p: 10 }] })],
  notes: [{ id: "n-1", t: "ملاحظة", b: "سطر\nتاني", c: "y", pin: false, ts: 5 }],
  sync: { mod: 5, tomb: {}, cid: "", sec: "", email: "", on: false },
});

function open(values: Partial<Books>): void {
  for (const [name, value] of Object.entries(values))
    (stores[name as StoreName].replace as (next: unknown) => void)(value);
  lookForChanges();
}

const remove = (partyId: string, why = "") => applyPosting((now) => deleteParty(now, partyId), why);

const travelling = Object.entries<StoreRow>(storeList).filter(([, { backup }]) => backup);
const carried = (now: Books) =>
  Object.fromEntries(travelling.map(([name]) => [name, now[name as StoreName]]));

// Node has no database: the stores live in memory, and the archive's texts in a map.
const blobs = new Map<string, string>();
beforeAll(async () => {
  vi.stubGlobal("window", { setTimeout: () => 1 });
  await Promise.all(Object.values(stores).map(({ whenReady }) => whenReady));
});
beforeEach(() => {
  vi.restoreAllMocks();
  blobs.clear();
  vi.spyOn(flush, "flushAll").mockResolvedValue(true);
  vi.spyOn(blobStore, "put").mockImplementation((key, text) =>
    Promise.resolve(Boolean(blobs.set(key, text))),
  );
  vi.spyOn(blobStore, "get").mockImplementation((key) => Promise.resolve(blobs.get(key) ?? null));
  vi.spyOn(blobStore, "del").mockImplementation((key) => Promise.resolve(blobs.delete(key)));
  open(books());
  open(shop);
});

test("what was half typed on the former books goes with a restore", async () => {
  const begun = openStore<object[]>("acct.docs.begun.v1", []);
  begun.set([{ kind: "inv", form: {} }]);
  await restoreFromBackupText(backupText());
  expect(begun.get()).toEqual([]);
});

test("the text has its fields in order, and a restore gives back every store", async () => {
  const text = backupText();
  expect(text.startsWith('{"v":7,"customers":[{"id":"c-1"')).toBe(true);
  expect(Object.keys(JSON.parse(text) as object).join(" ")).toBe(
    "v customers inv cash deals rates ship chq due dir plans chat pos notes sht fixl impf aud bin arch fs fss clk opt eta acc imp fav dtk xin lang usg lost prod prt pd lgo pay ord csg hr pl mkc secx brand docs wgh asg urs act lay tomb mod set chg",
  );
  expect(await makeFullBackupText()).toBe(text);
  open(books());
  expect(await restoreFromBackupText(text)).toMatchObject({ ok: true });
  const { slot1, slot2, slot3, ...others } = carried(currentBooks());
  const { slot1: one, slot2: two, slot3: three, ...before } = carried(shop);
  expect([slot1, slot2, slot3].flat()).toEqual([one, two, three].flat());
  expect(others).toEqual({ ...before, activity: others.activity });
});

test("archived years travel with the full text, and replace the device's own", async () => {
  const block = {
    id: "ar-1",
    from: 2021,
    to: 2021,
    at: 1,
    n: 1,
    accs: 1,
    bl: 1 as const,
    tot: { db: 1, cr: 0, qi: 0, qo: 0 },
  };
  blobs.set(archiveBlobKey("ar-1"), '{"c-1":{"e":[],"ix":[]}}');
  open({ archive: [block] });
  const text = await makeFullBackupText();
  expect(await mergeBackupText(text)).toMatchObject({ ok: false });
  blobs.clear();
  blobs.set(archiveBlobKey("ar-old"), "{}");
  open({ archive: [{ ...block, id: "ar-old" }] });
  expect(await restoreFromBackupText(text)).toMatchObject({ ok: true });
  expect([...blobs]).toEqual([[archiveBlobKey("ar-1"), '{"c-1":{"e":[],"ix":[]}}']]);
  expect(stores.archive.get()).toEqual([block]);
});

test.each([
  ["cut short", () => backupText().slice(0, -20)],
  ["of another program", () => '{"name":"x","dependencies":{}}'],
  ["with an account without a ledger", () => '{"v":7,"customers":[{"id":"c-1"}]}'],
  ["whose goods are no list", () => '{"v":7,"customers":[],"inv":{}}'],
  ["whose archive lacks its entries", () => '{"customersA":[],"arch":[{"id":"ar-1"}],"archd":{}}'],
])("a text %s changes nothing", async (_, text) => {
  const before = currentBooks();
  const bad = text();
  const refused = { ok: false, text: expect.stringMatching(/./) as string };
  expect(await restoreFromBackupText(bad)).toEqual(refused);
  expect(await mergeBackupText(bad)).toEqual(refused);
  expect(carried(currentBooks())).toEqual(carried(before));
});

test("a fault of the program is not put down to the file that is merged", () => {
  const damaged = { ...shop, users: null as unknown as Books["users"] };
  expect(() => planMerge(backupText(shop), damaged, 0)).toThrow(TypeError);
});

test("records of an older program get the fields that they lack, and their lines are never doubled", async () => {
  const line = { d: "5/3", t: "قديم", db: 50 };
  const text = JSON.stringify([{ id: "c-9", name: "دفتر قديم", e: [line] }]);
  expect(await restoreFromBackupText(text)).toMatchObject({ ok: true });
  expect(await mergeBackupText(text)).toMatchObject({ ok: true });
  const { slot1, slot2, slot3 } = currentBooks();
  expect([...slot1, ...slot2, ...slot3]).toEqual([
    party({ id: "c-9", name: "دفتر قديم", e: [entry({ id: "c-9-0", ...line })] }),
  ]);
});

test("what was deleted before a restore is alive again, and synchronisation waits for the user", async () => {
  const text = backupText();
  open({ sync: { ...shop.sync, on: true } });
  remove("c-2");
  lookForChanges();
  expect(stores.sync.get().tomb["c-2"]).toBeGreaterThan(0);
  expect(await restoreFromBackupText(text)).toMatchObject({ ok: true });
  lookForChanges();
  expect(stores.sync.get()).toMatchObject({ on: false, off: true, mod: 0 });
  expect(stores.sync.get().tomb["c-2"]).toBeLessThan(0);
});

test("an old file brings nothing back that was deleted since, and the user hears of it", async () => {
  const text = backupText();
  remove("c-2");
  lookForChanges();
  const outcome = await mergeBackupText(text);
  expect(stores.slot2.get()).toEqual([]);
  expect(outcome.ok && outcome.text).toContain("1 سجل كان ممسوح");
});

test("a customer whom another phone still has comes back to a new one with all that he owed", async () => {
  const due = { id: "d-1", party: "c-1", dir: "in", amt: 25, cur: "EGP", due: "5/3", note: "" };
  open({ dues: [{ ...due, dir: "in", st: "p", ts: 0 }] });
  const ofAnother = backupText();
  const document = documentRecord({ id: "doc-2", lines: [{ n: "سكر", q: 6, p: 10 }] });
  applyPosting((now, moment) => postDocument(now, { document }, moment));
  applyPosting((now, moment) => completeDue(now, { dueId: "d-1", isPosted: true }, moment));
  remove("c-1");
  const text = backupText();

  open(books());
  open({ sync: shop.sync });
  await restoreFromBackupText(text);
  expect(findParty(currentBooks(), "c-1")).toBeUndefined();
  await mergeBackupText(ofAnother);
  expect(partyBalance(findParty(currentBooks(), "c-1")!)).toBe(70 + 60 - 25);
  remove("c-1");
  lookForChanges();
  await mergeBackupText(ofAnother);
  expect(findParty(currentBooks(), "c-1")).toBeUndefined();
});

test("a merge takes what is new, and no user's password from outside", async () => {
  const owner = {
    id: "u-1",
    name: "محمود",
    u: "m",
    s: "s",
    h: "own",
    role: "admin" as const,
    perms: [],
  };
  open({ users: [owner], sync: { ...shop.sync, tomb: { "u-gone": 7 } } });
  const foreign = {
    v: 7,
    customers: [party({ ph: "0100", e: [entry({ id: "e-9", db: 30 })] }), party({ id: "c-9" })],
    urs: [
      { ...owner, h: "stolen" },
      { ...owner, id: "u-gone" },
      { ...owner, id: "u-2" },
    ],
    mod: 9e15,
  };
  expect(await mergeBackupText(JSON.stringify(foreign))).toMatchObject({ ok: true });
  const now = currentBooks();
  expect(now.slot1[0]).toMatchObject({ ph: "0100", e: [{ id: "e-0" }, { id: "e-9" }] });
  expect([...now.slot1, ...now.slot2, ...now.slot3].map(({ id }) => id).sort()).toEqual([
    "c-1",
    "c-2",
    "c-9",
  ]);
  expect(now.users.map(({ id, h, off }) => [id, h, off])).toEqual([
    ["u-1", "own", undefined],
    // An administrator from a file waits until the one of the shop lets him in.
    ["u-2", "own", true],
  ]);
  expect(now.sync.mod).toBeLessThan(9e15);
});

const user = { name: "سيد", u: "s", s: "s", h: "h", perms: [] };
const admin = { ...user, id: "admin", role: "admin" } as const;
const staff = { ...user, id: "staff", role: "staff" } as const;

test("a stranger's file locks no shop that works without a lock; a new device takes its users", () => {
  const urs = [admin, staff];
  const text = JSON.stringify({ v: 7, customers: [party({ id: "c-9" })], urs });
  const lockAfter = (own: Books) => {
    const plan = planMerge(text, own, Date.now());
    expect(plan.ok && plan.changes.users?.map(({ id }) => id)).toEqual(["admin", "staff"]);
    return plan.ok && hasLock(plan.changes.users ?? []);
  };
  expect([lockAfter(shop), lockAfter(books())]).toEqual([false, true]);
});

test("a restored file locks no shop in which no administrator could log in", () => {
  const lockAfter = (users: Books["users"], urs: Books["users"]) => {
    const plan = planRestore(JSON.stringify({ v: 7, customers: [], urs }), { ...shop, users });
    return plan.ok && hasLock(plan.changesOf({ ...shop, users }, Date.now()).users ?? []);
  };
  expect(lockAfter([], [staff])).toBe(false);
  expect(lockAfter([{ ...admin, off: true }], [admin, staff])).toBe(false);
  expect(lockAfter([], [admin, staff])).toBe(true);
});

test("a restored file brings nobody back who was dismissed", () => {
  const now = { ...shop, users: [admin], sync: { ...shop.sync, tomb: { staff: 7 } } };
  const plan = planRestore(JSON.stringify({ v: 7, customers: [], urs: [admin, staff] }), now);
  expect(plan.ok && plan.changesOf(now, Date.now()).users).toEqual([admin]);
});

test.each([
  { merging: "u-2", stays: "u-2" },
  { merging: "nobody", stays: "u-1" },
])(
  "whom a merged file dismissed goes, but with $merging logged in $stays keeps the key",
  async ({ merging, stays }) => {
    const user = { name: "كريم", u: "k", s: "s", h: "h", perms: [] };
    const users = (["u-0", "u-1", "u-2"] as const).map((id): Books["users"][0] => ({
      ...user,
      id,
      role: id === "u-0" ? "staff" : "admin",
    }));
    open({ users });
    loggedInUser.set(findRecord(users, merging) ?? null);
    const tomb = { "u-0": 7, "u-1": 7, "u-2": 7 };
    await mergeBackupText(JSON.stringify({ v: 7, customers: [], tomb }));
    loggedInUser.set(null);
    expect(stores.users.get().map(({ id }) => id)).toEqual([stays]);
  },
);

test("what a file's marks remove lies in the bin, as the answer says", async () => {
  const tomb = { "c-1": 9e15, "i-1": 9e15 };
  const outcome = await mergeBackupText(JSON.stringify({ v: 7, customers: [], tomb }));
  expect(outcome.text).toContain("2 سجل ممسوح في الملف اتمسح من هنا كمان. لو عايزه دوّر");
  expect([stores.slot1.get(), stores.items.get()]).toEqual([[], []]);
  expect(stores.bin.get()).toMatchObject([
    { kind: "party", p: { c: shop.slot1[0] } },
    { kind: "item", p: { it: shop.items[0] } },
  ]);
});

test("another device's file makes no collected due pending again, and a restored one is as old as its text", async () => {
  const due = { id: "d-1", party: "c-1", dir: "in", amt: 70, cur: "EGP", due: "5/3", note: "" };
  open({ dues: [{ ...due, dir: "in", st: "p", ts: 0 }], slot1: [party()] });
  const text = backupText({ ...currentBooks(), changeTimes: [{ id: "c-1", t: 5 }] });
  applyPosting((now, moment) => completeDue(now, { dueId: "d-1", isPosted: true }, moment));
  lookForChanges();
  const later = text.replace(/"mod":\d+/, '"mod":9000000000000000');
  expect(await mergeBackupText(later)).toMatchObject({ ok: true });
  expect(stores.dues.get()).toMatchObject([{ st: "d", posted: true }]);
  expect(await restoreFromBackupText(text)).toMatchObject({ ok: true });
  expect(stores.changeTimes.get()).toEqual([{ id: "c-1", t: 5 }]);
});

test("loading moves no time; an edit, a deletion and a return leave their marks, and the bin gets the reason", () => {
  expect(stores.sync.get().mod).toBeGreaterThan(5);
  open({ sync: { ...shop.sync, mod: 5 } });
  expect(lookForChanges()).toBe(false);
  expect(stores.sync.get().mod).toBe(5);

  stores.slot1.set(([first]) => [{ ...first!, name: "أحمد علي" }]);
  lookForChanges();
  expect(stores.changeTimes.get().at(-1)?.id).toBe("c-1");

  remove("c-1", "اتقفل");
  lookForChanges();
  expect(stores.bin.get()).toMatchObject([{ kind: "party", why: "اتقفل" }]);
  // Its lines go with it and need no marks of their own.
  expect(Object.keys(stores.sync.get().tomb)).toEqual(["c-1"]);
});

test("what is undone right after a deletion does not lie in the bin under its reason", () => {
  const work = { id: "as-1", no: "", name: "", pid: "c-2", val: 900, cur: "EGP", pays: [] };
  open({ assignments: [work] as unknown as Books["assignments"] });
  const event = { id: "as-1", amount: 200, note: "", boxId: "k-1" };
  applyPosting((now, moment) => addAssignmentPayment(now, event, moment));
  remove("c-1", "اتقفل");
  const payId = stores.assignments.get()[0]?.pays[0]?.id ?? "";
  applyPosting((now) => deleteAssignmentPayment(now, { id: "as-1", payId }));
  lookForChanges();
  expect(stores.cash.get()).toEqual(shop.cash);
  expect(stores.bin.get().map(({ kind }) => kind)).toEqual(["party"]);
});
