import { type ReactNode, useContext } from "react";

import { PlainButton } from "../../kit/PlainButton.tsx";
import { type SectionId, sectionTable } from "../navigation/sectionTable.ts";
import { SectionWay } from "../navigation/SectionWay.ts";

interface SectionButtonProps {
  to: SectionId;
  variant?: "secondary" | "ghost" | undefined;
  compact?: boolean;
  /** The section's title, unless it says something better. */
  children?: ReactNode;
}

/** Leads to another section; nothing for a user who may not open it. */
export function SectionButton({
  to,
  variant = "secondary",
  compact,
  children = sectionTable[to].title,
}: SectionButtonProps) {
  const lead = useContext(SectionWay)(to);
  return (
    lead && (
      <PlainButton variant={variant} compact={compact} onClick={lead}>
        {children}
      </PlainButton>
    )
  );
}
