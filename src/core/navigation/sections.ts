import { hasRight, sectionRights } from "../access/rights.ts";
import { type SectionId, sectionTitles } from "./sectionTitles.ts";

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

let built: ReadonlySet<string> = new Set();

/** Told once at start: a section without a screen does not exist for the user. */
export function setBuiltSections(ids: Iterable<string>): void {
  built = new Set(ids);
}

/** Whether the section exists, the user has its right and its feature is on. */
export function canOpenSection(id: string, off: Readonly<Record<string, boolean>>): boolean {
  return built.has(id) && hasRight(sectionRights.get(id) ?? "@") && (alwaysOn.has(id) || !off[id]);
}

/** The section to show: the one asked for, else the first that may be opened. */
export const effectiveSection = (
  requested: SectionId,
  canOpen: (id: string) => boolean,
): SectionId => [requested, ...fallbackSections].find(canOpen) ?? "more";

/** Every section that may be opened, with its title. */
export function openSections(canOpen: (id: string) => boolean, unreadMessages: number): Section[] {
  return Object.entries(sectionTitles)
    .filter(([id]) => canOpen(id))
    .map(([id, title]) => ({
      id: id as SectionId,
      title: id === "chat" && unreadMessages > 0 ? `${title} (${unreadMessages})` : title,
    }));
}

/** What the header says beside the back button. */
export function crumbTitle(section: SectionId): string {
  if (section === "dash") return "";
  if (section === "more") return "المزيد";
  return sectionTitles[section === "stmt" ? "ledger" : section];
}
