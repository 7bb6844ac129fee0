/*
 * Turns a design record into a canvas. `renderDesign` drops hidden elements, waits until pictures
 * and fonts are loaded, and then paints the rest in list order without further waiting, so later
 * elements cover earlier ones. Each kind has a painter in `painters`, which gets its box in pixels
 * and the shared `Sheet`. The painters may leave the context changed, since `renderDesign` saves
 * and restores it around each of them.
 */
import { drawEan13 } from "../../core/barcodes/drawEan13.ts";
import { loadFonts, pageFont } from "../../core/paper/loadFonts.ts";
import { loadImage } from "../../core/paper/loadImage.ts";
import type { DesignElement, ElementKind, PrintDesign } from "../../core/records/studio.ts";
import { drawProductCard } from "../cards/drawCard.ts";
import { designSize } from "../designs/packageTables.ts";
import { type Box, roundedRectPath } from "./canvasText.ts";
import { drawDesignText, textFont } from "./drawDesignText.ts";
import { drawFrame } from "./frames.ts";

/**
 * What painters need beyond their own element. In `pictures` a missing address and an undefined
 * value mean the same: the place is drawn instead.
 */
export interface Sheet {
  design: PrintDesign;
  width: number;
  pageFont: string;
  pictures: ReadonlyMap<string, HTMLImageElement | undefined>;
}

export type LoadPicture = typeof loadImage;

/** Decodes each picture once, for as long as somebody holds the answer. */
export function keptPictures(): LoadPicture {
  // Holds the promises, not the finished pictures, so a second request during loading shares the
  // first. A failed answer is kept as well. The map lives as long as the returned function.
  const kept = new Map<string, ReturnType<LoadPicture>>();
  return (address) => {
    const picture = kept.get(address) ?? loadImage(address);
    kept.set(address, picture);
    return picture;
  };
}

/** The design on a canvas of this width in pixels: the one drawing of preview, picture and print. */
export async function renderDesign(
  design: PrintDesign,
  width: number,
  load: LoadPicture = loadImage,
): Promise<HTMLCanvasElement> {
  const { mw, mh } = designSize(design);
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = Math.round((width * mh) / mw);
  const context = canvas.getContext("2d");
  if (!context) throw new Error("no canvas");
  // Filtered before loading, so a hidden element costs neither picture nor font.
  const visible = design.els.filter(({ hid }) => !hid);
  const font = pageFont();
  // Canvas text does not wait for a font: drawn too early, it would be measured, wrapped and
  // painted in a substitute.
  const [pictures] = await Promise.all([
    loadPictures(visible, load),
    loadFonts([...new Set(visible.flatMap((element) => fontsOf(element, font)))]),
  ]);

  context.fillStyle = design.bg || "#fff";
  context.fillRect(0, 0, canvas.width, canvas.height);
  const sheet = { design, width, pageFont: font, pictures };
  for (const element of visible) {
    context.save();
    // `??` keeps an opacity of 0, which draws the element invisibly; only a missing one counts as
    // 1.
    context.globalAlpha = element.op ?? 1;
    painters[element.k]?.(context, element, boxOf(element, canvas), sheet);
    context.restore();
  }
  return canvas;
}

/**
 * Places are stored in percent, x and w of the width, y and h of the height. On a canvas 300 high,
 * h = 20 becomes 60 pixels.
 */
const boxOf = ({ x, y, w, h }: DesignElement, { width, height }: HTMLCanvasElement): Box => ({
  x: (x * width) / 100,
  y: (y * height) / 100,
  w: (w * width) / 100,
  h: (h * height) / 100,
});

/** A restored design may name an address on the web; drawing it must call nobody. */
export const isPicture = (address: string) => /^data:image\//i.test(address);

async function loadPictures(elements: readonly DesignElement[], load: LoadPicture) {
  // The set loads a picture used by several elements once. Addresses that `isPicture` refuses
  // never reach `load`.
  const addresses = new Set(elements.flatMap(({ k, img }) => (k === "img" && img ? [img] : [])));
  const own = [...addresses].filter(isPicture);
  return new Map(await Promise.all(own.map(async (img) => [img, await load(img)] as const)));
}

function fontsOf(element: DesignElement, font: string): string[] {
  // The 40 merely completes the font string; a font face is chosen by family, weight and style,
  // not by size.
  if (element.k === "text") return [textFont(element, 40, font)];
  return element.k === "card" ? [`400 40px ${font}`, `700 40px ${font}`] : [];
}

type Painter = (
  context: CanvasRenderingContext2D,
  element: DesignElement,
  box: Box,
  sheet: Sheet,
) => void;

// A record of tomorrow's version may hold a kind that is missing here.
const painters: Partial<Record<ElementKind, Painter>> = {
  text: drawDesignText,
  frm(context, { fs, col, bd }, box, { width }) {
    // `bd` counts thousandths of the canvas width. Here 0 also becomes 3, unlike in `rect`, where
    // 0 means no border. On 200 pixels, 3 would give 0.6, so at least one pixel is drawn.
    const line = Math.max(1, ((bd || 3) * width) / 1000);
    drawFrame(context, box, fs ?? 0, col ?? "#17345c", line);
  },
  rect(context, element, box, { width }) {
    const { bd, col = "#111" } = element;
    context.fillStyle = fillOf(context, element, box);
    roundedRectPath(context, box.x, box.y, box.w, box.h, cornerOf(element, box));
    context.fill();
    if (!bd) return;
    context.strokeStyle = col;
    context.lineWidth = (bd * width) / 1000;
    // Strokes the path that is still there from the fill, so half of the border lies outside the
    // box.
    context.stroke();
  },
  img(context, { img }, box, { width, pageFont: font, pictures }) {
    const picture = pictures.get(img ?? "");
    if (picture) drawFitted(context, picture, picture.naturalWidth, picture.naturalHeight, box);
    else drawPicturePlace(context, box, `${0.035 * width}px ${font}`);
  },
  card(context, { t = "", cv = "tbl", pal = 0 }, box, { design: { f, x, lg }, pageFont: font }) {
    drawProductCard(context, { title: t, f, x, lg, v: cv, pal }, box, font);
  },
  bar(context, { t }, box, { design, width, pageFont: fontFamily }) {
    // The element's own text goes before the product's code, and `isOwn` tells `drawEan13` which
    // of the two it got.
    const text = t || design.f.bar || "";
    drawEan13(context, box, { text, isOwn: Boolean(t), canvasWidth: width, fontFamily });
  },
};

function cornerOf({ rd = 0 }: DesignElement, { w, h }: Box): number | DOMPointInit {
  const shorter = Math.min(w, h);
  // A long shape becomes a capsule. In a nearly round one its short straight sides would look like dents.
  const isRound = rd >= 50 && Math.max(w, h) <= 1.25 * shorter;
  // `rd` is a percentage of the shorter side. With 50, a box of 100 × 120 gets radii of 50 and 60
  // and becomes an ellipse, while 100 × 200 gets 50 all round and becomes a capsule.
  return isRound ? { x: w / 2, y: h / 2 } : (rd * shorter) / 100;
}

function fillOf(
  context: CanvasRenderingContext2D,
  { bg = "#cccccc", bg2, gd = 90 }: DesignElement,
  { x, y, w, h }: Box,
) {
  if (!bg2) return bg;
  const angle = (gd * Math.PI) / 180;
  // 0 degrees runs from left to right, 90 downwards. Width and height scale separately, so 45
  // degrees in a box of 200 × 100 leans with the box: 70.7 across and 35.4 down from the middle.
  const across = (Math.cos(angle) * w) / 2;
  const down = (Math.sin(angle) * h) / 2;
  const [middle, centre] = [x + w / 2, y + h / 2];
  const gradient = context.createLinearGradient(
    middle - across,
    centre - down,
    middle + across,
    centre + down,
  );
  gradient.addColorStop(0, bg);
  gradient.addColorStop(1, bg2);
  return gradient;
}

/** As large as the box allows, in its own proportions and in the middle. */
function drawFitted(
  context: CanvasRenderingContext2D,
  picture: CanvasImageSource,
  width: number,
  height: number,
  { x, y, w, h }: Box,
): void {
  // The smaller ratio wins: 400 × 200 in a box of 100 × 100 is scaled by 0.25 to 100 × 50, with 25
  // left free above and below.
  const scale = Math.min(w / width, h / height);
  const [wide, high] = [width * scale, height * scale];
  context.imageSmoothingQuality = "high";
  context.drawImage(picture, x + (w - wide) / 2, y + (h - high) / 2, wide, high);
}

function drawPicturePlace(
  context: CanvasRenderingContext2D,
  { x, y, w, h }: Box,
  font: string,
): void {
  context.strokeStyle = context.fillStyle = "#999";
  context.lineWidth = 2;
  // Dashes, font and alignment stay set here; `renderDesign` restores them after the element.
  context.setLineDash([8, 6]);
  context.strokeRect(x, y, w, h);
  context.font = font;
  context.textAlign = "center";
  context.direction = "rtl";
  context.fillText("مكان الصورة", x + w / 2, y + h / 2);
}
