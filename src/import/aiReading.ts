import { callGemini } from "../core/ai/gemini.ts";
import type { GeminiKey } from "../core/ai/geminiRequest.ts";
import { imageToJpegBase64 } from "../core/ai/imageToJpegBase64.ts";
import type { ImportRow } from "../core/records/imports.ts";
import { currencyNames } from "../core/values/currencies.ts";
import { withinTime } from "../core/withinTime.ts";
import { fitBalances } from "./readers/balances.ts";
import { cellAmount } from "./readers/cellAmount.ts";
import { cellDate, isMonthFirst } from "./readers/cellDate.ts";
import { balanceDoubt } from "./readers/doubts.ts";
import type { ReadTable } from "./readers/ledgerRows.ts";
import type { Sheet } from "./readers/sheet.ts";
import { findLedgerHeader } from "./readers/sheetHeaders.ts";
import { countRows, readingNotes } from "./readingNotes.ts";

const source = "a photographed page of";

// No phrases: the question of `sheetReadingPrompt` begins with the same words.
export const ledgerReadingPrompt = `You read ${source} an Arabic customer account ledger (كشف حساب).
Answer with one JSON object and nothing else, in this shape:
{
  "customer": "name of the account, or empty",
  "currency": "USD" | "EGP" | "KWD" | "SAR" | "other" | "",
  "rows": [
    { "date": "as written", "description": "text of the line", "qty_in": number or null, "qty_out": number or null,
      "price": number or null, "debit": number or null, "credit": number or null, "balance": number or null }
  ],
  "notes": "what could not be read, or empty"
}
Rules:
- One entry for each line of the table, in the order of the page.
- Write Arabic-Indic digits as ordinary digits.
- "debit" is the column مدين, "credit" the column دائن.
- A number that cannot be read is null. Never guess or invent one.
- Compute nothing.
- Leave out the heading and any line with a grand total.`;

export const maxPromptRows = 400;

/** The same question about the cells of a sheet, of which the first 400 rows are sent. */
export const sheetReadingPrompt = (sheet: Sheet) =>
  `${ledgerReadingPrompt.replace(source, "the cells of a spreadsheet of")}

Spreadsheet rows (cells separated by |):
${rowsAsPromptText(sheet)}`;

/** Only the cells of the date column may be day numbers: elsewhere 45,000 is money. */
export function rowsAsPromptText({ rows, date1904 }: Pick<Sheet, "rows" | "date1904">): string {
  const dateColumn = findLedgerHeader(rows)?.columns.d;
  const cellText = (cell: string | undefined, column: number) =>
    (column === dateColumn ? cellDate(cell, { date1904 }) : (cell ?? ""))
      .replace(/[\t\r\n]+/g, " ")
      .trim();
  return rows
    .slice(0, maxPromptRows)
    .map((row) => Array.from(row, cellText).join(" | "))
    .join("\n");
}

/** What an answer of the AI says about an account. */
export interface AiLedger extends ReadTable {
  customer: string;
  /** A known currency, else "". */
  currency: string;
  notes: string;
}

type Fields = Partial<Record<string, unknown>>;

export const fieldsOf = (value: unknown): Fields =>
  typeof value === "object" && value !== null ? (value as Fields) : {};
export const answerText = (value: unknown) =>
  typeof value === "string" ? value.trim() : typeof value === "number" ? String(value) : "";
/** Whatever stands for a note: a list is joined, and anything else that is filled is a note as well. */
export function answerNotes(value: unknown): string {
  if (Array.isArray(value)) return value.map(answerNotes).filter(Boolean).join(" ");
  if (typeof value === "string") return value.trim();
  const isFilled = typeof value === "object" ? Object.keys(value ?? {}).length > 0 : value;
  return isFilled ? JSON.stringify(value) : "";
}
const answerAmount = (value: unknown) => cellAmount(answerText(value));

/** Whatever came back, as far as it is a ledger. */
export function readLedgerAnswer(answer: unknown): AiLedger {
  const { customer, currency, notes } = fieldsOf(answer);
  const code = answerText(currency).toUpperCase();
  const fit = fitBalances(linesOf(answer), "led");
  return {
    rows: fit.rows,
    opening: fit.opening,
    doubt: balanceDoubt(fit),
    titles: `حساب ${answerText(customer)}`,
    customer: answerText(customer),
    currency: Object.hasOwn(currencyNames, code) ? code : "",
    notes: [answerNotes(notes), ...readingNotes({ ...fit, undated: 0 })].filter(Boolean).join("\n"),
  };
}

function linesOf(answer: unknown): ImportRow[] {
  const { rows } = fieldsOf(answer);
  const lines = Array.isArray(rows) ? rows.map(fieldsOf) : [];
  const isTurned = isMonthFirst(lines.map(({ date }) => answerText(date)));
  return lines.map((line) => {
    const row: ImportRow = {
      d: cellDate(answerText(line.date), { isMonthFirst: isTurned }),
      t: answerText(line.description) || "حركة",
      qi: answerAmount(line.qty_in),
      qo: answerAmount(line.qty_out),
      p: answerAmount(line.price),
      db: answerAmount(line.debit),
      cr: answerAmount(line.credit),
    };
    if (typeof line.balance === "number" && Number.isFinite(line.balance)) row.bal = line.balance;
    return row;
  });
}

/** Longer than this nobody looks at a busy screen. */
export const photoTimeMs = 90_000;

/** Asks about a photographed page. Rejects with a code for `aiErrorMessage`, "empty" when it holds no lines. */
export async function readLedgerPhoto(
  photo: Blob,
  key: GeminiKey,
  signal: AbortSignal,
): Promise<AiLedger> {
  const { url, b64 } = await imageToJpegBase64(photo);
  URL.revokeObjectURL(url);
  signal.throwIfAborted();
  const ask = (end: AbortSignal) => callGemini(b64, key, ledgerReadingPrompt, end);
  return withLines(await withinTime(photoTimeMs, ask, signal));
}

export async function readLedgerSheet(
  sheet: Sheet,
  key: GeminiKey,
  signal: AbortSignal,
  timeMs = photoTimeMs,
): Promise<AiLedger> {
  const ask = (end: AbortSignal) => callGemini("", key, sheetReadingPrompt(sheet), end);
  return withLines(await withinTime(timeMs, ask, signal));
}

function withLines(answer: unknown): AiLedger {
  const ledger = readLedgerAnswer(answer);
  if (countRows(ledger) === 0) throw new Error("empty");
  return ledger;
}
