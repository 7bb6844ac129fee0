/**
 * The other line of a transfer: what leaves one place ("-o") and reaches another ("-i") shares the rest of its id.
 * Undefined for all other lines, and for transfers between boxes from before they had such ids.
 */
export function otherSideOf(lineId: string): string | undefined {
  const [, stem, side] = /^(.+)-([io])$/.exec(lineId) ?? [];
  return stem && `${stem}-${side === "i" ? "o" : "i"}`;
}

/** Stands before the deletion of both lines. */
export const transferDeletionText = (from: string, to: string) =>
  `النقل هيتمسح من المكانين: من ${from} إلى ${to}.`;
