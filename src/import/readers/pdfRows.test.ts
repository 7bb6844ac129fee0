import { expect, test } from "vitest";

import { pdfRows } from "./pdfRows.ts";
import { fixPdfArabic, type PdfText } from "./pdfText.ts";

/** Texts of one line from left to right: where each begins, and how wide it is. */
const line = (y: number, ...texts: [string, x: number, width: number][]): PdfText[] =>
  texts.map(([text, x, width]) => ({ text, x, y, width }));

const headings = line(
  780,
  ["الرصيد", 100, 40],
  ["دائن", 200, 20],
  ["مدين", 300, 20],
  ["البيان", 400, 40],
  ["التاريخ", 500, 40],
);

test("words that a browser printed letter by letter are read as written", () => {
  const printed = line(
    753,
    ["3,500", 103, 34],
    ["٣ ٥٠٠", 295, 30],
    ["رة", 432.2, 12.1],
    ["ﻮ", 444.3, 6.2],
    ["ﺗ", 450.5, 3.3],
    ["ﺎ", 453.8, 3.7],
    ["ﻔ", 457.5, 6.1],
    ["ﻟ", 463.5, 3.7],
    ["اد ا", 467.2, 15.8],
    ["ﺪ", 483, 6.3],
    ["ﺳ", 489.3, 10.1],
    ["5/3/2026", 523, 54],
  );
  expect(pdfRows([[...headings, ...printed]]).rows).toEqual([
    ["التاريخ", "البيان", "مدين", "دائن", "الرصيد"],
    ["5/3/2026", "سداد الفاتورة", "٣ ٥٠٠", "", "3,500"],
  ]);
});

test("brackets, numbers and Latin names inside an Arabic text", () => {
  const texts = line(
    700,
    ["Al", 300, 10],
    [" ", 310, 4],
    ["Noor", 314, 20],
    ["(", 338, 4],
    ["نقدي", 342, 20],
    [")", 362, 4],
    ["12", 370, 10],
    ["رقم ", 380, 20],
    ["فاتورة ", 400, 30],
  );
  expect(pdfRows([texts]).rows).toEqual([["فاتورة رقم 12 (نقدي) Al Noor"]]);
});

test("a table goes on over the page; a line far from its columns stays as it is", () => {
  const payment = line(700, ["70", 205, 15], ["دفعة", 405, 30], ["6/3", 505, 20]);
  const far = line(650, ["ملاحظة", 10, 9], ["12", 205, 15]);
  expect(pdfRows([headings, [...payment, ...far]]).rows.slice(1)).toEqual([
    ["6/3", "دفعة", "", "70", ""],
    ["12", "ملاحظة"],
  ]);
});

// Places as a spreadsheet program prints them.
test.each<[string, PdfText[][], string[][]]>([
  [
    "names of several words under a heading of two",
    [
      line(800, ["الكمية", 300, 26], ["الصنف", 400, 24], ["اسم", 427, 16], ["الوحدة", 480, 26]),
      line(
        788,
        ["10", 300, 12],
        ["أزرق", 398, 19],
        ["جاف", 420, 13],
        ["قلم", 436, 16],
        ["قطعة", 480, 18],
      ),
    ],
    [
      ["الوحدة", "اسم الصنف", "الكمية"],
      ["قطعة", "قلم جاف أزرق", "10"],
    ],
  ],
  [
    "headings of which three are known, the supplier among them",
    [
      line(
        800,
        ["الدفتري", 100, 28],
        ["الرصيد", 131, 25],
        ["سعر", 200, 16],
        ["المورد", 300, 28],
        ["القطعة", 400, 25],
        ["اسم", 428, 16],
      ),
      line(788, ["5", 150, 6], ["النور", 306, 22], ["فلتر", 424, 20]),
    ],
    [
      ["اسم القطعة", "المورد", "سعر", "الرصيد الدفتري"],
      ["فلتر", "النور", "", "5"],
    ],
  ],
  [
    "a number right beside a sum",
    [
      line(
        804,
        ["الرصيد", 224.9, 28],
        ["دائن", 280.2, 17.6],
        ["مدين", 335.5, 21],
        ["رقم", 390.7, 16.3],
        ["البيان", 410.6, 22.1],
        ["التاريخ", 512.6, 25.9],
      ),
      line(
        791,
        ["12,500.50", 224.9, 51.1],
        ["12,500.50", 335.5, 51.1],
        ["101", 388.7, 19.2],
        ["اإلجمالي األول", 410.6, 86.6],
        ["5/3/2026", 512.6, 45.1],
      ),
      line(779, ["12,000.50", 224.9, 51.1], ["500.00", 280.2, 35.1], ["15/3/2026", 512.6, 51.5]),
    ],
    [
      ["التاريخ", "البيان", "رقم", "مدين", "دائن", "الرصيد"],
      ["5/3/2026", "الإجمالي الأول", "101", "12,500.50", "", "12,500.50"],
      ["15/3/2026", "", "", "", "500.00", "12,000.50"],
    ],
  ],
  [
    "headings at the start of wide columns, sums at their end",
    [
      line(
        558,
        ["Date", 29.3, 23.9],
        ["Description", 123.2, 56.9],
        ["Debit", 296.6, 26.9],
        ["Credit", 390.5, 30.3],
        ["Balance", 484.3, 39.8],
      ),
      line(
        545,
        ["5/3/2026", 29.3, 45.1],
        ["Cement", 123.2, 39.1],
        ["12500.5", 346.8, 41.5],
        ["12500.5", 534.5, 41.5],
      ),
      line(
        532,
        ["15/3/2026", 29.3, 51.5],
        ["Cash payment", 123.2, 72.2],
        ["500", 463.1, 19.2],
        ["12000.5", 534.5, 41.5],
      ),
    ],
    [
      ["Date", "Description", "Debit", "Credit", "Balance"],
      ["5/3/2026", "Cement", "12500.5", "", "12500.5"],
      ["15/3/2026", "Cash payment", "", "500", "12000.5"],
    ],
  ],
  [
    "centred headings, and a text that is cut off by the sum beside it",
    [
      line(
        779,
        ["Date", 50.9, 23.9],
        ["Description", 132.8, 56.9],
        ["Debit", 246.1, 26.9],
        ["Credit", 313.5, 30.3],
        ["Balance", 377.9, 39.8],
      ),
      line(
        766,
        ["5/3/2026", 29.3, 45.1],
        ["Goods", 98.5, 31.4],
        ["5.00", 226, 22.3],
        ["5.00", 364.3, 22.3],
      ),
      line(
        740,
        ["6/3/2026", 29.3, 45.1],
        ["Invoice no 1045 ceme", 98.5, 127],
        ["15,843.50", 226, 51.1],
        ["15,848.50", 364.3, 51.1],
      ),
      line(727, ["7/3/2026", 29.3, 45.1], ["500.00", 295.1, 35.1], ["15,348.50", 364.3, 51.1]),
    ],
    [
      ["Date", "Description", "Debit", "Credit", "Balance"],
      ["5/3/2026", "Goods", "5.00", "", "5.00"],
      ["6/3/2026", "Invoice no 1045 ceme", "15,843.50", "", "15,848.50"],
      ["7/3/2026", "", "", "500.00", "15,348.50"],
    ],
  ],
  [
    "a cash book",
    [
      line(
        762,
        ["سحب", 228.1, 22.6],
        ["إيداع", 329.2, 18],
        ["الوصف", 416.5, 27.5],
        ["التاريخ", 516.6, 23.8],
      ),
      line(750, ["1,000.00", 311.5, 35.8], ["مرتب", 422.3, 21.6], ["1/2/2026", 504.7, 35.8]),
      line(739, ["200", 235.4, 15.3], ["كهرباء", 409.2, 34.7], ["2/2/2026", 504.7, 35.8]),
    ],
    [
      ["التاريخ", "الوصف", "إيداع", "سحب"],
      ["1/2/2026", "مرتب", "1,000.00", ""],
      ["2/2/2026", "كهرباء", "", "200"],
    ],
  ],
  [
    "Arabic figures typed as texts, each date figure by figure",
    [
      line(
        762,
        ["له", 217.1, 8.4],
        ["عليه", 312.8, 17.7],
        ["البيان", 413.4, 22.1],
        ["التاريخ", 514.6, 25.9],
      ),
      line(749, ["٥٠٠ج", 227.5, 22.7], ["بضاعة", 410, 25.5]),
      line(749, ["٢٠٢٦", 437.5, 21.6], ["-", 459.1, 3.6], ["١", 462.7, 5.4]),
      line(749, ["-", 468.1, 3.6], ["٥", 471.7, 5.4]),
      line(736, ["٥٠ج", 122.5, 17.3], ["دفعة", 418, 17.5]),
      line(736, ["٢٠٢٦", 437.5, 21.6], ["-", 459.1, 3.6], ["١", 462.7, 5.4]),
      line(736, ["-", 468.1, 3.6], ["٦", 471.7, 5.4]),
    ],
    [
      ["التاريخ", "البيان", "عليه", "له"],
      ["٥-١-٢٠٢٦", "بضاعة", "٥٠٠ج", ""],
      ["٦-١-٢٠٢٦", "دفعة", "", "٥٠ج"],
    ],
  ],
  [
    "English headings in the middle, figures at the end, and no credit yet",
    [
      line(
        754,
        ["Date", 107, 20],
        ["Description", 212, 49],
        ["Debit", 345, 23],
        ["Credit", 463, 28],
      ),
      line(742, ["1/3/2026", 58, 36], ["goods", 178, 24], ["500", 401, 15]),
    ],
    [
      ["Date", "Description", "Debit", "Credit"],
      ["1/3/2026", "goods", "500", ""],
    ],
  ],
  [
    "English headings and texts in the middle, figures at the end",
    [
      line(
        754,
        ["Date", 90, 20],
        ["Description", 195, 50],
        ["Debit", 328, 24],
        ["Credit", 446, 28],
      ),
      line(742, ["1/3/2026", 82, 36], ["goods", 208, 24], ["500", 381, 15]),
      line(730, ["2/3/2026", 82, 36], ["cash", 210, 20], ["200", 501, 15]),
    ],
    [
      ["Date", "Description", "Debit", "Credit"],
      ["1/3/2026", "goods", "500", ""],
      ["2/3/2026", "cash", "", "200"],
    ],
  ],
  [
    "headings in two lines",
    [
      line(
        762,
        ["رصيد الحساب", 150, 50],
        ["حركة الحساب", 350, 50],
        ["البيان", 420, 22],
        ["التاريخ", 516, 24],
      ),
      line(750, ["دائن", 80, 18], ["مدين", 180, 20], ["دائن", 280, 18], ["مدين", 380, 20]),
      line(738, ["700", 185, 15], ["700", 385, 15], ["غسالة", 420, 22], ["1/2/2026", 504, 36]),
      line(726, ["500", 185, 15], ["200", 283, 15], ["كاش", 426, 16], ["2/2/2026", 504, 36]),
    ],
    [
      ["التاريخ", "البيان", "مدين", "دائن", "مدين", "دائن"],
      ["1/2/2026", "غسالة", "700", "", "700", ""],
      ["2/2/2026", "كاش", "", "200", "500", ""],
    ],
  ],
])("%s", (_, lines, rows) => {
  expect(pdfRows([lines.flat()]).rows).toEqual(rows);
});

test("heights within 4 units are one line, gaps from 7 units on part cells", () => {
  const texts = [
    ...line(500, ["a", 10, 10], ["b", 26.9, 10], ["c", 43.9, 10], ["d", 55.9, 10]),
    ...line(496, ["e", 90, 10]),
    ...line(491, ["f", 10, 10]),
  ];
  expect(pdfRows([texts])).toMatchObject({ rows: [["a b", "cd", "e"], ["f"]], characters: 6 });
});

const rent = (y: number) => line(y, ["500", 305, 15], ["إيجار", 405, 30]);
const fullPage = Array.from({ length: 37 }, (_, place) => rent(760 - 20 * place)).flat();
const edgeLine = (y: number, page: number) =>
  line(y, ["123456", 105, 30], ["0233445566", 205, 50], [`صفحة ${page}`, 405, 40]);

test.each<{ of: string; pages: PdfText[][]; titles?: number; entries: number }>([
  {
    of: "a phone far below the only page",
    pages: [[...headings, ...rent(760), ...edgeLine(30, 1)]],
    entries: 1,
  },
  {
    of: "the firm above and below each page",
    pages: [1, 2].map((page) => [
      ...edgeLine(820, page),
      ...(page === 1 ? headings : rent(780)),
      ...rent(760),
      ...edgeLine(30, page),
    ]),
    titles: 1,
    entries: 3,
  },
  {
    of: "equal entries down to the end of each page",
    pages: [[...headings, ...fullPage], fullPage],
    entries: 74,
  },
  {
    of: "a full page and a signature far below the last one",
    pages: [
      [...headings, ...fullPage],
      [...rent(760), ...line(40, ["التوقيع", 405, 30])],
    ],
    entries: 38,
  },
  {
    of: "one equal entry a page",
    pages: [1, 2].map(() => [...headings, ...rent(760)]),
    entries: 2,
  },
  {
    of: "a page as small as a receipt",
    pages: [
      [
        ...line(97, ["كشف حساب", 300, 50]),
        ...headings.map((text) => ({ ...text, y: 90 })),
        ...rent(60),
      ],
    ],
    titles: 1,
    entries: 1,
  },
])("of $of only the entries are rows", ({ pages, titles = 0, entries }) => {
  const { rows } = pdfRows(pages);
  const first = rows.findIndex((cells) => cells.includes("التاريخ"));
  const table = rows.slice(first).filter((cells) => cells.length > 1 && !cells.includes("التاريخ"));
  expect([first, table]).toEqual([titles, Array(entries).fill(["", "إيجار", "500", "", ""])]);
});

test("the number of a page is no entry, an invoice of two pages is one", () => {
  const pageOf = (y: number) => line(y, ["صفحة 1 من 2", 405, 60]);
  const invoice = [...pageOf(700), ...line(700, ["500", 305, 15], ["1/3", 505, 20])];
  const { rows } = pdfRows([[...headings, ...invoice, ...pageOf(680)]]);
  expect(rows.slice(1)).toEqual([["1/3", "صفحة 1 من 2", "500", "", ""]]);
});

test.each(["1/3", ""])(
  "an entry after a blank row ends the only page, its date is '%s'",
  (date) => {
    const entry = (y: number) => [...rent(y), ...line(y, [date, 505, 20])];
    const low = headings.map((text) => ({ ...text, y: 95 }));
    const { rows } = pdfRows([
      [...low, ...[85, 75, 55].flatMap(entry), ...line(10, ["1", 305, 5])],
    ]);
    expect(rows.slice(1)).toEqual(Array(3).fill([date, "إيجار", "500", "", ""]));
  },
);

test("the last columns of a wide sheet on a page of their own are told from totals", () => {
  const first = [...headings, ...line(700, ["70", 205, 15], ["دفعة", 405, 30], ["6/3", 505, 20])];
  const totals = [700, 680, 660].flatMap((y) => line(y, ["إجمالي", 405, 30], ["70", 205, 15]));
  const figures = [700, 680, 660].flatMap((y) => line(y, ["70", 405, 15], ["900", 505, 20]));
  expect([totals, figures].map((last) => pdfRows([first, last]).isSplit)).toEqual([false, true]);
});

test.each([
  ["م ح م د", "محمد"],
  ["شحن و نقل", "شحن و نقل"],
  ["ر و د", "ر و د"],
  ["٣ ٥٠٠", "٣ ٥٠٠"],
  ["ﻻ إله", "لا إله"],
  ["اآلن اإلجمالي", "الآن الإجمالي"],
  ["االجمالى", "الاجمالى"],
  ["A b", "A b"],
])("the text %s of a PDF", (text, plain) => {
  expect(fixPdfArabic(text)).toBe(plain);
});
