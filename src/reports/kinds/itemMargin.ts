import type { ReportRow } from "../../core/paper/reportModel.ts";
import type { Document, DocumentLine } from "../../core/records/document.ts";
import type { RateRecord } from "../../core/records/money.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { baseCurrency, convertOrSame } from "../../core/values/currencies.ts";
import { formatQuantity, round2, sumBy } from "../../core/values/numbers.ts";
import { dayNumber, ledgerDays } from "../../core/values/recordDays.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { otherSalesNotes } from "../../core/values/vocabulary.ts";
import { averageCost, costedReceipts } from "../../inventory/purchaseCost.ts";
import { inBlocks } from "../../kit/blocks.ts";
import {
  fullBar,
  percent,
  type ReportBuilder,
  type ReportData,
  type ReportFrame,
  type ReportReading,
  signed,
} from "../reportFrame.ts";

interface Sold {
  name: string;
  qty: number;
  revenue: number;
}

/** What the items on the sales invoices of a period earned, and which got dearer while their price stayed. */
export const itemMargin: ReportBuilder = (frame, data) => {
  const { convert, inBase, unit } = frame;
  const { docs = [], otherSales = "" } = data;
  const items = new Map(data.inv.map((item) => [item.id, item]));
  const purchases = purchasesOf(frame, data);

  /** Nothing for what has no cost: the profit leaves out its sale too. */
  const profitOf = ({ id = "", q, p }: DocumentLine, cur: string) => {
    const item = items.get(id);
    const cost = item && purchases(item).average;
    return cost === undefined ? 0 : convert(q * p, cur) - q * cost;
  };

  const sold = new Map<StockItem, { qty: number; revenue: number }>();
  let [unlinked, returned] = [0, 0];
  for (const { kind, lines, cur } of frame.inPeriod(docs)) {
    if (kind === "sret") returned += sumBy(lines, (line) => profitOf(line, cur));
    if (kind !== "inv") continue;
    for (const { id, q, p } of lines) {
      const item = items.get(id ?? "");
      if (!item) {
        unlinked++;
        continue;
      }
      let sums = sold.get(item);
      if (!sums) sold.set(item, (sums = { qty: 0, revenue: 0 }));
      sums.qty += q;
      sums.revenue += convert(q * p, cur);
    }
  }
  const unpriced: Sold[] = [];
  const priced: (Sold & { cost: number; profit: number })[] = [];
  for (const [item, sums] of sold) {
    const { average } = purchases(item);
    const row = { name: item.name, ...sums };
    if (average === undefined) unpriced.push(row);
    else {
      const spent = row.qty * average;
      priced.push({ ...row, cost: spent, profit: row.revenue - spent });
    }
  }
  priced.sort((a, b) => b.profit - a.profit);
  const revenue = sumBy(priced, (row) => row.revenue);
  const cost = sumBy(priced, (row) => row.cost);
  const profit = revenue - cost;

  const lead = [
    otherSalesNotes[otherSales],
    round2(returned) ? `ربح البضاعة المرتجعة مش مخصوم هنا: ${signed(returned)}.` : "",
  ]
    .filter(Boolean)
    .join(" ");
  const notes = lead ? [lead] : [];
  if (unpriced.length > 0)
    notes.push(
      `${unpriced.length} صنف اتباع من غير تكلفة مسجلة، فمش داخل في الربح. سجّل وارد بسعر الوحدة وهيتحسب. المبيعات بتاعتهم معروضة تحت من غير ربح.`,
    );
  if (unlinked > 0)
    notes.push(`${unlinked} سطر فاتورة غير مربوط بصنف في المخزن، فمش داخل في الحساب.`);
  notes.push(
    "الربح = سعر البيع في الفاتورة ناقص متوسط تكلفة الوارد المسجل. الخصم على إجمالي الفاتورة مش محسوب هنا. التكلفة من سعر الوارد، مفيش تقدير.",
  );
  const report = frame.close(
    "ربح الأصناف من الفواتير",
    frame.periodText,
    [
      {
        h: "الأصناف اللي ليها تكلفة",
        head: ["الصنف", "الكمية", ...["المبيعات", "التكلفة", "الربح"].map(inBase), "الهامش %"],
        rows: priced.map((row) => () => [
          row.name,
          formatQuantity(row.qty),
          signed(row.revenue),
          signed(row.cost),
          signed(row.profit),
          withSign(row.profit, row.revenue),
        ]),
        foot: [
          "الإجمالي",
          "",
          signed(revenue),
          signed(cost),
          signed(profit),
          withSign(profit, revenue),
        ],
        cols: ["name", "sum", "sum", "sum", "key", "sum"],
        full: fullBar(priced.map((row) => row.profit)),
      },
      {
        h: "تكلفة ناقصة (من غير ربح)",
        head: ["الصنف", "الكمية", inBase("المبيعات")],
        rows: unpriced.map((row) => () => [row.name, formatQuantity(row.qty), signed(row.revenue)]),
        cols: ["name", "sum", "key"],
        full: fullBar(unpriced.map((row) => row.revenue)),
      },
      {
        h: "تنبيه الهامش: التكلفة زادت وسعر البيع زي ما هو",
        head: [
          "الصنف",
          ...["متوسط التكلفة قبل", "آخر تكلفة", "آخر سعر بيع"].map(inBase),
          "الهامش قبل",
          "الهامش دلوقتي",
        ],
        rows: dearer(frame, data, purchases),
        cols: ["name", "sum", "sum", "sum", "sum", "key"],
      },
    ],
    notes,
    [
      {
        label: "ربح الفواتير",
        value: signed(profit),
        unit,
        parts: [
          ...(profit < 0
            ? []
            : [{ label: "الربح", value: withSign(profit, revenue), share: profit }]),
          { label: "التكلفة", value: signed(cost), share: profit < 0 ? undefined : cost },
        ],
      },
    ],
  );
  return { ...report, lead };
};

const withSign = (part: number, whole: number) => {
  const text = percent(part, whole);
  return text === "-" ? text : `${text}%`;
};

/** What an item cost in the base currency; a missing rate is counted once a report. */
export function purchasesOf({ countMissing }: ReportFrame, { rate }: ReportData) {
  const counted = new Set<StockItem>();
  return (item: StockItem) => {
    const purchases = purchasesIn(item, baseCurrency, rate);
    if (purchases.missing > 0 && !counted.has(item)) {
      counted.add(item);
      countMissing(purchases.missing);
    }
    return purchases;
  };
}

const purchasesIn = rememberLast((item: StockItem, base: string, rate: RateRecord | null) => {
  let missing = 0;
  const receipts = costedReceipts(item, (price, currency = "USD") => {
    if (price <= 0) return null;
    const worth = convertOrSame(price, currency, base, rate);
    if (worth === null) missing++;
    return worth;
  });
  return { receipts, average: averageCost(receipts), missing };
});

interface LastPrice {
  day: number;
  price: number;
  cur: string;
}

let latest = {
  documents: [] as readonly Document[],
  today: 0,
  prices: new Map<string, LastPrice>(),
};

/** Item id → the price on its latest invoice, whatever the period. */
function lastPrices(documents: readonly Document[], today: number) {
  if (latest.documents !== documents || latest.today !== today)
    readPrices(documents, today).forEach((step) => step());
  return latest.prices;
}

/** The steps to it: a big shop's invoices have hundreds of thousands of lines. */
function readPrices(documents: readonly Document[], today: number): (() => void)[] {
  const days = ledgerDays({ e: documents }, today);
  const prices = new Map<string, LastPrice>();
  const note = ({ kind, lines, cur }: Document, day: number) => {
    if (kind !== "inv") return;
    for (const { id, p: price } of lines)
      if (id && price > 0 && day >= (prices.get(id)?.day ?? -Infinity))
        prices.set(id, { day, price, cur });
  };
  return [
    ...inBlocks(documents).map(({ start, items }) => () => {
      items.forEach((document, i) => note(document, days[start + i] ?? 0));
    }),
    () => {
      latest = { documents, today, prices };
    },
  ];
}

/** What an item cost until its last receipt, and what it costs since, where that is over 1 % more. */
const costRise = rememberLast(
  (item: StockItem, base: string, rate: RateRecord | null, today: number) => {
    const { receipts } = purchasesIn(item, base, rate);
    if (receipts.length < 2) return undefined;
    const days = ledgerDays({ e: item.m }, today);
    const byDate = receipts
      .map((receipt) => {
        const { ts } = receipt.move;
        const day = days[receipt.at] ?? (ts ? dayNumber(new Date(ts)) : 0);
        return { ...receipt, day };
      })
      .sort((a, b) => a.day - b.day);
    const latest = byDate.pop()!;
    const before = averageCost(byDate) ?? 0;
    const now = latest.cost / latest.qty;
    return before > 0 && now > before * 1.01 ? { before, now } : undefined;
  },
);

export const readCosts: ReportReading = ({ today }, { inv, rate, docs = [] }) => [
  ...inv.map((item) => () => costRise(item, baseCurrency, rate, today)),
  ...readPrices(docs, today),
];

/** Items that got dearer while their price stayed. */
function dearer(
  { today, convert }: ReportFrame,
  { inv, rate, docs = [] }: ReportData,
  purchases: ReturnType<typeof purchasesOf>,
): ReportRow[] {
  const prices = lastPrices(docs, today);
  return inv.flatMap((item) => {
    const last = prices.get(item.id);
    if (!last || item.m.length < 2) return [];
    // A missing rate is counted here too.
    purchases(item);
    const rise = costRise(item, baseCurrency, rate, today);
    const price = rise ? convert(last.price, last.cur) : 0;
    if (!rise || price <= 0) return [];
    const { before, now } = rise;
    return [
      () => [
        item.name,
        signed(before),
        signed(now),
        signed(price),
        withSign(price - before, price),
        withSign(price - now, price),
      ],
    ];
  });
}
