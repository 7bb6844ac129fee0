import { memo, useState } from "react";

import { stores } from "../../books/books.ts";
import { useSettings } from "../../books/readiness.ts";
import { useDues, useParties } from "../../books/useBooks.ts";
import { liveOfUser, useLive } from "../../core/live.ts";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { FindScreen, type FindScreenProps } from "../../team/find/FindScreen.tsx";
import { documentsMode, goToSection, openPartyLedger } from "../navigation/navigation.ts";
import { useSections } from "../navigation/useSections.ts";
import { useAi } from "../useAi.ts";
import { useOtherSales } from "../useOtherSales.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Find = memo(FindScreen);

/** Waits here while the user looks at what he found and comes back. */
const findText = liveOfUser("");

const openFound = (section: SectionId, isList = false) => {
  if (isList) documentsMode.set("list");
  goToSection(section);
};

function FindInBooks(props: Pick<FindScreenProps, "text" | "onText" | "auto">) {
  return (
    <Find
      {...props}
      parties={useParties().all}
      docs={useLive(stores.documents)}
      cash={useLive(stores.cash)}
      wgh={useLive(stores.weighings)}
      asg={useLive(stores.assignments)}
      inv={useLive(stores.items)}
      dues={useDues()}
      chqs={useLive(stores.cheques)}
      otherSales={useOtherSales()}
      ai={useAi()}
      od={useSettings().od || 30}
      canOpen={useSections().canOpen}
      onParty={openPartyLedger}
      onGo={openFound}
    />
  );
}

/** Above the lists of customers and suppliers. */
export function FindBox() {
  const [text, setText] = useState("");
  return <FindInBooks text={text} onText={setText} />;
}

export const findSections = {
  find: function FindSection() {
    return <FindInBooks text={useLive(findText)} onText={findText.set} auto />;
  },
} satisfies SectionScreens;
