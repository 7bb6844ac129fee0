import { useState } from "react";

import type { Tell } from "../../core/messages.ts";
import { mainWarehouse, type Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { Chips } from "../../kit/Chips.tsx";
import type { ChangeItems } from "../stockItems.ts";
import { PurchaseSuggestions } from "./PurchaseSuggestions.tsx";
import { stockCounts } from "./stockCounts.ts";
import { StockTake } from "./StockTake.tsx";

export interface StockTakePanelProps {
  items: readonly StockItem[];
  /** The main warehouse comes first. */
  whs: readonly Warehouse[];
  onCount: ChangeItems;
  onMsg: Tell;
}

const modes = [
  { value: "tk", label: "جرد مخزن" },
  { value: "bp", label: "اقتراح شراء" },
] as const;

/** What lies on the shelves beside what the books say, and what to buy before it runs out. */
export function StockTakePanel({ items, whs, onCount, onMsg }: StockTakePanelProps) {
  const [mode, setMode] = useState<(typeof modes)[number]["value"]>("tk");
  const [warehouseId, setWarehouseId] = useState(() => stockCounts.place(whs));
  const [search, setSearch] = useState("");
  const [days, setDays] = useState({ period: "30", cover: "30" });
  const warehouse = whs.find(({ id }) => id === warehouseId) ?? whs[0] ?? mainWarehouse;
  return (
    <>
      <Chips label="جرد واقتراح شراء" value={mode} onChange={setMode} options={modes} />
      {mode === "tk" ? (
        <StockTake
          items={items}
          whs={whs}
          warehouse={warehouse}
          onWarehouse={setWarehouseId}
          search={search}
          onSearch={setSearch}
          onCount={onCount}
          onMsg={onMsg}
        />
      ) : (
        <PurchaseSuggestions items={items} days={days} onDays={setDays} onMsg={onMsg} />
      )}
    </>
  );
}
