import { expect, test } from "vitest";

import { after, books, cashBox, documentRecord, moment, party } from "../../test/builders.ts";
import { setBaseCurrency } from "../core/values/currencies.ts";
import { addDays, formatDayMonthYear, isoDate } from "../core/values/dates.ts";
import { cashFlow } from "../reports/accountant/cashFlow.ts";
import { packScope } from "../reports/accountant/pack.ts";
import { trialBalance } from "../reports/accountant/trialBalance.ts";
import { buildReport } from "../reports/buildReport.ts";
import { netPosition } from "../reports/figures/dashboardFigures.ts";
import { postDocument } from "./postings/documentPosting.ts";
import type { Books } from "./storeList.ts";

const days = ["2026-12-31", "2027-01-01", "2028-02-29"].map((day) => new Date(`${day}T18:00`));

/** Owed by customers and in the boxes, as three screens tell it on a day. */
function figuresOn(now: Date, { slot1: parties, cash }: Books) {
  const home = netPosition(parties, [], cash, null);
  const data = { parties, cash, inv: [], deals: [], ships: [], rate: null };
  const report = (kind: string) =>
    Number(buildReport(kind, "", "", data, now).secs[0]!.foot?.at(-1)?.replaceAll(",", ""));
  const scope = packScope("2026-01-01", isoDate(now), "EGP", now);
  return {
    home: [home.receivables, home.treasury],
    balances: [report("bal"), report("cash")],
    pack: [trialBalance(parties, scope)[0]?.cl, cashFlow(cash, scope)[0]?.cl],
  };
}

test("books opened at a turn of the year or on 29 February tell the same sums everywhere", () => {
  setBaseCurrency("EGP");
  let shop = books({ slot1: [party()], cash: [cashBox()] });
  let posted = 0;
  for (const now of days) {
    const newId = (prefix: string) => `${prefix}-${now.getTime().toString(36)}${++posted}`;
    // Old papers, typed in late: some days of last year lie just ahead in this one.
    for (const daysAgo of [0, 1, 362, 363, 364, 365, 366]) {
      const d = formatDayMonthYear(addDays(now, -daysAgo));
      const document = documentRecord({ id: newId("doc"), d, total: 100, paid: 30 });
      shop = after(shop, postDocument(shop, { document, boxId: "k-1" }, moment({ now, newId })));
    }
    const sums = [shop.documents.length * 70, shop.documents.length * 30];
    for (const opened of days.filter((day) => day >= now))
      expect(figuresOn(opened, shop)).toEqual({ home: sums, balances: sums, pack: sums });
  }
});
