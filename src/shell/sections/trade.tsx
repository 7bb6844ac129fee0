import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { postDealToParty, postDealToStock } from "../../books/postings/dealPosting.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { showPassing } from "../../core/messages.ts";
import { normalizeExportInvoices } from "../../core/records/exportInvoice.ts";
import type { Deal } from "../../core/records/trade.ts";
import { latestRateRow } from "../../core/values/currencies.ts";
import { DealsScreen } from "../../trade/deals/DealsScreen.tsx";
import { normalizeDeal } from "../../trade/deals/normalizeDeal.ts";
import { ExportInvoiceScreen } from "../../trade/exportInvoice/ExportInvoiceScreen.tsx";
import { ShipmentsScreen } from "../../trade/shipments/ShipmentsScreen.tsx";
import { SourcingScreen } from "../../trade/sourcing/SourcingScreen.tsx";
import { useSections } from "../navigation/useSections.ts";
import { changerOf, changerWithin, post } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Deals = memo(DealsScreen);
const Shipments = memo(ShipmentsScreen);
const ExportInvoices = memo(ExportInvoiceScreen);
const Sourcing = memo(SourcingScreen);

const changeDeals = changerWithin(
  changerOf("deals", { kind: "deal", log: "تعديل في الصفقات" }),
  (stored) => stored.map(normalizeDeal),
  (_, deals) => deals,
);
const changeShipments = changerOf("shipments", { kind: "deal", log: "تعديل في الشحنات" });

const postSale = ({ id }: Deal) => post(postDealToParty, { dealId: id, side: "sale" });
const postPurchase = ({ id }: Deal) => post(postDealToParty, { dealId: id, side: "buy" });
const moveGoods = ({ id }: Deal, direction: "in" | "out") =>
  post(postDealToStock, { dealId: id, direction });

function useDeals() {
  const stored = useLive(stores.deals);
  return useMemo(() => stored.map(normalizeDeal), [stored]);
}

const changeExportInvoices = changerWithin(
  changerOf("exportInvoices"),
  normalizeExportInvoices,
  (_, invoices) => invoices,
);
const changeDirectory = changerOf("directory");

export const tradeSections = {
  xin: function ExportInvoicesSection() {
    return (
      <ExportInvoices
        store={normalizeExportInvoices(useLive(stores.exportInvoices))}
        onChange={changeExportInvoices}
        parties={useParties().all}
        ships={useLive(stores.shipments)}
        deals={useDeals()}
        onMsg={showPassing}
      />
    );
  },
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
    const { recs } = normalizeExportInvoices(useLive(stores.exportInvoices));
    return (
      <Shipments
        ships={useLive(stores.shipments)}
        deals={useDeals()}
        rate={latestRateRow(useLive(stores.rates))}
        onChange={changeShipments}
        invoices={useSections().canOpen("xin") ? recs : undefined}
      />
    );
  },
  src: function SourcingSection() {
    return (
      <Sourcing
        inv={useLive(stores.items)}
        docs={useLive(stores.documents)}
        parties={useParties().all}
        dir={useLive(stores.directory)}
        setDir={changeDirectory}
      />
    );
  },
} satisfies SectionScreens;
