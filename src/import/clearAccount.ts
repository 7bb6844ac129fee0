import type { Party } from "../core/records/party.ts";
import { remember } from "../core/values/remember.ts";
import { matchPartyByName, normalizeNameStrict } from "../core/values/textKeys.ts";
import { isNameOfTime } from "./sheetName.ts";

export interface Proposal {
  /** Party id, "" for none. */
  id: string;
  /** The name leaves no doubt: nobody has to look at it first. */
  isClear: boolean;
}

/** Strict name → the first party of that name; the names by the first of their words, and all words. */
const namesOf = remember<readonly Party[], NameIndex>((parties) => {
  const index: NameIndex = { byName: new Map(), byWord: new Map(), words: new Set() };
  for (const { id, name } of parties) {
    const key = normalizeNameStrict(name);
    if (!key) continue;
    const known = index.byName.get(key);
    if (known) known.count++;
    else index.byName.set(key, { id, count: 1 });
    // Behind the name of a workbook stands that of the sheet.
    for (const word of wordsOf(name.split(" - ").at(-1) ?? "", index.words)) index.words.add(word);
    const words = wordsOf(name, index.words);
    const [first] = words;
    if (!first) continue;
    const others = index.byWord.get(first);
    if (others) others.push({ id, name, words });
    else index.byWord.set(first, [{ id, name, words }]);
  }
  return index;
});

interface NameIndex {
  byName: Map<string, { id: string; count: number }>;
  byWord: Map<string, { id: string; name: string; words: string[] }[]>;
  words: Set<string>;
}

// No phrases: words of file names. The next file has another month. Words that are known need no second look.
const wordsOf = (name: string, known?: ReadonlySet<string>) =>
  normalizeNameStrict(name)
    .split(" ")
    .filter((word) => known?.has(word) || !(/^(?:كشف|حساب)?$/.test(word) || isNameOfTime(word)));

const monthsIn = (name: string) => normalizeNameStrict(name).split(" ").filter(isNameOfTime);

/** Whether the words of a name stand in a text one after the other. Others may stand between. */
export function standInOrder(words: readonly string[], text: readonly string[]): boolean {
  let found = 0;
  for (const word of text) if (word === words[found]) found++;
  return found === words.length;
}

/**
 * The account that a file or sheet is named after: the longest whose words all stand in the text, in their order, for a son
 * may bear his father's two names the other way round. It is clear when no word of another name stands beside them: "محمد
 * سالم السباك" is not "محمد سالم". Beside a single one stands nothing else. October is a town too: names that differ by a
 * month are clear only where such files went to that account before (`isHome`).
 */
export function accountNamedIn(
  text: string,
  parties: readonly Party[],
  isHome: (id: string) => boolean = () => false,
): Proposal {
  const { byName, byWord, words } = namesOf(parties);
  const equal = byName.get(normalizeNameStrict(text));
  if (equal) return { id: equal.id, isClear: equal.count === 1 };
  const read = wordsOf(text);
  const [longest, next] = [...new Set(read)]
    .flatMap((word) => byWord.get(word) ?? [])
    .filter((name) => standInOrder(name.words, read))
    .sort((a, b) => b.words.length - a.words.length);
  if (!longest) return { id: matchPartyByName(text, parties), isClear: false };
  const rest = [...read];
  for (const word of longest.words) rest.splice(rest.indexOf(word), 1);
  const { length } = longest.words;
  const isOther = rest.some((word) => length === 1 || (words.has(word) && /\D/.test(word)));
  const [own, told] = [longest.name, text].map(monthsIn) as [string[], string[]];
  const isOtherMonth = !standInOrder(own, told) || (length === 1 && told.length > own.length);
  const isClear =
    next?.words.length !== length && !isOther && (!isOtherMonth || isHome(longest.id));
  return { id: longest.id, isClear };
}
