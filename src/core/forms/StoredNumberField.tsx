import { type ComponentProps, useRef } from "react";

import { NumberField } from "../../kit/NumberField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { useStoredLater } from "./useStoredLater.ts";

interface StoredNumberFieldProps extends Omit<
  ComponentProps<typeof NumberField>,
  "onChange" | "onBlur"
> {
  onCommit: (text: string) => void;
}

/**
 * A number that is stored by itself, and not at every key. While its text is unclear the number from before the typing
 * holds, and the text stays in sight until it is mended.
 */
export function StoredNumberField(props: StoredNumberFieldProps) {
  const { value, onCommit, isUnclear = isUnclearNumber, ...rest } = props;
  const before = useRef(value);
  const { typed, change, leave } = useStoredLater((text) => {
    const clear = isUnclear(text) ? before.current : text;
    if (clear !== value) onCommit(clear);
  });
  return (
    <NumberField
      {...rest}
      isUnclear={isUnclear}
      value={typed ?? value}
      onChange={(text) => {
        if (typed === undefined) before.current = value;
        change(text);
      }}
      onBlur={() => leave({ keepsText: typed !== undefined && isUnclear(typed) })}
    />
  );
}
