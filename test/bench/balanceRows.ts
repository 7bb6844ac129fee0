import { partyBalance } from "../../src/core/values/balances.ts";
import { itemStock } from "../../src/core/values/stock.ts";
import type { ShopBooks } from "../bigShop.ts";
import { type Figure, typical } from "./figure.ts";

const partiesOf = ({ slot1, slot2, slot3 }: ShopBooks) => [...slot1, ...slot2, ...slot3];

export async function balancesOfAllPartiesOnce(shop: ShopBooks): Promise<Figure> {
  const parties = partiesOf(shop);
  // A copy is a new record: nothing is remembered of it.
  const copies = (run: number) => parties.map((party) => ({ ...party, run }));
  const value = await typical((run) => copies(run).forEach(partyBalance));
  const floor = await typical((run) => {
    let sum = 0;
    for (const { e } of copies(run)) for (const { db, cr } of e) sum += db - cr;
    return sum;
  });
  return { value, floor, unit: "ms", than: "adding up the same entries" };
}

export async function balancesOfAllPartiesAgain(shop: ShopBooks): Promise<Figure> {
  const parties = partiesOf(shop);
  parties.forEach(partyBalance);
  const value = await typical(() => parties.forEach(partyBalance));
  const floor = await typical(() => parties.forEach(({ e }) => e.length));
  return { value, floor, unit: "ms", than: "walking over the parties" };
}

export async function stockOfAllItemsOnce({ items }: ShopBooks): Promise<Figure> {
  const copies = (run: number) => items.map((item) => ({ ...item, run }));
  const value = await typical((run) => copies(run).forEach(itemStock));
  const floor = await typical((run) => {
    let sum = 0;
    for (const { m } of copies(run)) for (const { qi, qo } of m) sum += qi - qo;
    return sum;
  });
  return { value, floor, unit: "ms", than: "adding up the same moves" };
}
