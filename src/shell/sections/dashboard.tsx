import type { SectionScreens } from "./sectionScreens.ts";

export const dashboardSections: SectionScreens = {};
