import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { newId } from "../../core/values/ids.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import type { ChangeItems } from "../stockItems.ts";
import { warehouseName } from "../warehouses/warehouseSummary.ts";
import { transferStock, transferTexts } from "./stockMoves.ts";

export const overdrawnText = "الكمية أكبر من رصيد المخزن المصدر. تكمل؟";

interface ItemTransfer {
  item: StockItem;
  /** Warehouse ids. */
  from: string;
  to: string;
  quantity: number;
  whs: readonly Warehouse[];
  onChange: ChangeItems;
}

/** Moves an item from one warehouse to another, after a question when there is less of it. True when it is stored. */
export function transferItem(transfer: ItemTransfer): boolean {
  const { item, from, to, quantity, whs, onChange } = transfer;
  if (!to || to === from || quantity <= 0) return false;
  if (warehouseStock(item, from) < quantity && !confirmQuestion(overdrawnText)) return false;
  const [source, target] = [warehouseName(whs, from), warehouseName(whs, to)];
  const lines = [{ itemId: item.id, quantity }];
  const text = transferTexts.between(source, target);
  return onChange((items) => transferStock(items, { from, to, text, lines }, new Date(), newId), {
    done: `تم نقل ${formatQuantity(quantity)} ${item.unit} من ${item.name}: ${source} إلى ${target}.`,
  });
}
