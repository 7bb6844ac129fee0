import type { DocumentLine } from "../../core/records/document.ts";

/** What the tax authority wants to know beyond the books: the business, its buyers, codes of its items. */
export interface EInvoiceProfile {
  co: EInvoiceIssuer;
  /** By party id; invoices without a party share the empty one. */
  par: Readonly<Record<string, Partial<EInvoiceBuyer>>>;
  /** By `eInvoiceItemKey`. */
  it: Readonly<Record<string, Partial<EInvoiceItem>>>;
}

interface Address {
  gov: string;
  city: string;
  /** Street and building number. */
  st: string;
  bld: string;
}

/** Tax registration number, branch code and activity code. */
export interface EInvoiceIssuer extends Address {
  reg: string;
  br: string;
  act: string;
}

export interface EInvoiceBuyer extends Address {
  /** Company in Egypt, person, foreign; "" not chosen. */
  t: "" | "B" | "P" | "F";
  /** Registration number; of a person the national one. */
  id: string;
}

export interface EInvoiceItem {
  ty: "" | "GS1" | "EGS";
  code: string;
  /** Code of the unit in the authority's table. */
  unit: string;
}

const emptyAddress: Address = { gov: "", city: "", st: "", bld: "" };
export const emptyBuyer: EInvoiceBuyer = { t: "", id: "", ...emptyAddress };
export const emptyItem: EInvoiceItem = { ty: "", code: "", unit: "" };

export const defaultEInvoiceProfile: EInvoiceProfile = {
  co: { reg: "", br: "", act: "", ...emptyAddress },
  par: {},
  it: {},
};

/** Stored texts over empty ones; a record from a backup may hold anything. */
export const withTexts = <Entry extends object>(
  empty: Entry,
  stored: Partial<Entry> | null | undefined,
): Entry => ({
  ...empty,
  ...Object.fromEntries(
    Object.entries(stored ?? {}).filter(([, text]) => typeof text === "string"),
  ),
});

/** The stored profile over the default. */
export const profileInForce = (stored: Partial<EInvoiceProfile> | null): EInvoiceProfile => ({
  co: withTexts(defaultEInvoiceProfile.co, stored?.co),
  par: stored?.par ?? {},
  it: stored?.it ?? {},
});

/** Lines of one stock item share a code, lines without one share it by name. */
export const eInvoiceItemKey = ({ id, n }: DocumentLine) => id || `n:${n}`;
