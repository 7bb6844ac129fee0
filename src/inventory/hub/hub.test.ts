import { expect, test } from "vitest";

import { item, stockMove } from "../../../test/builders.ts";
import { type MovementFilter, startFilter } from "../../core/movements/movementFilter.ts";
import { movementsToday, reportMovements } from "./stockMovements.ts";
import { stockOverview } from "./stockOverview.ts";

const bought = (qi: number, c?: number, cc?: string) =>
  stockMove({ qi, ...(c && { c }), ...(cc && { cc }) });

test("the stock is worth its last purchase price, currency by currency", () => {
  const items = [
    item({ id: "i-1", min: 5, m: [bought(3, 10, "EGP"), bought(2, 11.5, "EGP"), bought(0, 99)] }),
    item({ id: "i-2", min: 5, m: [bought(6, 4, "USD")] }),
    item({ id: "i-3", m: [bought(6)] }),
    item({ id: "i-4", min: 5, m: [bought(2, 5, "EGP"), stockMove({ qo: 2 })] }),
  ];
  const { out, low, value, unpriced } = stockOverview(items);
  expect([...value]).toEqual([
    ["EGP", 57.5],
    ["USD", 24],
  ]);
  expect({ out, low: low.map(({ id }) => id), unpriced }).toEqual({
    out: 1,
    low: ["i-1"],
    unpriced: 1,
  });
});

// The clocks of Cairo went forward on 24 April 2026: that day had 23 hours.
const now = new Date(2026, 3, 25, 0, 30);
const dated = (d: string, fields = {}) => stockMove({ id: `m-${d}`, d, qi: 1, ...fields });
const items = [
  item({
    id: "i-1",
    m: ["25/4", "24/4", "18/04", "17/4/2026", "25/03", "24/3", "بكرة"].map((d) => dated(d)),
  }),
  item({ id: "i-2", name: "شاي", m: [dated("25/04/2026", { qi: 0, qo: 2, w: "w-2" })] }),
];

test("today's movements are those that mean today, however it is written", () => {
  const today = movementsToday(items, now, 25);
  expect(today.map(({ move }) => move.d)).toEqual(["25/04/2026", "25/4"]);
  expect(movementsToday(items, now, 1)).toHaveLength(1);
});

test.each<[Partial<MovementFilter>, string[]]>([
  [{ period: "t" }, ["25/4", "25/04/2026"]],
  [{ period: "w" }, ["25/4", "25/04/2026", "24/4", "18/04"]],
  [{ period: "m", direction: "in" }, ["25/4", "24/4", "18/04", "17/4/2026", "25/03"]],
  [{ place: "w-2" }, ["25/04/2026"]],
  [{ direction: "in" }, ["25/4", "24/4", "18/04", "17/4/2026", "25/03", "24/3", "بكرة"]],
])("the report of %j holds whole calendar days, newest first", (fields, dates) => {
  const filter: MovementFilter = { ...startFilter, period: "a", ...fields };
  expect(reportMovements(items, filter, now).map(({ move }) => move.d)).toEqual(dates);
});
