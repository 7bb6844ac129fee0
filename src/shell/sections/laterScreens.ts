import type { ComponentType } from "react";

import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { accessSections } from "./access.tsx";
import type { firstScreens } from "./firstScreens.ts";
import { importSections } from "./import.tsx";
import { planningSections } from "./planning.tsx";
import { reportsSections } from "./reports.tsx";
import { settingsSections } from "./settings.tsx";
import { studioSections } from "./studio.tsx";
import { teamSections } from "./team.tsx";
import { tradeSections } from "./trade.tsx";

/** All other sections. With what only they need they are the page's second script. */
export const laterScreens: Record<Exclude<SectionId, keyof typeof firstScreens>, ComponentType> = {
  ...settingsSections,
  ...accessSections,
  ...reportsSections,
  ...tradeSections,
  ...importSections,
  ...planningSections,
  ...teamSections,
  ...studioSections,
};
