import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { books, cashBox, documentRecord, item, party } from "../../test/builders.ts";
import { stores } from "../books/books.ts";
import { postDocument } from "../books/postings/documentPosting.ts";
import { deleteParty } from "../books/postings/partyPosting.ts";
import { refuse } from "../books/postings/posting.ts";
import type { Books, StoreName } from "../books/storeList.ts";
import { keepActivityIn } from "../core/access/activityLog.ts";
import { good, message, refused, showMessage } from "../core/messages.ts";
import { changerOf, changerWithin, post, runPosting } from "./post.ts";

const shop = books({ slot1: [party()], items: [item()], cash: [cashBox()] });
const sale = documentRecord({ lines: [{ id: "i-1", n: "سكر", q: 1, p: 10 }], paid: 10 });

const sell = (document = sale) => post(postDocument, { document, boxId: "k-1" });

const open = (values: Books) => {
  for (const [name, value] of Object.entries(values))
    (stores[name as StoreName].replace as (next: unknown) => void)(value);
};
const newest = () => Object.values(stores).map((store) => store.get() as unknown);

// Node has no database: the stores live in memory, and what they try to write waits.
beforeAll(async () => {
  vi.stubGlobal("window", { setTimeout: () => 1 });
  keepActivityIn(stores.activity);
  await Promise.all(Object.values(stores).map(({ whenReady }) => whenReady));
});
beforeEach(() => {
  vi.restoreAllMocks();
  open(shop);
});

test("an accepted event is in the books at once, with one line in the log", () => {
  showMessage("قديمة");
  expect(sell()).toBe(true);
  expect(stores.documents.get()).toHaveLength(1);
  expect(stores.activity.get().map(({ a }) => a)).toEqual(["فاتورة رقم ف-0001 - أحمد - 10 ج"]);
  expect(message.get().text).toBe("");
});

test("a refusal that a form tells itself leaves no older message beside it", () => {
  showMessage("قديمة");
  expect(runPosting(() => refuse("مرفوض"), undefined).ok).toBe(false);
  expect(message.get().text).toBe("");
});

test("two events in one turn both stay", () => {
  sell();
  sell({ ...sale, id: "doc-2" });
  expect(stores.slot1.get()[0]?.e).toHaveLength(4);
  expect(stores.cash.get()[0]?.e).toHaveLength(2);
});

test.each([
  { why: "the account is gone", spoil: () => stores.slot1.replace([]), reason: /مش موجود/ },
  {
    why: "the device is full",
    // Pages without a database take 15,000 bytes a list.
    spoil: () => stores.slot1.replace([party({ nt: "x".repeat(20_000) })]),
    reason: /امتلأت/,
  },
])("when $why nothing is written and the user is told", ({ spoil, reason }) => {
  spoil();
  const before = newest();
  expect(sell()).toBe(false);
  expect(newest().every((value, i) => value === before[i])).toBe(true);
  expect(message.get().text).toMatch(reason);
});

test("a deletion that is refused stands in no log", () => {
  stores.audit.replace([]);
  expect(post(deleteParty, "c-9", { why: "مكرر" })).toBe(false);
  expect(stores.audit.get()).toEqual([]);
  expect(post(deleteParty, "c-1", { why: " مكرر " })).toBe(true);
  expect(stores.audit.get()).toMatchObject([
    { kind: "party", what: "حذف حساب أحمد (0 حركة)", why: "مكرر" },
  ]);
});

test("a screen changes the newest value of its store, and hears when what it meant is gone", () => {
  const change = changerOf("cash", { kind: "cash", gone: "راحت" });
  const deletion = { what: "خزينة", why: "قديمة" };
  expect(change((boxes) => boxes, deletion)).toBe(false);
  expect(message.get().text).toBe("راحت");
  expect(change(() => [], deletion)).toBe(true);
  expect([stores.cash.get(), stores.audit.get()[0]?.what]).toEqual([[], "خزينة"]);
});

test("good news and typing reach the shell from a change of a part", () => {
  const nameOf = changerWithin(
    changerOf("cash"),
    ([box]) => box!.name,
    ([box], name) => [{ ...box!, name }],
  );
  showMessage("المساحة مليانة");
  expect(nameOf(() => "البنك", { isTyping: true })).toBe(true);
  expect(message.get()).toEqual(refused("المساحة مليانة"));
  expect(nameOf(() => "بنك", { done: "اتحفظ الاسم", forMs: 2000 })).toBe(true);
  expect(message.get()).toEqual(good("اتحفظ الاسم", 2000));
  expect(stores.cash.get()[0]?.name).toBe("بنك");
});

test("what is missing from an accepted event is told in amber", () => {
  const half = () => ({ ok: true, changes: {}, message: "ناقص", isWarning: true }) as const;
  expect(post(half, undefined)).toBe(true);
  expect(message.get()).toEqual(refused("ناقص", 3000));
});

test.each([
  ["deletion", { why: "مكرر" }],
  ["correction", { forMs: 6000 }],
])("what a %s leaves elsewhere is told for longer, but not beyond the next one", (_, along) => {
  const posted = { ok: true, changes: {} } as const;
  post(() => ({ ...posted, message: "لسه في الخزينة" }), undefined, along);
  expect(message.get()).toEqual(good("لسه في الخزينة", 6000));
  post(() => posted, undefined, along);
  expect(message.get().text).toBe("");
});
