import { useCallback, useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { LinePanel } from "../../core/forms/LinePanel.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { otherSideOf, transferDeletionText } from "../../core/values/transferSides.ts";
import { type ChangeItems, withItem } from "../stockItems.ts";
import { warehouseName } from "../warehouses/warehouseSummary.ts";
import { MoveEditor } from "./MoveEditor.tsx";
import { MoveTable } from "./MoveTable.tsx";
import { withoutMove } from "./stockMoves.ts";

interface MoveHistoryProps {
  item: StockItem;
  whs: readonly Warehouse[];
  onChange: ChangeItems;
  /** Shows so many movements from the end alone. */
  last?: number | undefined;
}

/** The movements of an item, each of which can be corrected or deleted. */
export function MoveHistory({ item, whs, onChange, last }: MoveHistoryProps) {
  const [openId, setOpenId] = useState("");
  const open = useCallback(
    ({ id }: { id: string }) => setOpenId((now) => (now === id ? "" : id)),
    [],
  );
  const move = item.m.find(({ id }) => id === openId);
  const close = () => setOpenId("");
  const remove = (reason: string) => {
    const isStored = onChange(
      (items) => withItem(items, item.id, (now) => withoutMove(now, openId)),
      { what: `حركة مخزون: ${item.name} ${move?.t ?? ""}`.trim(), why: reason },
    );
    if (isStored) close();
  };
  if (item.m.length === 0) return <p>لا توجد حركات بعد.</p>;
  return (
    <MoveTable
      item={item}
      whs={whs}
      last={last}
      openId={openId}
      onOpen={hasRight("del") ? open : undefined}
      panel={
        move && (
          <LinePanel
            key={openId}
            warning={transferWarning(item, move, whs)}
            onDelete={remove}
            onClose={close}
            editor={<MoveEditor itemId={item.id} move={move} onChange={onChange} onClose={close} />}
          />
        )
      }
    />
  );
}

/** Names both places that a deletion changes. */
function transferWarning({ m }: StockItem, move: StockMove, whs: readonly Warehouse[]) {
  const other = m.find(({ id }) => id === otherSideOf(move.id));
  const [from, to] = move.qo === 0 ? [other, move] : [move, other];
  return other && transferDeletionText(warehouseName(whs, from?.w), warehouseName(whs, to?.w));
}
