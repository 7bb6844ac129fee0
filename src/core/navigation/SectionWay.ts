import { createContext } from "react";

import type { SectionId } from "./sectionTable.ts";

/** What leads to another section; undefined where this user may not open it. The shell provides it to all screens. */
export const SectionWay = createContext<(section: SectionId) => (() => void) | undefined>(
  () => undefined,
);
