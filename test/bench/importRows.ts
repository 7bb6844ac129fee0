import { markChanges } from "../../src/books/merge/changeMarks.ts";
import { commitImportBatch, undoImportBatch } from "../../src/books/postings/importPosting.ts";
import { changesBetween } from "../../src/books/sync/changeTracking.ts";
import type { ShopBooks } from "../bigShop.ts";
import { after, books, importGroup, importRow, moment } from "../builders.ts";
import { type Figure, typical } from "./figure.ts";

// Ten years of paper in one afternoon: 50,000 rows for 1,000 accounts.

const groupsFor = ({ slot1 }: ShopBooks) =>
  slot1.slice(0, 1000).map(({ id }, account) => {
    const rows = Array.from({ length: 50 }, (_, i) =>
      importRow({ t: `فاتورة ${account}`, db: i + 1 }),
    );
    return importGroup({ pid: id, rows });
  });

export async function aBatchOf50000RowsIntoAThousandAccounts(shop: ShopBooks): Promise<Figure> {
  const groups = groupsFor(shop);
  const now = books(shop);
  const post = () => after(now, commitImportBatch(now, { groups, files: [] }, moment()));
  const value = await typical(post, 3);
  const floor = await typical(() => JSON.stringify(groups), 3);
  return { value, floor, unit: "ms", than: "serialising its rows" };
}

export async function takingThatBatchBack(shop: ShopBooks): Promise<Figure> {
  const before = books(shop);
  const groups = groupsFor(shop);
  const now = after(before, commitImportBatch(before, { groups, files: [] }, moment()));
  const id = now.importBatches[0]?.id ?? "";
  const value = await typical(() => {
    const undone = after(now, undoImportBatch(now, id));
    const changes = changesBetween(now, undone)!;
    return markChanges({ mod: 0, tomb: {}, times: [] }, changes, 1);
  }, 3);
  const floor = await typical(() => JSON.stringify(groups), 3);
  return { value, floor, unit: "ms", than: "serialising its rows" };
}
