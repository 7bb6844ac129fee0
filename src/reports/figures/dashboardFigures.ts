import type { SectionId } from "../../core/navigation/sectionTable.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Cheque, RateRecord } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { Deal, Shipment } from "../../core/records/trade.ts";
import { cashBalance, partyBalance } from "../../core/values/balances.ts";
import { baseCurrency, convertOrSame, moneyText } from "../../core/values/currencies.ts";
import { startOfDay } from "../../core/values/dates.ts";
import { firstSorted } from "../../core/values/longLists.ts";
import { nameTable } from "../../core/values/nameTable.ts";
import { formatQuantity, sumBy } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { isLowStock, itemStock } from "../../core/values/stock.ts";
import { daysToCheque } from "../../money/cheques/cheques.ts";
import { cachedPartyAging } from "../../parties/debtAges.ts";

/** Amounts by currency code. */
export type CurrencyTable = Readonly<Record<string, number>>;

export function currencyTable<T extends { cur: string }>(
  records: readonly T[],
  amountOf: (record: T) => number | null,
) {
  const table = nameTable<Record<string, number>>({});
  for (const record of records) {
    const amount = amountOf(record);
    if (amount !== null) table[record.cur] = (table[record.cur] ?? 0) + amount;
  }
  return table;
}

/** In the base currency; amounts without a rate count nothing and are reported. */
export function baseTotal(
  table: CurrencyTable,
  rates: RateRecord | null,
  base = baseCurrency,
): { total: number; isMissing: boolean } {
  const amounts = Object.entries(table).map(([code, amount]) =>
    // Nothing is nothing in every currency.
    amount === 0 ? 0 : convertOrSame(amount, code, base, rates),
  );
  return { total: sumBy(amounts, (amount) => amount ?? 0), isMissing: amounts.includes(null) };
}

/** What is ours in the end: owed to us, in the boxes, owed by us. */
export const netPosition = (
  customers: readonly Party[],
  suppliers: readonly Party[],
  boxes: readonly CashBox[],
  rates: RateRecord | null,
) => positionIn(customers, suppliers, boxes, rates, baseCurrency);

// Kept beside the lists: the dashboard is opened again and again, and mostly nothing has changed.
const positionIn = rememberLast(
  (
    customers: readonly Party[],
    suppliers: readonly Party[],
    boxes: readonly CashBox[],
    rates: RateRecord | null,
    base: string,
  ) => {
    const positive = (amount: number) => (amount > 0 ? amount : null);
    const receivables = currencyTable(customers, (party) => positive(partyBalance(party)));
    const payables = currencyTable(suppliers, (party) => positive(-partyBalance(party)));
    const treasury = currencyTable(boxes, cashBalance);
    const [ours, theirs, cash] = [receivables, payables, treasury].map((table) =>
      baseTotal(table, rates, base),
    ) as [Total, Total, Total];
    return {
      tables: { receivables, payables, treasury },
      receivables: ours.total,
      payables: theirs.total,
      treasury: cash.total,
      net: ours.total + cash.total - theirs.total,
      isRateMissing: ours.isMissing || theirs.isMissing || cash.isMissing,
    };
  },
);
type Total = ReturnType<typeof baseTotal>;

export interface TopParty {
  party: Party;
  open: number;
  over: number;
}

/** The unpaid invoices of one side today: the five parties with most of them, and what is late. */
export const debtFigures = (
  parties: readonly Party[],
  isSupplierSide: boolean,
  overdueDays: number,
  rates: RateRecord | null,
) => {
  const day = startOfDay(new Date()).getTime();
  return debtsOfDay(parties, isSupplierSide, overdueDays, rates, baseCurrency, day);
};

const debtsOfDay = rememberLast(
  (
    parties: readonly Party[],
    isSupplierSide: boolean,
    overdueDays: number,
    rates: RateRecord | null,
    base: string,
    day: number,
  ) => {
    const now = new Date(day);
    const rows: (TopParty & { worth: number })[] = [];
    const late = { count: 0, sum: 0 };
    for (const party of parties) {
      const { open, over } = cachedPartyAging(party, isSupplierSide, overdueDays, now);
      if (over > 0) {
        late.count++;
        late.sum += convertOrSame(over, party.cur, base, rates) ?? 0;
      }
      const worth = open > 0 ? convertOrSame(open, party.cur, base, rates) : null;
      if (worth !== null) rows.push({ party, open, over, worth });
    }
    const top: readonly TopParty[] = firstSorted(rows, (a, b) => b.worth - a.worth, 5);
    return { top, late };
  },
);

interface AlertInput {
  customers: readonly Party[];
  suppliers: readonly Party[];
  items: readonly StockItem[];
  cheques: readonly Cheque[];
  shipments: readonly Shipment[];
  deals: readonly Deal[];
  overdueDays: number;
  rates: RateRecord | null;
  /** Whether money may be shown. */
  showsMoney: boolean;
}

export interface DashboardAlert {
  icon: string;
  tone: "r" | "o" | "b";
  title: string;
  /** Pieces of the second line: each is translated by itself. */
  text: readonly string[];
  /** The pieces are names as the user typed them. */
  isNames?: true;
  target: SectionId;
}

/** What needs a hand today. */
export function dashboardAlerts(input: AlertInput): DashboardAlert[] {
  const { overdueDays, rates, showsMoney } = input;
  const money = (amount: number, code: string) => (showsMoney ? moneyText(amount, code) : "••••");
  const late = (parties: readonly Party[], isSupplierSide: boolean) => {
    const { count, sum } = debtFigures(parties, isSupplierSide, overdueDays, rates).late;
    return { count, sum: money(sum, baseCurrency) };
  };
  const lateCustomers = late(input.customers, false);
  const lateSuppliers = late(input.suppliers, true);
  const low = input.items.filter(isLowStock);
  const today = new Date();
  const cheques = input.cheques.filter((cheque) => (daysToCheque(cheque, today) ?? 8) <= 7);
  const onTheWay = input.shipments.filter(({ st }) => st === "booked" || st === "transit");
  const openDeals = input.deals.filter(({ lines, postS }) => lines.length > 0 && !postS);

  const rows: (DashboardAlert & { count: number })[] = [
    {
      count: lateCustomers.count,
      icon: "clock",
      tone: "r",
      title: `متأخرات عملاء أكتر من ${overdueDays} يوم`,
      text: [lateCustomers.sum, ` عند ${lateCustomers.count} عميل`],
      target: "rcv",
    },
    {
      count: lateSuppliers.count,
      icon: "clock",
      tone: "o",
      title: `مستحقات موردين متأخرة أكتر من ${overdueDays} يوم`,
      text: [lateSuppliers.sum, ` لـ ${lateSuppliers.count} مورد`],
      target: "rcv",
    },
    {
      count: low.length,
      icon: "inv",
      tone: "o",
      title: "مخزون تحت الحد الأدنى",
      text: [low.map((item) => `${item.name} (${formatQuantity(itemStock(item))})`).join("، ")],
      isNames: true,
      target: "inv",
    },
    {
      count: cheques.length,
      icon: "chq",
      tone: "r",
      title: `شيكات مستحقة أو متأخرة (${cheques.length})`,
      text: cheques
        .slice(0, 3)
        .flatMap(({ dir, amt, cur, due }, i) => [
          i > 0 ? "، " : "",
          dir === "in" ? "وارد " : "صادر ",
          money(amt, cur),
          ` (${due})`,
        ]),
      target: "chq",
    },
    {
      count: onTheWay.length,
      icon: "ship",
      tone: "b",
      title: `شحنات في الطريق (${onTheWay.length})`,
      text: onTheWay.flatMap(({ no, eta }, i) => [
        `${i > 0 ? "، " : ""}${no}`,
        eta && ` وصول ${eta}`,
      ]),
      target: "ship",
    },
    {
      count: openDeals.length,
      icon: "deals",
      tone: "b",
      title: `صفقات مفتوحة (البيع لسه ما اتسجلش على العميل) (${openDeals.length})`,
      text: [
        openDeals
          .slice(0, 5)
          .map(({ t }) => t)
          .join("، "),
      ],
      isNames: true,
      target: "deals",
    },
  ];
  return rows.filter(({ count }) => count > 0);
}
