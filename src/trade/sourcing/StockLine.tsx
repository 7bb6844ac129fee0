import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { itemStock } from "../../core/values/stock.ts";

/** What is there, and the level under which the item counts as short. */
export function StockLine({ label, item }: { label: string; item: StockItem }) {
  const { unit, min } = item;
  return (
    <>
      <span>{label}</span> <bdi>{formatQuantity(itemStock(item))}</bdi>{" "}
      <span data-nolang="1">{unit}</span>
      {min ? (
        <>
          {" · "}
          <span>الحد الأدنى</span> <bdi>{formatQuantity(min)}</bdi>
        </>
      ) : null}
    </>
  );
}
