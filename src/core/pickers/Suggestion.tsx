import type { ReactNode } from "react";

import { isOwnSection } from "../itemSections/isOwnSection.ts";

interface SuggestionProps {
  name: string;
  /** The section whose name it is: ours are translated, names of goods and of one's own sections are not. */
  section?: string | undefined;
  /** Where the name comes from, or what is known of it. */
  info?: ReactNode;
  selected?: boolean | undefined;
  onClick: () => void;
}

/** One name to choose, in a `tx-suggest` list. */
export function Suggestion({ name, section, info, selected, onClick }: SuggestionProps) {
  return (
    <li>
      <button type="button" aria-pressed={selected} onClick={onClick}>
        <b data-nolang={section === undefined || isOwnSection(section) ? "" : undefined}>{name}</b>
        {info && <small>{info}</small>}
      </button>
    </li>
  );
}
