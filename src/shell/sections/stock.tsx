import type { SectionScreens } from "./sectionScreens.ts";

export const stockSections: SectionScreens = {};
