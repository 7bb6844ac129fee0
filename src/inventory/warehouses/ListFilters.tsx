import { type ReactNode, useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import { SectionName } from "../../core/pickers/SectionName.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { arabicCollator } from "../../core/values/textKeys.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Switch } from "../../kit/Switch.tsx";
import { chosenName, inSection, namedSection, type SectionChoice } from "../items/sectionChoice.ts";
import { sectionCounts } from "../items/sectionNames.ts";
import { itemLetter, lettersOf } from "./warehouseRows.ts";

/** What narrows the list of a warehouse, or of all. */
export interface ListFilter {
  search: string;
  section: SectionChoice;
  /** First letter, "" for all. */
  letter: string;
  showsEmpty: boolean;
}

export const openFilter: ListFilter = { search: "", section: "all", letter: "", showsEmpty: false };

export const narrowed = (
  rows: readonly StockItem[],
  { section, letter }: ListFilter,
): readonly StockItem[] => {
  if (section === "all" && !letter) return rows;
  const isInside = inSection(section);
  return rows.filter((item) => isInside(item) && (!letter || itemLetter(item) === letter));
};

interface ListFiltersProps {
  items: readonly StockItem[];
  /** What the search found: its letters are offered once there are many. */
  rows: readonly StockItem[];
  value: ListFilter;
  onChange: (filter: ListFilter) => void;
  searchLabel: string;
  placeholder: string;
  /** Further choices under the search. */
  children?: ReactNode;
}

const lettersFrom = 12;

export function ListFilters(props: ListFiltersProps) {
  const { items, rows, value, onChange, searchLabel, placeholder, children } = props;
  const set = (fields: Partial<ListFilter>) => onChange({ ...value, ...fields });
  return (
    <>
      <SectionFilter
        items={items}
        value={value.section}
        onChange={(section) => set({ section, letter: "" })}
      />
      <SearchBox
        label={searchLabel}
        placeholder={placeholder}
        value={value.search}
        onChange={(search) => set({ search })}
        hasVoice
      />
      {children}
      {rows.length > lettersFrom && (
        <Chips
          label="القفز بالحرف الأول"
          value={value.letter}
          onChange={(letter) => set({ letter })}
          options={[
            { value: "", label: "الكل" },
            ...lettersOf(rows).map((letter) => ({
              value: letter,
              label: <span data-nolang="">{letter}</span>,
            })),
          ]}
        />
      )}
      <Switch
        label="إظهار الأصناف اللي رصيدها صفر"
        checked={value.showsEmpty}
        onChange={(showsEmpty) => set({ showsEmpty })}
      />
    </>
  );
}

interface SectionFilterProps {
  items: readonly StockItem[];
  value: SectionChoice;
  onChange: (choice: SectionChoice) => void;
}

function SectionFilter({ items, value, onChange }: SectionFilterProps) {
  const [isOpen, setIsOpen] = useState(false);
  const counts = [...sectionCounts(items)].filter(([name]) => name !== "");
  if (counts.length === 0) return null;
  const withoutSection = sectionCounts(items).get("") ?? 0;
  counts.sort(([a, many], [b, more]) => more - many || arabicCollator.compare(a, b));
  const options: { value: SectionChoice; label: ReactNode; count?: number }[] = [
    { value: "all", label: "كل الأقسام" },
    ...counts.map(([name, count]) => ({
      value: namedSection(name),
      label: <SectionName name={name} />,
      count,
    })),
  ];
  if (withoutSection > 0) options.push({ value: "none", label: "بدون قسم", count: withoutSection });
  const chosen = chosenName(value);
  return (
    <div className="tx-stack">
      <button
        type="button"
        className="tx-pick tx-textbtn"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        <span className="tx-soft">القسم</span>{" "}
        <b>
          {chosen ? <SectionName name={chosen} /> : value === "none" ? "بدون قسم" : "كل الأقسام"}
        </b>{" "}
        {isOpen ? "▴" : "▾"}
      </button>
      {isOpen && (
        <Chips
          label="القسم"
          value={value}
          onChange={(choice) => {
            onChange(choice);
            setIsOpen(false);
          }}
          options={options}
        />
      )}
    </div>
  );
}
