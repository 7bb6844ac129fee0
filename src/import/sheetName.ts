import { normalizeArabicKey } from "../core/values/textKeys.ts";
import { cellDate, isReadableDate } from "./readers/cellDate.ts";

/** The name of an account from that of its sheet; "" for one that a program gave. */
export function accountNameOfSheet(sheetName: string): string {
  const name = sheetName.trim();
  return /^(?:(?:sheet|ورقة|صفحة)\s*\d*|كشف حساب)$/i.test(name) ? "" : name;
}

/** The same from the name of its file. Our own statements put the day behind it. */
export function accountNameOfFile(fileName: string): string {
  const name = fileName.replace(/\.[^.]*$/, "");
  return /^كشف-(.+)-\d{4}-\d\d-\d\d$/.exec(name)?.[1] ?? name;
}

// No phrases: words in names.
const timeWords = /^(?:الي|(?:ال)?(?:يوم|اسبوع|شهر|ربع|نصف|سنه))$/;

/** "يناير 2026", "الأسبوع الأول", "من 1 إلى 15". */
export const isNameOfTime = (name: string) =>
  normalizeArabicKey(name)
    .split(/\P{L}+/u)
    .some((word) => timeWords.test(word) || isReadableDate(cellDate(`1 ${word}`)));
