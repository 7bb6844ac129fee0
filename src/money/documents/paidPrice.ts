import type { Document } from "../../core/records/document.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { priceWithout, salePriceIn } from "../../core/values/salePrices.ts";
import type { DocumentDraft } from "./documentDraft.ts";
import type { LineForm } from "./documentForm.ts";
import { isPurchaseDocument } from "./documentKinds.ts";

type Deal = Pick<DocumentDraft, "kind" | "party" | "cur">;

/** What is proposed for an item: in a return what the customer paid, in a purchase nothing. */
export const ownPrice = (deal: Deal, item: StockItem | undefined, documents: readonly Document[]) =>
  item && !isPurchaseDocument(deal)
    ? (paidPrice(deal, item, documents) ?? salePriceIn(item, deal.cur))
    : undefined;

/** A line whose goods or party became others: a price that came with them goes with them, one that was typed stays. */
export const repriced = (line: LineForm, before?: number, now?: number): LineForm => ({
  ...line,
  p: priceWithout(line.p, before) || String(now ?? ""),
});

/** What the customer of a return paid for an item the last time: prices change, and not all pay the same. */
export function paidPrice(
  { kind, party }: Pick<DocumentDraft, "kind" | "party">,
  { name }: Pick<StockItem, "name">,
  documents: readonly Document[],
): number | undefined {
  if (kind !== "sret" || !party) return undefined;
  const invoices = documents.filter((document) => document.kind === "inv");
  const invoiced = new Map(invoices.map(({ eids, lines }) => [eids[0], lines]));
  // The till writes a line of the account for each item.
  const bought = party.e.flatMap(
    ({ id, t, qo, p }) => invoiced.get(id) ?? (qo > 0 ? { n: t.replace("كاشير - ", ""), p } : []),
  );
  return bought.filter(({ n, p }) => n === name && p > 0).at(-1)?.p;
}
