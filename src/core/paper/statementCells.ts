import { moneyText } from "../values/currencies.ts";
import { formatMoney, formatQuantity, formatSigned, round6 } from "../values/numbers.ts";
import { alignFigures } from "./alignFigures.ts";
import type { Measure, TextStyle } from "./drawings.ts";
import { fittingSize } from "./fitText.ts";
import type { StatementModel } from "./statementModel.ts";

/** Number, date, text; goods in, out and left; price and value; debit, credit and balance. */
export type ColumnKey = "n" | "d" | "t" | "qi" | "qo" | "qb" | "p" | "v" | "db" | "cr" | "bal";

/** The texts of one row; what is missing stays empty. */
export type Cells = Partial<Record<ColumnKey, string>>;

export interface StatementCells {
  opening: Cells | undefined;
  rows: Cells[];
  totals: Cells;
}

export function statementCells(model: StatementModel): StatementCells {
  let goodsIn = 0;
  let goodsOut = 0;
  const rows = model.rows.map(({ d, t, qi, qo, p, db, cr, bal }, index): Cells => {
    goodsIn = round6(goodsIn + qi);
    goodsOut = round6(goodsOut + qo);
    const hasGoods = qi > 0 || qo > 0;
    return {
      n: String(index + 1),
      d,
      t,
      qi: quantity(qi),
      qo: quantity(qo),
      qb: hasGoods ? formatQuantity(goodsIn - goodsOut) : "",
      p: p ? priceFormat.format(p) : "",
      v: hasGoods && p ? formatMoney((qi + qo) * p) : "",
      db: amount(db),
      cr: amount(cr),
      bal: formatSigned(bal),
    };
  });
  return {
    opening:
      model.opening === null
        ? undefined
        : { t: "رصيد أول الفترة", bal: formatSigned(model.opening) },
    rows,
    totals: {
      qi: formatQuantity(goodsIn),
      qo: formatQuantity(goodsOut),
      qb: formatQuantity(goodsIn - goodsOut),
      db: formatMoney(model.tdb),
      cr: formatMoney(model.tcr),
      bal: formatSigned(model.last),
    },
  };
}

/** A price per ton or per piece needs more than cents; one worked out from a sum has no end. */
const priceFormat = new Intl.NumberFormat("en-US", {
  maximumFractionDigits: 4,
  useGrouping: false,
});

const amount = (value: number) => (value ? formatSigned(value) : "");
const quantity = (value: number) => (value ? formatQuantity(value) : "");

/** The final balance with its currency and side: 1,250 ج عليه (مدين). */
export const finalBalance = ({ last, cur, state }: StatementModel) =>
  `${moneyText(last, cur)} ${state}`;

/** Lines up the columns of figures, with the totals in a larger type where it fits. */
export function statementFigures(
  { opening = {}, rows, totals }: StatementCells,
  columns: readonly { key: ColumnKey; room: number }[],
  style: TextStyle,
  totalSize: number,
  measure: Measure,
) {
  const large = { ...style, size: totalSize };
  const sizes = columns.map(({ key, room }) =>
    fittingSize(totals[key] ?? "", large, room, style.size, measure),
  );
  const totalStyle = { ...style, size: Math.min(...sizes) };
  const cells = columns.map(({ key, room }) => {
    const texts = [opening, ...rows].map((row) => ({ text: row[key] ?? "", style }));
    return { cells: [...texts, { text: totals[key] ?? "", style: totalStyle }], room };
  });
  const figures = alignFigures(cells, false, measure);
  return {
    totalStyle,
    columns: new Map(columns.map(({ key }, index) => [key, figures[index]!])),
  };
}
