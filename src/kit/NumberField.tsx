import { classes } from "./classes.ts";
import { hasLetters, lettersText } from "./letters.ts";
import { TextField, type TextFieldProps } from "./TextField.tsx";

/** Holds the text as typed: reading it as a number is the caller's work. Of letters in it the field warns itself. */
export function NumberField({ className, error, ...rest }: TextFieldProps) {
  return (
    <TextField
      inputMode="decimal"
      dir="ltr"
      {...rest}
      error={hasLetters(rest.value) ? lettersText : error}
      className={classes("is-num", className)}
    />
  );
}
