import { useCallback, useEffect, useLayoutEffect, useRef, useState } from "react";

import type { Tell } from "../core/messages.ts";
import { useBackClose } from "../core/navigation/useBackClose.ts";
import type { Warehouse } from "../core/records/settings.ts";
import type { StockItem } from "../core/records/stock.ts";
import { findRecord } from "../core/values/recordIndex.ts";
import { ItemsPanel } from "./items/ItemsPanel.tsx";
import { ItemView } from "./items/ItemView.tsx";
import type { BranchesAccess, ChangeList, ScanTarget } from "./stockAccess.ts";
import type { ChangeItems } from "./stockItems.ts";
import { useStockTarget } from "./stockTarget.ts";
import { WarehousesPanel } from "./warehouses/WarehousesPanel.tsx";

export interface StockScreenProps {
  /** The items, or the warehouses and branches. */
  mode?: "inv" | "wh" | undefined;
  items: readonly StockItem[];
  onChange: ChangeItems;
  /** Never refused for want of storage. */
  onBlock: (itemId: string, isBlocked: boolean) => void;
  onMsg: Tell;
  /** The main warehouse comes first. */
  whs: readonly Warehouse[];
  onWhs: ChangeList<Warehouse>;
  branches?: BranchesAccess | undefined;
}

/** Items by section, or warehouse by warehouse; the chosen item opens above its list. */
export function StockScreen(props: StockScreenProps) {
  const { mode = "inv", items, whs, onChange, onBlock, onMsg, onWhs, branches } = props;
  const [selectedId, setSelectedId] = useState("");
  const [scanTarget, setScanTarget] = useState<ScanTarget>("");
  const selected = selectedId ? findRecord(items, selectedId) : undefined;
  const view = useRef<HTMLDivElement>(null);
  const place = useRef<number>(undefined);
  const open = useCallback((id: string) => {
    if (!view.current) place.current = scrollY;
    setSelectedId(id);
  }, []);
  const close = useCallback(() => setSelectedId(""), []);
  const isOpen = selected !== undefined;
  // The item opens above the list, or the form for a new item, and pushes it down. The browser keeps the list's place
  // for the way back, and must not keep the one to which it was pushed; nor may a page still on its way go on.
  useLayoutEffect(() => {
    if (place.current !== undefined) scrollTo({ top: place.current, behavior: "instant" });
  }, [isOpen]);
  useBackClose(isOpen, close);
  useStockTarget(["item"], (target) => target.t === "item" && open(target.id));

  useEffect(() => {
    if (!selectedId || !view.current) return;
    // Only the last stretch glides: the way through a long list would draw all of it.
    const top = view.current.getBoundingClientRect().top + scrollY + innerHeight / 3;
    if (scrollY > top) scrollTo({ top, behavior: "instant" });
    view.current.scrollIntoView({ behavior: "smooth", block: "start" });
  }, [selectedId]);
  return (
    <>
      {selected && (
        <div ref={view} className="tx-stack">
          <ItemView
            item={selected}
            items={items}
            whs={whs}
            onChange={onChange}
            onBlock={onBlock}
            onMsg={onMsg}
            onWhs={onWhs}
            onSelect={setSelectedId}
            isScanning={scanTarget === "price"}
            onScan={(isOpen) => setScanTarget(isOpen ? "price" : "")}
          />
        </div>
      )}
      {mode === "inv" ? (
        <ItemsPanel
          items={items}
          whs={whs}
          onChange={onChange}
          onMsg={onMsg}
          onOpen={open}
          onClose={close}
          isScanning={scanTarget === "new"}
          onScan={(isOpen) => setScanTarget(isOpen ? "new" : "")}
        />
      ) : (
        <WarehousesPanel
          items={items}
          whs={whs}
          onChange={onChange}
          onMsg={onMsg}
          onWhs={onWhs}
          onOpen={open}
          branches={branches}
        />
      )}
    </>
  );
}
