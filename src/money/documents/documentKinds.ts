import type { LangPrefs } from "../../core/language/langPrefs.ts";
import { translateFor } from "../../core/language/translate.ts";
import type { Document, DocumentKind } from "../../core/records/document.ts";
import { nameTable } from "../../core/values/nameTable.ts";

export interface DocumentKindRule {
  /** Stands before the number. */
  prefix: string;
  title: string;
  /** Whose account it is written to. A payment voucher may also have none. */
  party: "customer" | "supplier" | "any";
  family: "invoice" | "return" | "quotation" | "voucher";
  /** What the editor calls it. */
  tab: string;
  paper: DocumentPaperWords;
  /** What it does to the books; a quotation does nothing. */
  posting?: DocumentPostingRule;
}

export interface DocumentPaperWords {
  /** Before the party's name: on the paper, in the PDF and in a message. */
  party: string;
  pdfParty: string;
  messageParty: string;
  /** Who signs; the first stands where reading starts. */
  signers: readonly [string, string];
  /** Name of a voucher's one sum. */
  amount?: string;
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

const customerPaper: DocumentPaperWords = {
  party: "السيد / السادة",
  pdfParty: "السيد / السادة",
  messageParty: "السيد",
  signers: ["المستلم", "البائع"],
};
const supplierPaper: DocumentPaperWords = {
  party: "المورد السيد / السادة",
  pdfParty: "المورد",
  messageParty: "المورد",
  signers: ["المورد", "المستلم (المشتري)"],
};

/** The seven kinds, for the posting, the editor, the paper, the reconciliation and the recycle bin. */
export const documentKinds = nameTable<Readonly<Record<DocumentKind, DocumentKindRule>>>({
  inv: {
    prefix: "ف-",
    title: "فاتورة",
    party: "customer",
    family: "invoice",
    tab: "فاتورة بيع",
    paper: customerPaper,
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
    tab: "فاتورة شراء",
    paper: supplierPaper,
    posting: {
      main: "فاتورة مشتريات رقم",
      side: "cr",
      payment: "دفعة على فاتورة",
      goods: "qi",
      cash: "out",
      cashText: "دفعة فاتورة مشتريات",
    },
  },
  qt: {
    prefix: "ع-",
    title: "عرض سعر",
    party: "customer",
    family: "quotation",
    tab: "عرض سعر",
    paper: customerPaper,
  },
  sret: {
    prefix: "مب-",
    title: "مرتجع مبيعات",
    party: "customer",
    family: "return",
    tab: "مرتجع مبيعات",
    paper: customerPaper,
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
    tab: "مرتجع مشتريات",
    paper: supplierPaper,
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
    tab: "سند قبض",
    paper: {
      party: "استلمنا من السيد / السادة",
      pdfParty: "استلمنا من",
      messageParty: "استلمنا من",
      signers: ["المسلِّم", "المستلم"],
      amount: "المبلغ المستلم",
    },
    posting: { main: "سند قبض رقم", side: "cr", cash: "inn", cashText: "سند قبض" },
  },
  pay: {
    prefix: "ص-",
    title: "سند صرف نقدية",
    party: "any",
    family: "voucher",
    tab: "سند صرف",
    paper: {
      party: "صرفنا إلى السيد / السادة",
      pdfParty: "صرفنا إلى",
      messageParty: "صرفنا إلى",
      signers: ["المستلم (المدفوع له)", "المحاسب / المسلِّم"],
      amount: "المبلغ المصروف",
    },
    posting: { main: "سند صرف رقم", side: "db", cash: "out", cashText: "سند صرف" },
  },
});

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

/** Words that a whole family shares; vouchers have no total line. */
export const familyWords = {
  invoice: {
    total: "إجمالي الفاتورة",
    before: "الرصيد قبل الفاتورة",
    after: "الرصيد بعد الفاتورة",
    messageAfter: "رصيد الحساب بعد الفاتورة",
    save: "حفظ الفاتورة",
  },
  return: {
    total: "إجمالي المرتجع",
    before: "الرصيد قبل المرتجع",
    after: "الرصيد بعد المرتجع",
    messageAfter: "رصيد الحساب بعد المرتجع",
    save: "حفظ المرتجع",
  },
  quotation: {
    total: "إجمالي العرض",
    before: "الرصيد قبل الفاتورة",
    after: "الرصيد بعد الفاتورة",
    messageAfter: "رصيد الحساب بعد الفاتورة",
    save: "حفظ العرض",
  },
  voucher: {
    total: "إجمالي الفاتورة",
    before: "الرصيد قبل السند",
    after: "الرصيد بعد السند",
    messageAfter: "رصيد الحساب بعد السند",
    save: "حفظ السند",
  },
} satisfies Record<DocumentKindRule["family"], Record<string, string>>;

export const wordsOf = (document: OfKind) => familyWords[documentKindRule(document).family];

/** Arabic; the paper translates it with its other words. */
export const documentTotalLabel = (document: OfKind) => wordsOf(document).total;
