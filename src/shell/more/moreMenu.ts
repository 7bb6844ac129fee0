import type { Section } from "../../core/navigation/sections.ts";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { menuHubs, moreMenuGroups, shortTitle } from "../navigation/navTables.ts";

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
  // A hub's tile opens the first of its sections that may be opened; a single one stands for itself.
  const hubTile = (hubId: string): MenuTile[] => {
    const hub = menuHubs.find(({ id }) => id === hubId);
    const [first, ...others] = hub?.tabs.filter(({ section }) => titles.has(section)) ?? [];
    if (!hub || !first) return [];
    return [{ id: first.section, title: others.length > 0 ? shortTitle(hub.title) : first.label }];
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

// Sections without a tile in any group: taken off the bottom bar, they come under "أخرى".
const unlisted: readonly string[] = ["dash", "home", "pos", "wgh"];

export const otherTiles = (open: readonly Section[], onBar: readonly string[]): MenuTile[] =>
  open.filter(({ id }) => unlisted.includes(id) && !onBar.includes(id));
