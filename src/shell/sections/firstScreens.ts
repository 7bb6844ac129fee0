import type { ComponentType } from "react";

import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { accessSections } from "./access.tsx";
import { backupSections } from "./backup.tsx";
import { cashierSections } from "./cashier.tsx";
import { collectionsSections } from "./collections.tsx";
import { dashboardSections } from "./dashboard.tsx";
import { documentsSections } from "./documents.tsx";
import { findSections } from "./find.tsx";
import { importSections } from "./import.tsx";
import { moneySections } from "./money.tsx";
import { partiesSections } from "./parties.tsx";
import { planningSections } from "./planning.tsx";
import { recordsSections } from "./records.tsx";
import { reportsSections } from "./reports.tsx";
import { settingsSections } from "./settings.tsx";
import { stockSections } from "./stock.tsx";
import { studioSections } from "./studio.tsx";
import { systemSections } from "./system.tsx";
import { teamSections } from "./team.tsx";
import { tradeSections } from "./trade.tsx";
import { treasurySections } from "./treasury.tsx";

/** The screen that each section id leads to. */
export const allScreens: Record<SectionId, ComponentType> = {
  ...systemSections,
  ...settingsSections,
  ...accessSections,
  ...backupSections,
  ...partiesSections,
  ...collectionsSections,
  ...recordsSections,
  ...documentsSections,
  ...treasurySections,
  ...moneySections,
  ...tradeSections,
  ...importSections,
  ...planningSections,
  ...cashierSections,
  ...stockSections,
  ...dashboardSections,
  ...reportsSections,
  ...teamSections,
  ...findSections,
  ...studioSections,
};
