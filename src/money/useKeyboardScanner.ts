import { useEffect, useRef } from "react";

import type { StockItem } from "../core/records/stock.ts";
import { listenToScanner } from "../core/scanner/keyboardScanner.ts";
import { normalizeDigits } from "../core/values/dates.ts";
import { itemsWithCode } from "./cashier/itemSearch.ts";

/** Shorter codes that no item carries may be a quickly typed amount. */
const surelyCode = /^[\x21-\x7e]{8,}$/;

/** A scanner that types needs no focus in a search field. */
export function useKeyboardScanner(
  items: readonly StockItem[],
  onScan: (code: string) => void,
): void {
  const newest = useRef({ items, onScan });
  useEffect(() => {
    newest.current = { items, onScan };
  });
  useEffect(() => {
    // An Arabic keyboard may turn the scanner's digits.
    return listenToScanner(
      (code) => newest.current.onScan(normalizeDigits(code)),
      (code) =>
        itemsWithCode(newest.current.items, code).length > 0 ||
        surelyCode.test(normalizeDigits(code)),
    );
  }, []);
}
