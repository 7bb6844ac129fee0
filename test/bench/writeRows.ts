import { currentBooks, stores } from "../../src/books/books.ts";
import { applyPosting } from "../../src/books/postings/applyPosting.ts";
import { postDocument } from "../../src/books/postings/documentPosting.ts";
import { addLedgerEntry } from "../../src/books/postings/ledgerPosting.ts";
import type { Moment, Posting } from "../../src/books/postings/posting.ts";
import { postPosSale } from "../../src/books/postings/salePosting.ts";
import type { Books, StoreName } from "../../src/books/storeList.ts";
import { keepActivityIn } from "../../src/core/access/activityLog.ts";
import { flushKey } from "../../src/core/storage/oneWrite.ts";
import type { ShopBooks } from "../bigShop.ts";
import { documentRecord, entry } from "../builders.ts";
import { type Figure, typical } from "./figure.ts";

// Whole events on the real stores, from the press of the button until the device has them.

export const oneSaleAtTheCashierUntilStored = (shop: ShopBooks) =>
  untilStored(shop, (books, run, at) => {
    const lines = [0, 1, 2].map((i) => {
      const { id, name } = books.items[run * 2000 + i * 700]!;
      return { id, name, qty: 1, price: 10 };
    });
    const [cust, box] = [books.slot2[run * 900]!.id, books.cash[0]!.id];
    const sums = { paid: 5, vat: 0, rate: 0, disc: 0 };
    return postPosSale(books, { lines, cust, box, cur: "EGP", ...sums }, at);
  });

export const oneInvoiceUntilStored = (shop: ShopBooks) =>
  untilStored(shop, (books, run, at) => {
    const lines = [0, 1, 2].map((i) => ({
      n: books.items[run * 2000 + i * 700]!.name,
      q: 1,
      p: 10,
    }));
    const pid = books.slot1[run * 900]!.id;
    const document = documentRecord({ id: at.newId("doc"), pid, lines, paid: 5 });
    return postDocument(books, { document, boxId: books.cash[1]!.id }, at);
  });

export const oneTypedLedgerEntryUntilStored = (shop: ShopBooks) =>
  untilStored(shop, (books, run, at) => {
    const line = entry({ id: at.newId("e"), cr: 50 });
    return addLedgerEntry(books, { partyId: books.slot3[run * 900]!.id, entry: line }, at);
  });

async function untilStored(
  shop: ShopBooks,
  post: (books: Books, run: number, at: Moment) => Posting,
): Promise<Figure> {
  keepActivityIn(stores.activity);
  await Promise.all(Object.values(stores).map(({ whenReady }) => whenReady));
  for (const [name, list] of Object.entries(shop))
    (stores[name as StoreName].replace as (list: unknown) => void)(list);
  await flushAll();

  const changes: [before: Books, changed: Partial<Books>][] = [];
  const value = await typical(async (run) => {
    const before = currentBooks();
    const posting = applyPosting((books, at) => post(books, run, at));
    await flushAll();
    if (!posting.ok) throw new Error(posting.reason);
    changes.push([before, posting.changes]);
  });
  const touched = changes.map(([before, changed]) => newRecords(before, changed));
  const floor = await typical((run) => JSON.stringify(touched[run]));
  return { value, floor, unit: "ms", than: "serialising the records it touches" };
}

const flushAll = () => Promise.all(Object.values(stores).map(({ key }) => flushKey(key)));

function newRecords(before: Books, changes: Partial<Books>): unknown[] {
  return Object.entries(changes).flatMap(([name, list]) => {
    const old = new Set(before[name as StoreName] as unknown[]);
    return (list as unknown[]).filter((record) => !old.has(record));
  });
}
