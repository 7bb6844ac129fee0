import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { addDays, formatDayMonthYear } from "../../core/values/dates.ts";
import { daysUntilDue, dueDate, dueOfLine, dueWhenText } from "../../core/values/dues.ts";
import type { ReminderTone } from "../../core/values/reminders.ts";

export type ContactKind = "call" | "wa" | "sms" | "note" | "snz";

/** The due with one more line in its contact log. */
export const contacted = (due: Due, k: ContactKind, x?: string, t = Date.now()): Due => ({
  ...due,
  ...(k === "wa" && { wa: t }),
  log: [...(due.log ?? []), { t, k, ...(x && { x }) }],
});

/** So many days after its date, or after today when that is past; it may be reminded again at once. */
export function snoozed(due: Due, days: number, now = new Date()): Due {
  const date = dueDate(due, now);
  const day = formatDayMonthYear(addDays(date && date > now ? date : now, days));
  const { wa: _reminded, ...rest } = due;
  return contacted({ ...rest, due: day }, "snz", `إلى ${day}`, now.getTime());
}

export const dueAmountText = ({ amt, cur }: Pick<Due, "amt" | "cur">) => moneyText(amt, cur);

/** The tone in which a reminder opens: strict from the eighth day of delay on. */
export const firstTone = (due: Due, now?: Date): ReminderTone =>
  due.dir === "in" && (daysUntilDue(due, now) ?? 0) < -7 ? "s" : "f";

/** What a deleted due leaves in the account, so that nobody takes the money for gone too. */
export const leftText = (due: Due, party: Party | undefined): string | undefined =>
  party?.e.some(({ id }) => dueOfLine(id) === due.id)
    ? `اتحذف الميعاد. المبلغ لسه متسجل في حساب «${party.name}».`
    : undefined;

/** The message for the party; what we owe it is announced in one way only. */
export function dueReminderText(
  due: Due,
  name: string,
  tone: ReminderTone = "f",
  now?: Date,
): string {
  const amount = dueAmountText(due);
  const when = dueWhenText(due);
  const isLate = (daysUntilDue(due, now) ?? 0) < 0;
  return (due.dir === "out" ? outgoing : incoming[tone])({ name, amount, when, isLate }).join("\n");
}

interface Facts {
  name: string;
  amount: string;
  when: string;
  isLate: boolean;
}

// No phrases: the customer reads Arabic, whatever the page speaks.
const outgoing = ({ name, amount, when }: Facts) => [
  `السلام عليكم ${name}،`,
  `بخصوص المبلغ ${amount} المستحق لحضرتكم بتاريخ ${when}، هنرتب السداد في معاده بإذن الله.`,
  "شكراً.",
];

// No phrases: message text
const incoming: Record<ReminderTone, (facts: Facts) => string[]> = {
  f: ({ name, amount, when }) => [
    `السلام عليكم ${name}،`,
    `تذكير ودي بموعد السداد بتاريخ ${when} بمبلغ ${amount}.`,
    "شكراً لتعاونكم.",
  ],
  o: ({ name, amount, when }) => [
    `السادة ${name}،`,
    "تحية طيبة وبعد،",
    `نفيدكم بأن المبلغ المستحق ${amount} يحل موعد تحصيله بتاريخ ${when}.`,
    "نرجو التكرم بالسداد في الموعد المحدد.",
    "مع خالص التقدير.",
  ],
  s: ({ name, amount, when, isLate }) => [
    `السلام عليكم ${name}،`,
    `المبلغ ${amount} مستحق السداد بتاريخ ${when}${isLate ? " وقد تأخر" : ""}. برجاء السداد اليوم أو إبلاغنا بموعد محدد للسداد.`,
    "شكراً.",
  ],
};
