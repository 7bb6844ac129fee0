/*
 * Applies preferences to the real document root and reads back the inline colour and the data
 * attributes.
 */
import { afterEach, expect, test } from "vitest";

import { applyAppearancePrefs, defaultAppearancePrefs } from "./appearancePrefs.ts";

const root = document.documentElement;
// The root element outlives a test, so styles and attributes left on it would leak into the next.
afterEach(() => {
  root.removeAttribute("style");
  for (const name of Object.keys(root.dataset)) delete root.dataset[name];
});

test.each([
  { prefs: {}, green: "#0f5f52" },
  { prefs: { look: "glow" }, green: "" },
  { prefs: { look: "glow", theme: "nile" }, green: "#1c5f8f" },
  { prefs: { look: "glow", ca: "#ff0000" }, green: "#0f5f52" },
])("the page's own main colour under $prefs", ({ prefs, green }) => {
  // Leaves inline colours behind first; otherwise the empty value expected for "glow" would prove
  // nothing about their removal.
  applyAppearancePrefs({ ...defaultAppearancePrefs, theme: "ruby" });
  applyAppearancePrefs({ ...defaultAppearancePrefs, ...prefs });
  expect(root.style.getPropertyValue("--tx-green")).toBe(green);
});

test("the root tells the stylesheet mode, density, font and what is switched off", () => {
  const off = { rep: true, pos: false, br: true };
  applyAppearancePrefs({
    ...defaultAppearancePrefs,
    off,
    dark: "dark",
    dens: "compact",
    fnt: "zz",
  });
  // Compares the whole set of attributes. The unknown font "zz" must come out as "s".
  expect(Object.fromEntries(Object.entries(root.dataset))).toEqual({
    th: "korvane",
    off: "rep br",
    dark: "1",
    dens: "compact",
    look: "orig",
    fnt: "s",
  });
});
