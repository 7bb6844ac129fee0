import { Children, type MouseEvent, type ReactNode, useLayoutEffect, useRef } from "react";

import { PlainButton, type PlainButtonProps } from "../../kit/PlainButton.tsx";
import { confirmDeletePin } from "../access/deletePin.ts";
import { hasRight } from "../access/rights.ts";
import { asksDeletePin, needsDeleteRight } from "./deleteLabels.ts";

interface ButtonProps extends PlainButtonProps {
  /** What it does to the books, where its label alone doesn't tell. */
  needs?: "edit" | "delete" | undefined;
}

/** A button that edits or deletes is hidden without the right; one that deletes asks for the PIN first. */
export function Button({ needs, ...props }: ButtonProps) {
  const { onClick, children } = props;
  const newestClick = useRef(onClick);
  useLayoutEffect(() => {
    newestClick.current = onClick;
    return () => {
      newestClick.current = undefined;
    };
  }, [onClick]);

  const label = directText(children);
  if ((needs || needsDeleteRight(label)) && !hasRight("del")) return null;
  const asksPin = needs === "delete" || asksDeletePin(label);
  if (!onClick || !asksPin) return <PlainButton {...props} />;

  const clickAfterPin = async (event: MouseEvent<HTMLButtonElement>) => {
    // While the PIN was typed the books may have changed: the handler of the click would write the old ones back.
    if (await confirmDeletePin()) newestClick.current?.(event);
  };
  return <PlainButton {...props} onClick={(event) => void clickAfterPin(event)} />;
}

const directText = (children: ReactNode) =>
  Children.toArray(children)
    .filter((child) => typeof child === "string" || typeof child === "number")
    .join("");
