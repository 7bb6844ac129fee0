/*
 * Lays out an account statement on pages 1754 wide and 1240 high, with quantities beside the
 * money. The column table becomes starts and middles once, on loading, and titles, cells and rules
 * all use them. Cells and figure styles are worked out for the whole model first; then rows,
 * totals, notes and signatures are drawn from top to bottom. They share `paper.y`, the baseline of
 * what comes next, and move it on as they draw. Page numbers come last, when the count of pages is
 * known.
 */
import { appDisplayName } from "../appInfo.ts";
import { currencyName } from "../values/currencies.ts";
import { type Measure, type TextStyle, gold, green } from "./drawings.ts";
import { cutText, wrapText } from "./fitText.ts";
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

/**
 * The widths must add up to `inner`, 1614: bands and row lines are drawn to that width, whatever
 * the columns take. Titles without a size of their own get 21.
 */
const widths: [ColumnKey, title: string, width: number, titleSize?: number][] = [
  ["n", "م", 50],
  ["d", "التاريخ", 160],
  ["t", "البيان", 470],
  ["db", "مدين", 150],
  ["cr", "دائن", 150],
  ["qi", "بضائع وارد", 110, 18],
  ["qo", "بضائع صادر", 110, 18],
  ["qb", "رصيد الكمية", 120, 18],
  ["p", "السعر", 94],
  ["bal", "الرصيد", 200],
];

const margin = 70;
const inner = 1614;
const farEdge = margin + inner;

/**
 * Each column begins where the one before it ends, so the order of `widths` is the order on paper,
 * from the right edge: 70, 120, 280, 750 and so on to 1484, whose 200 pixels end at 1684,
 * `farEdge`.
 */
let nextStart = margin;
const columns = widths.map(([key, title, width, titleSize = 21]) => {
  const start = nextStart;
  nextStart += width;
  return { key, title, titleSize, width, start, middle: start + width / 2, room: width - 14 };
});
const textColumn = columns.find(({ key }) => key === "t")!;
const amounts = columns.filter(({ key }) => key !== "t" && key !== "d");

/** A statement on its side, with room for the goods that came and went. */
export const layOutGoodsStatement: LayOutStatement = (model, surroundings) => {
  const { measure, companyNote } = surroundings;
  const cells = statementCells(model);
  const figures = statementFigures(cells, amounts, { size: 21, bold: true }, 22, measure);
  const paper = new Paper({
    measure,
    isEnglish: false,
    lastLine: 1140,
    // Sets `page.y` itself before the titles, since they hang on it: 348 below the full head, 144
    // below the short line of a later page.
    drawTop(page) {
      if (page.pages.length === 1) drawHead(page, model, surroundings);
      else {
        const text = `كشف حساب: ${model.name} (تابع)`;
        page.whole(text, { start: margin, y: 86 }, { size: 22, bold: true, colour: green }, inner);
        page.y = 144;
      }
      drawTitles(page);
    },
  });

  const drawCells = (row: Cells, y: number, style: TextStyle) => {
    for (const { key, middle, room } of columns) {
      const text = row[key] ?? "";
      const place = { start: middle, y, align: "center" } as const;
      const bold = style.bold || key === "bal";
      const figure = figures.columns.get(key)?.place({ text, style: { ...style, bold } });
      // Figures come with the place and style worked out for their column. The entry's text is
      // left to `drawRow`, because it can take several lines.
      if (figure) paper.text(figure.text, place, figure.style);
      else if (key === "d") paper.whole(text, place, style, room);
    }
  };
  const drawRow = (row: Cells, { bold = false, background = "" }) => {
    const lines = entryLines(row.t ?? "", measure);
    // One line gives 54, two 76, three 98. An entry without text has no lines but still gets the
    // height of one.
    const height = 32 + 22 * Math.max(1, lines.length);
    paper.ensure(height);
    // Read only after `ensure`, which can begin a new page and so change `paper.y`.
    const top = paper.y - 34;
    if (background) paper.box(margin, top, inner, height, background);
    // In a row of one line this is `paper.y` again: 54 / 2 + 7 makes up for the 34 above.
    const y = top + height / 2 + 7;
    lines.forEach((line, index) => {
      // Lines spread evenly around the middle, 28 apart: three stand at -28, 0 and +28, two at -14
      // and +14.
      const place = { start: textColumn.start + 18, y: y + (index - (lines.length - 1) / 2) * 28 };
      paper.whole(line, place, { size: 21, bold }, 442);
    });
    drawCells(row, y, { size: 21, bold });
    for (const { start } of columns) paper.box(start, top, 1, height, "#d9d7cc");
    paper.box(farEdge - 1, top, 1, height, "#d9d7cc");
    paper.box(margin, top + height - 1, inner, 1, "#bdbbb0");
    paper.y += height;
  };
  const drawLine = (text: string, style: TextStyle, height: number) => {
    paper.whole(text, { start: margin, y: paper.y }, style, inner);
    paper.y += height;
  };

  // An opening balance has no number in the striping, so the first entry stays white with or
  // without it.
  if (cells.opening) drawRow(cells.opening, { bold: true, background: "#e9f0eb" });
  cells.rows.forEach((row, index) => drawRow(row, { background: index % 2 ? "#f6f5ef" : "" }));

  // Who signs sees the totals on the same page.
  paper.ensure(companyNote ? 260 : 250);
  // From here to the signatures it takes 78 + 44 + 34 + 50 = 206 pixels, or 240 with the company's
  // note. A further line must also be added to the room ensured above.
  paper.box(margin, paper.y - 31, inner, 56, "#e1ece4");
  paper.box(margin, paper.y - 34, inner, 3, green);
  const y = paper.y + 4;
  // The balance is blanked here because it follows in large type below.
  drawCells({ ...cells.totals, bal: "" }, y, figures.totalStyle);
  const label = columns.find(({ key }) => key === "d")!;
  paper.text("الإجمالي", { start: label.middle, y, align: "center" }, { size: 23, bold: true });
  paper.y += 78;

  const balanceStyle = { size: 32, bold: true, colour: green };
  drawLine(`الرصيد النهائي: ${finalBalance(model)}`, balanceStyle, 44);
  drawLine(goodsNote(model), { size: 19, colour: "#666" }, 34);
  if (companyNote) drawLine(companyNote, { size: 19, colour: "#555" }, 34);
  const signY = Math.max(paper.y + 50, 1090);
  drawSignatures(paper, { pageWidth: 1754, lineWidth: 340, y: signY, size: 20 });
  drawPageNumbers(paper, 877, 1212, (page, pages) => `صفحة ${page} من ${pages}`);
  return { width: 1754, height: 1240, isEnglish: false, pages: paper.pages };
};

function goodsNote({ rows, gdir }: StatementModel): string {
  if (!rows.some(({ gv }) => gv))
    return "رصيد الكمية = وارد ناقص صادر، وده للعرض فقط ومش داخل في الرصيد بالفلوس.";
  return gdir === "r"
    ? "قيمة البضاعة (الكمية × السعر) محسوبة للسطور اللي ملهاش مبلغ: الصادر دائن والوارد مدين. رصيد الكمية = وارد ناقص صادر."
    : "قيمة البضاعة (الكمية × السعر) محسوبة للسطور اللي ملهاش مبلغ: الصادر للعميل مدين والوارد منه دائن. رصيد الكمية = وارد ناقص صادر.";
}

function drawHead(
  paper: Paper,
  model: StatementModel,
  { logo, companyLine, today, measure }: StatementSurroundings,
): void {
  if (logo) {
    const width = (110 * logo.width) / logo.height;
    paper.draw({ kind: "logo", start: margin, y: 70, width, height: 110 });
  }
  const start = logo ? 280 : margin;
  const end = { start: farEdge, align: "end" } as const;
  paper.text(appDisplayName, { start, y: 120 }, { size: 34, bold: true, colour: green });
  const lineStyle = { size: 19, colour: "#555" };
  drawCompanyLine(paper, companyLine, { start, y: 160 }, lineStyle, farEdge - start - 200);
  paper.text("كشف حساب", { ...end, y: 120 }, { size: 40, bold: true });
  paper.text(today, { ...end, y: 160 }, { size: 20, colour: "#666" });
  paper.box(margin, 208, inner, 4, gold);

  const balance = `حساب بال${currencyName(model.cur)} · الرصيد: ${finalBalance(model)}`;
  const balanceStyle = { size: 24, bold: true, colour: green };
  paper.text(balance, { ...end, y: 256 }, balanceStyle);
  // The balance keeps its size and the name gets what is left. A balance 500 wide leaves 1614 -
  // 500 - 40 = 1074.
  const nameRoom = inner - measure(balance, balanceStyle) - 40;
  paper.whole(model.name, { start: margin, y: 256 }, { size: 30, bold: true }, nameRoom);
  paper.whole(model.per, { start: margin, y: 292 }, { size: 20, colour: "#666" }, inner);
  paper.y = 348;
}

function drawTitles(paper: Paper): void {
  // The band ends 16 below `paper.y`, exactly where the first row's background begins after the
  // step of 50.
  paper.box(margin, paper.y - 34, inner, 50, green);
  for (const { title, titleSize, middle, width } of columns) {
    const place = { start: middle, y: paper.y + 2, align: "center" } as const;
    paper.whole(title, place, { size: titleSize, bold: true, colour: "#fff" }, width - 12);
  }
  paper.y += 50;
}

/** At most three lines; the third takes the rest as far as it goes. */
function entryLines(text: string, measure: Measure): string[] {
  const style = { size: 21 };
  const lines = wrapText(text, style, 434, measure);
  if (lines.length <= 3) return lines;
  // The third line is made from all that remains, so that the cut shows as "…" instead of lines
  // vanishing silently.
  const rest = `${lines.slice(2).join(" ")}`;
  return [...lines.slice(0, 2), cutText(rest, style, 434, measure)];
}
