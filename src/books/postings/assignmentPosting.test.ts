import { expect, test } from "vitest";

import { after, books, cashBox, moment, party } from "../../../test/builders.ts";
import { addAssignment, addAssignmentPayment, setAssignmentValue } from "./assignmentPosting.ts";

const shop = books({
  slot1: [party({ id: "cust" }), party({ id: "supp", k: "s" })],
  cash: [cashBox()],
});
const draft = { kind: "factory", name: "تجهيز", desc: "", val: 1000, cur: "EGP" } as const;

test.each([
  {
    pid: "cust",
    lines: [
      { id: "asg-v-as-n1", t: "تكليف ت-0001: تجهيز", db: 1200, cr: 0 },
      { id: "asg-p-ap-n2", t: "دفعة تكليف ت-0001 - أولى", db: 0, cr: 250.56 },
    ],
    cash: { inn: 250.56, out: 0 },
  },
  {
    pid: "supp",
    lines: [
      { db: 0, cr: 1200 },
      { db: 250.56, cr: 0 },
    ],
    cash: { inn: 0, out: 250.56 },
  },
  { pid: undefined, lines: [], cash: { inn: 0, out: 250.56 } },
])("work for $pid, paid in part and then valued anew", ({ pid, lines, cash }) => {
  const at = moment();
  const added = after(shop, addAssignment(shop, { ...draft, pid }, at));
  const pay = { id: "as-n1", amount: 250.555, note: "أولى", boxId: "k-1" };
  const paid = after(added, addAssignmentPayment(added, pay, at));
  const valued = after(paid, setAssignmentValue(paid, { id: "as-n1", val: 1200 }));

  expect(valued.slot1.flatMap(({ e }) => e)).toMatchObject(lines);
  expect(valued.cash[0]?.e).toMatchObject([{ t: "تكليف ت-0001 - تجهيز: أولى", ...cash }]);
  expect(valued.assignments).toMatchObject([{ val: 1200, pays: [{ amt: 250.56, bid: "k-1" }] }]);
});

test.each([0, -5, Number.NaN])("a payment of %s is refused", (amount) => {
  const at = moment();
  const added = after(shop, addAssignment(shop, draft, at));
  const posting = addAssignmentPayment(added, { id: "as-n1", amount, note: "" }, at);
  expect(posting).toEqual({ ok: false, reason: "اكتب مبلغ صحيح." });
});

test.each([
  ["a box that is gone", { boxId: "k-gone" }, "EGP"],
  ["a box in another currency", { boxId: "k-1" }, "USD"],
  ["an account that changed its currency", { pid: "cust" }, "USD"],
])(
  "a payment through %s is refused",
  (_, { boxId, pid }: { boxId?: string; pid?: string }, cur) => {
    const at = moment();
    const added = after(shop, addAssignment(shop, { ...draft, cur, pid }, at));
    const posting = addAssignmentPayment(added, { id: "as-n1", amount: 5, note: "", boxId }, at);
    expect(posting.ok).toBe(false);
  },
);
