import { inReadingOrder } from "../../core/paper/readingOrder.ts";
import type { Logo } from "../../core/records/studio.ts";
import { logoFonts, logoIcons, logoShapeNames } from "./logoTables.ts";

/** For the inside of an element and of a double-quoted attribute. Half of an emoji would make the whole no picture. */
export const escapeXml = (text: string) =>
  text
    .replaceAll(/\p{Surrogate}/gu, "")
    .replaceAll("&", "&amp;")
    .replaceAll("<", "&lt;")
    .replaceAll(">", "&gt;")
    .replaceAll('"', "&quot;");

const wordsOf = (text: string) => text.split(/\s+/).filter(Boolean);
/** Without the quotation marks and brackets around a word. */
const lettersOf = (word: string) => word.replace(/^\p{P}+|\p{P}+$/gu, "");
// Whole characters: half of an emoji is no text.
export const firstCharacters = (text: string, count: number) => [...text].slice(0, count).join("");

/** First letters of two words, or two letters of the only one. */
export function logoInitials(name: string): string {
  const [first = "", second] = wordsOf(name).map(lettersOf).filter(Boolean);
  return second === undefined
    ? firstCharacters(first, 2)
    : firstCharacters(first, 1) + firstCharacters(second, 1);
}

const isArabic = (text: string) => /[\u0600-\u06ff]/.test(text);

/** Largest size up to `most` at which the text fits: a letter is taken to be 0.55 of its size wide. */
const fit = (text: string, most: number, width: number) =>
  Math.min(most, Math.floor(width / Math.max(1, 0.55 * text.length)));

const shapeOf = ({ shp }: Logo) => logoShapeNames[shp] ?? logoShapeNames.at(-1);
const fontOf = ({ fnt }: Logo) => escapeXml((logoFonts[fnt] ?? logoFonts[0])?.[1] ?? "");

/** The shape with what stands in it, around (cx, cy), its radius s. */
export function logoShapeGroup(logo: Logo, cx: number, cy: number, s: number): string {
  const [c1, c2, c3] = [logo.c1, logo.c2, logo.c3].map(escapeXml);
  const ring =
    logo.shp === 1 ? `<circle r="0.84" fill="none" stroke="${c2}" stroke-width="0.04"/>` : "";
  return (
    `<g transform="translate(${cx} ${cy}) scale(${s})">` +
    `<g fill="${c1}" stroke="${c2}" stroke-width="0.05">${shapeOf(logo)?.outline}</g>` +
    `${ring}${innerOf(logo, `${c3}`)}</g>`
  );
}

function innerOf(logo: Logo, colour: string): string {
  if (logo.inner === "icon") {
    const outline = (logoIcons[logo.ico] ?? logoIcons[0])?.[1];
    return (
      `<g transform="scale(0.0345) translate(-12 -12)" fill="none" stroke="${colour}"` +
      ` stroke-width="1.7" stroke-linecap="round" stroke-linejoin="round"><path d="${outline}"/></g>`
    );
  }
  if (logo.inner !== "ini") return "";
  const letters = logo.ini || logoInitials(logo.name);
  return (
    `<text x="0" y="0.2" font-size="${[...letters].length > 2 ? 0.7 : 0.95}" font-weight="700"` +
    ` text-anchor="middle" fill="${colour}" font-family="${fontOf(logo)}">${escapeXml(letters)}</text>`
  );
}

type Anchor = "start" | "middle" | "end";

interface Line {
  y: number;
  size: number;
  colour: string;
  weight?: number;
}

const rightToLeft: Record<Anchor, Anchor> = { start: "end", middle: "middle", end: "start" };

/** Lines of the logo that share their place; anchors are told from left to right. */
const linesAt =
  (logo: Logo, x: number, anchor: Anchor = "middle") =>
  (text: string, { y, size, colour, weight = 400 }: Line): string =>
    text &&
    `<text x="${x}" y="${y}" font-size="${size}" font-weight="${weight}" fill="${escapeXml(colour)}"` +
      ` font-family="${fontOf(logo)}" direction="${isArabic(text) ? "rtl" : "ltr"}"` +
      // An anchor follows the text's own direction.
      ` text-anchor="${isArabic(text) ? rightToLeft[anchor] : anchor}">` +
      `${escapeXml(inReadingOrder(text, false).ordered)}</text>`;

interface NameAndTag {
  /** Height, largest size and colour of the name and of the line under it. */
  name: [y: number, most: number, colour?: string];
  tag: [y: number, most: number];
  width: number;
}

function texts(
  logo: Logo,
  { name: [y, most, colour = logo.c1], tag: [tagY, tagMost], width }: NameAndTag,
  x = 400,
  anchor?: Anchor,
): string {
  const line = linesAt(logo, x, anchor);
  const name = { y, size: fit(logo.name, most, width), colour, weight: 700 };
  const tag = { y: tagY, size: fit(logo.tag, tagMost, width), colour: logo.c2 };
  return line(logo.name, name) + line(logo.tag, tag);
}

/** The shape beside the texts, on the side where reading begins. */
function beside(
  logo: Logo,
  radius: number,
  places: Record<"ar" | "en", number[]>,
  all: NameAndTag,
) {
  const isRight = isArabic(logo.name);
  const [shapeX = 0, textX = 0] = places[isRight ? "ar" : "en"];
  return (
    logoShapeGroup(logo, shapeX, 300, radius) + texts(logo, all, textX, isRight ? "end" : "start")
  );
}

const box = (x: number, y: number, width: number, height: number, look: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" ${look}/>`;

function elementsOf(logo: Logo): string {
  const [c1, c2] = [escapeXml(logo.c1), escapeXml(logo.c2)];
  switch (logo.lay) {
    case "stack":
      return (
        logoShapeGroup(logo, 400, 230, 150) +
        texts(logo, { name: [470, 72], tag: [525, 32], width: 700 })
      );
    case "stackrev":
      return (
        texts(logo, { name: [120, 72], tag: [170, 30], width: 700 }) +
        logoShapeGroup(logo, 400, 380, 170)
      );
    case "side":
      return beside(
        logo,
        130,
        { ar: [640, 500], en: [160, 300] },
        { name: [300, 70], tag: [355, 30], width: 440 },
      );
    case "inline":
      return beside(
        logo,
        80,
        { ar: [690, 590], en: [110, 220] },
        { name: [315, 100], tag: [370, 32], width: 520 },
      );
    case "mono":
      return logoShapeGroup(logo, 400, 300, 270);
    case "word": {
      const line = box(260, 350, 280, 8, `rx="4" fill="${c2}"`);
      const [name, tag] = [
        texts({ ...logo, tag: "" }, { name: [320, 120], tag: [0, 0], width: 700 }),
        texts({ ...logo, name: "" }, { name: [0, 0], tag: [415, 34], width: 700 }),
      ];
      return name + line + tag;
    }
    case "frame":
      return (
        box(70, 170, 660, 260, `rx="24" fill="none" stroke="${c1}" stroke-width="8"`) +
        box(88, 188, 624, 224, `rx="14" fill="none" stroke="${c2}" stroke-width="3"`) +
        texts(logo, { name: [logo.tag ? 300 : 315, 90], tag: [375, 32], width: 560 })
      );
    case "band":
      return (
        box(0, 200, 800, 200, `fill="${c1}"`) +
        box(0, 400, 800, 8, `fill="${c2}"`) +
        texts(logo, { name: [325, 96, logo.c3], tag: [460, 32], width: 700 })
      );
    case "badge":
    default: // one of a later version
      return badge(logo);
  }
}

/** The name inside the shape, in two lines where one would be small. */
function badge(logo: Logo): string {
  const { name, tag, c3: colour } = logo;
  const width = (logoShapeNames[logo.shp]?.room ?? 1.3) * 280;
  const line = linesAt(logo, 400);
  const shape = logoShapeGroup({ ...logo, inner: "none" }, 400, 300, 280);
  const tagSize = fit(tag, 30, width);
  const lines = width < 336 || name.length > 16 ? balanced(wordsOf(name)) : undefined;
  if (!lines) {
    const size = fit(name, 76, width);
    return (
      shape +
      line(name, { y: tag ? 300 : 320, size, colour, weight: 700 }) +
      line(tag, { y: 360, size: tagSize, colour })
    );
  }
  const [first, second] = lines;
  const size = Math.min(fit(first, 76, width), fit(second, 76, width));
  const middle = tag ? 285 : 300;
  return (
    shape +
    line(first, { y: middle - 0.5 * size, size, colour, weight: 700 }) +
    line(second, { y: middle + 0.55 * size, size, colour, weight: 700 }) +
    line(tag, { y: 285 + 0.55 * size + 1.2 * tagSize, size: tagSize, colour })
  );
}

/** Two lines as even as they can be; nothing when there is but one word. */
function balanced(words: readonly string[]): [first: string, second: string] | undefined {
  let best: [string, string] | undefined;
  let least = Infinity;
  for (let k = 1; k < words.length; k++) {
    const halves: [string, string] = [words.slice(0, k).join(" "), words.slice(k).join(" ")];
    const difference = Math.abs(halves[0].length - halves[1].length);
    if (difference < least) [best, least] = [halves, difference];
  }
  return best;
}

export const hasBackground = ({ bg }: Logo) => Boolean(bg) && bg !== "none";

/** The whole logo, 800 wide and 600 high. */
export function logoSvg(logo: Logo): string {
  const ground = hasBackground(logo) ? box(0, 0, 800, 600, `fill="${escapeXml(logo.bg)}"`) : "";
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 600" width="800" height="600">` +
    `${ground}${elementsOf(logo)}</svg>`
  );
}

export const logoAddress = (logo: Logo) =>
  `data:image/svg+xml;charset=utf-8,${encodeURIComponent(logoSvg(logo))}`;
