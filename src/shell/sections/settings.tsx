import type { SectionScreens } from "./sectionScreens.ts";

export const settingsSections: SectionScreens = {};
