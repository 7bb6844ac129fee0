import { openSections } from "../../src/core/navigation/sections.ts";
import { mainWarehouse } from "../../src/core/records/settings.ts";
import { nameKey } from "../../src/core/values/textKeys.ts";
import { findQuickly } from "../../src/shell/search/searches.ts";
import { findInBooks, type FoundBooks } from "../../src/team/find/findInBooks.ts";
import type { ShopBooks } from "../bigShop.ts";
import { type Figure, typical } from "./figure.ts";

const booksOf = ({ slot1, slot2, slot3, items, documents, cash }: ShopBooks): FoundBooks => ({
  parties: [...slot1, ...slot2, ...slot3],
  docs: documents,
  cash,
  wgh: [],
  asg: [],
  inv: items,
});
const canOpen = () => true;
const keys = ["ا", "اح", "احم", "احمد", "احمد ", "احمد ح", "احمد حسن"];

export async function searchOfAllBooks(shop: ShopBooks): Promise<Figure> {
  const books = booksOf(shop);
  // The page reads the books while the search box waits for its first letter: so does what is nowhere found.
  findInBooks("؟؟", books, canOpen);
  const value = await typical((run) => findInBooks(keys[run]!, books, canOpen));
  const floor = await typical((run) => {
    let found = 0;
    for (const { e } of books.parties) for (const { t } of e) if (t.includes(keys[run]!)) found++;
    return found;
  });
  return { value, floor, unit: "ms", than: "looking into the texts of the entries" };
}

export async function searchOfTheHeader(shop: ShopBooks): Promise<Figure> {
  const { parties, inv: items } = booksOf(shop);
  const books = { parties, items, warehouses: [mainWarehouse] };
  const list = openSections(canOpen, 0);
  const find = (run: number) => findQuickly(keys[run]!, books, { canOpen, list });
  find(0);
  const value = await typical(find);
  const names = [...parties, ...items];
  const floor = await typical((run) => names.filter((one) => nameKey(one).includes(keys[run]!)));
  return { value, floor, unit: "ms", than: "looking into the same names" };
}
