import type { BinEntry } from "../../core/records/access.ts";
import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { appendMoves } from "../../core/values/stockPosting.ts";
import { addParty, changeParty, findParty } from "../partySlots.ts";
import type { Books, StoreName } from "../storeList.ts";
import { addCashEntry } from "./cashEntries.ts";
import { type Posting, refuse } from "./posting.ts";

type Changes = Partial<Books>;
/** A refusal is its sentence. */
type Restore = (books: Books, p: never) => Changes | string;
type SavedMove = { i: string; m: StockMove };

/** Puts back what an entry of the recycle bin holds. Nothing is ever doubled: what is there already stays as it is. */
export function restoreFromBin(books: Books, entryId: string): Posting {
  const entry = findRecord(books.bin, entryId);
  if (!entry) return refuse("العنصر ده مش موجود في السلة.");
  const restore = restoreOf[entry.kind];
  const changes = restore ? restore(books, entry.p as never) : "نوع غير معروف.";
  if (typeof changes === "string") return refuse(changes);
  // An item that came along needs no entry of its own any more.
  const isBack = ({ kind, p }: BinEntry) =>
    kind === "item" && changes.items && findRecord(changes.items, (p.it as StockItem).id);
  const bin = books.bin.filter((other) => other !== entry && !isBack(other));
  return {
    ok: true,
    changes: { ...changes, bin },
    log: `استرجاع من سلة المحذوفات: ${entry.label}`,
    message: `تم الاسترجاع: ${entry.label}`,
    reply: entry.label,
  };
}

const restoreOf: Readonly<Record<string, Restore>> = {
  party: (books, { c }: { c: Party }) =>
    findParty(books, c.id) ? "الحساب ده موجود بالفعل." : addParty(books, c),
  ledger: (books, { pid, e, mv }: { pid: string; e: LedgerEntry; mv: SavedMove[] }) =>
    findParty(books, pid)
      ? { ...withEntries(books, pid, [e]), items: withMoves(books, mv) }
      : "الحساب اللي الحركة دي كانت عليه اتمسح. رجّع الحساب الأول من السلة وبعدين الحركة.",
  doc: restoreDocument,
  cash: (books, { b }: { b: CashBox }) => ({ cash: withRecord(books.cash, b) }),
  cashe: (books, { bid, e }: { bid: string; e: CashEntry }) =>
    findRecord(books.cash, bid)
      ? { cash: withCashEntry(books, bid, e) }
      : "الخزينة دي اتمسحت. رجّعها الأول من السلة.",
  item: (books, { it }: { it: StockItem }) => ({ items: withRecord(books.items, it) }),
  move: (books, { iid, m }: { iid: string; m: StockMove }) =>
    findRecord(books.items, iid)
      ? { items: withMoves(books, [{ i: iid, m }]) }
      : "الصنف ده اتمسح. رجّعه الأول من السلة.",
  deal: into("deals"),
  ship: into("shipments"),
  chq: into("cheques"),
  due: into("dues"),
  ord: into("orders"),
  csg: into("consignment"),
  pl: ({ priceLists: { lists, px } }, { x, px: prices }: { x: StoredRecord; px: object }) => ({
    priceLists: {
      lists: withRecord(lists as { id: string }[], x as { id: string }),
      px: { ...px, [x.id ?? ""]: prices },
    } as Books["priceLists"],
  }),
};

function into(store: StoreName): Restore {
  return (books, { x }: { x: { id: string } }) => ({
    [store]: withRecord(books[store] as { id: string }[], x),
  });
}

const withRecord = <Item extends { id: string }>(list: Item[], record: Item): Item[] =>
  list.some(({ id }) => id === record.id) ? list : [...list, record];

interface SavedDocument {
  d: Document;
  es: LedgerEntry[];
  ce: { b: string; e: CashEntry } | null;
  mv: SavedMove[];
}

function restoreDocument(books: Books, { d, es, ce, mv }: SavedDocument): Changes | string {
  if (d.pid && !findParty(books, d.pid)) return "حساب المستند اتمسح. رجّع الحساب الأول من السلة.";
  return {
    ...(d.pid && withEntries(books, d.pid, es)),
    ...(ce && { cash: withCashEntry(books, ce.b, ce.e) }),
    items: withMoves(books, mv, d.lines),
    documents: withRecord(books.documents, d),
  };
}

const withEntries = (books: Books, partyId: string, entries: readonly LedgerEntry[]): Changes =>
  changeParty(books, partyId, (party) => {
    const known = new Set(party.e.map(({ id }) => id));
    const missing = entries.filter(({ id }) => !known.has(id));
    return missing.length > 0 ? { ...party, e: [...party.e, ...missing] } : party;
  });

const withCashEntry = ({ cash }: Books, boxId: string, entry: CashEntry) =>
  findRecord(cash, boxId)?.e.some(({ id }) => id === entry.id)
    ? cash
    : addCashEntry(cash, boxId, entry);

/**
 * The goods as they moved. An item that went with its document, or later, comes back too: without it the debt and the
 * money would return, and the stock would not.
 */
function withMoves(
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
