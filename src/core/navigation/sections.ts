import { hasRight } from "../access/rights.ts";
import { type SectionId, sectionTable } from "./sectionTable.ts";

export interface Section {
  id: SectionId;
  title: string;
}

// What may never be switched off: the user would have no way to switch it on again.
const alwaysOn: ReadonlySet<string> = new Set<SectionId>(["set", "dash", "more"]);

const fallbackSections = [
  "dash",
  "tre",
  "pos",
  "wgh",
  "docs",
  "inv",
  "home",
  "cash",
  "chq",
  "deals",
  "rates",
] as const satisfies readonly SectionId[];

/** Whether the section exists, the user has its right and its feature is on. */
export const canOpenSection = (id: string, off: Readonly<Record<string, boolean>>): boolean =>
  isSection(id) && hasRight(sectionTable[id].right ?? "@") && (alwaysOn.has(id) || !off[id]);

const isSection = (id: string): id is SectionId => Object.hasOwn(sectionTable, id);

/** The section to show: the one asked for, else the first that may be opened. */
export const effectiveSection = (
  requested: SectionId,
  canOpen: (id: string) => boolean,
): SectionId => [requested, ...fallbackSections].find(canOpen) ?? "more";

const listed = Object.entries(sectionTable)
  .filter(([, { isUnlisted }]) => !isUnlisted)
  .map(([id, { title }]) => ({ id: id as SectionId, title }));

/** Every section of the menus that may be opened, with its title. */
export const openSections = (canOpen: (id: string) => boolean, unreadMessages: number): Section[] =>
  listed
    .filter(({ id }) => canOpen(id))
    .map((section) =>
      section.id === "chat" && unreadMessages > 0
        ? { ...section, title: `${section.title} (${unreadMessages})` }
        : section,
    );

/** What the header says beside the back button. */
export const crumbTitle = (section: SectionId): string =>
  section === "dash" ? "" : sectionTable[section].title;
