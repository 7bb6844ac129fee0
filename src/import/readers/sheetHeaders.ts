import type { ImportKind } from "../../core/records/imports.ts";
import {
  type Columns,
  findHeader,
  hasOtherHeadings,
  type HeaderField,
  type Heading,
  readHeading,
  searchedRows,
} from "./findHeader.ts";

/** A price is today's, of one piece: no old one, total or "value of …", but "price with value added tax" is one. */
const notOfOne = / (?:اجماليه?|مجموع|قديمه?|سابقه?) |^ قيمه /;

/** A city is written like a debit; "debit movements" begin with another word. */
const ofTowns = /^ (?:مدينه|منطقه|محافظه) /;
/** Until this day goods keep. */
const ofExpiry = / (?:صلاحيه|انتهاء) /;

/** "Balance before" each line, beside the one after it. */
const balanceBefore = / (?:رصيد (?:قبل|سابق)|balance before|previous balance) /;

export type LedgerField = "d" | "t" | "qi" | "qo" | "p" | "db" | "cr" | "bal";
// No phrases: headings of files.
const ledgerFields: readonly HeaderField<LedgerField>[] = [
  { field: "d", words: ["تاريخ"], whole: ["date"], content: "date" },
  {
    field: "t",
    words: ["بيان", "تفاصيل", "وصف", "الصنف"],
    whole: ["الشرح", "description", "details", "particulars"],
  },
  { field: "qi", words: ["وارد", "داخل", "توريد", "موردة"], whole: ["ورد"] },
  { field: "qo", words: ["صادر", "منصرف", "خارج"] },
  { field: "p", words: ["سعر"], whole: ["price"], never: notOfOne, content: "price" },
  { field: "db", words: ["مدين"], whole: ["عليه", "debit"], never: ofTowns },
  { field: "cr", words: ["دائن"], whole: ["له", "credit"] },
  { field: "bal", words: ["رصيد"], whole: ["balance", "الباقي", "المتبقي"], never: balanceBefore },
];

export type StockField = "n" | "q" | "u" | "c" | "sp";
/** Of the names only those of goods: a list of customers has names and balances too. */
const notOfGoods =
  / اسم (?!(?:صنف|منتج|سلع|ماد|خام|دوا|مستحضر|بضاع|قطع|كتاب|تجاري|علمي|(?:بال)?(?:عربي|انجليزي))|$)| (?:عميل|عملاء|حساب|موظف|منتجه) /;
// No phrases: headings of files.
const notOfSale = new RegExp(`${notOfOne.source}| (?:شراء|تكلفه|صرف|مورد|توريد) `);
/** The till sells at these, and at the lowest that may be asked, only where it has no other price. */
const ofTraders = /اقل|ادني|جمله|تاجر|تجار|توزيع|موزع|صيدلي/;
/** What was counted, beside what the books say. */
const ofCount =
  /^ (?:(?:كميه|عدد|رصيد|مخزون|جرد|نتيجه|عد) )*(?:ب?جرد|فعليه?|عد|معدوده?|موجوده?) (?:فعلا |\d+ )*$/;
// No phrases: headings of files.
const stockFields: readonly HeaderField<StockField>[] = [
  {
    field: "n",
    words: ["اسم الصنف", "اسم المنتج", "صنف", "المنتج", "الاسم", "بيان"],
    never: notOfGoods,
    // It tells of the item, and stands for it only where nothing else does.
    lastly: / (?:نوع|حاله|مجموعه|مورد) (?:صنف|منتج) /,
    byWord: true,
  },
  {
    field: "q",
    words: ["كمية", "رصيد", "العدد", "المخزون"],
    never: /^ قيمه | (?:حد|اقل|ادني|دنيا|محجوزه?) /,
    lastly: ofCount,
    byWord: true,
  },
  { field: "u", words: ["وحدة"] },
  {
    field: "c",
    words: ["تكلفة", "سعر الشراء", "سعر المورد", "سعر التوريد", "سعر الصيدلي", "سعر الجملة"],
    never: notOfOne,
    content: "price",
    byWord: true,
  },
  {
    field: "sp",
    words: ["السعر الجديد", "سعر البيع", "سعر"],
    never: notOfSale,
    lastly: ofTraders,
    content: "price",
    byWord: true,
    not: "c",
  },
];

export type CashField = "d" | "t" | "i" | "o" | "bal";
// No phrases: headings of files.
const cashFields: readonly HeaderField<CashField>[] = [
  { field: "d", words: ["تاريخ"], content: "date" },
  { field: "t", words: ["بيان", "تفاصيل", "وصف"] },
  { field: "i", words: ["ايراد", "ايداع", "مقبوض", "قبض", "وارد", "داخل"] },
  { field: "o", words: ["مصروف", "مدفوع", "صرف", "منصرف", "خارج", "سحب"] },
  { field: "bal", words: ["رصيد"], whole: ["الباقي", "المتبقي"], never: balanceBefore },
];

// No phrases: headings of our own cash statement. Elsewhere the last two head the goods of a customer.
const ownCashFields: readonly HeaderField<CashField>[] = [
  { field: "d", words: ["تاريخ"], content: "date" },
  { field: "t", words: ["بيان المعاملة"] },
  { field: "i", words: ["وارد"] },
  { field: "o", words: ["صادر"] },
  { field: "bal", words: ["رصيد"] },
];

// No phrases: headings of an account, which is neither a stock list nor a cash book.
const accountSides = { words: ["دائن"], whole: ["مدين", "عليه", "له", "debit", "credit"] };
// No phrases: headings of files.
const notOfStock = {
  words: [...accountSides.words, "تاريخ", "وارد", "منصرف", "مقبوض"],
  whole: accountSides.whole,
  never: / (?:صلاحيه|انتهاء|انتاج) /,
};

const allFields = [...ledgerFields, ...stockFields, ...cashFields];
/** Whatever heads a column of any table that we read. */
export const headingWords = {
  contained: [...new Set(allFields.flatMap(({ words }) => words)), "مبلغ", "مورد"],
  whole: [...new Set(allFields.flatMap(({ whole = [] }) => whole))],
};

const holds = (headings: readonly Heading[], words: RegExp) =>
  headings.some(({ name }) => words.test(name));
const headingsAt = (headings: readonly Heading[], place: number) =>
  headings.filter(({ column }) => column === place);

/** What has these beside its name is no item, unless they are the supplier's. */
const ofPeople =
  /^(?!.*مورد).*(?:تليفون|تلفون|موبايل|محمول|هاتف|عنوان|وظيف|عميل|زبون|phone|mobile)/;
/** Headed whole by one of these, each row is an account. */
export const ofAccounts =
  /^ (?:(?:اسم|كود|رقم|بيان) )*(?:اسم|عميل|عملاء|زبون|مورد|حساب|موظف|خزين?ه|customer|client|supplier|account)(?: name)? $/;
const ofGoods = /صنف|اصناف|كمي(?:ه|ات)|منتج|وحده/;

export function findLedgerHeader(rows: readonly string[][]) {
  return findHeader(rows, ledgerFields, (found, headings) => {
    const hasSide = found.db !== undefined || found.cr !== undefined;
    if (Object.keys(found).length < 3 || !(hasSide || found.qi !== undefined)) return false;
    const isList = holds(headings, ofAccounts) || (!hasSide && holds(headings, ofGoods));
    return found.d !== undefined || !isList;
  });
}

/** The table has headings, but not those of an account. */
export const isOtherTable = (rows: readonly (readonly string[])[]) =>
  hasOtherHeadings(rows, ledgerFields);

/** Prices without that word. */
export const ofShortPrices = /^(?: ثمن| س)?(?: (?:شراء|بيع|قطاعي|مستهلك|بعد زياده))+ $/;
/** Some headings leave out the word by which their column is known. */
// No phrases: headings of files.
function fullHeadings(cells: string[]): string[] {
  const names = cells.map((cell) => readHeading(cell).name);
  return names.map((name, column) => {
    if (name === " اصناف ") return "صنف"; // as a part of a heading it counts them
    if (name === " دفتري ") return "كميه";
    const isOfPieces =
      /^ (?:شراء|بيع) $/.test(name) &&
      names.some((other, place) => (place < column ? / اول / : ofBalance).test(other));
    return ofShortPrices.test(name) && !isOfPieces
      ? name.replace(/^(?: ثمن| س)?/, "سعر")
      : cells[column]!;
  });
}
/** Before it, and after an opening one, stand the pieces that were bought and sold. */
const ofBalance = / (?:رصيد|باقيه?|متبقيه?) /;

export const findStockHeader = (rows: readonly string[][]) =>
  findHeader(
    rows.slice(0, searchedRows).map(fullHeadings),
    stockFields,
    ({ n, q }, headings) => {
      if (n === undefined || q === undefined || n === q) return false;
      const isBalance = holds(headingsAt(headings, q), /رصيد/);
      // A shelf has its place too: beside a balance it is the town of a customer.
      const isPerson =
        holds(headingsAt(headings, n), /^ اسم $/) &&
        (holds(headings, ofPeople) || (isBalance && holds(headings, ofTowns)));
      const isOfWorkshop = holds(headings, / تاريخ انتاج /) && !holds(headings, ofExpiry);
      return !isPerson && !isOfWorkshop;
    },
    notOfStock,
  );

export const isOfCount = (heading: string) => ofCount.test(readHeading(heading).name);
export const isOfTraders = (heading: string) => ofTraders.test(readHeading(heading).name);

/** Goods of one name may differ in these. */
export const isOfVariant = (heading: string) =>
  /^ (?:مقاس|نمره|حجم|عبوه|سعه|مساحه|لون|ماركه|(?:رقم )?(?:موديل|بارت)|(?:رقم|كود) قطعه|قوه|قدره|تركيز|قطر|سمك|size|colou?r|brand|model|part|power|sph|cyl)/.test(
    readHeading(heading).name,
  );

export function findCashHeader(rows: readonly string[][]) {
  const isBook = ({ d, i, o }: Columns<CashField>, headings: readonly Heading[]) =>
    i !== undefined &&
    o !== undefined &&
    i !== o &&
    !holds(headingsAt(headings, i), /كمي/) &&
    (d !== undefined || !(holds(headings, ofGoods) || holds(headings, ofAccounts)));
  return (
    findHeader(rows, cashFields, isBook, accountSides) ??
    findHeader(
      rows,
      ownCashFields,
      (found, headings) => found.t !== undefined && isBook(found, headings),
      accountSides,
    )
  );
}

/** A stock list, a cash book or, for all else, the ledger of an account. */
export function detectSheetKind(rows: readonly string[][]): ImportKind {
  if (findStockHeader(rows)) return "stk";
  return findCashHeader(rows) ? "cash" : "led";
}
