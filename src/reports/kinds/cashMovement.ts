import { currencyName } from "../../core/values/currencies.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import { plain, type ReportBuilder, signed } from "../reportFrame.ts";

/** What lay in each box and bank, what came and what went. */
export const cashMovement: ReportBuilder = (frame, { cash }) => {
  const { today, hasStart, isIn, isBefore, inBase, convert, unit } = frame;
  const figures = cash.map((box) => {
    const days = ledgerDays(box, today);
    let [opening, inn, out] = [0, 0, 0];
    box.e.forEach((entry, i) => {
      const day = days[i];
      if (isBefore(day)) opening += entry.inn - entry.out;
      // With a first day, money without a date belongs to no side of it.
      else if (isIn(day) && (!hasStart || day !== undefined)) {
        inn += entry.inn;
        out += entry.out;
      }
    });
    opening = round2(opening);
    const closing = round2(opening + inn - out);
    return { box, opening, inn, out, closing, worth: convert(closing, box.cur) };
  });
  const total = signed(sumBy(figures, ({ worth }) => worth));
  return frame.close(
    "حركة الخزينة والبنوك",
    frame.periodText,
    [
      {
        h: "الحسابات",
        head: [
          "الحساب",
          "العملة",
          "رصيد أول الفترة",
          "وارد",
          "صادر",
          "رصيد آخر الفترة",
          inBase(frame.baseName),
        ],
        rows: figures.map(({ box, opening, inn, out, closing, worth }) => () => [
          box.name,
          currencyName(box.cur),
          signed(opening),
          plain(inn),
          plain(out),
          signed(closing),
          signed(worth),
        ]),
        foot: ["الإجمالي", "", "", "", "", "", total],
        cols: ["name", "word", "sum", "sum", "sum", "sum", "key"],
      },
    ],
    [],
    [{ label: "رصيد الخزينة والبنوك", value: total, unit }],
  );
};
