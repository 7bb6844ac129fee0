import { memo, useDeferredValue, useMemo, useState } from "react";

import { shownMovements, startFilter } from "../../core/movements/movementFilter.ts";
import { MovementFilters } from "../../core/movements/MovementFilters.tsx";
import { MovementSheet } from "../../core/movements/MovementSheet.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { todayShort } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { isOwnWarehouse } from "../../core/values/stock.ts";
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

  const day = todayShort();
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
        <MovementTable movements={shown} />
      </MovementSheet>
    </>
  );
}

const MovementTable = memo(({ movements }: { movements: readonly ItemMovement[] }) => (
  <table className="tx-table" aria-label="الحركات">
    <thead>
      <tr>
        <th scope="col" className="is-sum">
          التاريخ
        </th>
        <th scope="col">الصنف</th>
        <th scope="col">البيان</th>
        <th scope="col" className="is-sum">
          داخل
        </th>
        <th scope="col" className="is-sum">
          خارج
        </th>
      </tr>
    </thead>
    <tbody>
      {movements.map(({ item, move: { d, t, qi, qo }, index }) => (
        <tr key={`${item.id} ${index}`}>
          <td className="is-sum is-date" data-l="التاريخ">
            <bdi className="tx-n">{d}</bdi>
          </td>
          <td className="is-text">
            <b data-nolang="1">{item.name}</b>
          </td>
          <td className="is-rest is-name">
            <span data-nolang="1">{t}</span>
          </td>
          <td className="is-sum is-key" data-l="داخل">
            {qi > 0 && <bdi className="tx-n">{formatMoney(qi)}</bdi>}
          </td>
          <td className={qi > 0 ? "is-sum" : "is-sum is-key"} data-l="خارج">
            {qo > 0 && <bdi className="tx-n">{formatMoney(qo)}</bdi>}
          </td>
        </tr>
      ))}
    </tbody>
  </table>
));
