import type { ReactNode } from "react";

import { type SectionCount, suggestedSections } from "./itemSearch.ts";

interface SectionChipsProps {
  sections: readonly SectionCount[];
  /** "" for all. */
  section: string;
  onSection: (name: string) => void;
  /** Number of all items. */
  total: number;
  available: boolean;
  setAvailable: (available: boolean) => void;
}

export function SectionChips(props: SectionChipsProps) {
  const { sections, section, onSection, total, available, setAvailable } = props;
  return (
    <fieldset className="tx-chips" aria-label="الأقسام">
      {sections.length > 0 && (
        <Chip isOn={!section} onClick={() => onSection("")}>
          الكل <small>{total}</small>
        </Chip>
      )}
      {sections.map(({ name, count }) => (
        <Chip key={name} isOn={section === name} onClick={() => onSection(name)}>
          <span data-nolang="1">{name}</span> <small>{count}</small>
        </Chip>
      ))}
      <Chip isOn={available} onClick={() => setAvailable(!available)}>
        المتاح بس
      </Chip>
    </fieldset>
  );
}

interface ChipProps {
  isOn: boolean;
  onClick: () => void;
  children: ReactNode;
}

const Chip = ({ isOn, onClick, children }: ChipProps) => (
  <button type="button" className="tx-chip" aria-pressed={isOn} onClick={onClick}>
    {children}
  </button>
);

interface SectionSuggestionsProps {
  sections: readonly SectionCount[];
  words: readonly string[];
  onSection: (name: string) => void;
}

/** Sections that begin like the word in the search field. */
export function SectionSuggestions({ sections, words, onSection }: SectionSuggestionsProps) {
  const offered = suggestedSections(sections, words);
  if (offered.length === 0) return null;
  return (
    <fieldset className="tx-chips" aria-label="القسم؟">
      <span className="tx-soft">القسم؟</span>
      {offered.map(({ name, count }) => (
        <Chip key={name} isOn={false} onClick={() => onSection(name)}>
          <span data-nolang="1">{name}</span> <small>{count}</small>
        </Chip>
      ))}
    </fieldset>
  );
}
