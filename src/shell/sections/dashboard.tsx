import { Dashboard } from "../dashboard/Dashboard.tsx";
import type { SectionScreens } from "./sectionScreens.ts";

export const dashboardSections = { dash: Dashboard } satisfies SectionScreens;
