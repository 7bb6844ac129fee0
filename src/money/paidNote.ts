import type { DocumentKind } from "../core/records/document.ts";
import type { LedgerEntry, Party } from "../core/records/party.ts";
import { partyBalance } from "../core/values/balances.ts";
import { moneyText } from "../core/values/currencies.ts";
import { formatDayMonthYear, recordDate } from "../core/values/dates.ts";

interface Payment {
  kind: DocumentKind;
  party: Party | undefined;
  /** What is handed over, and what of it the document takes. */
  given: number;
  paid: number;
  cur: string;
}

/** What to do with the money that comes with a document, where the books would hold less or more than there is. */
export function paidNote(payment: Payment, now = new Date()): string | undefined {
  const { party, given, paid, cur } = payment;
  if (!party || paid <= 0) return undefined;
  // Change, or meant for an old debt. Less than 1 is a sum rounded up.
  if (given - paid >= 1) return `الزيادة ${moneyText(given - paid, cur)} محتاجة سند لو مش هترجع.`;
  const last = party.e.at(-1);
  const day = last && isDeposit(last, payment, party) && recordDate(last, now);
  return day ? `فيه دفعة بنفس المبلغ متسجلة يوم ${formatDayMonthYear(day)}.` : undefined;
}

/** Whether a line brought just this sum, and nothing was bought for it yet: mostly the same money, typed twice. */
function isDeposit({ cr, db }: LedgerEntry, { kind, paid }: Payment, party: Party): boolean {
  if (kind !== "inv" && kind !== "pinv") return false;
  const side = kind === "inv" ? 1 : -1;
  return (cr - db) * side === paid && partyBalance(party) * side <= -paid;
}
