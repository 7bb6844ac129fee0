import { classes } from "./classes.ts";
import { TextField, type TextFieldProps } from "./TextField.tsx";

/** Holds the text as typed: reading it as a number is the caller's work. */
export function NumberField({ className, ...rest }: TextFieldProps) {
  return (
    <TextField inputMode="decimal" dir="ltr" {...rest} className={classes("is-num", className)} />
  );
}
