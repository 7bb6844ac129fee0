import type { CashBox } from "../../core/records/cash.ts";
import type { RateRecord } from "../../core/records/money.ts";
import type { Books } from "../storeList.ts";
import { accountGoneText, type Posting, refuse } from "./posting.ts";

export interface BoxesEvent {
  /** Gives the same list when the box it wants to change is gone. */
  change: (boxes: CashBox[]) => CashBox[];
  log: string;
}

/** What the treasury's own screens do to the boxes: no account and no stock has a part in it. */
export function changeBoxes({ cash }: Books, { change, log }: BoxesEvent): Posting {
  const next = change(cash);
  return next === cash ? refuse(accountGoneText) : { ok: true, changes: { cash: next }, log };
}

/** The newest rate is the one in force. */
export const addRate = ({ rates }: Books, record: RateRecord): Posting => ({
  ok: true,
  changes: { rates: [...rates, record].slice(-keptRates) },
});

const keptRates = 400;
