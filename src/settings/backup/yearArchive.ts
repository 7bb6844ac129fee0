import type { ArchiveBlock } from "../../core/records/backup.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { round6, sumBy } from "../../core/values/numbers.ts";
import { remember } from "../../core/values/remember.ts";

/** Entries taken out of the parties, by party: the entries in their order, and where each one stood. */
export type ArchivedEntries = Record<string, { e: LedgerEntry[]; ix: number[] }>;

export type ArchiveOffer = Pick<ArchiveBlock, "from" | "to" | "n" | "accs">;

/** Begins the id of the entry that carries the balance of archived ones. */
export const archiveEntryPrefix = "e-arch-";
export const isCarried = ({ id }: Pick<LedgerEntry, "id">) => id.startsWith(archiveEntryPrefix);

const datedWithYear = /^\s*\d{1,2}[/.-]\d{1,2}[/.-](\d{2,4})\s*$/;

/** Null for an entry that names no year and has no time. */
export function entryYear({ d, ts }: Pick<LedgerEntry, "d" | "ts">): number | null {
  const year = datedWithYear.exec(d)?.[1];
  if (year) return Number(year) + (year.length === 2 ? 2000 : 0);
  return ts ? new Date(ts).getFullYear() : null;
}

/** The years of an account's own entries, and how many of them name none. */
export const partyYears = remember(({ e }: Party) => {
  const years = new Set<number>();
  let without = 0;
  for (const entry of e) {
    if (isCarried(entry)) continue;
    const year = entryYear(entry);
    if (year === null) without++;
    else years.add(year);
  }
  return { years: [...years], without };
});

export const entriesWithoutYear = (parties: readonly Party[]) =>
  sumBy(parties, (party) => partyYears(party).without);

/** Ids of entries that stay in their party: what a project has spent is read from them. */
type Kept = ReadonlySet<string>;
const none: Kept = new Set();

/** The oldest year, once five years of entries exist; otherwise nothing. */
export function archBlocks(
  parties: readonly Party[],
  currentYear: number,
  kept: Kept = none,
): ArchiveOffer[] {
  const years = new Set<number>();
  for (const party of parties)
    for (const year of partyYears(party).years) if (currentYear - year >= 4) years.add(year);
  // A year of which every entry has to stay must not stand in the way of the next one.
  for (const year of [...years].sort((one, other) => one - other)) {
    const period = { from: year, to: year, id: "", at: 0 };
    const moved = parties.flatMap((party) =>
      partyYears(party).years.includes(year)
        ? (splitYears(party, period, kept)?.[0].e.length ?? [])
        : [],
    );
    if (moved.length > 0)
      return [{ from: year, to: year, n: sumBy(moved, (n) => n), accs: moved.length }];
  }
  return [];
}

/**
 * Takes the entries of these years out of the parties; one entry in each carries their balance. Null when nothing
 * moves or any balance would change.
 */
export function archRun(
  parties: readonly Party[],
  from: number,
  to: number,
  blockId: string,
  at: number,
  kept: Kept = none,
): { next: Party[]; text: string; block: ArchiveBlock } | null {
  const period = { from, to, id: blockId, at };
  const archived: ArchivedEntries = {};
  const moved: LedgerEntry[] = [];
  const next = parties.map((party) => {
    const split = splitYears(party, period, kept);
    if (!split) return party;
    const [entries, left] = split;
    archived[party.id] = entries;
    for (const entry of entries.e) moved.push(entry);
    return left;
  });
  if (moved.length === 0 || archBal(next) !== archBal(parties)) return null;
  const block: ArchiveBlock = {
    id: blockId,
    from,
    to,
    at,
    n: moved.length,
    accs: Object.keys(archived).length,
    bl: 1,
    tot: totalsOf(moved),
  };
  return { next, text: JSON.stringify(archived), block };
}

/** Puts archived entries back where they stood. A party that holds them already, after a broken-off step, stays as it is. */
export const archUndo = (
  parties: readonly Party[],
  { id }: Pick<ArchiveBlock, "id">,
  archived: ArchivedEntries,
): Party[] =>
  parties.map((party) => {
    const entries = archived[party.id];
    if (!entries) return party;
    const present = new Set(party.e.map((entry) => entry.id));
    if (entries.e.every((entry) => present.has(entry.id))) return party;
    const e = party.e.filter((entry) => entry.id !== carriedId(id, party.id));
    entries.e.forEach((entry, i) => e.splice(entries.ix[i] ?? e.length, 0, entry));
    return { ...party, e };
  });

/** Two lists with the same text hold the same parties with the same balances, to the cent. */
export const archBal = (parties: readonly Party[]) =>
  parties
    .map(({ id, e }) => {
      const { db, cr, qi, qo } = sums(e);
      // Without the first rounding the order of adding decides about half a cent.
      return `${id}:${Math.round(round6(db - cr) * 100)}:${Math.round(round6(qi - qo) * 100)}`;
    })
    .join("|");

export const yearsText = ({ from, to }: Pick<ArchiveBlock, "from" | "to">) =>
  from === to ? String(from) : `${from}-${to}`;

const carriedId = (blockId: string, accountId: string) =>
  `${archiveEntryPrefix}${blockId}-${accountId}`;

/** What moves out of a party, and what is left of it; nothing when the party stays as it is. */
function splitYears(
  party: Party,
  period: Pick<ArchiveBlock, "from" | "to" | "id" | "at">,
  kept: Kept,
): [moved: ArchivedEntries[string], left: Party] | undefined {
  const moved: ArchivedEntries[string] = { e: [], ix: [] };
  const staying = party.e.filter((entry, index) => {
    const year = isCarried(entry) || kept.has(entry.id) ? null : entryYear(entry);
    if (year === null || year < period.from || year > period.to) return true;
    moved.e.push(entry);
    moved.ix.push(index);
    return false;
  });
  if (moved.e.length === 0) return undefined;
  const carried: LedgerEntry = {
    id: carriedId(period.id, party.id),
    d: `31/12/${period.to}`,
    t: `رصيد مرحّل ${yearsText(period)} (${moved.e.length} حركة في الأرشيف)`,
    ...totalsOf(moved.e),
    p: 0,
    ts: period.at,
  };
  const left = { ...party, e: [carried, ...staying] };
  // Rounded line by line, some balances in thousandths would show other cents: these parties stay whole.
  return partyBalance(left) === partyBalance(party) ? [moved, left] : undefined;
}

function totalsOf(entries: readonly LedgerEntry[]): ArchiveBlock["tot"] {
  const { db, cr, qi, qo } = sums(entries);
  return { db: round6(db), cr: round6(cr), qi: round6(qi), qo: round6(qo) };
}

function sums(entries: readonly Partial<LedgerEntry>[]): ArchiveBlock["tot"] {
  const total = { db: 0, cr: 0, qi: 0, qo: 0 };
  for (const { db = 0, cr = 0, qi = 0, qo = 0 } of entries) {
    total.db += db;
    total.cr += cr;
    total.qi += qi;
    total.qo += qo;
  }
  return total;
}
