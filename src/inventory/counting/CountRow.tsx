import { useSyncExternalStore } from "react";

import type { StockItem } from "../../core/records/stock.ts";
import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import { stockCounts } from "./stockCounts.ts";
import { countDifference } from "./stockTake.ts";

interface CountRowProps {
  item: StockItem;
  warehouseId: string;
}

/** Follows its own count alone. */
export function CountRow({ item, warehouseId }: CountRowProps) {
  const { id, name, unit } = item;
  const count = useSyncExternalStore(stockCounts.subscribe, () => stockCounts.of(warehouseId)[id]);
  const text = count?.text ?? "";
  const diff = count && countDifference(count);
  const isUnreadable = text.trim() !== "" && diff === undefined;
  const stock = warehouseStock(item, warehouseId);
  return (
    <tr>
      <td className="is-text">
        <b data-nolang="1">{name}</b>{" "}
        {unit && (
          <small className="tx-soft">
            {"بال"}
            <span data-nolang="1">{unit}</span>
          </small>
        )}
      </td>
      <td className="is-sum is-book" data-l="الرصيد">
        <bdi className="tx-n">{formatSigned(diff === undefined ? stock : count!.sys)}</bdi>
      </td>
      <td className="is-field">
        <input
          className="tx-input is-num"
          inputMode="decimal"
          autoComplete="off"
          placeholder="-"
          aria-label={`عد ${name}`}
          aria-invalid={isUnreadable || undefined}
          value={text}
          onChange={({ target }) =>
            stockCounts.type(warehouseId, id, { text: target.value, sys: stock })
          }
        />
      </td>
      <td className="is-sum is-diff">
        {isUnreadable && <span className="tx-is-out">مش رقم</span>}
        {diff === 0 && <span className="tx-is-in">مظبوط</span>}
        {diff !== undefined && diff !== 0 && (
          <bdi className={diff < 0 ? "tx-n tx-is-out" : "tx-n"}>
            {(diff > 0 ? "+" : "-") + formatMoney(diff)}
          </bdi>
        )}
      </td>
    </tr>
  );
}
