import type { ReportSection } from "../../core/paper/reportModel.ts";
import type { Party } from "../../core/records/party.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import { plain, type ReportBuilder, signed } from "../reportFrame.ts";

const sideOf = (balance: number) => {
  if (balance > 0) return "عليه";
  return balance < 0 ? "له" : "متزن";
};

/** Debits, credits and balance of every account on a day, each currency apart. */
export const consolidated: ReportBuilder = ({ asOf, today, asOfText, close }, { parties }) => {
  const sumsOf = (party: Party) => {
    const days = ledgerDays(party, today);
    let [debit, credit] = [0, 0];
    party.e.forEach(({ db, cr }, i) => {
      if ((days[i] ?? asOf) > asOf) return;
      debit += db;
      credit += cr;
    });
    return {
      party,
      debit: round2(debit),
      credit: round2(credit),
      balance: round2(debit - credit),
    };
  };
  const figures = parties.map(sumsOf);
  const section = (cur: string, isSupplier: boolean): ReportSection[] => {
    const rows = figures.filter(
      ({ party }) => party.cur === cur && (party.k === "s") === isSupplier,
    );
    if (rows.length === 0) return [];
    return [
      {
        h: `${isSupplier ? "الموردين" : "العملاء"} — ${currencyName(cur)}`,
        head: ["الاسم", "مدين", "دائن", "الرصيد", "الحالة"],
        rows: rows.map(({ party, debit, credit, balance }) => () => [
          party.name,
          plain(debit),
          plain(credit),
          signed(balance),
          sideOf(balance),
        ]),
        foot: [
          "الإجمالي",
          plain(sumBy(rows, ({ debit }) => debit)),
          plain(sumBy(rows, ({ credit }) => credit)),
          `${signed(sumBy(rows, ({ balance }) => balance))} ${currencySymbol(cur)}`,
          "",
        ],
        cols: ["name", "sum", "sum", "key", "side"],
      },
    ];
  };
  const currencies = [...new Set(parties.map(({ cur }) => cur))];
  return close(
    "حسابات مجمعة",
    `كل عملة لوحدها بدون تحويل — حتى ${asOfText}`,
    currencies.flatMap((cur) => [...section(cur, false), ...section(cur, true)]),
    [],
  );
};
