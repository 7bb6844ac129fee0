import type { CashEntry } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { appendMoves } from "../../core/values/stockPosting.ts";
import { changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import type { SavedMove } from "./binLook.ts";
import { addCashEntry } from "./cashEntries.ts";

// How records come back from the recycle bin. What is there already stays as it is: nothing is ever doubled.

export const withRecord = <Item extends { id: string }>(list: Item[], record: Item): Item[] =>
  list.some(({ id }) => id === record.id) ? list : [...list, record];

export interface SavedDocument {
  d: Document;
  es: LedgerEntry[];
  ce: { b: string; e: CashEntry } | null;
  mv: SavedMove[];
}

export function putBackDocument(
  books: Books,
  { d, es, ce, mv }: SavedDocument,
): Partial<Books> | string {
  if (d.pid && !findParty(books, d.pid)) return "حساب المستند اتمسح. رجّع الحساب الأول من السلة.";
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
 * The goods as they moved. An item that went with its document, or later, comes back too: without it the debt and the
 * money would return, and the stock would not.
 */
export function withMoves(
  { items, bin }: Books,
  moves: readonly SavedMove[],
  lines: Document["lines"] = [],
): StockItem[] {
  // A document's movements end with the place of their line.
  const lineOf = (move?: SavedMove) => lines[Number(/\d+$/.exec(move?.m.id ?? "")?.[0])];
  const gone = [...new Set(moves.map(({ i }) => i))].filter((id) => !findRecord(items, id));
  const binned = bin.flatMap(({ kind, p }) => (kind === "item" ? [p.it as StockItem] : []));
  const returned = gone.flatMap((id): StockItem[] => {
    const own = binned.find((item) => item.id === id);
    const name = lineOf(moves.find(({ i }) => i === id))?.n;
    return own ? [own] : name ? [{ id, name, unit: "", m: [] }] : [];
  });
  const all = returned.length > 0 ? [...items, ...returned] : items;
  const missing = moves.filter(({ i, m }) => !findRecord(all, i)?.m.some(({ id }) => id === m.id));
  return appendMoves(
    all,
    missing.map(({ i, m }) => ({ itemId: i, move: m })),
  );
}
