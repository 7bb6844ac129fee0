import { useEffect, useMemo, useRef, useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { Group } from "../../kit/Group.tsx";
import { ItemFilters } from "./ItemFilters.tsx";
import { baseItems, filterItems, noFilter } from "./itemList.ts";
import { ItemTable } from "./ItemTable.tsx";
import { chosenName, type SectionChoice } from "./sectionChoice.ts";

interface ItemListProps {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  section: SectionChoice;
  /** Clears the chosen section; absent while none is chosen. */
  onBack?: ((choice: undefined) => void) | undefined;
  onOpen: (itemId: string) => void;
}

/** The items of a section: search, filters and order. */
export function ItemList({ items, whs, section, onBack, onOpen }: ItemListProps) {
  const [search, setSearch] = useState("");
  const [filter, setFilter] = useState(noFilter);
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => field.current?.focus({ preventScroll: true }), [section]);

  const base = useMemo(() => baseItems(items, section), [items, section]);
  const found = useMemo(() => filterItems(base, search, filter), [base, search, filter]);
  return (
    <Group
      label="الأصناف"
      heading={sectionTitle(section)}
      className="tx-section-items"
      actions={
        onBack && (
          <button type="button" className="tx-back tx-narrow" onClick={() => onBack(undefined)}>
            <Glyph n="back" /> الأقسام
          </button>
        )
      }
    >
      <SearchBox
        ref={field}
        label="بحث في الأصناف"
        placeholder="ابحث في الأصناف... بالاسم أو الباركود"
        value={search}
        onChange={setSearch}
      />
      <ItemFilters
        items={base}
        whs={whs}
        value={filter}
        onChange={setFilter}
        isSearching={search !== ""}
        onClear={() => {
          setFilter(noFilter);
          setSearch("");
        }}
      />
      <output className="tx-ts">{`${found.length} من ${base.length} صنف`}</output>
      {found.length > 0 ? (
        <ItemTable items={found} warehouseId={filter.w} onOpen={onOpen} />
      ) : (
        <p>مفيش أصناف بالترشيحات دي.</p>
      )}
    </Group>
  );
}

const sectionTitle = (choice: SectionChoice) =>
  chosenName(choice) || (choice === "none" ? "بدون قسم" : "كل الأصناف");
