import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { Party } from "../../core/records/party.ts";
import type { Deal, Shipment } from "../../core/records/trade.ts";
import { SelectField } from "../../kit/SelectField.tsx";

type Places = Pick<Deal, "cust" | "sup" | "ship">;

interface DealPlacesProps {
  value: Places;
  onChange: (places: Partial<Places>) => void;
  customers: readonly Party[];
  suppliers: readonly Party[];
  ships: readonly Shipment[];
}

/** Who buys, who sells, and in what it travels. */
export function DealPlaces({ value, onChange, customers, suppliers, ships }: DealPlacesProps) {
  return (
    <>
      <PartyPicker
        label="العميل"
        parties={customers}
        value={value.cust}
        onChange={(cust) => onChange({ cust })}
        noneLabel="بدون"
      />
      <PartyPicker
        label="المورد"
        parties={suppliers}
        value={value.sup}
        onChange={(sup) => onChange({ sup })}
        noneLabel="بدون"
      />
      <SelectField
        label="الشحنة / الحاوية"
        value={ships.some(({ id }) => id === value.ship) ? value.ship : ""}
        onChange={(ship) => onChange({ ship })}
        options={[
          { value: "", label: "بدون" },
          ...ships.map(({ id, no }) => ({ value: id, label: no, isName: true })),
        ]}
      />
    </>
  );
}
