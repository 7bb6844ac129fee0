import type { ProductionOrder } from "../../core/records/production.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { postStockMoves, type StockMoveInput } from "../../core/values/stockPosting.ts";
import { hasUnreadableFigures, productionCost } from "../../inventory/production/productionCost.ts";
import type { Books } from "../storeList.ts";
import { removeStockMoves } from "./postedMoves.ts";
import { dayWithYear, type Moment, type Posting, refuse } from "./posting.ts";

const executedText = "الأمر ده اتنفذ قبل كده.";
export const productionGoneText = "أمر التصنيع ده مش موجود. يمكن يكون اتمسح.";

/** Takes the materials out of the stock and puts the product in, at what it really cost. */
export function executeProductionOrder(books: Books, orderId: string, moment: Moment): Posting {
  const order = findRecord(books.production, orderId);
  if (!order) return refuse(productionGoneText);
  if (order.done) return refuse(executedText);
  // Orders stay on their device: another one that holds the same draft may have executed it.
  const moved = books.items
    .flatMap(({ m }) => m)
    .find(({ id }) => id.startsWith(movePrefix(order)));
  if (moved) {
    const run = Number(/^\d+/.exec(moved.id.slice(movePrefix(order).length)) ?? 1);
    const done = { ...order, done: true, dd: moved.d, ...(run > 1 && { und: run - 1 }) };
    return {
      ok: true,
      changes: { production: replaceRecords(books.production, [done]) },
      message: executedText,
      isWarning: true,
    };
  }
  if (hasUnreadableFigures(order)) return refuse("فيه رقم مش واضح. صلّحه الأول.");

  const { q, unit } = productionCost(order);
  const product = findRecord(books.items, order.fin);
  if (!product || q <= 0) return refuse("اختار المنتج التام واكتب الكمية الأول.");
  const raws = order.raws.map((raw) => ({
    item: findRecord(books.items, raw.id),
    q: typedAmount(raw.q),
  }));
  if (raws.length === 0 || raws.some((raw) => !raw.item || raw.q <= 0))
    return refuse("كل خامة لازم لها صنف وكمية.");

  const { no, cur } = order;
  const mark = moveMark(order);
  const d = dayWithYear(mark, moment.now);
  const rows = raws.map(({ item, q: used }, place): StockMoveInput => ({
    id: item?.id,
    name: item?.name ?? "",
    mid: `${mark}r${place}`,
    d,
    t: `خامة لأمر تصنيع ${no}`,
    qi: 0,
    qo: used,
  }));
  rows.push({
    id: product.id,
    name: product.name,
    mid: `${mark}f`,
    d,
    t: `إنتاج أمر تصنيع ${no}`,
    qi: q,
    qo: 0,
    c: Math.round(unit * 10_000) / 10_000,
    cc: cur,
  });
  return {
    ok: true,
    changes: {
      items: postStockMoves(books.items, rows, moment.newId).items,
      production: replaceRecords(books.production, [{ ...order, done: true, dd: d }]),
    },
    log: `تنفيذ أمر تصنيع ${no}`,
    message: `اتنفذ أمر التصنيع ${no}: الخامات اتخصمت والمنتج اتضاف للمخزن بتكلفة ${formatMoney(unit)} ${currencySymbol(cur)} للوحدة.`,
  };
}

/** Takes back exactly the movements of the order, which can then be changed and executed again. */
export function undoProductionOrder(books: Books, orderId: string): Posting {
  const order = findRecord(books.production, orderId);
  if (!order) return refuse(productionGoneText);
  if (!order.done) return refuse("الأمر ده مش متنفذ.");
  const { dd: _, und = 0, ...plain } = order;
  return {
    ok: true,
    changes: {
      ...removeStockMoves(books, movePrefix(order)),
      production: replaceRecords(books.production, [{ ...plain, done: false, und: und + 1 }]),
    },
    log: `إلغاء تنفيذ أمر تصنيع ${order.no}`,
    message: `اتلغى تنفيذ الأمر ${order.no} والمخزون رجع زي ما كان.`,
  };
}

/** The ids of the movements of its last run. */
export const movesOfOrder = (order: ProductionOrder) =>
  [...order.raws.map((_, place) => `r${place}`), "f"].map((move) => moveMark(order) + move);

const movePrefix = ({ id }: ProductionOrder) => `pr-${id}-`;

// A device that has not heard of the undoing still holds the movements of the run before: under the same ids it would
// bring their quantities back.
const moveMark = (order: ProductionOrder) =>
  movePrefix(order) + (order.und ? `${order.und + 1}-` : "");
