import type { ItemSection } from "../records/catalogue.ts";
import { arabicCollator } from "../values/textKeys.ts";
import { liveSections, templateSections } from "./liveSections.ts";

/** Stands in the pool for the whole drug index. */
const drugSection: ItemSection = {
  id: "ph-db",
  name: "أدوية بالأسماء التجارية (فهرس مصر)",
  unit: "علبة",
  items: [],
  drug: true,
};

let known: { live: readonly ItemSection[]; pool: readonly ItemSection[] } | undefined;

/** Every section that can be browsed: the live ones and those of all trades, joined by name; the medicines last. */
export function buildSectionPool(): readonly ItemSection[] {
  const live = liveSections();
  if (known?.live !== live) known = { live, pool: poolOf([...live, ...templateSections()]) };
  return known.pool;
}

function poolOf(sections: readonly ItemSection[]): ItemSection[] {
  const byName = new Map<string, { section: ItemSection; items: string[] }>();
  const ids = new Set([drugSection.id]);
  for (const section of sections) {
    const pooled = byName.get(section.name);
    if (pooled) {
      const held = new Set(pooled.items);
      pooled.items.push(...section.items.filter((item) => !held.has(item)));
      continue;
    }
    // A renamed section keeps its id, and its trade's own section comes with the same one.
    let { id } = section;
    while (ids.has(id)) id += "+";
    ids.add(id);
    byName.set(section.name, { section: { ...section, id }, items: [...section.items] });
  }
  const pool = [...byName.values()].map(({ section, items }) => ({
    ...section,
    items: items.sort(arabicCollator.compare),
  }));
  return [...pool, drugSection];
}
