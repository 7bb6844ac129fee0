import { useSyncExternalStore } from "react";

import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import type { LongColumn } from "../../kit/LongTable.tsx";
import { byUnit } from "../stockItems.ts";
import { isOver, stockCounts } from "./stockCounts.ts";
import { countDifference, isOutdated, isUnreadable } from "./stockTake.ts";

export const outdatedText = "الرصيد اتصلّح بعد العد، عدّه تاني";

/** Each cell follows its own item's count alone. */
export const countColumns = (warehouseId: string): LongColumn<StockItem>[] => [
  {
    title: "الصنف",
    kind: "text",
    width: "minmax(0, 2fr)",
    cell: ({ name, unit }) => (
      <>
        <b data-nolang="1">{name}</b>{" "}
        {unit && (
          <small className="tx-soft" data-nolang="1">
            {byUnit(unit)}
          </small>
        )}
      </>
    ),
  },
  {
    title: "الرصيد",
    kind: "sum",
    className: "is-book",
    width: "minmax(0, 1fr)",
    cell: (item) => <BookStock item={item} warehouseId={warehouseId} />,
  },
  {
    title: "العد الفعلي",
    kind: "field",
    width: "128px",
    cell: (item) => <CountField item={item} warehouseId={warehouseId} />,
  },
  {
    title: "الفرق",
    kind: "sum",
    className: "is-diff",
    width: "minmax(0, 1fr)",
    cell: (item) => <Difference item={item} warehouseId={warehouseId} />,
  },
];

interface CountProps {
  item: StockItem;
  warehouseId: string;
}

function useCount({ item, warehouseId }: CountProps) {
  const read = () => stockCounts.of(warehouseId)[item.id];
  const typed = useSyncExternalStore(stockCounts.subscribe, read);
  const count = typed && !isOver(typed, item) ? typed : undefined;
  return {
    count,
    text: count?.text ?? "",
    diff: count && countDifference(count),
    isOld: count !== undefined && isOutdated(count, item, warehouseId),
    isUnread: count !== undefined && isUnreadable(count),
  };
}

/** Once it is counted, the stock against which it was counted. */
function BookStock({ item, warehouseId }: CountProps) {
  const { count, diff, isOld } = useCount({ item, warehouseId });
  const stock = diff === undefined || isOld ? warehouseStock(item, warehouseId) : count!.sys;
  return <bdi className="tx-n">{formatQuantity(stock)}</bdi>;
}

function CountField({ item, warehouseId }: CountProps) {
  const { text, isUnread } = useCount({ item, warehouseId });
  return (
    <input
      className="tx-input is-num"
      inputMode="decimal"
      autoComplete="off"
      placeholder="-"
      aria-label={`عد ${item.name}`}
      aria-invalid={isUnread || undefined}
      value={text}
      // Unlike `onChange`, also for the same number typed anew: it is a new count.
      onInput={({ currentTarget: { value } }) =>
        stockCounts.type(warehouseId, item.id, {
          text: value,
          sys: warehouseStock(item, warehouseId),
          at: Date.now(),
        })
      }
    />
  );
}

function Difference({ item, warehouseId }: CountProps) {
  const { diff, isOld, isUnread } = useCount({ item, warehouseId });
  if (isUnread) return <span className="tx-is-out">مش رقم</span>;
  if (diff === undefined) return null;
  if (isOld) return <small className="tx-is-wait">{outdatedText}</small>;
  if (diff === 0) return <span className="tx-is-in">مظبوط</span>;
  return (
    <bdi className={diff < 0 ? "tx-n tx-is-out" : "tx-n"}>
      {(diff > 0 ? "+" : "") + formatQuantity(diff)}
    </bdi>
  );
}
