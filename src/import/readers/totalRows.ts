import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { round2 } from "../../core/values/numbers.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import { isNear } from "../balanceCheck.ts";
import { isBalance, isMovement } from "./balances.ts";
import { plainCell } from "./cellAmount.ts";
import { isReadableDate } from "./cellDate.ts";

export const isSumLine = (text: string) =>
  /(?<!\p{L})(?:ال)?(?:اجمالي|اجماليات|مجموع)(?!\p{L})/u.test(normalizeArabicKey(plainCell(text)));

/** Sums and balances between the lines, which have no date. */
export const isTotalLine = (text: string) =>
  isSumLine(text) ||
  /^رصيد(?!\p{L})|(?<!\p{L})الرصيد(?!\p{L})/u.test(normalizeArabicKey(plainCell(text)));

/** "Page 1 of 3", with whatever else stands at the edge of a page. An invoice may have two pages, a book 80. */
export const isPageNumber = (cells: readonly string[]) =>
  /^[^\p{L}\n]*(?:صفح[هة]|page)[\s:]*\p{Nd}+\s*(?:من|of|\/)\s*\p{Nd}/imu.test(cells.join("\n"));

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

const isOnBothSides = ({ qi, qo, db, cr }: ImportRow) => Boolean((db && cr) || (qi && qo));

/** What a row with amounts is. */
export interface Judgement {
  /** How a total is called, its figures where it has no name; nothing for a line. */
  total?: string | undefined;
  /** Its figures are what the lines above come to. */
  isSum?: boolean;
}

/** Adds up the lines of a table, and tells which of its rows only repeat their sums. */
export function newTotals(namesItems = false) {
  const blank = () => ({ qi: 0, qo: 0, db: 0, cr: 0, lines: 0 });
  /** With what stood before the first line, and since the last total: totals say either. */
  const sums = { whole: blank(), page: blank() };
  let isBalanced = true;

  const addTo = (sum: ReturnType<typeof blank>, row: ImportRow) => {
    for (const field of fields) sum[field] += row[field];
    sum.lines++;
  };
  /** A total may leave a side out. A line has to repeat both: a round payment soon equals all those before it. */
  const addsUp = (row: ImportRow, { lines = 2, isLine = false } = {}) =>
    Object.values(sums).some(
      (sum) =>
        sum.lines >= lines &&
        fields.every((field) => (!isLine && !row[field]) || isNear(row[field], sum[field])),
    );
  /** Whether it says what the lines leave: on the other side a line pays that, only a total may stand there. */
  function isRest({ qi, qo, db, cr }: ImportRow, isNamed = false): boolean {
    const { whole } = sums;
    const [own, rest] = db || cr ? [db - cr, whole.db - whole.cr] : [qi - qo, whole.qi - whole.qo];
    return round2(own - rest) === 0 || (isNamed && round2(own + rest) === 0);
  }

  function nameOf(row: ImportRow, cells: readonly string[]): string | undefined {
    const { d, t, p, bal } = row;
    if (isReadableDate(d)) return undefined;
    if (isTotalLine(t)) return t;
    // "Total" is an oil as well: an item has a price, or stands in the column of items.
    const isItem = namesItems || p !== 0;
    const named = cells.find((cell) => !(isItem && cell.trim() === t) && beginsWithTotal(cell));
    if (named) return named.trim();
    const isNameless = !t && !/\p{L}/u.test(d);
    const isSum = addsUp(row);
    const isNamed = cells.some(beginsWithRest);
    const mayBeRest = isNamed || (isBalanced && sums.whole.lines > 0 && bal === undefined);
    const isTotal = isSum && (isNameless || isOnBothSides(row));
    return isTotal || (mayBeRest && (isSum || isRest(row, isNamed)))
      ? t || cells.filter((cell) => cell.trim()).join(" ")
      : undefined;
  }

  return {
    /** What stood before the first line. */
    begin(row: ImportRow, kind: ImportKind) {
      const { bal = 0 } = row;
      isBalanced &&= row.bal !== undefined;
      addTo(sums.whole, isMovement(row) ? row : { ...row, [kind === "cash" ? "qi" : "db"]: bal });
    },
    /** A line is added up; after a total the next one may begin anew. */
    judge(row: ImportRow, cells: readonly string[]): Judgement {
      const total = nameOf(row, cells);
      if (total !== undefined) {
        const isSum = addsUp(row, { lines: 1 }) || isRest(row, true);
        sums.page = blank();
        return { total, isSum };
      }
      const isSum =
        (addsUp(row, { isLine: true }) ||
          (sums.whole.lines > 1 && isRest(row, isBalance(row.t)))) &&
        (!isReadableDate(row.d) || isTotalLine(row.t) || isOnBothSides(row));
      isBalanced &&= row.bal !== undefined;
      for (const sum of Object.values(sums)) addTo(sum, row);
      return { isSum };
    },
  };
}
