import { expect, test } from "vitest";

import {
  cashBox,
  cashEntry,
  documentRecord,
  entry,
  item,
  party,
  stockMove,
} from "../../../test/builders.ts";
import { defaultSettings } from "../../core/records/settings.ts";
import type { SyncSnapshot } from "./syncSnapshot.ts";
import { wholeEvents } from "./wholeEvents.ts";

type Lists = Record<string, readonly object[]>;
const joined = (lists: Lists, tomb = {}) =>
  ({ lists, tomb, mod: 7, set: defaultSettings }) as unknown as SyncSnapshot;
const whole = (lists: Lists) => wholeEvents(joined(lists), {}, {}).lists as unknown as Lists;

const inBox = (id: string) => cashBox({ id, e: [cashEntry({ id: "chq-c-q-1", inn: 100 })] });
const moved = (id: string) => item({ id, m: [stockMove({ id: "mv-wgh-w-1", qo: 5 })] });
const linesOf = (lists: readonly object[] = []) =>
  lists.map((owner) => ((owner as { e?: object[] }).e ?? (owner as { m: object[] }).m).length);

test.each([
  ["cleared into the second box", { st: "c", box: "k-2" }, [0, 1]],
  ["cleared without a box", { st: "c", box: "" }, [0, 0]],
  ["bounced after all", { st: "b" }, [0, 0]],
  ["cleared by an older program", { st: "c" }, [1, 0]],
])("of a cheque %s that stands in two boxes", (_, fields, lines) => {
  const { cash } = whole({ cash: [inBox("k-1"), inBox("k-2")], chq: [{ id: "q-1", ...fields }] });
  expect(linesOf(cash)).toEqual(lines);
});

test.each([
  ["in two items stay in the one that the ticket names", ["i-1", "i-2"], "i-2", [0, 1]],
  ["in two unnamed items stay in the first", ["i-2", "i-1"], undefined, [0, 1]],
  ["stay in the only item that has them", ["i-1"], "i-gone", [1]],
])("weighed goods %s", (_, items, iid, lines) => {
  const { inv } = whole({ inv: items.map(moved), wgh: [{ id: "w-1", iid }] });
  expect(linesOf(inv)).toEqual(lines);
});

test("what was paid on work that another device removed goes with it, and is marked for the others", () => {
  const account = party({ e: [entry({ id: "asg-p-ap-1", cr: 5 }), entry({ id: "e-1" })] });
  const ours = { asg: [{ id: "as-1", pays: [{ id: "ap-1" }] }] };
  const { lists, tomb } = wholeEvents(joined({ customers: [account] }, { "as-1": 3 }), ours, {});
  expect(lists.customers).toMatchObject([{ e: [{ id: "e-1" }] }]);
  expect(tomb).toEqual({ "as-1": 3, "asg-p-ap-1": 7 });
});

test("only an account that came back gets the lines of its documents anew, and only those that they wrote", () => {
  const docs = [
    documentRecord({ eids: ["e-7", "e-gone"], total: 50, paid: 20 }),
    documentRecord({ id: "doc-2", total: 9 }),
    documentRecord({ id: "doc-3", eids: ["e-gone"], total: 8 }),
  ];
  const lists = { customers: [party()], docs };
  expect(wholeEvents(joined(lists), {}, {}).lists.customers).toMatchObject([{ e: [] }]);
  const tomb = { "c-1": -5, "e-gone": 6 };
  const { customers = [] } = wholeEvents(joined(lists, tomb), {}, {}).lists;
  expect(customers).toMatchObject([{ e: [{ id: "e-7", db: 50 }] }]);
  expect(wholeEvents(joined({ customers, docs }, tomb), {}, {}).lists.customers).toBe(customers);
});

test("a line that settles nothing stays, and so do the lists", () => {
  const lists = { customers: [party({ e: [] })], inv: [item({ m: [stockMove()] })] };
  expect(whole(lists)).toEqual(lists);
  expect(whole(lists).inv).toBe(lists.inv);
});

test("an appointment that came back from a bin is done when its line stands in the account", () => {
  const lists = {
    customers: [party({ e: [entry({ id: "due-e-d-1", cr: 5 })] })],
    due: ["d-1", "d-2"].map((id) => ({ id, st: "p" })),
  };
  expect(whole(lists).due).toEqual([
    { id: "d-1", st: "d", posted: true },
    { id: "d-2", st: "p" },
  ]);
});
