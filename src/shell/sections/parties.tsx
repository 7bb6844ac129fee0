import type { SectionScreens } from "./sectionScreens.ts";

export const partiesSections: SectionScreens = {};
