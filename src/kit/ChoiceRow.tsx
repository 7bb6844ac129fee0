import { useId } from "react";

import type { ChoiceProps, Option } from "./option.ts";

interface ChoiceRowProps<Value extends string> extends ChoiceProps<Value> {
  /** What screen readers say, where it is not the label. */
  spokenLabel?: string;
  /** The answer that is chosen already was pressed again. */
  onRepeat?: (() => void) | undefined;
}

/** Up to six answers, all in sight. */
export function ChoiceRow<Value extends string>({
  label,
  spokenLabel,
  value,
  onChange,
  onRepeat,
  options,
}: ChoiceRowProps<Value>) {
  const name = useId();
  const isShort = ({ label: text }: Option) => typeof text === "string" && text.length < 12;
  const areThreeShort = options.length === 3 && options.every(isShort);
  return (
    <fieldset className="tx-choice" aria-label={spokenLabel}>
      <legend>{label}</legend>
      <div className={areThreeShort ? "tx-opts is-three" : "tx-opts"}>
        {options.map((option) => (
          <label key={option.value} className="tx-opt">
            <input
              type="radio"
              name={name}
              value={option.value}
              checked={option.value === value}
              onChange={() => onChange(option.value)}
              onClick={() => option.value === value && onRepeat?.()}
            />
            {option.label}
          </label>
        ))}
      </div>
    </fieldset>
  );
}
