import type { CashBox, CashEntry } from "../../core/records/cash.ts";

/** An unknown box leaves the list as it is. */
export const addCashEntry = (boxes: CashBox[], boxId: string, entry: CashEntry): CashBox[] =>
  changeBoxes(boxes, (box) => (box.id === boxId ? { ...box, e: [...box.e, entry] } : box));

/** Takes entries out of whichever box holds them. */
export const removeCashEntries = (boxes: CashBox[], ids: readonly string[]): CashBox[] =>
  changeBoxes(boxes, (box) => {
    const e = box.e.filter(({ id }) => !ids.includes(id));
    return e.length < box.e.length ? { ...box, e } : box;
  });

function changeBoxes(boxes: CashBox[], change: (box: CashBox) => CashBox): CashBox[] {
  const next = boxes.map(change);
  return next.some((box, i) => box !== boxes[i]) ? next : boxes;
}
