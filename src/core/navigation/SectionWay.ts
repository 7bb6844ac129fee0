import { createContext } from "react";

import type { SectionId } from "./sectionTable.ts";

/** What leads to another section; undefined for the open one and where this user may not go. The shell provides it. */
export const SectionWay = createContext<(section: SectionId) => (() => void) | undefined>(
  () => undefined,
);
