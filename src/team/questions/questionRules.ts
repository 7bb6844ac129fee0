import { addDays, parseDayMonth, startOfDay } from "../../core/values/dates.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import type { QueryPlan, QueryPlanType } from "./queryPlan.ts";

/** Understands a question in everyday Egyptian by its words, without a network; undefined when none of them says what is asked. */
export function parseQuestionByRules(text: string, now = new Date()): QueryPlan | undefined {
  const question = normalizeArabicKey(text);
  const type = types.find(({ asked, unless }) => asked.test(question) && !unless?.test(question));
  if (!type) return undefined;
  return {
    t: type.t,
    cur: currencies.find(({ words }) => words.test(question))?.cur,
    ...periodIn(question, startOfDay(now)),
    ...(/متاخر|فات ميعاد|عدي ميعاد/.test(question) && { over: true }),
    ...(type.t === "dues" && { dir: directionIn(question) }),
  };
}

// No phrases: all words below are searched in questions, as `normalizeArabicKey` writes them.

/** Where a word begins, after "و", "ف", "ب", "ل" and the article: «ربيع» sells nothing. */
const begun = String.raw`(?:^|\P{L})(?:ال|[وفبل])*`;
const ended = String.raw`(?!\p{L})`;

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

// No phrases: see above. The first rule that fits decides.
const types: readonly TypeRule[] = [
  // «الشيكولاتة» is no cheque.
  { t: "cheques", asked: new RegExp(`${begun}شيك(?:ات|ين)?${ended}`, "u") },
  { t: "lowstock", asked: /خلص|ناقص|نواقص|حد الطلب|مخزون قليل|اقل من الحد/ },
  {
    t: "sales",
    asked: new RegExp(`بعت|مبيعات|${begun}بيع|فاتوره بيع`, "u"),
    unless: new RegExp(`${begun}مين${ended}|مديون|عليه`, "u"),
  },
  { t: "purchases", asked: /اشتريت|مشتريات|شراء/ },
  {
    t: "creditors",
    asked: /(?:^| )(?:له|ليه|لهم|ليهم) فلوس|عليا فلوس|ديون علينا|ندين|مستحق للموردين|اللي علينا/,
  },
  { t: "dues", asked: /مواعيد|تحصيل|ميعاد|استحقاق/ },
  {
    t: "debtors",
    asked: /عليه|مديون|مدينين|فلوس لينا|فلوس ليا|متاخر|لسه ما دفع|لم يدفع|ما سدد|مستحقات/,
  },
];

/** Before "ليا", which stands in «عليا» too. */
function directionIn(question: string): QueryPlan["dir"] {
  if (/ندفع|للموردين|علينا|عليا/.test(question)) return "out";
  return /نحصل|تحصيل|لينا|ليا/.test(question) ? "in" : undefined;
}

// No phrases: see above.
const monthNames =
  "يناير فبراير مارس ابريل مايو يونيو يوليو اغسطس سبتمبر اكتوبر نوفمبر ديسمبر".split(" ");

/** «الشهر اللي فات», but not «الشهر ده واللي فات ميعاده». */
const before = String.raw`\p{L}*(?: ال+ي)? (?:ال)?(?:فات(?:ت|وا)?|ماضيه?|سابقه?)${ended}(?! ميعاد)`;
// No phrases: see above.
const spans = {
  today: /النهارده|انهارده|اليوم/,
  yesterday: new RegExp(`امبارح|${begun}امس${ended}`, "u"),
  week: /اسبوع/,
  weekBefore: new RegExp(`اسبوع${before}`, "u"),
  month: /شهر/,
  monthBefore: new RegExp(`شهر${before}`, "u"),
  namedMonth: new RegExp(
    String.raw`شهر (\d{1,2}|${monthNames.join("|")})(?![\p{L}\d])(?:[^\d]{1,6}(20\d\d))?`,
    "u",
  ),
  day: /(?:^|[^\d/.-])(\d{1,2}[/.-]\d{1,2}(?:[/.-]\d{2,4})?)(?![\d/.-])/,
  year: new RegExp(`السنه|${begun}عام${ended}`, "u"),
  yearBefore: new RegExp(`(?:سنه|عام)${before}`, "u"),
  namedYear: /(?:سنه|عام) (20\d\d)/,
  lastFew: /اخر (?:(\d+) )?(?:(يوم|ايام)|(اسبوع|اسابيع)|(شهر|شهور|اشهر))(ين)?/,
};

type Period = Pick<QueryPlan, "from" | "to">;

function periodIn(question: string, now: Date): Period {
  const [year, month, day] = [now.getFullYear(), now.getMonth(), now.getDate()];
  const until = (from: Date, to = now): Period => ({ from, to });

  const [, digits, days, weeks, months, isTwo] = spans.lastFew.exec(question) ?? [];
  const count = isTwo ? 2 : Number(digits ?? 0);
  if (count > 0 && days) return until(addDays(now, 1 - count));
  if (count > 0 && weeks) return until(addDays(now, 1 - 7 * count));
  if (count > 0 && months) return until(new Date(year, month - count, day));

  if (spans.today.test(question)) return until(now);
  if (spans.yesterday.test(question)) return until(addDays(now, -1), addDays(now, -1));

  if (spans.weekBefore.test(question)) return until(addDays(now, -13), addDays(now, -7));
  if (spans.week.test(question)) return until(addDays(now, -6));

  const [, name = "", yearOfMonth] = spans.namedMonth.exec(question) ?? [];
  const named = (monthNames.indexOf(name) + 1 || Number(name)) - 1;
  if (name && named >= 0 && named < 12) {
    // Without a year it is the latest such month.
    const itsYear = Number(yearOfMonth ?? (named > month ? year - 1 : year));
    return until(new Date(itsYear, named, 1), new Date(itsYear, named + 1, 0));
  }
  if (spans.monthBefore.test(question))
    return until(new Date(year, month - 1, 1), new Date(year, month, 0));
  if (spans.month.test(question)) return until(new Date(year, month, 1));

  const date = parseDayMonth(spans.day.exec(question)?.[1], now);
  if (date) return until(date, date);

  const itsYear = Number(
    spans.namedYear.exec(question)?.[1] ?? (spans.yearBefore.test(question) ? year - 1 : 0),
  );
  if (itsYear) return until(new Date(itsYear, 0, 1), new Date(itsYear, 11, 31));
  return spans.year.test(question) ? until(new Date(year, 0, 1)) : {};
}
