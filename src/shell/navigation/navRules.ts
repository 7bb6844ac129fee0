import type { Section } from "../../core/navigation/sections.ts";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import type { AppearancePrefs } from "../../core/records/appearance.ts";
import { bottomBarCatalogue, defaultBottomBar } from "../../settings/appearance/homeTables.ts";
import { menuHubs, navGroups } from "./navTables.ts";

// Reached through the link of the stock, never by one of their own.
const stockMembers: readonly string[] = ["wh", "csg", "pl", "lbl", "prod"];

export interface NavGroup {
  title: string;
  sections: Section[];
}

/** Links of the side navigation by group; whatever no group names comes last. */
export function sideGroups(open: readonly Section[]): NavGroup[] {
  const links = new Map(
    open.filter(({ id }) => !stockMembers.includes(id)).map((section) => [section.id, section]),
  );
  const take = (ids: readonly SectionId[]) =>
    ids.flatMap((id) => {
      const section = links.get(id);
      links.delete(id);
      if (!section) return [];
      return id === "inv" ? { id, title: "المخزون والمخازن" } : section;
    });
  const groups = navGroups.map(({ title, sections }) => ({ title, sections: take(sections) }));
  return [...groups, { title: "أخرى", sections: [...links.values()] }].filter(
    ({ sections }) => sections.length > 0,
  );
}

/** Whether a link of the side navigation leads to where the user is. */
export const isSideCurrent = (id: SectionId, current: SectionId) =>
  id === current ||
  (id === "ledger" && current === "stmt") ||
  (id === "inv" && stockMembers.includes(current));

export interface TabEntry {
  id: SectionId;
  title: string;
  /** Where the tab leads. */
  target: SectionId;
}

/** The bottom bar: the user's own sections, or the usual ones, and the menu of everything. */
export function tabBarEntries(
  bar: AppearancePrefs["bar"],
  canOpen: (id: string) => boolean,
): TabEntry[] {
  const ids = bar && bar.length >= 2 ? bar : defaultBottomBar;
  const entries = ids.map((id) => ({
    id,
    title: bottomBarCatalogue.find((row) => row.id === id)?.title ?? id,
  }));
  return [...entries, { id: "more", title: "المزيد" }]
    .map(
      ({ id, title }) =>
        ({ id, title, target: id === "cash" && !canOpen("cash") ? "tre" : id }) as TabEntry,
    )
    .filter(({ target }) => canOpen(target))
    .slice(0, 6);
}

const tabFamilies: Partial<Record<SectionId, readonly SectionId[]>> = {
  home: ["home", "ledger", "stmt", "supp"],
  cash: ["cash", "tre"],
  inv: ["inv", "wh", "prod", "csg", "pl", "lbl"],
};

export function isTabCurrent(
  id: SectionId,
  current: SectionId,
  entries: readonly TabEntry[],
): boolean {
  const holds = (tab: SectionId) => (tabFamilies[tab] ?? [tab]).includes(current);
  return id === "more"
    ? !entries.some((entry) => entry.id !== "more" && holds(entry.id))
    : holds(id);
}

/** The tabs that join a section with its relatives; none when fewer than two may be opened. */
export function hubTabs(current: SectionId, open: readonly Section[]) {
  if (isSideCurrent("inv", current) || current === "pri") return null; // they draw tabs of their own
  const hub = menuHubs.find(({ tabs }) => tabs.some(({ section }) => section === current));
  const tabs = hub?.tabs.filter(({ section }) => open.some(({ id }) => id === section)) ?? [];
  return hub && tabs.length >= 2 ? { title: hub.title, tabs } : null;
}
