import type { Party } from "../core/records/party.ts";
import { remember } from "../core/values/remember.ts";
import { matchPartyByName, normalizeNameStrict } from "../core/values/textKeys.ts";

export interface Proposal {
  /** Party id, "" for none. */
  id: string;
  /** The name leaves no doubt: nobody has to look at it first. */
  isClear: boolean;
}

/** Strict name → the first party of that name, and the names by the first of their words. */
const namesOf = remember<readonly Party[], NameIndex>((parties) => {
  const index: NameIndex = { byName: new Map(), byWord: new Map() };
  for (const { id, name } of parties) {
    const key = normalizeNameStrict(name);
    if (!key) continue;
    const known = index.byName.get(key);
    if (known) known.count++;
    else index.byName.set(key, { id, count: 1 });
    const words = key.split(" ");
    const [first = ""] = words;
    if (words.length < 2) continue;
    const others = index.byWord.get(first);
    if (others) others.push({ id, words });
    else index.byWord.set(first, [{ id, words }]);
  }
  return index;
});

interface NameIndex {
  byName: Map<string, { id: string; count: number }>;
  byWord: Map<string, { id: string; words: string[] }[]>;
}

/** Whether the words of a name stand in a text one after the other. Others may stand between. */
export function standInOrder(words: readonly string[], text: readonly string[]): boolean {
  let found = 0;
  for (const word of text) if (word === words[found]) found++;
  return found === words.length;
}

/**
 * The account that a file or sheet is named after. It is clear when the names are equal, or when all words of one
 * account, two or more, stand whole and in their order in the text: a son may bear his father's two names the other way
 * round.
 */
export function accountNamedIn(text: string, parties: readonly Party[]): Proposal {
  const { byName, byWord } = namesOf(parties);
  const key = normalizeNameStrict(text);
  const equal = key ? byName.get(key) : undefined;
  if (equal) return { id: equal.id, isClear: equal.count === 1 };
  const id = matchPartyByName(text, parties);
  if (!id) return { id, isClear: false };
  const words = key.split(" ");
  const whole = [...new Set(words)]
    .flatMap((word) => byWord.get(word) ?? [])
    .filter((name) => standInOrder(name.words, words));
  return { id, isClear: whole.length === 1 && whole[0]?.id === id };
}
