import { MoreMenu } from "../more/MoreMenu.tsx";
import type { SectionScreens } from "./sectionScreens.ts";

export const systemSections = {
  more: MoreMenu,
} satisfies SectionScreens;
