/*
 * Finds sections, parties, items, stock sections and warehouses by what the user typed, and
 * gathers them into groups for the header. Sections are matched word by word against titles and
 * keywords, while named records pass through one shared function that keeps a short sorted list.
 * The searches for a single kind give each hit a score, so that a caller can mix kinds;
 * findQuickly keeps the kinds apart in a fixed order. Access is decided by the caller, through
 * canOpen and the list of open sections.
 */
import { noSectionLabel } from "../../core/itemSections/isOwnSection.ts";
import { liveSections } from "../../core/itemSections/liveSections.ts";
import { searchedText } from "../../core/language/language.ts";
import type { Section } from "../../core/navigation/sections.ts";
import { sectionTable } from "../../core/navigation/sectionTable.ts";
import { countSections } from "../../core/pickers/stockSearch.ts";
import type { Party } from "../../core/records/party.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { remember } from "../../core/values/remember.ts";
import { isOwnWarehouse, itemStock } from "../../core/values/stock.ts";
import {
  nameKey,
  nameMatcher,
  normalizeArabic,
  normalizeSearchWords,
} from "../../core/values/textKeys.ts";
import { quantityText } from "../../inventory/stockItems.ts";
import {
  balancePieces,
  dotted,
  type FindHit,
  type HitGroup,
  name,
  partyKind,
  type Pieces,
} from "../../team/find/findHit.ts";
import { deepLinks } from "../navigation/deepLinks.ts";

/** For a list that mixes hits of several kinds: the lowest score comes first. */
export interface ScoredHit extends FindHit {
  /**
   * Sections get 0, 1 or 2, parties 0.5 or 1.5, items 0.6 or 1.6. So a well-matched item (0.6)
   * comes before a section found by its keywords alone (1), but after one whose title holds the
   * query (0).
   */
  score: number;
}

/** Sections, and places inside them, whose title and keywords hold every word of the query. */
export function searchSections(query: string, open: readonly Section[]): ScoredHit[] {
  const wanted = normalizeSearchWords(query);
  const words = wanted.split(" ").filter(Boolean);
  // Needed because every() is true for no words: a blank query would otherwise find each open
  // section.
  if (words.length === 0) return [];
  const titles = new Map(open.map(({ id, title }) => [id, title]));

  const places = deepLinks.flatMap(({ title, keywords, section, path = title }) => {
    // Undefined when the section is not open, which drops the places inside it.
    const place = titles.get(section);
    const searched = searchedTitle(title);
    // The section's own title is searched too, so one word may name the section and another the
    // place.
    if (!place || !holdsAll(`${searched} ${normalizeSearchWords(`${keywords} ${place}`)}`, words))
      return [];
    // One word that begins a title word is enough here; holdsAll has already asked for all of
    // them.
    const isBegun = searched.split(" ").some((part) => words.some((word) => part.startsWith(word)));
    const score = searched.includes(wanted) ? 0 : isBegun ? 1 : 2;
    const target = { section, path };
    return {
      key: `d-${title}`,
      title: [title],
      small: [place],
      score,
      target,
      icon: { n: section },
    };
  });
  const sections = open.flatMap(({ id, title }) => {
    const searched = searchedTitle(title);
    if (!holdsAll(`${searched} ${normalizeSearchWords(sectionTable[id].keywords)}`, words))
      return [];
    // A section found by its keywords alone gets 1, not 2 as a place would.
    const score = searched.includes(wanted) ? 0 : 1;
    const target = { section: id };
    return { key: `s-${id}`, title: [title], small: ["قسم"], score, target, icon: { n: id } };
  });
  // The sort is stable, so at equal scores places stay before sections.
  return [...places, ...sections].sort((a, b) => a.score - b.score);
}

/**
 * Looks for parts of the text, so a word also matches in the middle of a longer one.
 */
const holdsAll = (text: string, words: readonly string[]) =>
  words.every((word) => text.includes(word));

const searchedTitle = (title: string) => normalizeSearchWords(searchedText(title));

/**
 * A match of 90 or more ranks before the sections scored 1, a weaker one between 1 and 2. The
 * letter that begins each key keeps parties and items apart in a mixed list.
 */
export const searchParties = (
  query: string,
  parties: readonly Party[],
  most: number,
): ScoredHit[] =>
  bestNames(query, parties, most).map(({ record: party, match }) => ({
    key: `p${party.id}`,
    title: [name(party.name)],
    small: dotted([partyKind(party)], balancePieces(party)),
    score: match >= 90 ? 0.5 : 1.5,
    target: { party: party.id },
    icon: party.k === "s" ? { n: "supp", tone: "b" } : { n: "home", tone: "g" },
  }));

/** `leadOf` gives what stands before the quantity. */
export const searchItems = (
  query: string,
  items: readonly StockItem[],
  most: number,
  leadOf: (item: StockItem) => Pieces = () => ["صنف · الرصيد "],
): ScoredHit[] =>
  bestNames(query, items, most).map(({ record: item, match }) => ({
    key: `i${item.id}`,
    title: [name(item.name)],
    small: [...leadOf(item), name(quantityText(itemStock(item), item.unit))],
    score: match >= 90 ? 0.6 : 1.6,
    target: { section: "inv", stock: { t: "item", id: item.id } },
    icon: { n: "inv", tone: "o" },
  }));

interface Named {
  name: string;
}

/** Those whose names fit best, the whole name before longer ones; of equal ones the first in the list. */
function bestNames<T extends Named>(query: string, records: readonly T[], most: number) {
  // Made once for the whole search, then asked for each record.
  const matchOf = nameMatcher(query);
  const whole = normalizeArabic(query);
  const best: { record: T; match: number }[] = [];
  for (const record of records) {
    const key = nameKey(record);
    // An empty key is kept from counting as a whole name, which it would do for a query that
    // normalizes to nothing.
    const match = key && key === whole ? 101 : matchOf(key);
    // In a full list a record must beat the last one; on a tie the earlier record stays. This look
    // at the last entry needs a limit of at least 1.
    if (match === 0 || (best.length === most && match <= best[most - 1]!.match)) continue;
    let place = best.length;
    // Steps past weaker matches only, so equal ones keep their order. With room for 3, matches of
    // 80, 95, 80 and 101 end as 101, 95, 80: the last goes in at the front and the later 80 drops
    // off.
    while (place > 0 && best[place - 1]!.match < match) place--;
    best.splice(place, 0, { record, match });
    if (best.length > most) best.pop();
  }
  return best;
}

/** The sections that items bear, then the others of the catalogue. */
const stockSections = remember((items: readonly StockItem[]) => {
  const borne = countSections(items).filter(({ name: section }) => section !== noSectionLabel);
  // A section found in both lists appears once, with its count of items; those only in the
  // catalogue follow with 0.
  const known = new Set(borne.map(({ name: section }) => section));
  const others = liveSections().filter(({ name: section }) => !known.has(section));
  return [...borne, ...others.map(({ name: section }) => ({ name: section, count: 0 }))];
});

export interface SearchedBooks {
  parties: readonly Party[];
  items: readonly StockItem[];
  warehouses: readonly Warehouse[];
}

/**
 * For named records the list never grows past this; section hits are sorted first and then cut.
 */
const mostOfGroup = 6;

/** What the header's search offers: the best of each kind that the user may open. */
export function findQuickly(
  query: string,
  { parties, items, warehouses }: SearchedBooks,
  { canOpen, list }: { canOpen: (id: string) => boolean; list: readonly Section[] },
): HitGroup[] {
  // A door that is closed leaves false in its slot. The order here is the order on the screen, and
  // so it also decides which hit Enter opens.
  const groups: (HitGroup | false)[] = [
    canOpen("ledger") && {
      title: "العملاء والموردين",
      hits: searchParties(query, parties, mostOfGroup),
    },
    canOpen("inv") && {
      title: "الأصناف",
      hits: searchItems(query, items, mostOfGroup, ({ sec = "" }) =>
        dotted([name(sec)], ["الرصيد "]),
      ),
    },
    canOpen("inv") && {
      title: "الأقسام",
      hits: bestNames(query, stockSections(items), mostOfGroup).map(({ record: section }) => ({
        key: `s${section.name}`,
        title: [name(section.name)],
        small: dotted([`${section.count} صنف`], ["اضغط لفتح القسم"]),
        target: { section: "inv", stock: { t: "sec", n: section.name } },
        icon: { n: "stk", tone: "p" },
      })),
    },
    canOpen("wh") && {
      title: "المخازن",
      hits: bestNames(query, warehouses, mostOfGroup).map(({ record: warehouse }) => ({
        key: `w${warehouse.id}`,
        title: [isOwnWarehouse(warehouse) ? name(warehouse.name) : warehouse.name],
        small: dotted(["مخزن"], ["اضغط لفتحه"]),
        target: { section: "wh", stock: { t: "wh", id: warehouse.id } },
        icon: { n: "wh" },
      })),
    },
    { title: "الأقسام والإعدادات", hits: searchSections(query, list).slice(0, mostOfGroup) },
  ];
  // Empty groups go as well, so whoever takes the first group can count on a first hit.
  return groups.filter((group) => group !== false && group.hits.length > 0) as HitGroup[];
}
