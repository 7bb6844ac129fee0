/*
 * Copies a text at a press and shows the outcome in place of the button's own content for two
 * seconds.
 */
import { useEffect, useState } from "react";

import { copyText } from "./copyText.ts";
import { PlainButton, type PlainButtonProps } from "./PlainButton.tsx";

interface CopyPlainButtonProps extends Omit<PlainButtonProps, "onClick"> {
  /**
   * A function is called only at the press, so the text is as fresh as can be.
   */
  text: string | (() => string);
}

const ANSWERS = { copied: "اتنسخ ✓", refused: "النسخ مش متاح هنا" };

export function CopyButton({
  text,
  children,
  variant = "secondary",
  ...rest
}: CopyPlainButtonProps) {
  const [answer, setAnswer] = useState<keyof typeof ANSWERS>();
  // The cleanup stops the old timer when the answer changes or the button goes away.
  useEffect(() => {
    const timer = answer && setTimeout(() => setAnswer(undefined), 2000);
    return () => clearTimeout(timer);
  }, [answer]);
  const copy = async (button: Element) => {
    const copied = await copyText(typeof text === "string" ? text : text(), button);
    setAnswer(copied ? "copied" : "refused");
  };
  // The handler stands after the spread props, so none of them can replace it.
  return (
    <PlainButton variant={variant} {...rest} onClick={(event) => void copy(event.currentTarget)}>
      <span aria-live="polite">{answer ? ANSWERS[answer] : children}</span>
    </PlainButton>
  );
}
