import { completeRecord, type Sample, shapeOf } from "./complete.ts";

export interface AddressBlock {
  n: string;
  /** One line of the address a line. */
  a: string;
}

/** A bank account on an invoice, or a saved one: only that has an id and a label. */
export interface BankAccount {
  id: string;
  l: string;
  iban: string;
  an: string;
  no: string;
  bk: string;
  sw: string;
}

/** Every field as it was typed. The price is per ton, kilogram or bag. */
export interface ExportInvoiceLine {
  b: string;
  kpb: string;
  d: string;
  p: string;
  basis: string;
}

export interface ExportInvoice {
  id: string;
  ref: string;
  d: string;
  /** Customer, for information only. */
  pid: string;
  cons: AddressBlock;
  notify: AddressBlock;
  sell: AddressBlock;
  email: string;
  bank: BankAccount | null;
  inco: string;
  pol: string;
  pod: string;
  dest: string;
  cur: string;
  lines: ExportInvoiceLine[];
  note: string;
  ts: number;
  /** Absent: the application's own; "": none; else a picture of this invoice. */
  logo?: string | undefined;
  /** Shipment. */
  shp?: string;
}

/** All export invoices, newest first, with what fills a new one. */
export interface ExportInvoiceStore {
  cons: (AddressBlock & { id: string })[];
  banks: BankAccount[];
  sell: AddressBlock & { email: string };
  dflt: Pick<ExportInvoice, "inco" | "pol" | "pod" | "dest" | "cur">;
  recs: ExportInvoice[];
}

export const emptyExportInvoices: ExportInvoiceStore = {
  cons: [],
  banks: [],
  sell: { n: "", a: "", email: "" },
  dflt: { inco: "", pol: "", pod: "", dest: "", cur: "USD" },
  recs: [],
};

const address = { n: "", a: "" };
const bank = { id: "", l: "", iban: "", an: "", no: "", bk: "", sw: "" };
const shape = shapeOf({
  cons: [{ id: "", ...address }],
  banks: [bank],
  sell: emptyExportInvoices.sell,
  dflt: emptyExportInvoices.dflt,
  recs: [
    {
      id: "",
      ref: "",
      d: "",
      pid: "",
      cons: address,
      notify: address,
      sell: address,
      email: "",
      "bank?": bank,
      inco: "",
      pol: "",
      pod: "",
      dest: "",
      cur: "USD",
      lines: [{ b: "", kpb: "", d: "", p: "", basis: "ton" }],
      note: "",
      ts: 0,
      "logo?": "",
      "shp?": "",
    },
  ],
} satisfies Omit<Sample<ExportInvoiceStore>, "recs"> & { recs: readonly [object] });

const normalized = new WeakMap<object, ExportInvoiceStore>();

/** A stored value, of any age and from any device, with every field of its type. The same value gives the same result. */
export function normalizeExportInvoices(stored: unknown): ExportInvoiceStore {
  if (typeof stored !== "object" || stored === null || Array.isArray(stored))
    return emptyExportInvoices;
  let store = normalized.get(stored);
  if (!store) {
    const whole = completeRecord(stored, shape, "xin") as ExportInvoiceStore;
    const recs = whole.recs.map((invoice) => ({
      ...invoice,
      bank: invoice.bank ?? null,
      lines: invoice.lines.length > 0 ? invoice.lines : [emptyExportLine],
    }));
    store = { ...whole, recs };
    normalized.set(stored, store);
    normalized.set(store, store);
  }
  return store;
}

export const emptyExportLine: ExportInvoiceLine = { b: "", kpb: "", d: "", p: "", basis: "ton" };
