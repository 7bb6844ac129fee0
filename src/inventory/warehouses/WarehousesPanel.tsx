import { useState } from "react";

import type { Tell } from "../../core/messages.ts";
import { useOwnPage } from "../../core/navigation/useOwnPage.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { BranchesAccess, ChangeList } from "../stockAccess.ts";
import type { ChangeItems } from "../stockItems.ts";
import { allWarehouses, useStockTarget } from "../stockTarget.ts";
import { AllSectionsView } from "./AllSectionsView.tsx";
import { AllWarehousesView } from "./AllWarehousesView.tsx";
import { BranchesView } from "./BranchesView.tsx";
import { WarehouseList } from "./WarehouseList.tsx";
import { WarehouseView } from "./WarehouseView.tsx";

export interface WarehousesPanelProps {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  onChange: ChangeItems;
  onMsg: Tell;
  onWhs: ChangeList<Warehouse>;
  onOpen: (itemId: string) => void;
  branches: BranchesAccess | undefined;
}

type View = { kind: "list" | "all" | "sections" | "branches" } | { kind: "one"; id: string };

const list: View = { kind: "list" };

/** The warehouses and every way to look at them. */
export function WarehousesPanel(props: WarehousesPanelProps) {
  const { items, whs, onChange, onMsg, onWhs, onOpen, branches } = props;
  const [view, setView] = useState(list);
  const close = () => setView(list);
  const openWarehouse = (id: string) => setView({ kind: "one", id });
  const isList = view.kind === "list" || view.kind === "branches";
  useOwnPage(!isList && (view.kind === "one" ? view.id : view.kind), close);
  useStockTarget(["wh"], (target) => {
    if (target.t !== "wh") return;
    if (target.id === allWarehouses) setView({ kind: "all" });
    else if (target.id) openWarehouse(target.id);
  });

  if (view.kind === "one") {
    const warehouse = whs.find(({ id }) => id === view.id);
    if (warehouse)
      return (
        <WarehouseView
          key={view.id}
          warehouse={warehouse}
          {...{ items, whs, onChange, onMsg, onWhs, onOpen }}
          onClose={close}
        />
      );
  }
  if (view.kind === "all")
    return (
      <AllWarehousesView items={items} whs={whs} onWarehouse={openWarehouse} onClose={close} />
    );
  if (view.kind === "sections")
    return <AllSectionsView items={items} whs={whs} onMsg={onMsg} onClose={close} />;
  if (view.kind === "branches" && branches)
    return (
      <BranchesView
        items={items}
        whs={whs}
        onWhs={onWhs}
        {...branches}
        onWarehouse={openWarehouse}
        onClose={close}
      />
    );
  return (
    <WarehouseList
      {...{ items, whs, onChange, onMsg, onWhs }}
      branchCount={branches && branches.brs.length + 1}
      onWarehouse={openWarehouse}
      onView={(kind) => setView({ kind })}
    />
  );
}
