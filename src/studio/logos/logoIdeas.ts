import type { Logo } from "../../core/records/studio.ts";
import {
  logoBackgrounds,
  logoColorPairs,
  logoFonts,
  logoIcons,
  logoLayouts,
  logoShapeNames,
} from "./logoTables.ts";

const inners = ["ini", "icon", "icon", "none"] as const;

const drawn = (count: number) => Math.floor(Math.random() * count);
const drawnOf = <T>(list: readonly T[]) => list[drawn(list.length)] as T;

/** What an idea changes: all but the texts. */
export type LogoLook = Omit<Logo, "id" | "at" | "name" | "tag" | "ini">;

export function randomLogoLook(): LogoLook {
  const { c1, c2, c3 } = drawnOf(logoColorPairs);
  return {
    c1,
    c2,
    c3,
    lay: drawnOf(logoLayouts).value,
    shp: drawn(logoShapeNames.length),
    inner: drawnOf(inners),
    ico: drawn(logoIcons.length),
    fnt: drawn(logoFonts.length),
    bg: drawnOf(logoBackgrounds).value,
  };
}

/** How many different logos the tables make; own colours aside. */
export function logoCombinationCount(): number {
  const shapes = logoShapeNames.length;
  const fonts = logoFonts.length;
  // An icon, or nothing; letters stand apart, for they have a font.
  const wordless = logoIcons.length + 1;
  const forms = logoLayouts.map(({ value, hasShape, hasName }) => {
    if (value === "badge") return shapes * fonts;
    if (!hasShape) return fonts;
    return shapes * (hasName ? (1 + wordless) * fonts : fonts + wordless);
  });
  const colours = logoColorPairs.length * logoBackgrounds.length;
  return forms.reduce((sum, count) => sum + count, 0) * colours;
}
