import type { BinEntry } from "../../core/records/access.ts";
import type { Party } from "../../core/records/party.ts";
import { partiesOf, slotNames, type Slots } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { binned, changeBinned } from "./binned.ts";
import { archivedText } from "./postedEntries.ts";
import { type AcceptedPosting, type Refusal, refuse } from "./posting.ts";
import { unusedAmong } from "./unusedAmong.ts";

/** Thousands of lines that one event wrote, wherever they lie now. */
export interface PostedLines {
  /** When they were written, ms. */
  at: number;
  /** Lines of accounts. */
  entries: ReadonlySet<string>;
  /** The accounts that hold them, as far as they are known. */
  parties: ReadonlySet<string>;
  /** Cash entries and stock movements. */
  others: ReadonlySet<string>;
  /** Beginning of the ids of further stock movements. */
  moveStart?: string | undefined;
  /** Accounts, boxes and items that the event made: they go too when nothing is left in them or on them, or names them. */
  made: ReadonlySet<string>;
}

interface Holder {
  id: string;
  e?: { id: string }[];
  m?: { id: string }[];
}

/**
 * Takes the lines out of accounts, cash boxes and items in one pass, and out of the recycle bin: what is put back from
 * there must not bring them along. Lines that lie in the archive are out of reach, so the whole is refused.
 */
export function removePostedLines(
  books: Books,
  lines: PostedLines,
): Pick<AcceptedPosting, "ok" | "changes"> | Refusal {
  if (areArchived(books, lines)) return refuse(archivedText);
  const { entries, others, moveStart, made } = lines;
  const isGone = (id: string) =>
    entries.has(id) || others.has(id) || (moveStart !== undefined && id.startsWith(moveStart));

  const { cheques, dues, deals, documents, weighings, assignments, production } = books;
  const typed = [cheques, dues, deals, documents, weighings, assignments, production];
  // Without its account a pending cheque would say no more whose it is.
  const isUnused = unusedAmong(made, [...typed, books.priceLists, books.settings]);

  const reduce = <Record extends Holder>(record: Record): Record | undefined => {
    const list = record.e ?? record.m ?? [];
    const left = list.some(({ id }) => isGone(id)) ? list.filter(({ id }) => !isGone(id)) : list;
    if (left.length === 0 && isUnused(record)) return undefined;
    if (left === list) return record;
    return { ...record, [record.e ? "e" : "m"]: left };
  };
  const reduceAll = <Record extends Holder>(records: Record[]): Record[] => {
    const next = records.map(reduce);
    return next.every((record, i) => record === records[i])
      ? records
      : next.filter((record) => record !== undefined);
  };
  const slots: { -readonly [Name in keyof Slots]?: Slots[Name] } = {};
  for (const name of slotNames) slots[name] = reduceAll(books[name]);

  return {
    ok: true,
    changes: {
      ...slots,
      cash: others.size > 0 ? reduceAll(books.cash) : books.cash,
      items: others.size > 0 || moveStart ? reduceAll(books.items) : books.items,
      bin: reduceBin(books.bin, isGone, reduce),
    },
  };
}

type Reduce = <Record extends Holder>(record: Record) => Record | undefined;

function reduceBin(bin: BinEntry[], isGone: (id: string) => boolean, reduce: Reduce): BinEntry[] {
  const reduced = <Part extends string, Record extends Holder>(
    row: { [Key in Part]: Record },
    part: Part,
  ) => {
    const record = reduce(row[part]);
    if (record === row[part]) return row;
    return record && { ...row, [part]: record };
  };
  let next = changeBinned(bin, "party", (row) => reduced(row, "c"));
  next = changeBinned(next, "cash", (row) => reduced(row, "b"));
  next = changeBinned(next, "item", (row) => reduced(row, "it"));
  next = changeBinned(next, "ledger", (row) => (isGone(row.e.id) ? undefined : row));
  next = changeBinned(next, "cashe", (row) => (isGone(row.e.id) ? undefined : row));
  return changeBinned(next, "move", (row) => (isGone(row.m.id) ? undefined : row));
}

/**
 * Whether lines that are missing lie in the archive. It keeps lines by their date, and only the carried balance in an
 * account tells that some went there.
 */
function areArchived({ archive, bin, ...slots }: Books, { at, entries, parties }: PostedLines) {
  const later = archive.filter((block) => block.at >= at);
  if (later.length === 0 || entries.size === 0) return false;
  const inBin = binned(bin, "party").map(({ c }) => c);
  const accounts = [...partiesOf(slots.slot1, slots.slot2, slots.slot3).all, ...inBin];
  const carriesBalance = ({ id: party, e }: Party) =>
    parties.has(party) &&
    later.some(({ id }) => e.some((entry) => entry.id === `e-arch-${id}-${party}`));
  if (!accounts.some(carriesBalance)) return false;
  const present = new Set(accounts.flatMap(({ e }) => e.map(({ id }) => id)));
  for (const { e } of binned(bin, "ledger")) present.add(e.id);
  return [...entries].some((id) => !present.has(id));
}
