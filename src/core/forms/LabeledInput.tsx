import { type ReactNode, useState } from "react";

interface LabeledInputProps {
  label: ReactNode;
  value: string;
  onChange: (text: string) => void;
  type?: string | undefined;
  /** The browser's autocomplete hint. */
  auto?: string | undefined;
}

/** A plain field for names, passwords and codes. */
export function LabeledInput(props: LabeledInputProps) {
  const { label, value, onChange, type = "text", auto = "off" } = props;
  const [id] = useState(() => `lf${Math.random().toString(36).slice(2, 8).padEnd(6, "0")}`);
  return (
    <label className="tx-field" htmlFor={id}>
      <span>{label}</span>
      <input
        className="tx-input"
        id={id}
        type={type}
        dir="auto"
        autoComplete={auto}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
    </label>
  );
}
