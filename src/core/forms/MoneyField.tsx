import { isUnpayable, round2, typedAmount } from "../values/numbers.ts";
import { StoredNumberField } from "./StoredNumberField.tsx";

interface MoneyFieldProps {
  label: string;
  /** The stored amount, never below 0. */
  value: number;
  onCommit: (value: number) => void;
}

/** An amount that is stored by itself, and not at every key. */
export const MoneyField = ({ label, value, onCommit }: MoneyFieldProps) => (
  <StoredNumberField
    label={label}
    value={value ? String(value) : ""}
    isUnclear={isUnpayable}
    onCommit={(text) => {
      const amount = round2(typedAmount(text));
      if (amount !== value) onCommit(amount);
    }}
    onKeyDown={(event) => {
      if (event.key === "Enter") event.currentTarget.blur();
    }}
  />
);
