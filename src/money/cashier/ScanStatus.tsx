import type { StockItem } from "../../core/records/stock.ts";
import { itemsWithCode } from "./itemSearch.ts";

interface ScanStatusProps {
  code: string;
  items: readonly StockItem[];
  asksWeight: boolean;
}

/** What became of the last code that the camera read. */
export function ScanStatus({ code, items, asksWeight }: ScanStatusProps) {
  const [item, second] = itemsWithCode(items, code);
  if (!item)
    return (
      <>
        باركود غير مسجل: <bdi className="tx-n">{code}</bdi>
      </>
    );
  if (second)
    return (
      <>
        باركود على أكتر من صنف: <bdi className="tx-n">{code}</bdi>
      </>
    );
  return (
    <>
      {"✓ "}
      <span data-nolang="1">{item.name}</span>
      {asksWeight && item.wt && " (اكتب الوزن أو الكمية)"}
    </>
  );
}
