import { expect, test } from "vitest";

import {
  after,
  books,
  cashBox,
  documentRecord,
  item,
  moment,
  party,
} from "../../../test/builders.ts";
import type { Document, DocumentKind } from "../../core/records/document.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { setBaseCurrency } from "../../core/values/currencies.ts";
import { recordDate } from "../../core/values/dates.ts";
import { type DocumentEvent, postDocument, postingDate } from "./documentPosting.ts";

const shop = books({
  slot1: [party()],
  items: [item()],
  cash: [cashBox({ br: "b-box" })],
  settings: { ...books().settings, wh: [{ id: "w-2", name: "فرع", br: "b-wh" }] },
});
const post = (fields: Partial<Document>, event: Omit<DocumentEvent, "document"> = {}) =>
  after(shop, postDocument(shop, { document: documentRecord(fields), ...event }, moment()));

// Five at 100, 200 of it paid at once.
const goods = { lines: [{ id: "i-1", n: "سكر", q: 5, p: 100 }], paid: 200, no: "7" };

test.each<{
  kind: DocumentKind;
  lines: [string, number, number][];
  move: object[];
  cash: [string, number, number][];
}>([
  {
    kind: "inv",
    lines: [
      ["فاتورة رقم 7", 500, 0],
      ["دفعة على فاتورة 7", 0, 200],
    ],
    move: [{ id: "mv-doc-1-0", t: "فاتورة 7 - أحمد", qi: 0, qo: 5 }],
    cash: [["دفعة فاتورة 7 - أحمد", 200, 0]],
  },
  {
    kind: "pinv",
    lines: [
      ["فاتورة مشتريات رقم 7", 0, 500],
      ["دفعة على فاتورة 7", 200, 0],
    ],
    move: [{ t: "فاتورة مشتريات 7 - أحمد", qi: 5, qo: 0, c: 100, cc: "EGP" }],
    cash: [["دفعة فاتورة مشتريات 7 - أحمد", 0, 200]],
  },
  {
    kind: "sret",
    lines: [
      ["مرتجع مبيعات رقم 7", 0, 500],
      ["رد مبلغ مرتجع 7", 200, 0],
    ],
    move: [{ t: "مرتجع مبيعات 7 - أحمد", qi: 5, qo: 0 }],
    cash: [["رد مرتجع مبيعات 7 - أحمد", 0, 200]],
  },
  {
    kind: "pret",
    lines: [
      ["مرتجع مشتريات رقم 7", 500, 0],
      ["استلام مبلغ مرتجع 7", 0, 200],
    ],
    move: [{ t: "مرتجع مشتريات 7 - أحمد", qi: 0, qo: 5 }],
    cash: [["استلام مرتجع مشتريات 7 - أحمد", 200, 0]],
  },
  { kind: "qt", lines: [], move: [], cash: [] },
])("$kind posts to account, stock and cash", ({ kind, lines, move, cash }) => {
  const next = post({ ...goods, kind }, { boxId: "k-1" });
  expect(next.slot1[0]?.e.map(({ t, db, cr }) => [t, db, cr])).toEqual(lines);
  expect(next.items[0]?.m).toMatchObject(move);
  expect(next.cash[0]?.e.map(({ t, inn, out }) => [t, inn, out])).toEqual(cash);
  expect(next.documents[0]?.eids).toEqual(next.slot1[0]?.e.map(({ id }) => id));
});

interface Voucher {
  kind: DocumentKind;
  pid: string;
  balance: number;
  cash: [text: string, inn: number, out: number, category?: string];
}
test.each<Voucher>([
  { kind: "rcpt", pid: "c-1", balance: -80, cash: ["سند قبض 7 - أحمد", 80, 0] },
  { kind: "pay", pid: "c-1", balance: 80, cash: ["سند صرف 7 - أحمد", 0, 80] },
  { kind: "pay", pid: "", balance: 0, cash: ["سند صرف 7 - أحمد", 0, 80, "أخرى"] },
])("a $kind voucher for '$pid' moves its total", ({ kind, pid, balance, cash }) => {
  const next = post({ kind, pid, no: "7", total: 80 }, { boxId: "k-1" });
  expect(partyBalance(next.slot1[0]!)).toBe(balance);
  expect(
    next.cash[0]?.e.map(({ t, inn, out, cat }) => [t, inn, out, ...(cat ? [cat] : [])]),
  ).toEqual([cash]);
  expect(next.documents[0]).toMatchObject({ box: "k-1", ceid: next.cash[0]?.e[0]?.id });
});

test("a purchase with a due is to be paid; the note follows the number", () => {
  const due = { d: "20/3", tm: "", pre: 0, amt: 300, ph: "0100" };
  const next = post({ ...goods, kind: "pinv", note: "عاجل" }, { due });
  expect(next.dues).toMatchObject([
    { dir: "out", amt: 300, note: "عن فاتورة مشتريات رقم 7", ref: "doc-1", party: "c-1" },
  ]);
  expect(next.dues[0]).not.toHaveProperty("pre");
  expect(next.slot1[0]).toMatchObject({
    ph: "0100",
    e: [{ t: "فاتورة مشتريات رقم 7 - عاجل" }, {}],
  });
  expect(next.cash).toBe(shop.cash);
});

test("amounts below 1 are posted like any other", () => {
  const due = { d: "20/3", tm: "", pre: 0, amt: 0.25, ph: "" };
  const lines = [{ id: "i-1", n: "سكر", q: 0.5, p: 1.5 }];
  const next = post({ lines, paid: 0.5 }, { boxId: "k-1", due });
  expect(next.slot1[0]?.e).toMatchObject([{ db: 0.75 }, { cr: 0.5 }]);
  expect(next.items[0]?.m).toMatchObject([{ qo: 0.5 }]);
  expect(next.cash[0]?.e).toMatchObject([{ inn: 0.5 }]);
  expect(next.dues).toMatchObject([{ amt: 0.25 }]);
});

test.each([
  { boxId: "k-1", wh: "w-2", branch: "b-box" },
  { boxId: undefined, wh: "w-2", branch: "b-wh" },
  { boxId: undefined, wh: undefined, branch: undefined },
])("box $boxId and warehouse $wh give the branch $branch", ({ boxId, wh, branch }) => {
  const next = post({ ...goods, ...(wh && { wh }) }, { boxId });
  expect(next.slot1[0]?.e.map(({ br }) => br)).toEqual([branch, branch]);
  expect(next.items[0]?.m[0]?.w).toBe(wh);
});

test("items made by name are remembered, and the user who saved", () => {
  setBaseCurrency("EGP");
  const document = documentRecord({ lines: [{ n: "شاي", q: 1, p: 12 }] });
  const next = after(shop, postDocument(shop, { document }, moment({ user: { name: "منى" } })));
  expect(next.items[1]).toMatchObject({ name: "شاي", sp: 12 });
  const id = next.items[1]?.id;
  expect(next.documents[0]).toMatchObject({ by: "منى", nit: [id], lines: [{ n: "شاي", id }] });
  expect(post({}).documents[0]).not.toHaveProperty("nit");
});

test("a document for a deleted account is refused", () => {
  expect(postDocument(shop, { document: documentRecord({ pid: "c-gone" }) }, moment()).ok).toBe(
    false,
  );
});

test.each([
  { today: "2026-03-05", typed: "1/3/2026", posted: "1/3", read: new Date(2026, 2, 1) },
  { today: "2026-03-05", typed: "5/11/2025", posted: "5/11", read: new Date(2025, 10, 5) },
  { today: "2026-03-05", typed: "5/11/2024", posted: "5/11/2024", read: new Date(2024, 10, 5) },
  { today: "2026-03-05", typed: "20/3/2026", posted: "20/3/2026", read: new Date(2026, 2, 20) },
  { today: "2026-03-05", typed: "1/2", posted: "1/2", read: new Date(2026, 1, 1) },
  { today: "2026-03-05", typed: "أول مارس", posted: "5/03", read: new Date(2026, 2, 5) },
  { today: "2026-03-05", typed: "6/3/2025", posted: "6/3/2025", read: new Date(2025, 2, 6) },
  { today: "2026-12-31", typed: "1/1/2026", posted: "1/1/2026", read: new Date(2026, 0, 1) },
  { today: "2026-12-31", typed: "3/1/2026", posted: "3/1", read: new Date(2026, 0, 3) },
  { today: "2026-12-31", typed: "1/1/2027", posted: "1/1/2027", read: new Date(2027, 0, 1) },
  { today: "2027-03-01", typed: "29/2/2024", posted: "29/2/2024", read: new Date(2024, 1, 29) },
])("on $today a document of $typed posts on $posted", ({ today, typed, posted, read }) => {
  const now = new Date(`${today}T18:00`);
  const d = postingDate(typed, now);
  expect(d).toBe(posted);
  expect(recordDate({ d, ts: now.getTime() })).toEqual(read);
});
