import type { SectionScreens } from "./sectionScreens.ts";

export const recordsSections: SectionScreens = {};
