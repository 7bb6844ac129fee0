import type { LedgerEntry, Party } from "../core/records/party.ts";
import type { CollectionSettings } from "../core/records/settings.ts";
import { currencySymbol } from "../core/values/currencies.ts";
import { formatDayMonthYear, shownDate } from "../core/values/dates.ts";
import { formatMoney } from "../core/values/numbers.ts";
import { reminderTemplates, type ReminderTone } from "../core/values/reminders.ts";
import type { CollectionDate } from "./collectionAlerts.ts";

export const collectionStatusText = ({ late }: Pick<CollectionDate, "late">) =>
  late > 0 ? `متأخر ${late} يوم` : "النهاردة";

/** The message that reminds a customer of its balance, signed by the company. */
export function collectionReminderText(
  tone: ReminderTone,
  party: Party,
  date: CollectionDate,
  { tpl }: CollectionSettings,
  companyName: string,
  now = new Date(),
): string {
  const currency = currencySymbol(party.cur);
  const balance = `${formatMoney(date.b)} ${currency}`;
  const values: Record<string, string> = {
    "{اسم}": party.name,
    "{مبلغ}": balance,
    "{موعد}": formatDayMonthYear(date.d),
    "{حالة}": collectionStatusText(date),
    "{كشف}": lastMovements(party.e, currency, balance, now),
  };
  const template = tpl?.[tone] || reminderTemplates[tone];
  const text = template.replace(/\{[^{}]+\}/g, (name) => values[name] ?? name);
  return companyName ? `${text}\n${companyName}` : text;
}

// No phrases: message text
const lastMovements = (
  entries: readonly LedgerEntry[],
  currency: string,
  balance: string,
  now: Date,
) =>
  [
    "آخر حركات الحساب:",
    ...entries.slice(-3).map((entry) => {
      const { t, db, cr } = entry;
      const amount = db > 0 ? formatMoney(db) : `-${formatMoney(cr)}`;
      return `- ${shownDate(entry, now)} ${t}: ${amount} ${currency}`;
    }),
    `الرصيد المستحق: ${balance}`,
  ].join("\n");
