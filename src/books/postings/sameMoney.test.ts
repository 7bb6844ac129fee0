import { afterEach, describe, expect, test, vi } from "vitest";

import {
  after,
  books,
  cashBox,
  cashEntry,
  documentRecord,
  entry,
  item,
  moment,
  party,
  stockMove,
} from "../../../test/builders.ts";
import type { Due } from "../../core/records/due.ts";
import type { Cheque } from "../../core/records/money.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { cashSaleText } from "../../core/records/posSale.ts";
import type { Deal } from "../../core/records/trade.ts";
import { newId } from "../../core/values/ids.ts";
import type { Books } from "../storeList.ts";
import { addAssignment, addAssignmentPayment } from "./assignmentPosting.ts";
import { postDealToParty } from "./dealPosting.ts";
import { deleteCashEntry } from "./deleteCashEntry.ts";
import { postDocument } from "./documentPosting.ts";
import { addLedgerEntry, deleteLedgerEntry, editLedgerEntry } from "./ledgerPosting.ts";
import type { Posting } from "./posting.ts";
import { postPosSale } from "./salePosting.ts";
import { clearCheque, completeDue } from "./settlePosting.ts";

// The time in an id tells of which event it is.
const at = moment({ newId });
afterEach(() => void vi.useRealTimers());

const cheque = { no: "7", dir: "in", party: "c-1", amt: 50, cur: "EGP", st: "p" };
const work = { kind: "factory", name: "ورشة", desc: "", val: 90, cur: "EGP", pid: "c-1" } as const;
const shop = after(
  books({
    slot2: [party()],
    cash: [cashBox()],
    cheques: [{ ...cheque, id: newId("q"), bank: "", due: "", note: "", d: "" } as Cheque],
  }),
  addAssignment(books({ slot2: [party()] }), work, at),
);
const boxId = "k-1";
const document = (fields: object) =>
  postDocument(shop, { document: documentRecord({ total: 50, ...fields }), boxId }, at);
const type = (now: Books) =>
  addLedgerEntry(now, { partyId: "c-1", entry: entry({ id: newId("e"), cr: 50 }), boxId }, at);
const sale = { lines: [], cust: "c-1", box: boxId, cur: "EGP", paid: 30, vat: 0, rate: 0, disc: 0 };
const stocked = { ...shop, items: [item()] };
const lines = [{ id: "i-1", name: "سكر", qty: 10, price: 30 }];
const payment = { id: shop.assignments[0]!.id, amount: 40, note: "", boxId };

/** Deletes the newest line of the account, or of the box. */
const inAccount = (now: Books) =>
  deleteLedgerEntry(now, { partyId: "c-1", entryId: now.slot2[0]!.e.at(-1)!.id });
const inBox = (now: Books) => deleteCashEntry(now, { boxId, entryId: now.cash[0]!.e.at(-1)!.id });

test.each<[string, () => Posting]>([
  ["money typed in the account", () => type(shop)],
  ["what was paid at once", () => document({ paid: 20 })],
  ["a cheque", () => clearCheque(shop, { chequeId: shop.cheques[0]!.id, boxId }, at)],
  ["a payment at the cashier", () => postPosSale(shop, sale, at)],
  ["a payment for work", () => addAssignmentPayment(shop, payment, at)],
])("whoever deletes %s in one place hears where it still stands", (_, post) => {
  const now = after(shop, post());
  expect(inAccount(now)).toHaveProperty("message", expect.stringContaining("الخزينة"));
  expect(inBox(now)).toHaveProperty("message", expect.stringContaining("أحمد"));
  const rest = { ...after(now, inAccount(now)), documents: [] };
  expect(inBox(rest)).not.toHaveProperty("message");
});

test("the goods of an invoice are not taken for the money that came with it", () => {
  const now = { ...after(shop, document({ paid: 20 })), documents: [] };
  const goods = now.slot2[0]!.e.at(-2)!;
  expect(deleteLedgerEntry(now, { partyId: "c-1", entryId: goods.id })).not.toHaveProperty(
    "message",
  );
});

test.each(["inv", "rcpt"] as const)(
  "whoever deletes the line of a document (%s) is sent there, where all that it did goes too",
  (kind) => {
    const now = after(shop, document({ kind, no: "9", paid: 20 }));
    const line = { partyId: "c-1", entryId: now.documents[0]!.eids[0]! };
    const message = expect.stringContaining("في: 9") as string;
    expect(deleteLedgerEntry(now, line)).toHaveProperty("message", message);
    expect(inBox(now)).toHaveProperty("message", expect.stringContaining("في: 9، أحمد"));
  },
);

describe("whoever corrects a sum in the account hears where it stands as it was", () => {
  const correct = (now: Books, fields: Partial<LedgerEntry>) => {
    const line = now.slot2[0]!.e.at(-1)!;
    return editLedgerEntry(now, { partyId: "c-1", entry: { ...line, ts: 1, ...fields } });
  };
  const due = { d: "20/3", tm: "", pre: 0, amt: 50, ph: "" };
  const goods = { partyId: "c-1", entry: entry({ id: newId("e"), db: 50 }), due };
  const dues: Due[] = [
    {
      id: "d-1",
      party: "c-1",
      dir: "in",
      amt: 50,
      cur: "EGP",
      due: "5/3",
      note: "",
      st: "p",
      ts: 0,
    },
  ];
  const collect = () => completeDue({ ...shop, dues }, { dueId: "d-1", isPosted: true }, at);
  const lines = [{ item: "سكر", qty: 5, buy: 8, sell: 10 }];
  const deals = [{ id: "p-1", cur: "EGP", sup: "c-1", lines } as Deal];
  const buy = () => postDealToParty({ ...shop, deals }, { dealId: "p-1", side: "buy" }, at);

  test.each<[string, () => Posting, Partial<LedgerEntry>, string]>([
    ["money typed there", () => type(shop), { cr: 5 }, "الخزينة"],
    ["money on the wrong side", () => type(shop), { cr: 0, db: 50 }, "الخزينة"],
    ["what was paid at once", () => document({ no: "9", paid: 20 }), { cr: 2 }, "9، الخزينة"],
    ["a sale with its due", () => addLedgerEntry(shop, goods, at), { db: 5 }, "دفتر المواعيد"],
    ["a collected due", collect, { cr: 5 }, "دفتر المواعيد"],
    ["a deal", buy, { cr: 5 }, "الصفقات"],
  ])("%s", (_, post, fields, places) => {
    const message = `اتعدلت الحركة. الرقم القديم لسه في: ${places}.`;
    expect(correct(after(shop, post()), fields)).toHaveProperty("message", message);
  });

  test("but nothing where the sum stays, or is put right again", () => {
    const typed = after(shop, type(shop));
    expect(correct(typed, { t: "دفعة أولى", d: "4/3/2026" })).not.toHaveProperty("message");
    // A due asks for no more than what is owed.
    const early = { ...shop, slot2: [party()] };
    const sold = after(early, addLedgerEntry(early, goods, at));
    expect(correct(sold, { db: 5 })).not.toHaveProperty("message");
    for (const post of [type(shop), document({ kind: "rcpt" }), addLedgerEntry(shop, goods, at)]) {
      const right = after(shop, post);
      const { db, cr } = right.slot2[0]!.e.at(-1)!;
      const wrong = after(right, correct(right, { db: 0, cr: 5 }));
      expect(correct(wrong, { db, cr })).not.toHaveProperty("message");
    }
  });
});

test("whoever takes back what the cashier sold on account hears that the stock doesn't follow", () => {
  const now = after(stocked, postPosSale(stocked, { ...sale, lines, paid: 0 }, at));
  const line = now.slot2[0]!.e.at(-1)!;
  const correct = (books: Books, fields: Partial<LedgerEntry>) =>
    editLedgerEntry(books, { partyId: "c-1", entry: { ...line, ...fields } });
  const told = { message: expect.stringContaining("المخزون") as string };
  expect(inAccount(now)).toMatchObject(told);
  expect(correct(now, { qo: 1, db: 30 })).toMatchObject(told);
  expect(correct(now, { p: 31, db: 310 })).not.toHaveProperty("message");
  expect(correct(after(now, correct(now, { qo: 1, db: 30 })), {})).not.toHaveProperty("message");
});

test.each<[string, () => Posting, string]>([
  ["a cash sale", () => postPosSale(stocked, { ...sale, lines, cust: "" }, at), "المخزون"],
  ["a payment without an account", () => document({ kind: "pay", no: "ص-1", pid: "" }), "ص-1"],
])("whoever deletes the money of %s hears what it leaves behind", (_, post, place) => {
  expect(inBox(after(stocked, post()))).toHaveProperty("message", expect.stringContaining(place));
});

test("the half that a due brought later is not taken for the half that was paid at once", () => {
  const due = { d: "20/3", tm: "", pre: 0, amt: 25, ph: "" };
  const event = { document: documentRecord({ total: 50, paid: 25 }), boxId, due };
  const sold = after(shop, postDocument(shop, event, at));
  const collected = { dueId: sold.dues[0]!.id, isPosted: true };
  const paid = after(sold, completeDue(sold, collected, at));
  expect(inAccount({ ...paid, dues: [] })).not.toHaveProperty("message");
  const atOnce = { partyId: "c-1", entryId: paid.slot2[0]!.e.at(-2)!.id };
  const first = deleteLedgerEntry(paid, atOnce);
  expect(first).toHaveProperty("message", expect.stringContaining("الخزينة"));
  expect(inBox({ ...after(paid, first), documents: [] })).not.toHaveProperty("message");
});

test("an equal payment of another month, or of a book from elsewhere, is not taken for the deleted one", () => {
  const twice = (id: (place: number) => string, ts?: { ts: number }) =>
    books({
      slot2: [party({ e: [1, 2].map((place) => entry({ id: id(place), cr: 50, ...ts })) })],
      cash: [
        cashBox({
          e: [1, 2].map((place) => cashEntry({ id: id(place), t: cashSaleText, inn: 50 })),
        }),
      ],
      items: [item({ m: [stockMove({ id: id(3), qi: 5 })] })],
    });
  const imported = twice(() => newId("e"));
  const foreign = twice((place) => `e-${place}`, { ts: 1 });
  let typed = shop;
  for (const month of [11, 12]) {
    vi.setSystemTime(new Date(2026, month, 3));
    typed = after(typed, type(typed));
  }
  for (const books of [imported, foreign, typed]) {
    expect(inAccount(after(books, inBox(books)))).not.toHaveProperty("message");
    expect(inBox(after(books, inAccount(books)))).not.toHaveProperty("message");
  }
});

test("whoever deletes a sale or the payment of its due hears how the due stands", () => {
  const due = { d: "20/3", tm: "", pre: 0, amt: 50, ph: "" };
  const goods = { partyId: "c-1", entry: entry({ id: newId("e"), db: 50 }), due };
  const sold = after(shop, addLedgerEntry(shop, goods, at));
  expect(inAccount(sold)).toHaveProperty("message", expect.stringContaining("دفتر المواعيد"));
  const collected = { dueId: sold.dues[0]!.id, isPosted: true };
  const paid = after(sold, completeDue(sold, collected, at));
  expect(inAccount(paid)).toHaveProperty("message", expect.stringContaining("دفتر المواعيد"));
  expect(inAccount({ ...paid, dues: [] })).not.toHaveProperty("message");
});
