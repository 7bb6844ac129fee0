import type { SectionScreens } from "./sectionScreens.ts";

export const collectionsSections: SectionScreens = {};
