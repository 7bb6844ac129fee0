import type { ComponentType } from "react";

import type { SectionId } from "../../core/navigation/sectionTable.ts";

/** Screens of one area by section id. */
export type SectionScreens = Partial<Record<SectionId, ComponentType>>;
