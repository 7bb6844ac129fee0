import type { Document } from "../../core/records/document.ts";
import type { CompanyInfo } from "../../core/records/settings.ts";
import { entryOf } from "../../core/values/nameTable.ts";
import { rememberLast } from "../../core/values/remember.ts";
import type { Walk } from "../../core/values/useWalk.ts";
import { documentDay } from "../vatFigures.ts";
import {
  type EInvoiceBuyer,
  type EInvoiceIssuer,
  type EInvoiceItem,
  eInvoiceItemKey,
  type EInvoiceProfile,
} from "./profile.ts";

export interface EInvoiceCheck {
  /** What is missing: the invoice is ready when this is empty. */
  block: string[];
  /** What deserves a look. */
  warn: string[];
}

/** What a sales invoice still lacks for the authority's layout. It looks at presence, not at the form of a number. */
export const checkEInvoiceReadiness = (
  invoice: Document,
  { co, par, it }: EInvoiceProfile,
  { tax }: Pick<CompanyInfo, "tax">,
): EInvoiceCheck =>
  // Only what this invoice reads: a letter typed for one buyer checks his invoices alone.
  checkWith(
    invoice,
    tax,
    co,
    entryOf(par, invoice.pid),
    ...invoice.lines.map((line) => entryOf(it, eInvoiceItemKey(line))),
  );

const checkWith = rememberLast(
  (
    invoice: Document,
    tax: string,
    issuer: EInvoiceIssuer,
    buyer: Partial<EInvoiceBuyer> | undefined,
    ...items: (Partial<EInvoiceItem> | undefined)[]
  ): EInvoiceCheck => {
    const { cur, lines, disc, vr } = invoice;
    const block = companyGaps(issuer, tax);
    const warn: string[] = [];
    if (cur !== "EGP") block.push("عملة غير الجنيه: لازم سعر صرف البنك يوم الفاتورة");

    if (!buyer?.t) block.push("نوع المشتري");
    else if (buyer.t === "B" && !(buyer.id && hasAddress(buyer)))
      block.push("رقم تسجيل وعنوان المشتري");
    else if (buyer.t === "F" && !buyer.id) block.push("رقم ضريبي للمشتري الأجنبي");
    else if (buyer.t === "P" && !buyer.id)
      warn.push("رقم قومي المشتري (مطلوب لو الفاتورة فوق الحد اللي بتحدده المصلحة)");

    const uncoded = new Set<string>();
    lines.forEach(({ n, q, p }, i) => {
      if (!(q > 0 && p > 0)) block.push(`كمية أو سعر صفر في «${n}»`);
      const item = items[i];
      if (!(item?.ty && item.code && item.unit)) uncoded.add(n);
    });
    if (uncoded.size > 0) {
      const named = [...uncoded].slice(0, 3).join("، ");
      const more = uncoded.size > 3 ? ` و${uncoded.size - 3} كمان` : "";
      block.push(`كود صنف ووحدة: ${named}${more}`);
    }
    if (disc > 0 && vr > 0)
      warn.push(
        "فيه خصم على الفاتورة كلها: في نظام المصلحة الضريبة بتتحسب على كل بند، فالخصم لازم يتوزع على الأصناف ويتراجع الإجمالي",
      );
    if (!documentDay(invoice)) block.push("تاريخ الفاتورة");
    return { block, warn };
  },
);

/** What every invoice lacks as long as the company's own data lack it. */
export const companyGaps = (issuer: EInvoiceIssuer, tax: string): string[] => [
  ...(issuer.reg || tax ? [] : ["رقم تسجيل الشركة"]),
  ...(issuer.br ? [] : ["كود الفرع"]),
  ...(issuer.act ? [] : ["كود النشاط"]),
  ...(hasAddress(issuer) ? [] : ["عنوان الشركة"]),
];

const hasAddress = ({ gov, city, st, bld }: Partial<EInvoiceIssuer>) =>
  Boolean(gov && city && st && bld);

/** The invoice and what it still lacks. */
export interface CheckedInvoice extends EInvoiceCheck {
  invoice: Document;
}

export interface Readiness {
  checked: readonly CheckedInvoice[];
  /** How many invoices lack a thing, the most frequent first. */
  findings: readonly [finding: string, count: number][];
}

/** Checks invoices one after the other. */
export function checkInvoices(
  profile: EInvoiceProfile,
  company: Pick<CompanyInfo, "tax">,
): Walk<Document, Readiness> {
  const checked: CheckedInvoice[] = [];
  const counts = new Map<string, number>();
  return {
    note(invoice) {
      const check = checkEInvoiceReadiness(invoice, profile, company);
      checked.push({ invoice, ...check });
      for (const finding of check.block) {
        // Details after a colon don't tell findings apart.
        const colon = finding.indexOf(":");
        const key = colon < 0 ? finding : finding.slice(0, colon);
        counts.set(key, (counts.get(key) ?? 0) + 1);
      }
    },
    result: () => ({ checked, findings: [...counts].sort((a, b) => b[1] - a[1]) }),
  };
}
