/*
 * Lays out an upright statement as lists of drawings and paints nothing itself. The model becomes
 * cells, a set of columns is chosen, and `Paper` collects the drawings and opens pages, each of
 * which starts with the column titles. All parts share `paper.y`, the base line of the next text,
 * and move it down by what they used, so their order in the code is their order on the page.
 * Signatures follow the totals, and page numbers come last, when the number of pages is known.
 */
import { appDisplayName } from "../appInfo.ts";
import { currencyName } from "../values/currencies.ts";
import { type TextStyle, gold, green, hairline } from "./drawings.ts";
import { fittingSize, twoLines } from "./fitText.ts";
import { Paper } from "./paper.ts";
import {
  type Cells,
  type ColumnKey,
  finalBalance,
  statementCells,
  statementFigures,
} from "./statementCells.ts";
import type { StatementModel } from "./statementModel.ts";
import {
  type LayOutStatement,
  type StatementSurroundings,
  drawCompanyLine,
  drawPageNumbers,
  drawSignatures,
} from "./statementPages.ts";

interface Column {
  key: ColumnKey;
  title: string;
  /** Edge of the texts, middle of the figures. */
  start: number;
  /** Width that the neighbours leave. */
  room: number;
  titleSize?: number;
}

/**
 * For texts the room begins at `start`; for figures it lies half on each side. So `db` takes 642
 * to 798 and `cr` 812 to 968. Whoever moves a column has to keep these spans apart, within 70 to
 * 1170.
 */
const columnsWithoutPrices: Column[] = [
  { key: "n", title: "م", start: 70, room: 62 },
  { key: "d", title: "التاريخ", start: 140, room: 150 },
  { key: "t", title: "البيان", start: 300, room: 334 },
  { key: "db", title: "مدين", start: 720, room: 156 },
  { key: "cr", title: "دائن", start: 890, room: 156 },
  { key: "bal", title: "الرصيد", start: 1060, room: 156 },
];
const columnsWithPrices: Column[] = [
  { key: "n", title: "م", start: 70, room: 34 },
  { key: "d", title: "التاريخ", start: 108, room: 58, titleSize: 18 },
  { key: "t", title: "البيان", start: 178, room: 150 },
  { key: "qi", title: "كمية وارد", start: 400, room: 96, titleSize: 18 },
  { key: "qo", title: "كمية صادر", start: 504, room: 96, titleSize: 18 },
  { key: "qb", title: "رصيد كمية", start: 608, room: 88, titleSize: 18 },
  { key: "p", title: "السعر", start: 700, room: 88, titleSize: 20 },
  { key: "v", title: "القيمة", start: 804, room: 96, titleSize: 20 },
  { key: "db", title: "مدين", start: 910, room: 98 },
  { key: "cr", title: "دائن", start: 1014, room: 98 },
  { key: "bal", title: "الرصيد", start: 1118, room: 98 },
];
/**
 * These columns are aligned at their start and may have two lines; the others are centred and
 * placed by `statementFigures`.
 */
const textKeys = new Set<ColumnKey>(["n", "d", "t"]);

const margin = 70;
const inner = 1100;

/** An upright statement with a line for each entry. Entries with prices bring the columns of the goods. */
export const layOutPlainStatement: LayOutStatement = (model, surroundings) => {
  const { measure, companyNote } = surroundings;
  // A single row with a price above zero brings the wide set for the whole statement.
  const hasPrices = model.rows.some(({ p }) => p > 0);
  const columns = hasPrices ? columnsWithPrices : columnsWithoutPrices;
  const cells = statementCells(model);
  const style = { size: hasPrices ? 20 : 22 };
  const amounts = columns.filter(({ key }) => !textKeys.has(key));
  const textColumns = columns.filter(({ key }) => textKeys.has(key));
  // Worked out once from all cells, so the rows and the totals follow one decision for each
  // column.
  const figures = statementFigures(cells, amounts, { ...style, bold: true }, 24, measure);
  const paper = new Paper({
    measure,
    isEnglish: false,
    lastLine: 1424,
    // The constructor of `Paper` calls this before the constant `paper` has its value. It must
    // work on `page`; touching `paper` here would throw.
    drawTop(page) {
      if (page.pages.length === 1) drawHead(page, model, surroundings);
      else page.y = 80;
      drawTitles(page, columns);
    },
  });

  const drawAmounts = (row: Cells, y: number, rowStyle: TextStyle) => {
    for (const { key, start } of amounts) {
      // The balance is bold in every row, the other figures only where the row itself is.
      const bold = rowStyle.bold || key === "bal";
      const cell = figures.columns
        .get(key)
        ?.place({ text: row[key] ?? "", style: { ...rowStyle, bold } });
      if (cell) paper.text(cell.text, { start, y, align: "center" }, cell.style);
    }
  };
  const textLines = (key: ColumnKey, text: string, textStyle: TextStyle) => {
    // Without price columns a row has one line, so a long description is cut. With them it may
    // take two.
    if (!hasPrices) return [key === "t" ? firstCharacters(text, 34) : text];
    if (key === "t") return twoLines(text, textStyle, 150, measure);
    // A date with its year is wider than its column: the year goes below.
    const yearAt = text.lastIndexOf("/") + 1;
    // "22/12/2026" becomes "22/12/" and "2026". Up to five characters, such as "25/12", stay on
    // one line, and so does a text without a slash.
    return text.length > 5 && yearAt > 0 ? [text.slice(0, yearAt), text.slice(yearAt)] : [text];
  };
  const drawRow = (row: Cells, background = "") => {
    // Asks only whether the base line is still at 1424 or above. The row may reach below that,
    // into the space kept for the foot of the page.
    paper.ensure(0);
    const bold = background !== "";
    const texts = textColumns.map(({ key, start, room }) => {
      const textStyle = { size: hasPrices && key === "t" ? 19 : style.size, bold };
      return { start, room, textStyle, lines: textLines(key, row[key] ?? "", textStyle) };
    });
    // One text with two lines makes the whole row higher, 62 instead of 48, and its background and
    // hairline follow.
    const extra = texts.some(({ lines }) => lines.length > 1) ? 14 : 0;
    if (background) paper.box(margin, paper.y - 32, inner, 46 + extra, background);
    for (const { start, room, textStyle, lines } of texts)
      lines.forEach((text, index) => {
        // Two lines stand around the base line of the figures. There are places for two, so
        // `textLines` must not return more.
        const y = paper.y + (lines.length > 1 ? [-8, 14][index]! : 0);
        const size = fittingSize(text, textStyle, room, 11, measure);
        // The text goes without a width, so it is only made smaller here and not cut again.
        paper.text(text, { start, y }, { ...textStyle, size });
      });
    drawAmounts(row, paper.y, { ...style, bold });
    paper.box(margin, paper.y + 12 + extra, inner, 1, hairline);
    paper.y += 48 + extra;
  };
  const drawLine = (text: string, lineStyle: TextStyle, height: number) => {
    paper.text(text, { start: margin, y: paper.y }, lineStyle, inner);
    paper.y += height;
  };

  if (cells.opening) drawRow(cells.opening, "#f6f4ec");
  for (const row of cells.rows) drawRow(row);

  // Who signs sees the totals on the same page, and the captions stay above its number.
  paper.ensure((hasPrices ? 40 : 0) + (companyNote ? 40 : 0));
  paper.y += 8;
  paper.box(margin, paper.y - 30, inner, 3, green);
  const totalStyle = { size: 24, bold: true };
  // Both sets of columns have the key `t`, so the search cannot fail.
  const totalStart = columns.find(({ key }) => key === "t")!.start;
  paper.text("الإجمالي", { start: totalStart, y: paper.y + 12 }, totalStyle);
  const { db, cr, bal } = cells.totals;
  // Only these three are given. The other columns of figures find no text and stay blank.
  drawAmounts({ db, cr, bal } as Cells, paper.y + 12, figures.totalStyle);
  paper.y += 80;

  const balanceStyle = { size: 34, bold: true, colour: green };
  drawLine(`الرصيد النهائي: ${finalBalance(model)}`, balanceStyle, 60);
  if (hasPrices) drawLine(priceNote, { size: 20, colour: "#666" }, 40);
  if (companyNote) drawLine(companyNote, { size: 20, colour: "#555" }, 40);
  // The totals begin at 1424 at the latest, less the height of the notes, so `paper.y` is at most
  // 1424 + 8 + 80 + 60 = 1572 here. The signatures therefore stand between 1554 and 1652, above
  // the page number at 1724.
  const y = Math.max(paper.y + 80, 1554);
  drawSignatures(paper, { pageWidth: 1240, lineWidth: 380, y, size: 22 });
  drawPageNumbers(paper, 620, 1724, (page, pages) => `${page} / ${pages}`);
  return { width: 1240, height: 1754, isEnglish: false, pages: paper.pages };
};

const priceNote =
  "القيمة = الكمية × السعر، ورصيد الكمية = وارد ناقص صادر. للعرض فقط ومش داخلين في مدين ودائن والرصيد.";

function drawHead(
  paper: Paper,
  { name, cur, per }: StatementModel,
  { logo, companyLine, today }: StatementSurroundings,
): void {
  if (logo) {
    const width = (130 * logo.width) / logo.height;
    paper.draw({ kind: "logo", start: margin, y: 70, width, height: 130 });
  }
  // Beside a logo the texts begin at 320 and have 850 left; without one they have the full 1100.
  const start = logo ? 320 : margin;
  const room = margin + inner - start;
  paper.text(appDisplayName, { start, y: 130 }, { size: 36, bold: true, colour: green });
  drawCompanyLine(paper, companyLine, { start, y: 175 }, { size: 20, colour: "#555" }, room);
  paper.box(margin, 230, inner, 5, gold);
  const account = `${name} — حساب بال${currencyName(cur)}`;
  const period = `${per} — تاريخ الكشف: ${today}`;
  paper.text("كشف حساب", { start: margin, y: 290 }, { size: 42, bold: true });
  // The account may shrink but keeps every letter, while the period below may also be cut.
  paper.whole(account, { start: margin, y: 340 }, { size: 28, colour: "#333" }, inner);
  paper.text(period, { start: margin, y: 382 }, { size: 22, colour: "#666" }, inner);
  // The titles stand here on the first page and at 80 on later ones. Rows begin 52 lower, at 494
  // and 132.
  paper.y = 442;
}

function drawTitles(paper: Paper, columns: readonly Column[]): void {
  for (const { key, title, start, titleSize = 24 } of columns) {
    const align = textKeys.has(key) ? "start" : "center";
    const style = { size: titleSize, bold: true, colour: green };
    paper.text(title, { start, y: paper.y, align }, style);
  }
  paper.box(margin, paper.y + 12, inner, 3, green);
  paper.y += 52;
}

/**
 * Spreading splits by code points, so the cut does not halve a surrogate pair. The ellipsis comes
 * on top of the count: 40 characters cut at 34 give 35.
 */
function firstCharacters(text: string, count: number): string {
  const characters = [...text];
  return characters.length > count ? `${characters.slice(0, count).join("")}…` : text;
}
