import type { Deal, Shipment } from "../src/core/records/trade.ts";
import { addDays, formatDayMonthYear } from "../src/core/values/dates.ts";

/** A container on its way with two deals in it. */
export function demoTrade(today: Date, customerId: string, supplierId: string) {
  const day = (days: number) => formatDayMonthYear(addDays(today, days));
  const shipment: Shipment = {
    id: "s-1",
    no: "MSKU 728193",
    d: day(-18),
    eta: day(5),
    st: "transit",
    costs: [
      { id: "x-1", t: "شحن: بحري حتى الإسكندرية", cur: "USD", amt: 3200 },
      { id: "x-2", t: "جمارك", cur: "EGP", amt: 96_480 },
      { id: "x-3", t: "تخليص: مكتب الدلتا", cur: "EGP", amt: 24_120 },
    ],
    note: "",
    due: day(-2),
  };
  const deal: Deal = {
    id: "p-1",
    no: "104",
    d: day(-20),
    t: "سكر برازيلي ناعم",
    cur: "USD",
    cust: customerId,
    sup: supplierId,
    ship: shipment.id,
    lines: [{ item: "سكر برازيلي", qty: 20_000, buy: 0.65, sell: 0.88 }],
    costs: [{ id: "x-4", t: "عمولة", cur: "USD", amt: 200 }],
  };
  const second: Deal = {
    ...deal,
    id: "p-2",
    no: "105",
    t: "زيت عباد خام",
    lines: [{ item: "زيت عباد خام", qty: 25_000, buy: 0.76, sell: 0.9 }],
    costs: [],
  };
  return { deals: [deal, second], shipments: [shipment] };
}
