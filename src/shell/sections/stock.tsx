import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { accountGoneText, itemGoneText } from "../../books/postings/posting.ts";
import {
  executeProductionOrder,
  productionGoneText,
  undoProductionOrder,
} from "../../books/postings/productionPosting.ts";
import { useSettings } from "../../books/readiness.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { warehouseList } from "../../core/values/stock.ts";
import { ConsignmentScreen } from "../../inventory/consignment/ConsignmentScreen.tsx";
import { StockTakePanel } from "../../inventory/counting/StockTakePanel.tsx";
import { InventoryHub, type InventorySection } from "../../inventory/hub/InventoryHub.tsx";
import { BarcodeLabelsScreen } from "../../inventory/labels/BarcodeLabelsScreen.tsx";
import { LostSalesScreen } from "../../inventory/lostSales/LostSalesScreen.tsx";
import { OrdersBoard } from "../../inventory/orders/OrdersBoard.tsx";
import { PriceListsScreen } from "../../inventory/priceLists/PriceListsScreen.tsx";
import { ProductionScreen } from "../../inventory/production/ProductionScreen.tsx";
import { withItem } from "../../inventory/stockItems.ts";
import { type StockScreenProps, StockScreen } from "../../inventory/StockScreen.tsx";
import { withLostWarehouses } from "../../inventory/warehouses/warehouseSummary.ts";
import { settingsChanger } from "../changeSettings.ts";
import { useSections } from "../navigation/useSections.ts";
import { changerOf, changerWithin, post } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Hub = memo(InventoryHub);
const Stock = memo(StockScreen);
const PriceLists = memo(PriceListsScreen);
const Production = memo(ProductionScreen);
const Consignment = memo(ConsignmentScreen);
const StockTake = memo(StockTakePanel);
const Labels = memo(BarcodeLabelsScreen);
const LostSales = memo(LostSalesScreen);
const Orders = memo(OrdersBoard);

const itemRules = { kind: "stock", gone: itemGoneText, log: "تعديل في المخزون" } as const;
const changeItems = changerOf("items", itemRules);
/** A full device must not keep an item on sale. */
const blockOrFree = changerOf("items", { ...itemRules, urgent: true });
const blockItem = (itemId: string, blk: boolean) =>
  void blockOrFree((items) => withItem(items, itemId, (item) => ({ ...item, blk })));

const changeWarehouses = changerWithin(
  settingsChanger("تعديل المخازن"),
  ({ wh }) => wh ?? [],
  (settings, wh) => ({ ...settings, wh }),
);

type Branches = NonNullable<StockScreenProps["branches"]>;

const changeBranches = changerWithin(
  settingsChanger("تعديل الفروع"),
  ({ br }) => br ?? [],
  (settings, br) => ({ ...settings, br }),
);

const changeBoxes = changerOf("cash", { gone: accountGoneText, log: "تحديد فرع لحساب" });

const placeBox: Branches["onCashBr"] = (boxId, branchId) => {
  const place = (box: CashBox): CashBox => {
    const { br: _, ...plain } = box;
    return branchId ? { ...plain, br: branchId } : plain;
  };
  void changeBoxes((boxes) => boxes.map((box) => (box.id === boxId ? place(box) : box)));
};

const changePriceLists = changerOf("priceLists", { kind: "pl" });

const recordCount = changerOf("items", { ...itemRules, log: "جرد مخزون" });

const changeProduction = changerOf("production", { gone: productionGoneText });
const execute = (orderId: string) => post(executeProductionOrder, orderId);
const undo = (orderId: string) => post(undoProductionOrder, orderId);

const recordGoneText = "السجل ده مش موجود. يمكن يكون اتمسح.";
const changeConsignment = changerOf("consignment", { kind: "csg", gone: recordGoneText });
const changeOrders = changerOf("orders", { kind: "order", gone: recordGoneText });
const changeLostSales = changerOf("lostSales");

function useStockProps() {
  const settings = useSettings();
  const whs = useMemo(() => warehouseList(settings), [settings]);
  const items = useLive(stores.items);
  return {
    items,
    whs: withLostWarehouses(whs, items),
    onChange: changeItems,
    onBlock: blockItem,
    onMsg: showMessage,
    onWhs: changeWarehouses,
  };
}

function ItemsMember() {
  return <Stock {...useStockProps()} />;
}

function WarehousesMember() {
  const { br } = useSettings();
  const cashBoxes = useLive(stores.cash);
  const branches = useMemo(
    () => ({ brs: br ?? [], onBrs: changeBranches, cashBoxes, onCashBr: placeBox }),
    [br, cashBoxes],
  );
  return <Stock {...useStockProps()} mode="wh" branches={branches} />;
}

function PriceListsMember() {
  return (
    <PriceLists
      pl={useLive(stores.priceLists)}
      onChange={changePriceLists}
      inv={useLive(stores.items)}
    />
  );
}

function ProductionMember() {
  return (
    <Production
      rows={useLive(stores.production)}
      onChange={changeProduction}
      inv={useLive(stores.items)}
      onExecute={execute}
      onUndo={undo}
    />
  );
}

function ConsignmentMember() {
  return (
    <Consignment
      rows={useLive(stores.consignment)}
      onChange={changeConsignment}
      parties={useParties().all}
      inv={useLive(stores.items)}
    />
  );
}

function LabelsMember() {
  return <Labels items={useLive(stores.items)} />;
}

function StockTakeMember() {
  const { items, whs } = useStockProps();
  return <StockTake items={items} whs={whs} onCount={recordCount} onMsg={showMessage} />;
}

/** One element a member for good: the hub is drawn anew only for what it shows itself. */
const members = {
  inv: <ItemsMember key="inv" />,
  wh: <WarehousesMember key="wh" />,
  prod: <ProductionMember key="prod" />,
  csg: <ConsignmentMember key="csg" />,
  pl: <PriceListsMember key="pl" />,
  lbl: <LabelsMember key="lbl" />,
};
const stockTake = <StockTakeMember key="tk" />;

/** The hub behind all sections of the inventory, on the tab of the one that was asked for. */
const inventoryHubElement = (start: InventorySection) => <Inventory start={start} />;

function Inventory({ start }: { start: InventorySection }) {
  const settings = useSettings();
  const whs = useMemo(() => warehouseList(settings), [settings]);
  const { canOpen } = useSections();
  const open = useMemo(
    () => ({
      inv: canOpen("inv") && members.inv,
      wh: canOpen("wh") && members.wh,
      prod: canOpen("prod") && members.prod,
      csg: canOpen("csg") && members.csg,
      pl: canOpen("pl") && members.pl,
      lbl: canOpen("lbl") && members.lbl,
    }),
    [canOpen],
  );
  const items = useLive(stores.items);
  return (
    <Hub
      items={items}
      whs={withLostWarehouses(whs, items)}
      start={start}
      members={open}
      stockTake={stockTake}
    />
  );
}

export const stockSections = {
  inv: () => inventoryHubElement("inv"),
  wh: () => inventoryHubElement("wh"),
  prod: () => inventoryHubElement("prod"),
  csg: () => inventoryHubElement("csg"),
  pl: () => inventoryHubElement("pl"),
  lbl: () => inventoryHubElement("lbl"),
  ord: function OrdersSection() {
    return (
      <Orders rows={useLive(stores.orders)} onChange={changeOrders} parties={useParties().all} />
    );
  },
  lost: function LostSalesSection() {
    return (
      <LostSales
        rows={useLive(stores.lostSales)}
        onChange={changeLostSales}
        inv={useLive(stores.items)}
      />
    );
  },
} satisfies SectionScreens;
