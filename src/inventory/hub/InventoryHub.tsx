import { type ReactNode, useEffect, useState } from "react";

import { isEnglishUi } from "../../core/language/language.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Tabs } from "../../kit/Tabs.tsx";
import { askForNewItem, listenForTargets, type StockTarget, stockTarget } from "../stockTarget.ts";
import { StockMovementReport } from "./StockMovementReport.tsx";
import { StockOverview } from "./StockOverview.tsx";

type InventoryTab = "ov" | "inv" | "wh" | "mv" | "mf" | "px" | "tk";

/** Every section of the inventory leads to the hub. */
export type InventorySection = "inv" | "wh" | "prod" | "csg" | "pl" | "lbl";

const tabOfSection: Record<InventorySection, InventoryTab> = {
  inv: "ov",
  wh: "wh",
  prod: "mf",
  csg: "mf",
  pl: "px",
  lbl: "px",
};

// In an account the same word is an entry.
const movementsLabel = isEnglishUi ? "Movements" : "الحركات";

interface InventoryHubProps {
  items: readonly StockItem[];
  /** The main warehouse comes first. */
  whs: readonly Warehouse[];
  /** The section that was asked for. */
  start: InventorySection;
  /** The screens that this user may open, by section. */
  members: Partial<Record<InventorySection, ReactNode>>;
  /** For whoever may open the items. */
  stockTake: ReactNode;
}

/** All that the business has in stock: the state of it, the items, where they lie and what they cost. */
export function InventoryHub({ items, whs, start, members, stockTake }: InventoryHubProps) {
  /** Members that were opened, the last one first: each tab comes back to its own. */
  const [opened, setOpened] = useState([start]);
  const hasItems = Boolean(members.inv);
  const [asked, setAsked] = useState(() => {
    const waiting = stockTarget.get();
    return waiting ? tabOf(waiting, hasItems) : tabOfSection[start];
  });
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
      onNewItem={members.inv ? askForNewItem : undefined}
      onItems={members.inv ? () => setAsked("inv") : undefined}
      onWarehouses={members.wh ? () => setAsked("wh") : undefined}
    />
  );
  const report = (members.inv || members.wh) && <StockMovementReport items={items} whs={whs} />;
  /** Two members under one tab; the choice is shown to whoever may open both. */
  const pair = (options: readonly { value: InventorySection; label: string }[]) => {
    const allowed = options.filter(({ value }) => Boolean(members[value]));
    const last = opened.find((id) => allowed.some(({ value }) => value === id));
    const open = allowed.find(({ value }) => value === last) ?? allowed[0];
    return (
      open && (
        <>
          {allowed.length > 1 && (
            <Chips
              label="القسم"
              value={open.value}
              onChange={(id) => setOpened([id, ...opened])}
              options={allowed}
            />
          )}
          {members[open.value]}
        </>
      )
    );
  };
  const rows: { value: InventoryTab; label: string; content: ReactNode }[] = [
    { value: "ov", label: "نظرة عامة", content: overview },
    { value: "inv", label: "الأصناف", content: members.inv },
    { value: "wh", label: "المخازن والأقسام", content: members.wh },
    { value: "mv", label: movementsLabel, content: report },
    {
      value: "mf",
      label: "التصنيع والأمانات",
      content: pair([
        { value: "prod", label: "أوامر التصنيع" },
        { value: "csg", label: "البضاعة الأمانة" },
      ]),
    },
    {
      value: "px",
      label: "الأسعار والباركود",
      content: pair([
        { value: "pl", label: "قوائم الأسعار" },
        { value: "lbl", label: "ملصقات الباركود" },
      ]),
    },
    { value: "tk", label: "جرد واقتراح شراء", content: members.inv && stockTake },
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
