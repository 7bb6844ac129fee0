import { classes } from "./classes.ts";
import { TextField, type TextFieldProps } from "./TextField.tsx";
import { isUnclearNumber, unclearNumberText } from "./unclearNumber.ts";

interface NumberFieldProps extends TextFieldProps {
  /** For the few fields that read a typed number in their own way. */
  isUnclear?: (text: string) => boolean;
}

/** Holds the text as typed: reading it as a number is the caller's work. Of an unclear one the field warns itself. */
export function NumberField(props: NumberFieldProps) {
  const { className, error, isUnclear = isUnclearNumber, onChange, ...rest } = props;
  return (
    <TextField
      inputMode="decimal"
      dir="ltr"
      {...rest}
      // In a per cent field "14%" says nothing more than "14"; elsewhere it is no amount.
      onChange={(text) => onChange(rest.unit === "%" ? text.replace(/[%٪]/g, "") : text)}
      error={!rest.readOnly && isUnclear(rest.value) ? unclearNumberText : error}
      className={classes("is-num", className)}
    />
  );
}
