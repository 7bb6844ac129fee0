import { useMemo, useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { SectionName } from "../../core/pickers/SectionName.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { Chips } from "../../kit/Chips.tsx";
import { namedSection, type SectionChoice } from "./sectionChoice.ts";
import { findSections, sectionCounts, sectionLetter } from "./sectionNames.ts";

interface SectionPickerProps {
  items: readonly StockItem[];
  /** All sections, in alphabetical order. */
  names: readonly string[];
  value: SectionChoice;
  onChange: (choice: SectionChoice) => void;
}

/** The sections that hold items, then those that wait for some. */
export function SectionPicker({ items, names, value, onChange }: SectionPickerProps) {
  const counts = sectionCounts(items);
  const sections = useMemo(() => findSections(names, counts, "", ""), [names, counts]);
  const withoutSection = counts.get("") ?? 0;
  const held = sections.filter(({ name, count }) => count > 0 || namedSection(name) === value);
  const ready = sections.filter(({ count }) => count === 0).map(({ name }) => name);
  return (
    <div className="tx-own-sections">
      <h2>الأقسام</h2>
      <Chips
        label="الأقسام"
        value={value}
        onChange={onChange}
        options={[
          { value: "all", label: "كل الأصناف", count: items.length },
          ...held.map(({ name, count }) => ({
            value: namedSection(name),
            label: <SectionName name={name} />,
            count,
          })),
          ...(withoutSection > 0
            ? [{ value: "none" as const, label: "بدون قسم", count: withoutSection }]
            : []),
        ]}
      />
      {ready.length > 0 && <ReadySections names={ready} onChange={onChange} />}
    </div>
  );
}

/** Names that the catalogue brings along: no goods of the shop lie there yet. */
function ReadySections({ names, onChange }: Pick<SectionPickerProps, "names" | "onChange">) {
  const [isOpen, setIsOpen] = useState(false);
  const [search, setSearch] = useState("");
  const [letter, setLetter] = useState("");
  const letters = useMemo(() => [...new Set(names.map(sectionLetter))].filter(Boolean), [names]);
  const found = findSections(names, new Map(), search, letter);
  return (
    <details
      className="tx-group tx-unfold"
      open={isOpen}
      onToggle={({ currentTarget }) => setIsOpen(currentTarget.open)}
    >
      <summary>
        <b>أقسام جاهزة</b>
        <span className="tx-soft">{`(${names.length})`}</span>
        <Glyph n="dn" s={20} />
      </summary>
      {isOpen && (
        <div className="tx-ready">
          <SearchBox
            label="بحث في الأقسام"
            placeholder="ابحث عن قسم... اكتب أي جزء من الاسم"
            value={search}
            onChange={setSearch}
          />
          <Chips
            label="القفز بالحرف الأول"
            value={letter}
            onChange={(next) => setLetter(next === letter ? "" : next)}
            options={[
              { value: "", label: "الكل" },
              ...letters.map((each) => ({
                value: each,
                label: <span data-nolang="1">{each}</span>,
              })),
            ]}
          />
          <div>
            {found.map(({ name }) => (
              <button
                key={name}
                type="button"
                className="tx-chip"
                onClick={() => {
                  onChange(namedSection(name));
                  scrollTo({ top: 0 });
                }}
              >
                {name}
              </button>
            ))}
          </div>
        </div>
      )}
    </details>
  );
}
