import { formatQuantity, sumBy } from "../../core/values/numbers.ts";
import { fullBar, percent, type ReportBand, type ReportBuilder, signed } from "../reportFrame.ts";
import { dealFigures } from "./dealFigures.ts";

/** What the deals of a period earned: each, by customer and by item. */
export const dealProfits: ReportBuilder = (frame, data) => {
  const { inBase, convert, unit } = frame;
  const names = new Map(data.parties.map(({ id, name }) => [id, name]));
  const nameOf = (id: string) => names.get(id) ?? "بدون";
  const figures = dealFigures(frame, data);

  const customers = new Map<string, { count: number; sell: number; net: number }>();
  const items = new Map<string, { qty: number; sell: number; buy: number }>();
  for (const { deal, sell, net } of figures) {
    const name = nameOf(deal.cust);
    const known = customers.get(name) ?? { count: 0, sell: 0, net: 0 };
    customers.set(name, {
      count: known.count + 1,
      sell: known.sell + sell,
      net: known.net + net,
    });
    for (const line of deal.lines) {
      const sums = items.get(line.item) ?? { qty: 0, sell: 0, buy: 0 };
      items.set(line.item, {
        qty: sums.qty + line.qty,
        sell: sums.sell + convert(line.qty * line.sell, deal.cur),
        buy: sums.buy + convert(line.qty * line.buy, deal.cur),
      });
    }
  }
  const net = sumBy(figures, (figure) => figure.net);
  const sales = sumBy(figures, ({ sell }) => sell);
  const band: ReportBand = {
    label: "صافي الربح",
    value: signed(net),
    unit,
    parts: [
      ...(net < 0 ? [] : [{ label: "الربح", value: signed(net), share: net }]),
      {
        label: "التكلفة",
        value: signed(sales - net),
        share: net < 0 ? undefined : sales - net,
      },
    ],
  };
  return frame.close(
    "الربحية",
    frame.periodText,
    [
      {
        h: "حسب الصفقة",
        head: [
          "رقم",
          "الصفقة",
          "العميل",
          ...["المبيعات", "المشتريات", "التكاليف", "الصافي"].map(inBase),
          "الهامش %",
        ],
        rows: figures.map(({ deal, sell, buy, own, share, net: left }) => () => [
          deal.no,
          deal.t,
          nameOf(deal.cust),
          signed(sell),
          signed(buy),
          signed(own + share),
          signed(left),
          percent(left, sell),
        ]),
        foot: ["", "الإجمالي", "", "", "", "", signed(net), ""],
        cols: ["text", "name", "name", "sum", "sum", "sum", "key", "sum"],
        full: fullBar(figures.map((figure) => figure.net)),
      },
      {
        h: "حسب العميل",
        head: ["العميل", "عدد الصفقات", inBase("المبيعات"), inBase("صافي الربح")],
        rows: [...customers].map(([name, sums]) => () => [
          name,
          String(sums.count),
          signed(sums.sell),
          signed(sums.net),
        ]),
        cols: ["name", "sum", "sum", "key"],
        full: fullBar([...customers.values()].map((sums) => sums.net)),
      },
      {
        h: "حسب الصنف (قبل التكاليف)",
        head: ["الصنف", "الكمية", ...["المبيعات", "المشتريات", "مجمل الربح"].map(inBase)],
        rows: [...items].map(([name, { qty, sell, buy }]) => () => [
          name,
          formatQuantity(qty),
          signed(sell),
          signed(buy),
          signed(sell - buy),
        ]),
        cols: ["name", "sum", "sum", "sum", "key"],
        full: fullBar([...items.values()].map(({ sell, buy }) => sell - buy)),
      },
    ],
    [],
    // A shop without deals earns elsewhere: a large 0 would say that it earns nothing.
    figures.length > 0 ? [band] : [],
  );
};
