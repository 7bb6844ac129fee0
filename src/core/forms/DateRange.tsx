import { fromTitle, toTitle } from "../language/language.ts";
import { DateField } from "./DateField.tsx";

interface DateRangeProps {
  /** 2026-03-05, "" for an open end. */
  from: string;
  to: string;
  onChange: (end: { from: string } | { to: string }) => void;
}

/** Both ends of a period, for the "tx-fields" of a filter. */
export const DateRange = ({ from, to, onChange }: DateRangeProps) => (
  <>
    <DateField
      fmt="iso"
      label={fromTitle}
      value={from}
      onChange={(day) => onChange({ from: day })}
    />
    <DateField fmt="iso" label={toTitle} value={to} onChange={(day) => onChange({ to: day })} />
  </>
);
