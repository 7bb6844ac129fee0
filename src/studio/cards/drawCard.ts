/*
 * Draws a product card in one of its layouts, either on a canvas of its own or into a box on a
 * canvas that already exists. A card is as high as its text needs, so the layout first runs on a
 * scrap canvas just to learn its height, and then runs again to draw. Each layout function
 * therefore both draws and answers the height it used, which keeps measuring and drawing in step.
 * Fonts must be loaded before either run, since line breaks, and with them the height, depend on
 * letter widths.
 */
import { loadFonts, pageFont } from "../../core/paper/loadFonts.ts";
import { inReadingOrder, setApart } from "../../core/paper/readingOrder.ts";
import { type Box, roundedRectPath, textDirection, wrapCanvasText } from "../drawing/canvasText.ts";
import {
  cardCaption,
  type CardData,
  type CardLine,
  productCardFields,
  productCardLines,
  productCardPalettes,
  productCardTitle,
} from "./productFields.ts";

// All lengths are in thousandths of the card's width: it looks the same at every size.
const unitsWide = 1000;
/**
 * Frames, bands and panels start this far in, and the same space is added below when a layout
 * answers its height.
 */
const margin = 20;
const inner = unitsWide - 2 * margin;
const middle = unitsWide / 2;
const lowest = 200;
const rule = "#c9d3e0";
const ink = "#222";

/**
 * The context, colours and font family for one run of the layout, made anew for the scrap canvas
 * and for the real one.
 */
interface Pen {
  context: CanvasRenderingContext2D;
  main: string;
  accent: string;
  tint: string;
  family: string;
}

/**
 * Without isCentred the text ends at x, which suits lines starting from the right. Without longest
 * it is never made smaller.
 */
interface Letters {
  size: number;
  isBold?: boolean;
  colour: string;
  isCentred?: boolean;
  /** One line is set smaller until it is no longer. */
  longest?: number;
}

/** The card on a canvas of this width in pixels, as high as it needs to be. */
export async function renderProductCard(card: CardData, width: number): Promise<HTMLCanvasElement> {
  const family = pageFont();
  // Comes before cardHeight: with a substitute font the lines could break elsewhere and the canvas
  // would get the wrong height.
  await loadFonts([`400 40px ${family}`, `700 40px ${family}`]);
  const canvas = document.createElement("canvas");
  const scale = width / unitsWide;
  canvas.width = width;
  // Lengths in units become pixels here. At a width of 700 the scale is 0.7, so a card at the
  // minimum of 200 units is 140 pixels high.
  canvas.height = Math.round(Math.max(lowest, cardHeight(card, family)) * scale);
  const context = canvas.getContext("2d");
  if (!context) throw new Error("no canvas");
  // Follows the sizing of the canvas, because setting width or height resets the transformation.
  context.scale(scale, scale);
  draw(context, card, family);
  return canvas;
}

/** Draws the card as large as the box allows, in its own proportions and in the middle. */
export function drawProductCard(
  context: CanvasRenderingContext2D,
  card: CardData,
  { x, y, w, h }: Box,
  family: string,
): void {
  const height = Math.max(lowest, cardHeight(card, family));
  // The smaller ratio keeps the whole card inside. A card 1000 high in a 500 by 300 box gets a
  // scale of 0.3, so it is 300 wide and moved 100 in from the side.
  const scale = Math.min(w / unitsWide, h / height);
  // Changes the context's transformation and does not put it back; a caller that goes on drawing
  // has to save and restore around this.
  context.translate(x + (w - unitsWide * scale) / 2, y + (h - height * scale) / 2);
  context.scale(scale, scale);
  draw(context, card, family);
}

/** The layout is drawn where nobody sees it, to learn how far down it goes. */
function cardHeight(card: CardData, family: string): number {
  const context = document.createElement("canvas").getContext("2d");
  // Without a context the answer is 0, and the callers' minimum height takes over.
  return context ? layOut(context, card, family) : 0;
}

/**
 * The white ground comes first, as it would cover the layout otherwise. It is as high as the card
 * measures, so no part of the text lies outside it.
 */
function draw(context: CanvasRenderingContext2D, card: CardData, family: string): void {
  context.fillStyle = "#fff";
  context.fillRect(0, 0, unitsWide, Math.max(lowest, cardHeight(card, family)));
  layOut(context, card, family);
}

/**
 * Answers how far down the layout reaches, bottom margin included. A palette number without an
 * entry falls back to the first palette, and a layout that is neither tbl nor ctr is drawn in
 * cells.
 */
function layOut(context: CanvasRenderingContext2D, card: CardData, family: string): number {
  const { main, accent, tint } = productCardPalettes[card.pal] ?? productCardPalettes[0];
  const pen = { context, main, accent, tint, family };
  const lines = productCardLines(card);
  const title = productCardTitle(card);
  if (card.v === "tbl") return drawTable(pen, title, lines);
  if (card.v === "ctr") return drawCentred(pen, title, lines);
  return drawCells(pen, title, lines, card);
}

function fill({ context }: Pen, colour: string, x: number, y: number, w: number, h: number): void {
  context.fillStyle = colour;
  context.fillRect(x, y, w, h);
}

function pill(pen: Pen, colour: string, x: number, y: number, w: number, h: number, r: number) {
  pen.context.fillStyle = colour;
  roundedRectPath(pen.context, x, y, w, h, r);
  pen.context.fill();
}

/**
 * The stroke is centred on the path, so half its thickness falls outside the margin line. It is
 * called last, over the edges of the fills.
 */
function outline({ context, main }: Pen, height: number, radius: number, line: number): void {
  context.strokeStyle = main;
  context.lineWidth = line;
  roundedRectPath(context, margin, margin, inner, height, radius);
  context.stroke();
}

function setFont({ context, family }: Pen, { size, isBold }: Letters): void {
  context.font = `${isBold ? 700 : 400} ${size}px ${family}`;
}

/** The lines of a text that is at most so wide. A word may be wider by itself: writing sets it smaller. */
function wrapped(pen: Pen, text: string, letters: Letters & { longest: number }): string[] {
  // Font and direction are set before wrapping, which measures with whatever the context holds.
  setFont(pen, letters);
  pen.context.direction = textDirection(text);
  return wrapCanvasText(pen.context, text, letters.longest);
}

function write(pen: Pen, text: string, x: number, y: number, letters: Letters): void {
  const { context } = pen;
  const { colour, isCentred, longest } = letters;
  const { ordered, direction } = inReadingOrder(text, false);
  context.direction = direction;
  let { size } = letters;
  setFont(pen, letters);
  // Shrinks by five percent at a time, 34 to 32.3 and so on, until the text fits or the size is no
  // longer above 10. This is what keeps a long word that cannot be wrapped inside its space.
  while (longest && size > 10 && context.measureText(ordered).width > longest)
    setFont(pen, { ...letters, size: (size *= 0.95) });
  context.fillStyle = colour;
  context.textAlign = isCentred ? "center" : "right";
  context.fillText(ordered, x, y);
}

function drawTable(pen: Pen, title: string, lines: readonly CardLine[]): number {
  const { main, accent, tint } = pen;
  fill(pen, main, margin, margin, inner, 110);
  fill(pen, accent, margin, margin + 110, inner, 6);
  const heading = { size: 48, isBold: true, colour: "#fff", isCentred: true, longest: inner - 40 };
  write(pen, title, middle, margin + 72, heading);
  // Captions take 364.8 of the 960 on the right, so the border with the values lies at x = 615.2.
  const captions = 0.38 * inner;
  const edge = margin + inner - captions;
  let y = margin + 116;
  for (const [index, [caption, value]] of lines.entries()) {
    const small = { size: 34, isBold: true, colour: main, longest: captions - 40 };
    const large = { size: 36, colour: ink, longest: inner - captions - 50 };
    const captionLines = wrapped(pen, caption, small);
    const valueLines = wrapped(pen, value, large);
    // An empty value still counts as one line. Two value lines need 2 * 46 + 34 = 126 against 76
    // for a one-line caption, and the higher of the two sets the row.
    const high = Math.max(valueLines.length, 1) * 46 + 34;
    const row = Math.max(high, captionLines.length * 42 + 34);
    // Both backgrounds are filled before the text of the row, or they would hide it.
    fill(pen, tint, edge, y, captions, row);
    fill(pen, index % 2 ? "#fbfbfd" : "#fff", margin, y, inner - captions, row);
    captionLines.forEach((line, i) =>
      write(pen, line, margin + inner - 24, y + 52 + 42 * i, small),
    );
    valueLines.forEach((line, i) => write(pen, line, edge - 26, y + 52 + 46 * i, large));
    fill(pen, rule, margin, y + row - 2, inner, 2);
    y += row;
  }
  // Drawn after the rows because its length is known only now, and because their fills would cover
  // it.
  fill(pen, rule, edge, margin + 116, 3, y - margin - 116);
  outline(pen, y - margin, 14, 5);
  return y + margin;
}

function drawCentred(pen: Pen, title: string, lines: readonly CardLine[]): number {
  const { context, main, accent } = pen;
  const centred = { isBold: true, isCentred: true, longest: inner - 60 };
  write(pen, title, middle, 120, { ...centred, size: 52, colour: main });
  fill(pen, accent, middle - 90, 150, 180, 6);
  let y = 210;
  // A value of one line moves y by 50 + 56 + 12 + 44 = 162, so the second caption stands at 372
  // after the first at 210.
  for (const [caption, value] of lines) {
    write(pen, caption, middle, y, { ...centred, size: 28, colour: accent });
    y += 50;
    const large = { ...centred, size: 42, colour: main, longest: inner - 120 };
    for (const line of wrapped(pen, value, large)) {
      write(pen, line, middle, y, large);
      y += 56;
    }
    y += 12;
    fill(pen, "#e5e5e5", middle - 200, y, 400, 2);
    y += 44;
  }
  const height = y + 10;
  // The two frames wait until the text has settled the height.
  for (const [inset, colour, line] of [
    [margin, main, 6],
    [margin + 12, accent, 2],
  ] as const) {
    context.strokeStyle = colour;
    context.lineWidth = line;
    context.strokeRect(inset, inset, unitsWide - 2 * inset, Math.max(0, height - 2 * inset));
  }
  return height;
}

/** A strip under a band, or a wide label beside a panel: both show product and weight large and the rest in cells. */
function drawCells(
  pen: Pen,
  title: string,
  lines: readonly CardLine[],
  { v, lg }: Pick<CardData, "v" | "lg">,
): number {
  const isWide = v === "wide";
  // The lines carry captions rather than field names, so the caption is built again in the card's
  // language and compared. The answer is undefined when no line has it, and the field asked for
  // must exist in productCardFields.
  const lineOf = (wanted: string) => {
    const [, arabic, english] = productCardFields.find(([field]) => field === wanted)!;
    const caption = cardCaption(arabic, english, lg);
    return lines.find(([text]) => text === caption);
  };
  const [product, weight] = [lineOf("item"), lineOf("weight")];
  // Product and weight are shown large elsewhere, so they are taken out of the cells.
  const cells = lines.filter((line) => line !== product && line !== weight);
  const area = isWide ? 0.66 * inner : inner;
  // The grid is drawn first, since the band's frame and the panel need to know where it ends. For
  // a strip it starts at 170, below the band that ends at 156.
  const end = drawGrid(pen, cells, area, isWide ? { top: 20, size: 24 } : { top: 150, size: 30 });
  return isWide
    ? drawPanel(pen, title, product?.[1], weight?.[1], area, end)
    : drawBand(pen, product?.[1] ?? title, weight?.[1], end);
}

function drawGrid(
  pen: Pen,
  cells: readonly CardLine[],
  area: number,
  { top, size }: { top: number; size: number },
): number {
  const gap = 30;
  // Over the full width each cell is (960 - 30) / 2 = 465 wide, and its text may take 445.
  const wide = (area - gap) / 2;
  const letters = { size, colour: ink, longest: wide - 20 };
  let y = margin + top;
  for (let i = 0; i < cells.length; i += 2) {
    const texts = cells
      .slice(i, i + 2)
      .map(([caption, value]) => wrapped(pen, `${caption}: ${setApart(value)}`, letters));
    // The longer text of a pair sets the height for both. Two lines at size 30 give 2 * 40 + 22 =
    // 102, of which 8 is the gap below.
    const pitch = Math.max(...texts.map((text) => text.length * (size + 10) + 22));
    for (const [place, text] of texts.entries()) {
      // The first cell of a pair stands on the right; with an odd number the last one has nothing
      // to its left.
      const right = margin + area - place * (wide + gap);
      fill(pen, pen.tint, right - wide, y, wide, pitch - 8);
      fill(pen, pen.accent, right - 5, y, 5, pitch - 8);
      for (const [at, line] of text.entries())
        write(pen, line, right - 12, y + 36 + at * (size + 10), letters);
    }
    y += pitch;
  }
  return y;
}

function drawBand(pen: Pen, heading: string, weight: string | undefined, end: number): number {
  const { context, main, accent } = pen;
  fill(pen, main, margin, margin, inner, 130);
  fill(pen, accent, margin, margin + 130, inner, 6);
  let taken = 0;
  // The weight is placed first, because the name gets only the width that remains.
  if (weight) {
    const letters = { size: 42, isBold: true, colour: "#fff", isCentred: true };
    setFont(pen, letters);
    context.direction = textDirection(weight);
    // Text 200 wide gets a pill of 260. The width stays between 160 and half the band, and a
    // longer weight is shrunk to fit.
    const wide = Math.min(Math.max(context.measureText(weight).width + 60, 160), inner / 2);
    pill(pen, accent, margin + 24, margin + 24, wide, 82, 41);
    write(pen, weight, margin + 24 + wide / 2, margin + 82, { ...letters, longest: wide - 40 });
    taken = wide + 40;
  }
  const longest = inner - 60 - taken;
  const large = { size: 54, isBold: true, colour: "#fff", longest };
  const edge = margin + inner - 30;
  // A long name is read on two lines, not in small print.
  let small = { ...large, size: 36 };
  let lines = wrapped(pen, heading, small);
  // Gives up at size 14, so an extremely long name can still run to more than two lines.
  while (lines.length > 2 && small.size > 14) {
    small = { ...small, size: small.size - 2 };
    lines = wrapped(pen, heading, small);
  }
  // A name that fits on one line at size 36 is written at 54 instead, and shrunk by write if that
  // is too wide.
  if (lines.length < 2) write(pen, heading, edge, margin + 84, large);
  else lines.forEach((line, i) => write(pen, line, edge, margin + 58 + 46 * i, small));
  // The grid's end plus the bottom margin; the frame inside it is shorter by a margin at either
  // end.
  const height = end + margin;
  outline(pen, height - 2 * margin, 12, 4);
  return height;
}

function drawPanel(
  pen: Pen,
  title: string,
  product: string | undefined,
  weight: string | undefined,
  area: number,
  end: number,
): number {
  // The panel fills what the grid leaves: it starts at 20 + 633.6 + 20 = 673.6 and is 306.4 wide.
  const left = margin + area + 20;
  const wide = inner - area - 20;
  const centre = left + wide / 2;
  const large = { size: 56, isBold: true, colour: "#fff", isCentred: true, longest: wide - 30 };
  const productLines = product ? wrapped(pen, product, large) : [];
  // What is written on the panel must end above its edge.
  const written = 170 + productLines.length * 70 + (weight ? 100 : 0);
  // Covers the grid, the minimum and the panel's own text. Three product lines with a weight need
  // 170 + 210 + 100 = 480, more than the minimum of 420.
  const high = Math.max(end - margin + 10, 420, written);
  pill(pen, pen.main, left, margin, wide, high, 18);
  fill(pen, pen.accent, left, margin + 90, wide, 5);
  write(pen, title, centre, margin + 62, { ...large, size: 32 });
  let y = margin + 170;
  for (const line of productLines) {
    write(pen, line, centre, y, large);
    y += 70;
  }
  if (weight) {
    y += 20;
    pill(pen, pen.accent, left + 30, y - 20, wide - 60, 90, 45);
    write(pen, weight, centre, y + 42, { ...large, size: 48, longest: wide - 100 });
  }
  // Follows the panel rather than the grid, as the panel always reaches at least as far down.
  return high + 2 * margin;
}
