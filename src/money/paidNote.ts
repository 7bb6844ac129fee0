import type { CashBox, CashEntry } from "../core/records/cash.ts";
import type { DocumentKind } from "../core/records/document.ts";
import type { Cheque } from "../core/records/money.ts";
import type { LedgerEntry, Party } from "../core/records/party.ts";
import { tillDiscountText } from "../core/records/posSale.ts";
import { partyBalance } from "../core/values/balances.ts";
import { moneyText } from "../core/values/currencies.ts";
import { formatDayMonthYear, recordDate } from "../core/values/dates.ts";
import { timeInId } from "../core/values/ids.ts";
import { dayNumber, dayOfRecord } from "../core/values/recordDays.ts";
import { daysToCheque } from "./cheques/cheques.ts";

interface Payment {
  kind: DocumentKind;
  party: Party | undefined;
  /** What is handed over, and what of it the document takes. */
  given: number;
  paid: number;
  total: number;
  cur: string;
}

/** What to do with the money that comes with a document, where the books would hold less or more than there is. */
export function paidNote(payment: Payment, now = new Date()): string | undefined {
  const { party, given, paid, cur } = payment;
  if (!party || paid <= 0) return undefined;
  // Change, or meant for an old debt. Less than 1 is a sum rounded up.
  if (given - paid >= 1) return `الزيادة ${moneyText(given - paid, cur)} محتاجة سند لو مش هترجع.`;
  const last = party.e.at(-1);
  if (!last || !isDeposit(last, payment, party)) return undefined;
  return bookedNote(last, moneyText(last.cr - last.db, cur), now);
}

/**
 * For a cheque whose money was entered by a voucher, or by a file of the bank: collected too, it would count twice. The
 * voucher is written when the cheque comes or when the bank pays it.
 */
export function chequeNote(
  cheque: Cheque,
  cheques: readonly Cheque[],
  party: Party | undefined,
  box: CashBox | undefined,
  now = new Date(),
): string | undefined {
  const [paid, moved] = cheque.dir === "in" ? (["cr", "inn"] as const) : (["db", "out"] as const);
  const came = cameOn(cheque);
  const today = dayNumber(now);
  // Six days and no week: the next payment of a party who pays every week is none for the cheque.
  const due = today + (daysToCheque(cheque, now) ?? -6);
  const isSame = (line: LedgerEntry | CashEntry, sum: number, first: number, last: number) => {
    // Another cheque of the same sum.
    if (sum !== cheque.amt || line.id.startsWith("chq-")) return false;
    const day = dayOfRecord(line, today) ?? NaN;
    return day >= first && day <= last;
  };
  // Who books cheques by vouchers writes one for each: a single one beside several cheques is the first instalment.
  const together = cheques.filter(
    (other) => other.party === cheque.party && other.amt === cheque.amt && cameOn(other) === came,
  );
  const vouchers = party?.e.filter((line) => isSame(line, line[paid], came - 1, came + 1));
  // Into a drawer or a wallet others pay the same sum too.
  const bank = box?.ty === "bank" ? box : undefined;
  const same =
    vouchers?.[together.length - 1] ??
    party?.e.find((line) => isSame(line, line[paid], due, due + 6)) ??
    bank?.e.find((line) => isSame(line, line[moved], due, due + 6));
  return same && bookedNote(same, moneyText(cheque.amt, cheque.cur), now);
}

const cameOn = ({ id }: Cheque) => dayNumber(new Date(timeInId(id) ?? NaN));

function bookedNote(line: LedgerEntry | CashEntry, sum: string, now: Date): string | undefined {
  const day = recordDate(line, now);
  return day ? `فيه دفعة ${sum} متسجلة يوم ${formatDayMonthYear(day)}.` : undefined;
}

/** Whether a line brought money for goods still to be bought, and it is typed once more: alone or within the total. */
function isDeposit({ t, cr, db }: LedgerEntry, payment: Payment, party: Party): boolean {
  const { kind, paid, total } = payment;
  // Goods that came back are no money, nor is a discount.
  const isMoney = !t.startsWith("مرتجع") && !t.startsWith(tillDiscountText);
  if (!isMoney || (kind !== "inv" && kind !== "pinv")) return false;
  const side = kind === "inv" ? 1 : -1;
  const sum = (cr - db) * side;
  return sum > 0 && partyBalance(party) * side <= -sum && (paid === sum || paid === total);
}
