import type { ItemSection } from "../records/catalogue.ts";
import { localStore } from "../storage/localStore.ts";
import { copyDefaultSections, setLiveSections } from "./liveSections.ts";
import { mergeSections } from "./mergeSections.ts";

const listKey = "acct.secx.v1";

/** The user's own section list; null when there is none, or nothing in it can be used. */
export function readUserSections(): ItemSection[] | null {
  let stored: unknown;
  try {
    stored = JSON.parse(localStore.get(listKey) ?? "null");
  } catch {
    return null; // A damaged text counts as none: the general sections stay.
  }
  const sections = (Array.isArray(stored) ? stored : []).flatMap(readSection);
  return sections.length > 0 ? sections : null;
}

/** Restored and synchronised lists may hold anything. */
function readSection(value: unknown): ItemSection[] {
  if (typeof value !== "object" || !value) return [];
  const { id, name, unit, items, ...rest } = value as Record<string, unknown>;
  if (typeof id !== "string" || typeof name !== "string") return [];
  const names = Array.isArray(items) ? items.filter((item) => typeof item === "string") : [];
  return [{ ...rest, id, name, unit: typeof unit === "string" ? unit : "", items: names }];
}

/** Stores the whole list and puts it in force. False, and nothing changed, when the device did not take it. */
export function saveUserSections(list: readonly ItemSection[]): boolean {
  if (!localStore.set(listKey, JSON.stringify(list))) return false;
  setLiveSections(list);
  return true;
}

/** Adds sections to the user's list, which begins with the general ones. False when it could not be stored. */
export const addUserSections = (extra: readonly ItemSection[]): boolean =>
  saveUserSections(mergeSections(readUserSections() ?? copyDefaultSections(), extra));

export function removeUserSections(): void {
  localStore.del(listKey);
  setLiveSections();
}

/** Puts the stored list in force: at the start, and after a restore has written it. */
export const applyBusinessTypeSections = () => setLiveSections(readUserSections());
