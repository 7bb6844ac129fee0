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
  ["", "a new sale", [{ db: 300 }, { cr: 300 }].map((line) => ({ ...line, d: "20/03", ts: sold }))],
])("a due is already paid on «%s» by %s", (paidOn, _, lines, closed = at(3, 28)) => {
  const paid = [{ db: 1000 }, ...lines];
  expect(alreadyPaidOn(due, party({ e: paid.map(entry) }), closed)).toBe(paidOn);
  // What we owe is paid on the other side.
  const e = paid.map((line) => entry({ ...line, db: line.cr ?? 0, cr: line.db ?? 0 }));
  expect(alreadyPaidOn({ ...due, dir: "out" }, party({ e }), closed)).toBe(paidOn);
});

test("a voucher six days before an instalment was for the one of the week before", () => {
  const account = party({ e: [entry({ db: 1000 }), entry({ cr: 300, d: "14/03" })] });
  const paidOn = (plan?: string) =>
    alreadyPaidOn({ ...due, ...(plan && { plan }) }, account, at(3, 20));
  expect([paidOn(), paidOn("p-1")]).toEqual(["14/3/2026", ""]);
});

const invoice = { d: made, db: 300 };
const returned = { cr: 100, d: "12/03", t: "مرتجع مبيعات رقم مب-0001" };
test.each<[why: string, lines: Partial<LedgerEntry>[], left: number, paidOn?: string]>([
  ["a deposit", [{ cr: 100, d: made }, invoice], 200],
  ["goods that came back", [invoice, returned], 200],
  ["goods taken back by hand", [invoice, { ...returned, t: "قميص", qi: 1 }], 200],
  ["another due that brought too much", [invoice, { id: "due-e-d-0", cr: 100, d: "12/03" }], 200],
  ["a part payment", [invoice, { cr: 100, d: "12/03" }], 200],
  ["all of it and other goods", [invoice, { db: 200 }, { cr: 300, d: "12/03" }], 200, "12/03"],
  ["an old debt", [{ db: 100 }, invoice], 300],
  ["all of it", [invoice, returned, { cr: 200, d: "12/03" }], 0, "12/03"],
])("a due asks for what is left after %s", (_, lines, amt, paidOn) => {
  const from = { ...due, ref: "doc-1" };
  const now = (one: Due, e: LedgerEntry[]) => duesNow([one], () => party({ e }), at(3, 20))[0];
  const standing = {
    ...from,
    amt,
    ...(amt < due.amt && { off: due.amt - amt, paidOn: paidOn ?? "" }),
  };
  expect(now(from, lines.map(entry))).toEqual(standing);
  expect(now(due, lines.map(entry))).toBe(due);
  const e = lines.map((line) => entry({ ...line, db: line.cr ?? 0, cr: line.db ?? 0 }));
  expect(now({ ...from, dir: "out" }, e)?.amt).toBe(amt);
});

const sale = { db: 900, d: made };
const paid = (cr: number) => ({ cr, d: "12/03" });
const closed: Partial<Due> = { st: "d", posted: false };
test.each<[why: string, left: string, lines: Partial<LedgerEntry>[], first?: Partial<Due>]>([
  ["a rounded sum", "10 paid 12/03, 300, 300", [sale, paid(290)]],
  ["two at once", "0 paid 12/03, 0 paid 12/03, 300", [sale, paid(600)]],
  ["one, while other goods are owed", "200 paid 12/03, 300, 300", [sale, { db: 200 }, paid(300)]],
  ["a part", "100, 300, 300", [sale, paid(200)]],
  ["other goods", "300, 300, 300", [sale, { db: 300 }, paid(300)]],
  ["a closed one, rounded", "300, 290, 300", [sale, paid(310)], closed],
  ["a closed one of a price in cash", "300, 300, 300", [{ ...sale, db: 700 }, paid(300)], closed],
  [
    "a closed one of a price in cash, part of it by voucher",
    "300, 300, 300",
    [{ ...sale, db: 700 }, paid(100), { id: "due-e-d-0", cr: 200, d: "12/03" }],
    { st: "d", posted: true },
  ],
  ["one of a sale in no account", "300, 300, 300", [{ id: "due-e-d-0", cr: 300 }]],
  [
    "all goods came back",
    "0 paid 12/03, 0 paid 12/03, 0 paid 12/03",
    [sale, { ...returned, cr: 900 }],
  ],
])("instalments ask for what is left after %s", (_, left, lines, first) => {
  const plan = ["20/3", "21/3", "22/3"].map((day, i) => {
    return { ...due, id: `d-${i}`, due: day, plan: "p-1", ...(i === 0 && first) };
  });
  expect(leftOf(plan, lines)).toBe(left);
});

test("a payment of just the sum of an invoice is taken off that one, whatever else is due", () => {
  const plan = ["20/3", "21/3"].map((day, i) => ({ ...due, id: `d-${i}`, due: day, plan: "p-1" }));
  const invoices = [200, 500].map((amt, i) => ({ ...due, id: `d-${i + 2}`, amt, ref: `doc-${i}` }));
  const left = leftOf([...plan, ...invoices], [{ db: 1100, d: made }, paid(500)]);
  expect(left).toBe("300, 300, 200, 0 paid 12/03");
});

test("what was paid for other goods at the till is taken off no due", () => {
  const dues = [300, 500].map((amt, i) => ({ ...due, id: `d-${i}`, amt, ref: `doc-${i}` }));
  const atTheTill = [{ db: 500 }, { cr: 500 }].map((line) => ({ ...line, d: "12/03", ts: 9 }));
  expect(leftOf(dues, [{ db: 800, d: made }, ...atTheTill, paid(100)])).toBe("200, 500");
});

test("a payment is taken off the invoice that is due first", () => {
  const dues = ["22/3", "21/3"].map((day, i) => ({ ...due, id: `d-${i}`, due: day, ref: "doc-1" }));
  expect(leftOf(dues, [{ db: 600, d: made }, paid(400)])).toBe("200, 0 paid 12/03");
});

function leftOf(dues: Due[], lines: Partial<LedgerEntry>[]) {
  const standing = duesNow(dues, () => party({ e: lines.map(entry) }), at(3, 20));
  return standing.map(({ amt, paidOn }) => amt + (paidOn ? ` paid ${paidOn}` : "")).join(", ");
}
