import { displayLocale, isEnglishUi } from "../../core/language/language.ts";
import { type ClockSettings, clockTimeZoneId, clockTimeZones } from "./clockSettings.ts";

export interface ClockTime {
  hour: number;
  minute: number;
  second: number;
}

/** The hour, minute and second in the chosen zone; all 0 where the browser doesn't know it. */
export function clockTime(time: number, clock: ClockSettings): ClockTime {
  const parts = partsOf(time, clock, "en-GB-u-nu-latn", {
    hour: "2-digit",
    minute: "2-digit",
    second: "2-digit",
    hourCycle: "h23",
  });
  const number = (name: string) => Number(parts[name]) || 0;
  return { hour: number("hour") % 24, minute: number("minute"), second: number("second") };
}

/** What a clock without hands says, in the chosen digits: 10:09, 36 and ص. */
export function clockTexts({ hour, minute, second }: ClockTime, { h24, sec, nu }: ClockSettings) {
  const [morning, afternoon] = isEnglishUi ? ["AM", "PM"] : ["ص", "م"];
  const shownHour = h24 ? twoDigits(hour) : String(hour % 12 || 12);
  return {
    time: inDigits(`${shownHour}:${twoDigits(minute)}`, nu),
    seconds: sec ? inDigits(twoDigits(second), nu) : "",
    half: h24 ? "" : hour < 12 ? morning : afternoon,
  };
}

const twoDigits = (number: number) => String(number).padStart(2, "0");
const inDigits = (text: string, nu: string) =>
  nu === "arab" ? text.replace(/\d/g, (digit) => String.fromCharCode(0x660 + Number(digit))) : text;

/** In the chosen form; "" where the zone is unknown. */
export function clockDate(time: number, clock: ClockSettings): string {
  const nu = digitsOf(clock);
  if (clock.df !== "dmy" && clock.df !== "iso")
    return format(time, clock, `${displayLocale}-u-nu-${nu}`, { weekday: "long", ...longDate });
  const { day, month, year } = partsOf(time, clock, `en-GB-u-nu-${nu}`, {
    day: "2-digit",
    month: "2-digit",
    year: "numeric",
  });
  if (!day) return "";
  return clock.df === "dmy" ? `${day}/${month}/${year}` : `${year}-${month}-${day}`;
}

export const hijriDate = (time: number, clock: ClockSettings) =>
  format(time, clock, `${displayLocale}-u-ca-islamic-umalqura-nu-${digitsOf(clock)}`, longDate);

/** Date and time as the settings show them. */
export const fullTime = (time: number, clock: ClockSettings) =>
  format(time, clock, `${displayLocale}-u-nu-${digitsOf(clock)}`, {
    dateStyle: "full",
    timeStyle: "medium",
    hour12: !clock.h24,
  });

const longDate = { day: "numeric", month: "long", year: "numeric" } as const;
const digitsOf = ({ nu }: ClockSettings) => (nu === "arab" ? "arab" : "latn");

export const zoneName = ({ tz }: Pick<ClockSettings, "tz">) =>
  clockTimeZones.find(([id]) => id === tz)?.[1] ?? tz;

/** Hours and minutes that a clock set by hand goes ahead; its sign says whether it goes behind. */
export function offsetParts(off: number): { sign: number; hours: number; minutes: number } {
  const minutes = Math.round(Math.abs(off) / 60_000);
  return { sign: Math.sign(off), hours: Math.floor(minutes / 60), minutes: minutes % 60 };
}

/** A point of the dial, 100 wide: degrees clockwise from 12 o'clock, and how far from the centre. */
export function dialPoint(degrees: number, distance: number): [x: number, y: number] {
  const angle = (degrees * Math.PI) / 180;
  const round = (value: number) => Math.round(value * 100) / 100;
  return [round(50 + distance * Math.sin(angle)), round(50 - distance * Math.cos(angle))];
}

const format = (
  time: number,
  clock: ClockSettings,
  locale: string,
  options: Intl.DateTimeFormatOptions,
) => formatter(clock, locale, options)?.format(time).replaceAll("\u200f", "") ?? "";

function partsOf(
  time: number,
  clock: ClockSettings,
  locale: string,
  options: Intl.DateTimeFormatOptions,
): Partial<Record<string, string>> {
  const parts = formatter(clock, locale, options)?.formatToParts(time) ?? [];
  return Object.fromEntries(parts.map(({ type, value }) => [type, value]));
}

// Making one costs more than all that a clock draws in a second.
const formatters = new Map<string, Intl.DateTimeFormat | undefined>();

/** Undefined for a zone that the browser doesn't know. */
function formatter(clock: ClockSettings, locale: string, options: Intl.DateTimeFormatOptions) {
  const timeZone = clockTimeZoneId(clock);
  const key = JSON.stringify([timeZone, locale, options]);
  if (!formatters.has(key)) formatters.set(key, newFormatter(locale, { ...options, timeZone }));
  return formatters.get(key);
}

function newFormatter(locale: string, options: Intl.DateTimeFormatOptions) {
  try {
    return new Intl.DateTimeFormat(locale, options);
  } catch {
    return undefined;
  }
}
