import type { Party } from "../records/party.ts";
import { remember } from "./remember.ts";

// Stored keys, search results and duplicate checks rest on the small differences between these forms:
// each caller keeps its own, and the two sides of a comparison always use the same one.

/** Orders names as an Arabic reader expects, with numbers by their value. */
export const arabicCollator = new Intl.Collator("ar", { sensitivity: "base", numeric: true });

const foldEnds = (text: string) => text.replaceAll("ى", "ي").replaceAll("ة", "ه");
const foldLetters = (text: string) => foldEnds(text.replace(/[أإآ]/g, "ا"));
const asciiDigits = (text: string) =>
  text.replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) - 0x660)).replaceAll("٫", ".");
const singleSpaces = (text: string) => text.replace(/\s+/g, " ").trim();

/** For party search and for item names that postings match. */
export const normalizeArabic = (text: string) =>
  singleSpaces(asciiDigits(foldLetters(text.replace(/[\u064b-\u065f\u0640]/g, "")))).toLowerCase();

/** For sourcing and the trust lists. */
export const normalizeArabicBasic = (text: string | null | undefined) =>
  foldLetters(text ?? "")
    .replace(/[\u064b-\u0652]/g, "")
    .toLowerCase()
    .trim();

/** For names in the item catalogue. */
export const normalizeCatalogText = (text: string) =>
  foldLetters(text.replace(/[\u064b-\u0652\u0640]/g, ""))
    .toLowerCase()
    .trim();

/** For search boxes over logs, menus and drugs. */
export const normalizeForSearch = (text: string | null | undefined) =>
  singleSpaces(
    asciiDigits(
      foldEnds(
        (text ?? "")
          .toLowerCase()
          .replace(/[\u064b-\u0652\u0640]/g, "")
          .replace(/[أإآٱ]/g, "ا"),
      )
        .replaceAll("ؤ", "و")
        .replaceAll("ئ", "ي"),
    ),
  );

/**
 * In a search form of goods 60*60, 60×60 and 60 x 60 are one size, 5 % and 5٪ too, and «نوت10» is «نوت 10»; the x of
 * "8X 128" belongs to the 8.
 */
export const withOneSpelling = (text: string) =>
  text
    .replace(/(?<=\d)(?: ?[*×] ?| x (?=\d))/g, "x")
    .replace(/ ?[%٪]/g, "%")
    .replace(/(?<=[ء-ي]{2})(?=\d)/g, " ");

/** The search form without the article at the start of a word. */
export const normalizeSearchWords = (text: string | null | undefined) =>
  normalizeForSearch(text).replace(/(^| )ال/g, "$1");

/** For matching headers, boxes and items of imported files. */
export function normalizeArabicKey(value: unknown): string {
  const text =
    typeof value === "string" || typeof value === "number"
      ? String(value || "")
      : value
        ? JSON.stringify(value)
        : "";
  const folded = foldEnds(text.replace(/[\u064b-\u065f\u0670\u0640]/g, "").replace(/[أإآٱ]/g, "ا"));
  return asciiDigits(folded).toLowerCase().trim();
}

/** For exact comparison of party names: everything but letters, digits and blanks falls away. */
export const normalizeNameStrict = (text: string) => singleSpaces(matchingForm(text));

const matchingForm = (text: string) =>
  foldLetters(text)
    .replace(/[^\u0621-\u064aA-Za-z0-9 ]/g, " ")
    .toLowerCase();

/** The words of an item name that are worth looking for. */
export const extractKeywords = (text: string) =>
  normalizeArabicBasic(text)
    .split(/[^\u0621-\u064aa-z0-9]+/)
    .filter((word) => word.length >= 3);

/** The distinct values that are not empty, first seen first. */
export const uniqueValues = <T>(list: readonly T[]) => [...new Set(list)].filter(Boolean);

/** The name of a party or an item as searches compare it. */
export const nameKey = remember<{ name: string }, string>(({ name }) => normalizeArabic(name));

/** What a party search looks in: name, trade and phone. */
export const partySearchKey = remember<Party, string>((party) => {
  const { biz = "", ph = "" } = party;
  return `${nameKey(party)}|${normalizeArabic(biz)}|${ph}`;
});

interface NameWords {
  /** Word → the places of the names that hold it, once for each time. */
  places: ReadonlyMap<string, readonly number[]>;
  counts: readonly number[];
}

const nameWords = remember<readonly { name: string }[], NameWords>((records) => {
  const places = new Map<string, number[]>();
  const counts = records.map(({ name }, place) => {
    const words = matchingForm(name)
      .split(/\s+/)
      .filter((word) => word.length > 2);
    for (const word of words) {
      const known = places.get(word);
      if (known) known.push(place);
      else places.set(word, [place]);
    }
    return words.length;
  });
  return { places, counts };
});

/** The parties of whose names at least half of the words stand in a text, with their share; in the order of the list. */
export function partiesNamedIn(text: string, parties: readonly Party[]) {
  const read = matchingForm(text);
  const { places, counts } = nameWords(parties);
  const found = new Map<number, number>();
  for (const [word, holders] of places)
    if (read.includes(word))
      for (const place of holders) found.set(place, (found.get(place) ?? 0) + 1);
  return [...found]
    .map(([place, count]) => ({ place, share: count / (counts[place] ?? 1) }))
    .filter(({ share }) => share >= 0.5)
    .sort((a, b) => a.place - b.place)
    .flatMap(({ place, share }) => {
      const party = parties[place];
      return party ? [{ party, share }] : [];
    });
}

/** The party whose name fits a name read on paper, or "" when fewer than half of its words do. */
export function matchPartyByName(text: string, parties: readonly Party[]): string {
  let best = { id: "", share: 0 };
  for (const { party, share } of partiesNamedIn(text, parties))
    if (share > best.share) best = { id: party.id, share };
  return best.id;
}

/** How well a typed query fits a name: 100 begins with it, 90 holds it, 80 holds its words, 36 to 60 alike, 0 no match. */
export const nameMatchScore = (query: string | undefined, name: string | undefined) =>
  nameMatcher(query)(normalizeArabic(name ?? ""));

/** The same for many names, which are given as `normalizeArabic` makes them. */
export function nameMatcher(query: string | undefined): (name: string) => number {
  const wanted = normalizeArabic(query ?? "");
  const words = wanted.split(" ");
  const pairs = letterPairs(wanted);
  return (name) => {
    if (!wanted || !name) return 0;
    if (name.startsWith(wanted)) return 100;
    if (name.includes(wanted)) return 90;
    if (words.every((word) => name.includes(word))) return 80;
    if (pairs.length < 2) return 0;
    const letters = name.replaceAll(" ", "");
    const share = pairs.filter((pair) => letters.includes(pair)).length / pairs.length;
    return share >= 0.6 ? Math.round(share * 60) : 0;
  };
}

function letterPairs(text: string): string[] {
  const letters = text.replaceAll(" ", "");
  const pairs = new Set<string>();
  for (let i = 1; i < letters.length; i++) pairs.add(letters.slice(i - 1, i + 1));
  return [...pairs];
}
