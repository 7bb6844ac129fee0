import { useContext } from "react";

import { PlainButton } from "../../kit/PlainButton.tsx";
import { type SectionId, sectionTable } from "../navigation/sectionTable.ts";
import { SectionWay } from "../navigation/SectionWay.ts";

/** Leads to the section where something can be added; nothing for a user who may not open it. */
export function SectionButton({ to }: { to: SectionId }) {
  const lead = useContext(SectionWay)(to);
  return (
    lead && (
      <PlainButton variant="secondary" compact onClick={lead}>
        {sectionTable[to].title}
      </PlainButton>
    )
  );
}
