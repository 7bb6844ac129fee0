import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { postDealToParty, postDealToStock } from "../../books/postings/dealPosting.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import type { Change } from "../../core/records/change.ts";
import type { Deal } from "../../core/records/trade.ts";
import { latestRateRow } from "../../core/values/currencies.ts";
import { DealsScreen } from "../../trade/deals/DealsScreen.tsx";
import { normalizeDeal } from "../../trade/deals/normalizeDeal.ts";
import { ShipmentsScreen } from "../../trade/shipments/ShipmentsScreen.tsx";
import { changerOf, post } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Deals = memo(DealsScreen);
const Shipments = memo(ShipmentsScreen);

const changeStoredDeals = changerOf("deals", { kind: "deal", log: "تعديل في الصفقات" });
const changeDeals: Change<Deal[]> = (change, deletion) =>
  changeStoredDeals((stored) => {
    const deals = stored.map(normalizeDeal);
    const next = change(deals);
    return next === deals ? stored : next;
  }, deletion);
const changeShipments = changerOf("shipments", { kind: "deal", log: "تعديل في الشحنات" });

const postSale = ({ id }: Deal) => post(postDealToParty, { dealId: id, side: "sale" });
const postPurchase = ({ id }: Deal) => post(postDealToParty, { dealId: id, side: "buy" });
const moveGoods = ({ id }: Deal, direction: "in" | "out") =>
  post(postDealToStock, { dealId: id, direction });

function useDeals() {
  const stored = useLive(stores.deals);
  return useMemo(() => stored.map(normalizeDeal), [stored]);
}

export const tradeSections: SectionScreens = {
  deals: function DealsSection() {
    const { customers, suppliers } = useParties();
    return (
      <Deals
        deals={useDeals()}
        ships={useLive(stores.shipments)}
        customers={customers}
        suppliers={suppliers}
        rate={latestRateRow(useLive(stores.rates))}
        onChange={changeDeals}
        onPostSale={postSale}
        onPostBuy={postPurchase}
        onInv={moveGoods}
      />
    );
  },
  ship: function ShipmentsSection() {
    return (
      <Shipments
        ships={useLive(stores.shipments)}
        deals={useDeals()}
        rate={latestRateRow(useLive(stores.rates))}
        onChange={changeShipments}
      />
    );
  },
};
