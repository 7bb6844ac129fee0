import type { Document } from "../../core/records/document.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { round2, round3 } from "../../core/values/numbers.ts";
import { remember } from "../../core/values/remember.ts";
import { movesWithBalances } from "../../core/values/stock.ts";
import { normalizeForSearch } from "../../core/values/textKeys.ts";
import { documentTotals } from "../../money/documents/documentTotals.ts";
import { itemsOfSaleMoves, saleMoveId } from "../../money/documents/itemsOfSaleMoves.ts";
import { sumsText } from "../sumsText.ts";

/** A sale invoice as it stood when it was issued: later payments don't change it. */
export interface Sale {
  document: Document;
  total: number;
  rest: number;
  /** Customer and number, as a search compares them; made when one is near. */
  key?: string;
}

export const saleOf = remember((document: Document): Sale => {
  const { total } = documentTotals(document.lines, document.disc, document.vr);
  // Documents of other versions may lack the payment.
  const paid = (document.paid as number | undefined) ?? 0;
  return { document, total, rest: Math.max(round2(total - paid), 0) };
});

/** Kept in the sale itself: a hundred thousand look-ups take longer than a frame. */
const searchKey = (sale: Sale) =>
  (sale.key ??= normalizeForSearch(`${sale.document.pn || ""} ${sale.document.no}`));
export const saleSearchKey = (document: Document) => searchKey(saleOf(document));

const newestSales = remember((documents: readonly Document[]) =>
  documents
    .filter(({ kind }) => kind === "inv")
    .reverse()
    .map(saleOf),
);

/** The sale invoices whose customer or number holds the text, the newest first. */
export function findSales(documents: readonly Document[], search: string): readonly Sale[] {
  const key = normalizeForSearch(search);
  const sales = newestSales(documents);
  return key ? sales.filter((sale) => searchKey(sale).includes(key)) : sales;
}

export const isCredit = ({ rest }: Sale) => rest >= 0.005;

/** What the sales came to, or what was left of them. */
export const salesText = (sales: readonly Sale[], amount: "total" | "rest") =>
  sumsText(sales, (sale) => ({ cur: sale.document.cur, amount: sale[amount] }));

/** What a line of a sale did to the stock of all warehouses; undefined when it moved nothing. */
export function lineMovement(items: readonly StockItem[], { id }: Document, line: number) {
  const item = itemsOfSaleMoves(items).get(id)?.[line];
  const move = item && movesById(item).get(saleMoveId(id, line));
  return (
    move && { before: round3(move.s + move.qo - move.qi), after: move.s, unit: item.unit ?? "" }
  );
}

const movesById = remember(
  (item: StockItem) => new Map(movesWithBalances(item).map((move) => [move.id, move])),
);
