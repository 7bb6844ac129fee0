import type { BinEntry } from "../../core/records/access.ts";
import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { hasId } from "../merge/reuseKnown.ts";
export interface SavedMove {
  /** Item id. */
  i: string;
  m: StockMove;
}

export interface SavedDocument {
  d: Document;
  es: LedgerEntry[];
  ce: { b: string; e: CashEntry } | null;
  mv: SavedMove[];
}

/** What the recycle bin keeps of each kind that lines hang on, or that is a line itself. */
export interface Binned {
  doc: SavedDocument;
  party: { c: Party };
  ledger: { pid: string; e: LedgerEntry; mv: SavedMove[] };
  item: { it: StockItem };
  move: { iid: string; m: StockMove };
  cash: { b: CashBox };
  cashe: { bid: string; e: CashEntry };
}

/** The bin travels in backups: a damaged row is passed over. */
const isWhole: { [Kind in keyof Binned]: (content: Partial<Binned[Kind]>) => unknown } = {
  doc: ({ d, es, mv }) => d && es && mv,
  party: ({ c }) => c?.e,
  ledger: ({ e, mv }) => e && mv,
  item: ({ it }) => it?.m,
  move: ({ m }) => m,
  cash: ({ b }) => b?.e,
  cashe: ({ e }) => e,
};

function contentOf<Kind extends keyof Binned>({ kind, p }: BinEntry, wanted: Kind) {
  const content = p as unknown as Binned[Kind];
  return kind === wanted && isWhole[wanted](content) ? content : undefined;
}

/** The account, box, item or line that a row holds, whatever its kind. */
export const recordsIn = ({ p }: BinEntry) => Object.values(p).filter(hasId);

export const binned = <Kind extends keyof Binned>(
  bin: readonly BinEntry[],
  kind: Kind,
): Binned[Kind][] => bin.flatMap((row) => contentOf(row, kind) ?? []);

/** The same bin when every row of the kind came back unchanged; a row without a new content leaves it. */
export function changeBinned<Kind extends keyof Binned>(
  bin: BinEntry[],
  kind: Kind,
  change: (content: Binned[Kind]) => Binned[Kind] | undefined,
): BinEntry[] {
  const next = bin.flatMap((row): BinEntry[] => {
    const content = contentOf(row, kind);
    const changed = content && change(content);
    if (changed === content) return [row];
    return changed ? [{ ...row, p: changed as unknown as BinEntry["p"] }] : [];
  });
  return next.length === bin.length && next.every((row, i) => row === bin[i]) ? bin : next;
}
