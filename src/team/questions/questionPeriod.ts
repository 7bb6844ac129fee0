import { addDays, daysBetween } from "../../core/values/dates.ts";
import type { QueryPlan } from "./queryPlan.ts";
import { type Moment, type Span, timeRules } from "./timeWords.ts";

type Period = Pick<QueryPlan, "from" | "to">;

/**
 * The days that a question asks for, none where it names no time. Undefined when it speaks of a time that no rule
 * reads: figures of other days would look right.
 */
export function periodIn(question: string, moment: Moment): Period | undefined {
  // A time that was read stands in the text as one sign, so that no later rule reads it again.
  const spans: Span[] = [];
  const signOf = (span: Span) => String.fromCharCode(firstSign + spans.push(span) - 1);
  const spanOf = (sign = "") => spans[sign.charCodeAt(0) - firstSign]!;

  let text = question
    .replace(dayToDay, String.raw`من يوم $1$3 لحد يوم $2$3`)
    .replace(/(\/\d+)-(?=\d+\/)/g, "$1 - ");
  for (const { words, read } of timeRules)
    text = text.replace(words, (_, ...rest: unknown[]) => {
      const named = rest.at(-1) as Partial<Record<string, string>>;
      const span = read(named, moment);
      // A 30 February stays a time that nobody reads: its month alone would be another answer.
      if (!span) return "يوم";
      return (/^[لو]/.exec(named["joint"] ?? "")?.[0] ?? "") + signOf(span);
    });
  text = text
    .replace(edge, (_, first?: string, last?: string, sign?: string) => {
      const { from, end } = spanOf(sign);
      return end && (first ?? last)
        ? signOf({ from: first ? from : end, to: first ? from : end, isEdge: true })
        : "يوم";
    })
    .replace(neighbours, (both: string, a: string, b: string) => {
      const one = oneOf(spanOf(a), spanOf(b));
      return one ? signOf(one) : both;
    });

  for (const { words, join } of forms) {
    const [whole, a, b] = words.exec(text) ?? [];
    if (whole === undefined) continue;
    const period = join(spanOf(a), spanOf(b), moment);
    return leftOver.test(text.replace(whole, " ")) ? undefined : period;
  }
  return leftOver.test(text) ? undefined : {};
}

const firstSign = 0xe000;
const sign = "([\uE000-\uF8FF])";

// No phrases: all words below are searched in questions, as `normalizeArabicKey` writes them.
const until = "(?:لحد|لغايه|الي|حتي)";

/** «من 1 لـ 10 ديسمبر» names the month once. */
const dayToDay = new RegExp(
  String.raw`من (?:يوم )?(\d{1,2}) ?(?:${until}|ل) ?(?:يوم )?(\d{1,2})(?![\d/.-])( شهر \d{1,2}| \p{L}+)?`,
  "gu",
);
const edge = new RegExp(String.raw`(?:(اول|بدايه)|(اخر|نهايه)|نص|منتصف) ?${sign}`, "gu");
/** «يوم الخميس 5/3», «نوفمبر السنة اللي فاتت»: two words for one time. */
const neighbours = new RegExp(String.raw`${sign} ?(?:في |من )?${sign}`, "gu");

const leftOver = new RegExp(
  String.raw`${sign}|\d[/.-]\d|(?<!\p{L})(?:[وفبل]*(?:ال)?(?:يوم|يوميه?|ايام|اسابيع|شهور|اشهر|شهر|سنه|سنين|سنوات|سنوي\p{L}*|ساعه|ساعات)|قبل|بعد|لحد|ب?الليل|الصبح|الضهر|رمضان|العيد|عيد (?:الفطر|الاضحي)|الموسم|الصيف|الشتا|الربع|الويك|الفتره|زمان)(?!\p{L})`,
  "u",
);

const form = (...source: Parameters<typeof String.raw>) => new RegExp(String.raw(...source), "u");

interface Form {
  words: RegExp;
  join: (a: Span, b: Span, moment: Moment) => Period | undefined;
}

/** How times stand together, the first form that fits. */
const forms: readonly Form[] = [
  {
    words: form`(?:من |بين )?(?:يوم )?${sign} ?(?:${until}|ل|-) ?(?:يوم )?${sign}`,
    join: range,
  },
  { words: form`بين ${sign} ?و ?${sign}`, join: range },
  {
    words: form`${sign} ?و ?${sign}`,
    join: (a, b) => {
      const [first, second] = a.from < b.from ? [a, b] : [b, a];
      return daysBetween(first.to, second.from) <= 1
        ? { from: first.from, to: second.to }
        : undefined;
    },
  },
  {
    words: form`(?<!\p{L})من (?:يوم )?${sign}`,
    join: ({ from, to }, _, moment) => onward(from, to, moment),
  },
  {
    words: form`بعد (?:يوم )?${sign}`,
    join: ({ to }, _, moment) => onward(addDays(to, 1), to, moment),
  },
  { words: form`${until} (?:يوم )?${sign}`, join: ({ to }) => ({ to }) },
  {
    words: form`قبل (?:يوم )?${sign}`,
    join: ({ from }) => ({ to: addDays(from, -1) }),
  },
  {
    words: form`(?:يوم )?[ول]?${sign}`,
    // «مبيعات أول الشهر»: one day of it, or ten?
    join: ({ from, to, isEdge }) => (isEdge ? undefined : { from, to }),
  },
];

/** Until today; what lies ahead has no last day, and a year is enough. */
function onward(from: Date, to: Date, { today, isAhead }: Moment): Period {
  const last = to > today ? to : today;
  return { from, to: isAhead ? addDays(last, 365) : last };
}

const isOrdered = (a: Span, b: Span) => a.from <= b.to;

/**
 * The end may lie in the next month or year when none was said; two dates in the wrong order are turned. «من السبت لحد
 * الخميس» is neither: of which week?
 */
function range(a: Span, b: Span): Period | undefined {
  const { from } = a;
  if (isOrdered(a, b)) return { from, to: b.to };
  const later = [0, 31, 365]
    .map((days) => b.seenFrom?.(addDays(from, days)))
    .find((end) => end && isOrdered(a, end) && daysBetween(from, end.to) < 183);
  if (later) return { from, to: later.to };
  return a.isWeekday || b.isWeekday ? undefined : { from: b.from, to: a.to };
}

/** Of two times that mean one, the narrower; undefined when they are different ones. */
function oneOf(a: Span, b: Span): Span | undefined {
  const inside = (one: Span | undefined, other: Span) =>
    one && one.from >= other.from && one.to <= (other.end ?? other.to) ? one : undefined;
  return (
    inside(a.seenFrom?.(b.from), b) ??
    inside(b.seenFrom?.(a.from), a) ??
    inside(a, b) ??
    inside(b, a)
  );
}
