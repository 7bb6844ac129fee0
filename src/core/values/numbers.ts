import { isUnclearNumber } from "../../kit/unclearNumber.ts";

const moneyFormat = new Intl.NumberFormat("en-US", { maximumFractionDigits: 2 });

/** The amount as typed in Arabic or Latin digits; 0 for anything unreadable. A comma is never a decimal mark. */
export function parseAmount(text: string): number {
  const plain = text
    .replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) - 0x660))
    .replace(/[,،\s]/g, "")
    .replace(/٬(?=\d{3}(?!\d))/g, "")
    .replace("٫", ".");
  const amount = Number.parseFloat(plain);
  return Number.isFinite(amount) ? amount : 0;
}

/**
 * The number that a typed text begins with, in any digits; NaN without one. Where nothing else may stand in the text,
 * as in a count, ask for the whole one. A comma between groups of three digits parts thousands, else it is a decimal
 * mark: "1,500" is 1500, "12,5" is 12.5 and "0,125" is 0.125.
 */
export function readTypedNumber(text: string, { isWholeText = false } = {}): number {
  const plain = latinDigits(text).replaceAll("٫", ".").replaceAll("،", ",").trim();
  const grouped = /^[+-]?[1-9]\d{0,2}(?:[,٬\s]\d{3})+(?!,?\d)(?:\.\d*)?/.exec(plain)?.[0];
  const found = grouped ?? /^[+-]?(?:\d+(?:[.,]\d*)?|[.,]\d+)/.exec(plain)?.[0];
  if (found === undefined || (isWholeText && found !== plain)) return Number.NaN;
  return Number(grouped ? found.replace(/[,٬\s]/g, "") : found.replace(",", "."));
}

/** Arabic and Persian digits as 0 to 9. */
const latinDigits = (text: string) =>
  text.replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) % 16));

/** The number in a form's field; 0 for an unclear one, so that a button which needs it stays shut. */
export const typedAmount = (text: string) =>
  isUnclearNumber(text) ? 0 : parseAmount(latinDigits(text));

/** Whether nobody can be paid by a text: it is unclear, or below 0. */
export const isUnpayable = (text: string) => isUnclearNumber(text) || typedAmount(text) < 0;

/** The magnitude with at most two decimals; the side is told in words beside it. */
export const formatMoney = (amount: number) => moneyFormat.format(Math.abs(amount));

const quantityFormat = new Intl.NumberFormat("en-US", { maximumFractionDigits: 3 });

/** How much there is, with its sign and the three decimals of weighed goods: 0.125 kg is not 0.13. */
export const formatQuantity = (quantity: number) => quantityFormat.format(round3(quantity));

const priceFormat = new Intl.NumberFormat("en-US", { maximumFractionDigits: 4 });

/** A price beside its quantity and their sum, as exact as accounts hold one: 3 × 0.38 is not 1.13. */
export const formatPrice = (price: number) => priceFormat.format(price);

/** How many there are: 1,250. */
export const formatCount = (count: number) => moneyFormat.format(count);

export const formatSigned = (amount: number) => (amount < 0 ? "-" : "") + formatMoney(amount);

/** For what came in or went out: + 50, -50. */
export const withPlus = (amount: number) => (amount > 0 ? "+" : "") + formatSigned(amount);

/** Exact halves go up. An epsilon would give other cents than the books hold. */
export const round2 = (amount: number) => Math.round(amount * 100) / 100 + 0;

/** A quantity as it is shown, counted and valued: a ton has a thousand kilos. */
export const round3 = (quantity: number) => Math.round(quantity * 1000) / 1000 + 0;

/** For quantities while they are summed. */
export const round6 = (amount: number) => Math.round(amount * 1e6) / 1e6 + 0;

export function sumBy<T>(list: readonly T[], value: (element: T) => number): number {
  let sum = 0;
  for (const element of list) sum += value(element);
  return sum;
}
