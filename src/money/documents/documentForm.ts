import type { Document, DocumentKind } from "../../core/records/document.ts";
import { type DueForm, emptyDueForm } from "../../core/records/due.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import { formatDayMonthYear } from "../../core/values/dates.ts";
import { round2, sumBy, typedAmount } from "../../core/values/numbers.ts";

/** A line as it is typed. */
export interface LineForm {
  /** Tells lines apart while they are edited. */
  key: number;
  n: string;
  q: string;
  p: string;
  /** Stock item that the name was taken from. */
  id?: string;
  /** The price that came with the goods: no others keep it. */
  own?: string;
  /** What these goods cost in the document that this one is made from. */
  source?: { n: string; p: string; cur: string };
}

/** What the editor holds, as typed. One form serves all kinds, so a change of kind loses nothing. */
export interface DocumentForm {
  pid: string;
  /** Who gets the money of a payment voucher without an account. */
  recipient: string;
  lines: LineForm[];
  disc: string;
  hasVat: boolean;
  paid: string;
  /** Amount of a voucher. */
  amount: string;
  note: string;
  boxId: string;
  wh: string;
  d: string;
  due: DueForm;
  /** The block that an entitled user let pass. */
  acknowledged: string;
  /** Tells it from others that wait; an untouched form has none. */
  begunAt?: number;
  /** The document that this one is made from, with the value of its goods, until another discount is typed. */
  madeFrom: (Pick<Document, "kind" | "disc"> & { sub: number }) | undefined;
}

/** Of a line's name, quantity or price. */
export const lineFieldId = ({ key }: Pick<LineForm, "key">, cell: "n" | "q" | "p") =>
  `line-${key}-${cell}`;

let lastKey = 0;
export const blankLine = (): LineForm => ({ key: ++lastKey, n: "", q: "", p: "" });

export const emptyDocumentForm = (): DocumentForm => ({
  pid: "",
  recipient: "",
  lines: [blankLine()],
  disc: "",
  hasVat: false,
  paid: "",
  amount: "",
  note: "",
  boxId: "",
  wh: mainWarehouse.id,
  d: formatDayMonthYear(new Date()),
  due: emptyDueForm,
  acknowledged: "",
  madeFrom: undefined,
});

/** The form with what was typed. Goods that are delivered or come back in part take their part of the discount. */
export function changedForm(form: DocumentForm, fields: Partial<DocumentForm>): DocumentForm {
  const next = { ...form, ...fields };
  if (fields.disc !== undefined) return { ...next, madeFrom: undefined };
  if (!fields.lines || !next.madeFrom) return next;
  const { kind, disc, sub } = next.madeFrom;
  // Who gets a quoted piece cheaper keeps its discount; who gives half the price back gives half of what was paid.
  const value = sumBy(
    next.lines,
    ({ q, p, source }) => typedAmount(q) * typedAmount(kind === "qt" ? (source?.p ?? "") : p),
  );
  return { ...next, disc: String(round2(disc * Math.min(1, value / sub)) || "") };
}

/** The form after a save: the warehouse stays, and a block is not asked about twice. */
export const nextDocumentForm = ({ wh, acknowledged }: DocumentForm): DocumentForm => ({
  ...emptyDocumentForm(),
  wh,
  acknowledged,
});

/** Another document on the same goods: an invoice for a quotation, a return on an invoice. */
export const convertedForm = (form: DocumentForm, source: Document): DocumentForm => ({
  ...form,
  pid: source.pid,
  lines: source.lines.map(({ n, q, p, id }) => ({
    ...blankLine(),
    n,
    q: String(q),
    p: String(p),
    own: String(p),
    source: { n, p: String(p), cur: source.cur },
    ...(id && { id }),
  })),
  disc: source.disc > 0 ? String(source.disc) : "",
  madeFrom:
    source.disc > 0
      ? { kind: source.kind, disc: source.disc, sub: sumBy(source.lines, ({ q, p }) => q * p) }
      : undefined,
  hasVat: source.vr > 0,
  note: "",
  paid: "",
  boxId: "",
  // What was half typed waits.
  begunAt: Date.now(),
  amount: "",
});

export interface Conversion {
  label: string;
  target: DocumentKind;
}

/** What can be made of a stored document. */
export const conversions: Partial<Record<DocumentKind, Conversion>> = {
  qt: { label: "حوّل لفاتورة بيع", target: "inv" },
  inv: { label: "عمل مرتجع مبيعات على الفاتورة دي", target: "sret" },
  pinv: { label: "عمل مرتجع مشتريات على الفاتورة دي", target: "pret" },
};
