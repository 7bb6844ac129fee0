import { markChanges } from "../../src/books/merge/changeMarks.ts";
import { mergeSnapshots } from "../../src/books/merge/mergeSnapshots.ts";
import { readSnapshot, snapshotText } from "../../src/books/merge/syncSnapshot.ts";
import { type Books, storeList } from "../../src/books/storeList.ts";
import { mergeRules, snapshotOf } from "../../src/books/sync/bookSnapshot.ts";
import { changesBetween } from "../../src/books/sync/changeTracking.ts";
import type { ShopBooks } from "../bigShop.ts";
import { type Figure, timed, typical } from "./figure.ts";

const booksOf = (shop: ShopBooks) =>
  ({
    ...Object.fromEntries(
      Object.entries(storeList).map(([name, { fallback }]) => [name, fallback]),
    ),
    ...shop,
  }) as unknown as Books;

/** What the user waits for besides the saving itself. */
function trackingOf(books: Books, change: (run: number) => Partial<Books>): Promise<number> {
  const times = books.changeTimes;
  return typical((run) => {
    const changes = changesBetween(books, { ...books, ...change(run) });
    if (changes) markChanges({ mod: 0, tomb: {}, times }, changes, run);
  });
}

export async function trackingOfOneSaleAtTheCounter(shop: ShopBooks): Promise<Figure> {
  const books = booksOf(shop);
  const sale = (run: number): Partial<Books> => ({
    slot1: shop.slot1.map((party, i) =>
      i === run * 500 ? { ...party, e: [...party.e, party.e[0]!] } : party,
    ),
    items: shop.items.map((item, i) =>
      i === run * 900 ? { ...item, m: [...item.m, item.m[0]!] } : item,
    ),
    cash: shop.cash.map((box, i) => (i === 0 ? { ...box, e: [...box.e, box.e[0]!] } : box)),
    documents: [...shop.documents, shop.documents[0]!],
  });
  const sales = Array.from({ length: 7 }, (_, run) => sale(run));
  const value = await trackingOf(books, (run) => sales[run]!);
  const floor = await typical((run) => {
    const { slot1, items, cash, documents } = sales[run]!;
    let same = 0;
    for (const [list, old] of [
      [slot1, shop.slot1],
      [items, shop.items],
      [cash?.[0]?.e, shop.cash[0]?.e],
      [documents, shop.documents],
    ])
      for (let i = 0; i < list!.length; i++) if (list![i] === old![i]) same++;
    return same;
  });
  return { value, floor, unit: "ms", than: "walking over the references" };
}

export async function trackingOfADeletedAccount(shop: ShopBooks): Promise<Figure> {
  const value = await trackingOf(booksOf(shop), (run) => ({
    slot1: shop.slot1.filter((_, i) => i !== run * 700),
  }));
  return { value, floor: 0, unit: "ms", than: "" };
}

export async function mergeWithOneNewLine(shop: ShopBooks): Promise<Figure> {
  const text = snapshotText(snapshotOf(booksOf(shop)));
  const [first, ...others] = shop.slot1;
  const slot1 = [{ ...first!, e: first!.e.slice(1) }, ...others];
  const ours = snapshotOf(booksOf({ ...shop, slot1 }));
  const floor = await timed(() => JSON.parse(text) as unknown);
  const value = await timed(() =>
    mergeSnapshots(ours, readSnapshot(JSON.parse(text), Object.keys(mergeRules)), mergeRules),
  );
  return { value, floor, unit: "ms", than: "parsing the shared file" };
}
