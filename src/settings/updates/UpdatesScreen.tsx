import type { ReactNode } from "react";

import { AutoUpdateCard } from "./AutoUpdateCard.tsx";
import { ImprovementList } from "./ImprovementList.tsx";
import { ReleaseCard } from "./ReleaseCard.tsx";
import { ReleaseNotes } from "./ReleaseNotes.tsx";

/** Which version runs here, what the maker announced, and what each release brought. */
export const UpdatesScreen = (): ReactNode => (
  <>
    <AutoUpdateCard />
    <ReleaseCard />
    <ReleaseNotes />
    <ImprovementList />
  </>
);
