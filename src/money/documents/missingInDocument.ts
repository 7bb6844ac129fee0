import type { Missing } from "../../core/forms/MissingNote.tsx";
import { typedAmount } from "../../core/values/numbers.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { missingBox } from "../missingBox.ts";
import type { DocumentDraft } from "./documentDraft.ts";
import { type DocumentForm, lineFieldId } from "./documentForm.ts";
import { isItemDocument, isPurchaseDocument } from "./documentKinds.ts";

/** Ids of the places to which the save button's note leads. */
export const documentPlaces = {
  party: "document-party",
  recipient: "document-recipient",
  box: "document-box",
  discount: "document-discount",
  paid: "document-paid",
  amount: "document-amount",
  due: "document-due",
};

interface ReadForm extends Pick<
  DocumentDraft,
  "kind" | "party" | "boxes" | "box" | "lines" | "total"
> {
  isDueValid: boolean;
}

/** The first thing that a document still lacks, in the order of its form. */
export const missingInDocument = (read: ReadForm, form: DocumentForm): Missing | undefined =>
  missingReceiver(read, form) ??
  (isItemDocument(read) ? missingInLines(read, form) : missingAmount(read, form)) ??
  (read.isDueValid ? undefined : { text: "اكتب تاريخ الميعاد ومبلغه.", field: documentPlaces.due });

/** Only an expense needs no account; who got it must be told all the same. */
function missingReceiver(read: ReadForm, { recipient }: DocumentForm): Missing | undefined {
  if (read.party) return undefined;
  if (read.kind === "pay")
    return recipient.trim()
      ? undefined
      : { text: "اكتب الصرف لمين", field: documentPlaces.recipient };
  const text = isPurchaseDocument(read) ? "اختار المورد" : "اختار العميل";
  return { text, field: documentPlaces.party };
}

function missingInLines({ kind, lines, total }: ReadForm, form: DocumentForm): Missing | undefined {
  const unclear = form.lines.find(({ q, p }) => [q, p].some(isUnclearNumber));
  const first = form.lines.find(({ n }) => n.trim()) ?? form.lines[0];
  // Who gives some away, or leaves some out, types 0.
  const begun = form.lines.find(({ n, q, p }) =>
    n.trim() ? !q.trim() || (typedAmount(q) > 0 && !p.trim()) : (q + p).trim(),
  );
  const open = unclear ?? (lines.length === 0 ? first : begun);
  if (open && !open.n.trim()) return { text: "اكتب الصنف", field: lineFieldId(open, "n") };
  if (open)
    return typedAmount(open.q) > 0
      ? { text: `اكتب سعر «${open.n.trim()}»`, field: lineFieldId(open, "p") }
      : { text: `اكتب كمية «${open.n.trim()}»`, field: lineFieldId(open, "q") };
  if (isUnclearNumber(form.disc)) return { text: "راجع رقم الخصم", field: documentPlaces.discount };
  if (kind !== "qt" && isUnclearNumber(form.paid))
    return { text: "راجع رقم المدفوع", field: documentPlaces.paid };
  if (total > 0) return undefined;
  const free = form.lines.find(({ n, p }) => n.trim() && !(typedAmount(p) > 0));
  return free
    ? { text: `اكتب سعر «${free.n.trim()}»`, field: lineFieldId(free, "p") }
    : { text: "الخصم أخد الإجمالي كله", field: documentPlaces.discount };
}

/** An expense without an account is told by its box alone. */
function missingAmount(read: ReadForm, { amount }: DocumentForm): Missing | undefined {
  if (!(read.total > 0) || isUnclearNumber(amount))
    return { text: "اكتب المبلغ.", field: documentPlaces.amount };
  if (read.party || read.box) return undefined;
  return read.boxes.length > 0
    ? { text: "اختار الخزينة", field: documentPlaces.box }
    : missingBox();
}
