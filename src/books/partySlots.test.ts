import { expect, test } from "vitest";

import { books, entry, party } from "../../test/builders.ts";
import {
  addParty,
  changeAllParties,
  changeParty,
  partiesOf,
  slotOfParty,
  spreadParties,
  totalsByCurrency,
} from "./partySlots.ts";

const one = party({ id: "c-1" });
const two = party({ id: "c-2", k: "s" });
const three = party({ id: "c-3" });
const slots = books({ slot1: [one], slot2: [two, three] });

test("the first new parties fill the slots in turn", () => {
  let filled = books();
  for (const id of ["c-1", "c-2", "c-3"])
    filled = { ...filled, ...addParty(filled, party({ id })) };
  expect(["c-1", "c-2", "c-3", "c-4"].map((id) => slotOfParty(filled, id))).toEqual([0, 1, 2, -1]);
});

test("a change touches the party's slot alone", () => {
  const renamed = changeParty(slots, "c-2", (old) => ({ ...old, name: "منى" }));
  expect(renamed).toEqual({ slot2: [{ ...two, name: "منى" }, three] });
  expect(renamed.slot2?.[1]).toBe(three);
  expect(changeParty(slots, "c-9", (old) => ({ ...old }))).toEqual({});
});

test("a change of all parties leaves slots without one alone", () => {
  expect(changeAllParties(slots, (old) => old)).toEqual({});
  expect(Object.keys(changeAllParties(slots, (old) => (old === one ? { ...one } : old)))).toEqual([
    "slot1",
  ]);
});

test("the lists for screens stay the same until a slot changes", () => {
  const parties = partiesOf(slots.slot1, slots.slot2, slots.slot3);
  expect(parties).toMatchObject({
    all: [one, two, three],
    customers: [one, three],
    suppliers: [two],
  });
  expect(partiesOf(slots.slot1, slots.slot2, slots.slot3)).toBe(parties);
  expect(partiesOf(slots.slot1, [], slots.slot3).all).toEqual([one]);
});

test("a whole list is spread by the weight of its ledgers", () => {
  const long = party({ id: "long", e: Array.from({ length: 20 }, () => entry()) });
  const spread = spreadParties([long, one, two, three]);
  expect(Object.values(spread)).toEqual([[long], [one, three], [two]]);
});

test("what customers owe and are owed is told by currency, also where all is even", () => {
  const owing = (id: string, cur: string, db: number, cr: number) =>
    party({ id, cur, e: [entry({ db, cr })] });
  const customers = [owing("a", "EGP", 100, 0), owing("b", "EGP", 0, 30), owing("c", "USD", 5, 5)];
  expect(totalsByCurrency(customers)).toEqual({
    EGP: { on: 100, n: 1, we: 30 },
    USD: { on: 0, n: 0, we: 0 },
  });
});
