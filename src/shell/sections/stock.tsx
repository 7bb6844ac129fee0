import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { useSettings } from "../../books/readiness.ts";
import { logActivity } from "../../core/access/activityLog.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { normalizeSettings, type Settings } from "../../core/records/settings.ts";
import { warehouseList } from "../../core/values/stock.ts";
import { InventoryHub, type InventoryTab } from "../../inventory/hub/InventoryHub.tsx";
import { PriceListsScreen } from "../../inventory/priceLists/PriceListsScreen.tsx";
import { type ChangeItems, withItem } from "../../inventory/stockItems.ts";
import { type StockScreenProps, StockScreen } from "../../inventory/StockScreen.tsx";
import { withLostWarehouses } from "../../inventory/warehouses/warehouseSummary.ts";
import { changeBoxes, changeItems } from "../callbacks.ts";
import { goToSection } from "../navigation/navigation.ts";
import { useSections } from "../navigation/useSections.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Hub = memo(InventoryHub);
const Stock = memo(StockScreen);
const PriceLists = memo(PriceListsScreen);

const changeStock: ChangeItems = (change) => {
  const answer = changeItems(change, "تعديل في المخزون");
  // A message that stands from before would speak of another change.
  if (answer === "") showMessage("");
  return answer;
};

/** Past the check of sizes: a full device must not keep an item on sale. */
function blockItem(itemId: string, blk: boolean): void {
  stores.items.set((items) => withItem(items, itemId, (item) => ({ ...item, blk })));
  logActivity("تعديل في المخزون");
}

function changeSettings(change: (settings: Settings) => Partial<Settings>, log: string): void {
  stores.settings.set((stored) => {
    const settings = normalizeSettings(stored);
    return { ...settings, ...change(settings) };
  });
  logActivity(log);
}
const changeWarehouses: StockScreenProps["onWhs"] = (change) =>
  changeSettings(({ wh = [] }) => ({ wh: change(wh) }), "تعديل المخازن");

type Branches = NonNullable<StockScreenProps["branches"]>;

const changeBranches: Branches["onBrs"] = (change) =>
  changeSettings(({ br = [] }) => ({ br: change(br) }), "تعديل الفروع");

const placeBox: Branches["onCashBr"] = (boxId, branchId) => {
  const place = (box: CashBox): CashBox => {
    const { br: _, ...plain } = box;
    return branchId ? { ...plain, br: branchId } : plain;
  };
  changeBoxes(
    (boxes) => boxes.map((box) => (box.id === boxId ? place(box) : box)),
    "تحديد فرع لحساب",
  );
};

const openWarehouses = () => goToSection("wh");

function useStockProps() {
  const settings = useSettings();
  const whs = useMemo(() => warehouseList(settings), [settings]);
  const items = useLive(stores.items);
  return {
    items,
    whs: withLostWarehouses(whs, items),
    onChange: changeStock,
    onBlock: blockItem,
    onMsg: showMessage,
    onWhs: changeWarehouses,
  };
}

function ItemsMember() {
  const { canOpen } = useSections();
  return <Stock {...useStockProps()} onGo={canOpen("wh") ? openWarehouses : undefined} />;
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
      onChange={stores.priceLists.set}
      inv={useLive(stores.items)}
      onMsg={showMessage}
    />
  );
}

/** One element a member for good: the hub is drawn anew only for what it shows itself. */
const members = {
  inv: <ItemsMember key="inv" />,
  wh: <WarehousesMember key="wh" />,
  pl: <PriceListsMember key="pl" />,
};

/** The hub behind all sections of the inventory, on the tab of the one that was asked for. */
const inventoryHubElement = (start: InventoryTab) => <Inventory start={start} />;

function Inventory({ start }: { start: InventoryTab }) {
  const settings = useSettings();
  const whs = useMemo(() => warehouseList(settings), [settings]);
  const { canOpen } = useSections();
  const open = useMemo(
    () => ({
      inv: canOpen("inv") && members.inv,
      wh: canOpen("wh") && members.wh,
      pl: canOpen("pl") && members.pl,
    }),
    [canOpen],
  );
  const items = useLive(stores.items);
  return <Hub items={items} whs={withLostWarehouses(whs, items)} start={start} members={open} />;
}

export const stockSections: SectionScreens = {
  inv: () => inventoryHubElement("ov"),
  wh: () => inventoryHubElement("wh"),
  pl: () => inventoryHubElement("px"),
};
