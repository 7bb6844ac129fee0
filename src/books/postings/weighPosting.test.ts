import { describe, expect, test } from "vitest";

import { after, books, item, moment, party, stockMove } from "../../../test/builders.ts";
import type { BinEntry } from "../../core/records/access.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import type { Books } from "../storeList.ts";
import { deleteLedgerEntry, editLedgerEntry } from "./ledgerPosting.ts";
import { type AcceptedPosting, itemGoneText } from "./posting.ts";
import {
  cancelWeighTicket,
  correctWeights,
  recordFirstWeight,
  recordSecondWeight,
  type WeighDraft,
} from "./weighPosting.ts";

const draft = (fields: Partial<WeighDraft> = {}): WeighDraft => ({
  veh: "ن ط ١٢٣",
  drv: "",
  pid: "c-1",
  pn: "أحمد",
  cur: "EGP",
  dir: "out",
  item: "رمل",
  w1: 12340,
  unit: "t",
  price: 2500,
  note: "",
  ...fields,
});
const yard = books({ slot1: [party()] });
const at = moment();
const binned = (kind: "item" | "party", record: StockItem | Party | undefined): BinEntry => ({
  id: "bn",
  at: 0,
  kind,
  label: "",
  why: "",
  p: kind === "item" ? { it: record } : { c: record },
});
const newId = (prefix: string) => `${prefix}-${new Date(2026, 1, 26).getTime().toString(36)}abcd`;

function weigh(fields: Partial<WeighDraft>, w2: number, before: Books = yard): Books {
  const open = after(before, recordFirstWeight(before, draft(fields), at));
  const id = open.weighings.at(-1)?.id ?? "";
  return after(open, recordSecondWeight(open, { id, w2 }, at));
}

test.each([
  { fields: {}, w2: 4110, net: 8230, quantity: 8.23, value: 20575 },
  { fields: { unit: "kg", price: 3 } as const, w2: 4110, net: 8230, quantity: 8230, value: 24690 },
  { fields: { w1: 4110 }, w2: 12340, net: 8230, quantity: 8.23, value: 20575 },
  { fields: { w1: 2000, price: 100 }, w2: 765.5, net: 1234.5, quantity: 1.235, value: 123.5 },
])("$fields and $w2 give $quantity worth $value", ({ fields, w2, net, quantity, value }) => {
  const { weighings, items, slot1 } = weigh(fields, w2);
  expect(weighings[0]).toMatchObject({ st: "done", net, amt: value, nit: [items[0]?.id] });
  expect(items[0]?.m).toMatchObject([{ qi: 0, qo: quantity }]);
  expect(slot1[0]?.e).toMatchObject([
    {
      id: weighings[0]?.eid,
      t: `ميزان و-0001 - رمل ${net} كجم`,
      db: value,
      cr: 0,
      qo: quantity,
      p: fields.price ?? 2500,
    },
  ]);
});

test("goods from a supplier come in at their price and are owed to him", () => {
  const { items, slot1 } = weigh({ dir: "in" }, 4110);
  expect(items[0]?.m).toMatchObject([{ qi: 8.23, qo: 0, c: 2500, cc: "EGP" }]);
  expect(slot1[0]?.e).toMatchObject([{ cr: 20575, db: 0, qi: 8.23 }]);
});

describe("a price corrected in the account", () => {
  const wrong = weigh({ dir: "in", price: 250 }, 4110);
  const line = wrong.slot1[0]!.e[0]!;
  const reweigh = (now: Books) =>
    after(now, correctWeights(now, { id: now.weighings[0]!.id, w1: 12340, w2: 4340 }, at));

  test.each([
    { typed: "price", fields: { p: 2500.05, cr: 20575.41 }, price: 2500.05, value: 20000.4 },
    { typed: "amount", fields: { cr: 20575 }, price: 2500, value: 20000 },
    {
      typed: "amount without a quantity",
      fields: { cr: 20575, db: 75, qi: 0, p: 0 },
      price: 2500,
      value: 20000,
    },
  ])("as $typed is that of lorry and goods, and outlasts a new weight", (row) => {
    const { fields, price, value } = row;
    const entry = { ...line, ...fields };
    const right = after(wrong, editLedgerEntry(wrong, { partyId: "c-1", entry }));
    expect(right.weighings).toMatchObject([{ amt: fields.cr, price }]);
    expect(right.items[0]?.m).toMatchObject([{ qi: 8.23, c: price }]);
    // As an older program on another device leaves it.
    const alone = { ...wrong, slot1: [{ ...wrong.slot1[0]!, e: [entry] }] };
    for (const { slot1, items, weighings } of [right, alone].map(reweigh)) {
      expect(slot1[0]?.e).toMatchObject([{ cr: value, p: price }]);
      expect(items[0]?.m).toMatchObject([{ qi: 8, c: price }]);
      expect(weighings).toMatchObject([{ amt: value, price }]);
    }
  });

  test("as nothing stays nothing", () => {
    const entry = { ...line, cr: 0 };
    const free = after(wrong, editLedgerEntry(wrong, { partyId: "c-1", entry }));
    expect(free.weighings).toMatchObject([{ amt: 0 }]);
    expect(reweigh(free).slot1[0]?.e).toEqual([]);
  });
});

test("whoever deletes its line, or corrects its quantity there, is sent to the scale", () => {
  const weighed = weigh({}, 4110);
  const line = weighed.slot1[0]!.e[0]!;
  const told = ["message", expect.stringContaining("ميزان البسكول") as string] as const;
  const edit = (fields: object) =>
    editLedgerEntry(weighed, { partyId: "c-1", entry: { ...line, ...fields } });
  expect(deleteLedgerEntry(weighed, { partyId: "c-1", entryId: line.id })).toHaveProperty(...told);
  expect(edit({ qo: 8, db: 20000 })).toHaveProperty(...told);
  expect(edit({ p: 260, db: 2139.8 })).not.toHaveProperty("message");
  expect(after(weighed, edit({ qo: 8, db: 20000 })).items).toEqual(weighed.items);
});

test.each([
  { why: "a price", fields: { price: 0 } },
  { why: "an account", fields: { pid: "c-gone" } },
])("without $why only the goods move", ({ fields }) => {
  const { items, slot1, weighings } = weigh(fields, 4110);
  expect(items[0]?.m).toHaveLength(1);
  expect(slot1[0]?.e).toEqual([]);
  expect(weighings[0]).not.toHaveProperty("amt");
  expect(weighings[0]).not.toHaveProperty("eid");
});

test("a correction replaces the movement and the line, and keeps what the item was given since", () => {
  const done = weigh({}, 4110);
  const priced = {
    ...done,
    items: done.items.map((made) => ({ ...made, name: "رمل ناعم", bc: "622" })),
  };
  const id = done.weighings[0]?.id ?? "";
  const next = after(priced, correctWeights(priced, { id, w1: 12340, w2: 2340 }, at));
  expect(next.items).toMatchObject([{ id: done.items[0]?.id, bc: "622", m: [{ qo: 10 }] }]);
  expect(next.slot1[0]?.e).toMatchObject([{ id: done.weighings[0]?.eid, db: 25000 }]);
  expect(next.weighings[0]).toMatchObject({ w2: 2340, amt: 25000, nit: done.weighings[0]?.nit });
});

test("equal weights and a second closing are refused", () => {
  const done = weigh({}, 4110);
  const id = done.weighings[0]?.id ?? "";
  expect(correctWeights(done, { id, w1: 5, w2: 5 }, at)).toMatchObject({
    reason: "الوزنتين متساويتين.",
  });
  expect(recordSecondWeight(done, { id, w2: 1 }, at).ok).toBe(false);
  const open = after(yard, recordFirstWeight(yard, draft(), at));
  const posting = recordSecondWeight(open, { id: open.weighings[0]?.id ?? "", w2: 12340 }, at);
  expect(posting).toMatchObject({ reason: "الوزنتين متساويتين، الصافي لازم يكون أكبر من صفر." });
});

test("a number that a live ticket has is not given again", () => {
  let now = yard;
  for (let i = 0; i < 3; i++) now = after(now, recordFirstWeight(now, draft(), at));
  now = after(now, cancelWeighTicket(now, now.weighings[0]?.id ?? ""));
  now = after(now, recordFirstWeight(now, draft(), at));
  expect(now.weighings.map(({ no }) => no)).toEqual(["و-0002", "و-0003", "و-0004"]);
});

test("a ticket names who weighed and when", () => {
  const open = after(yard, recordFirstWeight(yard, draft(), moment({ user: { name: "منى" } })));
  expect(open.weighings[0]).toMatchObject({ d: "05/03/2026", tm: "09:30", st: "open", by: "منى" });
});

describe("the sale price of an item", () => {
  const binTheItem = (now: Books) => ({ ...now, items: [], bin: [binned("item", now.items[0])] });
  test.each([
    { name: "that had none is the weighing's, and goes with it", sp: 0, weighed: 2500, left: 0 },
    { name: "that had one stays", sp: 9, weighed: 9, left: 9 },
    {
      name: "that was changed since stays",
      weighed: 2500,
      left: 3000,
      meanwhile: (now: Books) => ({ ...now, items: now.items.map((it) => ({ ...it, sp: 3000 })) }),
    },
    { name: "in the recycle bin goes there", weighed: 2500, left: 0, meanwhile: binTheItem },
  ])("$name", ({ sp, weighed, left, meanwhile = (now: Books) => now }) => {
    const sand = item({ name: "رمل", ...(sp && { sp }), m: [stockMove({ qi: 50 })] });
    const before = books({ slot1: [party({ cur: baseCurrency })], items: [sand] });
    const done = weigh({ cur: baseCurrency }, 4110, before);
    expect(done.items[0]?.sp).toBe(weighed);
    const now = meanwhile(done);
    const next = after(now, cancelWeighTicket(now, now.weighings[0]?.id ?? ""));
    const kept = [...next.items, ...next.bin.map(({ p }) => p.it as StockItem)];
    expect(kept.map((it) => [it.sp, it.m.length])).toEqual([[left, 1]]);
  });
});

describe("a lorry that leaves after its account or item changed", () => {
  const sand = item({ name: "رمل" });
  const open = after(
    { ...yard, items: [sand] },
    recordFirstWeight({ ...yard, items: [sand] }, draft({ iid: sand.id }), at),
  );
  const free = { ...open, weighings: open.weighings.map((ticket) => ({ ...ticket, price: 0 })) };
  const leave = (now: Books) =>
    recordSecondWeight(now, { id: now.weighings[0]?.id ?? "", w2: 4110 }, at);
  const inDollars = { slot1: [party({ cur: "USD" })] };
  const accountBinned = { slot1: [], bin: [binned("party", party())] };
  const itemBinned = { items: [], bin: [binned("item", sand)] };

  test.each([
    { name: "in another currency", now: { ...open, ...inDollars }, why: /غير عملة الوزنة/ },
    { name: "an account in the bin", now: { ...open, ...accountBinned }, why: /رجّعه من السلة/ },
    { name: "an item in the bin", now: { ...free, ...itemBinned }, why: itemGoneText },
  ])("waits: $name", ({ now, why }) => {
    const posting = leave(now);
    expect(posting.ok ? "" : posting.reason).toMatch(why);
  });

  test.each([
    { name: "without a price", now: { ...free, ...accountBinned }, message: undefined },
    {
      name: "when its account is gone for good",
      now: { ...open, slot1: [] },
      message: expect.stringContaining("مفيش حركة اتسجلت عليه") as string,
    },
    {
      name: "when another item has the name",
      now: { ...open, ...itemBinned, items: [item({ id: "i-2", name: "رمل" })] },
      message: undefined,
    },
  ])("takes its goods along $name", ({ now, message }) => {
    const posting = leave(now);
    expect(posting).toMatchObject({ ok: true });
    expect((posting as AcceptedPosting).message).toEqual(message);
    expect(after(now, posting).items[0]?.m).toHaveLength(1);
  });
});

test("what is weighed out or corrected on a later day is dated with its year", () => {
  const made = (time: Date) => moment({ now: time, newId });
  const day = (month: number, date: number) => new Date(2026, month, date, 9);
  const open = after(yard, recordFirstWeight(yard, draft(), made(day(1, 26))));
  const id = open.weighings[0]?.id ?? "";
  const close = () => after(open, recordSecondWeight(open, { id, w2: 4110 }, made(day(2, 1))));
  const datesOf = ({ slot1, items }: Books) => [slot1[0]?.e[0]?.d, items[0]?.m[0]?.d];
  expect(datesOf(close())).toEqual(["1/3/2026", "1/3/2026"]);
  // Two devices that weigh the same lorry out come to the same lines, in the same new item.
  expect(close()).toEqual(close());
  const done = close();
  const corrected = after(
    done,
    correctWeights(done, { id, w1: 12340, w2: 2340 }, made(day(2, 10))),
  );
  expect(datesOf(corrected)).toEqual(["10/3/2026", "10/3/2026"]);
});
