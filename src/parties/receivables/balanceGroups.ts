import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { recordDate, startOfDay } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { round2 } from "../../core/values/numbers.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { arabicCollator, normalizeForSearch } from "../../core/values/textKeys.ts";

export interface BalanceFilter {
  side: "all" | "c" | "s";
  /** A currency code or "all". */
  cur: string;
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
  const day = startOfDay(now).getTime();
  const found = parties.filter(
    (party) =>
      (side === "all" || (side === "s") === (party.k === "s")) &&
      (cur === "all" || party.cur === cur) &&
      (!onlyOpen || partyBalance(party) !== 0) &&
      (!wanted || searchedName(party).includes(wanted)),
  );
  const compare = {
    amt: (a: Party, b: Party) => Math.abs(partyBalance(b)) - Math.abs(partyBalance(a)),
    name: (a: Party, b: Party) => arabicCollator.compare(a.name, b.name),
    date: (a: Party, b: Party) => (lastMovement(b, day) ?? 0) - (lastMovement(a, day) ?? 0),
  }[sort];
  return [...groupBy(found, (party) => party.cur)]
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([code, group]) => ({ cur: code, parties: group.sort(compare), ...totals(group) }));
}

const searchedName = remember<Party, string>(({ name }) => normalizeForSearch(name));

function totals(parties: readonly Party[]) {
  let toUs = 0;
  let byUs = 0;
  for (const party of parties) {
    const balance = partyBalance(party);
    if (balance > 0) toUs += balance;
    else byUs -= balance;
  }
  return { toUs: round2(toUs), byUs: round2(byUs), net: round2(toUs - byUs) };
}

/** The newest day in the ledger, ms; null without a dated line. */
export const lastMovement = rememberLast(({ e }: Party, day: number): number | null => {
  const today = new Date(day);
  let last: number | null = null;
  for (const entry of e) {
    const time = recordDate(entry, today)?.getTime();
    if (time !== undefined && (last === null || time > last)) last = time;
  }
  return last;
});
