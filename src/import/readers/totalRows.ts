import type { ImportRow } from "../../core/records/imports.ts";
import { round2 } from "../../core/values/numbers.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import { plainCell } from "./cellAmount.ts";
import { isReadableDate } from "./cellDate.ts";

/** Sums and balances between the lines, which have no date. */
export function isTotalLine(text: string): boolean {
  const key = normalizeArabicKey(plainCell(text));
  return (
    /(?<!\p{L})(?:ال)?(?:اجمالي|اجماليات|مجموع)(?!\p{L})/u.test(key) ||
    /^رصيد(?!\p{L})|(?<!\p{L})الرصيد(?!\p{L})/u.test(key)
  );
}

/** Words that goods and notes hold too: they count only where a cell begins with them. */
const beginsWithTotal = (text: string) =>
  /^[^\p{L}\d]*(?:(?:ال)?(?:اجمالي|اجماليات|مجموع|رصيد|جمله|صافي|مطلوب)|(?:grand |sub ?-?)?totals?|(?:closing )?balance)(?!\p{L})/u.test(
    normalizeArabicKey(plainCell(text)),
  );

/** What is carried over or still owed: such a cell begins a line too, and its figures decide. */
const beginsWithRest = (text: string) =>
  /^[^\p{L}\d]*(?:ما (?:قبله|بعده|سبق)|(?:ال)?(?:باقي|متبقي|مستحق|مرحل|منقول)|(?:amount )?due|net|(?:carried|brought) forward)(?!\p{L})/u.test(
    normalizeArabicKey(plainCell(text)),
  );

const fields = ["qi", "qo", "db", "cr"] as const;
type Sums = Pick<ImportRow, (typeof fields)[number]>;

/** Adds up the lines of a table, and tells which of its rows only repeat their sums. */
export function newTotals(namesItems = false) {
  const blank = () => ({ qi: 0, qo: 0, db: 0, cr: 0, lines: 0 });
  const whole = blank();
  let page = blank();
  let before = 0;
  const addsUp = (row: Sums) =>
    [whole, page].some(
      (sums) =>
        sums.lines > 1 &&
        fields.every((field) => !row[field] || row[field] === round2(sums[field])),
    );

  /** Whether it says what the lines leave, on either side. */
  const isRest = ({ qi, qo, db, cr }: Sums) =>
    db || cr
      ? Math.abs(db - cr) === Math.abs(round2(before + whole.db - whole.cr))
      : Math.abs(qi - qo) === Math.abs(round2(before + whole.qi - whole.qo));

  /** What a total is called, or its figures where it has no name; nothing for a line. */
  function nameOf(row: Sums & Pick<ImportRow, "d" | "t" | "p">, cells: readonly string[]) {
    const { d, t, p } = row;
    if (isReadableDate(d)) return undefined;
    if (isTotalLine(t)) return t;
    // "Total" is an oil as well: an item has a price, or stands in the column of items.
    if (!namesItems && !p && beginsWithTotal(t)) return t;
    const other = cells.find((cell) => cell.trim() !== t && beginsWithTotal(cell));
    if (other) return other.trim();
    const rest = cells.find(beginsWithRest);
    if (rest !== undefined && (addsUp(row) || isRest(row))) return rest.trim();
    const isNameless = !t && !/\p{L}/u.test(d);
    if ((isNameless || beginsWithTotal(t)) && addsUp(row))
      return t || cells.filter((cell) => cell.trim()).join(" ");
    return undefined;
  }

  return {
    /** The first line may state only a balance. */
    add(row: Sums, balance = 0) {
      before += balance;
      for (const sums of [whole, page]) {
        for (const field of fields) sums[field] += row[field];
        sums.lines++;
      }
    },
    /** The name of a row that is a total. The next one may begin anew after it. */
    find(row: Parameters<typeof nameOf>[0], cells: readonly string[]): string | undefined {
      const name = nameOf(row, cells);
      if (name !== undefined) page = blank();
      return name;
    },
  };
}
