import type { Warehouse } from "../core/records/settings.ts";
import { isOwnWarehouse } from "../core/values/stock.ts";

export const WarehouseName = ({ warehouse }: { warehouse: Warehouse }) => (
  <span data-nolang={isOwnWarehouse(warehouse) ? "1" : undefined}>{warehouse.name}</span>
);
