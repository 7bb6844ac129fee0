import { expect, test } from "vitest";

import { entry, party } from "../../../test/builders.ts";
import type { Due } from "../../core/records/due.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { alreadyPaidOn, duesNow } from "./alreadyPaid.ts";

const at = (month: number, day: number) => new Date(2026, month - 1, day, 12);
const due: Due = {
  id: "d-1",
  party: "c-1",
  dir: "in",
  amt: 300,
  cur: "EGP",
  due: "20/3/2026",
  note: "",
  st: "p",
  ts: at(3, 11).getTime(),
};
const made = "11/03";
const sold = at(3, 20).getTime();
const newSale = [{ db: 300 }, { cr: 300 }].map((line) => ({ ...line, d: "20/03", ts: sold }));

test.each<[paidOn: string, why: string, lines: Partial<LedgerEntry>[], closed?: Date]>([
  ["14/3/2026", "a voucher of the sum", [{ cr: 300, d: "14/03", ts: sold }]],
  ["12/3/2026", "an imported line long before its day", [{ cr: 300, d: "12/03" }], at(3, 12)],
  [
    "11/3/2026",
    "a voucher of the day that saw it made and closed",
    [{ cr: 300, d: made }],
    at(3, 11),
  ],
  [
    "",
    "the other half, paid when the due was made",
    [{ cr: 400 }, { cr: 300, d: made }],
    at(3, 15),
  ],
  [
    "11/3/2026",
    "a voucher of the day that saw it made, after which less is owed",
    [{ cr: 500 }, { cr: 300, d: made }],
    at(3, 15),
  ],
  ["", "another sum", [{ cr: 290, d: "20/03" }]],
  ["", "last week's instalment, corrected since", [{ cr: 300, d: "13/03", ts: sold }]],
  ["", "another due", [{ id: "due-e-d-0", cr: 300, d: "20/03" }]],
  ["", "a new sale", newSale],
  ["20/3/2026", "money for a new sale and for the due", [newSale[0]!, { ...newSale[1], cr: 600 }]],
  ["20/3/2026", "a new sale, where nothing else is owed", [{ cr: 1000 }, ...newSale]],
  ["", "more money for something else", [{ cr: 1000 }, { cr: 400, d: "20/03", ts: sold }]],
  [
    "20/3/2026",
    "a new sale with other goods, where nothing else is owed",
    [{ cr: 1000 }, newSale[0]!, { ...newSale[0], db: 10 }, { ...newSale[1], cr: 310 }],
  ],
  [
    "",
    "the sale before it, where nothing else is owed",
    [{ cr: 1000 }, ...newSale.map((line) => ({ ...line, d: made, ts: due.ts - 1 }))],
    at(3, 15),
  ],
])("a due is already paid on «%s» by %s", (paidOn, _, lines, closed = at(3, 28)) => {
  const paid = [{ db: 1000 }, ...lines];
  expect(alreadyPaidOn(due, party({ e: paid.map(entry) }), closed)).toBe(paidOn);
  // What we owe is paid on the other side.
  const e = paid.map((line) => entry({ ...line, db: line.cr ?? 0, cr: line.db ?? 0 }));
  expect(alreadyPaidOn({ ...due, dir: "out" }, party({ e }), closed)).toBe(paidOn);
});

test.each<[why: string, lines: Partial<LedgerEntry>[], paidOn: string]>([
  ["a voucher of six days before", [{ db: 1000 }, { cr: 300, d: "14/03" }], "14/3/2026"],
  ["a new sale, where nothing else is owed", newSale, "20/3/2026"],
])("%s may have paid a due, but no instalment", (_, lines, day) => {
  const account = party({ e: lines.map(entry) });
  const paidOn = (plan?: string) =>
    alreadyPaidOn({ ...due, ...(plan && { plan }) }, account, at(3, 20));
  expect([paidOn(), paidOn("p-1")]).toEqual([day, ""]);
});

const invoice = { d: made, db: 300 };
const returned = { cr: 100, d: "12/03", t: "مرتجع مبيعات رقم مب-0001" };
test.each<[why: string, lines: Partial<LedgerEntry>[], left: string]>([
  ["a deposit", [{ cr: 100, d: made }, invoice], "200"],
  ["goods that came back", [invoice, returned], "200"],
  ["another due that brought too much", [invoice, { id: "due-e-d-0", cr: 100, d: "12/03" }], "200"],
  ["a part payment", [invoice, { cr: 100, d: "12/03" }], "200"],
  ["all of it and other goods", [invoice, { db: 200 }, { cr: 300, d: "12/03" }], "200"],
  ["an old debt", [{ db: 100 }, invoice], "300"],
  ["all of it", [invoice, returned, { cr: 200, d: "12/03" }], "0"],
])("a due asks for what is left after %s", (_, lines, left) => {
  const from = { ...due, ref: "doc-1" };
  expect(leftOf([from], lines)).toBe(left);
  expect(leftOf([due], lines)).toBe("300"); // made by hand
  expect(leftOf([{ ...from, cur: "USD" }], lines)).toBe("300");
  const turned = lines.map((line) => ({ ...line, db: line.cr ?? 0, cr: line.db ?? 0 }));
  expect(leftOf([{ ...from, dir: "out" }], turned)).toBe(left);
});

const sale = { db: 900, d: made };
const inCash = { db: 700, d: made };
const paid = (cr: number) => ({ cr, d: "12/03" });
const byDue = { id: "due-e-d-0", cr: 300, d: made };
const atTheTill = [{ db: 200 }, { cr: 200 }].map((line) => ({ ...line, d: "20/03", ts: sold }));
test.each<[why: string, left: string, lines: Partial<LedgerEntry>[], first?: Partial<Due>]>([
  ["a rounded sum", "10, 300, 300", [sale, paid(290)]],
  ["two at once", "0, 0, 300", [sale, paid(600)]],
  ["one, while other goods are owed", "200, 300, 300", [sale, { db: 200 }, paid(300)]],
  ["other goods", "300, 300, 300", [sale, { db: 300 }, paid(300)]],
  ["a closed one, rounded", "done, 290, 300", [sale, paid(310)], { st: "d" }],
  [
    "a down payment on a price in cash",
    "300, 300, 300",
    [
      { ...inCash, db: 800 },
      { cr: 100, d: made },
    ],
  ],
  [
    "a payment after an older due",
    "done, 0, 300",
    [{ db: 900, d: "1/03" }, { cr: 300, d: "2/03" }, paid(300)],
    { st: "d", ts: at(3, 1).getTime() },
  ],
  ["a price in cash and other goods at the till", "300, 300, 300", [inCash, ...atTheTill]],
  [
    "other goods, where the price in cash was sold",
    "300, 300, 300",
    [inCash, { db: 200, d: "12/03" }, paid(200)],
  ],
  [
    "goods exchanged at a price in cash",
    "300, 300, 300",
    [inCash, { ...returned, cr: 700 }, { ...inCash, d: "12/03" }],
  ],
  [
    "exchanged goods, where another due was made by hand",
    "300, 300, 300",
    [
      { db: 500, d: made },
      { ...returned, cr: 500 },
      { db: 500, d: "12/03" },
    ],
    { plan: "", ts: at(3, 13).getTime() },
  ],
  [
    "a price in cash, sold after the plan was made",
    "177.94, 300, 300",
    [{ ...inCash, d: "12/03" }, paid(77.65), paid(36.27), paid(8.14)],
  ],
  [
    "a price in cash and other goods with a due of their own",
    "0, 300, 300",
    [{ db: 500, d: made }, { db: 300, d: "13/03" }, paid(300)],
    { ts: at(3, 13).getTime() },
  ],
  [
    "two prices in cash, each with dues of its own",
    "300, 300, 300",
    [
      { db: 500, d: made },
      { db: 200, d: "13/03" },
    ],
    { ts: at(3, 13).getTime() },
  ],
  [
    "a down payment on other goods, sold by a plan of their own",
    "300, 300, 300",
    [
      { db: 500, d: made },
      ...[{ db: 350 }, { cr: 100 }].map((l) => ({ ...l, d: "13/03", ts: sold })),
    ],
    { ts: at(3, 13).getTime() },
  ],
  [
    "a payment, where a reminder was closed of what the till had sold",
    "done, 0, 300",
    [{ ...inCash, db: 500 }, ...newSale, paid(300)],
    { plan: "", st: "d" },
  ],
  [
    "an older due closed by the due book",
    "done, 300, 300",
    [
      { db: 300, d: "1/03" },
      { db: 500, d: made },
      { ...byDue, d: "12/03" },
    ],
    { st: "d", ts: at(3, 1).getTime() },
  ],
  ["a closed one of a price in cash", "done, 300, 300", [inCash, paid(300)], { st: "d" }],
  ["one by the due book and one by voucher", "done, 0, 300", [sale, byDue, paid(300)], { st: "d" }],
  ["all goods came back", "0, 0, 0", [sale, { ...returned, cr: 900 }]],
])("instalments ask for what is left after %s", (_, left, lines, first) => {
  const plan = ["20/3", "21/3", "22/3"].map((day, i) => {
    return { ...due, id: `d-${i}`, due: day, plan: "p-1", ...(i === 0 && first) };
  });
  expect(leftOf(plan, lines)).toBe(left);
});

test("a payment is taken off the first due, until the one that it was meant for is closed", () => {
  const dues = ["22/3", "20/3", "21/3"].map((day, i) => {
    return { ...due, id: `d-${i}`, due: day, amt: [500, 200, 400][i]!, ref: `doc-${i}` };
  });
  const lines = [{ db: 1100, d: made }, paid(500)];
  expect(leftOf(dues, lines)).toBe("500, 0, 100");
  expect(leftOf(dues.slice(0, 2), lines)).toBe("500, 100");
  expect(leftOf([{ ...dues[0]!, st: "d" }, ...dues.slice(1)], lines)).toBe("done, 200, 400");
});

function leftOf(dues: Due[], lines: Partial<LedgerEntry>[]) {
  const standing = duesNow(dues, () => party({ e: lines.map(entry) }), at(3, 20));
  return standing.map(({ st, amt }) => (st === "d" ? "done" : amt)).join(", ");
}
