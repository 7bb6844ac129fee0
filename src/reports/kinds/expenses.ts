import { costTypeKey } from "../../core/values/vocabulary.ts";
import { fullBar, type ReportBuilder, signed } from "../reportFrame.ts";
import { generalExpenses } from "./generalExpenses.ts";
import { sumByName, total } from "./sums.ts";

/** Where the money of a period went, by type of cost and by category. */
export const expenses: ReportBuilder = (frame, { deals, ships, cash }) => {
  const { convert, inBase, unit } = frame;
  const costs = [...frame.inPeriod(deals), ...frame.inPeriod(ships)].flatMap(
    (record) => record.costs,
  );
  const byType = sumByName(costs, ({ t, amt, cur }) => [costTypeKey(t), convert(amt, cur)]);
  const byCategory = sumByName(generalExpenses(frame, cash), ({ category, entry, box }) => [
    category,
    convert(entry.out, box.cur),
  ]);
  const [ofTypes, ofCategories] = [total(byType.values()), total(byCategory.values())];
  const all = signed(ofTypes + ofCategories);
  const section = (h: string, title: string, sums: Map<string, number>, sum: number) => ({
    h,
    head: [title, inBase("المبلغ")],
    rows: [...sums].map(([name, amount]) => () => [name, signed(amount)]),
    foot: ["الإجمالي", signed(sum)],
    cols: ["word", "key"] as const,
    full: fullBar([...sums.values()]),
  });
  return frame.close(
    "المصاريف حسب التصنيف",
    frame.periodText,
    [
      section("تكاليف الصفقات والشحنات حسب النوع", "النوع", byType, ofTypes),
      section("المصاريف العامة حسب التصنيف", "التصنيف", byCategory, ofCategories),
      {
        h: "الإجمالي الكلي",
        head: ["البند", inBase("المبلغ")],
        rows: [],
        foot: ["كل المصاريف", all],
        cols: ["word", "key"],
      },
    ],
    ["المصاريف العامة هي حركات الخزينة اللي اتسجل لها تصنيف مصروف."],
    [{ label: "كل المصاريف", value: all, unit }],
  );
};
