import type { Document, DocumentLine } from "../../core/records/document.ts";
import type { CompanyInfo } from "../../core/records/settings.ts";
import { dmyToIsoDate } from "../../core/values/isoDates.ts";
import { entryOf } from "../../core/values/nameTable.ts";
import { sumBy } from "../../core/values/numbers.ts";
import {
  emptyBuyer,
  emptyItem,
  eInvoiceItemKey,
  type EInvoiceProfile,
  withTexts,
} from "./profile.ts";

/** The five decimals of the authority's layout; halves go up. */
const round5 = (amount: number) => Math.round(amount * 100_000) / 100_000;

/**
 * A ready invoice in the authority's layout "Invoice v1.0", not signed. VAT is worked out line by line before the
 * discount: with both, the total differs from that of the books, and the check warns of it.
 */
export function buildEInvoiceDocument(
  invoice: Document,
  { co, par, it }: EInvoiceProfile,
  company: Pick<CompanyInfo, "tax" | "name">,
) {
  const buyer = withTexts(emptyBuyer, entryOf(par, invoice.pid));
  const rate = invoice.vr || 0;
  const discount = invoice.disc || 0;
  const taxed = (amount: number) =>
    rate > 0 ? [{ taxType: "T1", amount, subType: "", rate }] : [];

  const lineOf = (line: DocumentLine) => {
    const item = withTexts(emptyItem, entryOf(it, eInvoiceItemKey(line)));
    const sales = round5(line.q * line.p);
    const tax = rate > 0 ? round5((sales * rate) / 100) : 0;
    return {
      description: line.n,
      itemType: item.ty,
      itemCode: item.code,
      unitType: item.unit,
      quantity: round5(line.q),
      unitValue: { currencySold: "EGP", amountEGP: round5(line.p) },
      salesTotal: sales,
      total: round5(sales + tax),
      valueDifference: 0,
      totalTaxableFees: 0,
      netTotal: sales,
      itemsDiscount: 0,
      taxableItems: taxed(tax),
      internalCode: "",
    };
  };
  const invoiceLines = invoice.lines.map(lineOf);
  const sales = round5(sumBy(invoiceLines, ({ salesTotal }) => salesTotal));
  const tax = round5(
    sumBy(invoiceLines, ({ taxableItems }) => sumBy(taxableItems, ({ amount }) => amount)),
  );
  return {
    document: {
      issuer: {
        type: "B",
        id: co.reg || company.tax,
        name: company.name,
        address: {
          branchId: co.br,
          country: "EG",
          governate: co.gov,
          regionCity: co.city,
          street: co.st,
          buildingNumber: co.bld,
        },
      },
      receiver: {
        type: buyer.t,
        id: buyer.id,
        name: invoice.pn,
        address: {
          country: "EG",
          governate: buyer.gov,
          regionCity: buyer.city,
          street: buyer.st,
          buildingNumber: buyer.bld,
        },
      },
      documentType: "i",
      documentTypeVersion: "1.0",
      dateTimeIssued: `${dmyToIsoDate(invoice.d)}T00:00:00Z`,
      taxpayerActivityCode: co.act,
      internalId: invoice.no,
      invoiceLines,
      totalSalesAmount: sales,
      totalDiscountAmount: 0,
      netAmount: sales,
      taxTotals: tax > 0 ? [{ taxType: "T1", amount: tax }] : [],
      extraDiscountAmount: round5(discount),
      totalItemsDiscountAmount: 0,
      totalAmount: round5(sales + tax - discount),
    },
  };
}
