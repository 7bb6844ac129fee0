/*
 * Sets the ways of reading a typed number side by side: a lenient one that drops commas, one that
 * weighs a comma as thousands or decimal mark, and the strict one of form fields, which refuses
 * doubtful texts. Display, rounding and sums follow.
 */
import { expect, test } from "vitest";

import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import {
  formatMoney,
  formatSigned,
  parseAmount,
  readTypedNumber,
  round2,
  round6,
  sumBy,
  typedAmount,
} from "./numbers.ts";

// "1,5" loses its comma and becomes 15, while "٬" goes only before exactly three digits, so "١٢٬٥"
// stops at 12.
test.each([
  ["١٢٫٥", 12.5],
  ["١٢٬٥٠٠", 12_500],
  ["١٬٢٣٤٬٥٦٧٫٨٩", 1_234_567.89],
  ["١٢٬٥", 12],
  ["1,250.75", 1250.75],
  ["1،250", 1250],
  ["1,5", 15],
  ["1 250", 1250],
  ["12 كجم", 12],
  ["1e3", 1000],
  ["-7", -7],
  ["كلام", 0],
  ["", 0],
  ["Infinity", 0],
])("%s is read as %d", (text, amount) => {
  expect(parseAmount(text)).toBe(amount);
});

// A group of thousands cannot start with 0 or follow four digits, so the commas in "0,125" and
// "1234,567" are decimal marks.
test.each([
  ["1,500", 1500],
  ["1,234,567.5", 1_234_567.5],
  ["١٬٥٠٠٫٢٥", 1500.25],
  ["۱۲", 12],
  ["12,5", 12.5],
  ["١٢،٥", 12.5],
  ["12٫5", 12.5],
  ["0,125", 0.125],
  ["1234,567", 1234.567],
  [" -7 ", -7],
  [".5", 0.5],
])("%s is typed for %d", (text, number) => {
  expect(readTypedNumber(text)).toBe(number);
  expect(readTypedNumber(text, { isWholeText: true })).toBe(number);
});

// In "1,500,50" the trailing ",50" rules out thousands; the reading falls back to "1,500" with a
// decimal comma, 1.5.
test.each([
  ["25 كجم", 25],
  ["1O", 1],
  ["12/3", 12],
  ["1,500,50", 1.5],
  ["كلام", Number.NaN],
  ["", Number.NaN],
])("%s begins with %d and is no number", (text, number) => {
  expect(readTypedNumber(text)).toBe(number);
  expect(readTypedNumber(text, { isWholeText: true })).toBeNaN();
});

test.each([
  [1234.5, "1,234.5", "1,234.5"],
  [-1234.567, "1,234.57", "-1,234.57"],
  [0.004, "0", "0"],
  [20, "20", "20"],
])("%d is shown as %s, with its sign as %s", (amount, money, signed) => {
  expect(formatMoney(amount)).toBe(money);
  expect(formatSigned(amount)).toBe(signed);
});

// 1.005 * 100 falls just below 100.5 and rounds down. toBe tells -0 from 0, so -0.001 passes only
// through the added 0.
test.each([
  [2.345, 2.35],
  [1.005, 1],
  [-0.015, -0.01],
  [-0.001, 0],
])("%d is rounded to %d", (amount, rounded) => {
  expect(round2(amount)).toBe(rounded);
});

test("sums", () => {
  expect(sumBy([], Number)).toBe(0);
  expect(round6(sumBy([0.1, 0.2], Number))).toBe(0.3);
});

test.each<[typed: string, amount: number | "unclear"]>([
  ["", 0],
  [" 5 ", 5],
  ["-5", -5],
  ["0.31", 0.31],
  [".5", 0.5],
  ["1,500", 1500],
  ["1,500.5", 1500.5],
  ["1,234,567", 1_234_567],
  ["1 250", 1250],
  ["١٢٫٥", 12.5],
  ["١٢.٥", 12.5],
  ["١٬٥٠٠", 1500],
  ["١،٥٠٠٫٢٥", 1500.25],
  ["۲۵۰", 250],
  ["12,5", "unclear"],
  ["١٢،٥", "unclear"],
  ["١٢٬٥", "unclear"],
  ["0,31", "unclear"],
  ["0,125", "unclear"],
  ["1234,567", "unclear"],
  ["1,50,000", "unclear"],
  ["1,500,50", "unclear"],
  ["1.250.000", "unclear"],
  ["12 5", "unclear"],
  ["1O0", "unclear"],
  ["1e3", "unclear"],
  ["25 كجم", "unclear"],
  ["5%", "unclear"],
  ["7:30", "unclear"],
  ["-", "unclear"],
  ["كلام", "unclear"],
])('"%s" in a form is %s', (typed, amount) => {
  // An unclear text and an empty one both give 0, so only this check tells them apart.
  expect(isUnclearNumber(typed)).toBe(amount === "unclear");
  expect(typedAmount(typed)).toBe(amount === "unclear" ? 0 : amount);
});
