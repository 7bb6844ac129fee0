import { expect, test } from "vitest";

import { cashBox, cashEntry, entry, party } from "../../test/builders.ts";
import type { CashBox, CashEntry } from "../core/records/cash.ts";
import type { DocumentKind } from "../core/records/document.ts";
import type { Cheque } from "../core/records/money.ts";
import type { LedgerEntry, Party } from "../core/records/party.ts";
import { chequeNote, paidNote } from "./paidNote.ts";

const told = "فيه دفعة 30 ج متسجلة يوم 5/3/2026.";
test.each<[string, DocumentKind, Partial<LedgerEntry>[], string | undefined, number?]>([
  ["a deposit of that sum", "inv", [{ db: 50 }, { cr: 50 }, { cr: 30 }], told],
  ["an advance to a supplier", "pinv", [{ db: 30 }], told],
  ["another deposit", "inv", [{ cr: 20 }], undefined],
  ["another deposit, and are the whole total", "inv", [{ cr: 20 }], told.replace("30", "20"), 30],
  ["goods on account, and are the whole total", "inv", [{ db: 20 }], undefined, 30],
  ["goods that came back", "inv", [{ cr: 30, t: "مرتجع مبيعات رقم مب-0001" }], undefined],
  ["a discount, and are the whole total", "inv", [{ cr: 20, t: "خصم - كاشير" }], undefined, 30],
  ["a payment for older goods", "inv", [{ db: 30 }, { cr: 30 }], undefined],
  ["a refund", "inv", [{ db: 30 }], undefined],
  ["a deposit, for goods that come back", "sret", [{ cr: 30 }], undefined],
])("30 are typed as paid after %s", (_, kind, e, note, total = 90) => {
  const owner = party({ e: e.map(entry) });
  const payment = { kind, party: owner, given: 30, paid: 30, total, cur: "EGP" };
  expect(paidNote(payment, new Date(2026, 2, 20))).toBe(note);
});

test("what is given beyond the total is told first", () => {
  const owner = party({ e: [entry({ cr: 30 })] });
  const payment = { kind: "inv", party: owner, total: 30, cur: "EGP" } as const;
  expect(paidNote({ ...payment, given: 80, paid: 30 })).toContain("الزيادة 50 ");
  expect(paidNote({ ...payment, given: 80, paid: 0 })).toBeUndefined();
});

const cheque = {
  id: `q-${Date.UTC(2026, 2, 5).toString(36)}`,
  dir: "in",
  amt: 30,
  cur: "EGP",
  due: "4/4/2026",
  st: "p",
} as Cheque;
type Place = [Party | undefined, CashBox | undefined];
const inAccount = (line: Partial<LedgerEntry>): Place => [
  party({ e: [entry({ cr: 30, ...line })] }),
  undefined,
];
const inBox = (line: Partial<CashEntry>, ty: CashBox["ty"] = "bank"): Place => [
  undefined,
  cashBox({ ty, e: [cashEntry({ d: "6/4/2026", ...line })] }),
];
test.each<[string, Place, string | undefined]>([
  ["a voucher for it", inAccount({}), told],
  ["one written when the bank paid", inAccount({ d: "6/4/2026" }), told.replace("5/3", "6/4")],
  ["another cheque of that sum", inAccount({ id: "chq-e-q-7" }), undefined],
  ["the payment of the week before", inAccount({ d: "28/3/2026" }), undefined],
  ["the payment of the week after", inAccount({ d: "11/4/2026" }), undefined],
  ["what the bank's file brought", inBox({ inn: 30 }), told.replace("5/3", "6/4")],
  ["what the bank took in when it came", inBox({ d: "5/3/2026", inn: 30 }), undefined],
  ["what the bank paid out", inBox({ out: 30 }), undefined],
  ["what others paid into the drawer", inBox({ inn: 30 }, "cash"), undefined],
  ["what others sent to the wallet", inBox({ inn: 30 }, "wallet"), undefined],
])("30 came as a cheque for April beside %s", (_, place, note) => {
  expect(chequeNote(cheque, [cheque], ...place)).toBe(note);
});

test("a cheque without a day was paid by the bank this week", () => {
  const [, box] = inBox({ inn: 30 });
  const noteOn = (day: number) =>
    chequeNote({ ...cheque, due: "" }, [cheque], undefined, box, new Date(2026, 3, day));
  expect([noteOn(8), noteOn(13)]).toEqual([told.replace("5/3", "6/4"), undefined]);
});

test("30 in cash beside two cheques of 30 are the first instalment", () => {
  const cheques = [cheque, { ...cheque, id: `${cheque.id}1`, due: "4/5/2026" }];
  const noteBeside = (...paid: number[]) =>
    chequeNote(cheque, cheques, party({ e: paid.map((cr) => entry({ cr })) }), undefined);
  expect(noteBeside(30)).toBeUndefined();
  expect(noteBeside(30, 30)).toBe(told);
});
