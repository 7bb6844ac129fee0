import type { ItemSection } from "../records/catalogue.ts";

/**
 * Adds sections to a list. One with the id or name of a section that is there only adds the item names it lacks;
 * the others follow at the end. Neither list changes.
 */
export function mergeSections(
  base: readonly ItemSection[],
  extra: readonly ItemSection[],
): ItemSection[] {
  const merged = [...base];
  for (const section of extra) {
    const place = merged.findIndex(({ id, name }) => id === section.id || name === section.name);
    const match = merged[place];
    if (!match) {
      merged.push(section);
      continue;
    }
    const held = new Set(match.items.map((item) => item.trim()));
    const missing = section.items.filter((item) => !held.has(item.trim()));
    if (missing.length > 0) merged[place] = { ...match, items: [...match.items, ...missing] };
  }
  return merged;
}
