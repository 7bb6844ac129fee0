import { useCallback, useMemo } from "react";

import { completeRecord, isRecord, shapeOf } from "../../core/records/complete.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { useStoredState } from "../../core/storage/storedState.ts";

/** How the clock of the first screen looks and counts; it also leads the working time. */
export interface ClockSettings {
  /** Id of a style. */
  st: string;
  /** Seconds; 24 hours instead of ص and م; the Hijri date below. */
  sec: boolean;
  h24: boolean;
  hj: boolean;
  /** Id of a time zone. */
  tz: string;
  /** Date with names, as day/month/year, or as year-month-day. */
  df: "long" | "dmy" | "iso";
  /** Digits. */
  nu: "latn" | "arab";
  /** Added to the device's time, ms. */
  off: number;
  show: boolean;
  /** Working time is counted. */
  usgOn: boolean;
  /** First day of the week, 0 for Sunday. */
  wks: number;
  /** At the foot of the first screen. */
  bot?: boolean;
}

export const defaultClockSettings: ClockSettings = {
  st: "classic",
  sec: true,
  h24: false,
  hj: true,
  tz: "cairo",
  df: "long",
  nu: "latn",
  off: 0,
  show: true,
  usgOn: true,
  wks: 6,
};

type Choice = readonly [id: string, label: string];

export const clockTimeZones: readonly Choice[] = [
  ["cairo", "القاهرة (مصر)"],
  ["dev", "توقيت الجهاز"],
  ["Asia/Riyadh", "الرياض"],
  ["Asia/Dubai", "دبي"],
  ["Asia/Kuwait", "الكويت"],
  ["Asia/Qatar", "الدوحة"],
  ["Asia/Baghdad", "بغداد"],
  ["Asia/Amman", "عمّان"],
  ["Asia/Beirut", "بيروت"],
  ["Africa/Tripoli", "طرابلس"],
  ["Africa/Khartoum", "الخرطوم"],
  ["Europe/Istanbul", "إسطنبول"],
  ["Europe/London", "لندن"],
  ["Europe/Paris", "باريس"],
  ["Asia/Shanghai", "الصين"],
  ["America/New_York", "نيويورك"],
];

export const clockStyles: readonly Choice[] = [
  ["classic", "كلاسيك"],
  ["digital", "رقمي كبير"],
  ["minimal", "بسيط"],
  ["night", "ليلي"],
  ["gold", "ذهبي"],
];

const shape = shapeOf({ ...defaultClockSettings, "bot?": false });
const clockKey = "acct.clk.v1";
const farthest = 1e14;
const nothingStored: unknown = {};

/** The stored choice over the defaults; the defaults where nothing readable is stored. */
export function readClockSettings(): ClockSettings {
  try {
    return overDefaults(JSON.parse(localStore.get(clockKey) ?? "{}"));
  } catch {
    return defaultClockSettings; // a damaged choice is none
  }
}

function overDefaults(stored: unknown): ClockSettings {
  const clock = completeRecord(isRecord(stored) ? stored : {}, shape) as unknown as ClockSettings;
  // What is no number, or leads out of the calendar, moves no clock.
  return Math.abs(clock.off) < farthest ? clock : { ...clock, off: 0 };
}

/** The settings, shared by both clocks and their card, and the way to change some of them. */
export function useClockSettings(): [ClockSettings, (fields: Partial<ClockSettings>) => void] {
  const [stored, setStored] = useStoredState(clockKey, nothingStored);
  const clock = useMemo(() => overDefaults(stored), [stored]);
  const change = useCallback(
    (fields: Partial<ClockSettings>) =>
      setStored((newest: unknown) => ({ ...overDefaults(newest), ...fields })),
    [setStored],
  );
  return [clock, change];
}

/** For date formats; undefined is the device's own zone. */
export function clockTimeZoneId({ tz }: Pick<ClockSettings, "tz">): string | undefined {
  if (tz === "dev") return undefined;
  return tz === "cairo" ? "Africa/Cairo" : tz;
}
