import { describe, expect, test } from "vitest";

import {
  cashBox,
  cashEntry,
  countingIds,
  documentRecord,
  entry,
  item,
  party,
  stockMove,
} from "../../../test/builders.ts";
import type { Cheque } from "../../core/records/money.ts";
import { defaultSettings } from "../../core/records/settings.ts";
import { addNote, readNotes, toggleNote } from "./accountantNotes.ts";
import { financialPosition, stockAtCost } from "./cashFlow.ts";
import { customerAnalysis, daysWithoutPurchase, inactiveCustomers } from "./customerAnalysis.ts";
import { handoverChecklist } from "./handoverChecklist.ts";
import { currencyInForce, packCurrencies, type PackData, packScope } from "./pack.ts";
import { customerCsv, packDocument, packSheet, statementsDocument } from "./packPapers.ts";
import { packVat } from "./packVat.ts";
import { balanceTotals, owedSums, partyLedger, trialBalance } from "./trialBalance.ts";

const now = new Date(2026, 6, 10, 15);
const made = now.getTime();
const line = (d: string, db: number, cr = 0, fields = {}) =>
  entry({ d, db, cr, ts: made, ...fields });
const scope = packScope("2026-07-01", "2026-07-31", "EGP", now);
const cheque = (fields: Partial<Cheque>): Cheque => ({
  id: "q-1",
  no: "1",
  dir: "in",
  party: "c-1",
  bank: "",
  amt: 5,
  cur: "EGP",
  due: "",
  st: "p",
  note: "",
  d: "",
  ...fields,
});
const pack = (fields: Partial<PackData> = {}): PackData => ({
  parties: [],
  docs: [],
  cash: [],
  inv: [],
  chqs: [],
  co: defaultSettings.co,
  acts: [],
  ...fields,
});

test("a period of one day is valid, one without or after its end is not and holds nothing", () => {
  const periods = [
    ["2026-07-01", "2026-07-01"],
    ["2026-07-02", "2026-07-01"],
    ["", "2026-07-01"],
  ] as const;
  const parties = [party({ e: [line("1/7/2026", 5)] })];
  expect(
    periods.map(([start, end]) => {
      const found = packScope(start, end, "EGP", now);
      return [found.isValid, trialBalance(parties, found).length];
    }),
  ).toEqual([
    [true, 1],
    [false, 0],
    [false, 0],
  ]);
});

test("a currency that only a box holds can be chosen", () => {
  const parties = [party({ cur: "USD" }), party()];
  const found = packCurrencies({ parties, cash: [cashBox({ cur: "KWD" })], docs: [] });
  expect(found).toEqual(["EGP", "KWD", "USD"]);
  expect(currencyInForce(found, "KWD")).toBe("KWD");
  expect(currencyInForce(["USD"], "EGP")).toBe("USD");
  expect(currencyInForce([], "USD")).toBe("EGP");
});

describe("accounts", () => {
  const parties = [
    party({
      e: [
        line("31/7/2026", 50.1),
        line("30/6/2026", 100.05),
        line("1/7/2026", 0, 30),
        line("؟", 9),
        line("1/8/2026", 7),
      ],
    }),
    party({ id: "c-2", k: "s", e: [line("1/6/2026", 0, 40), line("2/7/2026", 90)] }),
    party({ id: "c-3", e: [line("2/7/2026", 0, 20)] }),
    party({ id: "c-4", cur: "USD", e: [line("2/7/2026", 9)] }),
    party({ id: "c-5", e: [line("1/8/2026", 9)] }),
  ];

  test("opening, movement and closing; the sign tells who owes", () => {
    const rows = trialBalance(parties, scope);
    expect(rows.map(({ c, op, db, cr, cl, sup }) => [c.id, op, db, cr, cl, sup])).toEqual([
      ["c-1", 100.05, 50.1, 30, 120.15, false],
      ["c-2", -40, 90, 0, 50, true],
      ["c-3", 0, 0, 20, -20, false],
    ]);
    expect(balanceTotals(rows)).toEqual({ op: 60.05, db: 140.1, cr: 50, cl: 150.15 });
    expect(owedSums(rows)).toEqual({ receivable: 170.15, payable: 20 });
  });

  test("the ledger runs by date", () => {
    const { opening, rows, closing } = partyLedger(parties[0]!, scope);
    expect([opening, closing]).toEqual([100.05, 120.15]);
    expect(rows.map(({ d, b }) => [d, b])).toEqual([
      ["01/07/2026", 70.05],
      ["31/07/2026", 120.15],
    ]);
  });

  test("the statements hold cash, debts and stock of one currency", () => {
    const position = financialPosition(
      {
        cash: [
          cashBox({
            e: [
              cashEntry({ d: "1/6/2026", inn: 10 }),
              cashEntry({ d: "؟", out: 25 }),
              cashEntry({ d: "1/8/2026", inn: 99 }),
            ],
          }),
          cashBox({ cur: "USD", e: [cashEntry({ inn: 8 })] }),
        ],
        inv: [item({ m: [stockMove({ qi: 2, c: 5, cc: "EGP" })] })],
        chqs: [cheque({}), cheque({ dir: "out", amt: 3 }), cheque({ st: "c" })],
      },
      trialBalance(parties, scope),
      scope,
    );
    expect(position.totals).toEqual({ op: 10, inn: 0, out: 25, cl: -15 });
    expect(position).toMatchObject({ assets: 165.15, net: 145.15, chequesIn: 5, chequesOut: 3 });
  });
});

test("stock is worth its average cost in the currency; what has none is counted", () => {
  const move = (fields: object) => stockMove({ qi: 5, cc: "EGP", ...fields });
  const items = [
    item({ m: [move({ c: 10 }), move({ c: 20 })] }),
    item({ id: "i-2", m: [move({ c: 4, cc: "USD" })] }),
    item({ id: "i-3", m: [stockMove({ qi: 5, c: 4 })] }),
    item({ id: "i-4", m: [stockMove({ qo: 2 })] }),
  ];
  expect(stockAtCost(items, "EGP")).toEqual({ value: 150, unpriced: 2 });
});

test("VAT counts whole dates of the calendar only, and tells how many it leaves out", () => {
  const days = ["30/6/2026", "1/07/2026", "31/7/2026", "1/8/2026", "5/7", "31/6/2026"];
  const docs = days.map((d) => documentRecord({ d, total: 114, vr: 14 }));
  const { sales, net, gaps } = packVat(docs, scope);
  expect(sales).toEqual({ n: 2, base: 200, tax: 28, tot: 228 });
  expect(net).toBe(28);
  expect(gaps).toEqual([expect.stringMatching(/^2 فاتورة/)]);
});

test("customers and items: returns count against them, and the last purchase is of all time", () => {
  const parties = [party(), party({ id: "c-2" }), party({ id: "c-3" }), party({ id: "s", k: "s" })];
  const sale = (pid: string, d: string, q: number, fields = {}) =>
    documentRecord({ pid, d, lines: [{ n: "سكر", q, p: 10 }], ...fields });
  const docs = [
    sale("c-1", "5/7/2026", 5),
    sale("c-1", "6/7/2026", 2, { kind: "sret" }),
    sale("c-2", "10/6/2026", 9),
    sale("", "7/7/2026", 1),
  ];
  const { rows, top, topItems } = customerAnalysis(parties, docs, scope);
  expect(rows.map(({ sales, n }) => [sales, n])).toEqual([
    [30, 1],
    [0, 0],
    [0, 0],
  ]);
  expect(top.map(({ c }) => c.id)).toEqual(["c-1"]);
  expect(topItems).toEqual([{ name: "سكر", qty: 4, value: 40 }]);
  const away = (days: number) => inactiveCustomers(rows, days, scope.today).map(({ c }) => c.id);
  expect(away(30)).toEqual(["c-3", "c-2"]);
  expect(away(31)).toEqual(["c-3"]);
  expect(["0", "1O0", "", "1000", "2.6", "٤٥"].map(daysWithoutPurchase)).toEqual([
    30, 30, 30, 730, 3, 45,
  ]);
});

describe("the checklist", () => {
  const check = (fields: Partial<PackData>) =>
    handoverChecklist(pack(fields), scope.today).map(({ ok, detail }) => (ok ? "" : detail));

  test("new books lack a tax number; the log is sound only once it is read", () => {
    expect(check({})).toEqual(["مش مكتوب", "", "", "", "", "", ""]);
    expect(check({ acts: undefined })[6]).toBe("سجل النشاط لسه بيتفتح");
  });

  test("each finding is counted", () => {
    const guessed = entry({ d: "5/3", db: 1 });
    const parties = [
      party({ e: [line("5/3", 1), guessed, line("", 0, 2.004)] }),
      party({ id: "c-2", e: [line("5/3", 0, 0.01)] }),
      party({ id: "c-3", k: "s", e: [line("5/3", 50)] }),
    ];
    const docs = [documentRecord(), documentRecord({ vr: 14 }), documentRecord({ kind: "sret" })];
    const acts = [{ id: "a-1", t: 1, uid: "", un: "", a: "x", p: "", h: "changed" }];
    const numbers = check({ parties, docs, acts }).map((detail) => /\d+/.exec(detail)?.[0]);
    expect(numbers).toEqual([undefined, "1", "1", "1", "1", "1", "1"]);
  });
});

test("notes are written, done and read back whatever was stored", () => {
  const notes = addNote(addNote([], " راجع ", countingIds(), 5), "  ", countingIds());
  expect(notes).toEqual([{ id: "an-n1", t: "راجع", d: 5, done: false }]);
  expect(toggleNote(notes, "an-n1")[0]?.done).toBe(true);
  expect(readNotes({ notes: [null, ...notes] as never })).toEqual(notes);
  expect(readNotes(null)).toEqual([]);
});

test("the papers agree with the figures and say what they leave out", () => {
  const data = pack({
    parties: [
      party({ e: [line("1/6/2026", 100), line("2/7/2026", 0, 250)] }),
      party({ id: "c-2", name: "ساكن" }),
    ],
    cash: [cashBox({ e: [cashEntry({ d: "2/7/2026", out: 7 })] })],
    docs: [documentRecord({ d: "5/7", total: 10 })],
  });
  const [note] = addNote([], "سؤال", countingIds(), made);
  const whole = { data, scope, notes: [note!], gaps: ["ناقص"] };

  const tables = packDocument(whole).blocks.flatMap((block) => (block.k === "table" ? block : []));
  expect(tables.map(({ rows }) => rows.length)).toEqual([1, 2, 7, 1]);
  expect(tables[0]?.rows[0]).toEqual(["1", "أحمد", "عميل", "100", "0", "250", "150 (دائن)"]);
  const texts = JSON.stringify(packDocument(whole).blocks);
  expect(texts).toContain("ناقص");
  expect(texts).toContain("1 فاتورة تاريخها");
  expect(packDocument({ ...whole, notes: [] }).blocks).toHaveLength(7);

  const [position, flows] = statementsDocument(whole).blocks;
  expect(position).toMatchObject({ foot: [expect.anything(), "-157 ج"] });
  expect(flows).toMatchObject({ foot: ["الإجمالي", "0", "0", "7", "-7"] });

  const sheet = packSheet(whole);
  expect(sheet.filter(([name]) => name === "أحمد")).toEqual([
    ["أحمد", "عميل", 100, 0, 250, -150],
    ["أحمد", "", "رصيد أول المدة", "", "", 100],
    ["أحمد", "02/07/2026", "حركة", 0, 250, -150],
  ]);
  expect(sheet.some(([name]) => name === "ساكن")).toBe(false);
  expect(customerCsv(whole)).toContain('"ساكن","0","0","مفيش"');
});
