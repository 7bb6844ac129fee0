import { hasCustomLogo, logoUrl } from "../../core/forms/brand.ts";
import { loadFonts, pageFont } from "../../core/paper/loadFonts.ts";
import { loadImage } from "../../core/paper/loadImage.ts";
import { inReadingOrder } from "../../core/paper/readingOrder.ts";
import { type Box, roundedRectPath, wrapCanvasText } from "../drawing/canvasText.ts";
import { type BrochurePalette, brochurePalette } from "./brochurePalettes.ts";

export interface BrochureModel {
  /** Canvas in pixels. */
  W: number;
  H: number;
  /** Place in the table of palettes. */
  pal: number;
  name: string;
  /** A point a line. */
  specs: string;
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
const inner = unitsWide - 2 * margin;

interface Pen extends BrochurePalette {
  context: CanvasRenderingContext2D;
  family: string;
}

interface Letters {
  size: number;
  colour: string;
  isBold?: boolean;
  align?: CanvasTextAlign;
  /** A longer text is set smaller until it is no longer. */
  longest?: number;
}

export async function renderBrochure(model: BrochureModel): Promise<HTMLCanvasElement> {
  const family = pageFont();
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
  const scale = model.W / unitsWide;
  const height = model.H / scale;
  context.scale(scale, scale);
  const pen = { context, family, ...brochurePalette(model.pal) };
  box(pen, pen.background, 0, 0, unitsWide, height);
  drawHeader(pen, model, logo);
  const top = photo ? drawPhoto(pen, photo, height) : model.photo ? 210 : 320;
  drawText(pen, model, top, height, Boolean(photo));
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
  const scale = Math.max(w / picture.naturalWidth, h / picture.naturalHeight);
  const [wide, high] = [picture.naturalWidth * scale, picture.naturalHeight * scale];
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
    const w = Math.min((logo.naturalWidth * 110) / logo.naturalHeight, 220);
    const place = { x: edge - w, y: 30, w, h: 110 };
    rounded(pen, "#fff", place, 14);
    context.save();
    context.clip();
    context.drawImage(logo, place.x, place.y, w, 110);
    context.restore();
    edge -= w + 24;
  }
  const longest = edge - margin;
  write(pen, brand, edge, 90, { size: 46, isBold: true, colour: on, longest });
  write(pen, phone, edge, 140, { size: 30, colour: accent, longest });
}

/** Answers where the text begins. */
function drawPhoto(pen: Pen, photo: HTMLImageElement, height: number): number {
  const place = { x: margin, y: 210, w: inner, h: Math.min(0.29 * height, 520) };
  cover(pen, photo, place, 28);
  return place.y + place.h + 50;
}

/** Name, offer and points, as many as find room above the price. */
function drawText(pen: Pen, model: BrochureModel, top: number, height: number, hasPhoto: boolean) {
  const { context, primary, accent } = pen;
  const { name, offer, specs } = model;
  // Two sizes of everything: a photo takes the room.
  const sized = (plain: number, withPhoto: number) => (hasPhoto ? withPhoto : plain);
  context.direction = "rtl";
  let y = top;

  const title = { size: sized(84, 66), isBold: true, colour: primary };
  setFont(pen, title);
  for (const line of wrapCanvasText(context, name, inner).slice(0, 3)) {
    write(pen, line, right, y + 60, title);
    y += sized(98, 78);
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
    y += sized(150, 125);
  }

  const small = { size: sized(46, 36), colour: "#222" };
  const points = specs.split("\n").filter((point) => point.trim());
  for (const point of points.slice(0, 8)) {
    setFont(pen, small);
    context.direction = "rtl";
    for (const [index, line] of wrapCanvasText(context, point, inner - 50).entries()) {
      if (y + 50 > height - 330) break;
      if (index === 0) {
        context.fillStyle = accent;
        context.beginPath();
        context.arc(right - 12, y - 12, 10, 0, 2 * Math.PI);
        context.fill();
      }
      write(pen, line, right - 40, y, small);
      y += sized(70, 52);
    }
    y += 8;
  }
}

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
  const beside = { align: "left", longest: 0.28 * inner } as const;
  if (old) {
    write(pen, old, left, top + 64, { ...beside, size: 38, colour: "#d0d0d0" });
    box(pen, "#e57373", left, top + 52, context.measureText(old).width, 3);
  }
  if (until) write(pen, until, left, top + 118, { ...beside, size: 28, colour: accent });
}

function drawFooter(pen: Pen, model: BrochureModel, height: number): void {
  const { phone, addr, brand, line } = model;
  const parts = [phone && `للطلب والاستفسار: ${phone}`, addr].filter(Boolean);
  const centred = { align: "center" } as const;
  write(pen, parts.join("  ·  ") || brand, unitsWide / 2, height - 100, {
    ...centred,
    size: 34,
    isBold: true,
    colour: pen.primary,
  });
  write(pen, line, unitsWide / 2, height - 50, { ...centred, size: 28, colour: "#555" });
}
