/*
 * Checks the ages of debts, the report made from them, and the balance lists with their printed
 * statement. One fixed moment is passed wherever a day matters, so the expected ages don't depend
 * on when the tests run. Ledger lines come from a small helper, and the cases compare flattened
 * rows, ids or texts instead of whole records.
 */
import { describe, expect, test } from "vitest";

import { entry, party } from "../../../test/builders.ts";
import { loadEnglish } from "../../core/language/translate.ts";
import { writtenRows } from "../../core/paper/reportModel.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { agingByCurrency } from "../debtAges.ts";
import { balanceGroups, wholeList } from "./balanceGroups.ts";
import { balanceDocument, statementStamp } from "./balancePapers.ts";
import { debtReport } from "./debtReport.ts";

/** Both changes of the clocks lie between here and last autumn. */
const now = new Date(2026, 4, 10, 15);
/**
 * All lines share this record time, so the cases differ by their date text, amounts and place in
 * the ledger.
 */
const made = new Date(2026, 4, 10).getTime();
const line = (d: string, db: number, cr = 0): LedgerEntry => entry({ d, db, cr, ts: made });

describe("debts by age", () => {
  // Flattens the first group into four buckets, the oldest age and the advance. Without a group
  // the result is undefined; with an advance alone there is no row, so the fifth place is
  // undefined.
  const ages = (e: LedgerEntry[], fields: Partial<Party> = {}, isSupplierSide = false) => {
    const [group] = agingByCurrency([party({ e, ...fields })], isSupplierSide, now);
    return group && [...group.buckets, group.rows[0]?.oldest, group.advance];
  };

  // In the first case 120 paid settles the 100 and 20 of the 50, leaving 30 from 1/3/2026, which
  // is 70 days old on 10/5/2026. In the second, 10/4 is 30 days back and 9/4 is 31, so they fall
  // on both sides of a limit. For the undated case, the payment settles the first line of the
  // ledger although it has no date.
  test.each([
    {
      name: "payments settle the oldest",
      e: [line("1/1/2026", 100), line("1/3/2026", 50), line("", 0, 120)],
      expected: [0, 0, 0, 30, 70, 0],
    },
    {
      name: "31 calendar days, one of them of 23 hours",
      e: [line("9/4/2026", 10), line("10/4/2026", 20), line("10/5/2026", 5)],
      expected: [5, 20, 10, 0, 31, 0],
    },
    {
      name: "a winter day from before the new year",
      e: [line("30/10/2025", 10)],
      expected: [0, 0, 0, 10, 192, 0],
    },
    {
      name: "a date ahead is of today",
      e: [line("12/5/2026", 10)],
      expected: [10, 0, 0, 0, 0, 0],
    },
    {
      name: "an undated one is settled at its place",
      e: [line("؟", 10), line("1/5/2026", 10), line("", 0, 10)],
      expected: [0, 10, 0, 0, 9, 0],
    },
    { name: "undated and open", e: [line("؟", 10)], expected: [0, 0, 0, 10, 999, 0] },
    {
      name: "paid in advance",
      e: [line("1/5/2026", 60), line("2/5/2026", 0, 100)],
      expected: [0, 0, 0, 0, undefined, 40],
    },
    {
      name: "settled to the cent",
      e: [line("1/5/2026", 52.07), line("2/5/2026", 50.67), line("3/5/2026", 0, 102.74)],
      expected: undefined,
    },
    {
      name: "no dust in advance",
      e: [line("1/5/2026", 150.75), line("2/5/2026", 49.3), line("3/5/2026", 0, 200.05)],
      expected: undefined,
    },
  ])("$name", ({ e, expected }) => {
    // The two cent cases expect no group at all: a leftover of binary fractions, as from 52.07 +
    // 50.67 - 102.74, must count neither as debt nor as advance.
    expect(ages(e)).toEqual(expected);
  });

  test("each side for itself, the other way round for suppliers", () => {
    // For a supplier the credit is the debt: 80 less 30 paid leaves 50, nine days old.
    const e = [line("1/5/2026", 0, 80), line("2/5/2026", 30)];
    // Asked for customers, the supplier is passed over and no group arises.
    expect(ages(e, { k: "s" })).toBeUndefined();
    expect(ages(e, { k: "s" }, true)).toEqual([0, 50, 0, 0, 9, 0]);
  });

  test("the report tells every currency for itself", () => {
    const parties = [
      party({ id: "c-1", name: "أ", e: [line("10/5/2026", 1000.5)] }),
      party({ id: "c-2", name: "ب", e: [line("1/1/2026", 2000)] }),
      party({ id: "c-3", name: "ج", cur: "USD", e: [line("؟", 5)] }),
    ];
    const { secs } = debtReport(agingByCurrency(parties, false, now), false, now);
    expect(secs.map(({ h }) => h)).toEqual(["حسابات بالدولار ($)", "حسابات بالجنيه (ج)"]);
    expect(writtenRows(secs[0]!)).toEqual([["ج", "-", "-", "-", "5", "5", "بدون تاريخ"]]);
    // The larger debt comes first although its party was given second. From 1/1/2026 to 10/5/2026
    // are 129 days.
    expect(writtenRows(secs[1]!)).toEqual([
      ["ب", "-", "-", "-", "2,000", "2,000", "129 يوم"],
      ["أ", "1,000.5", "-", "-", "-", "1,000.5", "اليوم"],
    ]);
    // An empty bucket is a dash in a row but a 0 in the foot.
    expect(secs[1]?.foot).toEqual(["الإجمالي", "1,000.5", "0", "0", "2,000", "3,000.5", ""]);
  });
});

describe("balances", () => {
  // Among these are a customer we owe, a supplier who owes us, an account settled to zero by
  // undated lines, and one in another currency.
  const parties = [
    party({ id: "c-1", name: "هناء", e: [line("1/5/2026", 100)] }),
    party({ id: "c-2", name: "أحمد", e: [line("3/5/2026", 0, 250.25)] }),
    party({ id: "c-3", name: "مورد", k: "s", e: [line("2/5/2026", 300)] }),
    party({ id: "c-4", name: "خالص", e: [line("؟", 10), line("؟", 0, 10)] }),
    party({ id: "c-5", name: "أمريكي", cur: "USD", e: [line("1/5/2026", 7)] }),
  ];

  test("the paper in English leaves names and the statement's number as they are", async () => {
    // Has to finish before the document is built, since the builder translates at once.
    await loadEnglish();
    const stamp = statementStamp("all", now);
    const paper = balanceDocument(balanceGroups(parties, wholeList, now), stamp, "en");
    const { title, meta, blocks } = paper;
    expect([title, meta[0], meta[2]]).toEqual([
      "Balances",
      `Statement No.: ${stamp.no}`,
      "Customers and suppliers",
    ]);
    const [table, sums] = blocks;
    expect(table).toMatchObject({
      head: ["#", "Name", "Type", "Owed to us", "Owed by us", "Last entry"],
    });
    // Searches the whole block for Arabic letters, so an untranslated label or unit fails here;
    // the table is left out because its names stay Arabic.
    expect(JSON.stringify(sums)).not.toMatch(/[ء-ي]/);
    expect(JSON.stringify(table)).toContain("أحمد");
  });

  test("the sign decides the side, whoever it is", () => {
    // Groups come in the order of their codes, EGP before USD. The supplier's 300 joins the
    // customer's 100 on our side, giving 400.
    const [pounds, dollars] = balanceGroups(parties, wholeList, now);
    expect(pounds).toMatchObject({ cur: "EGP", toUs: 400, byUs: 250.25, net: 149.75 });
    expect(dollars).toMatchObject({ cur: "USD", toUs: 7, byUs: 0, net: 7 });
  });

  // By amount the order is 300, 250.25, 100; by date it is 3/5, 2/5, 1/5, then the undated
  // account. The search has a leading space and a plain alef, and must still find the name written
  // with a hamza.
  test.each([
    [{}, "3 2 1"],
    [{ onlyOpen: false }, "3 2 1 4"],
    [{ side: "c" }, "2 1"],
    [{ side: "s" }, "3"],
    [{ sort: "name" }, "2 3 1"],
    [{ sort: "date", onlyOpen: false }, "2 3 1 4"],
    [{ search: " احمد" }, "2"],
  ] as const)("%o lists %s", (fields, ids) => {
    // One currency leaves at most one group, so the first holds the whole answer.
    const [group] = balanceGroups(parties, { ...wholeList, cur: "EGP", ...fields }, now);
    expect(group?.parties.map(({ id }) => id.slice(2)).join(" ")).toBe(ids);
  });

  test("the number of a statement is its time", () => {
    // Months count from 0 in this constructor, so 11 is December.
    expect(statementStamp("all", new Date(2026, 11, 21, 14, 5))).toMatchObject({
      no: "ك-20261221-1405",
      time: "21/12/2026 14:05",
    });
  });
});
