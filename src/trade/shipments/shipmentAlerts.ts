import type { Shipment } from "../../core/records/trade.ts";
import { daysBetween, parseDayMonth } from "../../core/values/dates.ts";

const daysAhead = 7;

/** What is close or overdue: the arrival, then the payment of the supplier. */
export function shipmentAlerts({ st, eta, due, paid }: Shipment, now = new Date()): string[] {
  const isUnderway = st === "booked" || st === "transit";
  return [
    ...alertOf(isUnderway ? eta : "", now, arrivalText),
    ...alertOf(paid ? "" : due, now, paymentText),
  ];
}

function alertOf(text: string | undefined, now: Date, textOf: (days: number) => string): string[] {
  const date = parseDayMonth(text, now);
  const days = date && daysBetween(now, date);
  return days === null || days > daysAhead ? [] : [textOf(days)];
}

function arrivalText(days: number): string {
  if (days < 0) return `الوصول المتوقع عدّى بـ ${-days} يوم والشحنة لسه مش "وصلت"`;
  return days === 0 ? "الوصول المتوقع النهاردة" : `الوصول المتوقع بعد ${days} يوم`;
}

function paymentText(days: number): string {
  if (days < 0) return `سداد المورد متأخر ${-days} يوم`;
  return days === 0 ? "سداد المورد النهاردة" : `سداد المورد بعد ${days} يوم`;
}
