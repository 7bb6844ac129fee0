import { useCallback, useMemo, useState } from "react";

import { SectionName } from "../../core/pickers/SectionName.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Quantity } from "../Quantity.tsx";
import { byUnit } from "../stockItems.ts";
import { WarehouseName } from "../WarehouseName.tsx";
import { ListFilters, narrowed, openFilter } from "./ListFilters.tsx";
import { StockValue } from "./StockValue.tsx";
import { allWarehouseItems, totalStock } from "./warehouseRows.ts";
import { totalValue } from "./warehouseSummary.ts";

interface AllWarehousesViewProps {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  onWarehouse: (id: string) => void;
  onClose: () => void;
}

/** Every item with what each warehouse holds of it. Only for looking. */
export function AllWarehousesView({ items, whs, onWarehouse, onClose }: AllWarehousesViewProps) {
  const [filter, setFilter] = useState(openFilter);
  const { search, showsEmpty } = filter;
  const found = useMemo(
    () => allWarehouseItems(items, whs, search, showsEmpty),
    [items, whs, search, showsEmpty],
  );
  const rows = useMemo(() => narrowed(found, filter), [found, filter]);
  const row = useCallback(
    (item: StockItem, index: number) => (
      <li key={item.id}>
        <div className="tx-row">
          <span className="tx-no">{index + 1}</span>
          <span className="tx-body">
            <b data-nolang="1">{item.name}</b>
            <small>
              {item.sec ? (
                <SectionName name={item.sec} />
              ) : (
                <span data-nolang="1">{item.unit && byUnit(item.unit)}</span>
              )}
            </small>
            {whs.length > 1 && (
              <span className="tx-tags">
                {whs
                  .map((warehouse) => ({ warehouse, stock: warehouseStock(item, warehouse.id) }))
                  .filter(({ stock }) => showsEmpty || stock !== 0)
                  .map(({ warehouse, stock }) => (
                    <button
                      key={warehouse.id}
                      type="button"
                      className="tx-chip"
                      onClick={() => onWarehouse(warehouse.id)}
                    >
                      <span>
                        <WarehouseName warehouse={warehouse} />
                        {": "}
                        <Quantity value={stock} unit="" />
                      </span>
                    </button>
                  ))}
              </span>
            )}
          </span>
          <span className="tx-sum">
            <Quantity value={totalStock(item, whs)} unit={item.unit} />
            <small>الإجمالي</small>
          </span>
        </div>
      </li>
    ),
    [whs, showsEmpty, onWarehouse],
  );
  return (
    <Group
      label="كل المخازن"
      heading="كل المخازن في مكان واحد"
      actions={
        <PlainButton variant="secondary" compact onClick={onClose}>
          رجوع للمخازن
        </PlainButton>
      }
    >
      <p>عرض بس: بيجمع أرصدة كل المخازن. مفيش حاجة اتنقلت ولا اتغيّرت في بياناتك.</p>
      <Figures
        items={[
          { label: "المخازن", value: whs.length },
          { label: "الأصناف", value: found.length },
          { label: "قيمة المخزون", value: <StockValue value={totalValue(items, whs)} /> },
        ]}
      />
      <ListFilters
        items={items}
        rows={found}
        value={filter}
        onChange={setFilter}
        searchLabel="بحث"
        placeholder="ابحث عن صنف أو قسم في كل المخازن"
      />
      {found.length === 0 && (
        <p>
          {search.trim() ? "مفيش صنف بالاسم ده في أي مخزن." : "مفيش أصناف عليها رصيد في أي مخزن."}
        </p>
      )}
      <LongList items={rows} render={row} waits />
    </Group>
  );
}
