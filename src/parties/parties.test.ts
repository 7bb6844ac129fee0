import { describe, expect, test } from "vitest";

import type { Due } from "../core/records/due.ts";
import type { LedgerEntry, Party } from "../core/records/party.ts";
import { type CollectionSettings, defaultCollectionSettings } from "../core/records/settings.ts";
import { addDays, formatDayMonthYear, isoDate } from "../core/values/dates.ts";
import { collectionAlert, collectionAlerts, collectionDue } from "./collectionAlerts.ts";
import { collectionReminderText } from "./collectionReminderText.ts";
import { cachedPartyAging, debtAgeing, partyAging } from "./debtAges.ts";

/** The clocks went forward on 24 April: 31 days ago is 30 days and 23 hours. */
const now = new Date(2026, 4, 10, 15);

const entry = (d: string, db: number, cr = 0): LedgerEntry => ({
  id: "e-seed",
  d,
  t: "فاتورة",
  db,
  cr,
  qi: 0,
  qo: 0,
  p: 0,
});
const daysAgo = (days: number) => formatDayMonthYear(addDays(now, -days));
const party = (fields: Partial<Party>): Party => ({
  id: "c-1",
  name: "أحمد",
  cur: "EGP",
  e: [],
  ...fields,
});
const mirrored = ({ db, cr, ...rest }: LedgerEntry) => ({ ...rest, db: cr, cr: db });

test.each([
  {
    name: "payments settle the oldest",
    e: [entry(daysAgo(10), 50), entry(daysAgo(70), 100), entry("", 0, 120)],
    ages: [30, 0, 0, 0],
  },
  { name: "30 and 31 days", e: [entry(daysAgo(30), 1), entry(daysAgo(31), 2)], ages: [1, 2, 0, 0] },
  { name: "60 and 61 days", e: [entry(daysAgo(60), 1), entry(daysAgo(61), 2)], ages: [0, 1, 2, 0] },
  { name: "a date ahead, and none", e: [entry(daysAgo(-5), 1), entry("؟", 2)], ages: [1, 0, 0, 2] },
  {
    name: "dated invoices are settled first",
    e: [entry("", 10), entry(daysAgo(5), 10), entry("", 0, 12)],
    ages: [0, 0, 0, 8],
  },
])("debt by age: $name", ({ e, ages }) => {
  const [b0, b1, b2, und] = ages;
  expect(debtAgeing(party({ e }), now)).toEqual({ b0, b1, b2, und });
});

test("who owes nothing has no debt to age", () => {
  expect(debtAgeing(party({ e: [entry(daysAgo(5), 10, 10)] }), now)).toBeNull();
});

test("last year's line without a year stays last year's", () => {
  const made = new Date(2025, 2, 5).getTime();
  const e = [{ ...entry("5/03", 100), ts: made }];
  expect(debtAgeing(party({ e }), now)).toMatchObject({ b2: 100 });
});

test("open and overdue invoices of both sides", () => {
  const e = [entry(daysAgo(60), 200), entry(daysAgo(5), 100), entry("", 0, 150)];
  const expected = { open: 150, over: 50 };
  expect(partyAging(party({ e }), false, 30, now)).toEqual(expected);
  expect(partyAging(party({ k: "s", e: e.map(mirrored) }), true, 30, now)).toEqual(expected);
});

test("remembered ageing follows the limit and the day", () => {
  const customer = party({ e: [entry(daysAgo(30), 100)] });
  const first = cachedPartyAging(customer, false, 30, now);
  expect(cachedPartyAging(customer, false, 30, new Date(2026, 4, 10, 20))).toBe(first);
  expect(first.over).toBe(0);
  expect(cachedPartyAging(customer, false, 20, now).over).toBe(100);
  expect(cachedPartyAging(customer, false, 30, addDays(now, 1)).over).toBe(100);
});

const due = (fields: Partial<Due>): Due => ({
  id: "d-1",
  party: "c-1",
  dir: "in",
  amt: 1,
  cur: "EGP",
  due: "",
  note: "",
  st: "p",
  ts: 0,
  ...fields,
});
const settings = (fields: Partial<CollectionSettings> = {}) => ({
  ...defaultCollectionSettings,
  ...fields,
});
const debtor = party({ e: [entry("1/2/2026", 50), entry("1/3/2026", 50), entry("1/6/2026", 50)] });

describe("the collection date", () => {
  const dues = [
    due({ due: "1/8" }),
    due({ due: "20/7" }),
    due({ due: "1/7", st: "d" }),
    due({ due: "2/7", dir: "out" }),
    due({ due: "3/7", party: "c-2" }),
  ];
  test.each([
    {
      name: "typed by hand",
      ct: { ov: { "c-1": "5/7/2026" } },
      dues,
      date: "2026-07-05",
      src: "o",
    },
    {
      name: "unreadable, so the first due",
      ct: { ov: { "c-1": "قريب" } },
      dues,
      date: "2026-07-20",
      src: "r",
    },
    { name: "estimated", ct: {}, dues: [], date: "2026-03-31", src: "e" },
    { name: "after another term", ct: { def: 45 }, dues: [], date: "2026-04-15", src: "a" },
    { name: "after the confirmed term", ct: { dok: true }, dues: [], date: "2026-03-31", src: "a" },
    {
      name: "after the party's own term",
      ct: { per: { "c-1": 10 } },
      dues: [],
      date: "2026-03-11",
      src: "a",
    },
  ])("$name", ({ ct, dues: registered, date, src }) => {
    const found = collectionDue(debtor, settings(ct), registered, now);
    expect(found && [isoDate(found.d), found.src, found.b]).toEqual([date, src, 150]);
  });

  test.each([
    ["a supplier", party({ ...debtor, k: "s" })],
    ["a settled account", party({ e: [entry("1/2/2026", 50, 50)] })],
    ["only undated debts", party({ e: [entry("", 50)] })],
  ])("none for %s", (_name, other) => {
    expect(collectionDue(other, settings(), [], now)).toBeNull();
  });
});

describe("alerts", () => {
  const agreed = { dok: true };
  test.each([
    { name: "the date has come", ct: agreed, late: 40 },
    { name: "only an estimate", ct: {}, late: undefined },
    { name: "switched off", ct: { ...agreed, on: false }, late: undefined },
    { name: "muted", ct: { ...agreed, no: { "c-1": true } }, late: undefined },
    {
      name: "snoozed until tomorrow",
      ct: { ...agreed, sn: { "c-1": "11/5/2026" } },
      late: undefined,
    },
    { name: "snoozed until today", ct: { ...agreed, sn: { "c-1": "10/5/2026" } }, late: 40 },
    { name: "collected", ct: { ...agreed, ok: { "c-1": 150 } }, late: undefined },
    { name: "owes more since it was collected", ct: { ...agreed, ok: { "c-1": 149 } }, late: 40 },
    { name: "the date lies ahead", ct: { ov: { "c-1": "11/5/2026" } }, late: undefined },
    { name: "the date is today", ct: { ov: { "c-1": "10/5/2026" } }, late: 0 },
  ])("$name", ({ ct, late }) => {
    expect(collectionAlert(debtor, settings(ct), [], now)?.late).toBe(late);
  });

  test("the latest customers stand first, also on the next day", () => {
    const parties = ["3", "12", "3"].map((days, i) =>
      party({ id: `c-${i}`, e: [entry(daysAgo(30 + Number(days)), 1)] }),
    );
    const alerts = (day: Date) =>
      collectionAlerts(parties, settings(agreed), [], day).map(({ c, i }) => [c.id, i.late]);
    expect(alerts(now)).toEqual([
      ["c-1", 12],
      ["c-0", 3],
      ["c-2", 3],
    ]);
    expect(alerts(addDays(now, 1))[0]).toEqual(["c-1", 13]);
  });
});

test("the reminder names date, state and balance, and is signed", () => {
  const customer = party({
    name: "أحمد $& {مبلغ}",
    e: [entry("1/2", 1), entry("2/12", 100), entry("3/2", 0, 40), entry("4/2", 1000)],
  });
  const date = { d: new Date(2026, 4, 1), src: "a", b: 1061, late: 9 } as const;
  const own = settings({ tpl: { o: "{اسم}|{مبلغ}|{موعد}|{حالة}\n{كشف}", f: "" } });
  expect(collectionReminderText("o", customer, date, own, "شركة", now)).toBe(
    [
      "أحمد $& {مبلغ}|1,061 ج|1/5/2026|متأخر 9 يوم",
      "آخر حركات الحساب:",
      "- 2/12/2025 فاتورة: 100 ج",
      "- 3/2 فاتورة: -40 ج",
      "- 4/2 فاتورة: 1,000 ج",
      "الرصيد المستحق: 1,061 ج",
      "شركة",
    ].join("\n"),
  );
  expect(collectionReminderText("f", customer, date, own, "")).toMatch(
    /^السلام عليكم .*\nتذكير ودي/,
  );
});
