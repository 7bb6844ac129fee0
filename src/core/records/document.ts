export type DocumentKind = "inv" | "pinv" | "qt" | "sret" | "pret" | "rcpt" | "pay";

/** An invoice, return, quotation or voucher. Saved documents are only added or deleted, never edited. */
export interface Document {
  /** Starts "doc-". */
  id: string;
  kind: DocumentKind;
  no: string;
  d: string;
  /** Warehouse id; absent for the main warehouse. */
  wh?: string;
  /** Party id; empty on a payment voucher without an account. */
  pid: string;
  /** Name and phone of the party when the document was saved. */
  pn: string;
  ph?: string;
  cur: string;
  lines: DocumentLine[];
  disc: number;
  /** VAT percent. */
  vr: number;
  /** Paid at once; 0 on quotations and vouchers. */
  paid: number;
  note: string;
  total: number;
  /** Ids of the party entries that the posting wrote. */
  eids: string[];
  /** Cash box and id of its entry, when money moved. */
  box?: string;
  ceid?: string;
  /** Party balance before and after. */
  bb: number;
  ba: number;
  /** Name of the user who saved it. */
  by?: string;
  /** Items that the posting created by name. */
  nit?: string[];
}

export interface DocumentLine {
  n: string;
  q: number;
  p: number;
  /** Id of the stock item, not of the line. */
  id?: string;
}
