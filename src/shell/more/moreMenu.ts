import { isEnglishUi } from "../../core/language/language.ts";
import { translateToEnglish } from "../../core/language/translate.ts";
import type { Section } from "../../core/navigation/sections.ts";
import type { SectionId } from "../../core/navigation/sectionTitles.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { signedMoneyText } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { itemStock } from "../../core/values/stock.ts";
import { nameKey, nameMatcher, normalizeSearchWords } from "../../core/values/textKeys.ts";
import { deepLinks } from "../navigation/deepLinks.ts";
import { menuHubs, moreMenuGroups, shortTitle } from "../navigation/navTables.ts";
import { sectionKeywords } from "../navigation/sectionKeywords.ts";

export interface MenuTile {
  id: SectionId;
  title: string;
}

export interface MenuGroup {
  title: string;
  hint: string;
  tiles: MenuTile[];
}

/** The groups of the menu: what may be opened and does not stand on the bottom bar. */
export function menuGroups(open: readonly Section[], onBar: readonly string[]): MenuGroup[] {
  const titles = new Map(open.map(({ id, title }) => [id as string, title]));
  const sectionTile = (id: SectionId): MenuTile[] => {
    const title = titles.get(id);
    return title && !onBar.includes(id) ? [{ id, title: shortTitle(title) }] : [];
  };
  // A hub's tile opens the first of its sections that may be opened.
  const hubTile = (hubId: string): MenuTile[] => {
    const hub = menuHubs.find(({ id }) => id === hubId);
    const first = hub?.tabs.find(({ section }) => titles.has(section));
    return hub && first ? [{ id: first.section, title: shortTitle(hub.title) }] : [];
  };
  return moreMenuGroups
    .map(({ title, hint, entries }) => ({
      title,
      hint,
      tiles: entries.flatMap((entry) =>
        entry.startsWith("H:") ? hubTile(entry.slice(2)) : sectionTile(entry as SectionId),
      ),
    }))
    .filter(({ tiles }) => tiles.length > 0);
}

// Sections that always have their place on the bottom bar or nowhere else: they alone come under "أخرى".
const unlisted: readonly string[] = ["dash", "home", "pos", "wgh"];

export const otherTiles = (open: readonly Section[], onBar: readonly string[]): MenuTile[] =>
  open.filter(({ id }) => unlisted.includes(id) && !onBar.includes(id));

export interface SearchResult {
  key: string;
  title: string;
  place: string;
  /** The best results have the lowest score. */
  score: number;
  target: { section: SectionId; path: string } | { party: string } | { item: string };
  /** The title is somebody's own word and is never translated. */
  isName?: boolean;
}

/** Sections, and places inside them, whose title and keywords hold every word of the query. */
export function searchSections(query: string, open: readonly Section[]): SearchResult[] {
  const wanted = normalizeSearchWords(query);
  const words = wanted.split(" ").filter(Boolean);
  if (words.length === 0) return [];
  const titles = new Map(open.map(({ id, title }) => [id, title]));

  const places = deepLinks.flatMap(({ title, keywords, section, path = title }) => {
    const place = titles.get(section);
    const name = searchedTitle(title);
    if (!place || !holdsAll(`${name} ${normalizeSearchWords(`${keywords} ${place}`)}`, words))
      return [];
    const isBegun = name.split(" ").some((part) => words.some((word) => part.startsWith(word)));
    const score = name.includes(wanted) ? 0 : isBegun ? 1 : 2;
    return { key: `d-${title}`, title, place, score, target: { section, path } };
  });
  const sections = open.flatMap(({ id, title }) => {
    const name = searchedTitle(title);
    if (!holdsAll(`${name} ${normalizeSearchWords(sectionKeywords[id])}`, words)) return [];
    const score = name.includes(wanted) ? 0 : 1;
    return { key: `s-${id}`, title, place: "قسم", score, target: { section: id, path: "" } };
  });
  return [...places, ...sections].sort((a, b) => a.score - b.score);
}

const holdsAll = (text: string, words: readonly string[]) =>
  words.every((word) => text.includes(word));

/** Who reads the page in English searches it in English too. */
const searchedTitle = (title: string) =>
  normalizeSearchWords(isEnglishUi ? `${title} ${translateToEnglish(title)}` : title);

export const searchParties = (query: string, parties: readonly Party[]): SearchResult[] =>
  bestNames(query, parties).map(({ record: party, match }) => ({
    key: party.id,
    title: party.name,
    place: `${party.k === "s" ? "مورد" : "عميل"} · ${signedMoneyText(partyBalance(party), party.cur)}`,
    score: match >= 90 ? 0.5 : 1.5,
    target: { party: party.id },
    isName: true,
  }));

export const searchItems = (query: string, items: readonly StockItem[]): SearchResult[] =>
  bestNames(query, items).map(({ record: item, match }) => ({
    key: item.id,
    title: item.name,
    place: `صنف · الرصيد ${formatMoney(itemStock(item))} ${item.unit}`.trim(),
    score: match >= 90 ? 0.6 : 1.6,
    target: { item: item.id },
    isName: true,
  }));

function bestNames<T extends { name: string }>(query: string, records: readonly T[]) {
  const matchOf = nameMatcher(query);
  return records
    .map((record) => ({ record, match: matchOf(nameKey(record)) }))
    .filter(({ match }) => match > 0)
    .sort((a, b) => b.match - a.match)
    .slice(0, 4);
}
