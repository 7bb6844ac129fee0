import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import type { ImportKind } from "../../core/records/imports.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { withinTime } from "../../core/withinTime.ts";
import { type AiLedger, readLedgerPhoto, readLedgerSheet } from "../aiReading.ts";
import { rowKey } from "../knownRows.ts";
import { parseCashRows } from "../readers/cashRows.ts";
import { parseLedgerRows, type ReadTable } from "../readers/ledgerRows.ts";
import { newPace } from "../readers/pace.ts";
import { pdfPagesToImages } from "../readers/pdfLibrary.ts";
import { readFileBytes } from "../readers/readFileBytes.ts";
import { readSheets } from "../readers/readSheets.ts";
import type { Sheet } from "../readers/sheet.ts";
import { detectSheetKind, findCashHeader } from "../readers/sheetHeaders.ts";
import { sniffFileType } from "../readers/sniffFileType.ts";
import { parseStockRows } from "../readers/stockRows.ts";
import { columnReport, countRows, cutText, lockedFileText, readingNotes } from "../readingNotes.ts";
import {
  accountNameOfSheet,
  accountNameOfFile,
  currencyOfName,
  isNameOfSummary,
} from "../sheetName.ts";
import { isNextSheet } from "./monthSheets.ts";

/** What came out of one sheet, one picture or one page of a scanned PDF. */
export interface ImportReading extends ReadTable {
  /** Starts "u-". */
  id: string;
  /** Name of the file, for a page of a scan with its number. */
  file: string;
  /** The sheet's name when the file has several. */
  sheet: string;
  ok: boolean;
  /** How the columns were understood and what was left out, or why nothing was read. */
  msg: string;
  /** Proposed name of the account: that of file and sheet, never the one that an AI read. */
  name: string;
  cur: string;
  /** The currency was read in the file, not taken for granted. */
  isCurrencyRead?: boolean;
  kind: ImportKind;
  /** Kind of file in words. */
  fmt: string;
  /** The columns were taken by their place. */
  isGuess?: boolean;
  /** Pages of one scan share it, and sheets that go on with each other: they are one account. */
  scan?: string;
}

/** As chosen when the run began. */
export interface ReadingSettings {
  key: GeminiKey;
  /** Sheets that the device doesn't understand are shown to the AI. */
  usesAi: boolean;
  kind: ImportKind | "auto";
}

/** How the reading of one file speaks to its run. */
export interface FileRun {
  signal: AbortSignal;
  /** What is being done, for the line under the progress. */
  onStep: (step: string) => Promise<void>;
  /** Before each page of a scan, which has the whole time for itself. False when the user stopped the run. */
  mayReadPage: () => boolean;
  readings: ImportReading[];
  /** What is known of the file, for the message when something fails. */
  about: { step: string; fmt: string; size: string; start: string };
}

const bytesTimeMs = 20_000;
const sheetTimeMs = 40_000;
const sheetQuestionMs = 25_000;

const isPicture = ({ name, type }: File) =>
  /\.(?:jpe?g|png|webp|heic|gif|bmp)$/i.test(name) || type.startsWith("image/");

const blank = (file: string, fmt: string): Omit<ImportReading, "ok" | "msg"> => ({
  id: newId("u"),
  file,
  sheet: "",
  rows: [],
  name: accountNameOfFile(file),
  cur: baseCurrency,
  kind: "led",
  fmt,
});

export const failedReading = (file: string, fmt: string, msg: string): ImportReading => ({
  ...blank(file, fmt),
  name: file,
  ok: false,
  msg,
});

/** Adds what a file holds to the readings of its run. Never rejects, except when the run was given up. */
export async function readFile(file: File, settings: ReadingSettings, run: FileRun): Promise<void> {
  const { readings, about, signal, onStep } = run;
  const mime = file.type || "فاضي";
  if (isPicture(file)) {
    about.fmt = "صورة";
    readings.push(await readPicture(file.name, file, settings, run));
    return;
  }
  const step = (text: string) => {
    about.step = text;
    return onStep(`${file.name.slice(0, 40)} | ${text} | mime: ${mime} | حجم: ${file.size}`);
  };
  try {
    await step("قراءة بايتات الملف");
    const late = "انتهت مهلة قراءة الملف (20 ثانية) والتلفون ما سلّمش البايتات";
    const bytes = await withinTime(bytesTimeMs, () => readFileBytes(file), signal, late);
    about.size = `${bytes.length} بايت`;
    about.fmt = sniffFileType(bytes);
    about.start = Array.from(bytes.subarray(0, 8), (byte) =>
      byte.toString(16).padStart(2, "0"),
    ).join(" ");
    await step(`فك الملف (${about.fmt})`);
    const sheets = await readSheets(bytes, file.name, newPace(signal)).catch((error: unknown) => {
      if (errorText(error) === "pdfscan") return undefined;
      throw error;
    });
    if (!sheets) {
      about.fmt = "PDF صورة";
      await step("PDF مصوّر: تحويل الصفحات لصور");
      await readScan(file.name, bytes, settings, run);
      return;
    }
    await step("تحليل الصفوف");
    await readAllSheets(file.name, sheets, settings, run, step);
  } catch (error) {
    signal.throwIfAborted();
    readings.push(failedReading(file.name, about.fmt, faultText(error, mime, run)));
  }
}

async function readAllSheets(
  fileName: string,
  sheets: readonly Sheet[],
  settings: ReadingSettings,
  { readings, about, signal }: FileRun,
  step: (text: string) => Promise<void>,
): Promise<void> {
  const filled = sheets.filter(({ rows }) => rows.length > 0);
  if (filled.length === 0) {
    const size = about.size.replace(" بايت", "");
    const empty = `الملف فاضي (النوع: ${about.fmt}، الحجم: ${size} بايت، الأوراق: ${sheets.length}).`;
    readings.push({ ...failedReading(fileName, about.fmt, empty) });
  }
  const summaries = summariesOf(filled);
  for (const [index, sheet] of filled.entries()) {
    const place = `ورقة ${index + 1} من ${filled.length}، ${sheet.rows.length} صف`;
    await step(`تحليل الصفوف (${place})`);
    const reading = { ...blank(fileName, about.fmt), sheet: sheets.length > 1 ? sheet.name : "" };
    const own = accountNameOfSheet(reading.sheet);
    if (own) reading.name = `${reading.name} - ${own}`;
    reading.cur = currencyOfName(reading.name) ?? baseCurrency;
    const read = await withinTime(
      sheetTimeMs,
      (end) => readSheet(sheet, settings, end),
      signal,
      "انتهت مهلة تحليل الورقة (40 ثانية)",
    );
    const next: ImportReading = { ...reading, ...read };
    // "Dollar box.xlsx" says so nowhere else. A customer may be a firm of that name.
    if (next.kind === "cash" && next.cur !== baseCurrency) next.isCurrencyRead = true;
    if (summaries.includes(sheet)) next.doubt ??= { text: summaryText };
    const last = readings.at(-1);
    if (last && isNextSheet(last, next)) {
      next.scan = last.scan ??= newId("u");
      next.name = last.name = accountNameOfFile(fileName);
      next.msg += `\n${joinedText}`;
    }
    readings.push(next);
    // Kept beside the rows: working them all out for the preview would hold the page.
    const pace = newPace(signal);
    for (const row of read.rows ?? []) {
      if (pace.isDue()) await pace.rest();
      rowKey(row);
    }
  }
}

const joinedText = "الورق بيكمل بعضه، فاتجمع في حساب واحد";
export const summaryText = "الورقة دي شكلها ملخص لباقي الورق. لو كده، ما تحفظهاش.";

/** Sheets that are called so among others, and cash books without days among those with them. */
function summariesOf(sheets: readonly Sheet[]): Sheet[] {
  const books = sheets.filter(({ rows }) => findCashHeader(rows));
  const undated = books.filter(({ rows }) => findCashHeader(rows)?.columns.d === undefined);
  const named = sheets.filter(({ name }) => isNameOfSummary(name));
  return [
    ...(undated.length < books.length ? undated : []),
    ...(named.length < sheets.length ? named : []),
  ];
}

type SheetResult = Pick<ImportReading, "ok" | "msg" | "kind"> & Partial<ImportReading>;

const noRows: Record<ImportKind, string> = {
  led: "الشيت ده مش شكل كشف حساب (مفيش أعمدة مدين ودائن أو كمية).",
  cash: "ما لقيتش أعمدة الإيراد والمصروف في الشيت.",
  stk: "ما لقيتش أعمدة اسم الصنف والكمية في الشيت.",
};

async function readSheet(
  sheet: Sheet,
  settings: ReadingSettings,
  signal: AbortSignal,
): Promise<SheetResult> {
  const kind = settings.kind === "auto" ? detectSheetKind(sheet.rows) : settings.kind;
  const pace = newPace(signal);
  if (kind !== "led") {
    const read = await (kind === "stk" ? parseStockRows : parseCashRows)(sheet, pace);
    const notes = readingNotes(read, sheet.cut);
    return countRows(read) > 0 ? resultOf(kind, read, notes) : noResult(sheet, kind, notes);
  }
  const read = await parseLedgerRows(sheet, pace);
  if (countRows(read) > 0) {
    const notes = [columnReport(read), ...readingNotes(read, sheet.cut)];
    return { ...resultOf(kind, read, notes), isGuess: read.info.guess };
  }
  if (settings.usesAi) {
    // The device's own answer stands when the AI has none.
    const answer = await readLedgerSheet(sheet, settings.key, signal, sheetQuestionMs).catch(
      () => undefined,
    );
    signal.throwIfAborted();
    if (answer) return aiResult(answer);
  }
  return noResult(sheet, kind);
}

const resultOf = (
  kind: ImportKind,
  { rows, opening, titles, doubt }: ReadTable,
  notes: string[],
): SheetResult => ({ ok: true, msg: notes.join("\n"), kind, rows, opening, titles, doubt });

/** A file that lost its sums first says how to get them back. */
const noResult = ({ doubt }: Sheet, kind: ImportKind, notes: string[] = []): SheetResult => ({
  ok: false,
  msg: [...(doubt ? [doubt.text] : []), noRows[kind], ...notes].join("\n"),
  kind,
});

const aiResult = ({ notes, currency, ...read }: AiLedger): SheetResult => ({
  ...read,
  ok: true,
  msg: notes,
  kind: "led",
  ...(currency && { cur: currency, isCurrencyRead: true }),
});

/** Pictures always go to the AI, whatever the mode: the device can't read them. */
async function readPicture(
  file: string,
  picture: File,
  { key }: ReadingSettings,
  { signal, about }: FileRun,
): Promise<ImportReading> {
  const reading = blank(file, about.fmt);
  const fail = (msg: string) => ({ ...reading, ok: false, msg });
  if (!key.k.trim()) return fail("الصور محتاجة مفتاح القراءة الذكية (من الإعدادات).");
  try {
    return { ...reading, ...aiResult(await readLedgerPhoto(picture, key, signal)) };
  } catch (error) {
    signal.throwIfAborted();
    const isEmpty = errorText(error) === "empty";
    return fail(isEmpty ? "ما لقيتش حركات في الصورة." : "تعذرت قراءة الملف.");
  }
}

async function readScan(
  fileName: string,
  bytes: Uint8Array<ArrayBuffer>,
  settings: ReadingSettings,
  run: FileRun,
): Promise<void> {
  const { pictures, total } = await pdfPagesToImages(bytes, newPace(run.signal));
  const scan = newId("u");
  const pages: ImportReading[] = [];
  for (const [index, picture] of pictures.entries()) {
    if (!run.mayReadPage()) break;
    const reading = await readPicture(`${fileName} - صفحة ${index + 1}`, picture, settings, run);
    pages.push({ ...reading, name: accountNameOfFile(fileName), scan });
    // Kept at once: a page that takes too long must not cost those before it.
    run.readings.push(pages.at(-1)!);
  }
  const last = pages.at(-1);
  if (!last) run.readings.push(failedReading(fileName, run.about.fmt, stoppedText));
  else if (total > pages.length)
    last.msg = [last.msg, cutText("page", pages.length, total)].filter(Boolean).join("\n");
}

const stoppedText = "القراءة اتوقفت قبل ما الملف يخلص.";

const errorText = (error: unknown) =>
  error instanceof Error ? error.message || error.name : String(error);

/** The sentence, and for whoever helps from afar where the reading ended. */
function faultText(error: unknown, mime: string, { about }: FileRun): string {
  const text = errorText(error);
  if (text === "password") return lockedFileText;
  const what =
    text === "type" ? "نوع الملف ده مش معروف (مش إكسل ولا csv ولا صورة)." : "تعذرت قراءة الملف.";
  const { step, fmt, size, start } = about;
  const facts = [
    `الخطوة اللي وقفت: ${step}`,
    `النوع المكتشف: ${fmt || "؟"}`,
    `الحجم: ${size || "؟"}`,
    `mime: ${mime}`,
    `أول بايتات: ${start || "؟"}`,
    `الخطأ: ${text.slice(0, 80)}`,
  ];
  return `${what} [${facts.join(" | ")}]`;
}
