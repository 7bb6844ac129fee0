/*
 * Filters and orders the accounts of parties, then splits them by currency and adds up both
 * directions of debt. balanceGroups sends side, currency, openness and order through sortedParties
 * and applies the typed name afterwards, so typing doesn't change what that step receives.
 * Grouping comes last, and the parties of a group keep the order of the sorted list. Days travel
 * as the milliseconds of a day's start, both for sorting by date and for lastMovement.
 */
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { dateOfDay, startOfDay } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { round2 } from "../../core/values/numbers.ts";
import { dayNumber, ledgerDays } from "../../core/values/recordDays.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";
import { partiesByName } from "../partiesByName.ts";

export interface BalanceFilter {
  side: "all" | "c" | "s";
  /** A currency code or "all". */
  cur: string;
  /**
   * Drops balances of exactly zero; a negative balance is still open.
   */
  onlyOpen: boolean;
  sort: "amt" | "name" | "date";
  search: string;
}

export const wholeList: BalanceFilter = {
  side: "all",
  cur: "all",
  onlyOpen: true,
  sort: "amt",
  search: "",
};

/** The balances in one currency, in the order shown. */
export interface BalanceGroup {
  cur: string;
  parties: Party[];
  /** Owed to us, owed by us, and the first less the second. */
  toUs: number;
  byUs: number;
  net: number;
}

export const partyCurrencies = remember<readonly Party[], string[]>((parties) =>
  [...new Set(parties.map(({ cur }) => cur))].sort(),
);

export function balanceGroups(
  parties: readonly Party[],
  { side, cur, onlyOpen, sort, search }: BalanceFilter,
  now = new Date(),
): BalanceGroup[] {
  const wanted = normalizeForSearch(search);
  // The time is cut to the start of the day, so calls at different hours of one day pass an equal
  // number.
  const sorted = sortedParties(parties, side, cur, onlyOpen, sort, startOfDay(now).getTime());
  const found = wanted ? sorted.filter((party) => searchedName(party).includes(wanted)) : sorted;
  return [...groupBy(found, (party) => party.cur)]
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([code, group]) => ({ cur: code, parties: group, ...totals(group) }));
}

/** Kept while a name is typed: sorting a big shop's accounts takes longer than a frame. */
const sortedParties = rememberLast(
  (
    parties: readonly Party[],
    side: BalanceFilter["side"],
    cur: string,
    onlyOpen: boolean,
    sort: BalanceFilter["sort"],
    day: number,
  ): readonly Party[] => {
    // Side "c" takes any party whose k isn't "s". Filtering keeps the order that partiesByName
    // gave, so sorting by name needs no further step.
    const found = (sort === "name" ? partiesByName(parties) : parties).filter(
      (party) =>
        (side === "all" || (side === "s") === (party.k === "s")) &&
        (cur === "all" || party.cur === cur) &&
        (!onlyOpen || partyBalance(party) !== 0),
    );
    if (sort === "name") return found;
    // Amounts rank by size without sign: 250.25 owed by us comes before 100 owed to us. A party
    // without a dated line ranks 0.
    const rankOf = (party: Party) =>
      sort === "amt" ? Math.abs(partyBalance(party)) : (lastMovement(party, day) ?? 0);
    return found
      .map((party) => ({ party, rank: rankOf(party) }))
      .sort((a, b) => b.rank - a.rank)
      .map(({ party }) => party);
  },
);

export const searchedName = remember<Party, string>(({ name }) => normalizeForSearch(name));

function totals(parties: readonly Party[]) {
  let toUs = 0;
  let byUs = 0;
  // Subtracting a negative balance makes byUs positive: 100, 300 and -250.25 give 400, 250.25 and
  // a net of 149.75.
  for (const party of parties) {
    const balance = partyBalance(party);
    if (balance > 0) toUs += balance;
    else byUs -= balance;
  }
  return { toUs: round2(toUs), byUs: round2(byUs), net: round2(toUs - byUs) };
}

/** The newest day in the ledger, ms; null without a dated line. */
export const lastMovement = rememberLast((party: Party, day: number): number | null => {
  let last: number | undefined;
  for (const made of ledgerDays(party, dayNumber(new Date(day))))
    if (made !== undefined && made > (last ?? -Infinity)) last = made;
  return dateOfDay(last)?.getTime() ?? null;
});
