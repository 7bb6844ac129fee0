import { expect, test } from "vitest";

import {
  after,
  books,
  cashBox,
  documentRecord,
  entry,
  moment,
  party,
  productionOrder,
} from "../../../test/builders.ts";
import type { DocumentKind } from "../../core/records/document.ts";
import { cashBalance, partyBalance } from "../../core/values/balances.ts";
import { round2, round6, sumBy } from "../../core/values/numbers.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import type { Books } from "../storeList.ts";
import { addAssignment, addAssignmentPayment, deleteAssignment } from "./assignmentPosting.ts";
import { postDealToParty, postDealToStock } from "./dealPosting.ts";
import { deleteDocument, postDocument } from "./documentPosting.ts";
import { addLedgerEntry, deleteLedgerEntry } from "./ledgerPosting.ts";
import type { Posting } from "./posting.ts";
import { executeProductionOrder, undoProductionOrder } from "./productionPosting.ts";
import { postPosSale } from "./salePosting.ts";
import { cancelWeighTicket, recordFirstWeight, recordSecondWeight } from "./weighPosting.ts";

// Posts and undoes events at random and holds balances, stock and cash against a recount of what each event is worth.

/** What an event changes: "party c-1", "stock سكر/main" or "cash k-1" to its amount. */
type Effect = Record<string, number>;

interface HappenedEvent {
  effect: Effect;
  undo?: (now: Books) => Posting;
  /** What outlives the undoing. */
  stays?: Effect;
}

const at = moment();
const parties = ["c-1", "c-2", "supp"];
const boxes = ["k-1", "k-2"];
const goods = ["سكر", "زيت", "شاي", "أرز"];
const places = ["main", "w-2"];

function randomFrom(seed: number) {
  let state = seed;
  const next = () => {
    state = (state * 1_103_515_245 + 12_345) % 2_147_483_648;
    return state / 2_147_483_648;
  };
  return {
    next,
    of: <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)]!,
    amount: () => Math.ceil(next() * 50_000) / 100,
    quantity: () => Math.ceil(next() * 9_000) / 1000,
  };
}
type Random = ReturnType<typeof randomFrom>;

type Happening = (now: Books, random: Random) => { now: Books; event: HappenedEvent };

const signs: Record<DocumentKind, { party: number; stock: number; cash: number }> = {
  inv: { party: 1, stock: -1, cash: 1 },
  pinv: { party: -1, stock: 1, cash: -1 },
  sret: { party: -1, stock: 1, cash: -1 },
  pret: { party: 1, stock: -1, cash: 1 },
  qt: { party: 0, stock: 0, cash: 0 },
  rcpt: { party: -1, stock: 0, cash: 1 },
  pay: { party: 1, stock: 0, cash: -1 },
};

const happenings: Happening[] = [
  function documentHappens(now, random) {
    const kind = random.of(Object.keys(signs) as DocumentKind[]);
    const isVoucher = kind === "rcpt" || kind === "pay";
    const [pid, boxId, wh] = [random.of(parties), random.of(boxes), random.of(places)];
    const lines = isVoucher
      ? []
      : [0, 1].map(() => ({ n: random.of(goods), q: random.quantity(), p: random.amount() }));
    const total = isVoucher ? random.amount() : round2(sumBy(lines, ({ q, p }) => q * p));
    const paid = isVoucher ? 0 : round2(total * random.of([0, 0.3, 1]));
    const id = at.newId("doc");
    const sign = signs[kind];
    const effect: Effect = {
      [`party ${pid}`]: sign.party * (total - paid),
      [`cash ${boxId}`]: sign.cash * (isVoucher ? total : paid),
    };
    for (const { n, q } of lines) addTo(effect, { [`stock ${n}/${wh}`]: sign.stock * q });
    const document = documentRecord({ id, kind, pid, wh, lines, total, paid });
    return {
      now: after(now, postDocument(now, { document, boxId }, at)),
      event: { effect, undo: (later) => deleteDocument(later, id) },
    };
  },
  function ledgerEntryHappens(now, random) {
    const [partyId, boxId, name] = [random.of(parties), random.of(boxes), random.of(goods)];
    const [amount, quantity] = [random.amount(), random.quantity()];
    const isSale = random.next() < 0.5;
    const line = isSale ? { db: amount, qo: quantity } : { cr: amount, qi: quantity };
    const id = at.newId("e");
    const sign = isSale ? 1 : -1;
    const cash = { [`cash ${boxId}`]: -sign * amount };
    return {
      now: after(
        now,
        addLedgerEntry(now, { partyId, boxId, item: { name }, entry: entry({ id, ...line }) }, at),
      ),
      event: {
        effect: {
          [`party ${partyId}`]: sign * amount,
          [`stock ${name}/main`]: -sign * quantity,
          ...cash,
        },
        undo: (later) => deleteLedgerEntry(later, { partyId, entryId: id }),
        stays: cash,
      },
    };
  },
  function saleHappens(now, random) {
    if (now.items.length === 0) return { now, event: { effect: {} } };
    const { id, name } = random.of(now.items);
    const [cust, box, qty, price] = [
      random.of([...parties, ""]),
      random.of(boxes),
      random.quantity(),
      random.amount(),
    ];
    const value = round2(qty * price);
    const paid = cust ? round2(value / 3) : value;
    const sale = {
      lines: [{ id, name, qty, price }],
      cust,
      box,
      cur: "EGP",
      paid,
      vat: 0,
      rate: 0,
      disc: 0,
    };
    const effect: Effect = { [`stock ${name}/main`]: -qty, [`cash ${box}`]: paid };
    if (cust) effect[`party ${cust}`] = value - paid;
    return { now: after(now, postPosSale(now, sale, at)), event: { effect } };
  },
  function weighingHappens(now, random) {
    const [pid, name, price] = [random.of(parties), random.of(goods), random.of([0, 2.5])];
    const isIn = pid === "supp";
    const [w1, w2] = [5000 + Math.floor(random.next() * 900), 4000];
    const draft = {
      veh: "",
      drv: "",
      pn: "",
      cur: "EGP",
      unit: "kg",
      note: "",
      dir: isIn ? "in" : "out",
    } as const;
    const open = after(now, recordFirstWeight(now, { ...draft, pid, item: name, price, w1 }, at));
    const id = open.weighings.at(-1)!.id;
    const sign = isIn ? 1 : -1;
    return {
      now: after(open, recordSecondWeight(open, { id, w2 }, at)),
      event: {
        effect: {
          [`stock ${name}/main`]: sign * (w1 - w2),
          [`party ${pid}`]: -sign * (w1 - w2) * price,
        },
        undo: (later) => cancelWeighTicket(later, id),
      },
    };
  },
  function workHappens(now, random) {
    const [pid, boxId, val, amount] = [
      random.of(parties),
      random.of(boxes),
      random.amount(),
      random.amount(),
    ];
    const draft = { kind: "company", name: "", desc: "", cur: "EGP" } as const;
    const added = after(now, addAssignment(now, { ...draft, pid, val }, at));
    const { id } = added.assignments.at(-1)!;
    const sign = pid === "supp" ? -1 : 1;
    return {
      now: after(added, addAssignmentPayment(added, { id, amount, note: "", boxId }, at)),
      event: {
        effect: { [`party ${pid}`]: sign * (val - amount), [`cash ${boxId}`]: sign * amount },
        undo: (later) => deleteAssignment(later, id),
      },
    };
  },
  function dealHappens(now, random) {
    const [item, qty, sell] = [random.of(goods), random.quantity(), random.amount()];
    const deal = {
      id: "",
      no: "",
      d: "",
      t: "",
      cur: "EGP",
      cust: "c-1",
      sup: "",
      ship: "",
      costs: [],
      lines: [{ item, qty, buy: 0, sell }],
    };
    const sold = after(now, postDealToParty(now, { deal, side: "sale" }, at));
    return {
      now: after(sold, postDealToStock(sold, { deal, direction: "out" }, at)),
      event: { effect: { "party c-1": round2(qty * sell), [`stock ${item}/main`]: -qty } },
    };
  },
  function productionHappens(now, random) {
    const [made, used] = [random.of(now.items), random.of(now.items)];
    if (!made || !used) return { now, event: { effect: {} } };
    const [quantity, raw] = [random.quantity(), random.quantity()];
    const order = productionOrder({
      id: at.newId("pr"),
      fin: made.id,
      qty: String(quantity),
      raws: [{ id: used.id, q: String(raw), c: "3" }],
    });
    const drafted = { ...now, production: [...now.production, order] };
    const effect = addTo(
      { [`stock ${made.name}/main`]: quantity },
      { [`stock ${used.name}/main`]: -raw },
    );
    return {
      now: after(drafted, executeProductionOrder(drafted, order.id, at)),
      event: { effect, undo: (later) => undoProductionOrder(later, order.id) },
    };
  },
];

function addTo(sums: Effect, effect: Effect): Effect {
  for (const [place, amount] of Object.entries(effect))
    sums[place] = round6((sums[place] ?? 0) + amount);
  return sums;
}

const recount = (events: readonly HappenedEvent[]) =>
  events.reduce(
    (sums, { effect }) => addTo(sums, effect),
    Object.fromEntries(allPlaces.map((place) => [place, 0])),
  );

const allPlaces = [
  ...parties.map((id) => `party ${id}`),
  ...boxes.map((id) => `cash ${id}`),
  ...goods.flatMap((name) => places.map((place) => `stock ${name}/${place}`)),
];

/** The same figures as the screens tell them. */
function figures({ slot1, slot2, items, cash }: Books): Effect {
  const told: Effect = {};
  for (const account of [...slot1, ...slot2]) told[`party ${account.id}`] = partyBalance(account);
  for (const box of cash) told[`cash ${box.id}`] = cashBalance(box);
  for (const name of goods)
    for (const place of places) {
      const same = items.filter((item) => item.name === name);
      told[`stock ${name}/${place}`] = sumBy(same, (item) => warehouseStock(item, place));
    }
  return told;
}

test.each([1, 2, 3, 4, 5])(
  "after each of many random events all figures hold (seed %i)",
  (seed) => {
    const random = randomFrom(seed);
    let now = books({
      slot1: [party({ id: "c-1" }), party({ id: "supp", k: "s" })],
      slot2: [party({ id: "c-2" })],
      cash: boxes.map((id) => cashBox({ id })),
    });
    let events: HappenedEvent[] = [];
    for (let step = 0; step < 150; step++) {
      const undone =
        random.next() < 0.4 && random.of([undefined, ...events.filter(({ undo }) => undo)]);
      if (undone && undone.undo) {
        now = after(now, undone.undo(now));
        events = events.map((event) => (event === undone ? { effect: undone.stays ?? {} } : event));
      } else {
        const happened = random.of(happenings)(now, random);
        ({ now } = happened);
        events.push(happened.event);
      }
      const expected = Object.entries(recount(events)).map(([place, sum]) => [place, round2(sum)]);
      expect(figures(now), `step ${step}`).toEqual(Object.fromEntries(expected));
    }
  },
);
