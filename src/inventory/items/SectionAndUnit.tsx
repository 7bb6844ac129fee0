import type { StockItem } from "../../core/records/stock.ts";
import { byUnit } from "../stockItems.ts";
import { isOwnSection } from "./sectionNames.ts";

/** The small line under an item's name. */
export const SectionAndUnit = ({ item: { sec, unit } }: { item: StockItem }) =>
  (sec || unit) && (
    <small className="tx-ts">
      {sec && <span data-nolang={isOwnSection(sec) ? "1" : undefined}>{sec}</span>}
      {sec && unit && " · "}
      {unit && <span>{byUnit(unit)}</span>}
    </small>
  );
