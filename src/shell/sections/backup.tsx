import type { SectionScreens } from "./sectionScreens.ts";

export const backupSections: SectionScreens = {};
