import { type ReactNode, useMemo, useState } from "react";

import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { LabelledValue } from "../../core/values/vocabulary.ts";
import { Chips } from "../../kit/Chips.tsx";
import { WarehouseName } from "../WarehouseName.tsx";
import { activeFilters, type ItemListFilter, statusCounts, unitsOf } from "./itemList.ts";

interface ItemFiltersProps {
  /** The items of the section, before search and filters. */
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  value: ItemListFilter;
  onChange: (filter: ItemListFilter) => void;
  /** How many items search and filters leave. */
  found: number;
  isSearching: boolean;
  /** Also empties the search. */
  onClear: () => void;
}

const statuses: readonly LabelledValue<ItemListFilter["st"]>[] = [
  { value: "all", label: "الكل" },
  { value: "ok", label: "متاح" },
  { value: "low", label: "تحت الحد الأدنى" },
  { value: "out", label: "خلص" },
];
const orders: readonly LabelledValue<ItemListFilter["o"]>[] = [
  { value: "n", label: "بالاسم" },
  { value: "hi", label: "الأكثر رصيدا" },
  { value: "lo", label: "الأقل رصيدا" },
  { value: "new", label: "الأحدث حركة" },
];

export function ItemFilters(props: ItemFiltersProps) {
  const { items, whs, value, onChange, found, isSearching, onClear } = props;
  const [isOpen, setIsOpen] = useState(false);
  const counts = useMemo(() => statusCounts(items, value.w), [items, value.w]);
  const units = useMemo(() => unitsOf(items), [items]);
  const active = activeFilters(value);
  const set = (fields: Partial<ItemListFilter>) => onChange({ ...value, ...fields });
  return (
    <div className="tx-filters">
      <div className="tx-head">
        <output className="tx-soft">{`${found} من ${items.length} صنف`}</output>
        {(active > 0 || isSearching) && (
          <button type="button" className="tx-link" onClick={onClear}>
            مسح الترشيحات
          </button>
        )}
        <button
          type="button"
          className="tx-textbtn"
          aria-expanded={isOpen}
          onClick={() => setIsOpen(!isOpen)}
        >
          {"الترشيحات "}
          {active > 0 && <small className="tx-tag">{active}</small>}
          {isOpen ? " ▴" : " ▾"}
        </button>
      </div>
      {isOpen && (
        <>
          <Filter label="الحالة">
            <Chips
              label="الحالة"
              value={value.st}
              onChange={(st) => set({ st })}
              options={statuses.map((status) => ({ ...status, count: counts[status.value] }))}
            />
          </Filter>
          {units.length > 1 && (
            <Filter label="الوحدة">
              <Chips
                label="الوحدة"
                value={value.u}
                onChange={(u) => set({ u })}
                options={[
                  { value: "", label: "الكل" },
                  ...units.map((unit) => ({
                    value: unit,
                    label: <span data-nolang="1">{unit}</span>,
                  })),
                ]}
              />
            </Filter>
          )}
          {whs.length > 1 && (
            <Filter label="المخزن">
              <Chips
                label="المخزن"
                value={value.w}
                onChange={(w) => set({ w })}
                options={[
                  { value: "", label: "كل المخازن" },
                  ...whs.map((warehouse) => ({
                    value: warehouse.id,
                    label: <WarehouseName warehouse={warehouse} />,
                  })),
                ]}
              />
            </Filter>
          )}
          <Filter label="الترتيب">
            <Chips label="الترتيب" value={value.o} onChange={(o) => set({ o })} options={orders} />
          </Filter>
        </>
      )}
    </div>
  );
}

const Filter = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className="tx-filter">
    <small aria-hidden="true">{label}</small>
    {children}
  </div>
);
