import { useMemo } from "react";

import { stores } from "../books/books.ts";
import { useLive } from "../core/live.ts";
import type { OtherSales } from "../core/values/vocabulary.ts";

/** What was sold without an invoice: screens with figures of invoices say that it is not in them. */
export function useOtherSales(): OtherSales {
  const weighings = useLive(stores.weighings);
  const isScale = useMemo(
    () => weighings.some(({ dir, amt }) => dir === "out" && amt),
    [weighings],
  );
  const isCashier = useLive(stores.posLog).length > 0;
  if (isCashier) return isScale ? "both" : "cashier";
  return isScale ? "scale" : "";
}
