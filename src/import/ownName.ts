import { normalizeForSearch } from "../core/values/textKeys.ts";
import type { Doubt } from "./readers/doubts.ts";
import type { ReadTable } from "./readers/ledgerRows.ts";
import { currencyOfName, withoutTime } from "./sheetName.ts";

export const otherSideText = "الكشف ده عنك، كتبه الطرف التاني: لو حفظته هيتسجل بالعكس";

/** What speaks against the statement of an account, first of all that it is none: a bank writes to us too. */
export function statementDoubt(
  {
    titles = "",
    doubt,
    name,
    isCurrencyRead,
  }: ReadTable & { name: string; isCurrencyRead?: boolean },
  business: string,
  isNew: boolean,
): Doubt | undefined {
  // A sheet's own name stands behind the file's.
  if (isNew && isAboutMoney(`${titles} الحساب: ${name.split(" - ").at(-1)}`))
    return { text: "ده شكله كشف خزنة أو بنك أو مصروف، مش عميل ولا مورد. لو كده، ما تحفظهوش." };
  if (isAboutUs(titles, business) || isByAccount(titles, name)) return { text: otherSideText };
  // Firms are named after money too.
  return isNew && !doubt && !isCurrencyRead && currencyOfName(name)
    ? { text: "المبالغ بعملة أو وحدة تانية:", of: name }
    : doubt;
}

/**
 * In a double-entry program cash, banks and expenses have accounts like those of customers. Firms write their bank on top
 * too, with its number.
 */
export const isAboutMoney = (titles: string) =>
  /(?:كشف حساب|(?<!رقم )الحساب ?:)[^\p{L}]*(?:ال)?(?:خزينه|خزنه|صندوق|نقديه|بنك|مصروفات|مصروف|مصاريف)(?!\p{L})/u.test(
    normalizeForSearch(titles),
  );

/** Kinds of firms, articles and blanks are written now so, now so. */
// No phrases: words of names.
const nameKey = (text: string) =>
  normalizeForSearch(text)
    .replace(/(?<!\p{L})(?:ال)?(?:شركه|موسسه|محلات|محل|مكتب|معرض|مصنع|مجموعه)(?!\p{L})/gu, "")
    .replaceAll("ال", "")
    .replace(/[^\p{L}\d]/gu, "");

/**
 * Whether the titles of a statement name our own business as the account: the other side wrote it. On our own paper the
 * name stands before them. A short name counts only where it begins that of the account: others hold it too.
 */
export function isAboutUs(titles: string, business: string): boolean {
  const own = nameKey(business);
  const text = normalizeForSearch(titles);
  const [, ...customers] = text.split(/عميل|ساده|سيد ?[:/]|customer|client/);
  const [, ...accounts] = text.split(/حساب|account/);
  return (customers.length > 0 ? customers.slice(-1) : accounts)
    .map(nameKey)
    .some((name) => (own.length > 5 ? name.includes(own) : own.length > 2 && name.startsWith(own)));
}

/**
 * Whether the account that the file is called after wrote the statement: it is called a supplier or stands above the title,
 * and another one stands there as the customer. So the books know it before they know our own name.
 */
export function isByAccount(titles: string, account: string): boolean {
  const [head = "", ...rest] = normalizeForSearch(titles).split(/كشف حساب|statement/);
  const [, customer] =
    /(?:ساده|العميل|(?:عميل|سيد|customer|client) ?[:/]) ?[:/]? ?(?!(?:من|عن) )(\p{L}.*)/u.exec(
      rest.join(" "),
    ) ?? [];
  const writer = nameKey(withoutTime(account).replace(/كشف|حساب|مورد/g, ""));
  return (
    customer !== undefined &&
    writer.length > 2 &&
    (/مورد/.test(account) || nameKey(head).includes(writer)) &&
    !nameKey(customer).includes(writer)
  );
}
