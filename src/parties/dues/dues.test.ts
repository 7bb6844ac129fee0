import { describe, expect, test } from "vitest";

import { countingIds, entry, party } from "../../../test/builders.ts";
import type { Due } from "../../core/records/due.ts";
import { daysUntilDue } from "../../core/values/dues.ts";
import { sumBy } from "../../core/values/numbers.ts";
import { dueReminderText, firstTone, leftText, snoozed, contacted } from "./dueActions.ts";
import { dueFigures, orderedDues, selectedDues } from "./dueBook.ts";
import { instalmentSchedule, openPlans } from "./instalments.ts";
import {
  duesOfForm,
  emptyNewDue,
  lacksDownPayment,
  lacksSale,
  missingInDue,
  withoutSaved,
  withParty,
} from "./newDue.ts";
import { estimatePrompt, paymentFacts, readEstimate } from "./paymentFacts.ts";

/** The clocks of Cairo went forward on 24 April, a day of 23 hours. */
const now = new Date(2026, 3, 27, 15);

const due = (fields: Partial<Due> = {}): Due => ({
  id: "d-1",
  party: "c-1",
  dir: "in",
  amt: 100,
  cur: "EGP",
  due: "27/4/2026",
  note: "",
  st: "p",
  ts: now.getTime(),
  ...fields,
});

describe("instalments", () => {
  const plan = { ...emptyNewDue, isPlan: true, amt: "1000", due: "31/1/2026", count: "3" };
  const lines = (fields: Partial<typeof plan>) =>
    instalmentSchedule({ ...plan, ...fields }).map(({ due: day, amt }) => `${day} ${amt}`);

  test.each([
    {
      name: "the last takes the rest, and a short month its last day",
      fields: {},
      expected: ["31/1/2026 333.33", "28/2/2026 333.33", "31/3/2026 333.34"],
    },
    {
      name: "weeks across the new year",
      fields: { every: "w", due: "28/12/2026", amt: "300" } as const,
      expected: ["28/12/2026 100", "4/1/2027 100", "11/1/2027 100"],
    },
    {
      name: "weeks across the change of the clocks in spring",
      fields: { every: "w", due: "17/4/2026", amt: "30.03" } as const,
      expected: ["17/4/2026 10.01", "24/4/2026 10.01", "1/5/2026 10.01"],
    },
    {
      name: "weeks across the change of the clocks in autumn",
      fields: { every: "w", due: "23/10/2026", amt: "300" } as const,
      expected: ["23/10/2026 100", "30/10/2026 100", "6/11/2026 100"],
    },
    {
      name: "less what is paid at once, in Arabic digits",
      fields: { amt: "١٠٠٠", down: "400", count: "2.9" },
      expected: ["31/1/2026 300", "28/2/2026 300"],
    },
    { name: "no instalment", fields: { count: "0" }, expected: [] },
    { name: "too many", fields: { count: "121" }, expected: [] },
    { name: "all paid at once", fields: { down: "1000" }, expected: [] },
    { name: "less than a cent each", fields: { amt: "0.02" }, expected: [] },
    { name: "no date", fields: { due: "" }, expected: [] },
    { name: "one unclear amount", fields: { down: "1O0" }, expected: [] },
  ])("$name", ({ fields, expected }) => {
    expect(lines(fields)).toEqual(expected);
  });

  test("add up to the price", () => {
    for (const count of ["7", "11", "120"]) {
      const cents = sumBy(instalmentSchedule({ ...plan, amt: "9999.99", count }), ({ amt }) =>
        Math.round(amt * 100),
      );
      expect(cents).toBe(999_999);
    }
  });
});

describe("a new due", () => {
  const customer = party({ ph: "0100" });
  const moment = { now: now.getTime(), newId: countingIds() };

  test("brings phone and direction of its party", () => {
    const supplier = party({ id: "c-2", k: "s" });
    expect(withParty(emptyNewDue, customer)).toMatchObject({ ph: "0100", dir: "in" });
    expect(withParty({ ...emptyNewDue, ph: "0100" }, supplier)).toMatchObject({
      ph: "",
      dir: "out",
    });
  });

  test("holds only what was typed", () => {
    const texts = { ...emptyNewDue, amt: "50", due: " 5/5/2026 ", note: " باقي " };
    expect(missingInDue(texts, customer)).toBe("");
    expect(duesOfForm(texts, customer, moment)).toEqual([
      due({ id: "d-n1", amt: 50, due: "5/5/2026", note: "باقي" }),
    ]);
    expect(duesOfForm({ ...texts, tm: "09:30", pre: 60 }, customer, moment)[0]).toMatchObject({
      tm: "09:30",
      pre: 60,
    });
  });

  test("of a plan: one an instalment, with one plan id", () => {
    const texts = { ...emptyNewDue, isPlan: true, amt: "100", due: "1/5/2026", count: "2" };
    const made = duesOfForm({ ...texts, note: "ثلاجة" }, customer, moment);
    expect(made.map(({ note }) => note)).toEqual(["قسط 1 من 2 - ثلاجة", "قسط 2 من 2 - ثلاجة"]);
    expect(new Set(made.map(({ plan }) => plan)).size).toBe(1);
    expect(new Set(made.map(({ id }) => id)).size).toBe(2);
    expect(missingInDue({ ...texts, down: "-5" }, customer)).toMatch(/المقدم/);
    expect(missingInDue({ ...texts, dir: "out" }, customer)).toMatch(/للبيع/);
    expect(withoutSaved({ ...texts, down: "5" })).toMatchObject({ amt: "", down: "", count: "2" });
  });

  test("a plan tells when its sale or its down payment is not in the account", () => {
    const plan = { ...emptyNewDue, isPlan: true, amt: "120", down: "20", due: "1/5/2026" };
    const lacks = [[], [{ db: 99.99 }], [{ db: 120 }, { cr: 20 }], [{ db: 120 }]].map((lines) => {
      const customer = party({ e: lines.map(entry) });
      return lacksSale(plan, customer) ? "sale" : lacksDownPayment(plan, customer) && "down";
    });
    expect(lacks).toEqual(["sale", "sale", false, "down"]);
    expect(lacksSale({ ...plan, dir: "out" }, party())).toBe(false); // first it needs a customer
  });

  test("a plan is open until its last instalment is paid", () => {
    const paid = due({ plan: "p-1", st: "d" });
    expect(openPlans([paid, due({ plan: "p-2" }), due(), due({ plan: "p-1" })])).toHaveLength(2);
    expect(openPlans([paid, due()])).toEqual([]);
  });
});

describe("the book", () => {
  const days = ["26/4/2026", "27/4/2026", "28/4/2026", "4/5/2026", "5/5/2026", "قريب"];
  const dues = [
    ...days.map((text, i) => due({ id: `d-${i}`, due: text, amt: 0.1 })),
    due({ id: "d-out", dir: "out", cur: "USD", amt: 200, due: "1/6/2026", note: "شحنة" }),
    due({ id: "d-done", st: "d", due: "1/4/2026" }),
    due({ id: "d-paid", amt: 0, due: "27/4/2026" }),
  ];
  const parties = [party({ name: "أحمد" })];

  test("counts and sums what is pending", () => {
    expect(dueFigures(dues, now)).toEqual({
      share: 22,
      in: new Map([["EGP", 0.6]]),
      out: new Map([["USD", 200]]),
      late: 1,
      today: 1,
      week: 2,
    });
    expect(dueFigures([], now).share).toBe(0);
  });

  test.each([
    ["all", "", "0 1 paid 2 3 4 out 5"],
    ["late", "", "0"],
    ["today", "", "1"],
    ["week", "", "1 2 3"],
    ["out", "", "out"],
    ["all", " شحنة ", "out"],
    ["in", "أحمد", "0 1 paid 2 3 4 5"],
    ["all", "محذوف", ""],
  ] as const)("%s with the search «%s» lists %s", (filter, search, ids) => {
    const shown = selectedDues(orderedDues(dues, "p"), parties, { filter, search }, now);
    expect(shown.map(({ id }) => id.slice(2)).join(" ")).toBe(ids);
  });
});

test("a deleted due names the account that keeps its money", () => {
  const account = party({ name: "أحمد", e: [entry({ id: "due-e-2-d-1", cr: 100 })] });
  expect(leftText(due(), account)).toContain("«أحمد»");
  expect(leftText(due({ id: "d-2" }), account)).toBeUndefined();
});

test("an unpaid due of December is late in January", () => {
  const december = due({ due: "20/12", ts: new Date(2025, 11, 10).getTime() });
  expect(daysUntilDue(december, new Date(2026, 0, 2))).toBe(-13);
});

describe("reminders", () => {
  test.each([
    { day: "19/4/2026", tone: "s" },
    { day: "20/4/2026", tone: "f" },
    { day: "؟", tone: "f" },
  ])("of $day open in the tone $tone", ({ day, tone }) => {
    expect(firstTone(due({ due: day }), now)).toBe(tone);
  });

  test.each([
    {
      tone: "f",
      fields: { tm: "17:00" },
      text: "السلام عليكم أحمد،\nتذكير ودي بموعد السداد بتاريخ 27/4/2026 الساعة 5:00 م بمبلغ 1,250.5 ج.\nشكراً لتعاونكم.",
    },
    {
      tone: "s",
      fields: { due: "26/4/2026" },
      text: "السلام عليكم أحمد،\nالمبلغ 1,250.5 ج مستحق السداد بتاريخ 26/4/2026 وقد تأخر. برجاء السداد اليوم أو إبلاغنا بموعد محدد للسداد.\nشكراً.",
    },
    {
      tone: "s",
      fields: { dir: "out" },
      text: "السلام عليكم أحمد،\nبخصوص المبلغ 1,250.5 ج المستحق لحضرتكم بتاريخ 27/4/2026، هنرتب السداد في معاده بإذن الله.\nشكراً.",
    },
  ] as const)("$tone $fields", ({ tone, fields, text }) => {
    expect(dueReminderText(due({ amt: 1250.5, ...fields }), "أحمد", tone, now)).toBe(text);
  });
});

test.each([
  { from: "17/4/2026", days: 3, to: "30/4/2026" },
  { from: "27/4/2026", days: 1, to: "28/4/2026" },
  { from: "2/5/2026", days: 1, to: "3/5/2026" },
  { from: "31/12/2026", days: 1, to: "1/1/2027" },
  { from: "؟", days: 7, to: "4/5/2026" },
])("$from put off by $days days becomes $to, and may be reminded again", ({ from, days, to }) => {
  const reminded = contacted(due({ due: from, tm: "9:00" }), "wa", undefined, 5);
  expect(reminded.wa).toBe(5);
  const later = snoozed(reminded, days, now);
  expect(later).toMatchObject({ due: to, tm: "9:00" });
  expect(later).not.toHaveProperty("wa");
  expect(later.log?.at(-1)).toEqual({ t: now.getTime(), k: "snz", x: `إلى ${to}` });
});

describe("how a party pays", () => {
  const made = now.getTime();
  const line = (d: string, db: number, cr = 0) => entry({ d, db, cr, ts: made });

  test("in whole days, across the change of the clocks", () => {
    const e = [
      line("1/4/26", 1000),
      line("20/4", 0, 100),
      line("26/4", 0, 150),
      line("5-4", 0, 50),
    ];
    expect(paymentFacts(party({ e }), now)).toEqual({
      invN: 1,
      payN: 3,
      tin: 1000,
      tpay: 300,
      rate: 30,
      avgGap: 6,
      sinceLast: 1,
      since: 26,
    });
  });

  test("a day without a year is never ahead", () => {
    const e = [line("29/4", 10)];
    expect(paymentFacts(party({ e }), now).since).toBe(363);
  });

  test("the AI is told figures, not names", () => {
    const prompt = estimatePrompt(party({ name: "سري", e: [line("27/4", 0, 40)] }), due(), now);
    expect(prompt).toContain(
      "invoices=0, payments=1, total invoiced=0, total paid=40, paid ratio=n/a, average days between payments=n/a, days since last payment=0, days since first dealing=0. Current balance=-40 EGP. Due date agreed: 27/4/2026. Today: 27/4/2026.",
    );
    expect(prompt).not.toContain("سري");
  });

  test.each([
    [
      { date: "5/5/2026 تقريبا كده", why: "ب".repeat(300) },
      { date: "5/5/2026 تقر", why: "ب".repeat(220) },
    ],
    [{ date: "5/5/2026" }, null],
    [null, null],
  ])("the answer %o", (answer, estimate) => {
    expect(readEstimate(answer)).toEqual(estimate);
  });
});
