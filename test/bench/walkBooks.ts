import { storeList } from "../../src/books/storeList.ts";
import { readChunks } from "../../src/core/storage/chunkRecords.ts";
import { flushKey, scheduleWrite } from "../../src/core/storage/oneWrite.ts";
import { saleMoveId } from "../../src/money/documents/itemsOfSaleMoves.ts";
import { bigShop, type ShopSize } from "../bigShop.ts";
import { timed } from "./figure.ts";
import { shopPapers } from "./shopPapers.ts";

const names = ["slot1", "slot2", "slot3", "items", "cash", "documents"] as const;

/** Leaves a shop's books, the big one's unless told otherwise, in this browser for the page itself. */
export async function keepBooksForTheWalk(size: Partial<ShopSize> = {}): Promise<void> {
  const shop = bigShop(size);
  const soldAs = new Map<string, string[]>();
  for (const { id, lines } of shop.documents)
    lines.forEach((line, i) => {
      const ids = soldAs.get(line.id!) ?? [];
      soldAs.set(line.id!, [...ids, saleMoveId(id, i)]);
    });
  const [first, wholesaler, ...others] = shop.slot1;
  const e = shop.slot1.slice(0, 500).flatMap((party) => party.e);
  const books = {
    ...shop,
    slot1: [first!, { ...wholesaler!, name: "تاجر الجملة", e }, ...others],
    items: shop.items.map((item) => {
      const bought = item.m.filter(({ qi }) => qi > 0);
      const sold = (soldAs.get(item.id) ?? []).map((id) => ({ ...item.m[1]!, id }));
      return { ...item, m: [...bought, ...sold] };
    }),
    ...shopPapers(shop.slot1),
  };
  const keys = Object.entries(books).map(([name, records]) => {
    const { key } = storeList[name as keyof typeof books];
    scheduleWrite(key, records);
    return key;
  });
  await Promise.all(keys.map(flushKey));
  localStorage.setItem("acct.lockskip.v1", "1");
}

/** How long just reading and parsing them takes. */
export function readBooks(): Promise<number> {
  const read = async (key: string) =>
    (await readChunks(key)).texts.map((text) => JSON.parse(text as string) as unknown);
  return timed(() => Promise.all(names.map((name) => read(storeList[name].key))));
}
