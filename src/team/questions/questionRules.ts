import { startOfDay } from "../../core/values/dates.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import type { QueryPlan, QueryPlanType } from "./queryPlan.ts";
import { periodIn } from "./questionPeriod.ts";

/**
 * Understands a question in everyday Egyptian by its words, without a network; undefined when none of them says what is
 * asked, "period" when it is clear but for its time.
 */
export function parseQuestionByRules(
  text: string,
  now = new Date(),
): QueryPlan | "period" | undefined {
  const question = normalizeArabicKey(text).replace(/\s+/g, " ");
  const type = types.find(({ asked, unless }) => asked.test(question) && !unless?.test(question));
  if (!type) return undefined;
  const { t } = type;
  const moment = { today: startOfDay(now), isAhead: t === "dues" || t === "cheques" };
  const late = t === "debtors" ? overdueDebt : overdue;
  // What runs out does so today.
  const period = t === "lowstock" ? {} : periodIn(question.replace(late, " "), moment);
  if (!period) return "period";
  return {
    t,
    cur: currencies.find(({ words }) => words.test(question))?.cur,
    ...period,
    ...(late.test(question) && { over: true }),
    ...(t === "dues" && { dir: directionIn(question) }),
  };
}

// No phrases: all words below are searched in questions, as `normalizeArabicKey` writes them.

/** Where a word begins, after "و", "ف", "ب", "ل" and the article: «ربيع» sells nothing. */
const begun = String.raw`(?:^|\P{L})(?:ال|[وفبل])*`;
const ended = String.raw`(?!\p{L})`;

const overdue =
  /متاخر|اتاخر|فات(?:ت|وا)? ميعاد\p{L}*|عد[يت] ميعاد\p{L}*|(?<=مواعيد |شيكات |اقساط )(?:ال+ي )?فات(?:ت|وا)?/u;
const overdueDebt = new RegExp(String.raw`${overdue.source}|من زمان|اك[تث]ر من شهر${ended}`, "u");

const currencies = [
  { cur: "USD", words: /دولار|\$|usd/ },
  { cur: "KWD", words: /كويتي|kwd/ },
  { cur: "EGP", words: /جنيه|egp/ },
];

interface TypeRule {
  t: QueryPlanType;
  asked: RegExp;
  unless?: RegExp;
}

/** «مدفعش», «ما دفعوش», «مبيسددش» */
const unpaid = String.raw`م(?:ا ?)?(?:بي)?(?:دفع|سدد)و?ش`;

// No phrases: see above. The first rule that fits decides.
const types: readonly TypeRule[] = [
  // «الشيكولاتة» is no cheque.
  { t: "cheques", asked: new RegExp(`${begun}شيك(?:ات|ين)?${ended}`, "u") },
  { t: "lowstock", asked: /خلص|ناقص|نواقص|حد الطلب|مخزون قليل|اقل من الحد/ },
  {
    t: "sales",
    asked: new RegExp(`بعت|مبيعات|${begun}(?:بيع|بعنا)|فاتوره بيع`, "u"),
    unless: new RegExp(`${begun}مين${ended}|مديون|عليه|ربح|ارباح|كسب|دفو?ع|سدد`, "u"),
  },
  { t: "purchases", asked: /اشتريت|اشترينا|مشتريات|شراء/ },
  {
    t: "dues",
    asked: /مواعيد|تحصيل|ميعاد|استحقاق|(?:^| )(?:ال)?(?:قسط|اقساط|ه[ني]?دفع|مفروض يدفع|هن?حصل)/,
  },
  {
    t: "creditors",
    asked: new RegExp(
      String.raw`(?:^| )(?:له|ليه|لهم|ليهم) (?:فلوس|عند(?:ي|نا) فلوس)|علي(?:ا|نا) (?:فلوس|كام)|كام علي(?:ا|نا)|(?:انا|احنا) مديون|ندين|مستحق للموردين|اللي علينا|مديونيت(?:ي|نا)|(?:ديون\p{L}*|مستحقات|متاخرات)(?: (?:ال)?متاخره)? (?:(?:ال|لل)?مورد|(?:ال+ي )?علي(?:ا|نا)${ended})`,
      "u",
    ),
  },
  {
    t: "debtors",
    asked: new RegExp(
      `عليه|مديون|مدينين|فلوس لينا|فلوس ليا|(?:^| )(?:ليا|لينا) (?:كام|فلوس)|كام (?:ليا|لينا)|متاخر|اتاخر|لسه ما دفع|لم يدفع|ما سدد|${unpaid}|مستحقات`,
    ),
  },
];

/** Before "ليا", which stands in «عليا» too. */
function directionIn(question: string): QueryPlan["dir"] {
  if (/ندفع|هدفع|للموردين|علينا|عليا/.test(question)) return "out";
  return /نحصل|هحصل|يدفع|تحصيل|لينا|ليا/.test(question) ? "in" : undefined;
}
