import { packScope } from "../../src/reports/accountant/pack.ts";
import { trialBalance } from "../../src/reports/accountant/trialBalance.ts";
import { buildReport } from "../../src/reports/buildReport.ts";
import type { ShopBooks } from "../bigShop.ts";
import { type Figure, typical } from "./figure.ts";

const partiesOf = ({ slot1, slot2, slot3 }: ShopBooks) => [...slot1, ...slot2, ...slot3];

/** Another period each time: its dates were read for the first one. */
export async function trialBalanceOfAnotherPeriod(shop: ShopBooks): Promise<Figure> {
  const parties = partiesOf(shop);
  const balance = (run: number) =>
    trialBalance(
      parties,
      packScope(`2026-01-${String((run % 28) + 1).padStart(2, "0")}`, "2026-12-31", "EGP"),
    );
  balance(0);
  const value = await typical(balance);
  const floor = await typical(() => {
    let sum = 0;
    for (const { e } of parties) for (const { db, cr } of e) sum += db - cr;
    return sum;
  });
  return { value, floor, unit: "ms", than: "adding up the same entries" };
}

export async function balancesReportOfAnotherDay(shop: ShopBooks): Promise<Figure> {
  const data = {
    parties: partiesOf(shop),
    inv: shop.items,
    cash: [],
    deals: [],
    ships: [],
    rate: null,
  };
  const report = (run: number) => buildReport("bal", "", `${(run % 28) + 1}/12/2026`, data);
  report(0);
  const value = await typical(report);
  const floor = await typical(() => data.parties.map(({ name, ph, cur }) => [name, ph, cur]));
  return { value, floor, unit: "ms", than: "a row of texts for every party" };
}
