import { displayLocale } from "../core/language/language.ts";

const locale = `${displayLocale}-u-nu-latn`;
const ofThisYear = new Intl.DateTimeFormat(locale, { day: "numeric", month: "long" });
const ofAnyYear = new Intl.DateTimeFormat(locale, {
  day: "numeric",
  month: "long",
  year: "numeric",
});

/** The day of a record's time stamp: 5 مارس, with its year when that is over. */
export function madeOn(at: number): string {
  const date = new Date(at);
  const isThisYear = date.getFullYear() === new Date().getFullYear();
  return (isThisYear ? ofThisYear : ofAnyYear).format(date);
}
