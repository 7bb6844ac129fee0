import type { LangPrefs } from "../../core/language/langPrefs.ts";
import { translateFor } from "../../core/language/translate.ts";
import type { Document, DocumentKind } from "../../core/records/document.ts";

export interface DocumentKindRule {
  /** Stands before the number. */
  prefix: string;
  title: string;
  /** Whose account it is written to. A payment voucher may also have none. */
  party: "customer" | "supplier" | "any";
  family: "invoice" | "return" | "quotation" | "voucher";
  /** What it does to the books; a quotation does nothing. */
  posting?: DocumentPostingRule;
}

export interface DocumentPostingRule {
  /** Text and side of the party's line for the total; what is paid at once stands on the other side. */
  main: string;
  side: "db" | "cr";
  /** Text of the line for what is paid at once; vouchers have none. */
  payment?: string;
  /** Whether the goods of its lines come in or go out. */
  goods?: "qi" | "qo";
  cash: "inn" | "out";
  cashText: string;
}

/** The seven kinds, for the posting, the editor, the paper, the reconciliation and the recycle bin. */
export const documentKinds: Readonly<Record<DocumentKind, DocumentKindRule>> = {
  inv: {
    prefix: "ف-",
    title: "فاتورة",
    party: "customer",
    family: "invoice",
    posting: {
      main: "فاتورة رقم",
      side: "db",
      payment: "دفعة على فاتورة",
      goods: "qo",
      cash: "inn",
      cashText: "دفعة فاتورة",
    },
  },
  pinv: {
    prefix: "ش-",
    title: "فاتورة مشتريات",
    party: "supplier",
    family: "invoice",
    posting: {
      main: "فاتورة مشتريات رقم",
      side: "cr",
      payment: "دفعة على فاتورة",
      goods: "qi",
      cash: "out",
      cashText: "دفعة فاتورة مشتريات",
    },
  },
  qt: { prefix: "ع-", title: "عرض سعر", party: "customer", family: "quotation" },
  sret: {
    prefix: "مب-",
    title: "مرتجع مبيعات",
    party: "customer",
    family: "return",
    posting: {
      main: "مرتجع مبيعات رقم",
      side: "cr",
      payment: "رد مبلغ مرتجع",
      goods: "qi",
      cash: "out",
      cashText: "رد مرتجع مبيعات",
    },
  },
  pret: {
    prefix: "مش-",
    title: "مرتجع مشتريات",
    party: "supplier",
    family: "return",
    posting: {
      main: "مرتجع مشتريات رقم",
      side: "db",
      payment: "استلام مبلغ مرتجع",
      goods: "qo",
      cash: "inn",
      cashText: "استلام مرتجع مشتريات",
    },
  },
  rcpt: {
    prefix: "س-",
    title: "سند قبض",
    party: "customer",
    family: "voucher",
    posting: { main: "سند قبض رقم", side: "cr", cash: "inn", cashText: "سند قبض" },
  },
  pay: {
    prefix: "ص-",
    title: "سند صرف نقدية",
    party: "any",
    family: "voucher",
    posting: { main: "سند صرف رقم", side: "db", cash: "out", cashText: "سند صرف" },
  },
};

type OfKind = Pick<Document, "kind">;

// A kind that this version does not know, from another device, reads as a receipt voucher.
export const documentKindRule = ({ kind }: OfKind): DocumentKindRule =>
  documentKinds[kind] ?? documentKinds.rcpt;

/** Has item lines. */
export const isItemDocument = (document: OfKind) => documentKindRule(document).family !== "voucher";

/** Moves stock. */
export const isStockDocument = (document: OfKind) =>
  documentKindRule(document).posting?.goods !== undefined;

/** Its party is a supplier. */
export const isPurchaseDocument = (document: OfKind) =>
  documentKindRule(document).party === "supplier";

export const isReturnDocument = (document: OfKind) =>
  documentKindRule(document).family === "return";

export const documentTitle = (document: OfKind, language: LangPrefs["doc"] = "ar") =>
  translateFor(language, documentKindRule(document).title);

const totalLabels: Record<DocumentKindRule["family"], string> = {
  invoice: "إجمالي الفاتورة",
  return: "إجمالي المرتجع",
  quotation: "إجمالي العرض",
  voucher: "إجمالي الفاتورة",
};

/** Arabic; the paper translates it with its other words. */
export const documentTotalLabel = (document: OfKind) =>
  totalLabels[documentKindRule(document).family];
