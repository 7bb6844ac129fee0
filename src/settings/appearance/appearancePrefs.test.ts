/*
 * Checks how stored text becomes a preferences record and how colours are derived from one. The
 * reading cases go through JSON text, as stored preferences do, and the colour cases call the
 * functions directly.
 */
import { expect, test } from "vitest";

import { defaultAppearancePrefs, readAppearancePrefs } from "./appearancePrefs.ts";
import { isPale, mixColour, paletteColours } from "./colours.ts";
import { themePalettes } from "./themeTables.ts";

/**
 * Two more than the five that a stored bottom bar may hold.
 */
const sevenIds = ["dash", "home", "pos", "wgh", "cash", "inv", "chq"];

test.each([
  { stored: { theme: "nile", dark: "auto", dens: "compact", look: "glow", fnt: "k" } },
  { stored: { theme: "custom", cc: "#336699", ca: "#FF0000", off: { rep: true }, tl: [] } },
  {
    stored: { theme: "constructor", dark: "on", dens: 1, look: "old", fnt: "s", cc: "red" },
    read: {},
  },
  { stored: { fnt: "zz", bar: ["dash", 1], tl: "all", off: null, other: 1 }, read: {} },
  { stored: { bar: sevenIds }, read: { bar: sevenIds.slice(0, 5) } },
  { stored: 5, read: {} },
  { stored: null, read: {} },
])("the stored preferences $stored are read", ({ stored, read = stored }) => {
  // A case without `read` expects its stored fields back unchanged; one with `read: {}` expects
  // plain defaults, so bad and unknown fields must leave no trace.
  const expected = { ...defaultAppearancePrefs, ...(read as object) };
  expect(readAppearancePrefs(JSON.stringify(stored))).toEqual(expected);
});

test("missing or damaged preferences are the defaults", () => {
  // Null stands for nothing stored, and "{" is text that makes `JSON.parse` throw.
  expect([readAppearancePrefs(null), readAppearancePrefs("{")]).toEqual([
    defaultAppearancePrefs,
    defaultAppearancePrefs,
  ]);
});

const { korvane, nile } = themePalettes;

test.each([
  {
    prefs: { theme: "custom", cc: "#336699" },
    isDark: false,
    colours: { g: "#336699", gd: "#214263", gl: "#ebf0f5" },
  },
  { prefs: { theme: "custom", cc: "#336699" }, isDark: true, colours: { gl: "#20303d" } },
  {
    prefs: { theme: "custom", ca: "#ff0000" },
    isDark: false,
    colours: { g: korvane?.g, au: "#ff0000", al: "#ffd9d9" },
  },
  {
    prefs: { theme: "nile", ca: "#ff0000" },
    isDark: false,
    colours: { gl: nile?.gl, au: nile?.au },
  },
])("colours of $prefs, dark $isDark", ({ prefs, isDark, colours }) => {
  // Compares only the colours a case names, so the others may differ unnoticed.
  expect(paletteColours({ ...defaultAppearancePrefs, ...prefs }, isDark)).toMatchObject(colours);
});

test("colours mix by channel, halves up", () => {
  // Half of 255 is 127.5, which rounds to 128 (80); 1.5 gives 02 and 0.5 gives 01.
  expect(mixColour("#000000", "#FF0301", 0.5)).toBe("#800201");
});

test("every palette carries white text on its main colour", () => {
  expect(Object.keys(themePalettes).filter((key) => isPale(themePalettes[key]?.g ?? ""))).toEqual(
    [],
  );
});
