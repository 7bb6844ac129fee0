import { backupSections } from "./backup.tsx";
import { cashierSections } from "./cashier.tsx";
import { collectionsSections } from "./collections.tsx";
import { dashboardSections } from "./dashboard.tsx";
import { documentsSections } from "./documents.tsx";
import { findSections } from "./find.tsx";
import { moneySections } from "./money.tsx";
import { partiesSections } from "./parties.tsx";
import { recordsSections } from "./records.tsx";
import type { SectionScreens } from "./sectionScreens.ts";
import { stockSections } from "./stock.tsx";
import { systemSections } from "./system.tsx";
import { treasurySections } from "./treasury.tsx";

/** Sections of every day, and what brings the books back: they come with the page. */
export const firstScreens = {
  ...systemSections,
  ...backupSections,
  ...partiesSections,
  ...collectionsSections,
  ...recordsSections,
  ...documentsSections,
  ...treasurySections,
  ...moneySections,
  ...cashierSections,
  ...stockSections,
  ...dashboardSections,
  ...findSections,
} satisfies SectionScreens;
