import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import type { Books } from "../storeList.ts";
import { binned, changeBinned } from "./binned.ts";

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

/** Takes entries out of whichever box holds them, also out of one in the recycle bin, for it may come back. */
export function removeCashEntries({ cash, bin }: Books, ids: readonly string[]): Partial<Books> {
  const without = (box: CashBox): CashBox => {
    const e = box.e.filter(({ id }) => !ids.includes(id));
    return e.length < box.e.length ? { ...box, e } : box;
  };
  const inBoxes = changeBinned(bin, "cash", (row) => {
    const b = without(row.b);
    return b === row.b ? row : { b };
  });
  return {
    cash: changeBoxes(cash, without),
    bin: changeBinned(inBoxes, "cashe", (row) => (ids.includes(row.e.id) ? undefined : row)),
  };
}

/** In a box, in one that lies in the recycle bin, or there by itself. */
export const findCashEntry = ({ cash, bin }: Books, id: string): CashEntry | undefined =>
  [...cash, ...binned(bin, "cash").map(({ b }) => b)].flatMap(
    ({ e }) => findRecord(e, id) ?? [],
  )[0] ?? binned(bin, "cashe").find(({ e }) => e.id === id)?.e;

function changeBoxes(boxes: CashBox[], change: (box: CashBox) => CashBox): CashBox[] {
  const next = boxes.map(change);
  return next.some((box, i) => box !== boxes[i]) ? next : boxes;
}
