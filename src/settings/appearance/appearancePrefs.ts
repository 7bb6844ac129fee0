/*
 * Turns stored text into a complete preferences record and writes such a record onto the page
 * root. Reading never fails on bad text: `parsed` gives an empty object, and the fields then take
 * their defaults one by one. Font, bottom bar and home buttons have no default in the record; the
 * key is left out, and its absence means that nothing was chosen. Applying sets inline colours and
 * data attributes, and clears what an earlier call left where it no longer fits.
 */
import type { AppearancePrefs } from "../../core/records/appearance.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { isHexColor, isPale, paletteColours } from "./colours.ts";
import { fontCatalogue, lookCatalogue, themePalettes } from "./themeTables.ts";

export const appearancePrefsKey = "tx-prefs-v1";

export const defaultAppearancePrefs: AppearancePrefs = {
  theme: "korvane",
  dark: "light",
  off: {},
  dens: "normal",
  cc: "",
  ca: "",
  look: "orig",
};

export const loadAppearancePrefs = () => readAppearancePrefs(localStore.get(appearancePrefsKey));

/** The stored text as a record: a bad field takes its default and leaves the others alone. */
export function readAppearancePrefs(text: string | null): AppearancePrefs {
  const { theme, dark, off, dens, cc, ca, look, fnt, bar, tl } = parsed(text);
  // Cut, not refused, when too long: seven ids leave the first five. The ids aren't compared with
  // the catalogue here.
  const bottomBar = textList(bar, 5);
  const homeButtons = textList(tl, 40);
  return {
    theme:
      typeof theme === "string" && (theme === "custom" || Object.hasOwn(themePalettes, theme))
        ? theme
        : "korvane",
    dark: dark === "auto" || dark === "dark" ? dark : "light",
    off: isObject(off) ? (off as AppearancePrefs["off"]) : {},
    dens: dens === "compact" ? dens : "normal",
    cc: isHexColor(cc) ? cc : "",
    ca: isHexColor(ca) ? ca : "",
    look: lookCatalogue.find(({ id }) => id === look)?.id ?? "orig",
    ...(fnt !== "s" && isFont(fnt) && { fnt }),
    ...(bottomBar && { bar: bottomBar }),
    ...(homeButtons && { tl: homeButtons }),
  };
}

/** The preferences as they are while the user has chosen no font, bottom bar or home buttons. */
export function withoutChoice(prefs: AppearancePrefs, name: "fnt" | "bar" | "tl"): AppearancePrefs {
  const { [name]: _, ...others } = prefs;
  return others;
}

/** Writes the preferences onto the page's root; the stylesheet follows them. */
export function applyAppearancePrefs(prefs: AppearancePrefs): void {
  const { theme, dark, off, dens, cc, ca, look, fnt } = prefs;
  const { dataset, style } = document.documentElement;
  // "auto" asks the device at the moment of the call, so a later change there shows only when this
  // runs again.
  const isDark =
    dark === "dark" || (dark === "auto" && matchMedia("(prefers-color-scheme: dark)").matches);
  const { g, gd, gl, au, al } = paletteColours(prefs, isDark);
  // A look other than "orig" brings its own colours only with the base palette and no colours of
  // the user's. Look "glow" with theme "nile" still gets the "nile" colours.
  const hasOwnColours = look !== "" && look !== "orig" && theme === "korvane" && !cc && !ca;
  const colours = {
    "--tx-green": g,
    "--tx-green-d": gd,
    "--tx-green-l": gl,
    "--tx-gold": au,
    "--tx-gold-l": al,
  };
  for (const [name, colour] of Object.entries(colours)) {
    // An inline value would win over the stylesheet's normal rules, so one left by an earlier
    // theme has to go before the look's colours can show.
    if (hasOwnColours) style.removeProperty(name);
    else style.setProperty(name, colour);
  }
  // White text would vanish on a pale colour of the user's own.
  if (theme === "custom" && isPale(g)) style.setProperty("--tx-on", "#16211f");
  else style.removeProperty("--tx-on");

  dataset.th = theme;
  // Switching a feature back on stores false instead of removing its id, so the filter is needed:
  // { rep: true, pos: false, br: true } becomes "rep br".
  dataset.off = Object.keys(off)
    .filter((id) => off[id])
    .join(" ");
  dataset.dark = isDark ? "1" : "0";
  dataset.dens = dens;
  dataset.look = look || "orig";
  dataset.fnt = isFont(fnt) ? fnt : "s";
}

function parsed(text: string | null): Record<string, unknown> {
  try {
    // Missing text is parsed as "null", which is no object and so ends as an empty record.
    const value: unknown = JSON.parse(text ?? "null");
    return isObject(value) ? value : {};
  } catch {
    return {}; // an unreadable record gives the defaults
  }
}

/**
 * Null and arrays need their own checks, since `typeof` calls both "object".
 */
const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

const isFont = (value: unknown): value is string => fontCatalogue.some(({ id }) => id === value);

/**
 * One entry that is not text refuses the whole list. An empty array passes and stays an array, so
 * having chosen nothing remains different from never having chosen.
 */
const textList = (value: unknown, most: number): string[] | undefined =>
  Array.isArray(value) && value.every((entry): entry is string => typeof entry === "string")
    ? value.slice(0, most)
    : undefined;
