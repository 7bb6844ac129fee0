import { dayMs, recordDate } from "./dates.ts";
import { rememberLast } from "./remember.ts";

/** Calendar days since 1970. Egypt changes its clocks: hours would count some days short. */
export const dayNumber = (date: Date) =>
  Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / dayMs;

interface DatedRecord {
  id: string;
  d: string;
  ts?: number;
}

/** The day that a stored line means, as `dayNumber` counts; undefined when its date cannot be read. */
export const dayOfRecord = rememberLast((record: DatedRecord, today: number) => {
  const date = recordDate(record, endOfDay(today));
  return date ? dayNumber(date) : undefined;
});

function endOfDay(day: number): Date {
  const date = new Date(day * dayMs);
  return new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate(), 23, 59);
}
