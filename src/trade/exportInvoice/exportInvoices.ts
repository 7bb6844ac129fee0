/*
 * Makes, copies and dates export invoices and works out their figures. Bags, weights and prices
 * stay in the record as typed text and are read anew on each call: one line is priced first, the
 * invoice adds up its lines, and small formatters turn the results into text for list, preview,
 * message and print. The functions keep no state and leave their arguments unchanged.
 */
import {
  type AddressBlock,
  type BankAccount,
  emptyExportLine,
  type ExportInvoice,
  type ExportInvoiceLine,
  type ExportInvoiceStore,
} from "../../core/records/exportInvoice.ts";
import { parseDateThisYear } from "../../core/values/dates.ts";
import type { NewId } from "../../core/values/ids.ts";
import { formatPrice, readTypedNumber, round2, sumBy } from "../../core/values/numbers.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";

/** Written straight before the number, in the order of the choice. */
export const exportCurrencyPrefix: ReadonlyMap<string, string> = new Map([
  ["USD", "$"],
  ["EUR", "€"],
  ["SAR", "SAR "],
  ["AED", "AED "],
  ["GBP", "£"],
  ["KWD", "KWD "],
  ["EGP", "EGP "],
]);

/**
 * A new basis needs an entry here and a branch in exportLineTotals, which otherwise prices it per
 * bag.
 */
const basisSuffix: ReadonlyMap<string, string> = new Map([
  ["ton", "/ton"],
  ["kg", "/kg"],
  ["bag", "/bag"],
]);

/**
 * Takes the first bank, or null if there is none. The currency must follow the spread defaults, so
 * that a blank one becomes USD instead of overwriting it.
 */
export function newExportInvoice(
  { sell, banks, dflt }: ExportInvoiceStore,
  newId: NewId,
  now = new Date(),
): ExportInvoice {
  const month = new Intl.DateTimeFormat("en-GB", { month: "short" }).format(now).toUpperCase();
  return {
    id: newId("x"),
    ref: "",
    d: `${now.getDate()} ${month} ${now.getFullYear()}`,
    pid: "",
    cons: { n: "", a: "" },
    notify: { n: "", a: "" },
    sell: { n: sell.n, a: sell.a },
    email: sell.email,
    bank: banks[0] ?? null,
    ...dflt,
    cur: dflt.cur || "USD",
    lines: [emptyExportLine],
    note: "",
    ts: now.getTime(),
  };
}

/** Also as a new invoice is dated: "24 DEC 2026". */
export function readExportDate(text: string): Date | null {
  // Three or four letters, because British English may shorten September to "Sept". Three letters
  // that are no month pass this pattern but give an invalid Date, which ends as null like other
  // unreadable text.
  const inWords = /^\d{1,2} [a-z]{3,4} \d{4}$/i.test(text.trim());
  const date = inWords ? new Date(text) : parseDateThisYear(text);
  return date && !Number.isNaN(date.getTime()) ? date : null;
}

/**
 * A shallow copy: addresses, bank and lines are shared with the source, so later edits must
 * replace these objects and not change them in place.
 */
export const copyExportInvoice = (
  invoice: ExportInvoice,
  newId: NewId,
  now = new Date(),
): ExportInvoice => ({ ...invoice, id: newId("x"), ref: "", ts: now.getTime() });

/** 0 for what is no number; words behind it are passed over ("25 kg"). */
export const readExportNumber = (text: string) => readTypedNumber(text) || 0;

/** A word may follow the number, but no letter stand for a digit: "25 kg" is clear, "1O0" and "42O" are not. */
export const isUnclearExportNumber = (text: string) =>
  isUnclearNumber(text.replace(/(?<=\p{Nd})(?:\s+\P{Nd}+|\P{Nd}{2,})$/u, ""));

/**
 * One unclear field in one line is enough. A trailing word is cut before the test, so "25 kg" is
 * judged as "25", but "12,5 kg" as "12,5", which stays unclear.
 */
export const hasUnclearNumber = ({ lines }: Pick<ExportInvoice, "lines">) =>
  lines.some(({ b, kpb, p }) => [b, kpb, p].some(isUnclearExportNumber));

export const formatExportNumber = (amount: number, decimals = 2) =>
  new Intl.NumberFormat("en-US", { maximumFractionDigits: decimals }).format(amount);

/**
 * For 40 bags of 25 kg at 420 a ton: 1,000 kg / 1,000 × 420 = 420. Unreadable text counts as 0, so
 * the result is a number in any case, and ok tells a missing weight from a real zero.
 */
export function exportLineTotals({ b, kpb, p, basis }: ExportInvoiceLine) {
  const bags = readExportNumber(b);
  const weight = readExportNumber(kpb);
  const kg = bags * weight;
  const priced = basis === "ton" ? kg / 1000 : basis === "kg" ? kg : bags;
  const tot = round2(priced * readExportNumber(p));
  // Without the weight of a bag nothing is priced by weight.
  return { bags, kg, tot, ok: basis === "bag" || weight > 0 };
}

/**
 * Sums the rounded line totals and does not round again; the two-decimal limit in
 * formatExportNumber keeps floating-point remainders out of sight.
 */
export function exportInvoiceTotals({ lines }: Pick<ExportInvoice, "lines">) {
  const totals = lines.map(exportLineTotals);
  return {
    bags: sumBy(totals, ({ bags }) => bags),
    kg: sumBy(totals, ({ kg }) => kg),
    tot: sumBy(totals, ({ tot }) => tot),
  };
}

/**
 * With no weight the bracket is left out: "40 Bags" instead of "40 Bags (1,000 Kg)".
 */
export function bagsText(line: ExportInvoiceLine): string {
  const { bags, kg } = exportLineTotals(line);
  return `${formatExportNumber(bags)} Bags${kg ? ` (${formatExportNumber(kg)} Kg)` : ""}`;
}

/**
 * A currency outside the map is written as its code and a space. The formatter can be swapped
 * because prices need more decimals than totals.
 */
export const exportMoney = (amount: number, cur: string, format = formatExportNumber) =>
  (exportCurrencyPrefix.get(cur) ?? `${cur} `) + format(amount);

/**
 * Uses formatPrice, as two decimals would turn 0.4525 per kg into 0.45 and no longer fit the total
 * beside it.
 */
export const linePrice = ({ p, basis }: ExportInvoiceLine, cur: string) =>
  exportMoney(readExportNumber(p), cur, formatPrice) + (basisSuffix.get(basis) ?? "");

/** Label and value of what is filled in. */
export const bankRows = (bank: BankAccount | null): [string, string][] =>
  filled([
    ["IBAN", bank?.iban],
    ["Account Name", bank?.an],
    ["Account Number", bank?.no],
    ["Bank Name", bank?.bk],
    ["SWIFT CODE", bank?.sw],
  ]);

/**
 * Trims only for the test; the value itself is passed on as typed.
 */
export const filled = (rows: readonly [string, string | undefined][]) =>
  rows.filter((row): row is [string, string] => Boolean(row[1]?.trim()));

export const addressLines = ({ a }: AddressBlock) =>
  a.split("\n").filter((line) => line.trim() !== "");
