import type { SectionScreens } from "./sectionScreens.ts";

export const treasurySections: SectionScreens = {};
