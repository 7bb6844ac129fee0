import type { CashBox } from "../../core/records/cash.ts";
import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { Doubt } from "../readers/doubts.ts";

/** One future account of the preview. */
export interface PreviewGroup {
  key: string;
  kind: ImportKind;
  name: string;
  /** Party or cash box, "new" for one to open; for stock the warehouse. */
  pid: string;
  /** The account that the file's name means, but not surely. */
  doubtful: string;
  cur: string;
  /** The file itself names its currency. */
  isCurrencyRead: boolean;
  /** A new account is a supplier's. */
  sup: boolean;
  /** Ticked for saving. */
  use: boolean;
  rows: ImportRow[];
  /** The balance before the first line: only a new account takes it. */
  opening?: ImportRow | undefined;
  /** Ids of its readings; pages of one scan count as one in `from`. */
  ids: string[];
  from: number;
  /** Rows left out because another reading brought them too. */
  dup: number;
  /** Names of its files. */
  fl: string[];
  info: string;
  /** Its columns had no headings, and were guessed. */
  isGuess: boolean;
  /** What makes it doubtful, whatever its account. */
  warnings: Doubt[];
}

/** What a user does to one of all groups. */
export type GroupChange = (group: PreviewGroup, all: readonly PreviewGroup[]) => PreviewGroup;

export type GroupingMode = "each" | "byname" | "one";

export interface Grouping {
  mode: GroupingMode;
  /** For all files in one account: its name, and the party or "new". */
  name: string;
  target: string;
}

export interface Accounts {
  parties: readonly Party[];
  boxes: readonly CashBox[];
  items: readonly StockItem[];
  /** Name of our own business. */
  business: string;
}
