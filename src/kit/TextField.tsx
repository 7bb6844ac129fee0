import { type ComponentProps, type ReactNode, useId } from "react";

import { classes } from "./classes.ts";

export interface TextFieldProps extends Omit<ComponentProps<"input">, "value" | "onChange"> {
  label: ReactNode;
  value: string;
  onChange: (text: string) => void;
  hint?: ReactNode;
  error?: ReactNode;
  /** Stands inside the field after the text: a currency, "kg". */
  unit?: ReactNode;
  /** More than one line. */
  rows?: number | undefined;
}

export function TextField(props: TextFieldProps) {
  const { label, value, onChange, hint, error, unit, rows, className, ...rest } = props;
  const id = useId();
  const note = error || hint;
  const shared = {
    // Latin names read left to right; an empty field keeps the page's direction for its placeholder.
    dir: value ? "auto" : undefined,
    // It would hide a name of the field's own.
    "aria-labelledby": rest["aria-label"] ? undefined : `${id}label`,
    "aria-describedby": note ? `${id}note` : undefined,
    "aria-invalid": error ? true : undefined,
    ...rest,
    className: classes("tx-input", className),
    value,
  };
  const input = rows ? (
    <textarea
      {...(shared as ComponentProps<"textarea">)}
      rows={rows}
      onChange={(event) => onChange(event.target.value)}
    />
  ) : (
    <input autoComplete="off" {...shared} onChange={(event) => onChange(event.target.value)} />
  );
  return (
    <label className="tx-field">
      <span id={`${id}label`}>{label}</span>
      {unit ? (
        <span className="tx-affix">
          {input}
          <span>{unit}</span>
        </span>
      ) : (
        input
      )}
      {note && <small id={`${id}note`}>{note}</small>}
    </label>
  );
}
