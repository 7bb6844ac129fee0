import type { Missing } from "../../core/forms/MissingNote.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Document, DocumentKind, DocumentLine } from "../../core/records/document.ts";
import type { DueRequest } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { mainWarehouse, type Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { formatDayMonthYear } from "../../core/values/dates.ts";
import { dueFromForm, isDueFormValid } from "../../core/values/dues.ts";
import { type NewId, newId } from "../../core/values/ids.ts";
import { typedAmount, round2 } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import type { DocumentForm, LineForm } from "./documentForm.ts";
import { documentKindRule, isItemDocument, isStockDocument } from "./documentKinds.ts";
import { documentNumber } from "./documentNumber.ts";
import { balanceAfterDocument, documentCashAmount, documentTotals } from "./documentTotals.ts";
import { missingInDocument } from "./missingInDocument.ts";

/** The records that a form is read against. */
export interface DocumentGround {
  parties: readonly Party[];
  boxes: readonly CashBox[];
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  vatRate: number;
}

/** What the form means for one kind of document. */
export interface DocumentDraft {
  kind: DocumentKind;
  party: Party | undefined;
  cur: string;
  lines: DocumentLine[];
  disc: number;
  vr: number;
  /** Total of an item document, amount of a voucher. */
  total: number;
  paid: number;
  rest: number;
  /** Boxes that fit the currency, and the chosen one among them. */
  boxes: readonly CashBox[];
  box: CashBox | undefined;
  wh: string;
  /** Why saving needs an entitled user's word. */
  block: string;
  /** What it still lacks. */
  missing: Missing | undefined;
  canSave: boolean;
}

export function readDocumentForm(
  kind: DocumentKind,
  form: DocumentForm,
  ground: DocumentGround,
): DocumentDraft {
  const hasItems = isItemDocument({ kind });
  const isExpense = kind === "pay";
  const party = fittingParty(kind, findRecord(ground.parties, form.pid));
  const lines = hasItems ? cleanLines(form.lines) : [];
  const vr = hasItems && form.hasVat ? ground.vatRate : 0;
  const disc = hasItems ? Math.max(typedAmount(form.disc), 0) : 0;
  const total = hasItems ? documentTotals(lines, disc, vr).total : typedAmount(form.amount);
  const takesPayment = hasItems && kind !== "qt";
  const paid = takesPayment ? Math.min(Math.max(typedAmount(form.paid), 0), total) : 0;
  const rest = Math.max(0, round2(total - paid));
  const boxes = party
    ? ground.boxes.filter(({ cur }) => cur === party.cur)
    : isExpense
      ? ground.boxes
      : [];
  const box = kind === "qt" ? undefined : findRecord(boxes, form.boxId);
  const wh = ground.whs.some(({ id }) => id === form.wh) ? form.wh : mainWarehouse.id;
  const isInvoice = documentKindRule({ kind }).family === "invoice";
  const block = isInvoice ? blockOf(party, lines, ground.items) : "";

  const cur = party?.cur ?? box?.cur ?? "EGP";
  const read = { kind, party, cur, lines, disc, vr, total, paid, rest, boxes, box, wh, block };
  const isDueValid = !isInvoice || rest === 0 || isDueFormValid(form.due);
  const missing = missingInDocument({ ...read, isDueValid }, form);
  const canSave = !missing && (!block || form.acknowledged === block);
  return { ...read, missing, canSave };
}

/** Money that no cash box would record, though there is one for it. */
export const lacksBox = (draft: DocumentDraft): boolean =>
  draft.boxes.length > 0 && !draft.box && documentCashAmount(draft) > 0;

/** The record of a draft that can be saved; the posting adds what it wrote. */
export function buildDocument(
  draft: DocumentDraft,
  form: DocumentForm,
  documents: readonly Document[],
  makeId: NewId = newId,
): Document {
  const { kind, party, cur, lines, disc, vr, total, paid, wh } = draft;
  const bb = party ? partyBalance(party) : 0;
  const document: Document = {
    id: makeId("doc"),
    kind,
    no: documentNumber(kind, documents),
    d: form.d.trim() || formatDayMonthYear(new Date()),
    pid: party?.id ?? "",
    pn: party?.name ?? form.recipient.trim(),
    cur,
    lines,
    disc,
    vr,
    paid,
    note: form.note.trim(),
    total,
    eids: [],
    bb,
    ba: party ? balanceAfterDocument({ kind, total, paid }, bb) : 0,
  };
  if (party?.ph) document.ph = party.ph;
  if (isStockDocument(document) && wh !== mainWarehouse.id) document.wh = wh;
  return document;
}

/** The due for what an invoice leaves open. */
export const requestedDue = (
  { kind, rest }: DocumentDraft,
  { due }: DocumentForm,
): DueRequest | undefined =>
  documentKindRule({ kind }).family === "invoice" && due.on && rest > 0
    ? dueFromForm(due, rest)
    : undefined;

/** Lines that say what, how many and at which price; the others are dropped. */
export const cleanLines = (lines: readonly LineForm[]): DocumentLine[] =>
  lines
    .map(({ n, q, p, id }) => ({
      n: n.trim(),
      q: typedAmount(q),
      p: typedAmount(p),
      ...(id && { id }),
    }))
    .filter(({ n, q, p }) => n !== "" && q > 0 && p >= 0);

/** The parties that a kind of document can be written for. */
export function partiesFor(kind: DocumentKind, parties: readonly Party[]): readonly Party[] {
  return documentKindRule({ kind }).party === "any"
    ? parties
    : parties.filter((party) => fittingParty(kind, party));
}

function fittingParty(kind: DocumentKind, party: Party | undefined): Party | undefined {
  const wanted = documentKindRule({ kind }).party;
  const isSupplier = party?.k === "s";
  return wanted === "any" || isSupplier === (wanted === "supplier") ? party : undefined;
}

function blockOf(
  party: Party | undefined,
  lines: readonly DocumentLine[],
  items: readonly StockItem[],
): string {
  if (party?.blk) return `الحساب ${party.name} محظور`;
  const hasBlocked = lines.some(({ id, n }) => findStockItem(items, id, n)?.blk);
  return hasBlocked ? "فيه صنف محظور في الفاتورة" : "";
}
