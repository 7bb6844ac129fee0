import { formatQuantity } from "../core/values/numbers.ts";
import { Sum } from "../kit/Sum.tsx";
import { shortWord } from "./stockItems.ts";

interface QuantityProps {
  value: number;
  /** The user's word; may be empty. */
  unit: string;
}

/** How much there is of an item; what is missing stands in red, with its word. */
export const Quantity = ({ value, unit }: QuantityProps) => (
  <span className={value < 0 ? "tx-is-out" : undefined}>
    <Sum
      value={formatQuantity(Math.abs(value))}
      unit={(unit || value < 0) && <QuantityUnit value={value} unit={unit} />}
    />
  </span>
);

export const QuantityUnit = ({ value, unit }: QuantityProps) => (
  <>
    <span data-nolang="1">{unit}</span>
    {value < 0 && (
      <>
        {" "}
        <span>{shortWord}</span>
      </>
    )}
  </>
);
