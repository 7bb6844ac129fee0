import type { Change } from "../core/records/change.ts";
import type { CompanyInfo, CustomCurrencies, Settings } from "../core/records/settings.ts";
import { builtinCurrencyNames, builtinCurrencySymbols } from "../core/values/currencies.ts";
import { typedAmount } from "../core/values/numbers.ts";
import { isUnclearNumber } from "../kit/unclearNumber.ts";

export type ChangeSettings = Change<Settings>;

/** Puts the given fields in and leaves what another device may have changed meanwhile. */
export function withCompany(settings: Settings, typed: Partial<CompanyInfo>): Settings {
  const isNew = Object.entries(typed).some(
    ([name, text]) => settings.co[name as keyof CompanyInfo] !== text,
  );
  return isNew ? { ...settings, co: { ...settings.co, ...typed } } : settings;
}

export interface NewCurrency {
  code: string;
  name: string;
  symbol: string;
}

/** The user's currencies with the new one, or the sentence why not. */
export function addCurrency(
  currencies: CustomCurrencies,
  { code, name, symbol }: NewCurrency,
): CustomCurrencies | string {
  const key = code.trim().toUpperCase();
  if (!/^[A-Z]{2,5}$/.test(key)) return "كود العملة حروف إنجليزي من 2 إلى 5 مثل SAR";
  if (Object.hasOwn(builtinCurrencyNames, key) || Object.hasOwn(currencies, key))
    return "العملة موجودة بالفعل";
  if (!name.trim()) return "اكتب اسم العملة";
  return { ...currencies, [key]: { n: name.trim(), s: symbol.trim() || key } };
}

export function removeCurrency(settings: Settings, code: string): Settings {
  const { [code]: _, ...cur } = settings.cur;
  return { ...settings, cur };
}

/** The built-in codes, then the user's own. */
export const currencyCodes = (currencies: CustomCurrencies) => [
  ...new Set([...Object.keys(builtinCurrencyNames), ...Object.keys(currencies)]),
];

/** Name and symbol as stored: an emptied one is empty here, and every screen shows the code in its place. */
export const currencyTexts = (currencies: CustomCurrencies, code: string) => ({
  n: builtinCurrencyNames[code] ?? code,
  s: builtinCurrencySymbols[code] ?? code,
  ...currencies[code],
});

export const renameCurrency = (
  settings: Settings,
  code: string,
  typed: CustomCurrencies[string],
): Settings => ({
  ...settings,
  cur: { ...settings.cur, [code]: { ...currencyTexts(settings.cur, code), ...typed } },
});

/** Undefined when the text is no percentage. */
export function readVat(text: string): number | undefined {
  const rate = typedAmount(text);
  return !isUnclearNumber(text) && rate >= 0 && rate <= 100 ? rate : undefined;
}

/** Whole days from 1 to 365, else undefined. */
export function readOverdueDays(text: string): number | undefined {
  const days = Math.round(typedAmount(text));
  return days >= 1 && days <= 365 ? days : undefined;
}
