/*
 * Lets a styled button stand in for the browser's file field: a press clicks the hidden input,
 * whose choice goes to the caller as an array.
 */
import { useRef } from "react";

import { PlainButton, type PlainButtonProps } from "./PlainButton.tsx";

interface FilePlainButtonProps extends Omit<PlainButtonProps, "onClick"> {
  accept: string;
  multiple?: boolean | undefined;
  /**
   * Called only with at least one file.
   */
  onFiles: (files: File[]) => void;
  /** Opens the phone's camera at once. */
  capture?: "environment" | "user" | undefined;
}

export function FileButton({
  accept,
  multiple,
  onFiles,
  capture,
  variant = "secondary",
  ...rest
}: FilePlainButtonProps) {
  const input = useRef<HTMLInputElement>(null);
  return (
    <>
      <PlainButton variant={variant} {...rest} onClick={() => input.current?.click()} />
      <input
        ref={input}
        type="file"
        hidden
        accept={accept}
        multiple={multiple}
        capture={capture}
        onChange={({ target }) => {
          // Copied into an array first, because clearing the value below also empties the input's
          // own list.
          const files = [...(target.files ?? [])];
          target.value = ""; // so that the same file can be chosen again
          if (files.length > 0) onFiles(files);
        }}
      />
    </>
  );
}
