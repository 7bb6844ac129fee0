import { sumBy } from "../../core/values/numbers.ts";
import { dayOfRecord } from "../../core/values/recordDays.ts";
import { dealsByShipment } from "../../trade/deals/dealProfit.ts";
import { type ReportBuilder, signed } from "../reportFrame.ts";
import { dealFigures } from "./dealFigures.ts";
import { generalExpenses } from "./generalExpenses.ts";

const dealsOnly = "التقرير ده فيه الصفقات والمصاريف بس. ربح الفواتير تحت «ربح الأصناف من الفواتير».";

/** What the deals of a period leave after all costs and expenses. */
export const profitAndLoss: ReportBuilder = (frame, data) => {
  const { convert, inBase, unit } = frame;
  const { docs = [], otherSales } = data;
  const figures = dealFigures(frame, data);
  const linked = dealsByShipment(data.deals);
  const unlinked = frame.inPeriod(data.ships).filter(({ id }) => !linked.has(id));

  const sales = sumBy(figures, ({ sell }) => sell);
  const purchases = sumBy(figures, ({ buy }) => buy);
  const direct = sumBy(figures, ({ own }) => own);
  const shared = sumBy(figures, ({ share }) => share);
  const loose = sumBy(unlinked, ({ costs }) => sumBy(costs, ({ amt, cur }) => convert(amt, cur)));
  const general = sumBy(generalExpenses(frame, data.cash), ({ entry, box }) =>
    convert(entry.out, box.cur),
  );
  const gross = sales - purchases;
  const ofDeals = gross - direct - shared - loose;
  const net = ofDeals - general;
  const costs = direct + shared + loose;

  const rows: [string, number][] = [
    [`إجمالي المبيعات (${figures.length} صفقة)`, sales],
    ["تكلفة المشتريات", -purchases],
    ["مجمل الربح", gross],
    ["تكاليف الصفقات المباشرة", -direct],
    ["تكاليف الشحنات الموزعة", -shared],
    ["تكاليف شحنات غير مربوطة", -loose],
    ["صافي ربح الصفقات", ofDeals],
    ["المصاريف العامة (من الخزينة)", -general],
  ];
  // The expenses are those of the whole shop: beside its other sales the net would look like all its profit.
  const isPart = figures.length === 0 || otherSales || docs.some(({ kind }) => kind === "inv");
  const lead = isPart ? dealsOnly : undefined;
  const notes: string[] = lead ? [lead] : [];
  if (unlinked.length > 0)
    notes.push(`${unlinked.length} شحنة في الفترة مش مربوطة بصفقات، وتكاليفها اتحسبت كاملة.`);
  if (figures.some(({ deal }) => dayOfRecord(deal, frame.today) === undefined))
    notes.push("فيه صفقات بدون تاريخ مفهوم دخلت الحساب في أي فترة.");

  // The sales cut into what they went for; a loss cannot be cut out of them.
  const share = (amount: number) => (net < 0 ? undefined : Math.max(0, amount));
  const report = frame.close(
    "الأرباح والخسائر",
    frame.periodText,
    [
      {
        h: `الملخص ${frame.baseName}`,
        head: ["البند", inBase("المبلغ")],
        rows: rows.map(([label, amount]) => () => [label, signed(amount)]),
        foot: ["صافي الربح بعد المصاريف", signed(net)],
        cols: ["word", "key"],
      },
    ],
    notes,
    figures.length === 0
      ? []
      : [
          {
            label: "صافي ربح الصفقات بعد المصاريف",
            value: signed(net),
            unit,
            parts: [
              { label: "المشتريات", value: signed(purchases), share: share(purchases) },
              { label: "التكاليف", value: signed(costs), share: share(costs) },
              { label: "المصاريف", value: signed(general), share: share(general) },
              ...(net < 0 ? [] : [{ label: "الباقي", value: signed(net), share: share(net) }]),
            ],
          },
        ],
  );
  return { ...report, lead };
};
