import { expect, test } from "vitest";

import { countingIds, item, stockMove } from "../../../test/builders.ts";
import { itemStock, warehouseStock } from "../../core/values/stock.ts";
import {
  manualMove,
  type ManualMoveForm,
  moveEditForm,
  transferStock,
  withEditedMove,
  withoutMove,
} from "./stockMoves.ts";

const now = new Date(2026, 2, 5, 9, 30);
const form: ManualMoveForm = {
  w: "main",
  dir: "in",
  d: "5/3/2026",
  t: " شراء ",
  q: "2.5",
  c: "",
  cc: "EGP",
};

test.each<[Partial<ManualMoveForm>, object]>([
  [{}, { qi: 2.5, qo: 0 }],
  [
    { c: "١٢", cc: "USD", w: "w-2" },
    { qi: 2.5, qo: 0, c: 12, cc: "USD", w: "w-2" },
  ],
  [
    { dir: "out", c: "12" },
    { qi: 0, qo: 2.5 },
  ],
  [{ q: "-3" }, { qi: -3, qo: 0 }],
])("a movement typed as %j", (typed, sides) => {
  const move = manualMove({ ...form, ...typed }, 7, countingIds());
  expect(move).toEqual({ id: "m-n1", ts: 7, d: "5/3/2026", t: "شراء", ...sides });
});

test("a corrected movement keeps its direction, cost, warehouse and year, and leaves the others alone", () => {
  const [other, wrong] = [
    stockMove({ id: "m-1", qi: 5 }),
    stockMove({ id: "m-2", qo: 3, w: "w-2", ts: now.getTime() }),
  ];
  const before = item({ m: [other, wrong] });
  const nextYear = new Date(2027, 5, 1).getTime();
  const after = withEditedMove(before, { ...moveEditForm(wrong), q: "4", t: "بيع" }, nextYear);
  expect(after.m[0]).toBe(other);
  expect(after.m[1]).toEqual({ ...wrong, qo: 4, t: "بيع", d: "1/3/2026", ts: nextYear });
});

const goods = [
  item({ id: "i-1", m: [stockMove({ qi: 10 })] }),
  item({ id: "i-2", m: [stockMove({ qi: 3 })] }),
  item({ id: "i-3" }),
];

test("a transfer is a pair of movements that changes the place, not the sum", () => {
  const transfer = {
    from: "main",
    to: "w-2",
    text: "نقل",
    lines: [{ itemId: "i-1", quantity: 4 }],
  };
  const moved = transferStock(goods, transfer, now, countingIds());
  const shared = { ts: now.getTime(), d: "5/03", t: "نقل" };
  expect(moved[0]?.m.slice(1)).toEqual([
    { id: "tr-n1-o", ...shared, qi: 0, qo: 4 },
    { id: "tr-n1-i", ...shared, qi: 4, qo: 0, w: "w-2" },
  ]);
  expect([itemStock(moved[0]!), warehouseStock(moved[0]!, "main")]).toEqual([10, 6]);
  expect([moved[1], moved[2]]).toEqual([goods[1], goods[2]]);
  expect(moved[1]).toBe(goods[1]);
});

test.each(["o", "i"])(
  "either side (%s) of a transfer is corrected and deleted with the other",
  (side) => {
    const transfer = {
      from: "main",
      to: "w-2",
      text: "نقل",
      lines: [{ itemId: "i-1", quantity: 4 }],
    };
    const [moved] = transferStock(goods, transfer, now, countingIds());
    const move = moved!.m.find(({ id }) => id === `tr-n1-${side}`)!;
    const corrected = withEditedMove(moved!, { ...moveEditForm(move), q: "6" }, 9);
    expect([warehouseStock(corrected, "main"), warehouseStock(corrected, "w-2")]).toEqual([4, 6]);
    expect(withoutMove(corrected, move.id).m).toEqual(goods[0]?.m);
  },
);

test("in a batch each item's ids are its own, and an item that is gone is left out", () => {
  const lines = ["i-1", "i-2", "i-gone"].map((itemId) => ({ itemId, quantity: 1 }));
  const transfer = { from: "w-2", to: "main", text: "نقل", lines, isBatch: true };
  const moved = transferStock(goods, transfer, now, countingIds());
  expect(moved.flatMap(({ m }) => m.slice(1).map(({ id }) => id))).toEqual([
    "tr-n1-i-1-o",
    "tr-n1-i-1-i",
    "tr-n1-i-2-o",
    "tr-n1-i-2-i",
  ]);
});
