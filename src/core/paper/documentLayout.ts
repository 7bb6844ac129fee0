import { paperBrand } from "../appInfo.ts";
import { formatClockTime, formatDayDate } from "../values/dates.ts";
import { drawBlock, farEdge, inner, margin, paragraphHeight } from "./documentBlocks.ts";
import { type Measure, type PaperPages, gold, green, hairline } from "./drawings.ts";
import { wrapParts } from "./fitText.ts";
import { Paper } from "./paper.ts";
import type { PrintDocument } from "./printDocument.ts";
import { setApart } from "./readingOrder.ts";

/** What a document's pages show beside the document itself. */
export interface DocumentSurroundings {
  measure: Measure;
  /** Size of the logo's picture; absent when none is drawn. */
  logo: { width: number; height: number } | undefined;
  /** The business in one line, and its note at the end of every document. */
  companyLine: string;
  companyNote: string;
  /** The squares of a QR code; nothing when the text does not fit into one. */
  encodeQr: (text: string) => boolean[][] | undefined;
  /** Time at the foot, ms. */
  now: number;
}

export function layOutDocument(
  document: PrintDocument,
  surroundings: DocumentSurroundings,
): PaperPages {
  const isEnglish = document.lg === "en";
  const paper = new Paper({
    measure: surroundings.measure,
    isEnglish,
    lastLine: 1634,
    drawTop: (page) =>
      page.pages.length === 1
        ? drawFirstTop(page, document, surroundings)
        : drawNextTop(page, document),
  });
  const { blocks, sign } = document;
  const note = document.brand === undefined ? surroundings.companyNote : "";
  const signsHeight = note ? 300 : 200;
  const last = blocks.at(-1);
  const isSpare = last?.k === "text" && last.spare === true;
  for (const block of blocks) {
    // Who signs has the last sums before him.
    if (sign && block === last) paper.below = signsHeight;
    if (block !== last || !isSpare || paper.hasRoom(paragraphHeight(paper, last)))
      drawBlock(paper, block);
  }
  paper.below = 0;
  if (sign) {
    paper.ensure(signsHeight);
    drawSignatures(paper, sign);
  }
  const squares = document.qr && surroundings.encodeQr(document.qr);
  if (squares) drawCode(paper, squares, document.qrNote);
  else if (sign) paper.y += 40; // the note is no part of the captions
  if (note && (!isSpare || paper.hasRoom(60))) {
    paper.ensure(60);
    const style = { size: 20, colour: "#555" };
    paper.text(note, { start: margin, y: paper.y }, style, inner);
  }
  drawFooters(paper, surroundings.now);
  return { width: 1240, height: 1754, isEnglish, pages: paper.pages };
}

/** The business where reading starts, the document's title and lines at the other side. */
function drawFirstTop(
  paper: Paper,
  { lg, brand, title, meta }: PrintDocument,
  { measure, logo, companyLine }: DocumentSurroundings,
): void {
  paper.box(0, 0, 1240, 16, green);
  if (logo) {
    const scale = Math.min(130 / logo.height, 500 / logo.width);
    const [width, height] = [logo.width * scale, logo.height * scale];
    paper.draw({ kind: "logo", start: margin, y: 80, width, height });
  }
  const start = logo ? margin + 170 : margin;
  const name = brand ?? paperBrand(lg);
  const nameStyle = { size: 38, bold: true, colour: green };
  paper.text(name, { start, y: 135 }, nameStyle, 600);
  const line = brand === undefined ? companyLine : "";
  const lineWidth = logo ? 570 : 740;
  const isLong = measure(line, { size: 20 }) > lineWidth;
  const lineStyle = { size: isLong ? 18 : 20, colour: "#555" };
  // The tax number stands last: nothing of the line may be cut.
  const lines = wrapParts(line, lineStyle, lineWidth, measure);
  lines.forEach((text, index) => {
    let at = start;
    // In English each part is a text of its own: an Arabic name would turn the whole line around.
    for (const part of lg === "en" ? text.split(/( — )/).map(setApart) : [text]) {
      const place = { start: at, y: (isLong ? 176 : 180) + 26 * index };
      paper.text(part, place, lineStyle, lineWidth);
      at += measure(part, lineStyle);
    }
  });
  const below = 26 * Math.max(0, lines.length - 2);

  // The two sides share their lines: neither may run into the other.
  const gap = 30;
  const besideName = farEdge - start - gap - Math.min(600, measure(name, nameStyle));
  const besideLine =
    farEdge - start - gap - Math.max(0, ...lines.map((text) => measure(text, lineStyle)));
  const titleStyle = { size: 40, bold: true, colour: green };
  paper.text(title, { start: farEdge, y: 130, align: "end" }, titleStyle, besideName);
  const metaStyle = { size: 21, colour: "#555" };
  const shown = meta.slice(0, 3);
  // What is too long to stand beside the business has the page's width below.
  const isLongLine = (text: string) => measure(text, metaStyle) > besideLine;
  const beside = shown.filter((text) => !isLongLine(text));
  const under = shown.filter(isLongLine);
  beside.forEach((text, index) =>
    paper.text(text, { start: farEdge, y: 172 + 30 * index, align: "end" }, metaStyle),
  );
  under.forEach((text, index) => {
    const y = 232 + below + 30 * index;
    paper.text(text, { start: farEdge, y, align: "end" }, metaStyle, inner);
  });
  // A third line reaches down to where the rule stands otherwise.
  const third = shown.length > 2 ? 250 : 0;
  const rule = Math.max(240 + below, third, 220 + below + 30 * under.length);
  paper.box(margin, rule, inner, 5, gold);
  paper.y = Math.max(296, rule + 46);
}

function drawNextTop(paper: Paper, { lg, brand, title }: PrintDocument): void {
  paper.box(0, 0, 1240, 10, green);
  paper.text(title, { start: margin, y: 100 }, { size: 26, bold: true, colour: green }, 700);
  const style = { size: 22, colour: "#777" };
  paper.text(brand ?? paperBrand(lg), { start: farEdge, y: 100, align: "end" }, style, 370);
  paper.box(margin, 116, inner, 2, hairline);
  paper.y = 170;
}

function drawSignatures(paper: Paper, captions: readonly [string, string]): void {
  paper.y += 60;
  captions.forEach((caption, index) => {
    const start = margin + index * 720;
    paper.box(start, paper.y + 70, 380, 2, "#333");
    const place = { start: start + 190, y: paper.y + 108, align: "center" } as const;
    paper.text(caption, place, { size: 22, colour: "#666" }, 380);
  });
  paper.y += 140;
}

/** Stands at the right margin in both languages, with its note beside it. */
function drawCode(paper: Paper, squares: boolean[][], note = ""): void {
  const module = Math.floor(190 / squares.length);
  const size = squares.length * module;
  paper.ensure(size + 90);
  const { isEnglish } = paper.options;
  const start = isEnglish ? farEdge - size : margin;
  paper.box(start - 10, paper.y - 10, size + 20, size + 20, "#fff");
  paper.draw({ kind: "code", start, y: paper.y, module, squares });
  const y = paper.y + size / 2;
  const place = isEnglish
    ? ({ start: start - 24, y, align: "end" } as const)
    : { start: start + size + 24, y };
  paper.text(note, place, { size: 20, colour: "#666" }, inner - size - 24);
  paper.y += size + 30;
}

/** Drawn last, because every page names the number of pages. */
function drawFooters({ pages, options: { isEnglish } }: Paper, now: number): void {
  const style = { kind: "text", y: 1716, size: 19, colour: "#888" } as const;
  const time = `${formatDayDate(now)} ${formatClockTime(now)}`;
  const [page, of] = isEnglish ? ["Page", "of"] : ["صفحة", "من"];
  pages.forEach((drawings, index) => {
    const number = `${page} ${index + 1} ${of} ${pages.length}`;
    drawings.push(
      { kind: "box", start: margin, y: 1676, width: inner, height: 2, fill: hairline, outline: "" },
      { ...style, text: number, start: 620, align: "center" },
      { ...style, text: paperBrand(isEnglish ? "en" : "ar"), start: margin, align: "start" },
      { ...style, text: time, start: farEdge, align: "end" },
    );
  });
}
