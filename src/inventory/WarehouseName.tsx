import { inTransitWarehouse, mainWarehouse, type Warehouse } from "../core/records/settings.ts";

/** The program's own warehouses are translated, the user's are not. */
export const WarehouseName = ({ warehouse: { id, name } }: { warehouse: Warehouse }) => (
  <span data-nolang={id === mainWarehouse.id || id === inTransitWarehouse.id ? undefined : "1"}>
    {name}
  </span>
);
