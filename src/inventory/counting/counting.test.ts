import { expect, test } from "vitest";

import { item, stockMove } from "../../../test/builders.ts";
import type { StockMove } from "../../core/records/stock.ts";
import { dayNumber } from "../../core/values/recordDays.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import { stockOverview } from "../hub/stockOverview.ts";
import { quantityText } from "../stockItems.ts";
import { readDays, suggestPurchases, suggestionTable } from "./purchaseSuggestion.ts";
import {
  countDifference,
  countDifferences,
  countedItems,
  countState,
  recordStockTake,
} from "./stockTake.ts";

test.each([
  { text: "10", diff: 0 },
  { text: "٧", diff: -3 },
  { text: "1,500", diff: 1490 },
  { text: "12,5", diff: 2.5 },
  { text: "0", diff: -10 },
  { text: "1O", diff: undefined },
  { text: "-3", diff: undefined },
  { text: " ", diff: undefined },
])("10 in the books, «$text» counted: a difference of $diff", ({ text, diff }) => {
  expect(countDifference({ text, sys: 10 })).toBe(diff);
});

test("tons are counted, told and valued to the kilo", () => {
  const wheat = item({ unit: "طن", m: [stockMove({ qi: 8.235, c: 13_000, cc: "EGP" })] });
  const sys = warehouseStock(wheat, "main");
  expect(countDifference({ text: "8.235", sys })).toBe(0);
  expect(countDifference({ text: "8.2", sys })).toBe(-0.035);
  expect(quantityText(sys, wheat.unit)).toBe("8.235 طن");
  expect([...stockOverview([wheat]).value]).toEqual([["EGP", 107_055]]);
});

const now = new Date(2026, 2, 5, 9, 30);
const branch = { id: "w-2", name: "الفرع" };
const goods = [
  item({ id: "i-1", name: "سكر", m: [stockMove({ qi: 5 }), stockMove({ qi: 8, w: "w-2" })] }),
  item({ id: "i-2", name: "أرز", m: [stockMove({ qi: 9, w: "w-2" })] }),
  item({ id: "i-3", name: "زيت", m: [stockMove({ qi: 9 })] }),
];

test("what lies in a warehouse or ever did is counted there", () => {
  const emptied = item({
    id: "i-4",
    name: "ارز بني",
    m: ["qi", "qo"].map((side) => stockMove({ [side]: 2, w: "w-2" })),
  });
  const names = (search: string) =>
    countedItems([...goods, emptied], "w-2", search).map(({ name }) => name);
  expect([names(""), names("أرز")]).toEqual([
    ["أرز", "ارز بني", "سكر"],
    ["أرز", "ارز بني"],
  ]);
});

test("an adjustment holds what was counted, also after a sale made meanwhile", () => {
  const counts = {
    "i-1": { text: "6.5", sys: 8, at: 0 },
    "i-2": { text: "9", sys: 9, at: 0 },
    "i-3": { text: "1", sys: 9, at: 0 },
  };
  const differences = countDifferences(counts, (id) => id !== "i-3");
  const sold = goods.map((old) =>
    old.id === "i-1" ? { ...old, m: [...old.m, stockMove({ qo: 3, w: "w-2" })] } : old,
  );
  const counted = recordStockTake(sold, branch, differences, { id: "tk-1", now });
  expect(counted[0]?.m.at(-1)).toEqual({
    id: "tk-1-i-1",
    ts: now.getTime(),
    d: "5/03",
    t: "تسوية جرد في الفرع: العد 6.5 والرصيد 8",
    qi: 0,
    qo: 1.5,
    w: "w-2",
  });
  expect(counted.slice(1)).toEqual(sold.slice(1));

  const main = recordStockTake(goods, { id: "main", name: "" }, differences, { id: "tk-1", now });
  expect(main[0]?.m.at(-1)).not.toHaveProperty("w");
});

const at = Date.UTC(2026, 2, 5);
const purchase = stockMove({ id: "mv-doc-1-0", ts: at - 1, qi: 10 });
const sinceThen = (fields: Partial<StockMove>) => [purchase, stockMove({ ts: at + 1, ...fields })];
test.each([
  { since: "nothing", m: [purchase], isOld: false },
  { since: "a till sale", m: sinceThen({ t: "كاشير - أحمد", qo: 3 }), isOld: false },
  {
    since: "another device's till sale of before",
    m: sinceThen({ t: "كاشير", qo: 3, ts: at - 1 }),
    isOld: true,
  },
  { since: "an invoice for what was gone", m: sinceThen({ t: "فاتورة", qo: 3 }), isOld: true },
  { since: "an invoice for what lay there", m: sinceThen({ t: "فاتورة", qi: 1 }), isOld: true },
  { since: "another text", m: [{ ...purchase, t: "فاتورة" }], isOld: false },
  { since: "a corrected quantity", m: [{ ...purchase, qi: 7 }], isOld: true },
  { since: "another's count", m: sinceThen({ id: "tk-1-i-1", qo: 3 }), isOld: true },
  { since: "a count elsewhere", m: sinceThen({ id: "tk-1-i-1", qo: 3, w: "w-2" }), isOld: false },
  // Without a difference nothing is corrected, whatever was sold in two hours of counting.
  { text: "10", since: "an invoice, as the books", m: sinceThen({ qo: 3 }), isOld: false },
  { text: "10", since: "a correction, as the books", m: [{ ...purchase, qi: 7 }], isOld: true },
])("a count after which came $since holds or not", ({ text = "7", m, isOld }) => {
  const state = countState({ text, sys: 10, at }, item({ m }), "main", true);
  expect(state).toBe(isOld ? "outdated" : "holds");
});

test("what to buy follows what was sold, by calendar days", () => {
  // The clocks of Cairo went forward on 24 April 2026.
  const today = dayNumber(new Date(2026, 4, 5));
  const sold = (qo: number, d: string, fields = {}) =>
    stockMove({ id: "mv-1", ts: new Date(2026, 4, 5).getTime(), d, qo, ...fields });
  const items = [
    item({ id: "enough", m: [stockMove({ qi: 400 }), sold(62, "5/04")] }),
    item({ id: "none", m: [stockMove({ qi: 62 }), sold(2, "5/4"), sold(60, "5/05")] }),
    item({ id: "short", m: [sold(1, "1/5")] }),
    item({
      id: "unsold",
      m: [
        sold(5, "4/04"),
        sold(5, "1/5/2025"),
        sold(5, "1/5", { t: "نقل بين المخازن: من أ إلى ب" }),
        sold(5, "1/5", { t: "تسوية جرد في أ: العد 1 والرصيد 6" }),
      ],
    }),
  ];
  const rows = suggestPurchases(items, { period: 30, cover: 30, today });
  expect(rows.map(({ item: { id }, st, out, sug }) => [id, st, out, sug])).toEqual([
    ["short", -1, 1, 2],
    ["none", 0, 62, 62],
    ["enough", 338, 62, 0],
  ]);
  expect(suggestionTable(rows)[3]).toEqual(["سكر", 338, 62, 2.07, 163, 0]);
});

test("days are 1 to 365, and 30 for what is no number", () => {
  expect(["0", "حروف", "1O", "500", "2.5", "-4", "٩٠"].map(readDays)).toEqual([
    30, 30, 30, 365, 3, 1, 90,
  ]);
});
