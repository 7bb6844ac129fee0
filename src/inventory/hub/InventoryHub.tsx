import { type ReactNode, useEffect, useState } from "react";

import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { Tabs } from "../../kit/Tabs.tsx";
import { listenForTargets, type StockTarget, stockTarget } from "../stockTarget.ts";
import { StockMovementReport } from "./StockMovementReport.tsx";
import { StockOverview } from "./StockOverview.tsx";

export type InventoryTab = "ov" | "inv" | "wh" | "mv" | "px";

interface InventoryHubProps {
  items: readonly StockItem[];
  /** The main warehouse comes first. */
  whs: readonly Warehouse[];
  start: InventoryTab;
  /** The screens that this user may open, by section. */
  members: { inv?: ReactNode; wh?: ReactNode; pl?: ReactNode };
}

/** All that the business has in stock: the state of it, the items, where they lie and what they cost. */
export function InventoryHub({ items, whs, start, members }: InventoryHubProps) {
  const [asked, setAsked] = useState(start);
  const hasItems = Boolean(members.inv);
  useEffect(
    () =>
      listenForTargets((target) => {
        stockTarget.set(target);
        setAsked(tabOf(target, hasItems));
      }),
    [hasItems],
  );
  const overview = (
    <StockOverview
      items={items}
      whs={whs}
      onItems={members.inv ? () => setAsked("inv") : undefined}
      onWarehouses={members.wh ? () => setAsked("wh") : undefined}
    />
  );
  const report = (members.inv || members.wh) && <StockMovementReport items={items} whs={whs} />;
  const rows: { value: InventoryTab; label: string; content: ReactNode }[] = [
    { value: "ov", label: "نظرة عامة", content: overview },
    { value: "inv", label: "الأصناف", content: members.inv },
    { value: "wh", label: "المخازن والأقسام", content: members.wh },
    { value: "mv", label: "الحركات", content: report },
    { value: "px", label: "الأسعار والباركود", content: members.pl },
  ];
  const tabs = rows.filter(({ content }) => Boolean(content));
  const open = tabs.find(({ value }) => value === asked);
  return (
    <>
      <Tabs label="المخزون" tabs={tabs} value={open?.value ?? "ov"} onChange={setAsked} />
      {open?.content ?? overview}
    </>
  );
}

/** The warehouses show an item too, to a user who may not open the list of items. */
const tabOf = ({ t }: StockTarget, hasItems: boolean): InventoryTab =>
  t === "wh" || !hasItems ? "wh" : "inv";
