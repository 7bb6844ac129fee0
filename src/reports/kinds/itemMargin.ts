import type { Document } from "../../core/records/document.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatMoney, sumBy } from "../../core/values/numbers.ts";
import { dayNumber, ledgerDays } from "../../core/values/recordDays.ts";
import { cashierNote } from "../../core/values/vocabulary.ts";
import { averageCost, type CostedReceipt, costedReceipts } from "../../inventory/purchaseCost.ts";
import { percent, type ReportBuilder, type ReportFrame, signed } from "../reportFrame.ts";

interface Sold {
  name: string;
  qty: number;
  revenue: number;
  /** Undefined without a priced receipt. */
  cost: number | undefined;
}

/** What the items on the sales invoices of a period earned, and which got dearer while their price stayed. */
export const itemMargin: ReportBuilder = (frame, data) => {
  const { convert, inBase, unit } = frame;
  const { docs = [] } = data;
  const items = new Map(data.inv.map((item) => [item.id, item]));
  const receipts = receiptsOf(frame);

  const sold = new Map<string, Sold>();
  let unlinked = 0;
  for (const { kind, lines, cur } of frame.inPeriod(docs)) {
    if (kind !== "inv") continue;
    for (const { id, q, p } of lines) {
      const item = items.get(id ?? "");
      if (!item) {
        unlinked++;
        continue;
      }
      const sums = sold.get(item.id) ?? { name: item.name, qty: 0, revenue: 0, cost: undefined };
      const average = averageCost(receipts(item));
      sold.set(item.id, {
        ...sums,
        qty: sums.qty + q,
        revenue: sums.revenue + convert(q * p, cur),
        cost: average === undefined ? undefined : (sums.cost ?? 0) + q * average,
      });
    }
  }
  const priced = [...sold.values()]
    .flatMap(({ cost, ...sums }) =>
      cost === undefined ? [] : [{ ...sums, cost, profit: sums.revenue - cost }],
    )
    .sort((a, b) => b.profit - a.profit);
  const unpriced = [...sold.values()].filter(({ cost }) => cost === undefined);
  const revenue = sumBy(priced, (row) => row.revenue);
  const cost = sumBy(priced, (row) => row.cost);
  const profit = revenue - cost;

  const notes: string[] = [];
  if (data.hasCashierSales) notes.push(cashierNote);
  if (unpriced.length > 0)
    notes.push(
      `${unpriced.length} صنف اتباع من غير تكلفة مسجلة، فمش داخل في الربح. سجّل وارد بسعر الوحدة وهيتحسب. المبيعات بتاعتهم معروضة تحت من غير ربح.`,
    );
  if (unlinked > 0)
    notes.push(`${unlinked} سطر فاتورة غير مربوط بصنف في المخزن، فمش داخل في الحساب.`);
  notes.push(
    "الربح = سعر البيع في الفاتورة ناقص متوسط تكلفة الوارد المسجل. الخصم على إجمالي الفاتورة مش محسوب هنا. التكلفة من سعر الوارد، مفيش تقدير.",
  );
  return frame.close(
    "ربح الأصناف من الفواتير",
    frame.periodText,
    [
      {
        h: "الأصناف اللي ليها تكلفة",
        head: ["الصنف", "الكمية", ...["المبيعات", "التكلفة", "الربح"].map(inBase), "الهامش %"],
        rows: priced.map((row) => [
          row.name,
          formatMoney(row.qty),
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
      },
      {
        h: "تكلفة ناقصة (من غير ربح)",
        head: ["الصنف", "الكمية", inBase("المبيعات")],
        rows: unpriced.map((row) => [row.name, formatMoney(row.qty), signed(row.revenue)]),
        cols: ["name", "sum", "key"],
      },
      {
        h: "تنبيه الهامش: التكلفة زادت وسعر البيع زي ما هو",
        head: [
          "الصنف",
          ...["متوسط التكلفة قبل", "آخر تكلفة", "آخر سعر بيع"].map(inBase),
          "الهامش قبل",
          "الهامش دلوقتي",
        ],
        rows: dearer(frame, data.inv, lastPrices(frame, docs), receipts),
        cols: ["name", "sum", "sum", "sum", "sum", "key"],
      },
    ],
    notes,
    [
      {
        label: "الربح",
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
};

const withSign = (part: number, whole: number) => {
  const text = percent(part, whole);
  return text === "-" ? text : `${text}%`;
};

/** The priced receipts in the base currency, read once an item: a missing rate is counted once. */
export function receiptsOf({ convertKnown }: ReportFrame) {
  const known = new Map<string, CostedReceipt[]>();
  return (item: StockItem): readonly CostedReceipt[] => {
    let receipts = known.get(item.id);
    if (!receipts) {
      receipts = costedReceipts(item, (price, currency = "USD") =>
        price > 0 ? convertKnown(price, currency) : null,
      );
      known.set(item.id, receipts);
    }
    return receipts;
  };
}

/** Item id → the price on its latest invoice, whatever the period. */
function lastPrices({ today, convert }: ReportFrame, documents: readonly Document[]) {
  const days = ledgerDays({ e: documents }, today);
  const last = new Map<string, { day: number; price: number; cur: string }>();
  documents.forEach(({ kind, lines, cur }, i) => {
    if (kind !== "inv") return;
    const day = days[i] ?? 0;
    for (const { id, p: price } of lines)
      if (id && price > 0 && day >= (last.get(id)?.day ?? -Infinity))
        last.set(id, { day, price, cur });
  });
  return (id: string) => {
    const found = last.get(id);
    return found ? convert(found.price, found.cur) : 0;
  };
}

/** Items whose last receipt cost over 1 % more than those before it. */
function dearer(
  { today }: ReportFrame,
  items: readonly StockItem[],
  priceOf: (id: string) => number,
  receiptsOfItem: (item: StockItem) => readonly CostedReceipt[],
): string[][] {
  const rows: string[][] = [];
  for (const item of items) {
    if (item.m.length < 2) continue;
    const receipts = receiptsOfItem(item);
    if (receipts.length < 2) continue;
    const days = ledgerDays({ e: item.m }, today);
    const dayOf = new Map(item.m.map((move, i) => [move, days[i]]));
    const byDate = receipts
      .map((receipt) => {
        const { ts } = receipt.move;
        const day = dayOf.get(receipt.move) ?? (ts ? dayNumber(new Date(ts)) : 0);
        return { ...receipt, day };
      })
      .sort((a, b) => a.day - b.day);
    const latest = byDate.pop()!;
    const before = averageCost(byDate) ?? 0;
    const now = latest.cost / latest.qty;
    if (before <= 0 || now <= before * 1.01) continue;
    const price = priceOf(item.id);
    if (price <= 0) continue;
    rows.push([
      item.name,
      signed(before),
      signed(now),
      signed(price),
      withSign(price - before, price),
      withSign(price - now, price),
    ]);
  }
  return rows;
}
