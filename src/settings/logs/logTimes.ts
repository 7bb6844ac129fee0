/*
 * Offers date and time texts in the display locale; each formatter is built once, when the module
 * loads, and reused.
 */
import { displayLocale } from "../../core/language/language.ts";

const format = (options: Intl.DateTimeFormatOptions) => {
  const formatter = new Intl.DateTimeFormat(displayLocale, options);
  return (time: number) => formatter.format(time);
};

/** الخميس، 5 مارس 2026 */
export const longDay = format({ weekday: "long", day: "numeric", month: "long", year: "numeric" });
export const clockTime = format({ hour: "2-digit", minute: "2-digit" });
/**
 * Without options Intl gives day, month and year as numbers.
 */
export const shortDate = format({});
export const dateAndTime = format({ dateStyle: "short", timeStyle: "short" });
