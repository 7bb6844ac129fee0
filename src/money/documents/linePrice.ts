import type { StockItem } from "../../core/records/stock.ts";
import { salePriceIn } from "../../core/values/salePrices.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import type { DocumentDraft } from "./documentDraft.ts";
import type { LineForm } from "./documentForm.ts";

type Deal = Pick<DocumentDraft, "kind" | "cur">;

/** A line at the price of its goods, unless another one was typed. */
export function pricedLine(line: LineForm, deal: Deal, items: readonly StockItem[]): LineForm {
  if (line.p && line.p !== line.own) return line;
  const own = ownPrice(line, deal, items);
  return { ...line, p: own, own };
}

/** What these goods were quoted or invoiced at, else what they sell for; "" for none. Goods may come back at any price. */
function ownPrice({ id, n, source }: LineForm, { kind, cur }: Deal, items: readonly StockItem[]) {
  if (source?.n === n && source.cur === cur) return source.p;
  const isSold = kind === "inv" || kind === "qt";
  const item = isSold ? findStockItem(items, id, n) : undefined;
  return String((item && salePriceIn(item, cur)) || "");
}
