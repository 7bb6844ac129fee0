import type { Cheque } from "../../core/records/money.ts";
import { sumByCurrency } from "../../core/values/currencies.ts";
import { daysBetween, parseDateThisYear } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { timeInId } from "../../core/values/ids.ts";
import { arabicCollator } from "../../core/values/textKeys.ts";

export const chequeStateLabels: Readonly<Record<Cheque["st"], string>> = {
  p: "معلّق",
  c: "تم التحصيل / الصرف",
  b: "مرتجع",
};

export const chequeSums = (cheques: readonly Cheque[]) =>
  sumByCurrency(cheques, ({ cur, amt }) => ({ cur, amount: amt }));

/** Null when it can't be read. A missing year is the one in which the cheque was entered: an unpaid December stays late in January. */
export function chequeDate({ id, due }: Pick<Cheque, "id" | "due">, today: Date): Date | null {
  const made = timeInId(id);
  return parseDateThisYear(due, made === undefined ? today : new Date(made));
}

/** Days until a pending cheque is due, below 0 for a late one; null for one that is settled or has no readable day. */
export function daysToCheque(cheque: Cheque, today: Date): number | null {
  const date = cheque.st === "p" ? chequeDate(cheque, today) : null;
  return date && daysBetween(today, date);
}

/** By due day, the earliest first; cheques without one come last. */
export function orderedCheques(cheques: readonly Cheque[], today: Date): Cheque[] {
  const dated = cheques.map((cheque) => ({
    cheque,
    time: chequeDate(cheque, today)?.getTime() ?? Infinity,
  }));
  // Two without a day are equal: the difference of infinities is no number.
  return dated.sort((a, b) => a.time - b.time || 0).map(({ cheque }) => cheque);
}

export type ChequeGrouping = "due" | "bank";

/** Pending cheques of one due time, or of one bank. */
export interface ChequeCard {
  name: string;
  cheques: Cheque[];
  isLate: boolean;
  /** Named by a bank as the user wrote it. */
  isBank: boolean;
}

const dueNames = {
  late: "متأخر",
  week: "خلال 7 أيام",
  month: "من 8 لـ 30 يوم",
  later: "بعد 30 يوم",
  none: "بدون تاريخ",
};

const noBankName = "بدون بنك";

function dueName(days: number | null): string {
  if (days === null) return dueNames.none;
  if (days < 0) return dueNames.late;
  if (days <= 7) return dueNames.week;
  return days <= 30 ? dueNames.month : dueNames.later;
}

/** The cards that hold something, in their order. */
export function chequeCards(
  pending: readonly Cheque[],
  grouping: ChequeGrouping,
  today: Date,
): ChequeCard[] {
  const groups = groupBy(pending, (cheque) =>
    grouping === "bank" ? cheque.bank || noBankName : dueName(daysToCheque(cheque, today)),
  );
  const names =
    grouping === "bank"
      ? [...groups.keys()].sort(arabicCollator.compare)
      : Object.values(dueNames).filter((name) => groups.has(name));
  return names.map((name) => ({
    name,
    cheques: groups.get(name) ?? [],
    isLate: grouping === "due" && name === dueNames.late,
    isBank: grouping === "bank" && name !== noBankName,
  }));
}
