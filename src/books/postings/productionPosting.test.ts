import { expect, test } from "vitest";

import { after, books, item, moment, productionOrder, stockMove } from "../../../test/builders.ts";
import type { ProductionOrder } from "../../core/records/production.ts";
import { itemStock } from "../../core/values/stock.ts";
import { executeProductionOrder, undoProductionOrder } from "./productionPosting.ts";

const march1 = new Date(2026, 2, 1, 12).getTime().toString(36);
const id = `pr-${march1}abcd`;
const shopWith = (fields: Partial<ProductionOrder> = {}) =>
  books({
    items: [
      item({ id: "i-1", name: "لوز", m: [stockMove({ qi: 50 })] }),
      item({ id: "i-2", name: "لوز محمص" }),
    ],
    production: [
      productionOrder({
        id,
        fin: "i-2",
        qty: "3",
        raws: [{ id: "i-1", q: "4", c: "2" }],
        ex: [{ l: "كهربا", a: "2" }],
        ...fields,
      }),
    ],
  });
const shop = shopWith();
const at = moment();

test("an order drafted days ago moves goods today, at their real cost", () => {
  const done = after(shop, executeProductionOrder(shop, id, at));
  expect(done.items.map(({ m }) => m.at(-1))).toEqual([
    { id: `pr-${id}-r0`, d: "5/3/2026", t: "خامة لأمر تصنيع 1", qi: 0, qo: 4 },
    {
      id: `pr-${id}-f`,
      d: "5/3/2026",
      t: "إنتاج أمر تصنيع 1",
      qi: 3,
      qo: 0,
      c: 3.3333,
      cc: "EGP",
    },
  ]);
  expect(done.production).toMatchObject([{ done: true, dd: "5/3/2026" }]);
  expect(executeProductionOrder(done, id, at).ok).toBe(false);
});

test("a second run shares no id with the first, and its undoing finds all", () => {
  const done = after(shop, executeProductionOrder(shop, id, at));
  const undone = after(done, undoProductionOrder(done, id));
  expect(undoProductionOrder(undone, id).ok).toBe(false);
  const again = after(undone, executeProductionOrder(undone, id, at));
  const ids = [done, again].flatMap(({ items }) => items.flatMap(({ m }) => m.slice(-1)));
  expect(new Set(ids.map((move) => move.id)).size).toBe(4);

  const free = after(again, undoProductionOrder(again, id));
  expect(free.items).toEqual(shop.items);
  expect(itemStock(after(free, executeProductionOrder(free, id, at)).items[1]!)).toBe(3);
});

test.each<[string, Partial<ProductionOrder>]>([
  ["no product", { fin: "" }],
  ["a product that was deleted", { fin: "i-9" }],
  ["no quantity", { qty: "" }],
  ["letters in its quantity", { qty: "1O0" }],
  ["letters in a cost", { ex: [{ l: "", a: "5O" }] }],
  ["no material", { raws: [] }],
  ["a material without quantity", { raws: [{ id: "i-1", q: "0", c: "2" }] }],
  ["a material that was deleted", { raws: [{ id: "i-9", q: "1", c: "2" }] }],
])("an order with %s is refused", (_, fields) => {
  expect(executeProductionOrder(shopWith(fields), id, at).ok).toBe(false);
});

test("a draft that another device executed moves nothing more, and can be undone here", () => {
  const { items } = after(shop, executeProductionOrder(shop, id, at));
  const draft = { ...shop, items };
  const posting = executeProductionOrder(draft, id, at);
  expect(posting).toMatchObject({ ok: true, message: "الأمر ده اتنفذ قبل كده." });
  const done = after(draft, posting);
  expect(done.items).toBe(items);
  expect(done.production).toMatchObject([{ done: true, dd: "5/3/2026" }]);
  expect(after(done, undoProductionOrder(done, id)).items).toEqual(shop.items);

  // Executed there for the third time: a fourth run must not meet the removal of its movements.
  const third = after(shopWith({ und: 2 }), executeProductionOrder(shopWith({ und: 2 }), id, at));
  const late = { ...shop, items: third.items };
  expect(after(late, executeProductionOrder(late, id, at)).production).toEqual(third.production);
});
