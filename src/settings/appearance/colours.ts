import type { AppearancePrefs } from "../../core/records/appearance.ts";
import { type Palette, themePalettes } from "./themeTables.ts";

/** "#" and six hexadecimal digits. */
export const isHexColor = (text: unknown): text is string =>
  typeof text === "string" && /^#[0-9a-f]{6}$/i.test(text);

/** The card colour of the dark mode: pale colours turn towards it. */
const darkCard = "#1b2326";

/** Main, main dark, main light, accent and accent light, for the page's root. */
export function paletteColours({ theme, cc, ca }: AppearancePrefs, isDark: boolean) {
  const palette = paletteOf(theme);
  const isCustom = theme === "custom";
  const main = isCustom && isHexColor(cc) ? cc : undefined;
  const accent = isCustom && isHexColor(ca) ? ca : palette.au;
  const pale = main ? mixColour(main, "#ffffff", 0.9) : palette.gl;
  return {
    g: main ?? palette.g,
    gd: main ? mixColour(main, "#000000", 0.35) : palette.gd,
    gl: isDark ? mixColour(main ?? palette.g, darkCard, 0.8) : pale,
    au: accent,
    al: mixColour(accent, "#ffffff", 0.85),
  };
}

/** The base palette stands in for "custom" and for keys of another version. */
export const paletteOf = (theme: string) =>
  (Object.hasOwn(themePalettes, theme) ? themePalettes[theme] : themePalettes.korvane) as Palette;

/** The colour that lies `share` (0 to 1) of the way from one to the other. */
export function mixColour(from: string, to: string, share: number): string {
  const target = channels(to);
  const mixed = channels(from).map((value, index) =>
    Math.round(value * (1 - share) + (target[index] ?? 0) * share),
  );
  return `#${mixed.map((value) => value.toString(16).padStart(2, "0")).join("")}`;
}

/** Whether dark text reads better on the colour than white. */
export function isPale(colour: string): boolean {
  const [red = 0, green = 0, blue = 0] = channels(colour).map((value) => (value / 255) ** 2.2);
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue > 0.3;
}

const channels = (colour: string) =>
  [1, 3, 5].map((start) => Number.parseInt(colour.slice(start, start + 2), 16));
