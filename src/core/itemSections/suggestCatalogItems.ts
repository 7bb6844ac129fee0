import type { ItemSection } from "../records/catalogue.ts";
import { remember } from "../values/remember.ts";
import { normalizeCatalogText } from "../values/textKeys.ts";
import { liveSections } from "./liveSections.ts";

export interface CatalogSuggestion {
  /** Item name. */
  n: string;
  sec: ItemSection;
}

interface IndexEntry extends CatalogSuggestion {
  key: string;
}

/** Names of the live catalogue that hold every word of the query, best first. */
export function suggestCatalogItems(query: string, limit = 8): CatalogSuggestion[] {
  const wanted = normalizeCatalogText(query);
  const words = wanted.split(/\s+/).filter(Boolean);
  const [first] = words;
  if (!first) return [];
  const matches = [];
  for (const section of liveSections())
    for (const entry of sectionIndex(section))
      if (words.every((word) => entry.key.includes(word)))
        matches.push({ entry, rank: rankOf(entry.key, wanted, first) });
  return matches
    .sort((a, b) => a.rank - b.rank || a.entry.key.length - b.entry.key.length)
    .slice(0, limit)
    .map(({ entry: { n, sec } }) => ({ n, sec }));
}

const sectionIndex = remember<ItemSection, IndexEntry[]>((sec) =>
  sec.items.map((n) => ({ n, sec, key: normalizeCatalogText(n) })),
);

/** 0 begins with the whole query, 1 has a word that begins with its first word, 2 holds it somewhere. */
function rankOf(key: string, wanted: string, first: string): number {
  if (key.startsWith(wanted)) return 0;
  return key.startsWith(first) || key.includes(` ${first}`) ? 1 : 2;
}
