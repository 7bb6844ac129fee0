import type { SectionScreens } from "./sectionScreens.ts";

export const documentsSections: SectionScreens = {};
