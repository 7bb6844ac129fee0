import type { ImportRow } from "../../core/records/imports.ts";
import { round2 } from "../../core/values/numbers.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import { plainCell } from "./cellAmount.ts";

/** A first line of this kind is no movement: it says what stood before. */
export const beginsWithBalance = (text: string) =>
  /^(?:(?:ال)?رصيد|ما قبله|(?:opening|previous) balance|balance (?:b\/?[df]|brought))(?!\p{L})/u.test(
    normalizeArabicKey(plainCell(text)),
  );

/**
 * Statements often write a balance without its side: it is the one that leads to the balance after the next line. A first
 * line that is called anything else has to lead there too.
 */
export function openingRow(opening: ImportRow, next: ImportRow | undefined): ImportRow | undefined {
  const own = round2(opening.db - opening.cr);
  const stated = opening.bal ?? 0;
  const amount = own || sideOf(stated, next, beginsWithBalance(opening.t) ? stated : 0);
  if (amount === 0) return undefined;
  return { ...opening, db: Math.max(amount, 0), cr: Math.max(-amount, 0), bal: amount };
}

function sideOf(stated: number, next: ImportRow | undefined, otherwise: number): number {
  if (next?.bal === undefined) return otherwise;
  const { bal, db, cr } = next;
  const leadsTo = (balance: number) => Math.abs(balance + db - cr - bal) <= 0.5;
  const leadsToSize = (balance: number) =>
    Math.abs(Math.abs(balance + db - cr) - Math.abs(bal)) <= 0.5;
  const sides = [stated, -stated];
  return sides.find(leadsTo) ?? sides.find(leadsToSize) ?? otherwise;
}
