/*
 * Draws a brochure model on a new canvas, from the header down to the footer. Header, price panel
 * and footer have fixed heights, and the name, offer, points and photo share what lies between.
 * The text is therefore measured first, the photo gets the height that is left over, and only then
 * is the text drawn below it. The drawing helpers share one pen, whose context keeps the last font
 * set, so measuring depends on the order of calls.
 */
import { hasCustomLogo, logoUrl } from "../../core/forms/brand.ts";
import { loadFonts, pageFont } from "../../core/paper/loadFonts.ts";
import { loadImage } from "../../core/paper/loadImage.ts";
import { inReadingOrder } from "../../core/paper/readingOrder.ts";
import { type Box, roundedRectPath, wrapCanvasText } from "../drawing/canvasText.ts";
import { type BrochurePalette, brochurePalette } from "./brochurePalettes.ts";

export interface BrochureModel {
  /** Canvas in pixels. */
  W: number;
  /**
   * Divided by the scale, this gives the height the layout works with; the price panel and footer
   * are placed upwards from it.
   */
  H: number;
  /** Place in the table of palettes. */
  pal: number;
  name: string;
  /** A point a line. */
  specs: string;
  /**
   * Complete with currency and unit, as it is drawn unchanged. When empty, the panel invites a
   * call instead.
   */
  price: string;
  old: string;
  offer: string;
  until: string;
  phone: string;
  addr: string;
  /** An image as a data URL. */
  photo: string;
  line: string;
  brand: string;
}

/** All lengths are told for this width, and drawn larger or smaller with the canvas. */
const unitsWide = 1080;
const margin = 60;
const right = unitsWide - margin;
/**
 * The usable width is 1080 - 120 = 960, and text without a limit of its own is held to it.
 */
const inner = unitsWide - 2 * margin;

interface Pen extends BrochurePalette {
  context: CanvasRenderingContext2D;
  family: string;
}

/**
 * Without an alignment the text ends at x, as suits lines that start from the right edge.
 */
interface Letters {
  size: number;
  colour: string;
  isBold?: boolean;
  align?: CanvasTextAlign;
  /** A longer text is set smaller until it is no longer. */
  longest?: number;
}

/**
 * Rejects when there is no drawing context or when something it waits for rejects; the caller must
 * handle that.
 */
export async function renderBrochure(model: BrochureModel): Promise<HTMLCanvasElement> {
  const family = pageFont();
  // Fonts have to be ready before anything is measured, or lines would be wrapped by the widths of
  // a substitute font.
  const [logo, photo] = await Promise.all([
    loadImage(hasCustomLogo() ? logoUrl() : ""),
    loadImage(model.photo),
    loadFonts([`400 40px ${family}`, `700 40px ${family}`]),
  ]);
  const canvas = document.createElement("canvas");
  canvas.width = model.W;
  canvas.height = model.H;
  const context = canvas.getContext("2d");
  if (!context) throw new Error("no canvas");
  // An A4 canvas 1240 wide gives a scale of about 1.148, and its 1754 pixels become about 1528
  // units of height.
  const scale = model.W / unitsWide;
  const height = model.H / scale;
  context.scale(scale, scale);
  const pen = { context, family, ...brochurePalette(model.pal) };
  box(pen, pen.background, 0, 0, unitsWide, height);
  drawHeader(pen, model, logo);
  const top = model.photo ? 210 : 320;
  // The text area ends 380 above the bottom, 80 above the price panel. At height 1350 without a
  // photo that leaves 1350 - 380 - 320 = 650.
  const room = height - 380 - top;
  // With a photo its smallest height is set aside first: of 760 the text may use 480.
  const text = fittingText(pen, model, photo ? room - smallestPhoto : room, Boolean(photo));
  // The photo takes what the text leaves, up to 0.29 of the height plus its gap: 441.5 at height
  // 1350.
  const taken = photo
    ? drawPhoto(pen, photo, top, Math.min(0.29 * height + 50, room - text.height))
    : 0;
  drawText(pen, model.offer, text, top + taken, height - 380);
  drawPrice(pen, model, height - 300);
  drawFooter(pen, model, height);
  return canvas;
}

function box({ context }: Pen, colour: string, x: number, y: number, w: number, h: number): void {
  context.fillStyle = colour;
  context.fillRect(x, y, w, h);
}

function rounded(pen: Pen, colour: string, { x, y, w, h }: Box, radius: number): void {
  pen.context.fillStyle = colour;
  roundedRectPath(pen.context, x, y, w, h, radius);
  pen.context.fill();
}

function setFont({ context, family }: Pen, { size, isBold }: Omit<Letters, "colour">): void {
  context.font = `${isBold ? 700 : 400} ${size}px ${family}`;
}

/**
 * Text too wide for its limit is shrunk in proportion: 1200 wide at size 40 with a limit of 960 is
 * written at size 32. The font stays set afterwards, which the line through the old price relies
 * on.
 */
function write(pen: Pen, text: string, x: number, y: number, letters: Letters): void {
  const { context } = pen;
  const { ordered, direction } = inReadingOrder(text, false);
  context.direction = direction;
  setFont(pen, letters);
  const { size, longest = inner } = letters;
  const width = context.measureText(ordered).width;
  if (width > longest) setFont(pen, { ...letters, size: (size * longest) / width });
  context.textAlign = letters.align ?? "right";
  context.fillStyle = letters.colour;
  context.fillText(ordered, x, y);
}

/** Draws the picture so that it covers the box; what is too much is cut off. */
function cover({ context }: Pen, picture: HTMLImageElement, { x, y, w, h }: Box, radius: number) {
  // The larger ratio fills both sides. A 2000 by 1000 picture in a 960 by 300 box is scaled by
  // 0.48 to 960 by 480, and 90 is cut off above and below.
  const scale = Math.max(w / picture.naturalWidth, h / picture.naturalHeight);
  const [wide, high] = [picture.naturalWidth * scale, picture.naturalHeight * scale];
  // A clip can only be narrowed, so restoring is what lets later drawing reach the rest of the
  // canvas.
  context.save();
  roundedRectPath(context, x, y, w, h, radius);
  context.clip();
  context.drawImage(picture, x + (w - wide) / 2, y + (h - high) / 2, wide, high);
  context.restore();
}

function drawHeader(pen: Pen, { brand, phone }: BrochureModel, logo?: HTMLImageElement): void {
  const { context, primary, accent, on } = pen;
  box(pen, primary, 0, 0, unitsWide, 170);
  box(pen, accent, 0, 170, unitsWide, 8);
  let edge = right;
  if (logo) {
    // The height is fixed at 110 and the width follows from it, up to 220: a 150 by 100 logo
    // becomes 165 wide.
    const w = Math.min((logo.naturalWidth * 110) / logo.naturalHeight, 220);
    const place = { x: edge - w, y: 30, w, h: 110 };
    rounded(pen, "#fff", place, 14);
    context.save();
    // Clips to the path that was just filled as the white plate, so no other path may be started
    // in between.
    context.clip();
    context.drawImage(logo, place.x, place.y, w, 110);
    context.restore();
    // Brand and phone move left of the logo, and their width limit shrinks with them.
    edge -= w + 24;
  }
  const longest = edge - margin;
  write(pen, brand, edge, 90, { size: 46, isBold: true, colour: on, longest });
  write(pen, phone, edge, 140, { size: 30, colour: accent, longest });
}

/** With the gap below it, as the other heights of a photo. */
const smallestPhoto = 280;

/** As high as the text leaves room. Answers how high. */
function drawPhoto(pen: Pen, photo: HTMLImageElement, y: number, room: number): number {
  // The lower limit holds even when the text leaves less; the text then starts lower and may lose
  // its last lines.
  const height = Math.max(smallestPhoto, room);
  // The height includes a gap of 50, so the smallest photo is itself 230 high.
  cover(pen, photo, { x: margin, y, w: inner, h: height - 50 }, 28);
  return height;
}

/** Name, offer and points, as many as find room above the price. */
function drawText(
  pen: Pen,
  offer: string,
  { title, name, small, points, scale, offerStep }: BrochureText,
  top: number,
  lowest: number,
): void {
  // Down to the offer, y is the top of what comes next; for the points it is the baseline.
  let y = top;
  for (const line of name) {
    write(pen, line, right, y + 60 * scale, title);
    y += title.step;
  }
  y += 16;

  if (offer) {
    const pill = { x: right - Math.min(inner, 560), y, w: Math.min(inner, 560), h: 70 };
    rounded(pen, "#c0392b", pill, 35);
    const letters = {
      size: 38,
      isBold: true,
      colour: "#fff",
      align: "center",
      longest: pill.w - 40,
    } as const;
    write(pen, offer, pill.x + pill.w / 2, y + 48, letters);
  }
  // Added with or without an offer. The pill is 70 high, so a step of 150 puts the first point's
  // baseline 80 below it.
  y += offerStep;

  for (const point of points) {
    for (const [index, line] of point.entries()) {
      // Leaves only this point's lines, but y never goes back up, so the points after it draw
      // nothing either.
      if (Math.floor(y) > lowest) break; // sums of fractions
      if (index === 0) {
        pen.context.fillStyle = pen.accent;
        pen.context.beginPath();
        pen.context.arc(right - 12, y - 12, 10, 0, 2 * Math.PI);
        pen.context.fill();
      }
      write(pen, line, right - 40, y, small);
      y += small.step;
    }
    y += 8;
  }
}

type BrochureText = ReturnType<typeof textAt>;

/** The text as large as the room allows: all is set smaller before a point is left out. */
function fittingText(pen: Pen, model: BrochureModel, room: number, hasPhoto: boolean) {
  // Each try wraps everything again, since smaller letters may need fewer lines. It stops near 0.6
  // even if the text is still too high, and drawText then leaves out what falls below the limit.
  let text = textAt(1, pen, model, hasPhoto);
  while (text.scale > 0.6 && text.height > room)
    text = textAt(text.scale - 0.05, pen, model, hasPhoto);
  return text;
}

/** The lines of name and points, and how far the last one stands below the first one's top. */
function textAt(scale: number, pen: Pen, { name, offer, specs }: BrochureModel, hasPhoto: boolean) {
  // Two sizes of everything: a photo takes the room.
  const sized = (plain: number, withPhoto: number) => scale * (hasPhoto ? withPhoto : plain);
  const title = { size: sized(84, 66), step: sized(98, 78), isBold: true, colour: pen.primary };
  const small = { size: sized(46, 36), step: sized(70, 52), colour: "#222" };
  const wrapped = (text: string, letters: Letters, width: number) => {
    // Wrapping measures with the context's current font, so the font must be set first.
    setFont(pen, letters);
    return wrapCanvasText(pen.context, text, width);
  };
  // Name lines beyond the fifth are dropped here, as are points beyond the eighth below.
  const lines = wrapped(name, title, inner).slice(0, 5);
  const points = specs
    .split("\n")
    .filter((point) => point.trim())
    .slice(0, 8)
    .map((point) => wrapped(point, small, inner - 50));
  // The pill keeps its size at every scale, so its step is not scaled either.
  const offerStep = offer ? (hasPhoto ? 125 : 150) : small.size;
  // Must add up the same steps that drawText takes. A one-line name, no offer and four one-line
  // points at full size without a photo give 98 + 16 + 46 + 3 * 70 + 3 * 8 = 394.
  const height =
    lines.length * title.step +
    16 +
    offerStep +
    (points.flat().length - 1) * small.step +
    (points.length - 1) * 8;
  return { scale, title, name: lines, small, points, offerStep, height };
}

/**
 * Without a price the old price and the term are not drawn either, as both stand beside it.
 */
function drawPrice(pen: Pen, { price, old, until }: BrochureModel, top: number): void {
  const { context, primary, accent, on } = pen;
  rounded(pen, primary, { x: margin, y: top, w: inner, h: 150 }, 30);
  if (!price) {
    write(pen, "اتصل بنا للسعر", right - 36, top + 90, { size: 56, isBold: true, colour: on });
    return;
  }
  const left = margin + 40;
  // What stands at the panel's end takes a third of it.
  const longest = old || until ? 0.62 * inner : inner - 72;
  write(pen, price, right - 36, top + 80, { size: 72, isBold: true, colour: on, longest });
  // With the price held to 595.2 and this side to 268.8, the insets of 36 and 40 leave 20 between
  // them.
  const beside = { align: "left", longest: 0.28 * inner } as const;
  if (old) {
    write(pen, old, left, top + 64, { ...beside, size: 38, colour: "#d0d0d0" });
    // Measured while the font from write is still set, so the line through the price follows a
    // size that was reduced to fit.
    box(pen, "#e57373", left, top + 52, context.measureText(old).width, 3);
  }
  if (until) write(pen, until, left, top + 118, { ...beside, size: 28, colour: accent });
}

function drawFooter(pen: Pen, model: BrochureModel, height: number): void {
  const { phone, addr, brand, line } = model;
  const parts = [phone && `للطلب والاستفسار: ${phone}`, addr].filter(Boolean);
  const centred = { align: "center" } as const;
  // Without phone and address the brand stands here, so the bold line is not empty.
  write(pen, parts.join("  ·  ") || brand, unitsWide / 2, height - 100, {
    ...centred,
    size: 34,
    isBold: true,
    colour: pen.primary,
  });
  write(pen, line, unitsWide / 2, height - 50, { ...centred, size: 28, colour: "#555" });
}
