import { memo, useCallback, useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { SectionName } from "../../core/pickers/SectionName.tsx";
import { mainWarehouse, type Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { stockStatus } from "../items/itemList.ts";
import { QuickTransferForm } from "../moves/QuickTransferForm.tsx";
import { Quantity } from "../Quantity.tsx";
import { byUnit } from "../stockItems.ts";
import { ListFilters, narrowed, openFilter } from "./ListFilters.tsx";
import { StockValue } from "./StockValue.tsx";
import { byQuantity, warehouseItems } from "./warehouseRows.ts";
import type { WarehousesPanelProps } from "./WarehousesPanel.tsx";
import { isWarehouseInUse, warehouseSummary } from "./warehouseSummary.ts";

interface WarehouseViewProps extends Omit<WarehousesPanelProps, "branches"> {
  warehouse: Warehouse;
  onClose: () => void;
}

/** What lies in one warehouse, and the way from there to another. */
export function WarehouseView(props: WarehouseViewProps) {
  const { warehouse, items, whs, onChange, onWhs, onOpen, onClose } = props;
  const { id, name } = warehouse;
  const [filter, setFilter] = useState(openFilter);
  const [order, setOrder] = useState<"a" | "q">("a");
  const [movingId, setMovingId] = useState("");
  const { search, showsEmpty } = filter;
  const found = useMemo(
    () => warehouseItems(items, id, search, showsEmpty),
    [items, id, search, showsEmpty],
  );
  const rows = useMemo(() => {
    const inside = narrowed(found, filter);
    return order === "q" ? byQuantity(inside, id) : inside;
  }, [found, filter, order, id]);
  const { count, value } = warehouseSummary(items, id);

  const canMove = whs.length > 1;
  const row = useCallback(
    (item: StockItem, index: number) => (
      <WarehouseRow
        key={item.id}
        item={item}
        number={index + 1}
        quantity={warehouseStock(item, id)}
        onOpen={onOpen}
        onMove={canMove ? setMovingId : undefined}
      >
        {item.id === movingId && (
          <QuickTransferForm
            item={item}
            from={id}
            {...{ whs, onChange }}
            onClose={() => setMovingId("")}
          />
        )}
      </WarehouseRow>
    ),
    [id, onOpen, canMove, movingId, whs, onChange],
  );
  const remove = () => {
    if (onWhs((list) => list.filter((other) => other.id !== id))) onClose();
  };
  return (
    <Group
      label="المخزن"
      heading={name}
      actions={
        <>
          {id !== mainWarehouse.id && !isWarehouseInUse(items, id) && (
            <Button variant="danger" compact onClick={remove}>
              حذف المخزن
            </Button>
          )}
          <Button variant="secondary" compact onClick={onClose}>
            رجوع للمخازن
          </Button>
        </>
      }
    >
      <Figures
        columns={2}
        items={[
          { label: "الأصناف", value: count },
          { label: "قيمة المخزون", value: <StockValue value={value} /> },
        ]}
      />
      <ListFilters
        items={items}
        rows={found}
        value={filter}
        onChange={setFilter}
        searchLabel="بحث"
        placeholder="ابحث عن صنف في المخزن"
      >
        <Segments
          label="الترتيب"
          value={order}
          onChange={setOrder}
          options={[
            { value: "a", label: "أبجدي" },
            { value: "q", label: "الأكثر رصيداً" },
          ]}
        />
      </ListFilters>
      {found.length === 0 && (
        <p>
          {search.trim()
            ? "مفيش صنف بالاسم ده في المخزن."
            : "المخزن فاضي. انقل له بضاعة من مخزن تاني أو سجل فاتورة شراء."}
        </p>
      )}
      <LongList items={rows} render={row} waits />
    </Group>
  );
}

interface WarehouseRowProps {
  item: StockItem;
  number: number;
  quantity: number;
  onOpen: (itemId: string) => void;
  onMove: ((itemId: string) => void) | undefined;
  children: React.ReactNode;
}

const WarehouseRow = memo(function WarehouseRow(props: WarehouseRowProps) {
  const { item, number, quantity, onOpen, onMove, children } = props;
  const { id, name, sec, unit } = item;
  const status = stockStatus(item, quantity);
  return (
    <li>
      <div className="tx-row-pair">
        <button type="button" className="tx-row" onClick={() => onOpen(id)}>
          <span className="tx-no">{number}</span>
          <span className="tx-body">
            <b data-nolang="1">{name}</b>
            <small>
              {sec ? (
                <SectionName name={sec} />
              ) : (
                <span data-nolang="1">{unit && byUnit(unit)}</span>
              )}
              {status !== "ok" && (
                <span className="tx-tags">
                  <Tag tone={status === "low" ? "wait" : "out"}>
                    {status === "low" ? "تحت الحد الأدنى" : "خلص"}
                  </Tag>
                </span>
              )}
            </small>
          </span>
          <span className="tx-sum">
            <Quantity value={quantity} unit={unit} />
          </span>
        </button>
        {onMove && quantity > 0 && (
          <button type="button" className="tx-link" onClick={() => onMove(id)}>
            نقل لمخزن تاني
          </button>
        )}
      </div>
      {children}
    </li>
  );
});
