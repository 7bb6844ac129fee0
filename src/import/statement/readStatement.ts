import { aiErrorMessage } from "../../core/ai/aiErrorMessage.ts";
import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { type AiLedger, maxPromptRows, readLedgerPhoto, readLedgerSheet } from "../aiReading.ts";
import { parseLedgerRows, type ReadTable } from "../readers/ledgerRows.ts";
import { newPace } from "../readers/pace.ts";
import { pdfPagesToImages } from "../readers/pdfLibrary.ts";
import { readFileBytes } from "../readers/readFileBytes.ts";
import { readSheets } from "../readers/readSheets.ts";
import type { Sheet } from "../readers/sheet.ts";
import { columnReport, countRows, cutText, lockedFileText, readingNotes } from "../readingNotes.ts";
import { accountNameOfSheet, accountNameOfFile } from "../sheetName.ts";

/** One statement as it was read, for the review. */
export interface StatementReading extends ReadTable {
  /** Name of the account and its currency, "" where none was read. */
  name: string;
  currency: string;
  /** What to mind, one line each. */
  notes: string[];
  /** The tables of the file, when the user may choose another one. */
  sheets: Sheet[];
}

/**
 * The rows of a table. With a key the AI reads it; it sees only the first rows of a long one, so that is read on the
 * device, as all are without a key. Where the device found the headings, an answer with fewer rows has lost some.
 */
export async function readSheetRows(
  sheet: Sheet,
  name: string,
  key: GeminiKey,
  signal: AbortSignal,
): Promise<Omit<StatementReading, "sheets">> {
  const local = await parseLedgerRows(sheet, newPace(signal));
  const byDevice = (note: string) => ({
    ...local,
    name,
    currency: "",
    notes: [
      ...(local.info.guess && local.rows.length > 0 ? [columnReport(local)] : []),
      note,
      ...readingNotes(local, sheet.cut),
    ],
  });
  const count = sheet.rows.length;
  if (!key.k.trim())
    return byDevice(
      `القراءة بالذكاء الاصطناعي مش متاحة (مفيش مفتاح)، اتقرأ الشيت بالطريقة العادية. راجع كل صف.`,
    );
  if (count > maxPromptRows && countRows(local) > 0)
    return byDevice(`الكشف طويل (${formatCount(count)} صف)، فاتقرأ بالطريقة العادية. راجع كل صف.`);
  try {
    const answer = await readLedgerSheet(sheet, key, signal);
    if (!local.info.guess && countRows(answer) < countRows(local)) {
      const [found, all] = [answer, local].map((read) => formatCount(countRows(read)));
      const kept = byDevice(
        `الذكاء الاصطناعي قرا ${found} صف من ${all} بس، فاتقرأ الشيت بالطريقة العادية. راجع كل صف.`,
      );
      return { ...kept, notes: [...kept.notes, answer.notes].filter(Boolean) };
    }
    const isCut = count > maxPromptRows;
    const cut = isCut ? [cutText("row", maxPromptRows, count)] : [];
    const notes = [answer.notes, ...cut].filter(Boolean);
    return { ...fromAnswer(answer, name), notes };
  } catch (error) {
    signal.throwIfAborted();
    const why = aiErrorMessage(codeOf(error));
    return byDevice(`الذكاء الاصطناعي ما ردش (${why}) فاتقرأ الشيت بالطريقة العادية. راجع كل صف.`);
  }
}

const fromAnswer = ({ customer, ...read }: AiLedger, name: string) => ({
  ...read,
  name: customer || name,
});

export const openSheet = (sheet: Sheet, key: GeminiKey, signal: AbortSignal) =>
  readSheetRows(sheet, accountNameOfSheet(sheet.name), key, signal);

/** A file of any kind. Rejects with a code for `fileFaultText`. */
export async function readImportFile(
  file: File,
  key: GeminiKey,
  signal: AbortSignal,
): Promise<StatementReading> {
  const bytes = await readFileBytes(file);
  const baseName = accountNameOfFile(file.name);
  const read = await readSheets(bytes, file.name, newPace(signal)).catch((error: unknown) => {
    if (codeOf(error) === "pdfscan" && key.k.trim()) return undefined;
    throw error;
  });
  if (!read) return readScan(bytes, baseName, key, signal);
  const sheets = read.filter(({ rows }) => rows.length > 0);
  const [first, ...others] = sheets;
  if (!first) throw new Error("empty");
  // The one table of a text or PDF is named after the file, and so is a statement of our own.
  const isOwn = first.name === "كشف حساب";
  if (others.length === 0 && (isOwn || !/\.xls[xm]?$/i.test(file.name)))
    return { ...(await readSheetRows(first, baseName, key, signal)), sheets: [] };
  return { ...(await openSheet(first, key, signal)), sheets };
}

async function readScan(
  bytes: Uint8Array<ArrayBuffer>,
  baseName: string,
  key: GeminiKey,
  signal: AbortSignal,
): Promise<StatementReading> {
  const { pictures, total } = await pdfPagesToImages(bytes, newPace(signal));
  const pages: AiLedger[] = [];
  let failed = 0;
  for (const picture of pictures) {
    // One page that fails must not cost those that were read and paid for.
    const page = await readLedgerPhoto(picture, key, signal).catch(() => undefined);
    signal.throwIfAborted();
    if (page) pages.push(page);
    else failed++;
  }
  if (pages.length === 0) throw new Error("empty");
  const first = (field: "customer" | "currency" | "notes") =>
    pages.map((page) => page[field]).find(Boolean) ?? "";
  const notes = [first("notes"), `اتقرا من PDF مصوّر (${pages.length} صفحة). راجع كل صف.`];
  if (failed > 0 || total > pictures.length) notes.push(cutText("page", pages.length, total));
  return {
    ...pages[0],
    rows: pages.flatMap(({ rows }) => rows),
    doubt: pages.find(({ doubt }) => doubt)?.doubt,
    name: first("customer") || baseName,
    currency: first("currency"),
    notes: notes.filter(Boolean),
    sheets: [],
  };
}

/** A photographed page. Rejects with a code for `photoFaultText`. */
export async function readStatementPhoto(
  photo: File,
  key: GeminiKey,
  signal: AbortSignal,
): Promise<StatementReading> {
  const answer = await readLedgerPhoto(photo, key, signal);
  return { ...fromAnswer(answer, ""), notes: [answer.notes].filter(Boolean), sheets: [] };
}

const codeOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

const fileFaults = new Map([
  ["type", "نوع الملف مش معروف. المدعوم إكسل (xlsx وxls) وcsv وPDF."],
  ["password", lockedFileText],
  [
    "pdfscan",
    "الـPDF ده صورة مش نص، وقراءته محتاجة مفتاح القراءة الذكية (من الإعدادات). أو احفظ الكشف إكسل.",
  ],
]);

export const fileFaultText = (error: unknown) =>
  fileFaults.get(codeOf(error)) ?? "تعذرت قراءة الملف. جرّب تحفظه من إكسل كـ xlsx جديد.";

export const photoFaultText = (error: unknown) =>
  codeOf(error) === "img"
    ? "الصورة دي ما اتفتحتش. جرّب صورة JPG أو PNG."
    : aiErrorMessage(codeOf(error));
