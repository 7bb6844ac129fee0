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
import { deleteAny, withBin } from "../../../test/randomEvents.ts";
import { defaultSettings, type Project } from "../../core/records/settings.ts";
import type { Deal } from "../../core/records/trade.ts";
import { cashBalance, partyBalance } from "../../core/values/balances.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { itemStock } from "../../core/values/stock.ts";
import { projectTotals } from "../../trade/projects/projects.ts";
import { exchange, type SyncDevice, type SyncDrive } from "../merge/exchange.ts";
import { partiesOf } from "../partySlots.ts";
import { addAssignmentPayment } from "../postings/assignmentPosting.ts";
import { restoreFromBin } from "../postings/binPosting.ts";
import { postDealToParty, postDealToStock } from "../postings/dealPosting.ts";
import { deleteDocument, postDocument } from "../postings/documentPosting.ts";
import { addLedgerEntry } from "../postings/ledgerPosting.ts";
import { deleteParty } from "../postings/partyPosting.ts";
import { postPayroll } from "../postings/payrollPosting.ts";
import type { Moment, Posting } from "../postings/posting.ts";
import { spendOnProject } from "../postings/projectPosting.ts";
import { clearCheque, completeDue } from "../postings/settlePosting.ts";
import { cancelWeighTicket, recordSecondWeight } from "../postings/weighPosting.ts";
import type { Books } from "../storeList.ts";
import { backupText } from "./backupText.ts";
import { mergeRules } from "./bookSnapshot.ts";
import { planMerge } from "./mergeBackupText.ts";
import { planRestore } from "./planRestore.ts";

// Two or three devices settle the same cheques, dues, deals and weighings while apart. In between they restore old
// points, merge each other's files, leave synchronisation and come back, and their pages die. An account of what was
// done, kept apart from the program, tells what the books must hold in the end.

/** "party c-1", "cash" or "stock سكر" to its amount. */
type Effect = Record<string, number>;
/** What was done, by a name that is the same wherever it was done; its worth may hang on how it was done last. */
type Facts = Map<string, (last: Books) => Effect>;

const things = [1, 2, 3, 4, 5, 6];
const accounts = ["c-1", "c-2", "c-3"];
const partyOf = (n: number) => accounts[n % 3]!;

const start = () =>
  books({
    slot1: [party({ id: "c-1" }), party({ id: "c-2", name: "منى" })],
    slot2: [party({ id: "c-3", name: "سيد" })],
    items: [item({ id: "i-1" })],
    cash: [cashBox(), cashBox({ id: "k-2" })],
    cheques: things.map((n) => ({
      id: `q-${n}`,
      no: "",
      dir: "in",
      bank: "",
      amt: 100,
      cur: "EGP",
      due: "1/4",
      st: "p",
      party: partyOf(n),
      note: "",
      d: "1/3",
    })) as Books["cheques"],
    dues: things.map((n) => ({
      id: `d-${n}`,
      dir: "in",
      amt: 7,
      cur: "EGP",
      due: "1/4",
      note: "",
      st: "p",
      ts: 0,
      party: partyOf(n),
    })) as Books["dues"],
    deals: things.map((n) => ({
      id: `p-${n}`,
      no: "",
      d: "",
      t: "",
      cur: "EGP",
      cust: partyOf(n),
      sup: "",
      ship: "",
      costs: [],
      lines: [
        {
          item: "أرز",
          qty: 2,
          buy: 1,
          sell: 9,
        },
      ],
    })),
    weighings: things.map((n) => ({
      id: `w-${n}`,
      no: "",
      d: "",
      tm: "",
      st: "open",
      veh: "",
      drv: "",
      pid: partyOf(n),
      pn: "",
      cur: "EGP",
      dir: "out",
      item: "رمل",
      w1: 900,
      unit: "kg",
      price: 2,
      note: "",
    })) as Books["weighings"],
    assignments: [
      {
        id: "as-1",
        no: "",
        d: "",
        st: "run",
        kind: "company",
        name: "",
        desc: "",
        pid: "c-1",
        val: 0,
        cur: "EGP",
        pays: [],
      },
    ] as unknown as Books["assignments"],
    staff: { emps: [{ id: "em-1", name: "علي", cur: "EGP", salary: 50 }], att: {} },
    settings: { ...defaultSettings, prj: ["1", "2"].map(oldProject) },
  });

/** Projects that moved here from older versions count their tasks anew in each. */
const oldProject = (id: string): Project => ({
  id,
  name: "عمارة",
  cur: "EGP",
  budget: 1000,
  d: "",
  items: [{ id: `pi-${id}`, n: "نقل", b: 0, l: [] }],
  ts: ["1", "2"].map((task) => ({ id: task, t: "", own: "", due: "", pr: 0, dn: false, u: 0 })),
});

class Player {
  readonly device: Device;
  facts: Facts = new Map();
  points: { text: string; facts: Facts }[] = [];
  /** What its page has written for sure. */
  written: { books: Books; facts: Facts };

  constructor(clock: () => number, isOn: boolean) {
    this.device = new Device(start(), clock);
    this.switch(isOn);
    this.written = { books: this.device.books, facts: new Map() };
  }
  get books() {
    return this.device.books;
  }
  /** Whether it is there for an event: what lies in the recycle bin gets nothing. */
  has(id: string) {
    const { slot1, slot2, slot3, cash } = this.books;
    return [slot1, slot2, slot3, cash].some((list) => list.some((record) => record.id === id));
  }
  switch(on: boolean) {
    this.device.books = { ...this.books, sync: { ...this.books.sync, on } };
  }
  do(posting: Posting, name: string, worth: (last: Books) => Effect) {
    if (!posting.ok) return;
    this.device.change(after(this.books, posting));
    this.facts.set(name, worth);
  }
  /** An account, a box or an item goes into the recycle bin. */
  shelve(random: Random) {
    this.device.change(withBin(this.books, deleteAny(this.books, random), this.device.clock()));
  }
  /** Before anybody hears of it: what others write there meanwhile would go with it. */
  unshelve() {
    for (const { id, kind } of this.books.bin) {
      const posting = holders.includes(kind) && restoreFromBin(this.books, id);
      if (posting && posting.ok) this.device.change(after(this.books, posting));
    }
  }
  changeProject(id: string, change: (project: Project) => Project) {
    const { settings } = this.books;
    const prj = settings.prj!.map((project) => (project.id === id ? change(project) : project));
    this.device.change({ ...this.books, settings: { ...settings, prj } });
  }
}

const holders = ["party", "cash", "item"];
const newId = countingIds();

type Happening = (player: Player, random: Random, moment: Moment) => void;

const happenings: Happening[] = [
  function entryHappens(player, random, moment) {
    const [partyId, db] = [random.of(accounts)!, Math.ceil(random.next() * 90)];
    const line = entry({ id: newId("e"), db });
    const posting = addLedgerEntry(player.books, { partyId, entry: line }, moment);
    player.do(posting, line.id, () => ({ [`party ${partyId}`]: db }));
  },
  function invoiceHappens(player, random, moment) {
    const pid = random.of(accounts)!;
    const lines = [{ n: "سكر", q: 2, p: 5, id: "i-1" }];
    const document = documentRecord({ id: newId("doc"), pid, lines, paid: 4 });
    const boxId = player.has("k-1") ? "k-1" : "";
    const posting = postDocument(player.books, { document, boxId }, moment);
    player.do(posting, document.id, () => ({
      [`party ${pid}`]: 6,
      cash: boxId ? 4 : 0,
      "stock سكر": -2,
    }));
  },
  function paymentHappens(player, _, moment) {
    const event = { id: "as-1", amount: 3, note: "", boxId: "k-1" };
    const paid = player.has("c-1") ? -3 : 0;
    const posting = addAssignmentPayment(player.books, event, moment);
    player.do(posting, newId("pay"), () => ({ "party c-1": paid, cash: 3 }));
  },
  function chequeIsCleared(player, random, moment) {
    const [n, boxId] = [random.of(things)!, random.of(["", "k-1", "k-2"])];
    const posting = clearCheque(player.books, { chequeId: `q-${n}`, boxId }, moment);
    player.do(posting, `q-${n}`, ({ cheques }) => ({
      cash: findRecord(cheques, `q-${n}`)?.box ? 100 : 0,
    }));
    if (posting.ok && player.has(partyOf(n)))
      player.facts.set(`q-${n} in the account`, () => ({ [`party ${partyOf(n)}`]: -100 }));
  },
  function dueIsKept(player, random, moment) {
    const [n, isPosted] = [random.of(things)!, random.next() < 0.7];
    const posting = completeDue(player.books, { dueId: `d-${n}`, isPosted }, moment);
    player.do(posting, `d-${n}`, ({ dues }) => ({
      [`party ${partyOf(n)}`]: findRecord(dues, `d-${n}`)?.posted ? -7 : 0,
    }));
  },
  function dueIsPutOff(player, random) {
    const due = findRecord(player.books.dues, `d-${random.of(things)}`);
    if (due?.st !== "p") return;
    const dues = replaceRecords(player.books.dues, [{ ...due, due: newId("later") }]);
    player.device.change({ ...player.books, dues });
  },
  function dealIsSold(player, random, moment) {
    const n = random.of(things)!;
    const posting = postDealToParty(player.books, { dealId: `p-${n}`, side: "sale" }, moment);
    player.do(posting, `sold p-${n}`, () => ({ [`party ${partyOf(n)}`]: 18 }));
  },
  function dealGoesOut(player, random, moment) {
    const n = random.of(things)!;
    const posting = postDealToStock(player.books, { dealId: `p-${n}`, direction: "out" }, moment);
    player.do(posting, `out p-${n}`, () => ({ "stock أرز": -2 }));
  },
  function projectIsPaidFor(player, random, moment) {
    const [projectId, boxId] = [random.of(["1", "2"])!, random.of(["k-1", "k-2"])!];
    const amount = Math.ceil(random.next() * 90);
    const event = { projectId, itemId: `pi-${projectId}`, boxId, amount, note: newId("note") };
    const posting = spendOnProject(player.books, event, moment);
    player.do(posting, event.note, () => ({ [`project ${projectId}`]: amount, cash: -amount }));
  },
  function taskIsAdded(player, random) {
    const [id, projectId] = [newId("pt"), random.of(["1", "2"])!];
    player.changeProject(projectId, ({ ts = [], ...project }) => ({
      ...project,
      ts: [...ts, { id, t: "", own: "", due: "", pr: 0, dn: false, u: 0 }],
    }));
    player.facts.set(id, () => ({ [`tasks ${projectId}`]: 1 }));
  },
  function projectChangesHands(player, random) {
    player.changeProject(random.of(["1", "2"])!, (project) => ({ ...project, own: newId("own") }));
  },
  function salaryIsPaid(player, random, moment) {
    const [ym, boxId] = [`2026-0${random.of(things)}`, random.of(["k-1", "k-2"])!];
    const posting = postPayroll(player.books, { ym, boxId, dept: "__all", total: 50 }, moment);
    player.do(posting, `salary ${ym}`, () => ({ cash: -50 }));
  },
  function lorryLeaves(player, random, moment) {
    const [id, w2] = [`w-${random.of(things)}`, 100 + Math.floor(random.next() * 50)];
    const posting = recordSecondWeight(player.books, { id, w2 }, moment);
    player.do(posting, id, ({ weighings }) => {
      const { pid = "", net = 0 } = findRecord(weighings, id) ?? {};
      return { [`party ${pid}`]: net * 2, "stock رمل": -net };
    });
  },
];

const inTheBin: Happening[] = [
  function somethingIsShelved(player, random) {
    player.shelve(random);
  },
  function allComesBack(player) {
    player.unshelve();
  },
];

const deletions: Happening[] = [
  function documentGoes(player, random) {
    const { id = "" } = random.of(player.books.documents) ?? {};
    player.do(deleteDocument(player.books, id), id, () => ({}));
  },
  function weighingGoes(player, random) {
    const { id = "" } = random.of(player.books.weighings) ?? {};
    if (random.next() < 0.3) player.do(cancelWeighTicket(player.books, id), id, () => ({}));
  },
  function projectIsTidied(player, random) {
    const goes = () => random.next() < 0.3;
    player.changeProject(random.of(["1", "2"])!, ({ items, ts = [], ...project }) => ({
      ...project,
      items: items.map((item) => ({ ...item, l: item.l.filter(() => !goes()) })),
      ts: ts.filter(() => !goes()),
    }));
  },
  function accountGoes(player, random) {
    const id = random.of(accounts)!;
    if (random.next() < 0.3) player.do(deleteParty(player.books, id), id, () => ({}));
  },
];

function restore(player: Player, { text, facts }: Player["points"][0]): void {
  player.unshelve();
  const plan = planRestore(text, player.books);
  if (!plan.ok) throw new Error(plan.reason);
  const changes = plan.changesOf(player.books, player.device.clock());
  player.device.books = { ...player.books, ...changes };
  player.facts = new Map(facts);
}

function mergeFile(player: Player, text: string): void {
  const plan = planMerge(text, player.books, player.device.clock());
  if (!plan.ok) throw new Error(plan.reason);
  player.device.books = { ...player.books, ...plan.changes };
}

function mergeBooks(player: Player, other: Player): void {
  for (const side of [player, other]) side.unshelve();
  mergeFile(player, backupText(other.books));
  player.facts = new Map([...player.facts, ...other.facts]);
}

function pageDies(player: Player): void {
  player.device.books = player.written.books;
  player.facts = new Map(player.written.facts);
  for (const key of Object.keys(player.device.last)) delete (player.device.last as Effect)[key];
}

/** The figures as the screens tell them. */
function figures({ slot1, slot2, slot3, items, cash, settings }: Books): Effect {
  const parties = partiesOf(slot1, slot2, slot3).all;
  const stockOf = (name: string) =>
    sumBy(
      items.filter((record) => record.name === name),
      itemStock,
    );
  return {
    ...Object.fromEntries(parties.map((record) => [`party ${record.id}`, partyBalance(record)])),
    ...Object.fromEntries(
      (settings.prj ?? []).flatMap((project) => [
        [`project ${project.id}`, projectTotals(project, { cash, parties }).spent],
        [`tasks ${project.id}`, (project.ts?.length ?? 0) - 2],
      ]),
    ),
    cash: sumBy(cash, cashBalance),
    ...Object.fromEntries(["سكر", "أرز", "رمل"].map((name) => [`stock ${name}`, stockOf(name)])),
  };
}

function accountOf(facts: Facts, last: Books): Effect {
  const sums = Object.fromEntries(Object.keys(figures(last)).map((place) => [place, 0]));
  for (const worth of facts.values())
    for (const [place, amount] of Object.entries(worth(last)))
      sums[place] = round2((sums[place] ?? 0) + amount);
  return sums;
}

/** Lets some devices live, and brings them together in the end. Every one holds the same then, and a quiet network stays quiet. */
async function live(seed: number, possible: readonly Happening[]): Promise<Player[]> {
  const random = randomFrom(seed * 7919);
  let time = 1_000_000;
  const drive = badDrive(random);
  const players = [
    new Player(() => ++time, true),
    new Player(() => ++time + (seed % 3) * 400, true),
    // Knows the others only by their files until the end.
    ...(seed % 2 ? [new Player(() => ++time, false)] : []),
  ];
  const factsOf = new Map<string, Facts>();
  const run = async (player: Player) => {
    const { device } = player;
    if (!player.books.sync.on) return;
    player.unshelve();
    let known: Facts = new Map();
    const shared: SyncDrive = {
      get: async () => {
        const reply = await drive.get();
        known = factsOf.get(reply.text ?? "") ?? known;
        return reply;
      },
      put: (text) => {
        factsOf.set(text, new Map(player.facts));
        return drive.put(text);
      },
    };
    const side: SyncDevice = {
      snapshot: device.snapshot,
      refusal: () => Promise.resolve(player.books.sync.on ? "" : "stopped"),
      take: (merged, ours) => {
        player.facts = new Map([...player.facts, ...known]);
        return device.take(merged, ours);
      },
    };
    await exchange(side, shared, mergeRules, device.last);
  };

  for (let step = 0; step < 150; step++) {
    const player = random.of(players)!;
    const what = random.next();
    const moment = { now: new Date(2026, 2, 5), newId, user: null };
    if (what < 0.66) random.of(possible)!(player, random, moment);
    else if (what < 0.85) await run(player);
    else if (what < 0.88)
      player.points.push({ text: backupText(player.books), facts: new Map(player.facts) });
    else if (what < 0.9 && player.points.length > 0) restore(player, random.of(player.points)!);
    else if (what < 0.92) mergeBooks(player, random.of(players)!);
    else if (what < 0.94) pageDies(player);
    else if (what < 0.97) player.written = { books: player.books, facts: new Map(player.facts) };
    else if (player !== players[2]) player.switch(!player.books.sync.on);
  }
  drive.isGood = true;
  for (const player of players) player.switch(true);
  for (let round = 0; round < 4; round++) for (const player of players) await run(player);

  const [first, ...others] = players;
  for (const other of others) expect(essence(other.books)).toEqual(essence(first!.books));
  const written = drive.text;
  for (const player of players) await run(player);
  expect(drive.text).toBe(written);
  return players;
}

const seeds = [...seedsOf(50), 1285];

test.each(seeds)(
  "nothing is missing and nothing doubled after restores, merged files and dead pages, history %i",
  async (seed) => {
    const players = await live(seed, [...happenings, ...inTheBin]);
    const { books: last } = players[0]!;
    const facts = new Map(players.flatMap((player) => [...player.facts]));
    expect(figures(last)).toEqual(accountOf(facts, last));
  },
);

test.each(seeds)("with deletions too, every event is whole or gone, history %i", async (seed) => {
  const [first] = await live(seed, [...happenings, ...deletions, ...deletions]);
  const { parties, items, cash, documents, weighings } = essence(first!.books);
  const present = [parties.map(({ e }) => e), cash.map(({ e }) => e), items.map(({ m }) => m)];
  const lines = new Set(present.flat(2).map(({ id }) => id));
  const needed = documents.flatMap(({ id, pid, eids, ceid = "" }) => {
    const hasAccount = parties.some((account) => account.id === pid);
    return [`mv-${id}-0`, ceid, ...(hasAccount ? eids : [])];
  });
  expect(needed.filter((id) => !lines.has(id))).toEqual([]);
  const moved = weighings.filter(({ st }) => st === "done").map(({ id }) => `mv-wgh-${id}`);
  const goods = [...lines].filter((id) => /^mv-(doc|wgh)-/.test(id));
  expect(goods.filter((id) => !needed.includes(id) && !moved.includes(id))).toEqual([]);
});

function twoDevices() {
  const drive = badDrive(randomFrom(1));
  drive.isGood = true;
  let time = 1_000_000;
  const [phone, desktop] = [new Player(() => ++time, true), new Player(() => ++time, true)];
  const moment = { now: new Date(2026, 2, 5), newId, user: null };
  const meet = async (...players: Player[]) => {
    for (const { device } of players) await exchange(device, drive, mergeRules, device.last);
  };
  return { phone, desktop, meet, moment };
}

test("a deal keeps its new goods when another device posts the sale meanwhile", async () => {
  const { phone, desktop, meet, moment } = twoDevices();

  const [deal] = phone.books.deals as Deal[];
  const grown = { ...deal!, lines: [...deal!.lines, { item: "سكر", qty: 1, buy: 1, sell: 2 }] };
  phone.device.change({ ...phone.books, deals: replaceRecords(phone.books.deals, [grown]) });
  const posting = postDealToParty(desktop.books, { dealId: "p-1", side: "sale" }, moment);
  desktop.do(posting, "", () => ({}));
  await meet(phone, desktop, phone);

  expect(phone.books.deals[0]).toEqual({ ...grown, postS: true });
  expect(essence(desktop.books)).toEqual(essence(phone.books));
});

test.each([
  ["merged", mergeFile],
  ["restored", (player: Player, text: string) => restore(player, { text, facts: new Map() })],
])("a right taken from an employee stays taken on the Drive after a %s file", async (_, take) => {
  const { phone, desktop, meet } = twoDevices();
  const cashier = { id: "u-1", name: "", u: "", s: "", h: "", role: "staff" as const };
  const users = [{ ...cashier, perms: ["pos", "tre", "del"] }];
  for (const { device } of [phone, desktop]) device.books = { ...device.books, users };
  const old = backupText(phone.books);
  phone.device.change({ ...phone.books, users: [{ ...cashier, perms: ["pos", "del"] }] });
  take(desktop, backupText(phone.books));
  take(phone, old);
  await meet(phone, desktop, phone);
  for (const { books: now } of [phone, desktop])
    expect(now.users).toEqual([{ ...cashier, perms: ["pos", "del"] }]);
});

test("a salary paid on two devices stands once when one of the boxes comes back from the bin", async () => {
  const { phone, desktop, meet, moment } = twoDevices();
  const salary = { ym: "2026-01", dept: "__all", total: 50 };
  phone.do(postPayroll(phone.books, { ...salary, boxId: "k-1" }, moment), "", () => ({}));
  desktop.do(postPayroll(desktop.books, { ...salary, boxId: "k-2" }, moment), "", () => ({}));
  const left = { ...desktop.books, cash: desktop.books.cash.filter(({ id }) => id !== "k-2") };
  desktop.device.change(withBin(desktop.books, left, 0));
  await meet(phone, desktop, phone);
  const [row] = desktop.books.bin;
  desktop.device.change(after(desktop.books, restoreFromBin(desktop.books, row!.id)));
  // The other one may be off for days.
  await meet(desktop);
  expect(sumBy(desktop.books.cash, cashBalance)).toBe(-50);
  await meet(phone);
  expect(essence(phone.books)).toEqual(essence(desktop.books));
});

test("a deal sold on two devices, whose customer was changed in between, stands in one account", async () => {
  const { phone, desktop, meet, moment } = twoDevices();
  const moved = { ...phone.books.deals[0]!, cust: "c-3" } as Deal;
  phone.device.change({ ...phone.books, deals: replaceRecords(phone.books.deals, [moved]) });
  for (const player of [phone, desktop])
    player.do(
      postDealToParty(player.books, { dealId: "p-1", side: "sale" }, moment),
      "",
      () => ({}),
    );
  await meet(phone, desktop, phone);

  expect(figures(phone.books)).toMatchObject({ "party c-2": 0, "party c-3": 18 });
  expect(essence(desktop.books)).toEqual(essence(phone.books));
});

test("an account that a restore brings back has the lines of the invoices that came after it", async () => {
  const { phone, desktop, meet, moment } = twoDevices();
  const backup = backupText(phone.books);

  const document = documentRecord({ id: newId("doc"), lines: [{ n: "سكر", q: 2, p: 5 }], paid: 4 });
  phone.do(postDocument(phone.books, { document, boxId: "k-1" }, moment), "", () => ({}));
  await meet(phone, desktop);
  desktop.do(deleteParty(desktop.books, "c-1"), "", () => ({}));
  await meet(desktop, phone);
  restore(phone, { text: backup, facts: new Map() });
  await meet(phone, desktop, phone);

  expect(figures(phone.books)).toMatchObject({ "party c-1": 6, cash: 4, "stock سكر": -2 });
  expect(essence(desktop.books)).toEqual(essence(phone.books));
});

test("a new phone gets an account back with the invoices that were made while it lay in the bin", async () => {
  const { phone, desktop, meet, moment } = twoDevices();
  const ofAnother = backupText(phone.books);
  const document = documentRecord({ id: newId("doc"), lines: [{ n: "سكر", q: 2, p: 5 }], paid: 4 });
  desktop.do(postDocument(desktop.books, { document }, moment), "", () => ({}));
  const left = after(phone.books, deleteParty(phone.books, "c-1"));
  phone.device.change(withBin(phone.books, left, 0));
  await meet(phone, desktop, phone);

  const fresh = new Player(() => 1_000_000, false);
  restore(fresh, { text: backupText(phone.books), facts: new Map() });
  mergeFile(fresh, ofAnother);
  expect(figures(fresh.books)).toMatchObject({ "party c-1": 6 });
});
