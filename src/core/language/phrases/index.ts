import type { Phrases } from "./phrases.ts";

// Every file in the folders is a table: a new one needs no entry here.
const files = import.meta.glob<Record<string, Phrases>>("./*/*.ts", { eager: true });

/** Merged after the areas, in this order: a later table wins over the ones before it. */
const lastTables = [
  "documentPhrases",
  "shellPhrases",
  "helpPhrases",
  "extraPhrases",
  "designerPhrases",
];

/** Every table by its name, in the order of merging. */
export const phraseTables: [name: string, phrases: Phrases][] = Object.values(files)
  .flatMap((file) => Object.entries(file))
  .sort(([a], [b]) => lastTables.indexOf(a) - lastTables.indexOf(b));

/** All phrases of the interface and of documents. A key keeps its first place and takes the latest English. */
export const englishDictionary = (): ReadonlyMap<string, string> =>
  mergePhrases(phraseTables.map(([, phrases]) => phrases));

export function mergePhrases(tables: Phrases[]): Map<string, string> {
  const rows = tables.flatMap((phrases) => Object.entries(phrases));
  // The first pattern that fits decides: "after {} days" has to be asked before "{} days".
  const patterns = rows
    .filter(([phrase]) => phrase.includes("{}"))
    .sort(([a], [b]) => fixedLength(b) - fixedLength(a));
  return new Map([...patterns, ...rows]);
}

const fixedLength = (phrase: string) => phrase.replaceAll("{}", "").length;
