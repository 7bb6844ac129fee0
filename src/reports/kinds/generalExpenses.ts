import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import type { ReportFrame } from "../reportFrame.ts";

/** Money out of the boxes under a category of expenses, in the period. */
export function generalExpenses(
  { today, isIn }: ReportFrame,
  boxes: readonly CashBox[],
): { box: CashBox; entry: CashEntry; category: string }[] {
  return boxes.flatMap((box) => {
    const days = ledgerDays(box, today);
    return box.e.flatMap((entry, i) =>
      entry.cat && entry.out > 0 && isIn(days[i]) ? [{ box, entry, category: entry.cat }] : [],
    );
  });
}
