import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { baseCurrency, currencyNames, currencySymbols } from "../../core/values/currencies.ts";
import { round2 } from "../../core/values/numbers.ts";
import { netOf } from "../balanceCheck.ts";
import { type Fit, isBalance, isMovement } from "./balances.ts";
import { cellAmount } from "./cellAmount.ts";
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
  const isProven = table.fit?.isProven;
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
    return isOfGoods ? { text: "الأرقام دي كميات بضاعة، مش فلوس" } : undefined;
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

  function otherSide(table) {
    const isOfSupplier = titlesOf(table).some((cells) => /مورد/.test(textOf(cells)));
    return table.kind === "led" && table.fit?.isTurned && !isOfSupplier
      ? { text: "الرصيد بيزيد بالدائن: تمام لو مورد، ومعكوس لو كشف بنك" }
      : undefined;
  },
];

const lineChecks: Check[] = [
  ({ sheet }) => sheet.doubt,

  function tableBelow(table) {
    const titles = titlesOf(table).map(plainTitle);
    const headings = textOf(headingsOf(table));
    // On every page the same title stands above the headings.
    const title = table.lines.find(({ cells, row }, place) => {
      const next = table.lines[place + 1];
      return (
        !isMovement(row) &&
        next !== undefined &&
        textOf(next.cells) === headings &&
        textOf(cells) !== headings &&
        !titles.includes(plainTitle(cells))
      );
    });
    return title && { text: "فيه أكتر من جدول في الشيت:", of: textOf(title.cells) };
  },

  function lostAmount(table) {
    const { header, lines, fit } = table;
    const { d = -1, t = -1, bal } = header.columns;
    const amounts = amountColumns(header);
    const others = columnsNamed(headingsOf(table), / (?:رقم|كود|تاريخ|date) /);
    const lost = lines.find(({ row, cells }) => {
      if (isMovement(row)) return false;
      if (row === fit?.fault) return true;
      const figures = [...cells.keys()].filter(
        (column) => column !== bal && isFigure(cells[column]),
      );
      if (!isReadableDate(row.d)) return figures.length > 1;
      const isUnreadable = amounts.some((column) => /[\p{L}?؟]/u.test(cells[column] ?? ""));
      return (
        isUnreadable ||
        figures.some((column) => column > Math.max(d, t) && !others.includes(column))
      );
    });
    return lost && { text: "فيه مبلغ ما اتقراش في صف:", of: nameOf(lost) };
  },

  function unreadColumn(table) {
    const { kind, header, lines, fit } = table;
    const headings = headingsOf(table);
    const used = new Set(Object.values<number | undefined>(header.columns));
    // A heading that was merged over two columns stands in the first.
    const merged = amountColumns(header)
      .map((column) => column + 1)
      .filter((column) => headings[column] === "" && !used.has(column));
    const columns = [...amountFields.flatMap((field) => header.others[field] ?? []), ...merged];
    let owed = fit?.opening ? netOf(fit.opening, kind) : 0;
    for (const { row, cells, total } of lines) {
      if (total !== undefined || !isMovement(row)) continue;
      owed = kind === "stk" ? row.qi : round2(owed + netOf(row, kind));
      const unread = columns.find(
        (column) =>
          isFigure(cells[column]) && Math.abs(cellAmount(cells[column])) !== Math.abs(owed),
      );
      if (unread !== undefined)
        return { text: "فيه عمود أرقام ما اتقراش:", of: headings[unread] || headings[unread - 1] };
    }
    return undefined;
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
      const isLoose = hasDates && !isDated && (isOver || row.d || !row.t || isPart);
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
    const moved = [fit.opening ?? [], fit.rows]
      .flat()
      .reduce((sum, row) => sum + netOf(row, kind), 0);
    const before = titlesOf(table).find((cells) => {
      const figures = cells.map((cell) => cell.split(":").at(-1)).filter(isFigure);
      const isCounted = figures.some(
        (cell) => Math.abs(cellAmount(cell)) === Math.abs(round2(moved)),
      );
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
const plainTitle = (cells: readonly string[]) => textOf(cells).replace(/[\d٠-٩/]+/g, "");

/** A number, with its currency or alone: no date and no name. */
const isFigure = (cell = "") =>
  cellAmount(cell) !== 0 && !/[\p{L}/:]/u.test(cell.replace(/ج(?:نيه|\.م)?|egp/i, ""));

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
