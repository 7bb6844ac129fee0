/*
 * Turns an export invoice into a plain text message, a print document and the PDF rendered from
 * it. Both forms take parties, places and totals from the same helpers, which the preview uses as
 * well, so their figures agree. Totals are worked out from the lines on each call and never
 * stored. An invoice's own logo wins, even an empty one; only a null or absent logo falls back to
 * the custom brand picture.
 */
import { hasCustomLogo, logoUrl } from "../../core/forms/brand.ts";
import { renderDocumentPdf } from "../../core/paper/documentPdf.ts";
import type { PrintBlock, PrintDocument } from "../../core/paper/printDocument.ts";
import type { ExportInvoice } from "../../core/records/exportInvoice.ts";
import {
  addressLines,
  bagsText,
  bankRows,
  exportInvoiceTotals,
  exportLineTotals,
  exportMoney,
  filled,
  formatExportNumber,
  linePrice,
} from "./exportInvoices.ts";

/** Address of the picture at the head, "" for none. */
export const invoiceLogo = ({ logo }: Pick<ExportInvoice, "logo">) =>
  logo ?? (hasCustomLogo() ? logoUrl() : "");

/**
 * Two lines of 40 bags at 25 kg give "80 Bags | 2,000 Kg". A line without a bag weight adds its
 * bags but no kilos.
 */
export const quantityTotal = (invoice: ExportInvoice) => {
  const { bags, kg } = exportInvoiceTotals(invoice);
  return `${formatExportNumber(bags)} Bags | ${formatExportNumber(kg)} Kg`;
};
/**
 * Adds line totals that are already rounded, so the foot matches the column above it: 420 and
 * 452.5 make "$872.5".
 */
export const moneyTotal = (invoice: ExportInvoice) =>
  exportMoney(exportInvoiceTotals(invoice).tot, invoice.cur);

/** Who gets, who is told, who sells: a name with lines below it. */
export const invoiceParties = ({ cons, notify, sell, email }: ExportInvoice) => [
  { label: "Consignee", name: cons.n, lines: addressLines(cons) },
  { label: "Notify", name: notify.n, lines: addressLines(notify) },
  {
    label: "Seller | Shipper",
    name: sell.n,
    lines: [...addressLines(sell), ...(email.trim() ? [email] : [])],
  },
];

/**
 * Kept apart from the payment terms because those are labelled differently on screen and in print.
 * Blank places stay in this list; both callers pass it through filled.
 */
const places = ({ pol, pod, dest }: ExportInvoice): [string, string][] => [
  ["Port of Loading", pol],
  ["Port of delivery", pod],
  ["Country of destination", dest],
];
export const invoiceTerms = (invoice: ExportInvoice) =>
  filled([["Incoterms / payment", invoice.inco], ...places(invoice)]);

/** The invoice as a message. */
export function exportInvoiceText(invoice: ExportInvoice): string {
  // An empty reference leaves the bare word INVOICE. The array is not filtered, since its empty
  // strings are the spacing, so a missing date leaves a blank line. A party without a name is
  // skipped together with its address.
  const { ref, d, bank, lines, cur, note } = invoice;
  const bankLines = bankRows(bank);
  return [
    `INVOICE${ref && ` ${ref}`}`,
    d && `Date: ${d}`,
    "",
    ...invoiceParties(invoice).flatMap(({ label, name, lines: own }) =>
      name.trim() ? [`${label}: ${name}`, ...own, ""] : [],
    ),
    ...(bankLines.length > 0 ? ["Bank Account", ...bankLines.map(pairText), ""] : []),
    ...invoiceTerms(invoice).map(pairText),
    "",
    ...lines.map((line, index) => {
      // A line reads like "2) 40 Bags (1,000 Kg) - Sesame: $0.4525/kg = $452.5".
      const total = exportMoney(exportLineTotals(line).tot, cur);
      return `${index + 1}) ${bagsText(line)} - ${line.d}: ${linePrice(line, cur)} = ${total}`;
    }),
    "",
    `TOTAL = ${quantityTotal(invoice)}`,
    `TOTAL = ${moneyTotal(invoice)}`,
    ...(note ? ["", note] : []),
  ].join("\n");
}

const pairText = ([label, value]: [string, string]) => `${label}: ${value}`;

export const exportInvoicePdf = (invoice: ExportInvoice) =>
  renderDocumentPdf(exportInvoicePrint(invoice));

/**
 * Builds the blocks in reading order: cells, terms, goods, note. Only the goods table is
 * unconditional. Cells are filtered after name and address are joined, so an address without a
 * name still prints, unlike in the message.
 */
export function exportInvoicePrint(invoice: ExportInvoice): PrintDocument {
  const { ref, d, bank, lines, cur, note, inco } = invoice;
  const bankLines = bankRows(bank);
  const cells = [
    ...invoiceParties(invoice)
      .map(({ label, name, lines: own }) => ({
        h: label,
        l: [...(name.trim() ? [name] : []), ...own],
      }))
      .filter(({ l }) => l.length > 0),
    ...(bankLines.length > 0 ? [{ h: "Bank Account", l: bankLines.map(pairText) }] : []),
  ];
  const terms = filled([["Terms", inco], ...places(invoice)]);
  // The table has four columns, and head, widths, rows and foot must all keep four entries. The
  // widths are shares that add up to 1.
  const blocks: PrintBlock[] = [
    ...(cells.length > 0 ? [{ k: "grid" as const, cells }] : []),
    ...(terms.length > 0 ? [{ k: "kv" as const, items: terms }] : []),
    {
      k: "table",
      head: ["Qty.", "Item Description", "Price", "Total"],
      w: [0.28, 0.4, 0.15, 0.17],
      tc: 1,
      rows: lines.map((line) => [
        bagsText(line),
        line.d,
        linePrice(line, cur),
        exportMoney(exportLineTotals(line).tot, cur),
      ]),
      foot: [quantityTotal(invoice), "TOTAL", "", moneyTotal(invoice)],
    },
    ...(note ? [{ k: "text" as const, s: note }] : []),
  ];
  // A blank reference or date yields an empty string, which the filter removes, so the head has no
  // empty entries.
  return {
    lg: "en",
    brand: "",
    logo: invoiceLogo(invoice),
    title: "INVOICE",
    meta: [ref && `Invoice: ${ref}`, d && `Date: ${d}`].filter(Boolean),
    blocks,
  };
}
