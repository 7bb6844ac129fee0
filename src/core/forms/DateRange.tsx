import { isEnglishUi } from "../language/language.ts";
import { DateField } from "./DateField.tsx";

interface DateRangeProps {
  /** 2026-03-05, "" for an open end. */
  from: string;
  to: string;
  onChange: (end: { from: string } | { to: string }) => void;
}

// The phrases know "من" as the "of" in "page 1 of 3".
const [fromLabel, toLabel] = isEnglishUi ? ["From", "To"] : ["من", "إلى"];

/** Both ends of a period, for the "tx-fields" of a filter. */
export const DateRange = ({ from, to, onChange }: DateRangeProps) => (
  <>
    <DateField
      fmt="iso"
      label={fromLabel}
      value={from}
      onChange={(day) => onChange({ from: day })}
    />
    <DateField fmt="iso" label={toLabel} value={to} onChange={(day) => onChange({ to: day })} />
  </>
);
