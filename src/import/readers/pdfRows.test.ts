import { expect, test } from "vitest";

import { fixPdfArabic, pdfRows, type PdfText } from "./pdfRows.ts";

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

test("heights within 4 units are one line, gaps from 7 units on part cells", () => {
  const texts = [
    ...line(500, ["a", 10, 10], ["b", 26.9, 10], ["c", 43.9, 10], ["d", 55.9, 10]),
    ...line(496, ["e", 90, 10]),
    ...line(491, ["f", 10, 10]),
  ];
  expect(pdfRows([texts])).toEqual({ rows: [["a b", "cd", "e"], ["f"]], characters: 6 });
});

test.each([
  ["م ح م د", "محمد"],
  ["شحن و نقل", "شحن و نقل"],
  ["ر و د", "ر و د"],
  ["٣ ٥٠٠", "٣ ٥٠٠"],
  ["ﻻ إله", "لا إله"],
  ["A b", "A b"],
])("the text %s of a PDF", (text, plain) => {
  expect(fixPdfArabic(text)).toBe(plain);
});
