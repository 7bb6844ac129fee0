import type { ComponentType } from "react";

import type { SectionId } from "../navigation/sections.ts";
import { systemSections } from "./system.tsx";

/** What a section id leads to. A section without a row does not exist for the user. */
export type SectionScreens = Partial<Record<SectionId, ComponentType>>;

export const sectionScreens: SectionScreens = { ...systemSections };
