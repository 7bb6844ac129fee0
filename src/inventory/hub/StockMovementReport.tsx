import { useDeferredValue, useMemo, useState } from "react";

import { TypedText } from "../../core/forms/TypedText.tsx";
import { shownMovements, startFilter } from "../../core/movements/movementFilter.ts";
import { MovementFilters } from "../../core/movements/MovementFilters.tsx";
import { MovementSheet } from "../../core/movements/MovementSheet.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { isOwnWarehouse } from "../../core/values/stock.ts";
import { type ShownDate, useShownDate, useToday } from "../../core/values/useToday.ts";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";
import { type ItemMovement, reportMovements, searchMovements } from "./stockMovements.ts";

interface StockMovementReportProps {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
}

/** Every movement of every item, by warehouse, direction, period and text; prints as one sheet. */
export function StockMovementReport({ items, whs }: StockMovementReportProps) {
  const [filter, setFilter] = useState(startFilter);
  const [search, setSearch] = useState("");
  const searched = useDeferredValue(search);

  const day = useToday();
  const movements = useMemo(
    () => reportMovements(items, filter, new Date()),
    // Also after midnight: the day is part of the question.
    // oxlint-disable-next-line react/exhaustive-deps
    [items, filter, day],
  );
  // One more than is shown tells that there are others.
  const found = useMemo(
    () => searchMovements(movements, searched, shownMovements + 1),
    [movements, searched],
  );
  const shown = useMemo(() => found.slice(0, shownMovements), [found]);
  const dateOf = useShownDate();
  const columns = useMemo(() => movementColumns(dateOf), [dateOf]);
  return (
    <>
      <MovementFilters
        title="بحث وفلترة حركات المخزون"
        filter={filter}
        onFilter={setFilter}
        placeLabel="المخزن"
        places={[
          { value: "", label: "كل المخازن" },
          ...whs.map((warehouse) => ({
            value: warehouse.id,
            label: warehouse.name,
            isName: isOwnWarehouse(warehouse),
          })),
        ]}
        search={search}
        onSearch={setSearch}
        searchHint="ابحث باسم الصنف أو البيان"
        printTitle={`حركة المخزون ${day}`}
      />
      <MovementSheet label="تقرير حركة المخزون" count={found.length}>
        <LongTable label="الحركات" columns={columns} items={shown} keyOf={keyOf} />
      </MovementSheet>
    </>
  );
}

const keyOf = ({ item, index }: ItemMovement) => `${item.id} ${index}`;
const quantity = (amount: number) => amount > 0 && formatQuantity(amount);

const movementColumns = (dateOf: ShownDate): LongColumn<ItemMovement>[] => [
  { title: "التاريخ", kind: "date", cell: ({ move }) => dateOf(move) },
  {
    title: "الصنف",
    kind: "text",
    cell: ({ item }) => (
      <b data-nolang="1">
        <bdi>{item.name}</bdi>
      </b>
    ),
  },
  {
    title: "البيان",
    kind: "field",
    className: "is-rest is-name",
    cell: ({ move }) => (
      <bdi>
        <TypedText text={move.t} />
      </bdi>
    ),
  },
  { title: "داخل", kind: "key", cell: ({ move }) => quantity(move.qi) },
  { title: "خارج", kind: "key", cell: ({ move }) => quantity(move.qo) },
];
