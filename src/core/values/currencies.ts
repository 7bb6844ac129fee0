import type { RateRecord } from "../records/money.ts";
import type { CustomCurrencies } from "../records/settings.ts";
import { entryOf, nameTable } from "./nameTable.ts";
import { formatMoney, formatSigned, round2 } from "./numbers.ts";

export interface CurrencyOption {
  value: string;
  label: string;
}

/** Choices of every currency picker, names and symbols. Changed in place, and only by `applyCustomCurrencies`. */
export const currencyOptions: CurrencyOption[] = [
  { value: "USD", label: "دولار $" },
  { value: "EGP", label: "جنيه" },
  { value: "KWD", label: "دينار كويتي" },
];
export const currencyNames = nameTable<Record<string, string>>({
  USD: "دولار",
  EGP: "جنيه",
  KWD: "دينار",
});
export const currencySymbols = nameTable<Record<string, string>>({
  USD: "$",
  EGP: "ج",
  KWD: "د.ك",
});

const noCurrency = /(?!)/g;
/** Finds the names and symbols that the user typed himself, as whole words or after the article. */
export let ownCurrencies = noCurrency;

// A currency that the settings lost is told by its code.
export const currencyName = (code: string) => currencyNames[code] ?? code;
export const currencySymbol = (code: string) => currencySymbols[code] ?? code;

/** A balance that no word beside it gives a side: -1,250 ج. */
export const signedMoneyText = (amount: number, code: string) =>
  `${formatSigned(amount)} ${currencySymbol(code)}`;

/** The magnitude with its currency: 1,250 ج. */
export const moneyText = (amount: number, code: string) =>
  `${formatMoney(amount)} ${currencySymbol(code)}`;

export const builtinCurrencyOptions: readonly CurrencyOption[] = currencyOptions.map((option) => ({
  ...option,
}));
export const builtinCurrencyNames: Readonly<Record<string, string>> = nameTable({
  ...currencyNames,
});
export const builtinCurrencySymbols: Readonly<Record<string, string>> = nameTable({
  ...currencySymbols,
});

/** The currency that totals are told in. */
export let baseCurrency = "USD";

/** Takes a code that has a name, else pounds. */
export function setBaseCurrency(code: string): void {
  baseCurrency = Object.hasOwn(currencyNames, code) ? code : "EGP";
}

export function applyCustomCurrencies(custom: CustomCurrencies | undefined): void {
  replaceContent(currencyNames, builtinCurrencyNames);
  replaceContent(currencySymbols, builtinCurrencySymbols);
  currencyOptions.splice(0, Infinity, ...builtinCurrencyOptions.map((option) => ({ ...option })));
  for (const [code, { n: name, s: symbol }] of Object.entries(custom ?? {})) {
    currencyNames[code] = name || code;
    currencySymbols[code] = symbol || code;
    const option = { value: code, label: `${name || code} ${symbol ?? ""}`.trim() };
    const known = currencyOptions.findIndex(({ value }) => value === code);
    currencyOptions.splice(known < 0 ? currencyOptions.length : known, 1, option);
  }
  ownCurrencies = patternOf(Object.values(custom ?? {}).flatMap(({ n = "", s = "" }) => [n, s]));
}

function patternOf(words: readonly string[]): RegExp {
  const parts = words
    .filter(Boolean)
    .sort((one, other) => other.length - one.length)
    .map((word) => word.replace(/[$()*+.?[\\\]^{|}]/g, "\\$&"));
  if (parts.length === 0) return noCurrency;
  return new RegExp(`(?<=(?:^|\\P{L})(?:بال)?)(?:${parts.join("|")})(?!\\p{L})`, "gu");
}

/** One sum a currency, in the order in which they come up, rounded after every amount. */
export function sumByCurrency<Item>(
  items: readonly Item[],
  sumOf: (item: Item) => { cur: string; amount: number },
): Map<string, number> {
  const sums = new Map<string, number>();
  for (const item of items) {
    const { cur, amount } = sumOf(item);
    sums.set(cur, round2((sums.get(cur) ?? 0) + amount));
  }
  return sums;
}

function replaceContent(
  table: Record<string, string>,
  content: Readonly<Record<string, string>>,
): void {
  for (const code of Object.keys(table)) delete table[code];
  Object.assign(table, content);
}

/** The newest record that holds a rate; the list is kept oldest first. */
export function latestRateRow(rates: readonly RateRecord[]): RateRecord | null {
  for (let i = rates.length - 1; i >= 0; i--) if (hasRate(rates[i]!)) return rates[i]!;
  return null;
}

const hasRate = ({ EGP, KWD, x = {} }: RateRecord) =>
  EGP > 0 || KWD > 0 || Object.values(x).some((rate) => rate > 0);

export function unitsPerUsd(code: string, rates: RateRecord | null): number {
  if (code === "USD") return 1;
  const own = code === "EGP" || code === "KWD" ? rates?.[code] : 0;
  return own || entryOf(rates?.x ?? {}, code) || 0;
}

/** Not rounded; null when a needed rate is missing. */
export function convertCurrency(
  amount: number,
  from: string,
  to: string,
  rates: RateRecord | null,
): number | null {
  const source = unitsPerUsd(from, rates);
  const target = unitsPerUsd(to, rates);
  return source > 0 && target > 0 ? (amount / source) * target : null;
}

export const convertOrSame = (amount: number, from: string, to: string, rates: RateRecord | null) =>
  from === to ? amount : convertCurrency(amount, from, to, rates);

export const toBaseCurrency = (amount: number, code: string, rates: RateRecord | null) =>
  convertOrSame(amount, code, baseCurrency, rates);
