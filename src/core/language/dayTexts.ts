import { displayLocale } from "./language.ts";

// Days and times as a screen shows them, each made from a time in ms or a date.

/** 5/3/2026 */
export const shortDate = shownWith({});

/** 5/3/2026، 09:07 ص */
export const dateAndTime = shownWith({ dateStyle: "short", timeStyle: "short" });

/** 09:07 ص */
export const timeOfDay = shownWith({ hour: "2-digit", minute: "2-digit" });

/** 5 مارس 2026، 9:07 ص, with a short month in English. */
export const timestamp = shownWith({
  day: "numeric",
  month: "short",
  year: "numeric",
  hour: "numeric",
  minute: "2-digit",
});

/** 5 مارس, with a short month in English. */
export const dayAndMonth = shownWith({ day: "numeric", month: "short" });

/** 5 مارس 2026 */
export const fullDate = shownWith({ day: "numeric", month: "long", year: "numeric" });

/** The same with a short month in English, for a narrow place. */
export const dayMonthYear = shownWith({ day: "numeric", month: "short", year: "numeric" });

const dayOfThisYear = shownWith({ day: "numeric", month: "long" });

/** The day of a record's time stamp: 5 مارس, with its year when that is over. */
export const madeOn = (at: number) =>
  new Date(at).getFullYear() === new Date().getFullYear() ? dayOfThisYear(at) : fullDate(at);

/** الخميس */
export const weekdayName = shownWith({ weekday: "long" });

/** الخميس، 5 مارس */
export const weekdayAndDay = shownWith({ weekday: "long", day: "numeric", month: "long" });

/** الخميس، 5 مارس 2026 */
export const longDay = shownWith({
  weekday: "long",
  day: "numeric",
  month: "long",
  year: "numeric",
});

/** مارس, short in English. */
export const monthName = shownWith({ month: "short" });

/** Whether the browser's own date field begins with the day: it follows the browser's language, not the program's. */
export const isDayTypedFirst =
  new Intl.DateTimeFormat().formatToParts().find(({ type }) => type !== "literal")?.type === "day";

/** In the digits of the sums beside it, without the marks that would turn 5/3/2026 round. */
function shownWith(options: Intl.DateTimeFormatOptions) {
  // Made once, when it is first needed: it costs more than a whole row of a ledger.
  let formatter: Intl.DateTimeFormat | undefined;
  return (time: number | Date) => {
    formatter ??= new Intl.DateTimeFormat(displayLocale, { ...options, numberingSystem: "latn" });
    return formatter.format(time).replaceAll("\u200f", "");
  };
}
