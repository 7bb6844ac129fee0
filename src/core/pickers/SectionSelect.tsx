import { useMemo, useState } from "react";

import { SearchBox } from "../forms/SearchBox.tsx";
import { searchedText } from "../language/language.ts";
import type { ItemSection } from "../records/catalogue.ts";
import { arabicCollator, normalizeForSearch } from "../values/textKeys.ts";
import { Suggestion } from "./Suggestion.tsx";

interface SectionSelectProps {
  /** Id of the chosen section, "" for none. */
  value: string;
  onChange: (sectionId: string) => void;
  pool: readonly ItemSection[];
}

const mostFound = 12;

export function SectionSelect({ value, onChange, pool }: SectionSelectProps) {
  const [search, setSearch] = useState("");
  const sections = useMemo(
    () => [...pool].sort((a, b) => arabicCollator.compare(a.name, b.name)),
    [pool],
  );
  const wanted = normalizeForSearch(search);
  const chosen = sections.find(({ id }) => id === value);

  function choose(id: string) {
    onChange(id);
    setSearch("");
  }

  return (
    <div className="tx-stack">
      <SearchBox
        label="بحث في الأقسام"
        placeholder="ابحث عن قسم بالاسم"
        value={search}
        onChange={setSearch}
      />
      {search.trim() ? (
        <FoundSections
          sections={sections
            .filter(({ name }) => normalizeForSearch(searchedText(name)).includes(wanted))
            .slice(0, mostFound)}
          value={value}
          onChoose={choose}
        />
      ) : (
        <>
          <select
            className="tx-input"
            aria-label="القسم"
            value={chosen ? value : ""}
            onChange={(event) => onChange(event.target.value)}
          >
            <option value="">اختر القسم…</option>
            {sections.map((section) => (
              <option key={section.id} value={section.id}>
                {sectionLabel(section)}
              </option>
            ))}
          </select>
          {chosen && (
            <p className="tx-soft">
              القسم المختار: <b>{chosen.name}</b>
            </p>
          )}
        </>
      )}
    </div>
  );
}

interface FoundSectionsProps {
  sections: ItemSection[];
  value: string;
  onChoose: (sectionId: string) => void;
}

function FoundSections({ sections, value, onChoose }: FoundSectionsProps) {
  if (sections.length === 0) return <p className="tx-soft">مفيش قسم بالاسم ده.</p>;
  return (
    <div className="tx-suggest">
      <ul>
        {sections.map((section) => (
          <Suggestion
            key={section.id}
            section={section.name}
            name={sectionLabel(section)}
            selected={section.id === value}
            onClick={() => onChoose(section.id)}
          />
        ))}
      </ul>
    </div>
  );
}

const sectionLabel = ({ name, items, drug }: ItemSection) =>
  drug ? name : `${name} (${items.length})`;
