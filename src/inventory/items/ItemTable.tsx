import { useCallback } from "react";

import type { StockItem } from "../../core/records/stock.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { LongTable } from "../../kit/LongTable.tsx";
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
  const row = useCallback(
    (item: StockItem, index: number) => (
      <ItemRow
        key={item.id}
        item={item}
        number={index + 1}
        quantity={quantityIn(item, warehouseId)}
        onOpen={onOpen}
      />
    ),
    [warehouseId, onOpen],
  );
  return (
    <LongTable
      label="الأصناف"
      className="is-stock"
      columns="44px minmax(0, 2.4fr) minmax(0, 1.3fr) minmax(0, 1fr) 92px"
      head={
        <>
          <th scope="col">#</th>
          <th scope="col">الصنف</th>
          <th scope="col" className="is-sum">
            الرصيد
          </th>
          <th scope="col" className="is-sum">
            سعر البيع
          </th>
          <th scope="col">الحالة</th>
        </>
      }
      items={items}
      row={row}
    />
  );
}

interface ItemRowProps extends Pick<ItemTableProps, "onOpen"> {
  item: StockItem;
  number: number;
  quantity: number;
}

function ItemRow({ item, number, quantity, onOpen }: ItemRowProps) {
  const status = stockStatus(item, quantity);
  const { tone, label } = tags[status];
  return (
    <tr className="is-open">
      <td className="is-no tx-soft">{number}</td>
      <td className="is-text">
        <button type="button" className="tx-textbtn" onClick={() => onOpen(item.id)}>
          <span data-nolang="1">{item.name}</span>
        </button>
        <SectionAndUnit item={item} />
      </td>
      <td className="is-sum is-key" data-l="الرصيد">
        <Quantity value={quantity} unit={item.unit} />
      </td>
      <td className="is-sum is-bal" data-l="سعر البيع">
        <bdi className="tx-n">{item.sp ? formatMoney(item.sp) : "-"}</bdi>
      </td>
      <td className={`is-state is-${status}`}>
        <Tag tone={tone}>{label}</Tag>
      </td>
    </tr>
  );
}
