import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { baseCurrency, currencyNames, currencySymbols } from "../../core/values/currencies.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { netOf } from "../balanceCheck.ts";
import { type Fit, isBalance, isMovement } from "./balances.ts";
import { cellAmount, plainCell } from "./cellAmount.ts";
import { isReadableDate } from "./cellDate.ts";
import { type Header, readHeading } from "./findHeader.ts";
import type { Sheet } from "./sheet.ts";
import {
  findStockHeader,
  isOfCount,
  isOfTraders,
  isOtherTable,
  ofAccounts,
  ofShortPrices,
  type StockField,
} from "./sheetHeaders.ts";
import type { Judgement } from "./totalRows.ts";

/** Why a reading isn't ticked for saving, and the heading, row or file that it speaks of. */
export interface Doubt {
  text: string;
  of?: string | undefined;
}

/** A filled row of the table, and what it was taken for. */
export interface Line extends Judgement {
  row: ImportRow;
  cells: readonly string[];
}

/** The account or cash book that a sheet was read as. */
interface Table {
  sheet: Pick<Sheet, "rows" | "doubt">;
  kind: ImportKind;
  header: Header<string>;
  lines: readonly Line[];
  fit: Fit;
}

type Check = (table: Table & { titles: string[][]; headings: string[] }) => Doubt | undefined;

/**
 * What headings and figures leave open. Where all lines lead to the last balance, that settles how each of them was read,
 * but not whether the table holds the money of one account.
 */
export function findDoubt(table: Table): Doubt | undefined {
  const { sheet, fit, header } = table;
  const isProven = fit.isProven && header.columns.d !== undefined;
  const parts = { ...table, ...partsAround(sheet.rows, header) };
  for (const check of isProven ? tableChecks : [...tableChecks, ...lineChecks]) {
    const doubt = check(parts);
    if (doubt) return doubt;
  }
  return undefined;
}

const partsAround = (rows: string[][], header: Header<string>) => ({
  titles: rows.slice(0, header.row),
  headings: rows[header.row] ?? [],
});
const textOf = (cells: readonly string[]) => cells.filter((cell) => cell.trim()).join(" ");

const tableChecks: Check[] = [
  function tableBeside({ sheet, header }) {
    const dates = sheet.rows
      .slice(0, header.row + 2)
      .map((cells) => cells.filter((cell) => readHeading(cell).content === "date"));
    const twice = dates.find((cells) => new Set(cells).size < cells.length);
    return twice && { text: "فيه أكتر من جدول في الشيت:", of: twice[0] };
  },

  function tableBelow({ headings, lines, fit }) {
    let owed = 0;
    const title = lines.find(({ cells, row }, place) => {
      const [above, next] = [owed, lines[place + 1]];
      owed = row.bal ?? owed;
      if (isMovement(row) || !next || textOf(cells) === textOf(headings)) return false;
      // What is still owed above it goes on below: it is one account.
      return textOf(next.cells) === textOf(headings)
        ? !(fit.isProven && above)
        : row.d !== "" && isMovement(next.row) && isOtherTable([cells]);
    });
    return title && { text: "فيه أكتر من جدول في الشيت:", of: textOf(title.cells) };
  },

  function goods({ kind, header, titles, headings }) {
    const { db, cr, i = -1 } = header.columns;
    const isOfGoods =
      kind === "cash"
        ? // Goods come in as money does.
          /وارد|داخل/.test(headings[i] ?? "") &&
          [...titles.flat(), ...headings].some((cell) => /صنف|كمي[ةه]/.test(cell))
        : db === undefined && cr === undefined;
    return isOfGoods ? { text: "دي كميات بضاعة. لو فلوس، استوردها من كشف الخزينة." } : undefined;
  },

  function severalOwners({ kind, headings, lines, fit }) {
    // Where all lines lead to one balance, other names are what its money went to.
    const owners = kind === "cash" ? ofShops : fit.isProven ? ofCustomers : ofOwners;
    const movements = lines.flatMap(({ row, cells }) => (isMovement(row) ? [cells] : []));
    return severalNames(headings, movements, owners);
  },

  function otherUnit({ header, titles, headings, lines }) {
    const columns = [...amountColumns(header), ...columnsNamed(headings, /عمله|currency/)];
    return unitDoubt([...titles.flat(), ...headings, ...cellsIn(lines, columns)]);
  },

  function pointedThousands({ header, lines }) {
    const sums = cellsIn(lines, amountColumns(header)).map(plainCell);
    const of = sums.find((sum) => /^\d{1,3}\.\d{3}$/.test(sum));
    return of && !sums.some((sum) => /\.\d\d?$/.test(sum))
      ? { text: "النقطة اتقرت كسر. لو ألوف، شيلها من الملف:", of }
      : undefined;
  },

  function otherSide({ kind, titles, fit }) {
    const isOfSupplier = /مورد|vendor|supplier/i.test(titles.flat().join(" "));
    return kind === "led" && fit.isTurned && !isOfSupplier
      ? { text: "الرصيد بيزيد بالدائن: تمام لو مورد، ومعكوس لو كشف بنك" }
      : undefined;
  },
];

const lineChecks: Check[] = [
  ({ sheet }) => sheet.doubt,

  function unreadColumn({ kind, header, headings, lines, fit }) {
    const amounts = amountColumns(header);
    const used = Object.values<number | undefined>(header.columns);
    const columns = [...headings.keys(), headings.length].filter((column) => {
      if (used.includes(column) || column < Math.min(...amounts)) return false;
      const { content, name } = readHeading(headings[column] ?? "");
      return headings[column]
        ? content === "other" && !ofPapersAndPieces.test(name)
        : // A heading that was merged over two columns stands in the first.
          amounts.includes(column - 1);
    });
    const firstWord = (column: number) => readHeading(headings[column] ?? "").name.split(" ")[1];
    const firstWords = amounts.map(firstWord);
    /** What came in by card beside what came in as cash. */
    const alike = columns.filter((column) => firstWords.includes(firstWord(column)));
    const firstLine = lines.find(({ row }) => isMovement(row));
    const counted = lines.filter(({ total }) => total === undefined);
    let owed = round2(closingOf(kind, fit) - sumBy(counted, ({ row }) => netOf(row, kind)));
    for (const { row, cells } of counted) {
      const moved = netOf(row, kind);
      owed = round2(owed + moved);
      const unread = columns.find((column) => {
        const sum = Math.abs(cellAmount(cells[column]));
        // A balance under another name stands beside the first line too, unlike a discount that settles the account.
        const isBalance = sum === Math.abs(owed) && isFigure(firstLine?.cells[column]);
        // A discount or a tax is smaller than its invoice, the number of a paper seldom is.
        const isPart = !moved || sum < Math.abs(moved) || alike.includes(column);
        return isFigure(cells[column]) && isPart && !isBalance && sum !== Math.abs(moved);
      });
      if (unread !== undefined) return unreadText(headings[unread] || headings[unread - 1]);
    }
    return undefined;
  },

  function lostAmount({ header, lines }) {
    const amounts = amountColumns(header);
    const lost = lines.find((line) => {
      const { row } = line;
      // Of "1O0" and "1/2" only the 1 was read.
      const unread = isMovement(row) ? /\p{Nd}(?:[OoIl]|\/\p{Nd})/u : /[\p{L}1-9١-٩?؟]/u;
      const isEntry = isMovement(row) || isReadableDate(row.d);
      return isEntry && cellsIn([line], amounts).some((cell) => unread.test(cell));
    });
    return lost && { text: "فيه مبلغ ما اتقراش في صف:", of: nameOf(lost) };
  },

  function wrongTotal({ lines }) {
    const wrong = lines.find(({ total, isSum }) => total !== undefined && !isSum);
    return wrong && { text: "الإجمالي ده مش مجموع اللي فوقه:", of: wrong.total };
  },

  function unclearLine({ kind, lines }) {
    let hasDates = false;
    /** A note or a total ended the lines of a day. */
    let isOver = false;
    /** An invoice, and the goods below that it came to. */
    let [whole, parts, count] = [0, 0, 0];
    for (const [place, line] of lines.entries()) {
      const { row, total, isSum } = line;
      const isDated = isReadableDate(row.d);
      const isLine = total === undefined && isMovement(row);
      const sum = netOf(row, kind);
      [whole, parts, count] = isDated ? [sum, 0, 0] : [whole, round2(parts + sum), count + 1];
      const next = lines[place + 1];
      const isPart = count > 1 && parts === whole && !(next && !isReadableDate(next.row.d));
      // A workbook drops the zero that a phone number begins with. A factory has such sums all day.
      const isPhone = /^-?\d{8,}(?<!00)$/.test(String(sum)) && Math.abs(sum / whole) > 10;
      const isLoose = hasDates && !isDated && (isOver || isPart || isPhone || noText.test(row.t));
      if (isLine && (isSum || isLoose))
        return { text: "مش واضح ده حركة ولا إجمالي:", of: nameOf(line) };
      hasDates ||= isDated && isLine;
      isOver = !isDated && (isOver || !isLine);
    }
    return undefined;
  },

  ({ fit }) => balanceDoubt(fit),

  function uncountedBalance({ kind, titles, fit }) {
    const moved = Math.abs(closingOf(kind, fit));
    const before = titles.find((cells) => {
      const figures = cells.map((cell) => cell.split(":").at(-1)).filter(isFigure);
      const isCounted = figures.some((cell) => Math.abs(cellAmount(cell)) === moved);
      return cells.some(isBalance) && figures.length > 0 && !isCounted;
    });
    return before && { text: "الرصيد ده ما اتحسبش:", of: textOf(before) };
  },
];

/** The text of a line that is none: nothing, the days that a debt is old, or a page. */
const noText = /^(?:\d+ ?- ?\d+|صفح[هة]|page)?$/i;

const closingOf = (kind: ImportKind, { opening, rows }: Fit) =>
  round2(sumBy(opening ? [opening, ...rows] : rows, (row) => netOf(row, kind)));

/** What a stock list leaves open; `items` are its rows. */
export function findStockDoubt(
  rows: string[][],
  header: Header<StockField>,
  items: readonly string[][],
): Doubt | undefined {
  const { titles, headings } = partsAround(rows, header);
  const { n = -1, q = -1, ...others } = header.columns;
  const quantity = headings[q] ?? "";
  const isSold = /مبيعات|مباع|مطلوب|طلبي|نواقص|فاتور|عرض سعر/;
  const texts = [...titles.flat(), ...headings];
  const says = (words: RegExp) => texts.some((cell) => words.test(cell));
  const of = texts.find((cell) => isSold.test(cell));
  // Programs and firms are named after sales as well.
  if (of && !says(/جرد|[أا]رصد[ةه]|رصيد/)) return { text: "ده مش جرد مخزن:", of };
  const isOfNames =
    /^ (?:اسم|بيان) $/.test(readHeading(headings[n] ?? "").name) && !says(/مخز[نو]|مخازن|[أا]صناف/);
  if (isOfNames && /رصيد/.test(quantity) && Object.keys(others).length === 0)
    return { text: "الملف فيه أسماء وأرصدة بس. لو دي حسابات عملاء مش أصناف، ما تحفظهاش." };
  /** Another column that is as good holds other figures. */
  const unreadBeside = (field: "q" | "sp", isLesser: (heading: string) => boolean) => {
    const { [field]: chosen = -1 } = header.columns;
    const others = headings.map((heading, column) =>
      column === chosen || isLesser(heading) ? "" : heading,
    );
    const other = findStockHeader([others])?.columns[field] ?? -1;
    const isUnread = items.some(
      (cells) => isFigure(cells[other]) && cellAmount(cells[other]) !== cellAmount(cells[chosen]),
    );
    return isUnread ? unreadText(headings[other]) : undefined;
  };
  // A wrong quantity costs more than a price that is missing.
  return (
    unreadBeside("q", isOfCount) ??
    severalNames(headings, items, ofShops) ??
    unreadBeside("sp", isOfTraders) ??
    priceDoubt(titles, headings, header, items)
  );
}

function priceDoubt(
  titles: readonly string[][],
  headings: readonly string[],
  { columns: { c, sp } }: Header<StockField>,
  items: readonly (readonly string[])[],
): Doubt | undefined {
  const [cost = "", price = ""] = [c, sp].map((column = -1) => headings[column]);
  const short = columnsNamed(headings, ofShortPrices).find(
    (column) => column !== c && column !== sp && items.some((cells) => isFigure(cells[column])),
  );
  if (short !== undefined) return unreadText(headings[short]);
  // The books hold sale prices in their own currency alone.
  if (otherCurrencyIn(price)) return unreadText(price);
  if (!(cost || price) || otherCurrencyIn(cost)) return undefined;
  // Bought by the box or the ton, sold by the piece or the kilo: no clearance leaves such a gap.
  const isOfMore = (row: readonly string[]) => {
    const sold = cellAmount(row[sp ?? -1]);
    return sold > 0 && cellAmount(row[c ?? -1]) > 2 * sold;
  };
  if (items.filter(isOfMore).length > items.length / 2)
    return { text: "المبالغ بعملة أو وحدة تانية:", of: cost };
  const cells = items.flatMap((row) => [row[c ?? -1] ?? "", row[sp ?? -1] ?? ""]);
  return unitDoubt([...titles.flat(), ...cells]);
}

const unreadText = (heading?: string) => ({ text: "فيه عمود أرقام ما اتقراش:", of: heading });

/** Whether the first column with such a heading holds different names. */
function severalNames(
  headings: readonly string[],
  lines: readonly (readonly string[])[],
  owners: RegExp,
): Doubt | undefined {
  const [column = -1] = columnsNamed(headings, owners);
  const names = lines.flatMap((cells) => cells[column]?.trim() || []);
  return new Set(names).size > 1
    ? { text: "فيه أكتر من اسم في عمود:", of: headings[column] }
    : undefined;
}

export const balanceDoubt = ({ faults: [wrong] }: Fit): Doubt | undefined =>
  wrong && { text: "الرصيد مش ماشي مع الحركات في صف:", of: textOf([wrong.d, wrong.t]) };

const nameOf = ({ row: { d, t }, cells }: Line) => textOf([d, t]) || textOf(cells);

/** Without its page and its date. */
export const plainTitle = (cells: readonly string[]) => textOf(cells).replace(/[\d٠-٩/]+/g, "");

/** A number, with its currency or alone: no date and no name. */
const isFigure = (cell = "") =>
  cellAmount(cell) !== 0 && !/[\p{L}/:%]/u.test(cell.replace(/ج(?:نيه|\.م)?|egp/i, ""));

const ofPapersAndPieces =
  /^ (?:كميه|عدد|وزن|قيد|مستند|سند|اذن|مرجع|شيك|فاتوره|صفحه|quantity|qty|invoice|ref|reference|voucher) /;
const ofCustomers = / (?:عميل|عملاء|زبون|customer|client) /;
const ofShops = /^ (?:اسم )?(?:فرع|مخزن) $/;
const ofOwners = new RegExp(`${ofAccounts.source}|${ofShops.source}`);

const columnsNamed = (headings: readonly string[], name: RegExp) =>
  [...headings.keys()].filter((column) => name.test(readHeading(headings[column]!).name));

const cellsIn = (lines: readonly Line[], columns: readonly number[]) =>
  lines.flatMap(({ cells }) => columns.map((column) => cells[column] ?? ""));

const amountFields = ["db", "cr", "i", "o"];
const amountColumns = ({ columns }: Header<string>) =>
  amountFields.flatMap((field) => columns[field] ?? []);

const otherCurrencies = () => Object.keys(currencyNames).filter((code) => code !== baseCurrency);

/** Whether a text names another currency than that of the books, or thousands. */
function unitDoubt(texts: readonly string[]): Doubt | undefined {
  const units = unitsNamed(otherCurrencies(), String.raw`|بال[أا]لف`);
  const of = texts.find((text) => units.test(text));
  return of === undefined ? undefined : { text: "المبالغ بعملة أو وحدة تانية:", of };
}

/** The currency that a heading or a file's name tells, where it isn't that of the books. */
export const otherCurrencyIn = (heading = ""): string | undefined =>
  otherCurrencies().find((code) => unitsNamed([code]).test(heading));

function unitsNamed(codes: readonly string[], further = ""): RegExp {
  const words = codes
    .flatMap((code) => [code, currencyNames[code]!, currencySymbols[code]!])
    .map((word) => word.replace(/[$.*+?()[\]{}|\\^]/g, String.raw`\$&`));
  return new RegExp(
    String.raw`(?<!\p{L})(?:(?:ب?ال)?(?:${words.join("|")})${further})(?!\p{L})`,
    "iu",
  );
}
