import type { SectionScreens } from "./sectionScreens.ts";

export const cashierSections: SectionScreens = {};
