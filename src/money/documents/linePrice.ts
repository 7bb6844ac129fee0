import type { Document, DocumentKind, DocumentLine } from "../../core/records/document.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { tillDiscountText, tillText } from "../../core/records/posSale.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { round2 } from "../../core/values/numbers.ts";
import { RecordIndex } from "../../core/values/recordIndex.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { salePriceIn } from "../../core/values/salePrices.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import { type DocumentDraft, type DocumentGround, readDocumentForm } from "./documentDraft.ts";
import type { DocumentForm, LineForm } from "./documentForm.ts";
import { isPurchaseDocument } from "./documentKinds.ts";
import { documentTotals } from "./documentTotals.ts";

type Deal = Pick<DocumentDraft, "kind" | "party" | "cur" | "madeFrom">;

/** A line at the price of its goods, unless another one was typed. */
export function pricedLine(line: LineForm, deal: Deal, ground: DocumentGround): LineForm {
  if (line.p && line.p !== line.own) return line;
  const own = ownPrice(line, deal, ground);
  return { ...line, p: own, own };
}

/** The lines of a form whose kind or party became another; an account that was just opened has a currency alone. */
export function pricedLines(
  kind: DocumentKind,
  form: DocumentForm,
  ground: DocumentGround,
  cur?: string,
): LineForm[] {
  const draft = readDocumentForm(kind, form, ground);
  return form.lines.map((line) => pricedLine(line, { ...draft, ...(cur && { cur }) }, ground));
}

/** What these goods were quoted or invoiced at, else what this customer paid, else the sale price; "" for none. */
function ownPrice(
  { id, n, source }: LineForm,
  { kind, party, cur, madeFrom }: Deal,
  { items, documents }: DocumentGround,
): string {
  if (source?.n === n && source.cur === cur) return source.p;
  const item = isPurchaseDocument({ kind }) ? undefined : findStockItem(items, id, n);
  if (!item) return "";
  const paid = kind === "sret" && party && paidPrices(party, documents, !madeFrom).get(item.name);
  return String(paid || salePriceIn(item, cur) || "");
}

const invoices = new RecordIndex<Document>(({ kind, eids }) => (kind === "inv" && eids[0]) || "");

/** What a customer paid for each of his goods the last time: prices change, and not all pay the same. */
const paidPrices = rememberLast((party: Party, documents: readonly Document[], isNet: boolean) => {
  const prices = new Map<string, number>();
  // The till writes a line of the account for each item, then one for the discount, all at one time.
  for (const sale of groupBy(party.e, ({ id, ts }) => ts ?? id).values()) {
    const { lines, disc } = invoices.find(documents, sale[0]!.id) ?? {
      lines: sale.filter(({ qo }) => qo > 0).map(soldLine),
      disc: sale.find(({ t }) => t.startsWith(tillDiscountText))?.cr ?? 0,
    };
    const { sub, base } = documentTotals(lines, isNet ? disc : 0, 0);
    for (const { n, p } of lines)
      if (p > 0) prices.set(n, base < sub ? round2((p * base) / sub) : p);
  }
  return prices;
});

const soldLine = ({ t, qo, p }: LedgerEntry): DocumentLine => ({
  n: t.replace(tillText(""), ""),
  q: qo,
  p,
});
