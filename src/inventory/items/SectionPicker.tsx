import { useMemo, useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { namedSection, type SectionChoice } from "./sectionChoice.ts";
import { findSections, sectionCounts, sectionLetter } from "./sectionNames.ts";

interface SectionPickerProps {
  items: readonly StockItem[];
  /** All sections, in alphabetical order. */
  names: readonly string[];
  value: SectionChoice | undefined;
  onChange: (choice: SectionChoice) => void;
}

/** The sections with how many items each holds. */
export function SectionPicker({ items, names, value, onChange }: SectionPickerProps) {
  const [search, setSearch] = useState("");
  const [letter, setLetter] = useState("");
  const counts = sectionCounts(items);
  const letters = useMemo(() => [...new Set(names.map(sectionLetter))].filter(Boolean), [names]);
  const found = useMemo(
    () => findSections(names, counts, search, letter),
    [names, counts, search, letter],
  );
  const withoutSection = counts.get("") ?? 0;
  const button = (choice: SectionChoice, name: string, count: number) => (
    <li key={choice}>
      <button
        type="button"
        aria-pressed={choice === (value ?? "all")}
        onClick={() => onChange(choice)}
      >
        <b>{name}</b>
        <small>{count > 0 ? `${count} صنف` : "فاضي"}</small>
      </button>
    </li>
  );
  return (
    <Group
      label="الأقسام"
      heading
      className="tx-sections"
      actions={<span className="tx-soft">{names.length}</span>}
    >
      <SearchBox
        label="بحث في الأقسام"
        placeholder="ابحث عن قسم... اكتب أي جزء من الاسم"
        value={search}
        onChange={setSearch}
      />
      <div className="tx-narrow">
        <Chips
          label="القفز بالحرف الأول"
          value={letter}
          onChange={(next) => setLetter(next === letter ? "" : next)}
          options={[
            { value: "", label: "الكل" },
            ...letters.map((each) => ({ value: each, label: <span data-nolang="1">{each}</span> })),
          ]}
        />
      </div>
      <ul>
        {button("all", "كل الأصناف", items.length)}
        {found.map(({ name, count }) => button(namedSection(name), name, count))}
        {withoutSection > 0 && button("none", "بدون قسم", withoutSection)}
      </ul>
    </Group>
  );
}
