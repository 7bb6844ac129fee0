import { useSyncExternalStore } from "react";

import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import type { LongColumn } from "../../kit/LongTable.tsx";
import { lastChange } from "../items/itemList.ts";
import { byUnit } from "../stockItems.ts";
import { stateNow, stockCounts } from "./stockCounts.ts";
import { countDifference } from "./stockTake.ts";

export const outdatedText = "الرصيد اتغيّر بعد العد، عدّه تاني";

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
  const count = useSyncExternalStore(stockCounts.subscribe, read);
  return { count, state: stateNow(count, item, warehouseId) };
}

/** Once it is counted, the stock against which it was counted. */
function BookStock({ item, warehouseId }: CountProps) {
  const { count, state } = useCount({ item, warehouseId });
  const stock = state === "holds" ? count!.sys : warehouseStock(item, warehouseId);
  return <bdi className="tx-n">{formatQuantity(stock)}</bdi>;
}

function CountField({ item, warehouseId }: CountProps) {
  const { count, state } = useCount({ item, warehouseId });
  return (
    <input
      className="tx-input is-num"
      inputMode="decimal"
      autoComplete="off"
      placeholder="-"
      aria-label={`عد ${item.name}`}
      aria-invalid={state === "unclear" || undefined}
      value={state === "blank" ? "" : count!.text}
      // Unlike `onChange`, also for the same number typed anew: it is a new count.
      onInput={({ currentTarget: { value } }) =>
        stockCounts.type(warehouseId, item.id, {
          text: value,
          sys: warehouseStock(item, warehouseId),
          // A clock may have been ahead: what was sold by it is off the stock already.
          at: Math.max(Date.now(), lastChange(item)),
        })
      }
    />
  );
}

function Difference({ item, warehouseId }: CountProps) {
  const { count, state } = useCount({ item, warehouseId });
  if (state === "blank") return null;
  if (state === "unclear") return <span className="tx-is-out">مش رقم</span>;
  if (state === "outdated") return <small className="tx-is-wait">{outdatedText}</small>;
  const diff = countDifference(count!)!;
  if (diff === 0) return <span className="tx-is-in">مظبوط</span>;
  return (
    <bdi className={diff < 0 ? "tx-n tx-is-out" : "tx-n"}>
      {(diff > 0 ? "+" : "") + formatQuantity(diff)}
    </bdi>
  );
}
