import { firstNames } from "../core/values/firstNames.ts";
import { formatCount } from "../core/values/numbers.ts";
import type { LedgerReading, ReadTable, RowReading } from "./readers/ledgerRows.ts";
import type { Cut } from "./readers/sheet.ts";

export const lockedFileText = "الملف ده عليه كلمة سر. احفظه من غيرها وجرّب تاني.";

const cutTexts = {
  row: (read: string, total: string) => `اتقرا ${read} من ${total} صف`,
  page: (read: string, total: string) => `اتقرا ${read} من ${total} صفحة`,
  photo: (read: string, total: string) => `اتقرا ${read} من ${total} صورة`,
};

/** What a limit left unread. */
export const cutText = (unit: keyof typeof cutTexts, read: number, total: number) =>
  cutTexts[unit](formatCount(read), formatCount(total));

/** What of a file is not among its rows, one line each: nothing is left out in silence. */
export function readingNotes({ leftOut, undated }: RowReading, cut?: Cut): string[] {
  const count = formatCount(leftOut.length);
  return [
    ...(leftOut.length > 0 ? [`اتساب ${count} صف: ${firstNames(leftOut)}`] : []),
    ...(undated > 0 ? [`${formatCount(undated)} صف تاريخه مش مفهوم`] : []),
    ...(cut ? [cutText(cut.unit, cut.read, cut.total)] : []),
  ];
}

/** Rows of a file, its balance before the first one included. */
export const countRows = ({ rows, opening }: ReadTable) => rows.length + (opening ? 1 : 0);

/** How the columns were understood; first of all that they were guessed. */
export function columnReport(reading: LedgerReading): string {
  const { guess, names, total } = reading.info;
  const warning = guess ? "⚠ ما لقيتش عناوين أعمدة، اتخمّنت الترتيب. " : "";
  const count = countRows(reading);
  const rest = total > count ? " (باقي الصفوف مفيهاش مدين/دائن)" : "";
  const read = `اتقرا ${count} صف من ${total}`;
  return `${warning}${[`الأعمدة: ${names}`, read + rest].join(" | ")}`;
}
