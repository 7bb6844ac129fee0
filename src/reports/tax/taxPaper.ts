import { todayDashed } from "../../core/paper/fileNames.ts";
import type { PrintBlock, PrintDocument } from "../../core/paper/printDocument.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import type { TaxFigures, TaxMonth } from "./taxFigures.ts";
import { rateText, type TaxSettings } from "./taxSettings.ts";

export interface TaxPaper {
  currency: string;
  settings: TaxSettings;
  at: TaxMonth;
  figures: TaxFigures;
  /** What the figures leave out, a line each. */
  notes: readonly string[];
}

export const taxTitle = "ملخص الإقرار الضريبي";

/** Behind the tax of a company without a rate, and of an individual whose brackets end before his profit does. */
export function incompleteMark({
  isComplete,
  isRateMissing,
}: Pick<TaxFigures, "isComplete" | "isRateMissing">) {
  if (isRateMissing) return " (النسبة غير مكتوبة)";
  return isComplete ? "" : " (الشرائح ناقصة)";
}

/** The figures in five lines, to be copied to whoever asks. */
export function taxSummary({ currency, settings, at, figures }: TaxPaper): string {
  const { sales, purchases, vat } = figures;
  const payer = settings.ent === "co" ? `شركة ${rateText(settings.pr)}` : "فرد بالشرائح";
  return [
    `ملخص تقديري من بيانات طبريكسو (مش إقرار رسمي) - العملة: ${currency}`,
    `ضريبة القيمة المضافة شهر ${at.month}/${at.year}: مبيعات ${formatMoney(sales.base)} وضريبتها ${formatMoney(sales.tax)}، مشتريات ${formatMoney(purchases.base)} وضريبتها ${formatMoney(purchases.tax)}، الصافي ${vat < 0 ? "رصيد دائن" : "مستحق"} ${formatMoney(vat)}`,
    `الأرباح التقديرية سنة ${at.year}: مبيعات قبل الضريبة ${formatMoney(figures.yearSales)} - مشتريات ${formatMoney(figures.yearPurchases)} - مصروفات مكتوبة ${formatMoney(figures.others)} = ${formatSigned(figures.profit)}`,
    `الضريبة التقديرية على الأرباح (${payer}): ${formatMoney(figures.tax)}${incompleteMark(figures)}`,
    "راجع الأرقام مع القانون الحالي قبل التقديم على بوابة مصلحة الضرائب.",
  ].join("\n");
}

export function taxDocument({ currency, settings, at, figures, notes }: TaxPaper): PrintDocument {
  const { sales, purchases, vat } = figures;
  const money = (amount: number) => moneyText(amount, currency);
  const text = (s: string): PrintBlock => ({ k: "text", s });
  const isCompany = settings.ent === "co";
  return {
    title: "ملخص الإقرار الضريبي (تقديري)",
    meta: [
      `العملة: ${currency}`,
      `نوع الممول: ${isCompany ? "شركة" : "فرد"}`,
      `السنة: ${at.year} | شهر القيمة المضافة: ${at.month}`,
      `التاريخ: ${todayDashed().replaceAll("-", "/")}`,
    ],
    blocks: [
      ...[
        "تنبيه: ملخص تقديري من بيانات طبريكسو ومن نسب قابلة للتعديل.",
        "إرشاد فقط، وليس إقراراً رسمياً ولا استشارة ضريبية.",
        "راجع النسب والمواعيد مع القانون الحالي ومع محاسبك قبل النقل اليدوي لبوابة الضرائب.",
        "البرنامج لا يقدم الإقرار ولا يدخل على البوابة.",
        ...notes,
      ].map(text),
      {
        k: "table",
        title: `ضريبة القيمة المضافة - شهر ${at.month}/${at.year}`,
        head: ["البند", "الأساس قبل الضريبة", "الضريبة"],
        w: [0.36, 0.34, 0.3],
        tc: 0,
        rows: [
          [`المبيعات (${sales.n} مستند)`, money(sales.base), money(sales.tax)],
          [`المشتريات (${purchases.n} مستند)`, money(purchases.base), money(purchases.tax)],
        ],
        foot: [vat < 0 ? "الصافي (رصيد دائن)" : "الصافي المستحق", "", money(vat)],
      },
      {
        k: "table",
        title: `الأرباح التقديرية وضريبتها - سنة ${at.year}`,
        head: ["البند", "القيمة"],
        w: [0.6, 0.4],
        tc: 0,
        rows: [
          ["مبيعات قبل الضريبة", money(figures.yearSales)],
          ["مشتريات قبل الضريبة", money(figures.yearPurchases)],
          ["مصروفات أخرى مكتوبة بيدك", money(figures.others)],
          ["الربح التقديري", `${figures.profit < 0 ? "-" : ""}${money(figures.profit)}`],
        ],
        foot: ["الضريبة التقديرية على الأرباح", money(figures.tax) + incompleteMark(figures)],
      },
      {
        k: "table",
        title: "النسب المستخدمة في الحساب (قابلة للتعديل)",
        head: ["البند", "النسبة"],
        w: [0.7, 0.3],
        tc: 0,
        rows: isCompany
          ? [["شركة: نسبة ضريبة الأرباح", rateText(settings.pr)]]
          : settings.br.map(({ u, r }, place) => {
              const hasBound = u.trim() !== "" && place < settings.br.length - 1;
              const bracket = `شريحة فرد ${place + 1}`;
              return [hasBound ? `${bracket} (حتى ${u})` : bracket, rateText(r)];
            }),
      },
      text("الأرقام من الفواتير المسجلة ومن المصروفات التي كتبتها فقط."),
      text("أي نسبة غير مكتوبة لم تدخل في الحساب."),
    ],
  };
}
