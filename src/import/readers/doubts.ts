import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { baseCurrency, currencyNames, currencySymbols } from "../../core/values/currencies.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { netOf } from "../balanceCheck.ts";
import { type Fit, isBalance, isMovement } from "./balances.ts";
import { cellAmount, plainCell } from "./cellAmount.ts";
import { isReadableDate } from "./cellDate.ts";
import { type Header, readHeading } from "./findHeader.ts";
import type { Sheet } from "./sheet.ts";
import { ofAccounts } from "./sheetHeaders.ts";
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

interface Table {
  sheet: Pick<Sheet, "rows" | "doubt">;
  kind: ImportKind;
  header: Header<string>;
  lines: readonly Line[];
  /** Nothing for a stock list, which has no balances. */
  fit?: Fit;
}

type Check = (table: Table) => Doubt | undefined;

/**
 * What headings and figures leave open. Where all lines lead to the last balance, that settles how each of them was read,
 * but not whether the table holds the money of one account.
 */
export function findDoubt(table: Table): Doubt | undefined {
  const { fit, header } = table;
  const isProven = fit?.isProven && header.columns.d !== undefined;
  for (const check of isProven ? tableChecks : [...tableChecks, ...lineChecks]) {
    const doubt = check(table);
    if (doubt) return doubt;
  }
  return undefined;
}

const titlesOf = ({ sheet, header }: Table) => sheet.rows.slice(0, header.row);
const headingsOf = ({ sheet, header }: Table) => sheet.rows[header.row] ?? [];
const textOf = (cells: readonly string[]) => cells.filter((cell) => cell.trim()).join(" ");

const tableChecks: Check[] = [
  function tableBeside({ sheet, header }) {
    const dates = sheet.rows
      .slice(0, header.row + 2)
      .map((cells) => cells.filter((cell) => readHeading(cell).content === "date"));
    const twice = dates.find((cells) => new Set(cells).size < cells.length);
    return twice && { text: "فيه أكتر من جدول في الشيت:", of: twice[0] };
  },

  function tableBelow({ sheet, header, lines, fit }) {
    const headings = textOf(sheet.rows[header.row] ?? []);
    const title = lines.find(({ cells, row }, place) => {
      const next = lines[place + 1];
      // What is still owed above it goes on below: it is one account.
      const goesOn = fit?.isProven && lines[place - 1]?.row.bal;
      const isTitle = !isMovement(row) && !goesOn && textOf(cells) !== headings;
      return isTitle && next && textOf(next.cells) === headings;
    });
    return title && { text: "فيه أكتر من جدول في الشيت:", of: textOf(title.cells) };
  },

  function goods(table) {
    const { kind, header } = table;
    const { db, cr, i } = header.columns;
    const headings = headingsOf(table);
    const isOfGoods =
      kind === "cash"
        ? // Goods come in as money does.
          /وارد|داخل/.test(headings[i ?? -1] ?? "") &&
          [...titlesOf(table).flat(), ...headings].some((cell) => /صنف|كمي[ةه]/.test(cell))
        : kind === "led" && db === undefined && cr === undefined;
    return isOfGoods ? { text: "دي كميات بضاعة. لو فلوس، استوردها من كشف الخزينة." } : undefined;
  },

  function noStock(table) {
    const quantity = headingsOf(table)[table.header.columns.q ?? -1] ?? "";
    const of = [...titlesOf(table).flat(), quantity].find((cell) =>
      /مبيعات|مباع|مطلوب|طلبي|نواقص|فاتور|عرض سعر/.test(cell),
    );
    return table.kind === "stk" && of ? { text: "ده مش جرد مخزن:", of } : undefined;
  },

  function severalNames(table) {
    const headings = headingsOf(table);
    const [column = -1] = columnsNamed(headings, table.kind === "led" ? ofOwners : ofShops);
    const heading = headings[column] ?? "";
    // Where all lines lead to one balance, the other names are what its money went to: no customers.
    if (table.fit?.isProven && !/عميل|عملاء|زبون|customer|client/i.test(heading)) return undefined;
    const names = table.lines
      .filter(({ row }) => isMovement(row))
      .flatMap(({ cells }) => cells[column]?.trim() || []);
    return new Set(names).size > 1 ? { text: "فيه أكتر من اسم في عمود:", of: heading } : undefined;
  },

  function otherUnit(table) {
    if (table.kind === "stk") return undefined;
    const headings = headingsOf(table);
    const units = otherUnits();
    const columns = [...amountColumns(table.header), ...columnsNamed(headings, /عمله|currency/)];
    const cells = table.lines.flatMap((line) => columns.map((column) => line.cells[column] ?? ""));
    const of = [...titlesOf(table).flat(), ...headings, ...cells].find((cell) => units.test(cell));
    return of === undefined ? undefined : { text: "المبالغ بعملة أو وحدة تانية:", of };
  },

  function pointedThousands({ kind, header, lines }) {
    const sums = lines.flatMap(({ cells }) =>
      amountColumns(header).map((column) => plainCell(cells[column] ?? "")),
    );
    const of = sums.find((sum) => /^\d{1,3}\.\d{3}$/.test(sum));
    return kind !== "stk" && of && !sums.some((sum) => /\.\d\d?$/.test(sum))
      ? { text: "النقطة اتقرت كسر. لو ألوف، شيلها من الملف:", of }
      : undefined;
  },

  function otherSide(table) {
    const isOfSupplier = titlesOf(table).some((cells) =>
      /مورد|vendor|supplier/i.test(textOf(cells)),
    );
    return table.kind === "led" && table.fit?.isTurned && !isOfSupplier
      ? { text: "الرصيد بيزيد بالدائن: تمام لو مورد، ومعكوس لو كشف بنك" }
      : undefined;
  },
];

const lineChecks: Check[] = [
  ({ sheet }) => sheet.doubt,

  function unreadColumn({ sheet, kind, header, lines, fit }) {
    const headings = [...(sheet.rows[header.row] ?? []), ""];
    const amounts = amountColumns(header);
    const used = Object.values<number | undefined>(header.columns);
    const mayHoldSums = (column: number) => {
      if (used.includes(column) || column < Math.min(...amounts)) return false;
      // A heading that was merged over two columns stands in the first.
      if (!headings[column]) return amounts.includes(column - 1);
      const { content, name } = readHeading(headings[column]);
      return content === "other" && !ofPapersAndPieces.test(name);
    };
    const columns =
      kind === "stk" ? [header.others.q ?? -1] : [...headings.keys()].filter(mayHoldSums);
    const firstLine = lines.find(({ row }) => isMovement(row));
    let owed = fit?.opening ? netOf(fit.opening, kind) : 0;
    for (const { row, cells, total } of lines) {
      if (total !== undefined) continue;
      const moved = Math.abs(netOf(row, kind));
      owed = round2(owed + netOf(row, kind));
      const unread = columns.find((column) => {
        const sum = Math.abs(cellAmount(cells[column]));
        // A balance under another name stands beside the first line too, unlike a discount that settles the account.
        const isBalance = sum === Math.abs(owed) && isFigure(firstLine?.cells[column]);
        // A discount or a tax is smaller than its invoice, the number of a paper seldom is.
        const isPart = kind === "stk" ? sum !== row.qi : !moved || sum < moved;
        return isFigure(cells[column]) && isPart && !isBalance;
      });
      if (unread !== undefined)
        return { text: "فيه عمود أرقام ما اتقراش:", of: headings[unread] || headings[unread - 1] };
    }
    return undefined;
  },

  function lostAmount({ header, lines }) {
    const amounts = amountColumns(header);
    const lost = lines.find(
      ({ row, cells }) =>
        !isMovement(row) &&
        isReadableDate(row.d) &&
        amounts.some((column) => /[\p{L}?؟]/u.test(cells[column] ?? "")),
    );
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
      [whole, parts, count] = isDated
        ? [netOf(row, kind), 0, 0]
        : [whole, round2(parts + netOf(row, kind)), count + 1];
      const next = lines[place + 1];
      const isPart = count > 1 && parts === whole && !(next && !isReadableDate(next.row.d));
      const isLoose = hasDates && !isDated && (isOver || !row.t || isPart);
      if (isLine && (isSum || isLoose))
        return { text: "مش واضح ده حركة ولا إجمالي:", of: nameOf(line) };
      hasDates ||= isDated && isLine;
      isOver = !isDated && (isOver || !isLine);
    }
    return undefined;
  },

  ({ fit }) => balanceDoubt(fit),

  function uncountedBalance(table) {
    const { kind, fit } = table;
    if (!fit) return undefined;
    const all = fit.opening ? [fit.opening, ...fit.rows] : fit.rows;
    const moved = Math.abs(round2(sumBy(all, (row) => netOf(row, kind))));
    const before = titlesOf(table).find((cells) => {
      const figures = cells.map((cell) => cell.split(":").at(-1)).filter(isFigure);
      const isCounted = figures.some((cell) => Math.abs(cellAmount(cell)) === moved);
      return cells.some(isBalance) && figures.length > 0 && !isCounted;
    });
    return before && { text: "الرصيد ده ما اتحسبش:", of: textOf(before) };
  },
];

export const balanceDoubt = (fit?: Fit): Doubt | undefined =>
  fit?.fault && {
    text: "الرصيد مش ماشي مع الحركات في صف:",
    of: textOf([fit.fault.d, fit.fault.t]),
  };

const nameOf = ({ row: { d, t }, cells }: Line) => textOf([d, t]) || textOf(cells);

/** Without its page and its date. */
export const plainTitle = (cells: readonly string[]) => textOf(cells).replace(/[\d٠-٩/]+/g, "");

/** A number, with its currency or alone: no date and no name. */
const isFigure = (cell = "") =>
  cellAmount(cell) !== 0 && !/[\p{L}/:%]/u.test(cell.replace(/ج(?:نيه|\.م)?|egp/i, ""));

const ofPapersAndPieces =
  /^ (?:كميه|عدد|وزن|قيد|مستند|سند|اذن|مرجع|شيك|فاتوره|صفحه|quantity|qty|invoice|ref|reference|voucher) /;
const ofShops = /^ (?:اسم )?(?:فرع|مخزن) $/;
const ofOwners = new RegExp(`${ofAccounts.source}|${ofShops.source}`);

const columnsNamed = (headings: readonly string[], name: RegExp) =>
  [...headings.keys()].filter((column) => name.test(readHeading(headings[column]!).name));

const amountFields = ["db", "cr", "i", "o", "q"];
const amountColumns = ({ columns }: Header<string>) =>
  amountFields.flatMap((field) => columns[field] ?? []);

/** Finds another currency than that of the books, and thousands. */
function otherUnits(): RegExp {
  const words = Object.keys(currencyNames)
    .filter((code) => code !== baseCurrency)
    .flatMap((code) => [code, currencyNames[code]!, currencySymbols[code]!])
    .map((word) => word.replace(/[$.*+?()[\]{}|\\^]/g, String.raw`\$&`));
  return new RegExp(
    String.raw`(?<!\p{L})(?:(?:ب?ال)?(?:${words.join("|")})|بال[أا]لف)(?!\p{L})`,
    "iu",
  );
}
