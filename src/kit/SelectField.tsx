import { type ComponentProps, useId } from "react";

import { classes } from "./classes.ts";
import type { ChoiceProps } from "./option.ts";

interface SelectFieldProps<Value extends string>
  extends ChoiceProps<Value>, Omit<ComponentProps<"select">, "value" | "onChange"> {
  label: string;
}

export function SelectField<Value extends string>(props: SelectFieldProps<Value>) {
  const { label, value, onChange, options, className, ...rest } = props;
  const id = useId();
  return (
    <label className="tx-field">
      <span id={id}>{label}</span>
      <select
        aria-labelledby={id}
        {...rest}
        className={classes("tx-input", className)}
        value={value}
        onChange={(event) => onChange(event.target.value as Value)}
      >
        {options.map((option) => (
          <option key={option.value} value={option.value}>
            {option.label}
          </option>
        ))}
      </select>
    </label>
  );
}
