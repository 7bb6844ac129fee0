/*
 * Builds the demo's trading side: a shipment with two deals, an assignment, an export invoice, a
 * fitting-out project and a small transport fleet. Records refer to each other by fixed ids, and
 * the caller supplies the ids of customer, supplier, cash box and cash entries, which must exist
 * in the books these records join. Dates are counted from the day passed in.
 */
import { emptyExportInvoices, type ExportInvoice } from "../src/core/records/exportInvoice.ts";
import { emptyTrip, type LogisticsData } from "../src/core/records/logistics.ts";
import type { Project, ProjectTask } from "../src/core/records/settings.ts";
import type { Assignment, Deal, Shipment } from "../src/core/records/trade.ts";
import { addDays, formatDayMonthYear, isoDate } from "../src/core/values/dates.ts";
import { newExportInvoice } from "../src/trade/exportInvoice/exportInvoices.ts";

/** A container on its way with two deals in it. */
export function demoTrade(today: Date, customerId: string, supplierId: string) {
  // Deals, shipments and assignments get day/month/year here, while the project's deadlines and
  // the trips below use ISO dates. The two helpers named day are therefore not interchangeable.
  const day = (days: number) => formatDayMonthYear(addDays(today, days));
  // Still in transit and expected in five days, but its due date passed two days ago. Costs come
  // in two currencies, so they cannot simply be added up.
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
  // Bought for 20,000 × 0.65 = 13,000 and sold for 20,000 × 0.88 = 17,600, a margin of 4,600, or
  // 4,400 after the commission of 200.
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
  // Takes currency, customer, supplier, date and shipment from the first deal. The costs have to
  // be emptied, or the commission with id x-4 would appear in both deals.
  const second: Deal = {
    ...deal,
    id: "p-2",
    no: "105",
    t: "زيت عباد خام",
    lines: [{ item: "زيت عباد خام", qty: 25_000, buy: 0.76, sell: 0.9 }],
    costs: [],
  };
  // Of the agreed 18,000 an advance of 7,000 is paid, which leaves 11,000 open.
  const assignment: Assignment = {
    id: "as-1",
    no: "ت-0001",
    d: day(-9),
    st: "run",
    kind: "factory",
    name: "مصنع النسر للتعبئة",
    desc: "تعبئة وتغليف 2,000 كيس",
    val: 18_000,
    cur: "EGP",
    pays: [{ id: "ap-1", d: day(-4), amt: 7000, note: "مقدم" }],
  };
  // The seller is passed in for building this one invoice. The result at the end starts from the
  // empty set again, so these details are not kept there as the shop's own.
  const fresh = newExportInvoice(
    {
      ...emptyExportInvoices,
      sell: {
        n: "Nile Flower Trading",
        a: "12 Talaat Harb St.\nCairo, Egypt",
        email: "info@example.com",
      },
    },
    (prefix) => `${prefix}-1`,
    today,
  );
  // The figures are texts as a user types them, and "1,420" keeps its thousands comma; a bare
  // Number() would turn it into NaN.
  const invoice: ExportInvoice = {
    ...fresh,
    ref: "KSA-17",
    cons: { n: "Al Noor Foods", a: "King Fahd Road\nJeddah, Saudi Arabia" },
    bank: {
      id: "",
      l: "",
      iban: "EG38 0019 0005 0000 0000 2631 8000 2",
      an: "Nile Flower Trading",
      no: "",
      bk: "Banque Misr",
      sw: "BMISEGCX",
    },
    inco: "CIF Jeddah, 50% advance, 50% against documents",
    pol: "Ain Sokhna",
    pod: "Jeddah",
    dest: "Saudi Arabia",
    lines: [
      { b: "800", kpb: "25", d: "Sesame seeds, hulled, first grade", p: "1,420", basis: "ton" },
      { b: "300", kpb: "50", d: "White beans", p: "0.98", basis: "kg" },
    ],
    shp: shipment.id,
  };
  return {
    deals: [deal, second],
    shipments: [shipment],
    assignments: [assignment],
    exportInvoices: { ...emptyExportInvoices, recs: [invoice] },
  };
}

/** A shop that is being fitted out, paid from the given lines of a cash box. */
export function demoProject(today: Date, boxId: string, entryIds: readonly string[]): Project {
  const day = (days: number) => isoDate(addDays(today, days));
  // Deals the cash entries out in turn: positions 0, 3, 6 go to the first item, 1, 4 to the second
  // and 2, 5 to the third. The last two items get none, since a remainder by 3 is never above 2.
  // The item budgets add up to 24,000, which leaves 1,000 of the project's 25,000 unassigned.
  const items = ["خامات", "عمالة", "نقل", "مقاولين", "مصاريف أخرى"].map((n, i) => ({
    id: `pi-${i}`,
    n,
    b: [12_000, 7000, 1000, 4000, 0][i]!,
    l: entryIds
      .filter((_, at) => at % 3 === i)
      .map((eid) => ({ id: `pl-${eid}`, k: "c" as const, ref: boxId, eid })),
  }));
  // Done follows from the progress, so the two cannot disagree. The first task, at 80 and due
  // three days ago, is late; the third is past its date as well but finished.
  const task = (id: number, t: string, own: string, due: number, pr: number): ProjectTask => ({
    id: `pt-${id}`,
    t,
    own,
    due: day(due),
    pr,
    dn: pr === 100,
    u: today.getTime(),
  });
  return {
    id: "pj-1",
    name: "تشطيب المخزن الجديد",
    cur: "EGP",
    budget: 25_000,
    d: formatDayMonthYear(today),
    items,
    own: "م. سامح",
    dl: day(20),
    ts: [
      task(1, "تركيب الأرفف", "أسطى جمال", -3, 80),
      task(2, "كهربا ولوحة التوزيع", "م. سامح", 5, 40),
      task(3, "استلام الخشب", "يوسف", -6, 100),
    ],
  };
}

/** A van and a lorry after some days, one trip at a loss. */
export function demoTransport(today: Date): LogisticsData {
  // Days count backwards here, so -1 means tomorrow. That trip also overrides the default state,
  // because it is still planned.
  const trip = (id: number, daysAgo: number, fields: Partial<typeof emptyTrip>) => ({
    id: `t-${id}`,
    ...emptyTrip,
    d: isoDate(addDays(today, -daysAgo)),
    st: "تمت",
    ...fields,
  });
  // Trips run from newest to oldest and name their vehicle and driver by id. Trip 2 is the one at
  // a loss: 240 and 120 make 360 against a revenue of 300.
  return {
    veh: [
      { id: "v-1", n: "نقل 1", pl: "ر ط 4821", t: "جامبو 5 طن" },
      { id: "v-2", n: "السوزوكي", pl: "ن ب 917", t: "فان" },
    ],
    drv: [
      { id: "d-1", n: "عم صابر", ph: "01098765432" },
      { id: "d-2", n: "كريم", ph: "" },
    ],
    trips: [
      trip(3, -1, { veh: "v-1", drv: "d-1", fr: "المخزن", to: "طنطا", rev: "2500", st: "مخططة" }),
      trip(2, 1, {
        veh: "v-2",
        drv: "d-2",
        fr: "العبور",
        to: "المحل",
        cg: "خضار",
        rev: "300",
        fuel: "240",
        tl: "120",
      }),
      trip(1, 4, {
        veh: "v-1",
        drv: "d-1",
        fr: "ميناء الإسكندرية",
        to: "المخزن",
        cg: "سكر 5 طن",
        cu: "مخبز السلام",
        rev: "4,500",
        fuel: "1,150",
        dp: "600",
        tl: "85",
      }),
    ],
  };
}
