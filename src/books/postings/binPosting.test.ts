import { expect, test } from "vitest";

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
import { cashBalance } from "../../core/values/balances.ts";
import { itemStock } from "../../core/values/stock.ts";
import { withTransfer } from "../../money/treasury/boxEntries.ts";
import type { Books } from "../storeList.ts";
import { binAfter } from "./binCapture.ts";
import { restoreFromBin } from "./binPosting.ts";
import { deleteCashEntry } from "./deleteCashEntry.ts";
import { deleteDocument, postDocument } from "./documentPosting.ts";
import { addLedgerEntry, deleteLedgerEntry } from "./ledgerPosting.ts";
import { deleteParty } from "./partyPosting.ts";

const at = moment();
const start = books({
  slot1: [party({ e: [entry({ db: 70 })] })],
  items: [item({ m: [stockMove({ qi: 50 })] })],
  cash: [cashBox({ e: [cashEntry({ inn: 500 })] })],
  shipments: [{ id: "s-1", no: "7", d: "", eta: "", st: "", costs: [], note: "" }],
  priceLists: {
    lists: ["pl-0", "pl-1"].map((id) => ({ id, name: "جملة" })),
    px: { "pl-0": { "i-1": 8 }, "pl-1": { "i-1": 9 } },
  },
});
const purchase = documentRecord({ kind: "pinv", lines: [{ n: "زيت", q: 10, p: 5 }], paid: 20 });
const bought = after(start, postDocument(start, { document: purchase, boxId: "k-1" }, at));
const goods = { partyId: "c-1", entry: entry({ id: "e-7", db: 30, qo: 3 }), item: { name: "سكر" } };
const full = after(bought, addLedgerEntry(bought, goods, at));

/** The books after a change, with what it took away in the bin. */
function without(now: Books, next: Books): Books {
  const capture = { at: at.now.getTime(), why: "غلط", random: String(now.bin.length) };
  return { ...next, bin: binAfter(now, next, capture) };
}

const byId = (list: readonly { id?: string }[]) =>
  [...list].sort((one, other) => ((one.id ?? "") < (other.id ?? "") ? -1 : 1));
/** The books without the order of their records: what comes back stands at the end. */
const essence = ({
  slot1,
  slot2,
  slot3,
  items,
  cash,
  documents,
  shipments,
  priceLists,
}: Books) => ({
  parties: byId([...slot1, ...slot2, ...slot3]).map((record) => ({
    ...record,
    e: byId((record as { e: [] }).e),
  })),
  items: byId(items).map((record) => ({ ...record, m: byId((record as { m: [] }).m) })),
  cash: cash.map((box) => ({ ...box, e: byId(box.e) })),
  documents,
  shipments,
  priceLists,
});

test.each<[name: string, change: (now: Books) => Books]>([
  ["a purchase with the item that it made", (now) => after(now, deleteDocument(now, "doc-1"))],
  ["an account", (now) => after(now, deleteParty(now, "c-1"))],
  [
    "a ledger line with its goods",
    (now) => after(now, deleteLedgerEntry(now, { partyId: "c-1", entryId: "e-7" })),
  ],
  ["an item", (now) => ({ ...now, items: now.items.slice(1) })],
  ["a movement", (now) => ({ ...now, items: now.items.map((i) => ({ ...i, m: i.m.slice(1) })) })],
  ["a cash box", (now) => ({ ...now, cash: [] })],
  [
    "a line of a cash box",
    (now) => ({ ...now, cash: [{ ...now.cash[0]!, e: now.cash[0]!.e.slice(1) }] }),
  ],
  ["a shipment", (now) => ({ ...now, shipments: [] })],
  [
    "one of two price lists",
    ({ priceLists: { lists, px }, ...now }) => ({
      ...now,
      priceLists: { lists: lists.slice(0, 1), px: { "pl-0": px["pl-0"]! } },
    }),
  ],
])("%s comes back as it was, once", (_, change) => {
  let now = without(full, change(full));
  expect(now.bin.length).toBeGreaterThan(0);
  const { bin } = now;
  while (now.bin[0]) now = after(now, restoreFromBin(now, now.bin[0].id));
  expect(essence(now)).toEqual(essence(full));
  // A second copy of the same entries, as a merge of the bin from a backup may leave them.
  const again = bin.filter(({ kind }) => kind !== "party");
  for (const { id } of again) now = after(now, restoreFromBin({ ...now, bin: again }, id));
  expect(essence(now)).toEqual(essence(full));
});

test("goods whose item is nowhere any more get it back by the name on the invoice", () => {
  const deleted = without(full, after(full, deleteDocument(full, "doc-1")));
  const [document] = deleted.bin.filter(({ kind }) => kind === "doc");
  const now = after(deleted, restoreFromBin({ ...deleted, bin: [document!] }, document!.id));
  expect(now.items.find(({ name }) => name === "زيت")).toSatisfy(
    (oil) => itemStock(oil as never) === 10,
  );
});

test.each([
  { kind: "ledger", p: { pid: "c-9" }, says: "رجّع الحساب الأول" },
  { kind: "doc", p: { d: { pid: "c-9" } }, says: "حساب المستند اتمسح" },
  { kind: "cashe", p: { bid: "k-9" }, says: "الخزينة دي اتمسحت" },
  { kind: "move", p: { iid: "i-9" }, says: "الصنف ده اتمسح" },
  { kind: "party", p: { c: { id: "c-1" } }, says: "موجود بالفعل" },
  { kind: "new", p: {}, says: "نوع غير معروف" },
])("a $kind whose place is gone is refused", ({ kind, p, says }) => {
  const now = { ...full, bin: [{ id: "bn-1", at: 0, kind, label: "", why: "", p }] };
  const posting = restoreFromBin(now, "bn-1");
  expect(!posting.ok && posting.reason).toContain(says);
});

test("an appointment comes back done when its line stands in the account", () => {
  const due = { id: "d-1", party: "c-1", st: "p" };
  const bin = [{ id: "bn-1", at: 0, kind: "due", label: "", why: "", p: { x: due } }];
  const collected = { ...full, bin, slot1: [party({ e: [entry({ id: "due-e-d-1", cr: 5 })] })] };
  expect(after(collected, restoreFromBin(collected, "bn-1")).dues).toMatchObject([{ st: "d" }]);
});

test("a transfer goes from both boxes and comes back to both, or not at all", () => {
  const transfer = { from: "k-1", to: "k-2", sent: 5000, received: 100 };
  const boxes = withTransfer(
    [...start.cash, cashBox({ id: "k-2" })],
    transfer,
    "5/03",
    () => "e-1",
  );
  const sent = { ...start, cash: boxes };
  const event = { boxId: "k-2", entryId: "e-1-i" };
  const deleted = without(sent, after(sent, deleteCashEntry(sent, event)));
  expect(deleted.cash.map(cashBalance)).toEqual([500, 0]);
  const back = after(deleted, restoreFromBin(deleted, deleted.bin[0]!.id));
  expect([back.cash, back.bin]).toEqual([boxes, []]);
  const halved = without(sent, { ...sent, cash: boxes.slice(1) });
  expect(deleteCashEntry(halved, event).ok).toBe(false);
});
