import { expect, test } from "vitest";

import type { ConsignmentItem, CustomerOrder } from "../core/records/followUp.ts";
import { dayMs } from "../core/values/recordDays.ts";
import { missingInConsignment, consignmentOf, holdings } from "./consignment/consignment.ts";
import { emptyLostSaleForm, lostSaleOf, lostSaleSummary } from "./lostSales/lostSales.ts";
import { countOrders, emptyOrderForm, filterOrders, orderOf, withRep } from "./orders/orders.ts";
import { mostRecords, withNewest } from "./withNewest.ts";

const order = (fields: Partial<CustomerOrder>): CustomerOrder => ({
  ...orderOf({ ...emptyOrderForm, who: "منى", what: "سكر" }, "o-1", 1),
  ...fields,
});

test("a full list drops what was settled longest ago, never what still runs", () => {
  const old = Array.from({ length: mostRecords }, (_, i) =>
    order({ id: `o-${i}`, at: 5000 - i, st: i < 10 ? "اتسلم" : "جديد" }),
  );
  // Put back from the recycle bin: at the end of the list, and yet not the oldest.
  const returned = order({ id: "back", at: 9000, st: "اتسلم" });
  const isOpen = ({ st }: CustomerOrder) => st === "جديد";
  const kept = withNewest([...old.slice(0, -1), returned], order({ id: "new" }), isOpen);
  expect(kept).toHaveLength(mostRecords);
  expect(kept[0]?.id).toBe("new");
  expect(kept.at(-1)).toBe(returned);
  expect(kept.some(({ id }) => id === "o-9")).toBe(false);

  const running = old.map((each) => ({ ...each, st: "جديد" as const }));
  expect(withNewest(running, order({}), isOpen)).toHaveLength(mostRecords + 1);
});

test("an order holds only what was told", () => {
  expect(orderOf({ who: " منى ", what: "سكر ", amount: "0", due: "", rep: " " }, "o-1", 7)).toEqual(
    { id: "o-1", at: 7, who: "منى", what: "سكر", cur: "EGP", st: "جديد" },
  );
  expect(withRep(order({ rep: "حسن" }), "")).not.toHaveProperty("rep");
});

test("orders are counted over all and shown by state and rep", () => {
  const orders = [
    order({ id: "a", rep: "حسن" }),
    order({ id: "b", rep: "حسن", st: "اتسلم" }),
    order({ id: "c", rep: "يوسف", st: "اتلغى" }),
    order({ id: "d", st: "بيتجهز" }),
  ];
  const { states, reps, open } = countOrders(orders);
  expect([states.get("اتسلم"), [...reps], open]).toEqual([
    1,
    [
      ["حسن", 1],
      ["يوسف", 0],
    ],
    2,
  ]);
  const shown = (view: Parameters<typeof filterOrders>[1]["view"], rep = "") =>
    filterOrders(orders, { view, rep }).map(({ id }) => id);
  expect([shown("open"), shown("اتسلم", "حسن"), shown("all", "حسن")]).toEqual([
    ["a", "d"],
    ["b"],
    ["a", "b"],
  ]);
});

test("goods on consignment are summed by holder while they are there", () => {
  const left = (who: string, qty: string, st: ConsignmentItem["st"] = "عنده") => ({
    ...consignmentOf({ who, item: "عسل", qty }, "c-1", 0),
    st,
  });
  const held = holdings([left("منى", "5"), left("علي", "2", "رجع"), left("منى", "٣")]);
  expect([...held].map(([who, goods]) => [who, [...goods]])).toEqual([["منى", [["عسل", 8]]]]);
  for (const qty of ["0", "", "1O"])
    expect(missingInConsignment({ who: "منى", item: "عسل", qty })).toBe("اكتب الكمية");
});

test("lost sales are counted by reason and goods within the period", () => {
  const lost = (qty: string, daysAgo: number, fields = {}) =>
    lostSaleOf({ ...emptyLostSaleForm, item: " عسل ", qty, ...fields }, "l-1", -daysAgo * dayMs);
  const sales = [
    lost("0.5", 1, { item: "لوز" }),
    lost("3", 2, { why: "السعر غالي" }),
    lost("2.5", 7, { why: "السعر غالي" }),
    lost("-2", 8),
  ];
  const week = lostSaleSummary(sales, "7", 0);
  expect(week).toMatchObject({
    reasons: [
      ["السعر غالي", 2],
      ["مش موجود عندنا", 1],
    ],
    items: [
      ["عسل", 5.5],
      ["لوز", 1],
    ],
  });
  expect([week.found.length, lostSaleSummary(sales, "all", 0).found.length]).toEqual([3, 4]);
});
