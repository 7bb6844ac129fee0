import { TextField, type TextFieldProps } from "../../kit/TextField.tsx";
import { useStoredLater } from "./useStoredLater.ts";

interface StoredTextFieldProps extends Omit<TextFieldProps, "onChange" | "onBlur"> {
  value: string;
  onCommit: (text: string) => void;
}

/** A text that is stored by itself, and not at every key. */
export function StoredTextField({ value, onCommit, ...rest }: StoredTextFieldProps) {
  const { typed, change, leave } = useStoredLater((text) => {
    if (text !== value) onCommit(text);
  });
  return <TextField {...rest} value={typed ?? value} onChange={change} onBlur={() => leave()} />;
}
