import { normalizeDigits } from "../../core/values/dates.ts";
import { round6 } from "../../core/values/numbers.ts";

/** Marks that turn the reading direction, and blanks of a fixed width. */
const directionMarks = /[\u200e\u200f\u061c\u202a-\u202e\u2066-\u2069\ufeff]/g;
export const plainCell = (text: string) =>
  normalizeDigits(text.replace(directionMarks, "").replace(/[\u00a0\u202f\u2009]/g, " ")).trim();

// Points part thousands where a comma follows them (1.250,50) or where they stand twice (1.250.000); 1.250 stays 1.25.
const pointedThousands = String.raw`\d{1,3}(?:(?:\.\d{3})+[,،]\d+|(?:\.\d{3}){2,})(?![\d,،]|\.\d)`;
const isPointed = new RegExp(`^${pointedThousands}$`);
const spacedThousands = String.raw`\d{1,3}(?: \d{3})+(?!\d)(?:\.\d+|,\d{1,2}(?!\d))?`;
// The points of "ج.م.500" are no decimal marks: one counts after a digit or where a number begins.
const plainNumber = String.raw`\d[\d,،]*(?:\.\d*)?(?:[eE][+-]?\d{1,3}(?![\d\p{L}]))?|(?<![^\s(+-])\.\d+`;
const firstNumber = new RegExp(`${spacedThousands}|${pointedThousands}|${plainNumber}`, "u");

/** Digits that are no sum: a time, a date, a phone number with its zero. */
const noSum = /^(?:\d{1,2}:\d\d|\d{1,4}([/.-])\d{1,2}\1\d\d|0[1-9][\d -]{7})/;

/**
 * The first number of a cell, as every column of sums and quantities reads it. A minus before or behind it, or brackets
 * around it, make it negative; 0 for a cell without one.
 */
export function cellAmount(cell: string | undefined): number {
  if (!cell) return 0;
  if (/^(?!0\d)\d+(?:\.\d+)?$/.test(cell)) return round6(Number(cell));
  const text = plainCell(cell);
  const found = firstNumber.exec(text);
  if (!found || noSum.test(text.slice(found.index)) || text.includes("://")) return 0;
  const before = text.slice(0, found.index);
  const after = text.slice(found.index + found[0].length);
  const amount = round6(Number(asciiNumber(found[0])));
  return isNegative(before, after) ? -amount + 0 : amount;
}

/** One comma before the last one or two digits is a decimal mark; all others part thousands. */
const asciiNumber = (text: string) =>
  isPointed.test(text)
    ? text.replaceAll(".", "").replace(/[,،]/, ".")
    : text.replace(/^([\d ]+),(\d{1,2})$/, "$1.$2").replace(/[,،\s]/g, "");

function isNegative(before: string, after: string): boolean {
  if (/^[-−–]|[-−–]\s*$/.test(before) || /^[-−–](?!\s*\d)|^ [-−–]$/.test(after)) return true;
  return /\([^()]*$/.test(before) && /^[^()]*\)/.test(after);
}
