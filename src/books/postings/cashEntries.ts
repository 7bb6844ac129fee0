import type { CashBox, CashEntry } from "../../core/records/cash.ts";

/** The box that an event of this currency goes through, or the sentence why it can't. */
export function cashBoxFor(
  boxes: readonly CashBox[],
  boxId: string,
  cur: string,
): CashBox | string {
  const box = boxes.find(({ id }) => id === boxId);
  if (!box) return "الخزينة دي مش موجودة. يمكن تكون اتمسحت.";
  return box.cur === cur ? box : "الخزينة دي بعملة تانية.";
}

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
