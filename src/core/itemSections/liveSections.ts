import type { BusinessTemplate, ItemSection } from "../records/catalogue.ts";

/** What the catalogue area puts in at the start. Built when first read: the lists are long. */
interface CatalogueSource {
  generalSections: () => readonly ItemSection[];
  businessTemplates: () => readonly BusinessTemplate[];
}

let source: CatalogueSource = { generalSections: () => [], businessTemplates: () => [] };
let installed: readonly ItemSection[] | undefined;

export function setCatalogueSource(next: CatalogueSource): void {
  source = next;
  installed = undefined;
}

/** The sections in force: the user's own list, else the general ones. A changed catalogue is another list. */
export const liveSections = (): readonly ItemSection[] => installed ?? source.generalSections();

/** Puts a list in force, as it is. Nothing or an empty list brings the general sections back. */
export function setLiveSections(list?: readonly ItemSection[] | null): void {
  installed = list?.length ? list : undefined;
}

/** The general sections, to begin a list of one's own with. */
export const copyDefaultSections = (): ItemSection[] =>
  source.generalSections().map((section) => ({ ...section, items: [...section.items] }));

export const businessTemplates = () => source.businessTemplates();

export const templateSections = () => businessTemplates().flatMap(({ secs }) => secs);
