import { expect, test } from "vitest";

import { entry, party } from "../../test/builders.ts";
import type { DocumentKind } from "../core/records/document.ts";
import type { LedgerEntry } from "../core/records/party.ts";
import { paidNote } from "./paidNote.ts";

const told = "فيه دفعة بنفس المبلغ متسجلة يوم 5/3/2026.";
test.each<[string, DocumentKind, Partial<LedgerEntry>[], string | undefined]>([
  ["a deposit of that sum", "inv", [{ db: 50 }, { cr: 50 }, { cr: 30 }], told],
  ["an advance to a supplier", "pinv", [{ db: 30 }], told],
  ["another deposit", "inv", [{ cr: 20 }], undefined],
  ["a payment for older goods", "inv", [{ db: 30 }, { cr: 30 }], undefined],
  ["a refund", "inv", [{ db: 30 }], undefined],
  ["a deposit, for goods that come back", "sret", [{ cr: 30 }], undefined],
])("30 are typed as paid after %s", (_, kind, e, note) => {
  const payment = { kind, party: party({ e: e.map(entry) }), given: 30, paid: 30, cur: "EGP" };
  expect(paidNote(payment, new Date(2026, 2, 20))).toBe(note);
});

test("what is given beyond the total is told first", () => {
  const payment = { kind: "inv", party: party({ e: [entry({ cr: 30 })] }), cur: "EGP" } as const;
  expect(paidNote({ ...payment, given: 80, paid: 30 })).toContain("الزيادة 50 ");
  expect(paidNote({ ...payment, given: 80, paid: 0 })).toBeUndefined();
});
