/** A line read from a file: of an account, a cash book or a stock list. */
export interface ImportRow {
  /** Date as the books hold it; an unreadable one as it was written. */
  d: string;
  t: string;
  /** Goods in and out; in a cash book money in and out, in a stock list the quantity. */
  qi: number;
  qo: number;
  /** Unit price; in a stock list the cost. */
  p: number;
  db: number;
  cr: number;
  /** The balance that the file states after this line. */
  bal?: number;
  /** Under which a stock row's item may be there already: with size, brand and the like, and without. */
  names?: string[];
  /** Unit and sale price of a stock row. */
  u?: string;
  sp?: number;
  /** Currency of its cost, where the list names another one than that of the books. */
  cc?: string;
}

/** The ledger of a party, a cash box, or the stock. */
export type ImportKind = "led" | "cash" | "stk";

/** Rows for one account, as a batch hands them over. */
export interface ImportGroup {
  kind: ImportKind;
  /** Party or cash box, "" for a new one; for stock the warehouse. */
  pid: string;
  name: string;
  cur: string;
  /** A new party is a supplier. */
  sup: boolean;
  rows: ImportRow[];
  /** Names of the files. */
  fl: string[];
}

/** What one saved batch wrote, so that it can be taken back. */
export interface ImportBatch {
  /** Starts "b-". */
  id: string;
  at: number;
  /** Parties that it created. */
  made: string[];
  /** All ledger lines that it wrote, in the order of its groups. */
  eids: string[];
  /** Counts of rows, accounts and files. */
  n: number;
  accts: number;
  files: number;
  items: ImportedAccount[];
  cb?: ImportedCash[];
  /** Beginning of the ids of its stock movements, and the items that it created. */
  sk?: { pre: string; cr: string[] };
  undone?: boolean;
}

/** One account of a batch: name, its first files, count of rows, whether the batch created it. */
export interface ImportedAccount {
  n: string;
  f: string[];
  k: number;
  nw: boolean;
  kd: ImportKind;
}

/** One cash box of a batch: `mk` says that the batch created it. */
export interface ImportedCash {
  id: string;
  mk: boolean;
  ids: string[];
}

/** Where the rows of a group went: a range [from, to) of the batch's `eids`, or a place in its `cb`. */
export interface ImportPlace {
  es?: [number, number];
  cbx?: number;
  pid?: string;
  nw?: boolean;
}

/** One file, sheet or page of a saved batch. */
export interface ImportedFileRecord extends ImportPlace {
  /** Starts "if-". */
  id: string;
  /** The batch. */
  bid: string;
  at: number;
  file: string;
  sheet: string;
  /** Kind of file in words. */
  fmt: string;
  kd: ImportKind;
  /** Counts of rows: read, saved, left out. */
  read: number;
  saved: number;
  dup: number;
  /** Name of the account. */
  target: string;
  st: "saved" | "dup" | "failed";
  why: string;
  undone?: boolean;
}

/** What the log of files is to hold of one reading; the posting adds where its rows went. */
export interface ImportedFile extends Omit<
  ImportedFileRecord,
  "id" | "bid" | "at" | keyof ImportPlace
> {
  /** Its group, when that was saved. */
  group?: ImportGroup | undefined;
  /** The rows [from, to) of the group, when these can be taken back by themselves. */
  part?: [number, number];
}

/** A photographed invoice that passed every check and is posted without a review. */
export interface CapturePlan {
  mode: "cash" | "credit";
  /** Customer, "" for a cash sale to nobody. */
  pid: string;
  pname: string;
  /** Date and number of the paper, "" when it has none. */
  d: string;
  no: string;
  cur: string;
  rows: CapturePlanRow[];
  total: number;
  /** Cash box, "" on credit. */
  bid: string;
}

/** Name, quantity, unit price, line total and, for a cash sale, the stock item. */
export interface CapturePlanRow {
  n: string;
  q: number;
  p: number;
  t: number;
  iid?: string;
}

/** What the direct posting of a photographed invoice wrote, so that it can be taken back. */
export interface DirectPostRecord extends Pick<
  CapturePlan,
  "mode" | "pid" | "pname" | "cur" | "total" | "no" | "bid"
> {
  /** Starts "dp-". */
  id: string;
  at: number;
  /** Ledger lines, stock movements (`i` item, `m` movement) and the cash entry, "" without one. */
  eids: string[];
  mids: { i: string; m: string }[];
  cid: string;
  undone?: boolean;
}
