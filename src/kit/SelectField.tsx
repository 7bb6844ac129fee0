import { type ComponentProps, useId } from "react";

import { classes } from "./classes.ts";
import type { ChoiceProps, Option } from "./option.ts";

interface SelectOption<Value extends string> extends Option<Value> {
  /** The user's own name for something: it stays as it is in every language. */
  isName?: boolean | undefined;
}

interface SelectFieldProps<Value extends string>
  extends
    ChoiceProps<Value, SelectOption<Value>>,
    Omit<ComponentProps<"select">, "value" | "onChange"> {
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
          <option
            key={option.value}
            value={option.value}
            data-nolang={option.isName ? "1" : undefined}
          >
            {option.label}
          </option>
        ))}
      </select>
    </label>
  );
}
