import { memo, useMemo } from "react";

import { stores } from "../../books/books.ts";
import { accountGoneText, itemGoneText } from "../../books/postings/posting.ts";
import { useSettings } from "../../books/readiness.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { warehouseList } from "../../core/values/stock.ts";
import { InventoryHub, type InventoryTab } from "../../inventory/hub/InventoryHub.tsx";
import { PriceListsScreen } from "../../inventory/priceLists/PriceListsScreen.tsx";
import { type ChangeItems, withItem } from "../../inventory/stockItems.ts";
import { type StockScreenProps, StockScreen } from "../../inventory/StockScreen.tsx";
import { withLostWarehouses } from "../../inventory/warehouses/warehouseSummary.ts";
import { settingsChanger } from "../changeSettings.ts";
import { goToSection } from "../navigation/navigation.ts";
import { useSections } from "../navigation/useSections.ts";
import { changerOf } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Hub = memo(InventoryHub);
const Stock = memo(StockScreen);
const PriceLists = memo(PriceListsScreen);

const itemRules = { kind: "stock", gone: itemGoneText, log: "تعديل في المخزون" } as const;
const changeItems = changerOf("items", itemRules);
const changeStock: ChangeItems = (...change) => {
  const answer = changeItems(...change);
  // A message that stands from before would speak of another change.
  if (answer === "") showMessage("");
  return answer;
};

/** A full device must not keep an item on sale. */
const blockOrFree = changerOf("items", { ...itemRules, urgent: true });
const blockItem = (itemId: string, blk: boolean) =>
  void blockOrFree((items) => withItem(items, itemId, (item) => ({ ...item, blk })));

const changeWarehouseSettings = settingsChanger("تعديل المخازن");
const changeWarehouses: StockScreenProps["onWhs"] = (change) =>
  void changeWarehouseSettings((settings) => ({ ...settings, wh: change(settings.wh ?? []) }));

type Branches = NonNullable<StockScreenProps["branches"]>;

const changeBranchSettings = settingsChanger("تعديل الفروع");
const changeBranches: Branches["onBrs"] = (change) =>
  void changeBranchSettings((settings) => ({ ...settings, br: change(settings.br ?? []) }));

const changeBoxes = changerOf("cash", { gone: accountGoneText, log: "تحديد فرع لحساب" });

const placeBox: Branches["onCashBr"] = (boxId, branchId) => {
  const place = (box: CashBox): CashBox => {
    const { br: _, ...plain } = box;
    return branchId ? { ...plain, br: branchId } : plain;
  };
  void changeBoxes((boxes) => boxes.map((box) => (box.id === boxId ? place(box) : box)));
};

const changePriceLists = changerOf("priceLists", { kind: "pl" });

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
      onChange={changePriceLists}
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
