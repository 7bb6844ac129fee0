import type { Document } from "../../core/records/document.ts";
import { addDays, daysBetween, startOfDay } from "../../core/values/dates.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { documentDay, vatGaps, vatSummary } from "../vatFigures.ts";
import { isRateTyped, type TaxBracket, type TaxSettings, typedFigure } from "./taxSettings.ts";

/** A year and one of its months as the screen holds them: "2026" and "3". */
export interface TaxMonth {
  year: string;
  month: string;
}

/** The month whose return is due next. */
export function lastMonth(now = new Date()): TaxMonth {
  const date = new Date(now.getFullYear(), now.getMonth() - 1, 1);
  return { year: String(date.getFullYear()), month: String(date.getMonth() + 1) };
}

export type TaxFigures = ReturnType<typeof taxFigures>;

/** VAT of a month, and profit of its year with the tax on it; documents in one currency alone. */
export function taxFigures(
  documents: readonly Document[],
  currency: string,
  settings: TaxSettings,
  { year, month }: TaxMonth,
) {
  const own = documents.filter(({ cur }) => cur === currency);
  const datedIn = (start: string, among: readonly Document[] = own) =>
    among.filter((document) => documentDay(document).startsWith(start));
  const summary = (kind: Document["kind"], start: string) =>
    vatSummary(datedIn(start).filter((document) => document.kind === kind));
  const monthStart = `${year}-${month.padStart(2, "0")}-`;
  const foreign = datedIn(`${year}-`, documents).filter(
    ({ cur, kind }) => cur !== currency && (kind === "inv" || kind === "pinv"),
  ).length;
  const sales = summary("inv", monthStart);
  const purchases = summary("pinv", monthStart);
  const yearSales = summary("inv", `${year}-`).base;
  const yearPurchases = summary("pinv", `${year}-`).base;
  const others = typedFigure(settings.oth);
  const profit = round2(yearSales - yearPurchases - others);
  return {
    sales,
    purchases,
    /** Above 0 it is due, below 0 a credit balance. */
    vat: round2(sales.tax - purchases.tax),
    yearSales,
    yearPurchases,
    others,
    profit,
    ...profitTax(profit, settings),
    gaps: [
      ...(foreign > 0 ? [`${foreign} فاتورة بعملة تانية سنة ${year}، مش داخلة في الأرقام دي.`] : []),
      ...vatGaps(own, datedIn(monthStart)),
    ],
  };
}

function profitTax(profit: number, { ent, pr, br }: TaxSettings) {
  if (ent === "co") {
    const tax = round2((Math.max(0, profit) * typedFigure(pr)) / 100);
    return { tax, rows: [], isComplete: true, isRateMissing: !isRateTyped(pr) };
  }
  const { rows, total, complete } = bracketTax(profit, br);
  return { tax: total, rows, isComplete: complete, isRateMissing: false };
}

interface BracketRow {
  from: number;
  /** Infinite in the last bracket. */
  to: number;
  rate: number;
  amount: number;
  tax: number;
}

/** An individual's tax, bracket by bracket. It stops at a missing or falling bound: then it is not complete. */
export function bracketTax(profit: number, brackets: readonly TaxBracket[]) {
  const rows: BracketRow[] = [];
  let complete = true;
  let from = 0;
  let rest = Math.max(0, profit);
  for (const [place, { u, r }] of brackets.entries()) {
    if (rest <= 0) break;
    const to = place === brackets.length - 1 ? Infinity : typedFigure(u);
    if (to <= from) {
      complete = false;
      break;
    }
    const rate = typedFigure(r);
    const amount = round2(Math.min(rest, to - from));
    rows.push({ from, to, rate, amount, tax: round2((amount * rate) / 100) });
    rest = round2(rest - amount);
    from = to;
  }
  return { rows, total: round2(sumBy(rows, ({ tax }) => tax)), complete };
}

/** Every bracket but the last has its upper bound. */
export const areBoundsComplete = (brackets: readonly TaxBracket[]) =>
  brackets.slice(0, -1).every(({ u }) => typedFigure(u) > 0);

export const shareOf = (base: number, rate: string) => round2((base * typedFigure(rate)) / 100);

export interface Deadline {
  label: string;
  frequency: string;
  date?: Date;
  days?: number;
}

/** The returns of the year; some without a day that holds every year. */
export function taxDeadlines(now = new Date()): Deadline[] {
  const today = startOfDay(now);
  const [year, month] = [today.getFullYear(), today.getMonth()];
  const dated = (label: string, frequency: string, date: Date): Deadline => ({
    label,
    frequency,
    date,
    days: daysBetween(today, date),
  });
  const yearly = (monthAfter: number) => {
    const date = addDays(new Date(year, monthAfter, 1), -1);
    return date < today ? addDays(new Date(year + 1, monthAfter, 1), -1) : date;
  };
  return [
    dated(
      `ضريبة القيمة المضافة: إقرار شهر ${lastMonth(now).month} (آخر الشهر اللي بعده)`,
      "شهري",
      new Date(year, month + 1, 0),
    ),
    dated(
      "ضريبة المرتبات: التوريد الشهري (بحد أقصى يوم 15)",
      "شهري",
      new Date(year, today.getDate() <= 15 ? month : month + 1, 15),
    ),
    {
      label: "ضريبة المرتبات: الإقرار ربع السنوي",
      frequency: "يناير وأبريل ويوليو وأكتوبر (اليوم بالظبط راجعه)",
    },
    {
      label: "خصم وإضافة (نموذج 41): الإقرار ربع السنوي",
      frequency: "ربع سنوي (التواريخ بالظبط راجعها)",
    },
    dated("الإقرار الضريبي السنوي للأفراد", "آخر مارس", yearly(3)),
    dated("الإقرار الضريبي السنوي للشركات", "آخر أبريل", yearly(4)),
  ];
}
