import type { ReactNode } from "react";

/** One answer of a choice. */
export interface Option<Value extends string = string> {
  value: Value;
  label: ReactNode;
}

export interface ChoiceProps<Value extends string, Answer = Option<Value>> {
  label: string;
  value: Value;
  onChange: (value: Value) => void;
  options: readonly Answer[];
}
