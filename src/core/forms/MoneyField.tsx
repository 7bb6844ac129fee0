import { hasLetters } from "../../kit/letters.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { parseAmount, round2 } from "../values/numbers.ts";
import { useStoredLater } from "./useStoredLater.ts";

interface MoneyFieldProps {
  label: string;
  /** The stored amount, never below 0. */
  value: number;
  onCommit: (value: number) => void;
}

/** An amount that is stored by itself, and not at every key. Letters store nothing. */
export function MoneyField({ label, value, onCommit }: MoneyFieldProps) {
  const { typed, change, leave } = useStoredLater((text) => {
    const amount = round2(Math.max(0, parseAmount(text)));
    if (!hasLetters(text) && amount !== value) onCommit(amount);
  });
  return (
    <NumberField
      label={label}
      value={typed ?? (value ? String(value) : "")}
      onChange={change}
      onBlur={leave}
      onKeyDown={(event) => {
        if (event.key === "Enter") event.currentTarget.blur();
      }}
    />
  );
}
