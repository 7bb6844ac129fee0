import type { RateRecord } from "../../core/records/money.ts";
import type { Books } from "../storeList.ts";
import type { Posting } from "./posting.ts";

/** The newest rate is the one in force. */
export const addRate = ({ rates }: Books, record: RateRecord): Posting => ({
  ok: true,
  changes: { rates: [...rates, record].slice(-keptRates) },
});

const keptRates = 400;
