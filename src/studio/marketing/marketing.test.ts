/*
 * Checks the commission arithmetic, the report and the filling of message templates. Small
 * builders supply a representative or a party, and a case gives only the fields that matter to it.
 * The report is tested as a chain: the rows made from the data feed both the text and the totals.
 */
import { expect, test } from "vitest";

import type { MarketingData, SalesRep } from "../../core/records/marketing.ts";
import type { Party } from "../../core/records/party.ts";
import {
  commissionReportText,
  commissionRows,
  commissionTotals,
  computedCommission,
} from "./commissions.ts";
import { fillMessagePlaceholders, messageTemplates } from "./messageTemplates.ts";

const rep = (fields: Partial<SalesRep>): SalesRep => ({
  id: "mr-1",
  name: "وليد",
  ph: "",
  mode: "pct",
  rate: 2.5,
  ...fields,
});

// 1.5% of 333 is 4.995 and becomes 5; 10% of 0.35 is 0.035 and becomes 0.04. A fixed 20 stays 20
// even on a sale of 5.
test.each([
  [{ rate: 1.5 }, 333, 5],
  [{ rate: 2.5 }, 1234.56, 30.86],
  [{ rate: 10 }, 0.35, 0.04],
  [{ mode: "fix", rate: 20 } as const, 5, 20],
  [{}, 0, 0],
  [{}, NaN, 0],
])("commission of %o on %d is %d", (fields, amount, expected) =>
  expect(computedCommission(rep(fields), amount)).toBe(expected),
);

test("the report has a row for each representative and currency, the unknown first", () => {
  const sale = { id: "s", rep: "mr-1", d: "01/02/2026", what: "", amt: 100, cur: "EGP", comm: 10 };
  const pay = { id: "p", rep: "mr-1", d: "01/02/2026", amt: 25, cur: "EGP", n: "" };
  // The same sale counts twice, which makes 200 and 20 in EGP; 25 paid leaves -5. USD stands
  // before KWD because sales are read before payments.
  const data: MarketingData = {
    reps: [rep({})],
    sales: [sale, sale, { ...sale, cur: "USD", comm: 0.1 }, { ...sale, rep: "gone" }],
    pays: [pay, { ...pay, cur: "KWD", amt: 3 }],
  };
  const rows = commissionRows(data);
  expect(commissionReportText(rows).split("\n")).toEqual([
    "محذوف (EGP): مبيعات 100، عمولة 10، مدفوع 0، المتبقي 10 ج",
    "وليد (EGP): مبيعات 200، عمولة 20، مدفوع 25، المتبقي -5 ج",
    "وليد (USD): مبيعات 100، عمولة 0.1، مدفوع 0، المتبقي 0.1 $",
    "وليد (KWD): مبيعات 0، عمولة 0، مدفوع 3، المتبقي -3 د.ك",
  ]);
  expect(commissionTotals(rows)[0]).toEqual({ cur: "EGP", sales: 300, comm: 30, paid: 25 });
});

const owing = (db: number): Party =>
  ({ id: "c", name: "مخبز النور", cur: "EGP", e: [{ id: "e", d: "", t: "", db, cr: 0 }] }) as never;

// A balance of -5 is no debt, so dots replace the amount. In the last case the typed name wins
// over the party's, and its "$&" must come out unchanged.
test.each([
  ["offer", {}, /^أهلاً حضرتك، معاك .+ عندنا عرض: \.\.\.\. تحب/],
  ["due", { party: owing(1250.5) }, /^أهلاً مخبز النور، .+ على حضرتك 1,250.5 ج\. ممكن/],
  ["due", { party: owing(-5) }, /على حضرتك \.\.\. ج\. ممكن/],
  ["free", { name: " أ. $& ", party: owing(1) }, /^أ\. \$&، $/],
] as const)("the template %s is filled in", (kind, fields, expected) => {
  const text = messageTemplates.find(({ k }) => k === kind)!.t;
  const all = { name: "", offer: "", party: undefined, ...fields };
  expect(fillMessagePlaceholders(text, all)).toMatch(expected);
});
