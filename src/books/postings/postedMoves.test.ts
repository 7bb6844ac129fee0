import { expect, test } from "vitest";

import { books, item, productionOrder, stockMove } from "../../../test/builders.ts";
import { withPriceAndBarcode } from "../../inventory/items/itemEdit.ts";
import { removeStockMoves } from "./postedMoves.ts";

const move = (id: string) => stockMove({ id, qi: 1 });

test("undoing a document takes its moves and the items it made, also in the bin, and touches nothing else", () => {
  const made = item({ id: "made", m: [move("mv-doc-1-0")] });
  const madeButUsed = item({ id: "used", m: [move("mv-doc-1-1"), move("m-2")] });
  const madeAndFilled = [
    { bc: "622" },
    { min: 5 },
    { nt: "خشن" },
    { sec: "مواد بناء" },
    withPriceAndBarcode(item({ id: "priced" }), { price: "8", barcode: "" }, 7),
    { id: "in a price list" },
    { id: "to be used up" },
  ].map((typed, i) => item({ id: `filled-${i}`, ...typed, m: [move(`mv-doc-1-${5 + i}`)] }));
  const old = item({ id: "old", m: [move("mv-doc-1-2")] });
  const untouched = item({ id: "other", m: [move("mv-doc-11-0")] });
  const row = (kind: string, p: object) => ({
    id: kind,
    at: 0,
    kind,
    label: "",
    why: "",
    p: { ...p },
  });
  const now = books({
    items: [made, madeButUsed, ...madeAndFilled, old, untouched],
    bin: [
      row("item", { it: item({ id: "binned", m: [move("mv-doc-1-3"), move("m-3")] }) }),
      row("move", { iid: "old", m: move("mv-doc-1-4") }),
      row("cash", {}),
    ],
    priceLists: { lists: [], px: { wholesale: { "in a price list": 60 } } },
    production: [productionOrder({ raws: [{ id: "to be used up", q: "2", c: "" }] })],
  });
  const created = [made, madeButUsed, ...madeAndFilled].map(({ id }) => id);
  const undone = removeStockMoves(now, "mv-doc-1-", created);
  expect(undone.items).toEqual([
    { ...madeButUsed, m: [move("m-2")] },
    ...madeAndFilled.map((filled) => ({ ...filled, m: [] })),
    { ...old, m: [] },
    untouched,
  ]);
  expect(undone.items?.at(-1)).toBe(untouched);
  expect(undone.bin).toEqual([
    row("item", { it: item({ id: "binned", m: [move("m-3")] }) }),
    now.bin[2],
  ]);
  const { items = now.items, bin } = removeStockMoves(now, "mv-doc-2-");
  expect([items, bin]).toEqual([now.items, now.bin]);
  expect(items).toBe(now.items);
  expect(bin).toBe(now.bin);
});
