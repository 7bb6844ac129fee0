import { createContext } from "react";

import type { SectionId } from "./sectionTable.ts";

/** What leads to a section; undefined where this user may not go. The shell provides it to all screens. */
export const SectionWay = createContext<(section: SectionId) => (() => void) | undefined>(
  () => undefined,
);
