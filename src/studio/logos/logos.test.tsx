/*
 * Checks the logo drawing through its finished SVG: the picture is parsed as XML and its text
 * elements are compared by content, place, size and anchor. Further tests cover stored numbers
 * that fit no table row, the initials and the number of combinations.
 */
import { expect, test } from "vitest";

import type { Logo } from "../../core/records/studio.ts";
import { logoCombinationCount } from "./logoIdeas.ts";
import { logoInitials, logoSvg } from "./logoSvg.ts";
import { logoLayouts, logoShapeNames } from "./logoTables.ts";

/**
 * The cases override single fields of this logo. Its empty ini makes the initials come from the
 * name, and its empty tag draws no text, so as it stands it yields two text elements.
 */
const logo: Logo = {
  id: "lg-1",
  at: 0,
  name: "اسم الشركة",
  tag: "",
  ini: "",
  lay: "stack",
  shp: 1,
  inner: "ini",
  ico: 0,
  fnt: 1,
  c1: "#17345c",
  c2: "#c9a24a",
  c3: "#ffffff",
  bg: "none",
};
const textsOf = (fields: Partial<Logo>) => {
  // Malformed XML does not make the parser throw; it returns a document with a parsererror
  // element, which the next line rules out.
  const page = new DOMParser().parseFromString(logoSvg({ ...logo, ...fields }), "image/svg+xml");
  expect(page.querySelector("parsererror")).toBeNull();
  return [...page.querySelectorAll("text")].map((text) =>
    [
      text.textContent,
      text.getAttribute("x"),
      text.getAttribute("font-size"),
      text.getAttribute("text-anchor"),
    ].join(" "),
  );
};

// Expected texts are in drawing order, so with "stackrev" the name comes before the initials.
// Sizes follow from fit: 30 letters in a width of 700 give 700 / 16.5, rounded down to 42. In the
// star the width is 168, and the six letters of the second word bring both lines to 50.
test.each<[string, Partial<Logo>, string[]]>([
  ["initials of the name above it", {}, ["اا 0 0.95 middle", "اسم الشركة 400 72 middle"]],
  [
    "an Arabic name beside its shape ends where a Latin line under it does",
    { lay: "side", tag: "Trading", inner: "none" },
    ["اسم الشركة 500 70 start", "Trading 500 30 end"],
  ],
  [
    "a long name shrinks",
    { inner: "none", name: "abcdefghij".repeat(3) },
    ["abcdefghijabcdefghijabcdefghij 400 42 middle"],
  ],
  [
    "a name in a star stands in two lines",
    { lay: "badge", shp: 13 },
    ["اسم 400 50 middle", "الشركة 400 50 middle"],
  ],
  [
    "a phone under the name keeps its order",
    { inner: "none", name: "بن", tag: "ت: 0101 234 5678" },
    ["بن 400 72 middle", "ت: \u20660101 234 5678\u2069 400 32 middle"],
  ],
  [
    "what is typed stays text",
    { name: `A & "B" <b>`, ini: "<&", lay: "stackrev" },
    [`A & "B" <b> 400 72 middle`, "<& 0 0.95 middle"],
  ],
])("%s", (_title, fields, expected) => expect(textsOf(fields)).toEqual(expected));

test("every layout draws every shape, whatever numbers are stored", () => {
  // Shape 99, icon 77 and font -1 are in no table, so these runs go through the fallbacks.
  for (const { value } of logoLayouts)
    for (const shp of [...logoShapeNames.keys(), 99])
      expect(textsOf({ lay: value, shp, ico: 77, fnt: -1, inner: "icon" }).join()).not.toMatch(
        /NaN|undefined/,
      );
});

test("initials are whole characters", () => {
  // Marks around a word are stripped first, so a lone "&" leaves nothing and is skipped, and the
  // last name gives the letters of its two real words.
  const names = ["", "  محل  النور الجديد", "سعد", "😀😀😀", 'محمصة "الفيشاوي"', "«نور» & (فهد)"];
  expect(names.map(logoInitials)).toEqual(["", "ما", "سع", "😀😀", "ما", "نف"]);
});

test("the tables make as many logos as the page tells", () => {
  expect(logoCombinationCount()).toBe(1_438_416);
});
