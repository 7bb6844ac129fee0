import type { ChoiceProps } from "./option.ts";

/** A state that moves forward: where it is, and a touch for the next. */
export function Track<Value extends string>({
  label,
  value,
  onChange,
  options,
}: ChoiceProps<Value>) {
  const at = options.findIndex((option) => option.value === value);
  return (
    <fieldset className="tx-track" aria-label={label}>
      {options.map((option, index) => (
        <button
          key={option.value}
          type="button"
          className={index < at ? "is-done" : undefined}
          aria-pressed={index === at}
          onClick={() => onChange(option.value)}
        >
          {option.label}
        </button>
      ))}
    </fieldset>
  );
}
