import type { ReportModel, ReportSection } from "../core/paper/reportModel.ts";
import type { CashBox } from "../core/records/cash.ts";
import type { Document } from "../core/records/document.ts";
import type { Due } from "../core/records/due.ts";
import type { RateRecord } from "../core/records/money.ts";
import type { Party } from "../core/records/party.ts";
import type { CollectionSettings } from "../core/records/settings.ts";
import type { StockItem } from "../core/records/stock.ts";
import type { Deal, Shipment } from "../core/records/trade.ts";
import { baseCurrency, convertOrSame, currencySymbol } from "../core/values/currencies.ts";
import { formatDayMonthYear, parseDayMonth, startOfDay } from "../core/values/dates.ts";
import { formatMoney, formatSigned, round2 } from "../core/values/numbers.ts";
import { periodDays } from "../core/values/periods.ts";
import { dayNumber, ledgerDays } from "../core/values/recordDays.ts";
import { type OtherSales, otherSalesNotes } from "../core/values/vocabulary.ts";
import { inCurrency } from "../parties/receivables/debtReport.ts";

/** The books as reports read them. */
export interface ReportData {
  parties: readonly Party[];
  inv: readonly StockItem[];
  cash: readonly CashBox[];
  deals: readonly Deal[];
  ships: readonly Shipment[];
  /** The exchange rates in force. */
  rate: RateRecord | null;
  docs?: readonly Document[] | undefined;
  ct?: CollectionSettings | undefined;
  dues?: readonly Due[] | undefined;
  /** They are no invoices. */
  otherSales?: OtherSales | undefined;
  /** A store could not be read. */
  isIncomplete?: boolean | undefined;
}

/** The answer at a glance, over the paper. It repeats or counts what the report holds. */
export interface ReportBand {
  label: string;
  value: string;
  unit?: string | undefined;
  parts?: readonly BandPart[] | undefined;
  /** Ages of a debt, from young to old, instead of parts. */
  ages?: readonly { label: string; sum: number }[] | undefined;
}

export interface BandPart {
  label: string;
  value: string;
  unit?: string | undefined;
  share?: number | undefined;
}

/** A report for every outlet, and beside it what only the screen shows. */
export interface BuiltReport extends ReportModel {
  bands: readonly ReportBand[];
  /** The note without which the band, or its absence, would be read wrong. */
  lead?: string | undefined;
}

export type ReportBuilder = (frame: ReportFrame, data: ReportData) => BuiltReport;

/** Steps that work out what a report remembers beside each record, for a big shop to take one after the other. */
export type ReportReading = (frame: ReportFrame, data: ReportData) => readonly (() => unknown)[];

export const wrongPeriodText = "الفترة مش مظبوطة: البداية لازم تكون قبل النهاية.";
export const incompleteNote =
  "فيه بيانات على الجهاز ده ما اتقرتش، فالأرقام دي ناقصة. افتح البرنامج تاني قبل ما تعتمد عليها.";

/** What figures of invoices leave out, a line each. */
export const bookGaps = ({
  isIncomplete,
  otherSales,
}: Pick<ReportData, "isIncomplete" | "otherSales">): string[] => [
  ...(isIncomplete ? [incompleteNote] : []),
  ...(otherSales ? [otherSalesNotes[otherSales]] : []),
];

/** Sums are rounded before they are written: of dust neither a "-0" nor a debt may remain. */
export const signed = (amount: number) => formatSigned(round2(amount));
export const plain = (amount: number) => formatMoney(round2(amount));
export const plainOrDash = (amount: number) => (round2(amount) ? plain(amount) : "-");

/** One decimal; "-" of nothing. */
export const percent = (part: number, whole: number) =>
  whole > 0 ? String(Math.round((part / whole) * 1000) / 10 + 0) : "-";

/** What a full bar stands for: the largest amount. Shares of a whole with minus signs in it say nothing. */
export const fullBar = (amounts: readonly number[]) =>
  amounts.every((amount) => round2(amount) > 0)
    ? round2(amounts.reduce((most, amount) => Math.max(most, amount), 0))
    : 0;

export type ReportFrame = ReturnType<typeof openFrame>;

/** What every kind shares: its days, the conversion into the base currency, and how a report is closed. */
export function openFrame(from: string, to: string, data: ReportData, now = new Date()) {
  const today = dayNumber(now);
  const start = parseDayMonth(from, now);
  const end = parseDayMonth(to, now);
  const [first, last] = periodDays({ from, to }, now);
  const unit = currencySymbol(baseCurrency);
  let missing = 0;

  const isIn = (day = first) => day >= first && day <= last;

  const countMissing = (count = 1) => {
    missing += count;
  };
  const convertKnown = (amount: number, currency: string): number | null => {
    const worth = amount && convertOrSame(amount, currency, baseCurrency, data.rate);
    if (worth === null) countMissing();
    return worth;
  };
  const baseName = inCurrency(baseCurrency);
  return {
    now: startOfDay(now),
    today,
    first,
    last,
    hasStart: first > -Infinity,
    /** The day whose balances are told. */
    asOf: end ? last : today,
    asOfText: formatDayMonthYear(end ?? now),
    todayText: formatDayMonthYear(now),
    periodText:
      from.trim() || to.trim()
        ? `الفترة: ${start ? formatDayMonthYear(start) : "من البداية"} إلى ${end ? formatDayMonthYear(end) : "اليوم"}`
        : "الفترة: كل الحركات",
    /** A day that cannot be read lies in every period. */
    isIn,
    isBefore: (day = first) => day < first,
    /** The records dated in the period. */
    inPeriod: <Dated extends { id?: string; d?: string }>(records: readonly Dated[]): Dated[] => {
      const days = ledgerDays({ e: records }, today);
      return records.filter((_, i) => isIn(days[i]));
    },
    /** A column or a figure in the base currency: "المبلغ ج". */
    inBase: (label: string) => `${label} ${unit}`,
    unit,
    /** "بالجنيه" */
    baseName,
    /** In the base currency; an amount without a rate counts 0 and is told under the report. */
    convert: (amount: number, currency: string): number => convertKnown(amount, currency) ?? 0,
    /** The same, null without a rate. */
    convertKnown,
    countMissing,
    close: (
      title: string,
      sub: string,
      secs: ReportSection[],
      notes: string[],
      bands: ReportBand[] = [],
    ): BuiltReport => ({
      title,
      sub,
      secs,
      notes: [
        ...notes,
        ...(missing > 0
          ? [
              `فيه ${missing} بند بعملة ما ليها سعر صرف مسجل، فاتحسب صفر. سجّل الأسعار من تبويب أسعار الصرف.`,
            ]
          : []),
        `كل المبالغ ${baseName} ` +
          "حسب آخر سعر صرف مسجل، إلا لو اتكتب غير كده. التواريخ بدون سنة بتتحسب على سنة تسجيلها.",
      ],
      bands,
    }),
  };
}
