import { formatQuantity, sumBy } from "../../core/values/numbers.ts";
import { isLowStock, itemStock } from "../../core/values/stock.ts";
import { plainOrDash, type ReportBuilder, signed } from "../reportFrame.ts";
import { purchasesOf } from "./itemMargin.ts";

/** What the goods in stock cost, and which run short. */
export const stockValue: ReportBuilder = (frame, data) => {
  const { inBase, unit } = frame;
  const purchases = purchasesOf(frame, data);
  const figures = data.inv.map((item) => {
    const stock = itemStock(item);
    const { average = 0 } = purchases(item);
    return { item, stock, average, value: stock > 0 ? stock * average : 0 };
  });
  const short = figures.filter(({ item }) => isLowStock(item));
  const unpriced = figures.filter(({ stock, average }) => stock > 0 && average === 0).length;
  const total = signed(sumBy(figures, ({ value }) => value));
  const state = ({ item, stock }: (typeof figures)[number]) => {
    if (stock < 0) return "رصيد سالب";
    return isLowStock(item) ? "تحت الحد" : "تمام";
  };
  return frame.close(
    "قيمة المخزون وتنبيهات النقص",
    `بتاريخ ${frame.todayText}`,
    [
      {
        h: "المخزون",
        head: [
          "الصنف",
          "الرصيد",
          "الوحدة",
          inBase("متوسط التكلفة"),
          inBase("القيمة"),
          "الحد الأدنى",
          "الحالة",
        ],
        rows: figures.map((figure) => () => [
          figure.item.name,
          // Below 0 its state says so.
          formatQuantity(Math.abs(figure.stock)),
          figure.item.unit,
          plainOrDash(figure.average),
          plainOrDash(figure.value),
          figure.item.min ? formatQuantity(figure.item.min) : "-",
          state(figure),
        ]),
        foot: ["الإجمالي", "", "", "", total, "", ""],
        cols: ["name", "sum", "word", "sum", "key", "sum", "tag"],
      },
      {
        h: "أصناف تحتاج توريد",
        head: ["الصنف", "الرصيد", "الحد الأدنى"],
        rows: short.map(({ item, stock }) => () => [
          item.name,
          formatQuantity(stock),
          formatQuantity(item.min ?? 0),
        ]),
        cols: ["name", "key", "sum"],
      },
    ],
    [
      ...(unpriced > 0
        ? [
            `${unpriced} صنف رصيده موجود ومفيش له سعر تكلفة، فمش داخل في قيمة المخزون. سجّل الوارد بسعر الوحدة.`,
          ]
        : []),
      "متوسط التكلفة = متوسط مرجح لأسعار الوارد المسجلة.",
    ],
    [
      {
        label: "قيمة المخزون",
        value: total,
        unit,
        parts: [{ label: "أصناف تحتاج توريد", value: String(short.length) }],
      },
    ],
  );
};
