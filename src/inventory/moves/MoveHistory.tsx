import { useCallback, useState } from "react";

import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { type ChangeItems, withItem } from "../stockItems.ts";
import { MoveEditor } from "./MoveEditor.tsx";
import { MoveTable } from "./MoveTable.tsx";
import { withoutMove } from "./stockMoves.ts";

interface MoveHistoryProps {
  item: StockItem;
  whs: readonly Warehouse[];
  onChange: ChangeItems;
}

/** The movements of an item, each of which can be corrected or deleted. */
export function MoveHistory({ item, whs, onChange }: MoveHistoryProps) {
  const [editingId, setEditingId] = useState("");
  const [deletingId, setDeletingId] = useState("");
  const editing = item.m.find(({ id }) => id === editingId);
  const remove = useCallback(
    (moveId: string, reason: string) => {
      const move = item.m.find(({ id }) => id === moveId);
      const answer = onChange(
        (items) => withItem(items, item.id, (now) => withoutMove(now, moveId)),
        { what: `حركة مخزون: ${item.name} ${move?.t ?? ""}`.trim(), why: reason },
      );
      if (answer === "") setDeletingId("");
    },
    [item, onChange],
  );
  if (item.m.length === 0) return <p>لا توجد حركات بعد.</p>;
  return (
    <>
      <MoveTable
        item={item}
        whs={whs}
        editingId={editingId}
        deletingId={deletingId}
        onEdit={setEditingId}
        onAskDelete={setDeletingId}
        onDelete={remove}
      />
      {editing && (
        <MoveEditor
          key={editingId}
          itemId={item.id}
          move={editing}
          onChange={onChange}
          onClose={() => setEditingId("")}
        />
      )}
    </>
  );
}
