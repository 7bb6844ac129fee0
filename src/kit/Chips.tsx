/*
 * Draws a row of buttons of which the one matching the current value is marked as pressed. It
 * keeps no state: a press only reports the option's value, and the mark moves once the caller
 * passes that value back.
 */
import type { ChoiceProps, Option } from "./option.ts";

interface Chip<Value extends string> extends Option<Value> {
  /**
   * A count of 0 is still shown; only undefined leaves it out.
   */
  count?: number | undefined;
  /** The count is an alarm. */
  bad?: boolean | undefined;
}

/** Filters in a line that scrolls under the thumb. */
export function Chips<Value extends string>({
  label,
  value,
  onChange,
  options,
}: ChoiceProps<Value, Chip<Value>>) {
  return (
    <fieldset className="tx-chips" aria-label={label}>
      {options.map((option) => (
        <button
          key={option.value}
          type="button"
          className="tx-chip"
          aria-pressed={option.value === value}
          onClick={() => onChange(option.value)}
        >
          {option.label}
          {option.count !== undefined && (
            <small className={option.bad ? "tx-is-out" : undefined}>{option.count}</small>
          )}
        </button>
      ))}
    </fieldset>
  );
}
