import type { ItemSection } from "../../core/records/catalogue.ts";
import { arabicCollator } from "../../core/values/textKeys.ts";
import { baseSections } from "./baseSections.ts";
import { grocerySections } from "./grocerySections.ts";

let sections: readonly ItemSection[] | undefined;

/** The built-in sections, sorted, each name once in the whole list. Worked out when first read. */
export const generalSections = () =>
  (sections ??= buildSections([...baseSections(), ...grocerySections()]));

export function buildSections(written: readonly ItemSection[]): ItemSection[] {
  const ids = new Set<string>();
  const names = new Set<string>();
  const isNew = (seen: Set<string>, text: string) => seen.size < seen.add(text).size;
  return written
    .filter(({ id }) => isNew(ids, id))
    .map((section) => ({
      ...section,
      items: section.items
        .filter((item) => item.trim() && isNew(names, item.trim()))
        .sort(arabicCollator.compare),
    }))
    .sort((a, b) => arabicCollator.compare(a.name, b.name));
}
