import { expect, test } from "vitest";

import { shopFile, shopFiles } from "../../../test/shopFiles.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { parseCashRows } from "./cashRows.ts";
import { cellAmount } from "./cellAmount.ts";
import { cellDate, dateKey, isMonthFirst } from "./cellDate.ts";
import { parseLedgerRows } from "./ledgerRows.ts";
import { readFileBytes } from "./readFileBytes.ts";
import { readSheets } from "./readSheets.ts";
import { detectSheetKind, findLedgerHeader, findStockHeader } from "./sheetHeaders.ts";
import { splitLines } from "./splitLines.ts";
import { parseStockRows } from "./stockRows.ts";

test("a recording is no text, the end mark of an old program stands in one", async () => {
  const read = (text: string) => readSheets(new TextEncoder().encode(text), "x.csv");
  await expect(read("OggS\0\u0002")).rejects.toThrow("type");
  expect(await read("1,2\r\n\u001a")).toMatchObject([{ rows: [["1", "2"], ["\u001a"]] }]);
});

const parsers = { led: parseLedgerRows, cash: parseCashRows, stk: parseStockRows };

test.each(shopFiles)("$name comes to $sum", async (file) => {
  const [sheet] = await readSheets(await readFileBytes(shopFile(file)), file.name);
  const kind = detectSheetKind(sheet!.rows);
  const { opening, ...read } = await parsers[kind](sheet!);
  const rows = opening ? [opening, ...read.rows] : read.rows;
  expect(rows.length > 0 ? kind : undefined).toBe(file.kind);
  expect(round2(sumBy(rows, ({ db, cr, qi, qo }) => (kind === "led" ? db - cr : qi - qo)))).toBe(
    file.sum,
  );
});

test.each([
  ["1250.5", 1250.5],
  ["1,250.50 ج", 1250.5],
  ["EGP 1,250", 1250],
  ["\u200f١٬٢٥٠٫٥٠", 1250.5],
  ["(500)", -500],
  ["(EGP 500)", -500],
  ["-1,250", -1250],
  ["1,250-", -1250],
  ["- 300 ج", -300],
  ["ج.م.500", 500],
  [".5", 0.5],
  ["12,50", 12.5],
  ["1,25,000", 125_000],
  ["1 250 000,75", 1_250_000.75],
  ["1.250", 1.25],
  ["1.250,50", 1250.5],
  ["-1.250.000 ج", -1_250_000],
  ["1.250.000,75", 1_250_000.75],
  ["1,250.500", 1250.5],
  ["1.5E7", 15_000_000],
  ["5.55e-17", 0],
  ["500 - دفعة", 500],
  ["500 (مدين)", 500],
  ["0.1234567", 0.123457],
  ["0500", 500],
  ["ت: 010 0123 4567", 0],
  ["05-03-2026 10:30", 0],
  ["10:30", 0],
  ["لا يوجد", 0],
  [undefined, 0],
])("the amount cell %s", (cell, amount) => {
  expect(cellAmount(cell)).toBe(amount);
});

test.each([
  ["45292", "1/1/2024"],
  ["45658.75", "1/1/2025"],
  ["19999", "19999"],
  ["2026-03-05T00:00", "5/3/2026"],
  ["\u200f٠٥/٠٣/٢٠٢٦", "5/3/2026"],
  ["5/3/2026 14:30", "5/3/2026"],
  ["الخميس 5-3-26", "5/3/2026"],
  ["5/03", "5/03"],
  ["٥/٣", "5/3"],
  ["3/25/2026", "25/3/2026"],
  ["12", "12"],
  ["23.12.2026", "23/12/2026"],
  ["5-Jan-26", "5/1/2026"],
  ["05 SEPT 2026 14:30", "5/9/2026"],
  ["Jan 5, 2026", "5/1/2026"],
  ["الاثنين ٥ يناير ٢٠٢٦", "5/1/2026"],
  ["5 يوليه", "5/7"],
  ["5 فاتورة 26", "5 فاتورة 26"],
  ["Jan-26", "Jan-26"],
  ["أول مارس", "أول مارس"],
])("the date cell %s", (cell, date) => {
  expect(cellDate(cell)).toBe(date);
});

test("dates in a column: months first, days from 1904, and 05/03 is 5/3", () => {
  expect(isMonthFirst(["3/4/2026", "3/25/2026", ""])).toBe(true);
  expect(isMonthFirst(["13/4/2026", "3/25/2026"])).toBe(false);
  expect(isMonthFirst(["3/4/2026", "5/6/2026"])).toBe(false);
  expect(cellDate("3/4/2026", { isMonthFirst: true })).toBe("4/3/2026");
  expect(cellDate("43830", { date1904: true })).toBe("1/1/2024");
  expect(dateKey("05/03/2026")).toBe(dateKey("5/3/26"));
});

test.each([
  [
    '"a ""b""","1,250.50"\r\n"two\nlines",2',
    [
      ['a "b"', "1,250.50"],
      ["two\nlines", "2"],
    ],
  ],
  ["x;1,250.00;2\n\ny;3;4", [["x", "1,250.00", "2"], [""], ["y", "3", "4"]]],
  ["1,500;2", [["1", "500", "2"]]],
  ["a\tb,c", [["a", "b,c"]]],
  [
    '"open,5\n6 " pipe,7',
    [
      ['"open', "5"],
      ['6 " pipe', "7"],
    ],
  ],
])("splits %j", (text, rows) => {
  expect(splitLines(text)).toEqual(rows);
});

const ledgerOf = (...rows: string[][]) => parseLedgerRows({ rows });
const plainHeadings = ["التاريخ", "البيان", "مدين", "دائن", "الرصيد"];

test("right balances settle what the file itself leaves open, but not for lines without days", async () => {
  const doubt = { text: "أعمدة متقسمة" };
  const rows = [plainHeadings, ["5/1", "بضاعة", "500", "", "500"]];
  expect((await parseLedgerRows({ rows, doubt })).doubt).toBeUndefined();
  const sums = rows.map((cells) => cells.slice(2));
  expect((await parseLedgerRows({ rows: sums, doubt })).doubt).toBe(doubt);
});

test.each([
  ["رصيد مرحل", 200],
  ["الرصيد المدين المرحل", 200],
  ["رصيد نهاية السنة", 200],
  ["رصيد في ٣١/١٢/٢٠٢٦", 200],
  ["مرحّل لسنة 2027", 200],
  ["Closing Balance", 200],
  ["سداد الرصيد المرحل", 0],
  ["رصيد محفظة", 0],
  ["ترحيل لحساب أخوه", 0],
])("after a last line «%s» he owes %d", async (text, owed) => {
  const { rows } = await ledgerOf(
    plainHeadings,
    ["1/2/2026", "بضاعة", "200", "", "200"],
    ["31/12/2026", text, "", "200", "0"],
  );
  expect(sumBy(rows, ({ db, cr }) => db - cr)).toBe(owed);
});

test("finds the columns of a ledger by their words", async () => {
  const headings = ["م", "التاريخ", "البيان", "مدين", "دائن", "الرصيد"];
  const { info, rows } = await ledgerOf(["شركة النور"], ["رصيد العميل"], headings, [
    "1",
    "5/1",
    "بضاعة",
    "(250)",
    "",
    "-250",
  ]);
  expect(info).toEqual({
    guess: false,
    names:
      "التاريخ=B (التاريخ)، البيان=C (البيان)، مدين=D (مدين)، دائن=E (دائن)، الرصيد=F (الرصيد)",
    total: 1,
  });
  expect(rows).toEqual([{ d: "5/1", t: "بضاعة", qi: 0, qo: 0, p: 0, db: -250, cr: 0, bal: -250 }]);
});

test.each([
  ["500 (مدين)", 500],
  ["500 (دائن)", -500],
  ["(500)", -500],
  ["500", 500],
])("the balance %s stands for %d", async (cell, bal) => {
  const { rows } = await parseLedgerRows({
    rows: [
      ["التاريخ", "البيان", "مدين", "دائن", "الرصيد"],
      ["5/1", "بضاعة", "500", "", cell],
    ],
  });
  expect(rows).toMatchObject([{ bal }]);
});

test.each([
  [["كود المورد", "التاريخ", "البيان", "وارد", "مدين"], { qi: 3, db: 4 }],
  [["المدينة", "التاريخ", "البيان", "دائن", "مدين"], { db: 4, cr: 3 }],
  [["تاريخ التوريد", "التوريد", "البيان", "عليه", "له"], { d: 0, qi: 1, db: 3, cr: 4 }],
  [["Date", "Description", "Debit", "Credit", "Balance"], { d: 0, t: 1, db: 2, cr: 3, bal: 4 }],
  [["التاريخ", "البيان", "رصيد مدين"], { db: 2, bal: 2 }],
  [["سعر الوارد", "التاريخ", "البيان", "وارد"], { p: 0, qi: 3 }],
  [["التاريخ", "البيان", "مدينDebit", "دائنCredit"], { db: 2, cr: 3 }], // two lines of a web page
  [["التاريخ", "البيان", "الحركة المدينة", "الحركة الدائنة"], { db: 2, cr: 3 }],
  [["التاريخ", "البيان", "قيمة مدينة", "قيمة دائنة"], { db: 2, cr: 3 }],
  [["التاريخ", "البيان", "الكمية الموردة", "المدينون"], { qi: 2, db: 3 }],
])("the columns of %j", (headings, columns) => {
  expect(findLedgerHeader([headings])?.columns).toMatchObject(columns);
});

test("the city and the supplier head no money and no goods", () => {
  const headings = ["المدينة", "اسم المورد", "التاريخ", "البيان", "دائن"];
  expect(findLedgerHeader([headings])?.columns).toEqual({ d: 2, t: 3, cr: 4 });
});

// Each of them once held the page for longer than a test may take.
test.each<{ title: string; rows: string[][]; read: number }>([
  {
    title: "headings above every entry",
    rows: Array.from({ length: 25_000 }, (_, place) => [
      plainHeadings,
      ["5/1", "بضاعة", "5", "", String(5 * (place + 1))],
      ["تابع الكشف"],
    ]).flat(),
    read: 25_000,
  },
  {
    title: "a date with many blanks",
    rows: [plainHeadings, [`5 jan${" ".repeat(300_000)}x1`, "", "5"]],
    read: 1,
  },
  {
    title: "long notes in many columns",
    rows: Array<string[]>(10).fill(Array<string>(300).fill("ن".repeat(32_767))),
    read: 0,
  },
])("$title take a moment", async ({ rows, read }) => {
  expect(detectSheetKind(rows)).toBe("led");
  expect((await parseLedgerRows({ rows })).rows).toHaveLength(read);
});

test("without headings the columns go by their place, after a running number", async () => {
  const numbered = await ledgerOf(["1", "5/1", "بضاعة", "10"]);
  expect(numbered).toMatchObject({ info: { guess: true }, rows: [{ d: "5/1", qi: 10 }] });
  expect((await ledgerOf(["5/1", "بضاعة", "10"])).rows).toMatchObject([{ d: "5/1", qi: 10 }]);
  expect((await ledgerOf(["التاريخ", "البيان", "صادر"])).info.guess).toBe(true);
});

test("sums fall out by name, goods that sound like them stay", async () => {
  const { rows, leftOut, undated } = await ledgerOf(
    plainHeadings,
    ["", "مجموعة مفاتيح", "90"],
    ["", "شحن رصيد", "10"],
    ["", "إجمالي الصفحة", "100"],
    ["", "الرصيد المرحل", "", "100"],
    ["5/1", "إجمالي الصفحة", "100"],
    ["أول مارس", "", "7"],
    ["6/1", "من غير مبلغ", "", ""],
  );
  expect(rows.map(({ t }) => t)).toEqual(["مجموعة مفاتيح", "شحن رصيد", "إجمالي الصفحة", "حركة"]);
  expect(leftOut).toEqual(["إجمالي الصفحة", "الرصيد المرحل"]);
  expect(undated).toBe(1);
});

test.each([
  { title: "signed", stated: "-500", next: ["", "200", "-700"], side: { db: 0, cr: 500 } },
  { title: "owed to them", stated: "500", next: ["200", "", "300"], side: { db: 0, cr: 500 } },
  { title: "owed by them", stated: "500", next: ["200", "", "700"], side: { db: 500, cr: 0 } },
  { title: "alone", stated: "500", next: ["200", "", ""], side: { db: 500, cr: 0 } },
])("a balance before the first line, $title", async ({ stated, next, side }) => {
  const { rows, opening } = await ledgerOf(
    plainHeadings,
    ["1/1", "رصيد أول الفترة", "", "", stated],
    ["5/1", "فاتورة", ...next],
  );
  expect(rows).toHaveLength(1);
  expect(opening).toMatchObject({ d: "1/1", t: "رصيد أول الفترة", ...side });
});

test("a cash book needs money in and money out", async () => {
  const headings = ["التاريخ", "رقم اذن الصرف", "البيان", "مقبوض", "مدفوع"];
  const rows = [headings, ["5/1", "77", "بيع", "300", ""], ["", "", "المجموع", "300", ""]];
  expect(detectSheetKind(rows)).toBe("cash");
  expect(await parseCashRows({ rows })).toMatchObject({
    rows: [{ d: "5/1", t: "بيع", qi: 300, qo: 0, db: 0 }],
    leftOut: ["المجموع"],
  });
  expect(
    (
      await parseCashRows({
        rows: [
          ["مدين", "دائن"],
          ["1", "2"],
        ],
      })
    ).rows,
  ).toEqual([]);
});

test.each([
  { cost: "سعر الشراء بالجنيه", title: "الأسعار بالجنيه", read: { cc: "EGP", sp: 25 } },
  { price: "سعر البيع (جنيه)", read: { sp: 0 }, of: "سعر البيع (جنيه)" },
  { price: "سعر البيع (جنيه)", read: { sp: 0 }, shop: "طنطا", of: "الفرع" },
  { title: "الأسعار بالجنيه", read: { sp: 25 }, of: "الأسعار بالجنيه" },
  { paid: "20 ج", read: { sp: 25 }, of: "20 ج" },
  { read: { sp: 25 } },
])("prices of a stock list in another currency: $of $cost", async (list) => {
  const { title = "جرد", cost = "سعر الشراء", price = "سعر البيع", paid = "20", read, of } = list;
  const reading = await parseStockRows({
    rows: [
      [title],
      ["الصنف", "الكمية", cost, price, "الفرع"],
      ["سكر", "40", paid, "25", "بنها"],
      ["رز", "10", paid, "25", list.shop ?? "بنها"],
    ],
  });
  expect(reading.rows[0]).toMatchObject({ p: 20, ...read });
  expect(reading.doubt?.of).toBe(of);
});

test.each([
  {
    list: "one name in several sizes",
    goods: ["قميص,أبيض,M", "قميص,أبيض,L", "حزام جلد,-,", "حذاء 41,بني,41"],
    names: ["قميص أبيض M", "قميص أبيض L", "حزام جلد", "حذاء 41 بني"],
  },
  {
    list: "one paint in several tins",
    headings: ["العبوة"],
    goods: ["بلاستيك,3 لتر", "بلاستيك,9 لتر"],
    names: ["بلاستيك 3 لتر", "بلاستيك 9 لتر"],
  },
  {
    list: "one name of several makers",
    headings: ["رقم القطعة", "الماركة"],
    goods: ["فلتر زيت,YZZE1,تويوتا", "فلتر زيت,OC-217,كوبي"],
    names: ["فلتر زيت YZZE1 تويوتا", "فلتر زيت OC-217 كوبي"],
  },
  {
    list: "headings of many, and in a mechanic's words",
    headings: ["بارت نمبر", "المقاسات"],
    goods: ["سير,K1,S", "سير,K2,M"],
    names: ["سير K1 S", "سير K2 M"],
  },
  {
    list: "powers of lenses",
    headings: ["SPH", "CYL"],
    goods: ["عدسة,-1.25,-0.5", "عدسة,+1.25,-0.5"],
    names: ["عدسة -1.25 -0.5", "عدسة +1.25 -0.5"],
  },
  {
    list: "sizes in the other digits",
    goods: ["حذاء,,٤١", "حذاء,,٤٢"],
    names: ["حذاء ٤١", "حذاء ٤٢"],
  },
  {
    list: "one name under several codes",
    headings: ["كود الصنف", "النوع"],
    goods: ["سكر,K7,بقالة", "سكر,K8,تموين"],
    names: ["سكر", "سكر"],
  },
  {
    list: "names that tell enough",
    goods: ["إطار 205/55,أسود,16", "شنطة,حمراء,", "شنطة,حمراء,"],
    names: ["إطار 205/55", "شنطة", "شنطة"],
  },
])("what tells goods apart in a stock list: $list", async (list) => {
  const { headings = ["اللون", "المقاس"], goods, names } = list;
  const rows = [["الصنف", ...headings, "الكمية"], ...goods.map((row) => `${row},2`.split(","))];
  expect((await parseStockRows({ rows })).rows.map(({ t }) => t)).toEqual(names);
});

test.each([
  ["دفتري", "فعلي"],
  ["الرصيد", "جرد 31/12/2026"],
  ["رصيد البرنامج", "العد"],
  ["الكمية", "الموجود فعلا"],
])("of «%s» and «%s» the counted one comes in", async (booked, counted) => {
  const rows = [
    ["الصنف", booked, counted],
    ["سكر", "40", "38"],
  ];
  expect(await parseStockRows({ rows })).toMatchObject({ rows: [{ qi: 38 }], doubt: undefined });
});

test("a stock list: names before codes, cost apart from sale price", async () => {
  const headings = ["م", "كود الصنف", "اسم الصنف", "الوحدة", "سعر الشراء", "سعر البيع", "الكمية"];
  const rows = [
    ["جرد"],
    headings,
    ["1", "K7", "سكر", "كيلو", "20", "25", "40"],
    ["2", "K8", "ملح", "كيس", "2", "3", "0"],
    ["", "", "الإجمالي", "", "", "", "40"],
  ];
  expect(detectSheetKind(rows)).toBe("stk");
  expect(await parseStockRows({ rows })).toEqual({
    rows: [{ d: "", t: "سكر", qi: 40, qo: 0, p: 20, db: 0, cr: 0, u: "كيلو", sp: 25 }],
    leftOut: ["ملح", "الإجمالي"],
    undated: 0,
  });
  const priced = ["الصنف", "الكمية", "اجمالي التكلفة", "تكلفة الوحدة", "قيمة البيع"];
  expect(findStockHeader([[...priced, "السعر شامل القيمة المضافة"]])?.columns).toEqual({
    n: 0,
    q: 1,
    c: 3,
    sp: 5,
  });
  const summed = [["الصنف", "الكمية", "مجموع التكلفة", "التكلفة الإجمالية", "سعر الوحدة"]];
  expect(findStockHeader(summed)?.columns).toEqual({ n: 0, q: 1, sp: 4 });
  const raised = [["الصنف", "الكمية", "السعر القديم", "السعر الجديد"]];
  expect(findStockHeader(raised)?.columns).toEqual({ n: 0, q: 1, sp: 3 });
  const made = [["الشركة المنتجة", "اسم الدواء", "الكمية", "تاريخ الصلاحية"]];
  expect(findStockHeader(made)?.columns).toEqual({ n: 1, q: 2 });
  const bought = [["الصنف", "الكمية", "سعر الشراء"]];
  expect(findStockHeader(bought)?.columns).toEqual({ n: 0, q: 1, c: 2 });
  expect(detectSheetKind([["البيان", "عليه", "له", "الرصيد"]])).toBe("led");
  expect(detectSheetKind([["الصنف", "الكمية", "مدين"]])).toBe("led");
  expect(detectSheetKind([["الأصناف", "الكمية"]])).toBe("stk");
  expect(detectSheetKind([["العميل", "عدد الأصناف", "الرصيد"]])).toBe("led");
  expect(detectSheetKind([["الاسم", "المنطقة", "الكمية"]])).toBe("stk");
  expect(findStockHeader([["بيان المخزون"], ["الصنف", "الكمية"]])?.row).toBe(1);
  const titled = [
    ["قائمة الأصناف", "عدد الأصناف: 25"],
    ["نوع الصنف", "البيان", "الكمية"],
  ];
  expect(findStockHeader(titled)).toEqual({ row: 1, columns: { n: 1, q: 2 } });
  expect(detectSheetKind([["الصنف", "الكمية", "تاريخ الصلاحية"]])).toBe("stk");
  expect(detectSheetKind([["الصنف", "الكمية", "تاريخ الإنتاج", "تاريخ الانتهاء"]])).toBe("stk");
  expect(detectSheetKind([["الصنف", "الكمية", "تاريخ الإنتاج"]])).toBe("led");
  expect(detectSheetKind([["التاريخ", "البيان", "كمية واردة", "كمية منصرفة"]])).toBe("led");
});

test.each([
  { prices: ["سعر الشراء", "سعر الجملة", "سعر القطاعي"], cost: 0, sale: 2 },
  { prices: ["سعر الشراء", "سعر البيع بالجملة", "سعر البيع قطاعي"], cost: 0, sale: 2 },
  { prices: ["سعر الصيدلي", "سعر الجمهور"], cost: 0, sale: 1 },
  { prices: ["سعر الشراء", "أقل سعر بيع", "سعر المستهلك"], cost: 0, sale: 2 },
  { prices: ["سعر الشراء", "سعر الجملة"], cost: 0, sale: 1 }, // a wholesaler
  { prices: ["متوسط التكلفة", "آخر سعر شراء"], cost: 0, sale: undefined },
  { prices: ["التكلفة القديمة", "سعر الشراء", "سعر البيع"], cost: 1, sale: 2 },
  { prices: ["السعر", "السعر الجديد"], cost: undefined, sale: 1 },
  { prices: ["شراء", "جملة", "بيع قطاعي"], cost: 0, sale: 2 },
  { prices: ["ثمن الشراء", "البيع"], cost: 0, sale: 1 },
  { prices: ["سعر المورد"], cost: 0, sale: undefined },
  { prices: ["سعر التوريد"], cost: 0, sale: undefined },
  { prices: ["سعر الجملة"], cost: 0, sale: undefined },
  { prices: ["الرصيد", "شراء", "بيع"], cost: 1, sale: 2 },
  { prices: ["ثمن الشراء", "ثمن البيع", "الرصيد"], cost: 0, sale: 1 },
  { prices: ["س. شراء", "س. بيع"], cost: 0, sale: 1 },
  { prices: ["شراء", "بيع", "الرصيد"], cost: undefined, sale: undefined }, // pieces
])("of $prices the till takes number $sale", ({ prices, cost, sale }) => {
  const columns = findStockHeader([[...prices, "الصنف", "الكمية"]])?.columns;
  expect([columns?.c, columns?.sp]).toEqual([cost, sale]);
});
