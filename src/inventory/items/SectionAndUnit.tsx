import { SectionName } from "../../core/pickers/SectionName.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { byUnit } from "../stockItems.ts";

/** The small line under an item's name. */
export const SectionAndUnit = ({ item: { sec, unit } }: { item: StockItem }) =>
  (sec || unit) && (
    <small className="tx-ts">
      {sec && <SectionName name={sec} />}
      {sec && unit && " · "}
      {unit && <span data-nolang="1">{byUnit(unit)}</span>}
    </small>
  );
