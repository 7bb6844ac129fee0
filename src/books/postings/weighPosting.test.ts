import { expect, test } from "vitest";

import { after, books, item, moment, party } from "../../../test/builders.ts";
import type { Books } from "../storeList.ts";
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

test("an item that has no other movement keeps its sale price", () => {
  const before = books({ slot1: [party()], items: [item({ name: "رمل", sp: 9 })] });
  expect(weigh({}, 4110, before).items[0]?.sp).toBe(9);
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
