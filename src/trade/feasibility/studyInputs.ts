/*
 * Defines which figures a study asks for, depending on the idea's template. Small groups of inputs
 * are shared between the templates, so a change to one group reaches each template that spreads
 * it. The input keys link the modules: typed figures are stored under them, and the sensitivity
 * analysis picks inputs by the two key lists.
 */
import type { ProjectIdea, TemplateId } from "./projectIdeas.ts";

export interface FeasibilityInput {
  /**
   * Typed figures are saved under this key in the study's v, so renaming it cuts saved studies off
   * from their figures.
   */
  k: string;
  l: string;
  /** "ج" stands for the study's currency. */
  u: string;
  /** Published default, in pounds. */
  def?: number;
  /**
   * Source of the default, or a hint on what to type where there is none.
   */
  s: string;
  /**
   * Date of that source, as display text.
   */
  d?: string;
  n?: string;
}

const wageReferenceFigure: FeasibilityInput = {
  k: "wage",
  l: "أجر العامل الشهري",
  u: "ج",
  def: 7000,
  s: "الحد الأدنى لأجور القطاع الخاص، جريدة يومية",
  d: "15/11/2026",
  n: "يزيد إلى 8,500 من 1/1/2027. التأمينات على صاحب العمل 18.75%.",
};

const buildCostReferenceFigure: FeasibilityInput = {
  k: "bc",
  l: "تكلفة بناء المتر",
  u: "ج/م²",
  def: 5500,
  s: "موقع تكاليف بناء، صناعي تشطيب متوسط 4,500 إلى 6,500 (الرقم هنا منتصف النطاق)",
  d: "08/2026",
};

/**
 * Has no default, unlike the wage and the building cost, so it counts as missing until the user
 * types a price, even in a study in pounds.
 */
const landPriceReferenceFigure: FeasibilityInput = {
  k: "lp",
  l: "سعر متر الأرض",
  u: "ج/م²",
  s: "اكتبه حسب منطقتك. مرجع: الأراضي الصناعية بقرارات مجلس الوزراء 65 و66 لسنة 2026، تمليك 3,220 إلى 4,000 وحق انتفاع 165 إلى 200 (مش أرض زراعية)",
  d: "18/08/2026",
};

/**
 * An input without a published default, which has a value only once the user types one.
 */
const own = (k: string, l: string, u: string): FeasibilityInput => ({ k, l, u, s: "" });

const running = [
  own("fx", "مصاريف ثابتة في الشهر (إيجار، كهربا...)", "ج"),
  own("hc", "عدد العمال", ""),
  wageReferenceFigure,
];
const founding = [
  own("eq", "معدات وتجهيز", "ج"),
  own("pre", "تأسيس وتراخيص", "ج"),
  own("st", "بضاعة وخامات أول مدة", "ج"),
];
const building = [
  own("area", "مساحة تشتريها وتبنيها (0 لو إيجار)", "م²"),
  buildCostReferenceFigure,
  landPriceReferenceFigure,
];
const units = [
  own("cr", "إنتاج الشهر", "وحدة"),
  own("sl", "سعر بيع الوحدة", "ج"),
  own("cc", "خامات الوحدة", "ج"),
];

const inputTemplates: Readonly<Record<TemplateId, readonly FeasibilityInput[]>> = {
  sell: [
    own("rv", "مبيعات الشهر", "ج"),
    own("gm", "هامش الربح من البيع", "%"),
    ...running,
    ...founding,
  ],
  make: [...units, ...running, ...founding, ...building],
  farm: [...units, own("fd", "علف الوحدة", "ج"), ...running, ...founding, ...building],
};

export const ideaInputs = ({ t }: ProjectIdea) => inputTemplates[t];

/**
 * Scenarios move these one way and the costs below the other. A new input must be added to one of
 * the lists, or scenarios leave it unchanged, as they do "st" and "area".
 */
export const revenueInputKeys = ["rv", "cr", "sl", "gm"];
export const costInputKeys = ["cc", "fd", "fx", "wage", "bc", "hc", "lp", "eq", "pre"];

/**
 * "ج/م²" with the mark "USD" becomes "USD/م²"; units without the letter stay as they are.
 */
export const inputUnit = ({ u }: FeasibilityInput, currencyMark: string) =>
  u.replace("ج", currencyMark);
