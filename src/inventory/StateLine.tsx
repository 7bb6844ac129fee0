import type { Option } from "../kit/option.ts";

interface StateLineProps<State extends string> {
  /** Whose state it is, for screen readers. */
  label: string;
  /** In the order in which they follow each other, each with its colour. */
  states: readonly StateOption<State>[];
  value: State;
  onChange: (state: State) => void;
}

export interface StateOption<State extends string> extends Pick<Option<State>, "value"> {
  tone: "g" | "b" | "o" | "r" | "p";
}

/** All states in one line: it shows where a record is, and a touch moves it. */
export function StateLine<State extends string>(props: StateLineProps<State>) {
  const { label, states, value, onChange } = props;
  return (
    <fieldset className="tx-states" aria-label={label}>
      {states.map((state) => (
        <button
          key={state.value}
          type="button"
          className={`is-${state.tone}`}
          aria-pressed={state.value === value}
          onClick={() => state.value !== value && onChange(state.value)}
        >
          {state.value}
        </button>
      ))}
    </fieldset>
  );
}
