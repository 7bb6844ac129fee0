import { useEffect } from "react";

import type { StockItem } from "../../core/records/stock.ts";
import { lineFieldId, paidFieldId } from "./saleFields.ts";

/** A phone would open its keyboard over the screen: there the field is only left. */
export function focusField(field: HTMLElement | null): void {
  if (matchMedia("(pointer: fine)").matches) field?.focus();
  else if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
}

/** What is found stands below the field, where a phone's keyboard leaves little room. */
export function showAboveKeyboard(field: HTMLElement): void {
  if (matchMedia("(max-height: 480px)").matches) field.scrollIntoView({ block: "start" });
}

export function focusQuantity({ id }: StockItem): void {
  document.getElementById(lineFieldId("qty", id))?.focus();
}

/** F2 searches the next item, F4 takes the money. */
export function useCashierKeys(toSearch: () => void): void {
  useEffect(() => {
    toSearch();
    const onKey = (event: KeyboardEvent) => {
      if (event.key === "F2") toSearch();
      else if (event.key === "F4" && !event.altKey) document.getElementById(paidFieldId)?.focus();
      else return;
      event.preventDefault();
    };
    window.addEventListener("keydown", onKey);
    return () => window.removeEventListener("keydown", onKey);
  }, [toSearch]);
}
