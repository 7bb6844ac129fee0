import type { ComponentType } from "react";

import type { SectionId } from "../../core/navigation/sectionTitles.ts";

/** Screens of one area by section id. */
export type SectionScreens = Partial<Record<SectionId, ComponentType>>;
