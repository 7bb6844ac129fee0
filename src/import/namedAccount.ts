import type { Party } from "../core/records/party.ts";
import { groupBy } from "../core/values/groupBy.ts";
import { remember } from "../core/values/remember.ts";
import { matchPartyByName, normalizeNameStrict } from "../core/values/textKeys.ts";
import { withoutTime } from "./sheetName.ts";

export interface Proposal {
  /** Party id, or "new". */
  id: string;
  /** The name leaves no doubt: nobody has to look at it first. */
  isClear: boolean;
}

type Lines = readonly { d: string }[];

/** What stays of a customer's name in that of his next statement. */
export const lastingName = (name: string, lines: Lines) =>
  normalizeNameStrict(withoutTime(name, lines).replace(/(?<!\p{L})(?:كشف|حساب)(?!\p{L})/gu, " "));

const namesOf = remember((parties: readonly Party[]) => ({
  withMonth: groupBy(parties, ({ name }) => lastingName(name, [])),
  lasting: groupBy(parties, lastingNameOf),
}));

/** Kept by the account: a new entry works out one name. */
const lastingNameOf = remember(({ name, e }: Party) => lastingName(name, e));

/**
 * The account of the very name that a file or sheet bears: "محمد سالم السباك" is not "محمد سالم". Only a name with a month surely
 * means an account that bears another one.
 */
export function accountCalled(
  text: string,
  parties: readonly Party[],
  lines: Lines = [],
): Proposal | undefined {
  const { withMonth, lasting } = namesOf(parties);
  const [whole, name] = [lastingName(text, []), lastingName(text, lines)];
  const same = withMonth.get(whole) ?? withMonth.get(name);
  const [found, twin] = same ?? lasting.get(name) ?? [];
  return name && found ? { id: found.id, isClear: !twin && (!!same || name !== whole) } : undefined;
}

/** The same, or the one of which a part of the name stands there. */
export function accountNamedIn(text: string, parties: readonly Party[], lines?: Lines): Proposal {
  const called = accountCalled(text, parties, lines);
  if (called) return called;
  const near = matchPartyByName(text, parties);
  return { id: near || "new", isClear: !near };
}
