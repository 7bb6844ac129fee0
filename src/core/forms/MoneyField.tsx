import { NumberField } from "../../kit/NumberField.tsx";
import { round2 } from "../values/numbers.ts";
import { notPlainText, readPlainAmount } from "../values/plainAmount.ts";
import { useStoredLater } from "./useStoredLater.ts";

interface MoneyFieldProps {
  label: string;
  /** The stored amount, never below 0. */
  value: number;
  onCommit: (value: number) => void;
}

/** An amount that is stored by itself, and not at every key. What is no plain number stores nothing. */
export function MoneyField({ label, value, onCommit }: MoneyFieldProps) {
  const { typed, change, leave } = useStoredLater((text) => {
    const amount = readPlainAmount(text);
    if (amount !== undefined && round2(amount) !== value) onCommit(round2(amount));
  });
  return (
    <NumberField
      label={label}
      value={typed ?? (value ? String(value) : "")}
      error={typed !== undefined && readPlainAmount(typed) === undefined && notPlainText}
      onChange={change}
      onBlur={leave}
      onKeyDown={(event) => {
        if (event.key === "Enter") event.currentTarget.blur();
      }}
    />
  );
}
