import { expect, test } from "vitest";

import { entry, party } from "../../../test/builders.ts";
import type { Due } from "../../core/records/due.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { alreadyPaidOn } from "./alreadyPaid.ts";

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
