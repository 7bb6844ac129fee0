import type { CellStyle } from "../../core/records/worksheet.ts";
import { roundDigits } from "./sheetNumbers.ts";

/** What a cell shows. A text that begins with "#" is an error value. */
export type CellValue = number | string | boolean;

/** Both from 0. */
export interface CellPlace {
  c: number;
  r: number;
}

/** Corners from 0, the smaller first. */
export interface CellBox {
  c1: number;
  r1: number;
  c2: number;
  r2: number;
}

/** 0 is A, 25 is Z, 26 is AA. */
export function columnName(index: number): string {
  let letters = "";
  for (let left = index + 1; left > 0; left = Math.floor((left - 1) / 26))
    letters = String.fromCharCode(65 + ((left - 1) % 26)) + letters;
  return letters;
}

/** The letters are not checked. */
export function columnIndex(letters: string): number {
  let number = 0;
  for (const letter of letters.toUpperCase()) number = number * 26 + letter.charCodeAt(0) - 64;
  return number - 1;
}

/** The key under which a sheet stores the cell. */
export const cellKey = ({ c, r }: CellPlace) => `${columnName(c)}${r + 1}`;

/** Any place from A0 to ZZZ9999: whether a sheet reaches it is for the caller to say. */
export function parseCellRef(text: string): CellPlace | null {
  const found = /^\$?([a-z]{1,3})\$?(\d{1,4})$/i.exec(text.trim());
  return found && { c: columnIndex(found[1]!), r: Number(found[2]) - 1 };
}

/** "C5:A1" is the box of "A1:C5", "B2" the one of a single cell. */
export function parseRange(text: string): CellBox | null {
  const [first = "", second = first] = text.split(":");
  const from = parseCellRef(first);
  const to = parseCellRef(second);
  return from && to && boxOf(from, to);
}

export const boxOf = (from: CellPlace, to: CellPlace): CellBox => ({
  c1: Math.min(from.c, to.c),
  r1: Math.min(from.r, to.r),
  c2: Math.max(from.c, to.c),
  r2: Math.max(from.r, to.r),
});

export const normalizeSheetDigits = (text: string) =>
  text
    .replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) - 0x660))
    .replaceAll("٫", ".")
    .replaceAll("٬", ",");

/** "1,234.5" and "1 000" are numbers, "12,34", "12%" and "1e3" are texts. */
export function parseSheetNumber(text: string): number | null {
  const plain = normalizeSheetDigits(text).replace(/\s/g, "");
  if (!/^-?(?:\d+|\d{1,3}(?:,\d{3})+)(?:\.\d+)?$/.test(plain)) return null;
  const number = Number(plain.replaceAll(",", ""));
  return Number.isFinite(number) ? number : null;
}

/**
 * The value of a cell in which this was typed. Phone numbers and codes are digits that nobody counts with: as a number
 * they would lose their first 0, or their last digits.
 */
export function typedCellValue(text: string): CellValue {
  const digits = normalizeSheetDigits(text).replace(/\s/g, "");
  if (/^(?:0\d{7,}|\d{16,})$/.test(digits)) return text;
  return parseSheetNumber(text) ?? text;
}

const moneyFormat = new Intl.NumberFormat("en-US", {
  minimumFractionDigits: 2,
  maximumFractionDigits: 2,
});
const numberFormat = new Intl.NumberFormat("en-US", { maximumFractionDigits: 2 });

/** Without the minus of a number of which nothing is left: -0.001 is 0.00. */
const withoutEmptyMinus = (text: string) => text.replace(/^-(?=[0.]+$)/, "");

/** What the grid shows for a value. */
export function formatCellValue(value: CellValue, format?: CellStyle["nf"]): string {
  if (typeof value === "boolean") return value ? "TRUE" : "FALSE";
  if (typeof value === "string") return value;
  if (format === "m") return withoutEmptyMinus(moneyFormat.format(value));
  if (format === "n") return withoutEmptyMinus(numberFormat.format(value));
  if (format === "p") return `${roundDigits(value * 100, 2)}%`;
  return String(Number(value.toFixed(8)));
}
