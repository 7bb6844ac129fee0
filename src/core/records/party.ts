/** A customer or supplier account with its ledger inside it. Replaced whole at every change, never edited in place. */
export interface Party {
  /** Starts "c-". */
  id: string;
  name: string;
  /** Currency code of every amount in `e`. */
  cur: string;
  /** The account's lines in the order they were entered, not sorted by date. */
  e: LedgerEntry[];
  /** "s" marks a supplier; a customer has none. */
  k?: "s";
  /** Phone as typed. */
  ph?: string;
  /** What the party trades in. */
  biz?: string;
  /** Free note. */
  nt?: string;
  /** Bank name, account number and SWIFT code. */
  bk?: string;
  bank?: string;
  swift?: string;
  /** Blocked: no new dealing without the owner's word. */
  blk?: boolean;
  /** Warning shown before any dealing. */
  warn?: string;
  /** Trust list: "w" white, "y" watched, "r" red, "" or absent not classified. */
  trust?: TrustLevel;
  /** Level of the warning while `trust` is empty: "y" watched, anything else red. */
  wlv?: string;
  /** Who said so, and the date text of the first warning. */
  wsrc?: string;
  wdt?: string;
  /** How the statement values goods without a price: "" as they moved, "r" reversed, "x" not at all. */
  gm?: "" | "r" | "x";
  inc?: PartyIncident[];
}

export type TrustLevel = "" | "w" | "y" | "r";

/** One line of a party's account. */
export interface LedgerEntry {
  /** Starts "e-"; derived lines have fixed ids so that their undoing finds them. */
  id: string;
  /** Date as typed, often without a year: read it with `recordDate`. */
  d: string;
  t: string;
  /** When the line was made, ms; absent on imported lines. */
  ts?: number;
  /** Debit: what the party owes more. */
  db: number;
  /** Credit: what the party is owed more. */
  cr: number;
  /** Goods in from the party, goods out to it, and their unit price. */
  qi: number;
  qo: number;
  p: number;
  /** Branch id; absent for the main branch. */
  br?: string;
}

/** One event in a party's trust history. */
export interface PartyIncident {
  id: string;
  k: "late" | "fraud" | "chq" | "good" | "oth";
  d: string;
  a?: number;
  s: string;
  n: string;
}

const seedEntry = (id: string, d: string, t: string, db: number, cr: number): LedgerEntry => ({
  id,
  d,
  t,
  db,
  cr,
  qi: 0,
  qo: 0,
  p: 0,
});

const sampleName = "عميل تجريبي (احذفه واكتب عملاءك)";

/** For `data-nolang`: a name stays as it was typed, but that of the sample customer is a text of ours. */
export const keepsLanguage = ({ name }: Pick<Party, "name">) =>
  name === sampleName ? undefined : "1";

/** What the first party store shows until something is stored in it. */
export const seedParties: Party[] = [
  {
    id: "c-seed-1",
    name: sampleName,
    cur: "EGP",
    e: [
      seedEntry("e-seed-0", "1/1", "فاتورة تجريبية", 1000, 0),
      seedEntry("e-seed-1", "2/1", "دفعة تجريبية", 0, 400),
      seedEntry("e-seed-2", "3/1", "فاتورة تجريبية", 500, 0),
    ],
  },
];
