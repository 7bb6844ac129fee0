import { currencyName } from "../../core/values/currencies.ts";

interface Account {
  name: string;
  cur: string;
}

/** The refusal of a thing whose amount would change its currency in the account. */
export const otherCurrencyText = (
  thing: keyof typeof otherCurrency,
  { name, cur: own }: Account,
  cur: string,
) =>
  `${otherCurrency[thing](name, currencyName(own), currencyName(cur))} ` +
  "غيّر عملة أحدهما أو سجّل الحركة يدويا.";

const otherCurrency = {
  deal: (name: string, own: string, other: string) =>
    `عملة حساب ${name} (${own}) غير عملة الصفقة (${other}).`,
  cheque: (name: string, own: string, other: string) =>
    `عملة حساب ${name} (${own}) غير عملة الشيك (${other}).`,
  due: (name: string, own: string, other: string) =>
    `عملة حساب ${name} (${own}) غير عملة الموعد (${other}).`,
  weighing: (name: string, own: string, other: string) =>
    `عملة حساب ${name} (${own}) غير عملة الوزنة (${other}).`,
  work: (name: string, own: string, other: string) =>
    `عملة حساب ${name} (${own}) غير عملة التكليف (${other}).`,
};
