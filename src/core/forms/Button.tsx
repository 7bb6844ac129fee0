import { Children, type MouseEvent, type ReactNode, useLayoutEffect, useRef } from "react";

import { type ButtonProps, Button as KitButton } from "../../kit/Button.tsx";
import { confirmDeletePin } from "../access/deletePin.ts";
import { hasRight } from "../access/rights.ts";
import { asksDeletePin, needsDeleteRight } from "./deleteLabels.ts";

/** The kit's button. One whose label means deleting is hidden without the right, and asks for the PIN. */
export function Button(props: ButtonProps) {
  const { onClick, children } = props;
  const newestClick = useRef(onClick);
  useLayoutEffect(() => {
    newestClick.current = onClick;
    return () => {
      newestClick.current = undefined;
    };
  }, [onClick]);

  const label = directText(children);
  if (needsDeleteRight(label) && !hasRight("del")) return null;
  if (!onClick || !asksDeletePin(label)) return <KitButton {...props} />;

  const clickAfterPin = async (event: MouseEvent<HTMLButtonElement>) => {
    // While the PIN was typed the books may have changed: the handler of the click would write the old ones back.
    if (await confirmDeletePin()) newestClick.current?.(event);
  };
  return <KitButton {...props} onClick={(event) => void clickAfterPin(event)} />;
}

const directText = (children: ReactNode) =>
  Children.toArray(children)
    .filter((child) => typeof child === "string" || typeof child === "number")
    .join("");
