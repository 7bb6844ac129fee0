import type { CashBox, CashEntry } from "../records/cash.ts";
import type { LedgerEntry, Party, TrustLevel } from "../records/party.ts";
import { round2 } from "./numbers.ts";
import { remember } from "./remember.ts";

// Balances run line by line in stored order and are rounded after every line, so that every screen shows the same cents.

export const ledgerWithBalances = ({ e }: Party) => withBalances(e);

/** Some lines of an account, each with what it left of the balance before them. */
export function withBalances<Entry extends LedgerEntry>(
  entries: readonly Entry[],
  opening = 0,
): (Entry & { bal: number })[] {
  let bal = opening;
  return entries.map((entry) => ({ ...entry, bal: (bal = round2(bal + entry.db - entry.cr)) }));
}

/** Above 0 the party owes us, below 0 we owe it. */
export const partyBalance = remember<Party, number>(({ e }) => {
  let balance = 0;
  for (const { db, cr } of e) balance = round2(balance + db - cr);
  return balance;
});

/** What was traded with a party: sum and number of its sales (a supplier's purchases), and its last date text. */
export const partyVolume = remember<Party, { v: number; n: number; last: string }>(({ k, e }) => {
  const volume = { v: 0, n: 0, last: "" };
  for (const { db, cr, d } of e) {
    const traded = k === "s" ? cr : db;
    if (traded > 0) {
      volume.v += traded;
      volume.n++;
    }
    if (d) volume.last = d;
  }
  return volume;
});

export function trustLevel({ blk, trust, warn, wlv }: Party): TrustLevel {
  if (blk) return "r";
  if (trust) return trust;
  if (!warn) return "";
  return wlv === "y" ? "y" : "r";
}

export function cashWithBalances({ e }: CashBox): (CashEntry & { bal: number })[] {
  let bal = 0;
  return e.map((entry) => ({ ...entry, bal: (bal = round2(bal + entry.inn - entry.out)) }));
}

export const cashBalance = remember<CashBox, number>(({ e }) => {
  let balance = 0;
  for (const { inn, out } of e) balance = round2(balance + inn - out);
  return balance;
});
