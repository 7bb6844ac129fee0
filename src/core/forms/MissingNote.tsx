import { useContext } from "react";

import type { SectionId } from "../navigation/sectionTable.ts";
import { SectionWay } from "../navigation/SectionWay.ts";

/** What keeps a button grey, in the words of the user. */
export interface Missing {
  text: string;
  /** Id of the field that wants it, where that may be out of sight. */
  field?: string | undefined;
  /** Where it can be made. */
  section?: SectionId | undefined;
}

/** Stands beside a grey button and says why it is grey. Touched, it leads to the place where that can be mended. */
export function MissingNote({ text, field, section }: Missing) {
  const wayTo = useContext(SectionWay);
  const lead = (section && wayTo(section)) ?? (field && (() => showField(field)));
  if (!text) return null;
  if (!lead)
    return (
      <small className="tx-missing ac-noprint" data-noexp>
        {text}
      </small>
    );
  return (
    <button type="button" className="tx-link tx-missing" onClick={lead}>
      {text}
    </button>
  );
}

function showField(id: string) {
  const field = document.getElementById(id);
  // Bars lie over the edges of the page: the middle is free.
  field?.scrollIntoView({ block: "center" });
  field?.focus({ preventScroll: true });
}
