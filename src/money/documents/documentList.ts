import type { Document } from "../../core/records/document.ts";
import { round2 } from "../../core/values/numbers.ts";
import { allTime, type Period, periodDays } from "../../core/values/periods.ts";
import { dayNumber, dayOfRecord } from "../../core/values/recordDays.ts";
import { documentKindRule } from "./documentKinds.ts";
import { type PaymentStatus, paymentStatus } from "./documentTotals.ts";

export interface DocumentFilters extends Period {
  status: keyof typeof statusFilters;
  /** A currency's code, or "all". */
  cur: string;
}

export const noFilters: DocumentFilters = { status: "all", cur: "all", ...allTime };

type Rule = (document: Document, status: PaymentStatus) => boolean;

const rules = {
  all: () => true,
  sc: ({ kind }, status) => kind === "inv" && status === "cash",
  sk: ({ kind }, status) => kind === "inv" && status === "credit",
  pc: ({ kind }, status) => kind === "pinv" && status === "cash",
  pk: ({ kind }, status) => kind === "pinv" && status === "credit",
  part: (_, status) => status === "part",
  vch: (document) => documentKindRule(document).family === "voucher",
  qt: ({ kind }) => kind === "qt",
  ret: (document) => documentKindRule(document).family === "return",
} satisfies Record<string, Rule>;

export const statusFilters = {
  all: "الكل",
  sc: "مبيعات نقدي",
  sk: "مبيعات آجل",
  pc: "مشتريات نقدي",
  pk: "مشتريات آجل",
  part: "مدفوع جزء",
  vch: "سندات",
  qt: "عروض أسعار",
  ret: "مرتجعات",
} satisfies Record<keyof typeof rules, string>;

/** The documents that pass all filters, newest first. */
export function filterDocuments(
  documents: readonly Document[],
  { status, cur, ...period }: DocumentFilters,
  now = new Date(),
): Document[] {
  const [first, last] = periodDays(period, now);
  const today = dayNumber(now);
  const isInPeriod = (document: Document) => {
    if (!period.from && !period.to) return true;
    const day = dayOfRecord(document, today);
    return day !== undefined && day >= first && day <= last;
  };
  const rule: Rule = rules[status];
  const found: Document[] = [];
  for (let i = documents.length - 1; i >= 0; i--) {
    const document = documents[i]!;
    if (
      (cur === "all" || document.cur === cur) &&
      (status === "all" || rule(document, paymentStatus(document))) &&
      isInPeriod(document)
    )
      found.push(document);
  }
  return found;
}

/** What an invoice leaves open; none for papers without such a state. */
export function openAmount(document: Document): number | undefined {
  const status = paymentStatus(document);
  return status === "vch" || status === "na" ? undefined : round2(document.total - document.paid);
}

export interface DocumentListTotal {
  cur: string;
  kind: Document["kind"];
  total: number;
  paid: number;
  rest: number;
}

/** Sums of the invoices by currency and kind, in the order in which they first appear. */
export function documentListTotals(documents: readonly Document[]): DocumentListTotal[] {
  const sums = new Map<string, Omit<DocumentListTotal, "rest">>();
  for (const document of documents) {
    if (openAmount(document) === undefined) continue;
    const { cur, kind } = document;
    const key = `${cur} ${kind}`;
    let sum = sums.get(key);
    if (!sum) sums.set(key, (sum = { cur, kind, total: 0, paid: 0 }));
    sum.total += document.total;
    sum.paid += document.paid;
  }
  return [...sums.values()].map((sum) => {
    const [total, paid] = [round2(sum.total), round2(sum.paid)];
    return { ...sum, total, paid, rest: round2(total - paid) };
  });
}
