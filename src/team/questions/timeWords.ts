import { addDays, daysBetween, monthsLater } from "../../core/values/dates.ts";

/** When it is asked, and whether of records whose days are still to come, as dues. */
export interface Moment {
  /** At midnight. */
  today: Date;
  isAhead: boolean;
}

export interface Span {
  from: Date;
  to: Date;
  /** Its last day in the calendar, of months and years. */
  end?: Date;
  /** The same day or month as somebody means it in another month or year: none was said. */
  seenFrom?: (base: Date) => Span | undefined;
  /** The first or last day of a longer time. */
  isEdge?: boolean;
  isWeekday?: boolean;
}

type Named = Partial<Record<string, string>>;

interface TimeRule {
  words: RegExp;
  /** Undefined for a time that doesn't exist or says too little. */
  read: (named: Named, moment: Moment) => Span | undefined;
}

// No phrases: all words below are searched in questions, as `normalizeArabicKey` writes them.

/** A whole word; "و", "ب", "ل" and the article may stand before it. */
const word = (...source: Parameters<typeof String.raw>) =>
  new RegExp(
    String.raw`(?<![\p{L}\d/.-])(?<joint>[وفبل]*)(?<the>ال ?)?(?:${String.raw(...source)})(?![\p{L}\d/])`,
    "gu",
  );

// No phrases: see above.
const monthNames =
  "يناير فبراير مارس ا?بريل مايو يوني[وه] يولي[وه] اغسطس سبتمبر اكتوبر نوفمبر ديسمبر".split(" ");
// No phrases: see above.
const dayNames = "ا?حد ا[تث]نين [تث]لا[تث](?:اء?)? اربع(?:اء?)? خميس جمعه سبت".split(" ");
// No phrases: see above.
const numberNames =
  "واحد ا[تث]نين [تث]لا?[تث]ه? اربعه? خمسه? سته? سبعه? [تث]ما?ني?ه? تسعه? عشره? ا?حداشر ا?تناشر".split(
    " ",
  );

const aNumber = String.raw`\d{1,2}|${numberNames.join("|")}`;
const aMonth = `(?:(?:شهر )?(?<month>${monthNames.join("|")})|شهر (?<monthNo>${aNumber}))`;
const aYear = String.raw`(?:[ /-]+(?:سنه |عام )?(?<year>20\d\d))?`;
const yesterday = String.raw`(?:ا?[من]?بارحه?|امس)`;
/** «اللي», also as "الي" or "ال". */
const that = String.raw`(?:ال+ي? )?(?:ال)?`;
const past = String.raw`${that}(?:فات(?:ت|وا?)?|فا[يئ]ت(?:ه|ين)?|ماضي(?:ه|ين)?|سابق(?:ه|ين)?|عد(?:ي|ت|وا?))`;
const next = String.raw`${that}(?:جاي(?:ه|ين)?|قادم(?:ه|ين)?|مقبل(?:ه|ين)?)`;
const side = `(?: (?:(?<past>${past})|(?<next>${next})))?`;

const placeIn = (names: readonly string[], text = "") =>
  names.findIndex((name) => new RegExp(`^(?:${name})$`).test(text));
const numberOf = (text?: string) => Number(text ?? 0) || placeIn(numberNames, text) + 1;

const days = (today: Date, from: number, to = from): Span => ({
  from: addDays(today, from),
  to: addDays(today, to),
});
function months(year: number, month: number, count = 1): Span {
  const end = new Date(year, month + count, 0);
  return { from: new Date(year, month, 1), to: end, end };
}
const yearOf = ({ year }: Named) => months(Number(year), 0, 12);

/** The most exact first: what one rule has read, no later one reads. */
export const timeRules: readonly TimeRule[] = [
  { words: word`(?:اول|قبل) ?${yesterday}`, read: (_, { today }) => days(today, -2) },
  { words: word`${yesterday}`, read: (_, { today }) => days(today, -1) },
  { words: word`بعد بكر[هاي]`, read: (_, { today }) => days(today, 2) },
  { words: word`بكر[هاي]|غدا`, read: (_, { today }) => days(today, 1) },
  { words: word`ا?نها?ر ?د[هاي]`, read: (_, { today }) => days(today, 0) },
  { words: word`(?<year>20\d\d)-(?<monthNo>\d\d?)-(?<day>\d\d?)`, read: dayOf },
  {
    words: word`(?<day>\d\d?)(?<dot>[/.-])(?<monthNo>\d\d?)(?:\k<dot>(?<year>\d{4}|\d\d))?`,
    read: dayOf,
  },
  { words: word`(?:يوم )?(?<day>${aNumber}) ${aMonth}${aYear}`, read: dayOf },
  { words: word`${aMonth}${aYear}${side}`, read: monthOf },
  { words: word`(?:سنه|عام) (?<year>20\d\d)`, read: yearOf },
  {
    words: word`(?:اول|بدايه) الاسبوع`,
    // It begins on a Saturday.
    read: (_, { today }) => days(today, -((today.getDay() + 1) % 7), 0),
  },
  {
    words: word`(?:يوم (?:ال)?|(?<=ال|لل))(?<weekday>${dayNames.join("|")})(?! الادني)${side}`,
    read: (named, moment) => ({ ...weekdayOf(named, moment), isWeekday: true }),
  },
  { words: word`يوم (?<day>\d\d?)`, read: dayOfMonth },
  {
    words: word`(?:(?<last>اخر )|(?<within>خلال ))?(?:(?<count>${aNumber}) )?(?:(?<day>يوم|ايام)|(?<week>اسبوع|اسابيع)|(?<month>شهر|شهور|اشهر)|(?<year>سنه|سنين|سنوات|سنت(?=ين)|سنادي|عام))(?<two>ين)?(?:د[هاي])?${side}(?! \d)`,
    read: unitsOf,
  },
  // «المبيعات الشهرية»
  { words: word`(?<week>اسبوعي)[هاي]?`, read: unitsOf },
  { words: word`(?<month>شهري)[هاي]?`, read: unitsOf },
  {
    // Neither invoice 2024 nor 2020 ج is a year.
    words: word`(?<!(?:رقم|فوق|تحت|(?:اكتر|اكبر|اقل) من) )(?<year>20[12]\d)(?! ?(?:ج|جنيه|دولار|\$|كيلو|طن|قطعه))`,
    read: yearOf,
  },
  {
    words: word`${next}`,
    read: (_, { today, isAhead }) => (isAhead ? days(today, 0, 365) : undefined),
  },
];

/** Where none was said: the latest that has begun, of what lies ahead the nearest. */
function nearestYear(at: (year: number) => Date, { today, isAhead }: Moment): number {
  const year = today.getFullYear();
  if (!isAhead) return at(year) > today ? year - 1 : year;
  const distance = (one: number) => Math.abs(daysBetween(at(one), today));
  return [year, year + 1, year - 1].sort((a, b) => distance(a) - distance(b))[0]!;
}

const monthIn = ({ month, monthNo }: Named) =>
  month ? placeIn(monthNames, month) : numberOf(monthNo) - 1;

function dayOf(named: Named, moment: Moment): Span | undefined {
  const [day, month] = [numberOf(named["day"]), monthIn(named)];
  const at = (year: number) => new Date(year, month, day);
  const written = Number(named["year"] ?? 0);
  const from = at(written ? (written % 2000) + 2000 : nearestYear(at, moment));
  // «45/20» is no day.
  if (from.getMonth() !== month || from.getDate() !== day) return undefined;
  if (written) return { from, to: from };
  const seenFrom = (base: Date) => ({ from: at(base.getFullYear()), to: at(base.getFullYear()) });
  return { from, to: from, seenFrom };
}

function monthOf(named: Named, moment: Moment): Span | undefined {
  const month = monthIn(named);
  if (month < 0 || month > 11) return undefined;
  if (named["year"]) return months(Number(named["year"]), month);
  const { today } = moment;
  const thisYear = today.getFullYear();
  const year = named["next"]
    ? thisYear + Number(month <= today.getMonth())
    : named["past"]
      ? thisYear - Number(month >= today.getMonth())
      : nearestYear((one) => new Date(one, month, 1), moment);
  return { ...months(year, month), seenFrom: (base) => months(base.getFullYear(), month) };
}

/** «الشهر», «الأسبوع اللي فات», «آخر 3 أيام», «اليومين الجايين». */
function unitsOf(named: Named, { today, isAhead }: Moment): Span | undefined {
  const { the, last, past: isPast, next: isNext, within, day, week, month } = named;
  const count = named["two"] ? 2 : numberOf(named["count"]);
  const isFew = Boolean(last) || count > 0;
  const many = count || 1;
  // «الأيام اللي فاتت»: how many?
  if (
    !count &&
    /^(?:ايام|اسابيع|شهور|اشهر|سنين|سنوات)$/.test(day ?? week ?? month ?? named["year"]!)
  )
    return undefined;
  const away = (units: number) =>
    (day ?? week)
      ? addDays(today, week ? 7 * units : units)
      : monthsLater(today, month ? units : 12 * units);
  // «شيكات خلال شهر»: from today on, not the next calendar month.
  if (isAhead && !last && !isPast && !isNext && (count > 0 || within))
    return { from: today, to: away(many) };
  const [thisYear, thisMonth] = [today.getFullYear(), today.getMonth()];
  if (day) {
    if (isNext) return days(today, 1, many);
    if (isPast) return days(today, -many, -1);
    return isFew || the ? days(today, 1 - many, 0) : undefined;
  }
  if (week) {
    if (isNext) return days(today, 1, 7 * many);
    // This week are the last seven days: the one before ends where they begin.
    if (isPast) return count ? days(today, -7 * many, -1) : days(today, -13, -7);
    if (isAhead && !last) return days(today, 0, 7); // as the due book counts it
    return days(today, 1 - 7 * many, 0);
  }
  // Nothing is sold after today, but cheques and instalments are due then.
  const current = (span: Span): Span => (isAhead ? span : { ...span, to: today });
  if (month) {
    if (isNext) return months(thisYear, thisMonth + 1, many);
    if (isPast) return months(thisYear, thisMonth - many, many);
    if (isFew) return { from: away(-many), to: today };
    return current(months(thisYear, thisMonth));
  }
  if (isNext) return months(thisYear + 1, 0, 12 * many);
  if (isPast) return months(thisYear - many, 0, 12 * many);
  if (isFew) return { from: away(-many), to: today };
  return current(months(thisYear, 0, 12));
}

function weekdayOf(named: Named, { today, isAhead }: Moment): Span {
  const ago = (today.getDay() - placeIn(dayNames, named["weekday"]) + 7) % 7;
  if (named["past"]) return days(today, -(ago || 7));
  if (named["next"] ?? (isAhead && ago)) return days(today, 7 - ago);
  return days(today, -ago);
}

/** «يوم 25»: the latest one, of what lies ahead the next one. */
function dayOfMonth(named: Named, { today, isAhead }: Moment): Span | undefined {
  const day = Number(named["day"]);
  const seenFrom = (base: Date): Span | undefined => {
    const date = new Date(base.getFullYear(), base.getMonth(), day);
    return date.getDate() === day ? { from: date, to: date } : undefined;
  };
  const by = isAhead ? Number(day < today.getDate()) : -Number(day > today.getDate());
  const span = seenFrom(new Date(today.getFullYear(), today.getMonth() + by, 1));
  return span && { ...span, seenFrom };
}
