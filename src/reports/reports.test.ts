import { beforeEach, describe, expect, test } from "vitest";

import {
  cashBox,
  cashEntry,
  documentRecord,
  entry,
  item,
  party,
  stockMove,
} from "../../test/builders.ts";
import { writtenRows } from "../core/paper/reportModel.ts";
import type { Due } from "../core/records/due.ts";
import type { LedgerEntry } from "../core/records/party.ts";
import type { CollectionSettings } from "../core/records/settings.ts";
import type { Deal, Shipment } from "../core/records/trade.ts";
import { setBaseCurrency } from "../core/values/currencies.ts";
import type { OtherSales } from "../core/values/vocabulary.ts";
import { buildReport } from "./buildReport.ts";
import type { ReportData } from "./reportFrame.ts";

const now = new Date(2026, 6, 10, 15);
const made = now.getTime();
const line = (d: string, db: number, cr = 0): LedgerEntry => entry({ d, db, cr, ts: made });
const rate = { d: "1/7/2026", EGP: 50, KWD: 0 };

const deal = (fields: Partial<Deal>): Deal => ({
  id: "p-1",
  no: "1",
  d: "1/7/2026",
  t: "بن",
  cur: "EGP",
  cust: "c-1",
  sup: "",
  ship: "",
  lines: [{ item: "بن", qty: 10, buy: 60, sell: 100 }],
  costs: [],
  ...fields,
});
const shipment = (fields: Partial<Shipment>): Shipment => ({
  id: "s-1",
  no: "1",
  d: "2/7/2026",
  eta: "",
  st: "booked",
  costs: [],
  note: "",
  ...fields,
});
const cost = (t: string, amt: number, cur = "EGP") => ({ id: `x-${amt}`, t, amt, cur });

function build(kind: string, data: Partial<ReportData> = {}, from = "", to = "") {
  const none = { parties: [], inv: [], cash: [], deals: [], ships: [], rate: null };
  const report = buildReport(kind, from, to, { ...none, ...data }, now);
  const secs = report.secs.map((found) => ({ ...found, rows: writtenRows(found) }));
  return { ...report, secs };
}
const section = (kind: string, data: Partial<ReportData>, index = 0, from = "", to = "") =>
  build(kind, data, from, to).secs[index]!;
const cells = ({ rows }: { rows: string[][] }, column: number) => rows.map((row) => row[column]);

beforeEach(() => setBaseCurrency("EGP"));

describe("the frame", () => {
  test.each([
    ["", "", "الفترة: كل الحركات"],
    ["", "3/7/2026", "الفترة: من البداية إلى 3/7/2026"],
    ["1/7", " ", "الفترة: 1/7/2026 إلى اليوم"],
    ["كلام", "", "الفترة: من البداية إلى اليوم"],
  ])("from %j to %j reads %s", (from, to, sub) => expect(build("pl", {}, from, to).sub).toBe(sub));

  test("amounts of the base currency need no rate, others count nothing and are told", () => {
    const boxes = [
      cashBox({ e: [cashEntry({ inn: 100 })] }),
      cashBox({ cur: "USD", e: [cashEntry({ inn: 7 })] }),
      cashBox({ cur: "KWD" }),
    ];
    const report = build("cash", { cash: boxes });
    expect(report.secs[0]?.foot?.at(-1)).toBe("100");
    expect(report.notes[0]).toMatch(/^فيه 1 بند بعملة ما ليها سعر صرف/);
    expect(build("cash", { cash: boxes, rate }).secs[0]?.foot?.at(-1)).toBe("450");
  });

  test("headings name the base currency, rows stay as they are", () => {
    expect(section("pl", {})).toMatchObject({ h: "الملخص بالجنيه", head: ["البند", "المبلغ ج"] });
    setBaseCurrency("USD");
    expect(section("pl", {})).toMatchObject({ h: "الملخص بالدولار", head: ["البند", "المبلغ $"] });
  });

  test("an unknown kind tells the expenses; a store that was not read is told", () => {
    expect(build("؟").title).toBe("المصاريف حسب التصنيف");
    expect(build("age", { isIncomplete: true }).notes[0]).toContain("ناقصة");
  });

  test("last year's debt stays last year's", () => {
    const old = entry({ d: "2/12", db: 100, ts: new Date(2025, 11, 2).getTime() });
    const { rows } = section("age", { parties: [party({ e: [old] })] });
    expect(rows[0]?.slice(2, 6)).toEqual(["-", "-", "-", "100"]);
  });
});

describe("profit and loss", () => {
  test("deals, all their costs and the expenses", () => {
    const deals = [deal({ ship: "s-1", costs: [cost("شحن", 20)] })];
    const ships = [
      shipment({ costs: [cost("جمارك: ميناء", 30)] }),
      shipment({ id: "s-2", costs: [cost("شحن", 5)] }),
    ];
    const cash = [
      cashBox({
        e: [
          cashEntry({ d: "5/7/2026", out: 40, cat: "إيجار" }),
          cashEntry({ d: "5/7/2026", out: 900 }),
        ],
      }),
    ];
    const report = build("pl", { deals, ships, cash }, "1/7/2026");
    expect(cells(report.secs[0]!, 1)).toEqual([
      "1,000",
      "-600",
      "400",
      "-20",
      "-30",
      "-5",
      "345",
      "-40",
    ]);
    expect(report.secs[0]?.foot).toEqual(["صافي الربح بعد المصاريف", "305"]);
    expect(report.bands[0]?.parts?.map(({ share }) => share)).toEqual([600, 55, 40, 305]);

    const spent = build("exp", { deals, ships, cash });
    expect(spent.secs.map(({ rows, foot }) => [rows, foot?.[1]])).toEqual([
      [
        [
          ["شحن", "25"],
          ["جمارك", "30"],
        ],
        "55",
      ],
      [[["إيجار", "40"]], "40"],
      [[], "95"],
    ]);
  });

  test("a grocer without deals reads where his profit stands", () => {
    const report = build("pl");
    expect(cells(report.secs[0]!, 1)).toEqual(Array(8).fill("0"));
    expect(report.bands).toEqual([]);
    expect(report.notes).toContain(report.lead);
  });

  test("who sells by invoice too reads that the deals are a part", () => {
    const deals = [deal({})];
    expect(build("pl", { deals }).lead).toBeUndefined();
    expect(build("pl", { deals, docs: [documentRecord({ kind: "inv" })] }).lead).toBeTruthy();
    expect(build("pl", { deals, otherSales: "cashier" }).lead).toBeTruthy();
  });

  test("a cost without a rate inside a deal is told", () => {
    const { notes } = build("pl", { deals: [deal({ costs: [cost("شحن", 3, "KWD")] })] });
    expect(notes.join()).toContain("فيه 1 بند");
  });

  test("by deal, customer and item; names may be anything", () => {
    const deals = [
      deal({ costs: [cost("شحن", 50)] }),
      deal({ id: "p-2", cust: "gone", lines: [{ item: "__proto__", qty: 2, buy: 5, sell: 0 }] }),
    ];
    const [byDeal, byCustomer, byItem] = build("profit", { deals, parties: [party()] }).secs;
    expect(byDeal?.rows.map((row) => row.slice(2))).toEqual([
      ["أحمد", "1,000", "600", "50", "350", "35"],
      ["بدون", "0", "10", "0", "-10", "-"],
    ]);
    expect(byDeal?.foot?.[6]).toBe("340");
    expect(cells(byCustomer!, 3)).toEqual(["350", "-10"]);
    expect(byItem?.rows[1]).toEqual(["__proto__", "2", "0", "10", "-10"]);
  });
});

describe("item margin", () => {
  const receipt = (qi: number, c: number, cc = "EGP", d = "1/6/2026") =>
    stockMove({ id: `m-${qi}-${c}`, qi, c, cc, d });
  const sale = (id: string, q: number, p: number, fields = {}) =>
    documentRecord({ d: "3/7/2026", lines: [{ n: "صنف", q, p, id }], ...fields });

  test("profit by the average cost; goods without a cost stand apart", () => {
    const inv = [
      item({ m: [receipt(10, 2, "KWD"), receipt(10, 100)] }),
      item({ id: "i-2", name: "بلا تكلفة", m: [stockMove({ qi: 5 })] }),
    ];
    const docs = [sale("i-1", 2, 120), sale("i-2", 1, 30), sale("gone", 1, 5)];
    const report = build("margin", { inv, docs, otherSales: "cashier" });
    const [priced, unpriced] = report.secs;
    expect(priced?.rows).toEqual([["سكر", "2", "240", "200", "40", "16.7%"]]);
    expect(unpriced?.rows).toEqual([["بلا تكلفة", "1", "30"]]);
    expect(report.notes.map((note) => note.split(" ", 2).join(" "))).toEqual([
      "بيع الكاشير",
      "1 صنف",
      "1 سطر",
      "الربح =",
      "فيه 1",
      "كل المبالغ",
    ]);
    expect(report.lead).toBe(report.notes[0]);
  });

  test("goods that came back are told beside the profit, which leaves them in", () => {
    const docs = [sale("i-1", 5, 120), sale("i-1", 2, 120, { kind: "sret" })];
    const inv = [item({ m: [receipt(10, 100)] })];
    const report = build("margin", { inv, docs, otherSales: "cashier" });
    expect(report.bands[0]?.value).toBe("100");
    expect(report.lead).toContain(": 40.");
  });

  test.each([
    { last: 101, listed: [] },
    { last: 102, listed: [["سكر", "100", "102", "125", "20%", "18.4%"]] },
  ])("a last receipt at $last is told or not", ({ last, listed }) => {
    const m = [receipt(1, last, "EGP", "5/7/2026"), receipt(10, 100)];
    const docs = [sale("i-1", 1, 125, { d: "1/1/2025" }), sale("i-1", 1, 999, { d: "؟" })];
    const report = build("margin", { inv: [item({ m })], docs }, "1/7/2026");
    expect(report.secs[2]?.rows).toEqual(listed);
  });

  test("what the stock is worth, and what runs short", () => {
    const inv = [
      item({ m: [receipt(10, 10), stockMove({ id: "m-9", qo: 4 })], min: 6 }),
      item({ id: "i-2", name: "بالسالب", min: 2, m: [stockMove({ qo: 3 })] }),
      item({ id: "i-3", name: "بلا سعر", m: [stockMove({ qi: 3 })] }),
    ];
    const report = build("stock", { inv });
    expect(report.secs[0]?.rows.map((row) => row.slice(1))).toEqual([
      ["6", "كيلو", "10", "60", "6", "تحت الحد"],
      ["3", "كيلو", "-", "-", "2", "رصيد سالب"],
      ["3", "كيلو", "-", "-", "-", "تمام"],
    ]);
    expect(report.secs[0]?.foot?.[4]).toBe("60");
    // Here no state tells what is short.
    expect(report.secs[1]?.rows).toEqual([
      ["سكر", "6", "6"],
      ["بالسالب", "-3", "2"],
    ]);
    expect(report.notes[0]).toMatch(/^1 صنف رصيده موجود/);
  });
});

describe("the period", () => {
  test("each currency for itself, what came before and what came in it", () => {
    const report = build(
      "period",
      {
        parties: [
          party({ e: [line("1/6/2026", 100), line("5/7/2026", 50, 20), line("؟", 1)] }),
          party({ id: "c-2", k: "s", e: [line("9/8/2026", 0, 5)] }),
        ],
        cash: [
          cashBox({
            e: [
              cashEntry({ d: "1/6/2026", inn: 10 }),
              cashEntry({ d: "2/7/2026", out: 4, cat: "إيجار" }),
            ],
          }),
        ],
        docs: [
          documentRecord({ d: "3/7/2026", total: 70 }),
          documentRecord({ d: "1/6/2026", total: 9 }),
          documentRecord({ id: "doc-2", d: "3/7/2026", cur: "USD", kind: "rcpt", total: 8 }),
        ],
      },
      "1/7/2026",
      "31/7/2026",
    );
    expect(report.secs.map(({ h }) => h)).toEqual([
      "جنيه (ج): الفواتير والسندات",
      "جنيه (ج): حسابات العملاء والموردين",
      "جنيه (ج): الخزينة والبنوك",
      "جنيه (ج): المصروفات حسب التصنيف",
      "دولار ($): الفواتير والسندات",
    ]);
    const [papers, accounts, boxes, spent] = report.secs;
    expect(papers?.rows[0]).toEqual(["فواتير بيع (1)", "70"]);
    expect(accounts?.rows).toEqual([
      ["العملاء (1)", "100", "51", "20", "131"],
      ["الموردين (1)", "0", "0", "0", "0"],
    ]);
    expect(boxes?.foot).toEqual(["الإجمالي", "10", "0", "4", "6"]);
    expect(spent?.foot).toEqual(["الإجمالي", "4"]);
  });

  test("money that went from box to box is told apart", () => {
    const cash = [
      cashBox({ e: [cashEntry({ inn: 50 }), cashEntry({ id: "e-1-o", out: 30 })] }),
      cashBox({ id: "k-2", e: [cashEntry({ id: "e-1-i", inn: 30 })] }),
      cashBox({ id: "k-3", cur: "USD", e: [cashEntry({ id: "e-2-i", inn: 5 })] }),
    ];
    const { bands, secs } = build("period", { cash });
    const [pounds, dollars] = bands;
    expect(pounds?.parts?.map(({ value }) => value)).toEqual(["80", "30", "30", "50"]);
    expect(dollars?.parts).toHaveLength(3);
    // A file that is handed on holds the tables alone.
    expect(secs.flatMap(({ foot }) => foot?.[0] ?? [])).toEqual([
      "الإجمالي (اتنقل 30 بين الحسابات)",
      "الإجمالي",
    ]);
  });

  test("empty books say so", () => {
    const { secs, notes } = build("period");
    expect(secs).toEqual([{ h: "مفيش بيانات", head: ["البند"], rows: [["لسه مفيش حركات مسجلة"]] }]);
    expect(notes).toHaveLength(3);
  });

  test("a day's report says which sales are no invoices", () => {
    const report = (otherSales: OtherSales) => build("period", { otherSales });
    expect(report("cashier").lead).toContain("بيع الكاشير مش داخل");
    expect(report("both").notes[0]).toContain("بيع الكاشير وميزان البسكول مش داخل");
    expect(report("").lead).toBeUndefined();
  });

  test("boxes with a first day leave out what has no date", () => {
    const e = [
      cashEntry({ d: "1/6/2026", inn: 10.1 }),
      cashEntry({ d: "؟", inn: 500 }),
      cashEntry({ d: "2/7/2026", out: 10.1 }),
    ];
    const row = (from: string) => section("cash", { cash: [cashBox({ e })] }, 0, from).rows[0];
    expect(row("1/7/2026")?.slice(2)).toEqual(["10.1", "0", "10.1", "0", "0"]);
    expect(row("")?.slice(2)).toEqual(["0", "510.1", "10.1", "500", "500"]);
  });
});

describe("balances", () => {
  const due = (fields: Partial<Due>): Due => ({
    id: "due-1",
    party: "c-1",
    dir: "in",
    amt: 1,
    cur: "EGP",
    due: "5/7/2026",
    note: "",
    st: "p",
    ts: made,
    ...fields,
  });
  const terms = (fields: Partial<CollectionSettings>): CollectionSettings => ({
    def: 30,
    per: {},
    ov: {},
    ...fields,
  });
  test.each([
    { name: "an estimate", expected: "1/7/2026 (تقديري)" },
    { name: "an agreed term", ct: terms({ dok: true }), expected: "1/7/2026" },
    { name: "a term of his own", ct: terms({ per: { "c-1": 45 } }), expected: "16/7/2026" },
    { name: "a due", dues: [due({})], expected: "5/7/2026 (مسجل)" },
    {
      name: "others' dues",
      dues: [due({ party: "c-2" }), due({ st: "d" }), due({ dir: "out" })],
      expected: "1/7/2026 (تقديري)",
    },
    {
      name: "a typed date, whatever it says",
      ct: terms({ ov: { "c-1": " بعد العيد " } }),
      dues: [due({})],
      expected: "بعد العيد (معدّل)",
    },
    { name: "nothing owed", ct: terms({ ov: { "c-1": "5/7" } }), paid: 100, expected: "-" },
  ])("the collection date of $name", ({ expected, paid = 0, ...data }) => {
    const e = [line("1/6/2026", 100), line("2/6/2026", 0, paid)];
    const report = build("bal", { parties: [party({ e })], ...data });
    expect(report.secs[0]?.rows[0]?.[5]).toBe(expected);
  });

  test("as of a day, in every currency, without dust", () => {
    const parties = [
      party({ e: [line("1/6/2026", 0.3), line("2/6/2026", 0, 0.1), line("2/6/2026", 0, 0.2)] }),
      party({ id: "c-2", cur: "USD", e: [line("1/6/2026", 2), line("5/7/2026", 9), line("؟", 1)] }),
      party({ id: "c-3", k: "s", e: [line("1/6/2026", 0, 70)] }),
    ];
    const report = build("bal", { parties, rate }, "", "1/7/2026");
    expect(report.sub).toBe("الأرصدة حتى 1/7/2026");
    expect(report.secs[0]?.rows.map((row) => [row[3], row[4], row[6]])).toEqual([
      ["0", "متزن", "0"],
      ["3", "عليه (لنا)", "150"],
    ]);
    expect(report.secs[1]?.foot?.at(-1)).toBe("-70");
    expect(report.secs[0]?.head.at(-1)).toBe("بالجنيه ج");

    const consolidated = build("cons", { parties }, "", "1/7/2026").secs;
    expect(consolidated.map(({ h, foot }) => [h, foot?.[3]])).toEqual([
      ["العملاء — جنيه", "0 ج"],
      ["الموردين — جنيه", "-70 ج"],
      ["العملاء — دولار", "3 $"],
    ]);
  });

  test.each([
    { paid: 60, expected: ["90", "-", "-", "-", "90", "-", "90"] },
    { paid: 200, expected: ["-", "-", "-", "-", "0", "50", "0"] },
    { paid: 150, expected: undefined },
  ])("$paid paid settle the oldest debt first", ({ paid, expected }) => {
    const e = [line("30/6/2026", 100), line("26/5/2026", 50), line("1/7/2026", 0, paid)];
    expect(section("age", { parties: [party({ e })] }).rows[0]?.slice(2)).toEqual(expected);
  });

  test("a debt grows a column older after 30, 60 and 90 days", () => {
    const days = ["10/6", "9/6", "11/5", "10/5", "11/4", "10/4"];
    const e = days.map((day, place) => line(`${day}/2026`, 2 ** place));
    const { rows } = section("age", { parties: [party({ e })] });
    expect(rows[0]?.slice(2, 6)).toEqual(["1", "6", "24", "32"]);
  });
});

describe("reliability", () => {
  const invoices = (count: number, delay: number) =>
    Array.from({ length: count }, (_, i) => [
      line(`${i + 1}/3/2026`, 100),
      line(`${i + 1 + delay}/3/2026`, 0, 99.997),
    ]).flat();
  const agreed = { def: 10, per: {}, ov: {} };
  test.each([
    { name: "too few", e: invoices(2, 3), expected: ["2", "3", "2/2", "0", "0", "بيانات قليلة"] },
    { name: "punctual", e: invoices(5, 3), expected: ["5", "3", "5/5", "0", "0", "منتظم"] },
    { name: "late", e: invoices(4, 20), expected: ["4", "20", "0/4", "0", "0", "متأخر"] },
    {
      name: "punctual with an old open invoice",
      e: [...invoices(4, 3), line("1/4/2026", 50)],
      expected: ["4", "3", "4/4", "1", "1", "متوسط"],
    },
    {
      name: "no terms",
      e: invoices(5, 3),
      ct: undefined,
      expected: ["5", "3", "-", "0", "-", "محتاج مدة تحصيل"],
    },
    {
      name: "paid in advance",
      e: [line("1/3/2026", 0, 300), ...[2, 3, 4].map((day) => line(`${day}/3/2026`, 100))],
      expected: ["3", "0", "3/3", "0", "0", "منتظم"],
    },
  ])("$name", ({ expected, ...row }) => {
    const ct = "ct" in row ? row.ct : agreed;
    expect(section("rely", { parties: [party({ e: row.e })], ct }).rows[0]?.slice(1)).toEqual(
      expected,
    );
  });
});
