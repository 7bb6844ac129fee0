import { expect, test } from "vitest";

import { documentRecord, entry, item, party, stockMove } from "../../../test/builders.ts";
import type { Due } from "../../core/records/due.ts";
import type { Cheque } from "../../core/records/money.ts";
import { piecesText } from "../find/findHit.ts";
import { answerQueryPlan, type AskedBooks } from "./answerQueryPlan.ts";
import { readQueryPlan } from "./askQueryPlan.ts";
import { planHeading, type QueryPlan } from "./queryPlan.ts";

/** 10 January: a December without a year lies behind, not ahead. */
const now = new Date(2026, 0, 10, 12);
const madeAt = (prefix: string, month: number, day: number) =>
  `${prefix}-${new Date(2025, month - 1, day).getTime().toString(36)}0000`;
const made = (month: number, day: number) => new Date(2025, month - 1, day).getTime();

const cheque = (fields: Partial<Cheque>): Cheque => ({
  id: "q-1",
  no: "77",
  dir: "in",
  party: "c-1",
  bank: "بنك مصر",
  amt: 500,
  cur: "EGP",
  due: "",
  st: "p",
  note: "",
  d: "",
  ...fields,
});
const due = (fields: Partial<Due>): Due => ({
  id: "d-1",
  party: "c-1",
  dir: "in",
  amt: 300,
  cur: "EGP",
  due: "",
  note: "",
  st: "p",
  ts: made(12, 1),
  ...fields,
});

const books: AskedBooks = {
  parties: [
    party({ ph: "0100", e: [entry({ id: madeAt("e", 10, 1), d: "1/10", db: 900.5 })] }),
    party({
      id: "c-2",
      name: "منى",
      e: [entry({ id: madeAt("e", 12, 30), d: "30/12", db: 2000 })],
    }),
    party({ id: "c-3", name: "جون سميث", cur: "USD", e: [entry({ d: "1/1/2026", db: 70 })] }),
    party({ id: "c-4", name: "النور", k: "s", e: [entry({ cr: 400 })] }),
    party({ id: "c-5", name: "مبيعات نقدية", e: [] }),
  ],
  docs: [
    documentRecord({ id: madeAt("doc", 12, 20), no: "ف-1", d: "20/12", total: 100 }),
    documentRecord({ id: "doc-2", no: "ف-2", d: "9/1/2026", total: 250.25 }),
    documentRecord({ id: "doc-3", no: "ش-1", kind: "pinv", d: "9/1/2026", total: 60 }),
    documentRecord({ id: "doc-4", no: "س-1", kind: "rcpt", d: "9/1/2026", total: 9 }),
  ],
  dues: [
    due({ id: "d-1", due: "28/12" }),
    due({ id: "d-2", due: "20/1/2026", dir: "out", party: "c-9" }),
    due({ id: "d-3", due: "1/1/2026", st: "d" }),
  ],
  chqs: [
    cheque({ id: madeAt("q", 12, 1), due: "5/12" }),
    cheque({ id: "q-2", no: "", due: "15/1/2026", dir: "out", amt: 40 }),
    cheque({ id: "q-3", st: "c" }),
  ],
  inv: [
    item({ min: 10, m: [stockMove({ qi: 5 })] }),
    item({ id: "i-2", name: "شاي", min: 4, m: [stockMove({ qo: 1 })] }),
    item({ id: "i-3", name: "أرز", m: [stockMove({ qi: 1 })] }),
  ],
  otherSales: "cashier",
  od: 30,
};

const ask = (plan: QueryPlan, closed = "", question = "") => {
  const answer = answerQueryPlan(plan, question, books, (section) => section !== closed, now);
  const rows = answer.rows.map(({ title, small, amount = [] }) =>
    [title, small, amount].map(piecesText).join(" | "),
  );
  return { rows, totals: Object.fromEntries(answer.totals), notes: answer.notes.length };
};

test.each<{ plan: QueryPlan; rows: string[]; totals?: Record<string, number>; notes?: number }>([
  {
    plan: { t: "debtors" },
    rows: [
      "منى | عميل · الرصيد 2,000 ج | 2,000 ج",
      "أحمد | عميل · 0100 · الرصيد 900.5 ج · متأخر 900.5 (أكتر من 30 يوم) | 900.5 ج",
      "جون سميث | عميل · الرصيد 70 $ | 70 $",
    ],
    totals: { EGP: 2900.5, USD: 70 },
  },
  {
    plan: { t: "debtors", over: true, cur: "EGP" },
    rows: ["أحمد | عميل · 0100 · الرصيد 900.5 ج · متأخر 900.5 (أكتر من 30 يوم) | 900.5 ج"],
    totals: { EGP: 900.5 },
  },
  { plan: { t: "creditors" }, rows: ["النور | مورد | 400 ج"], totals: { EGP: 400 } },
  {
    plan: { t: "sales" },
    rows: ["ف-2 · أحمد | 9/1/2026 | 250.25 ج", "ف-1 · أحمد | 20/12 | 100 ج"],
    totals: { EGP: 350.25 },
    notes: 2,
  },
  {
    plan: { t: "sales", from: new Date(2026, 0, 1), to: new Date(2026, 0, 10) },
    rows: ["ف-2 · أحمد | 9/1/2026 | 250.25 ج"],
    totals: { EGP: 250.25 },
    notes: 2,
  },
  {
    plan: { t: "purchases" },
    rows: ["ش-1 · أحمد | 9/1/2026 | 60 ج"],
    totals: { EGP: 60 },
    notes: 1,
  },
  {
    plan: { t: "lowstock" },
    rows: [
      "شاي | الرصيد 1 كيلو بالناقص · الحد الأدنى 4 | ",
      "سكر | الرصيد 5 كيلو · الحد الأدنى 10 | ",
    ],
  },
  {
    plan: { t: "dues" },
    rows: ["أحمد | تحصيل · 28/12 · متأخر 13 يوم | 300 ج", "محذوف | سداد · 20/1/2026 | 300 ج"],
    totals: { "EGP (تحصيل)": 300, "EGP (سداد)": 300 },
  },
  {
    plan: { t: "cheques", over: true },
    rows: ["77 · أحمد | وارد · بنك مصر · استحقاق 5/12 | 500 ج"],
    totals: { "EGP (لينا)": 500 },
  },
  {
    plan: { t: "cheques", dir: "out" },
    rows: ["شيك · أحمد | صادر · بنك مصر · استحقاق 15/1/2026 | 40 ج"],
    totals: { "EGP (علينا)": 40 },
  },
  {
    plan: { t: "party", name: "احمد" },
    rows: ["أحمد | عميل · 1 حركة | عليه 900.5 ج"],
  },
])("$plan.t is answered out of the books", ({ plan, rows, totals = {}, notes = 0 }) => {
  expect(ask(plan)).toEqual({ rows, totals, notes });
});

test.each<[question: string, plan: QueryPlan, notes: number]>([
  ["بعت كام لمنى؟", { t: "sales" }, 3],
  ["مبيعات للنور", { t: "sales" }, 3],
  ["مبيعات منير", { t: "sales" }, 2],
  ["أحمد عليه كام", { t: "debtors" }, 1],
  ["سميث عليه كام", { t: "debtors" }, 1],
  ["مين عليه فلوس من نوفمبر", { t: "debtors", from: now, to: now }, 1],
])("%s: the notes say what the answer leaves out", (question, plan, notes) =>
  expect(ask(plan, "", question).notes).toBe(notes),
);

test("whoever the question names stands before larger debts", () => {
  const [first] = ask({ t: "debtors" }, "", "سميث عليه كام").rows;
  expect(first).toContain("جون سميث");
});

test("who may not open a screen learns nothing of it by asking", () => {
  const nothing = { rows: [], totals: {}, notes: 0 };
  expect([ask({ t: "debtors" }, "ledger"), ask({ t: "party", name: "أحمد" }, "ledger")]).toEqual([
    nothing,
    nothing,
  ]);
  expect([ask({ t: "sales" }, "docs"), ask({ t: "cheques" }, "chq")]).toEqual([nothing, nothing]);
  expect([ask({ t: "lowstock" }, "inv"), ask({ t: "dues" }, "due")]).toEqual([nothing, nothing]);
});

test("an AI answer is a plan only as far as it can be read", () => {
  const plan = readQueryPlan({
    t: "sales",
    cur: "XYZ",
    from: "2026-01-31",
    to: "2026-01-01",
    over: "yes",
    dir: "up",
    name: " ",
    text: 5,
  });
  expect(plan && planHeading(plan).join("")).toBe("فواتير البيع · 01/01/2026 إلى 31/01/2026");
  expect([plan?.cur, plan?.over, plan?.dir, plan?.name, plan?.text]).toEqual([
    undefined,
    false,
    undefined,
    undefined,
    undefined,
  ]);
  expect([null, "sales", { t: "stock" }, { t: "constructor" }].map(readQueryPlan)).toEqual([
    undefined,
    undefined,
    undefined,
    undefined,
  ]);
});

test("the heading tells only filters that the answer kept to", () => {
  const from = new Date(2026, 0, 1);
  const heading = (plan: QueryPlan) => planHeading(plan).join("");
  expect(heading({ t: "debtors", cur: "USD", over: true, from, to: from })).toBe(
    "العملاء اللي عليهم فلوس (المتأخرة) · دولار",
  );
  expect(heading({ t: "dues", from, to: from })).toBe("مواعيد التحصيل والسداد · 01/01/2026");
});
