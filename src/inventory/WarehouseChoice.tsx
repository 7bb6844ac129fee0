import type { Warehouse } from "../core/records/settings.ts";
import { isOwnWarehouse } from "../core/values/stock.ts";
import { ChoiceRow } from "../kit/ChoiceRow.tsx";
import { SelectField } from "../kit/SelectField.tsx";
import { WarehouseName } from "./WarehouseName.tsx";

interface WarehouseChoiceProps {
  label: string;
  warehouses: readonly Warehouse[];
  /** Warehouse id. */
  value: string;
  onChange: (id: string) => void;
}

/** One of the warehouses: all in sight while they are few. */
export function WarehouseChoice({ label, warehouses, value, onChange }: WarehouseChoiceProps) {
  if (warehouses.length > 6) {
    const options = warehouses.map((warehouse) => ({
      value: warehouse.id,
      label: warehouse.name,
      isName: isOwnWarehouse(warehouse),
    }));
    return <SelectField label={label} value={value} onChange={onChange} options={options} />;
  }
  const options = warehouses.map((warehouse) => ({
    value: warehouse.id,
    label: <WarehouseName warehouse={warehouse} />,
  }));
  return <ChoiceRow label={label} value={value} onChange={onChange} options={options} />;
}
