import { beforeAll, beforeEach, expect, test, vi } from "vitest";

import { books, cashBox, documentRecord, item, party } from "../../test/builders.ts";
import { stores } from "../books/books.ts";
import type { Books, StoreName } from "../books/storeList.ts";
import { keepActivityIn } from "../core/access/activityLog.ts";
import { message } from "../core/messages.ts";
import { addCustomer, deleteParty, postDocument, updateParty } from "./callbacks.ts";
import { requestedSection, selectedPartyId } from "./navigation/navigation.ts";

const shop = books({ slot1: [party()], items: [item()], cash: [cashBox()] });
const sale = documentRecord({ lines: [{ id: "i-1", n: "سكر", q: 1, p: 10 }], paid: 10 });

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
  message.set("قديمة");
  expect(postDocument(sale, "k-1")).toBe("");
  expect(stores.documents.get()).toHaveLength(1);
  expect(stores.activity.get().map(({ a }) => a)).toEqual(["فاتورة رقم ف-0001 - أحمد - 10 ج"]);
  expect(message.get()).toBe("");
});

test("two events in one turn both stay", () => {
  postDocument(sale, "k-1");
  postDocument({ ...sale, id: "doc-2" }, "k-1");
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
  expect(postDocument(sale, "k-1")).toMatch(reason);
  expect(newest().every((value, i) => value === before[i])).toBe(true);
  expect(message.get()).toMatch(reason);
});

test("a new customer is opened, a deleted one left", () => {
  expect(addCustomer({ name: " ", cur: "EGP" })).not.toBe("");
  expect(addCustomer({ name: "منى ", phone: "", cur: "EGP" })).toBe("");
  const made = stores.slot2.get()[0];
  expect(made).toEqual({ id: made?.id, name: "منى", cur: "EGP", e: [] });
  expect([requestedSection.get(), selectedPartyId.get()]).toEqual(["ledger", made?.id]);
  deleteParty(made?.id ?? "");
  expect([requestedSection.get(), selectedPartyId.get()]).toEqual(["home", ""]);
  expect(updateParty(made?.id ?? "", (old) => old)).toBe(false);
});
