import { appDisplayName } from "../../core/appInfo.ts";
import type { Cell } from "../../core/paper/csv.ts";
import { todayDashed } from "../../core/paper/fileNames.ts";
import type { Document } from "../../core/records/document.ts";
import type { CompanyInfo } from "../../core/records/settings.ts";
import { dmyToIsoDate } from "../../core/values/isoDates.ts";
import { remember } from "../../core/values/remember.ts";
import type { Walk } from "../../core/values/useWalk.ts";
import { buildEInvoiceDocument } from "./invoiceDocument.ts";
import { eInvoiceItemKey, type EInvoiceProfile } from "./profile.ts";
import type { CheckedInvoice } from "./readiness.ts";

/** The sales invoices, the newest first; those without a readable date last. */
export const salesInvoices = remember<readonly Document[], readonly Document[]>((documents) =>
  documents
    .filter(({ kind }) => kind === "inv")
    .map((document) => ({ document, day: dmyToIsoDate(document.d) }))
    .sort((a, b) => Number(a.day < b.day) - Number(a.day > b.day))
    .map(({ document }) => document),
);

export interface Named {
  key: string;
  name: string;
}

/** Who bought, and what was sold: each once, under its oldest name. */
export function listNames(): Walk<Document, { buyers: readonly Named[]; items: readonly Named[] }> {
  const buyers = new Map<string, string>();
  const items = new Map<string, string>();
  return {
    note({ pid, pn, lines }) {
      buyers.set(pid, pn);
      for (const line of lines) items.set(eInvoiceItemKey(line), line.n);
    },
    result: () => ({ buyers: named(buyers), items: named(items) }),
  };
}

const named = (names: ReadonlyMap<string, string>): readonly Named[] =>
  [...names].map(([key, name]) => ({ key, name }));

export const isReady = ({ block }: Pick<CheckedInvoice, "block">) => block.length === 0;

export const readyWord = (checked: CheckedInvoice) => (isReady(checked) ? "جاهزة" : "ناقصة");

/** The ready invoices in the authority's layout, as an unsigned draft. */
export const draftText = (
  checked: readonly CheckedInvoice[],
  profile: EInvoiceProfile,
  company: CompanyInfo,
) =>
  JSON.stringify(
    {
      note: "مسودة غير موقعة وغير مرسلة للمصلحة",
      documents: checked
        .filter(isReady)
        .map(({ invoice }) => buildEInvoiceDocument(invoice, profile, company)),
    },
    null,
    2,
  );

/** Every sales invoice with what it lacks, as lines of a spreadsheet. */
export const gapSheet = (checked: readonly CheckedInvoice[]): Cell[][] => [
  [appDisplayName],
  ["تقرير جاهزية الفاتورة الإلكترونية"],
  [
    `التاريخ: ${todayDashed().replaceAll("-", "/")}`,
    `جاهزة ${checked.filter(isReady).length} من ${checked.length}`,
  ],
  [],
  ["رقم الفاتورة", "التاريخ", "المشتري", "الحالة", "النواقص", "تنبيهات"],
  ...checked.map((row) => [
    row.invoice.no,
    row.invoice.d,
    row.invoice.pn,
    readyWord(row),
    row.block.join(" | "),
    row.warn.join(" | "),
  ]),
];
