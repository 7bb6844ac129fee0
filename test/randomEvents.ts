import {
  addAssignment,
  addAssignmentPayment,
  deleteAssignment,
} from "../src/books/postings/assignmentPosting.ts";
import { binAfter } from "../src/books/postings/binCapture.ts";
import { postPhotoInvoice, undoPhotoInvoice } from "../src/books/postings/capturePosting.ts";
import { postDealToParty, postDealToStock } from "../src/books/postings/dealPosting.ts";
import { deleteCashEntry } from "../src/books/postings/deleteCashEntry.ts";
import { deleteDocument, postDocument } from "../src/books/postings/documentPosting.ts";
import { commitImportBatch, undoImportBatch } from "../src/books/postings/importPosting.ts";
import { addLedgerEntry, deleteLedgerEntry } from "../src/books/postings/ledgerPosting.ts";
import { deleteParty } from "../src/books/postings/partyPosting.ts";
import { postPayroll, undoPayrollPosting } from "../src/books/postings/payrollPosting.ts";
import { type Posting, refuse } from "../src/books/postings/posting.ts";
import {
  executeProductionOrder,
  undoProductionOrder,
} from "../src/books/postings/productionPosting.ts";
import { postPosSale } from "../src/books/postings/salePosting.ts";
import { clearCheque } from "../src/books/postings/settlePosting.ts";
import { changeStore } from "../src/books/postings/storePosting.ts";
import {
  cancelWeighTicket,
  recordFirstWeight,
  recordSecondWeight,
} from "../src/books/postings/weighPosting.ts";
import type { Books } from "../src/books/storeList.ts";
import { recordAudit } from "../src/core/access/auditLog.ts";
import type { DocumentKind } from "../src/core/records/document.ts";
import type { CapturePlan } from "../src/core/records/imports.ts";
import { cashBalance, partyBalance } from "../src/core/values/balances.ts";
import { round2, round3, round6, sumBy } from "../src/core/values/numbers.ts";
import { changeRecord, findRecord } from "../src/core/values/recordIndex.ts";
import { warehouseStock } from "../src/core/values/stock.ts";
import { findStockItem } from "../src/core/values/stockPosting.ts";
import { transferStock, withEditedMove, withoutMove } from "../src/inventory/moves/stockMoves.ts";
import { withTransfer } from "../src/money/treasury/boxEntries.ts";
import {
  after,
  books,
  cashBox,
  documentRecord,
  entry,
  importGroup,
  importRow,
  item,
  moment,
  party,
  productionOrder,
} from "./builders.ts";
import { randomFrom } from "./devices.ts";

// Events at random, each with what it is worth, told apart from the program: the figures of the books are held against it.

/** What an event changes: "party c-1", "stock i-1/main" or "cash k-1" to its amount. */
type Effect = Record<string, number>;

export interface HappenedEvent {
  /** Of the document or entry that the bin may bring back, or of what two devices may both do. */
  id?: string;
  effect: Effect;
  undo?: (now: Books) => Posting;
  /** What outlives the undoing. */
  stays?: Effect;
  isUndone?: boolean;
}

const at = moment();
const staff = {
  emps: [0, 1].map((n) => ({
    id: `em-${n}`,
    name: "",
    dept: `${n}`,
    cur: "EGP",
    salary: 3000 + n,
  })),
  att: {},
};
const months = ["2026-01", "2026-02", "2026-03"];
const drafts = Array.from({ length: 4 }, (_, n) =>
  productionOrder({
    id: `pr-${n}`,
    fin: "i-made",
    qty: "5",
    raws: [{ id: "i-used", q: "2", c: "3" }],
  }),
);
export const start = books({
  staff,
  production: drafts,
  items: ["made", "used"].map((name) => item({ id: `i-${name}`, name })),
  slot1: [party({ id: "c-1" }), party({ id: "supp", k: "s" })],
  slot2: [party({ id: "c-2", cur: "USD" }), party({ id: "c-3", cur: "KWD" })],
  cash: ["EGP", "EGP", "USD", "KWD"].map((cur, i) => cashBox({ id: `k-${i}`, cur })),
});
const goods = ["سكر", "زيت", "شاي", "أرز"];
const places = ["main", "w-2"];

/** With figures, and sure to find something in a list that is never empty. */
export function randomEvents(seed: number) {
  const { next, of } = randomFrom(seed);
  return {
    next,
    of: of as <T>(list: readonly T[]) => T,
    amount: () => Math.ceil(next() * 50_000) / 100,
    quantity: () => Math.ceil(next() * 9_000) / 1000,
  };
}
type Random = ReturnType<typeof randomEvents>;

type Happening = (now: Books, random: Random) => { now: Books; event: HappenedEvent };

export const liveParties = ({ slot1, slot2, slot3 }: Books) => [...slot1, ...slot2, ...slot3];

/** Somebody to trade with, and a box of his currency; either may be missing while it lies in the bin. */
function anybody(now: Books, random: Random) {
  const somebody = random.of(liveParties(now));
  const boxes = now.cash.filter(({ cur }) => cur === somebody?.cur);
  return (
    somebody && { pid: somebody.id, cur: somebody.cur, k: somebody.k, boxId: random.of(boxes)?.id }
  );
}

const nothing = (now: Books) => ({ now, event: { effect: {} } });

/** Where goods of this name went: an item of the same name may lie in the bin. */
const stockOf = ({ items }: Books, name: string, place = "main") =>
  `stock ${findStockItem(items, undefined, name)?.id}/${place}`;

const signs: Record<DocumentKind, { party: number; stock: number; cash: number }> = {
  inv: { party: 1, stock: -1, cash: 1 },
  pinv: { party: -1, stock: 1, cash: -1 },
  sret: { party: -1, stock: 1, cash: -1 },
  pret: { party: 1, stock: -1, cash: 1 },
  qt: { party: 0, stock: 0, cash: 0 },
  rcpt: { party: -1, stock: 0, cash: 1 },
  pay: { party: 1, stock: 0, cash: -1 },
};

export const happenings: Happening[] = [
  function documentHappens(now, random) {
    const who = anybody(now, random);
    if (!who) return nothing(now);
    const { pid, cur, boxId } = who;
    const kind = random.of(Object.keys(signs) as DocumentKind[]);
    const isVoucher = kind === "rcpt" || kind === "pay";
    const wh = random.of(places);
    const lines = isVoucher
      ? []
      : [0, 1].map(() => ({ n: random.of(goods), q: random.quantity(), p: random.amount() }));
    const total = isVoucher ? random.amount() : round2(sumBy(lines, ({ q, p }) => q * p));
    const paid = isVoucher ? 0 : round2(total * random.of([0, 0.3, 1]));
    const id = at.newId("doc");
    const sign = signs[kind];
    const document = documentRecord({ id, kind, pid, cur, wh, lines, total, paid });
    const next = after(now, postDocument(now, { document, boxId }, at));
    const effect: Effect = { [`party ${pid}`]: sign.party * (total - paid) };
    if (boxId) effect[`cash ${boxId}`] = sign.cash * (isVoucher ? total : paid);
    if (sign.stock)
      for (const { n, q } of lines) addTo(effect, { [stockOf(next, n, wh)]: sign.stock * q });
    return { now: next, event: { id, effect, undo: (later) => deleteDocument(later, id) } };
  },
  function ledgerEntryHappens(now, random) {
    const who = anybody(now, random);
    if (!who) return nothing(now);
    const { pid: partyId, boxId } = who;
    const [name, amount, quantity] = [random.of(goods), random.amount(), random.quantity()];
    const isSale = random.next() < 0.5;
    const line = isSale ? { db: amount, qo: quantity } : { cr: amount, qi: quantity };
    const id = at.newId("e");
    const sign = isSale ? 1 : -1;
    const cash: Effect = boxId ? { [`cash ${boxId}`]: -sign * amount } : {};
    const event = { partyId, boxId, item: { name }, entry: entry({ id, ...line }) };
    const next = after(now, addLedgerEntry(now, event, at));
    return {
      now: next,
      event: {
        id,
        effect: {
          [`party ${partyId}`]: sign * amount,
          [stockOf(next, name)]: -sign * quantity,
          ...cash,
        },
        undo: (later) => deleteLedgerEntry(later, { partyId, entryId: id }),
        stays: cash,
      },
    };
  },
  function saleHappens(now, random) {
    const who = anybody(now, random);
    if (now.items.length === 0 || !who?.boxId) return nothing(now);
    const { id, name } = random.of(now.items);
    const cust = random.of([who.pid, ""]);
    const [qty, price] = [random.quantity(), random.amount()];
    const value = round2(qty * price);
    const paid = cust ? round2(value / 3) : value;
    const sale = {
      lines: [{ id, name, qty, price }],
      cust,
      box: who.boxId,
      cur: who.cur,
      paid,
      vat: 0,
      rate: 0,
      disc: 0,
    };
    const effect: Effect = { [`stock ${id}/main`]: -qty, [`cash ${who.boxId}`]: paid };
    if (cust) effect[`party ${cust}`] = value - paid;
    return { now: after(now, postPosSale(now, sale, at)), event: { effect } };
  },
  function weighingHappens(now, random) {
    const who = anybody(now, random);
    if (!who) return nothing(now);
    const { pid, cur, k } = who;
    const [name, price] = [random.of(goods), random.of([0, 2.5])];
    const isIn = k === "s";
    const [w1, w2] = [5000 + Math.floor(random.next() * 900), 4000];
    const draft = { veh: "", drv: "", pn: "", cur, unit: "kg", note: "" } as const;
    const first = { ...draft, dir: isIn ? "in" : "out", pid, item: name, price, w1 } as const;
    const open = after(now, recordFirstWeight(now, first, at));
    const id = open.weighings.at(-1)!.id;
    const next = after(open, recordSecondWeight(open, { id, w2 }, at));
    const sign = isIn ? 1 : -1;
    const place = stockOf(next, name);
    const effect = { [place]: sign * (w1 - w2), [`party ${pid}`]: -sign * (w1 - w2) * price };
    return { now: next, event: { effect, undo: (later) => cancelWeighTicket(later, id) } };
  },
  function workHappens(now, random) {
    const who = anybody(now, random);
    if (!who) return nothing(now);
    const { pid, cur, k, boxId } = who;
    const [val, amount] = [random.amount(), random.amount()];
    const draft = { kind: "company", name: "", desc: "", cur } as const;
    const added = after(now, addAssignment(now, { ...draft, pid, val }, at));
    const { id } = added.assignments.at(-1)!;
    const sign = k === "s" ? -1 : 1;
    const effect: Effect = { [`party ${pid}`]: sign * (val - amount) };
    if (boxId) effect[`cash ${boxId}`] = sign * amount;
    return {
      now: after(added, addAssignmentPayment(added, { id, amount, note: "", boxId }, at)),
      event: { effect, undo: (later) => deleteAssignment(later, id) },
    };
  },
  function salaryHappens(now, random) {
    // Two devices may pay the same month: each employee has a box of his own.
    const [{ id: employeeId, dept, salary }, ym] = [random.of(staff.emps), random.of(months)];
    const boxId = `k-${staff.emps.findIndex(({ id }) => id === employeeId)}`;
    const paid = postPayroll(now, { ym, dept, boxId, total: salary }, at);
    if (!paid.ok) return nothing(now);
    return {
      now: after(now, paid),
      event: {
        id: `sal-${employeeId}-${ym}`,
        effect: { [`cash ${boxId}`]: -salary },
        undo: (later) => undoPayrollPosting(later, { ym, employeeId }),
      },
    };
  },
  function dealHappens(now, random) {
    const who = anybody(now, random);
    if (!who) return nothing(now);
    const [item, qty, sell] = [random.of(goods), random.quantity(), random.amount()];
    const deal = {
      id: at.newId("p"),
      no: "",
      d: "",
      t: "",
      cur: who.cur,
      cust: who.pid,
      sup: "",
      ship: "",
      costs: [],
      lines: [{ item, qty, buy: 0, sell }],
    };
    const agreed = { ...now, deals: [...now.deals, deal] };
    const sold = after(agreed, postDealToParty(agreed, { dealId: deal.id, side: "sale" }, at));
    const next = after(sold, postDealToStock(sold, { dealId: deal.id, direction: "out" }, at));
    const effect = { [`party ${who.pid}`]: round2(qty * sell), [stockOf(next, item)]: -qty };
    return { now: next, event: { effect } };
  },
  function importHappens(now, random) {
    const who = anybody(now, random);
    if (!who?.boxId) return nothing(now);
    const { pid, boxId } = who;
    const [name, wh, quantity] = [random.of(goods), random.of(places), random.quantity()];
    const [owed, paid, money] = [random.amount(), random.amount(), random.amount()];
    const groups = [
      importGroup({ pid, rows: [importRow({ db: owed }), importRow({ cr: paid })] }),
      importGroup({ kind: "cash", pid: boxId, rows: [importRow({ qo: money })] }),
      importGroup({ kind: "stk", pid: wh, rows: [importRow({ t: name, qi: quantity })] }),
    ];
    const next = after(now, commitImportBatch(now, { groups, files: [] }, at));
    const id = next.importBatches[0]!.id;
    const effect = {
      [`party ${pid}`]: owed - paid,
      [`cash ${boxId}`]: -money,
      [stockOf(next, name, wh)]: quantity,
    };
    return {
      now: next,
      event: { effect, undo: (later) => undoImportBatch(later, id) },
    };
  },
  function moneyChangesPlace(now, random) {
    const [source, target] = [random.of(now.cash), random.of(now.cash)];
    if (!source || source === target) return nothing(now);
    const [sent, received, id] = [random.amount(), random.amount(), at.newId("e")];
    const transfer = { from: source.id, to: target!.id, sent, received };
    const event = { boxId: source.id, entryId: `${id}-o` };
    return {
      now: { ...now, cash: withTransfer(now.cash, transfer, "5/03", () => id) },
      event: {
        id,
        effect: { [`cash ${source.id}`]: -sent, [`cash ${target!.id}`]: received },
        undo: (later) => deleteCashEntry(later, event),
      },
    };
  },
  function goodsChangePlace(now, random) {
    const item = random.of(now.items);
    if (!item) return nothing(now);
    const [quantity, corrected, id] = [random.quantity(), random.quantity(), at.newId("tr")];
    const lines = [{ itemId: item.id, quantity }];
    const transfer = { from: "main", to: "w-2", text: "نقل", lines };
    const moved = transferStock(now.items, transfer, at.now, () => id);
    const [one, other] = random.next() < 0.5 ? (["in", "i"] as const) : (["out", "o"] as const);
    const form = { id: `${id}-${other}`, d: "", t: "نقل", q: String(corrected), dir: one };
    const items = changeRecord(moved, item.id, (record) => withEditedMove(record, form, 0));
    const without = (list: Books["items"]) =>
      changeRecord(list, item.id, (record) => withoutMove(record, `${id}-${other}`));
    const audit = { kind: "stock", what: "", why: "" } as const;
    return {
      now: { ...now, items },
      event: {
        id,
        effect: { [`stock ${item.id}/main`]: -corrected, [`stock ${item.id}/w-2`]: corrected },
        undo: (later) =>
          findRecord(later.items, item.id)?.m.some((move) => move.id === form.id)
            ? changeStore(later, { store: "items", change: without, audit })
            : refuse(""),
      },
    };
  },
  function productionHappens(now, random) {
    const { id } = random.of(drafts);
    const executed = executeProductionOrder(now, id, at);
    if (!executed.ok) return nothing(now);
    return {
      now: after(now, executed),
      event: {
        id,
        effect: { "stock i-made/main": 5, "stock i-used/main": -2 },
        undo: (later) => undoProductionOrder(later, id),
      },
    };
  },
  function chequeIsCleared(now, random) {
    const who = anybody(now, random);
    if (!who) return nothing(now);
    const [id, amt] = [at.newId("q"), random.amount()];
    const { pid: party, cur, boxId } = who;
    const paper = { id, no: "", dir: "in", bank: "", due: "", note: "", d: "" } as const;
    const cheque = { ...paper, amt, cur, party, st: "p" } as const;
    const taken = { ...now, cheques: [...now.cheques, cheque] };
    const effect: Effect = { [`party ${party}`]: -amt };
    if (boxId) effect[`cash ${boxId}`] = amt;
    return {
      now: after(taken, clearCheque(taken, { chequeId: id, boxId }, at)),
      event: { effect },
    };
  },
  function paperIsPosted(now, random) {
    const who = anybody(now, random);
    if (!who) return nothing(now);
    const { pid, cur, boxId: bid } = who;
    const { id: iid } = random.of(now.items) ?? {};
    const [q, t] = [random.quantity(), random.amount()];
    const isCash = Boolean(bid && iid);
    const plan: CapturePlan = {
      mode: isCash ? "cash" : "credit",
      rows: [
        {
          n: "",
          q,
          p: 0,
          t,
          ...(iid && { iid }),
        },
      ],
      total: t,
      pid,
      pname: "",
      d: "",
      no: "",
      cur,
      bid,
    };
    const posting = postPhotoInvoice(now, plan, at);
    const next = after(now, posting);
    const id = next.directPosts[0]!.id;
    const effect: Effect = isCash
      ? { [`cash ${bid}`]: t, [`stock ${iid}/main`]: -q }
      : { [`party ${pid}`]: t };
    return { now: next, event: { effect, undo: (later) => undoPhotoInvoice(later, id) } };
  },
];

function addTo(sums: Effect, effect: Effect): Effect {
  for (const [place, amount] of Object.entries(effect))
    sums[place] = round6((sums[place] ?? 0) + amount);
  return sums;
}

/** A box, an item or an account, with all that hangs on it. */
export function deleteAny(now: Books, random: ReturnType<typeof randomFrom>): Books {
  const [party, box, item] = [
    random.of(liveParties(now)),
    random.of(now.cash),
    random.of(now.items),
  ];
  const deletions = [
    () => (party ? after(now, deleteParty(now, party.id)) : now),
    () => ({ ...now, cash: now.cash.filter((other) => other !== box) }),
    () => ({ ...now, items: now.items.filter((other) => other !== item) }),
  ];
  return random.of(deletions)!();
}

/** The books after a deletion: what went lies in the bin, and the deletion log tells of it. */
export function withBin(before: Books, next: Books, step: number): Books {
  const capture = { at: at.now.getTime(), why: "", random: `${step}-` };
  const audit = recordAudit(next.audit, { kind: "stock", what: "", why: "" }, capture.at);
  return { ...next, audit, bin: binAfter(before, next, capture) };
}

/** The books after a posting, which may be a deletion. */
export const posted = (before: Books, posting: Posting, step: number): Books =>
  posting.ok && posting.audit
    ? withBin(before, after(before, posting), step)
    : after(before, posting);

/** What the screens tell, beside what the events come to. */
export function figures(now: Books, events: readonly HappenedEvent[]) {
  const sums = events.reduce<Effect>(
    (all, { effect, stays = {}, isUndone }) => addTo(all, isUndone ? stays : effect),
    {},
  );
  const told: Effect = {};
  for (const account of liveParties(now)) told[`party ${account.id}`] = partyBalance(account);
  for (const box of now.cash) told[`cash ${box.id}`] = cashBalance(box);
  for (const item of now.items)
    for (const place of places) told[`stock ${item.id}/${place}`] = warehouseStock(item, place);
  const expected = Object.keys(told).map((place) => {
    const round = place.startsWith("stock") ? round3 : round2;
    return [place, round(sums[place] ?? 0)];
  });
  return { told, expected: Object.fromEntries(expected) as Effect };
}
