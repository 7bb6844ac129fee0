import { useDeferredValue, useMemo, useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { Group } from "../../kit/Group.tsx";
import { ItemFilters } from "./ItemFilters.tsx";
import { baseItems, filterItems, noFilter } from "./itemList.ts";
import { ItemTable } from "./ItemTable.tsx";
import type { SectionChoice } from "./sectionChoice.ts";

interface ItemListProps {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  section: SectionChoice;
  onOpen: (itemId: string) => void;
}

/** The items of a section: search, filters and order. */
export function ItemList({ items, whs, section, onOpen }: ItemListProps) {
  const [filter, setFilter] = useState(noFilter);
  const [search, setSearch] = useState("");
  const base = useMemo(() => baseItems(items, section), [items, section]);
  // The letter stands in its field before the list is drawn anew.
  const searched = useDeferredValue(search);
  const found = useMemo(() => filterItems(base, searched, filter), [base, searched, filter]);
  return (
    <Group label="" aria-label="الأصناف">
      <SearchBox
        label="بحث في الأصناف"
        placeholder="ابحث في الأصناف... بالاسم أو الباركود"
        value={search}
        onChange={setSearch}
        hasVoice
      />
      <ItemFilters
        items={base}
        whs={whs}
        value={filter}
        onChange={setFilter}
        found={found.length}
        isSearching={search !== ""}
        onClear={() => {
          setFilter(noFilter);
          setSearch("");
        }}
      />
      {found.length > 0 ? (
        <ItemTable items={found} warehouseId={filter.w} onOpen={onOpen} />
      ) : (
        <p>مفيش أصناف بالترشيحات دي.</p>
      )}
    </Group>
  );
}
