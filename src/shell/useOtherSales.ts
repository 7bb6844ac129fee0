import { useMemo } from "react";

import { stores } from "../books/books.ts";
import { hasTillSales } from "../books/postings/salePosting.ts";
import { useLive } from "../core/live.ts";
import type { OtherSales } from "../core/values/vocabulary.ts";

/** What was sold without an invoice: screens with figures of invoices say that it is not in them. */
export function useOtherSales(): OtherSales {
  const weighings = useLive(stores.weighings);
  const isScale = useMemo(
    () => weighings.some(({ dir, amt }) => dir === "out" && amt),
    [weighings],
  );
  const hasLog = useLive(stores.posLog).length > 0;
  const isCashier = useLive(stores.cash).some(hasTillSales) || hasLog;
  if (isCashier) return isScale ? "both" : "cashier";
  return isScale ? "scale" : "";
}
