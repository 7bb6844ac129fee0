import { useId } from "react";

import type { ChoiceProps } from "./option.ts";

/** Up to six answers, all in sight. */
export function ChoiceRow<Value extends string>({
  label,
  value,
  onChange,
  options,
}: ChoiceProps<Value>) {
  const name = useId();
  return (
    <fieldset className="tx-choice">
      <legend>{label}</legend>
      <div className="tx-opts">
        {options.map((option) => (
          <label key={option.value} className="tx-opt">
            <input
              type="radio"
              name={name}
              value={option.value}
              checked={option.value === value}
              onChange={() => onChange(option.value)}
            />
            {option.label}
          </label>
        ))}
      </div>
    </fieldset>
  );
}
