import type { StockItem } from "../../core/records/stock.ts";

/** The small line under an item's name. */
export const SectionAndUnit = ({ item: { sec, unit } }: { item: StockItem }) =>
  (sec || unit) && (
    <small className="tx-ts">
      {sec && <span>{sec}</span>}
      {sec && unit && " · "}
      {unit && <span>{`بال${unit}`}</span>}
    </small>
  );
