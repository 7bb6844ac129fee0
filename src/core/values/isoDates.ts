import { addDays, isoDate, parseIsoDate } from "./dates.ts";

// Daily tools and projects store whole dates as 2026-03-05.

/** 5/3/2026; "" for anything but a whole date. */
export const isoToDmy = (value: unknown) => {
  const [, year, month, day] =
    /^(\d{4})-(\d\d)-(\d\d)$/.exec(typeof value === "string" ? value : "") ?? [];
  return year ? `${Number(day)}/${Number(month)}/${year}` : "";
};

/** 2026-03-05 of a text that begins with 5/3/2026; "" for any other. */
export function dmyToIsoDate(text: unknown): string {
  const [, day, month, year] =
    /^(\d{1,2})\/(\d{1,2})\/(\d{4})/.exec(typeof text === "string" ? text : "") ?? [];
  return year ? `${year}-${month!.padStart(2, "0")}-${day!.padStart(2, "0")}` : "";
}

/** The date so many calendar days later; "" when there is no date to start from. */
export function addDaysIso(iso: string, days: number): string {
  const date = parseIsoDate(iso);
  return date ? isoDate(addDays(date, days)) : "";
}

/** The Saturday on which the week of a date began. */
export const weekStartIso = (iso: string) =>
  addDaysIso(iso, -(((parseIsoDate(iso)?.getDay() ?? 0) + 1) % 7));
