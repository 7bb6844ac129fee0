import type { ReactNode } from "react";

interface SuggestionProps {
  name: string;
  /** Names of sections are translated, names of goods are not. */
  isSection?: boolean | undefined;
  /** Where the name comes from, or what is known of it. */
  info?: ReactNode;
  selected?: boolean | undefined;
  onClick: () => void;
}

/** One name to choose, in a `tx-suggest` list. */
export function Suggestion({ name, isSection, info, selected, onClick }: SuggestionProps) {
  return (
    <li>
      <button type="button" aria-pressed={selected} onClick={onClick}>
        <b data-nolang={isSection ? undefined : ""}>{name}</b>
        {info && <small>{info}</small>}
      </button>
    </li>
  );
}
