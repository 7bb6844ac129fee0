import type { Deal } from "../../core/records/trade.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";

type Lines = Pick<Deal, "lines">;

export const dealBuyTotal = ({ lines }: Lines) => round2(sumBy(lines, ({ qty, buy }) => qty * buy));

export const dealSellTotal = ({ lines }: Lines) =>
  round2(sumBy(lines, ({ qty, sell }) => qty * sell));

/** Not rounded. */
export const dealQtyTotal = ({ lines }: Lines) => sumBy(lines, ({ qty }) => qty);
