import { dealProfit } from "../../trade/deals/dealProfit.ts";
import type { ReportData, ReportFrame } from "../reportFrame.ts";

/** The deals of the period, each with what it left in the base currency. */
export function dealFigures(frame: ReportFrame, { deals, ships, rate }: ReportData) {
  return frame.inPeriod(deals).map((deal) => {
    const { miss, ...sums } = dealProfit(deal, deals, ships, rate);
    if (miss) frame.countMissing();
    const worth = (amount: number) => frame.convert(amount, deal.cur);
    return {
      deal,
      buy: worth(sums.buy),
      sell: worth(sums.sell),
      own: worth(sums.own),
      share: worth(sums.share),
      net: worth(sums.net),
    };
  });
}
