import { expect, test } from "vitest";

import { after, books, cashBox, entry, moment, party } from "../../../test/builders.ts";
import type { Due } from "../../core/records/due.ts";
import type { Cheque } from "../../core/records/money.ts";
import { clearCheque, completeDue } from "./settlePosting.ts";

const cheque = (fields: Partial<Cheque> = {}): Cheque => ({
  id: "q-1",
  no: "",
  dir: "in",
  party: "c-1",
  bank: "",
  amt: 1000,
  cur: "EGP",
  due: "5/3",
  st: "p",
  note: "",
  d: "1/03",
  ...fields,
});
const due = (fields: Partial<Due> = {}): Due => ({
  id: "d-1",
  party: "c-1",
  dir: "in",
  amt: 300,
  cur: "EGP",
  due: "5/3",
  note: "",
  st: "p",
  ts: 0,
  ...fields,
});

test.each([
  { fields: {}, t: "تحصيل شيك", line: { cr: 1000, db: 0 }, cash: { inn: 1000, out: 0 } },
  {
    fields: { dir: "out", no: "77", bank: "مصر" } as const,
    t: "صرف شيك رقم 77 - مصر",
    line: { db: 1000, cr: 0 },
    cash: { inn: 0, out: 1000 },
  },
])("a cleared cheque posts $t", ({ fields, t, line, cash }) => {
  const before = books({ slot3: [party()], cash: [cashBox()], cheques: [cheque(fields)] });
  const next = after(before, clearCheque(before, { chequeId: "q-1", boxId: "k-1" }, moment()));
  expect(next.slot3[0]?.e).toMatchObject([{ t, ...line }]);
  expect(next.cash[0]?.e).toMatchObject([{ t: `${t}: أحمد`, ...cash }]);
  expect(next.cheques).toMatchObject([{ st: "c", box: "k-1" }]);
  expect(clearCheque(next, { chequeId: "q-1" }, moment()).ok).toBe(false);
});

test("the cheque of a deleted account is cashed, and the message says what is missing", () => {
  const before = books({ cash: [cashBox()], cheques: [cheque()] });
  const posting = clearCheque(before, { chequeId: "q-1", boxId: "k-1" }, moment());
  expect(after(before, posting)).toMatchObject({
    cash: [{ e: [{ inn: 1000 }] }],
    cheques: [{ st: "c" }],
  });
  const message = expect.stringContaining("اتمسح") as string;
  expect(posting).toMatchObject({ message, isWarning: true });
});

test.each([
  {
    fields: {},
    isPosted: true,
    posted: true,
    lines: [{ t: "تحصيل (من دفتر المواعيد)", cr: 300, db: 0 }],
  },
  {
    fields: { dir: "out" } as const,
    isPosted: true,
    posted: true,
    lines: [{ t: "سداد (من دفتر المواعيد)", cr: 0, db: 300 }],
  },
  { fields: {}, isPosted: false, posted: false, lines: [] },
  { fields: { party: "c-gone" }, isPosted: true, posted: false, lines: [] },
])("a due of $fields kept with posting $isPosted", ({ fields, isPosted, posted, lines }) => {
  const before = books({ slot1: [party()], dues: [due(fields)] });
  const posting = completeDue(before, { dueId: "d-1", isPosted }, moment());
  const next = after(before, posting);
  expect(next.slot1[0]?.e).toMatchObject(lines);
  expect(next.dues).toMatchObject([{ st: "d", posted }]);
  const message = posted
    ? "تم تسجيله وترحيله لحساب العميل."
    : "تم تسجيله كمنتهي (من غير ترحيل للحساب).";
  expect(posting).toMatchObject({ message });
});

test.each([
  { deposit: 100, brought: [200] },
  { deposit: 300, brought: [] },
])("after a deposit of $deposit a due of 300 brings $brought", ({ deposit, brought }) => {
  const e = [entry({ cr: deposit }), entry({ db: 300, ts: due().ts })];
  const before = books({ slot1: [party({ e })], dues: [due({ ref: "doc-1" })] });
  const next = after(before, completeDue(before, { dueId: "d-1", isPosted: true }, moment()));
  expect(next.slot1[0]?.e.slice(2).map(({ cr }) => cr)).toEqual(brought);
  expect(next.dues).toMatchObject([{ amt: 300, st: "d", posted: brought.length > 0 }]);
});

test.each([
  ["a box that is gone", { boxId: "k-gone" }, {}],
  ["a box in another currency", { boxId: "k-usd" }, {}],
  ["an account that changed its currency", { boxId: "k-1" }, { cur: "USD" }],
])("a cheque is not cleared into %s", (_, event, account) => {
  const before = books({
    slot1: [party(account)],
    cash: [cashBox(), cashBox({ id: "k-usd", cur: "USD" })],
    cheques: [cheque()],
    dues: [due()],
  });
  expect(clearCheque(before, { chequeId: "q-1", ...event }, moment()).ok).toBe(false);
  const isPosted = completeDue(before, { dueId: "d-1", isPosted: true }, moment()).ok;
  expect(isPosted).toBe(!("cur" in account));
});

test("a due that a backup made pending again is not credited twice", () => {
  const before = books({ slot1: [party()], dues: [due()] });
  const once = after(before, completeDue(before, { dueId: "d-1", isPosted: true }, moment()));
  const again = { ...once, dues: [due()] };
  const twice = after(again, completeDue(again, { dueId: "d-1", isPosted: true }, moment()));
  expect(twice.slot1).toEqual(once.slot1);
  // After the line was deleted, the next one does not meet the mark of its removal.
  const sync = { ...once.sync, tomb: { [once.slot1[0]!.e[0]!.id]: 5 } };
  const undone = { ...before, sync };
  const anew = after(undone, completeDue(undone, { dueId: "d-1", isPosted: true }, moment()));
  expect(anew.slot1[0]?.e).toMatchObject([{ id: "due-e-2-d-1", cr: 300 }]);
});
