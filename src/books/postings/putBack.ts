import { readSyncMeta } from "../../core/records/backup.ts";
import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { appendMoves } from "../../core/values/stockPosting.ts";
import { isRemoved } from "../merge/mergeRecords.ts";
import { changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { binned, type SavedDocument, type SavedMove } from "./binned.ts";
import { addCashEntry } from "./cashEntries.ts";

// How records come back from the recycle bin. What is there already stays as it is: nothing is ever doubled.

export const boxGoneText = "الخزينة دي اتمسحت. رجّعها الأول من السلة.";

export const withRecord = <Item extends { id: string }>(list: Item[], record: Item): Item[] =>
  list.some(({ id }) => id === record.id) ? list : [...list, record];

export function putBackDocument(
  books: Books,
  { d, es, ce, mv }: SavedDocument,
): Partial<Books> | string {
  if (d.pid && !findParty(books, d.pid)) return "حساب المستند اتمسح. رجّع الحساب الأول من السلة.";
  // Gone for good, the box takes its payment along; from the bin it would come back without it.
  if (
    ce &&
    binned(books.bin, "cash").some(({ b }) => b.id === ce.b) &&
    !findRecord(books.cash, ce.b)
  )
    return boxGoneText;
  return {
    ...(d.pid && withEntries(books, d.pid, es)),
    ...(ce && { cash: withCashEntry(books, ce.b, ce.e) }),
    items: withMoves(books, mv, d.lines),
    documents: withRecord(books.documents, d),
  };
}

export const withEntries = (
  books: Books,
  partyId: string,
  entries: readonly LedgerEntry[],
): Partial<Books> =>
  changeParty(books, partyId, (party) => {
    const known = new Set(party.e.map(({ id }) => id));
    const missing = entries.filter(({ id }) => !known.has(id));
    return missing.length > 0 ? { ...party, e: [...party.e, ...missing] } : party;
  });

export const withCashEntry = ({ cash }: Books, boxId: string, entry: CashEntry) =>
  findRecord(cash, boxId)?.e.some(({ id }) => id === entry.id)
    ? cash
    : addCashEntry(cash, boxId, entry);

/**
 * An account, box or item of the bin as it comes back: without the lines that were taken back meanwhile, here or on
 * another device. Lines that an older program marked in the same moment as their record only went with it.
 */
export function withoutUndone<Holder extends Party | CashBox | StockItem>(
  { sync }: Books,
  holder: Holder,
): Holder {
  const { tomb } = readSyncMeta(sync);
  const field = "m" in holder ? "m" : "e";
  const lines: readonly { id: string }[] = ("m" in holder ? holder.m : holder.e) ?? [];
  const left = lines.filter(({ id }) => !isRemoved(tomb, id) || tomb[id] === tomb[holder.id]);
  return left.length < lines.length ? { ...holder, [field]: left } : holder;
}

/** An item of the bin as it comes back: movements of documents and entries that still lie there come back with them. */
export function withoutBinnedMoves(books: Books, binnedItem: StockItem): StockItem {
  const item = withoutUndone(books, binnedItem);
  const { bin, documents } = books;
  const gone = [
    ...binned(bin, "doc").filter(({ d }) => !findRecord(documents, d.id)),
    ...binned(bin, "ledger").filter(
      ({ pid, e }) => !findRecord(findParty(books, pid)?.e ?? [], e.id),
    ),
  ];
  const saved = gone.flatMap(({ mv }) => mv);
  const ids = new Set(saved.map(({ m }) => m.id));
  const m = item.m.filter(({ id }) => !ids.has(id));
  return m.length < item.m.length ? { ...item, m } : item;
}

/**
 * The goods as they moved. An item that went with its document, or later, comes back too: without it the debt and the
 * money would return, and the stock would not.
 */
export function withMoves(
  books: Books,
  moves: readonly SavedMove[],
  lines: Document["lines"] = [],
): StockItem[] {
  const { items, bin } = books;
  // A document's movements end with the place of their line.
  const lineOf = (move?: SavedMove) => lines[Number(/\d+$/.exec(move?.m.id ?? "")?.[0])];
  const gone = [...new Set(moves.map(({ i }) => i))].filter((id) => !findRecord(items, id));
  const returned = gone.flatMap((id): StockItem[] => {
    const own = binned(bin, "item").find(({ it }) => it.id === id)?.it;
    const name = lineOf(moves.find(({ i }) => i === id))?.n;
    return own ? [withoutBinnedMoves(books, own)] : name ? [{ id, name, unit: "", m: [] }] : [];
  });
  const all = returned.length > 0 ? [...items, ...returned] : items;
  const missing = moves.filter(({ i, m }) => !findRecord(all, i)?.m.some(({ id }) => id === m.id));
  return appendMoves(
    all,
    missing.map(({ i, m }) => ({ itemId: i, move: m })),
  );
}
