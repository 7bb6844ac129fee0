import { useCallback, useMemo } from "react";

import type { StockItem } from "../../core/records/stock.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { Quantity } from "../Quantity.tsx";
import { quantityIn, stockStatus } from "./itemList.ts";
import { SectionAndUnit } from "./SectionAndUnit.tsx";

interface ItemTableProps {
  items: readonly StockItem[];
  /** Whose stock is told; "" for all together. */
  warehouseId: string;
  onOpen: (itemId: string) => void;
}

const tags = {
  out: { tone: "out", label: "خلص" },
  low: { tone: "wait", label: "تحت الحد" },
  ok: { tone: "in", label: "متاح" },
} as const;

export function ItemTable({ items, warehouseId, onOpen }: ItemTableProps) {
  const columns = useMemo(() => itemColumns(warehouseId), [warehouseId]);
  const open = useCallback(({ id }: StockItem) => onOpen(id), [onOpen]);
  return (
    <LongTable
      label="الأصناف"
      className="is-stock"
      columns={columns}
      items={items}
      keyOf={itemId}
      onOpen={open}
    />
  );
}

const itemId = ({ id }: StockItem) => id;

const itemColumns = (warehouseId: string): LongColumn<StockItem>[] => [
  { title: "#", kind: "no", width: "44px", cell: (_, index) => index + 1 },
  {
    title: "الصنف",
    kind: "text",
    width: "minmax(0, 2.4fr)",
    cell: ({ name }) => <span data-nolang="1">{name}</span>,
    note: (item) => <SectionAndUnit item={item} />,
  },
  {
    title: "الرصيد",
    kind: "key",
    width: "minmax(0, 1.3fr)",
    cell: (item) => <Quantity value={quantityIn(item, warehouseId)} unit={item.unit} />,
  },
  {
    title: "سعر البيع",
    kind: "bal",
    width: "minmax(0, 1fr)",
    cell: ({ sp }) => (sp ? formatMoney(sp) : "-"),
  },
  {
    title: "الحالة",
    kind: "state",
    width: "92px",
    cell: (item) => <Status status={stockStatus(item, quantityIn(item, warehouseId))} />,
  },
];

const Status = ({ status }: { status: keyof typeof tags }) => (
  <span className={`is-${status}`}>
    <Tag tone={tags[status].tone}>{tags[status].label}</Tag>
  </span>
);
