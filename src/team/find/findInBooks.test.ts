import { expect, test } from "vitest";

import {
  cashBox,
  cashEntry,
  documentRecord,
  entry,
  item,
  moment,
  party,
  stockMove,
} from "../../../test/builders.ts";
import type { WeighTicket } from "../../core/records/money.ts";
import type { Assignment } from "../../core/records/trade.ts";
import { piecesText } from "./findHit.ts";
import { findInBooks, type FoundBooks } from "./findInBooks.ts";

const ticket: WeighTicket = {
  id: "w-1",
  no: "م-7",
  d: "6/3",
  tm: "",
  st: "done",
  veh: "ن ص ر 123",
  drv: "حسن",
  pid: "",
  pn: "النور",
  cur: "EGP",
  dir: "in",
  item: "قمح",
  w1: 0,
  unit: "t",
  price: 0,
  note: "",
};
const assignment: Assignment = {
  id: "a-1",
  no: "ت-1",
  d: "",
  st: "run",
  kind: "factory",
  name: "لحام",
  desc: "باب المخزن",
  val: 4500,
  cur: "EGP",
  pays: [],
};

const books: FoundBooks = {
  parties: [
    party({
      ph: "0100777",
      e: [
        entry({ id: "e-1", t: "فاتورة رقم ف-1", db: 1500, qo: 3 }),
        entry({ id: "e-2", t: "", cr: 500 }),
      ],
    }),
    party({ id: "c-2", name: "النور", k: "s", e: [entry({ t: "توريد قمح", cr: 15000, qi: 2 })] }),
  ],
  docs: [
    documentRecord({ no: "ف-1", lines: [{ n: "سكر", q: 1, p: 1500 }] }),
    documentRecord({ id: "doc-2", kind: "rcpt", no: "س-1", total: 725 }),
    documentRecord({ id: "doc-3", kind: "qt", no: "ع-1", pn: "منى" }),
  ],
  cash: [cashBox({ e: [cashEntry({ t: "إيجار", out: 725 }), cashEntry({ id: "ce-1" })] })],
  wgh: [ticket],
  asg: [assignment],
  inv: [item({ bc: "6221", m: [stockMove({ qo: 5 })] })],
};

const find = (text: string, closed = "") =>
  findInBooks(text, books, (section) => section !== closed, moment().now).map(({ count, hits }) => [
    count,
    ...hits.map(({ title, small, amount = [] }) =>
      [title, small, amount].map(piecesText).join(" | "),
    ),
  ]);

test.each([
  {
    query: "أحمد",
    found: [
      [1, "أحمد | عميل · 2 حركة | 1,000 ج عليه"],
      [2, "حركة | أحمد · 5/03 | دائن 500 ج", "فاتورة رقم ف-1 | أحمد · 5/03 · بيع 3 | مدين 1,500 ج"],
      [2, "سند قبض س-1 | أحمد · 5/3/2026 | 725 ج", "فاتورة بيع ف-1 | أحمد · 5/3/2026 | 1,500 ج"],
    ],
  },
  {
    query: "١٥٠٠",
    found: [
      [
        2,
        "توريد قمح | النور · 5/03 · توريد 2 | دائن 15,000 ج",
        "فاتورة رقم ف-1 | أحمد · 5/03 · بيع 3 | مدين 1,500 ج",
      ],
      [1, "فاتورة بيع ف-1 | أحمد · 5/3/2026 | 1,500 ج"],
    ],
  },
  {
    query: "725",
    found: [
      [1, "سند قبض س-1 | أحمد · 5/3/2026 | 725 ج"],
      [1, "إيجار | الخزينة · 1/03 | خرج 725 ج"],
    ],
  },
  { query: "عرض", found: [[1, "عرض سعر ع-1 | منى · 5/3/2026 | 0 ج"]] },
  { query: "حسن", found: [[1, "م-7 · ن ص ر 123 | النور · قمح · 6/3 | "]] },
  { query: "مصنع", found: [[1, "ت-1 · لحام | مصنع · جاري | 4,500 ج"]] },
  { query: "6221", found: [[1, "سكر | الرصيد 5 كيلو بالناقص | "]] },
  { query: "1,500", found: [] },
  { query: "  ", found: [] },
])("'$query' finds its records", ({ query, found }) => expect(find(query)).toEqual(found));

test("a closed screen gives neither rows nor counts", () => {
  expect(find("أحمد", "ledger")).toHaveLength(1);
  expect(find("725", "docs")).toEqual([[1, "إيجار | الخزينة · 1/03 | خرج 725 ج"]]);
  expect(find("سكر", "inv")).toHaveLength(1);
});

test("a line of last year tells its year", () => {
  const stamped = Date.UTC(2026, 2, 5);
  const parties = [party({ e: [entry({ ts: stamped })] })];
  const cash = [cashBox({ e: [cashEntry({ id: `ce-${stamped.toString(36)}aaaa`, t: "حركة" })] })];
  const found = findInBooks("حركة", { ...books, parties, cash }, () => true, new Date(2027, 3, 5));
  expect(found.map(({ hits }) => piecesText(hits[0]!.small))).toEqual([
    "أحمد · 5/3/2026",
    "الخزينة · 1/3/2026",
  ]);
});

test("a kind of a newer version is found without its label", () => {
  const asg = [{ ...assignment, kind: "farm" as never, st: "later" as never }];
  const [group] = findInBooks("لحام", { ...books, asg }, () => true);
  expect(group?.hits.map(({ small }) => piecesText(small))).toEqual([""]);
});

test("all lines are counted and the last fifteen shown", () => {
  const e = Array.from({ length: 40 }, (_, i) =>
    entry({ id: `e-${i}`, t: i % 2 ? "دفعة" : "فاتورة", db: i }),
  );
  const parties = [party({ e }), party({ id: "c-2", name: "منى", e: e.slice(0, 6) })];
  const [lines] = findInBooks("دفعة", { ...books, parties }, () => true);
  expect([lines?.count, lines?.hits.length]).toEqual([23, 15]);
  expect(lines?.hits.slice(0, 4).map(({ amount = [] }) => piecesText(amount))).toEqual([
    "مدين 5 ج",
    "مدين 3 ج",
    "مدين 1 ج",
    "مدين 39 ج",
  ]);
});
