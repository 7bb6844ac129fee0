import { expect, test } from "vitest";

import {
  after,
  books,
  cashBox,
  entry,
  item,
  moment,
  party,
  stockMove,
} from "../../../test/builders.ts";
import {
  addLedgerEntry,
  deleteLedgerEntry,
  editLedgerEntry,
  type LedgerEvent,
} from "./ledgerPosting.ts";

const customer = party({ name: "أحمد" });
const shop = books({
  slot1: [party({ id: "c-0" }), customer],
  items: [item(), item({ id: "i-2", name: "زيت" })],
  cash: [cashBox(), cashBox({ id: "k-2", br: "b-1" })],
});
const add = (event: Omit<LedgerEvent, "partyId">, before = shop) =>
  after(before, addLedgerEntry(before, { partyId: "c-1", ...event }, moment()));

test("a sale on credit moves goods out and makes its due", () => {
  const next = add({
    entry: entry({ id: "e-7", t: "بيع سكر", db: 30, qo: 3, p: 10 }),
    item: { id: "i-1", name: "سكر" },
    due: { d: "20/3", tm: "10:00", pre: 60, amt: 30, ph: "0100" },
  });
  expect(next.slot1[1]).toMatchObject({ ph: "0100", e: [{ id: "e-7", db: 30 }] });
  expect(next.items[0]?.m).toEqual([{ id: "mv-e-7", d: "5/03", t: "بيع أحمد", qi: 0, qo: 3 }]);
  expect(next.dues).toMatchObject([
    {
      party: "c-1",
      dir: "in",
      amt: 30,
      cur: "EGP",
      due: "20/3",
      note: "عن حركة: بيع سكر",
      st: "p",
      ref: "e-7",
      tm: "10:00",
      pre: 60,
    },
  ]);
  expect(next.slot1[0]).toBe(shop.slot1[0]);
  expect(next.items[1]).toBe(shop.items[1]);
});

test.each([
  { price: 8, cost: { c: 8, cc: "EGP" } },
  { price: 0, cost: {} },
])("goods bought at $price carry the cost $cost", ({ price, cost }) => {
  const next = add({
    entry: entry({ id: "e-7", d: "", cr: 16, qi: 2, p: price }),
    item: { name: "سكر" },
  });
  expect(next.items[0]?.m).toEqual([
    { id: "mv-e-7", d: "5/03", t: "شراء أحمد", qi: 2, qo: 0, ...cost },
  ]);
});

test.each([
  { sums: { cr: 50 }, t: "دفعة", cash: { t: "قبض من أحمد: دفعة", inn: 50, out: 0 } },
  { sums: { db: 50 }, t: "", cash: { t: "دفع إلى أحمد", inn: 0, out: 50 } },
])("money of $sums goes through the box and takes its branch", ({ sums, t, cash }) => {
  const next = add({ entry: entry({ ...sums, t }), boxId: "k-2" });
  expect(next.cash[1]?.e).toMatchObject([{ d: "5/03", ...cash }]);
  expect(next.cash[0]).toBe(shop.cash[0]);
  expect(next.slot1[1]?.e[0]).toMatchObject({ br: "b-1", ts: moment().now.getTime() });
});

test.each([
  { d: "بكرة", amt: 30 },
  { d: "20/3", amt: 0 },
])("a due of $amt on $d is not made", ({ d, amt }) => {
  const next = add({ entry: entry({ db: 30 }), due: { d, amt, tm: "", pre: 0, ph: "" } });
  expect(next.dues).toBe(shop.dues);
});

test("the goods follow a corrected quantity, also after it stood at nothing or on the other side", () => {
  const sold = add({
    entry: entry({ id: "e-7", db: 30, qo: 3 }),
    item: { id: "i-1", name: "سكر" },
  });
  let now = sold;
  for (const quantities of [{ qo: 0 }, { qo: 5 }, { qo: 0, qi: 4 }]) {
    const edited = entry({ id: "e-7", db: 30, ...quantities });
    now = after(now, editLedgerEntry(now, { partyId: "c-1", entry: edited }));
    expect(now.items[0]?.m[0]).toMatchObject({ t: "بيع أحمد", qi: edited.qi, qo: edited.qo });
  }
  // Bought and not sold, they have a cost.
  expect(now.items[0]?.m[0]).toMatchObject({ c: 7.5, cc: "EGP" });
});

test.each([
  { typed: "price", fields: { p: 260, cr: 2600 }, cost: 260 },
  { typed: "amount", fields: { cr: 2600 }, cost: 260 },
  { typed: "text", fields: { t: "سكر" }, cost: 26 },
  { typed: "payment", fields: { db: 300 }, cost: 26 },
])(
  "goods follow a corrected $typed and keep a quantity corrected in the stock",
  ({ fields, cost }) => {
    const bought = entry({ id: "e-7", cr: 260, qi: 10, p: 26 });
    const { items, ...wrong } = add({ entry: bought, item: { id: "i-1", name: "سكر" } });
    const now = { ...wrong, items: items.map((it) => ({ ...it, m: [{ ...it.m[0]!, qi: 9 }] })) };
    const edited = { ...bought, ...fields };
    const right = after(now, editLedgerEntry(now, { partyId: "c-1", entry: edited }));
    expect(right.items[0]?.m).toMatchObject([{ qi: 9, c: cost, cc: "EGP" }]);
  },
);

test("an edited entry without goods leaves the stock alone", () => {
  const before = books({
    slot2: [party({ e: [entry({ id: "e-1", qo: 1 })] })],
    items: [item({ m: [stockMove()] })],
  });
  const next = after(
    before,
    editLedgerEntry(before, { partyId: "c-1", entry: entry({ id: "e-1", qo: 2 }) }),
  );
  expect(next.items).toBe(before.items);
});

test("what is gone meanwhile refuses", () => {
  expect(addLedgerEntry(shop, { partyId: "c-9", entry: entry() }, moment()).ok).toBe(false);
  expect(editLedgerEntry(shop, { partyId: "c-1", entry: entry({ id: "e-9" }) }).ok).toBe(false);
  expect(deleteLedgerEntry(shop, { partyId: "c-9", entryId: "e-9" }).ok).toBe(false);
});
