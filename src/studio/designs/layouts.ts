import type { CardLayout, DesignElement, PrintDesign } from "../../core/records/studio.ts";
import type { NewId } from "../../core/values/ids.ts";
import { designTemplateSizes, lineHeight, packageShapes } from "./packageTables.ts";

type PaperSize = Pick<PrintDesign, "mw" | "mh">;

/**
 * The elements of a ready layout, 1 to 11, on paper of this size; other numbers have none. Without a title most show the
 * design's own product name.
 */
export function templateElements(
  number: number,
  title: string,
  newId: NewId,
  size: PaperSize = designTemplateSizes[number] ?? packageShapes.flat,
): DesignElement[] {
  const elements = layouts[number]?.(title, size) ?? [];
  return elements.map((element) => {
    const own = textAt(element);
    return { id: newId("pe"), ...element, ...(own && { sz: textSize(own, element.t, size) }) };
  });
}

/** The elements on paper of another size: what still is as large as its layout made it is fitted anew. */
export const withFittingParts = (
  elements: readonly DesignElement[],
  from: PaperSize,
  to: PaperSize,
): DesignElement[] =>
  elements.map((element) => {
    const place = barcodePlaces.find((one) => isAt(barcode(one, from), element));
    if (place) return { ...element, ...barcodeBox(place, to) };
    const own = textAt(element);
    return own && element.sz === textSize(own, element.t, from)
      ? { ...element, sz: textSize(own, element.t, to) }
      : element;
  });

/** The size of a text that is written anew: as long as its layout sets it, it follows the words. */
export function retypedSize(element: DesignElement, t: string, paper: PaperSize) {
  const own = textAt(element);
  return own && element.sz === textSize(own, element.t, paper)
    ? textSize(own, t, paper)
    : element.sz;
}

/** A long text is set smaller, on as many lines as suit its box: on a coloured band no letter may run over the edge. */
function textSize({ t: own, w, h, b, sz = 5 }: Part, t = "", { mw, mh }: PaperSize): number {
  const count = (letters: RegExp) => t.match(letters)?.length ?? 0;
  // Of the font size, generously.
  const letters = t.length - 0.15 * count(/[\u0600-\u06ff]/g) + 0.25 * count(/[A-Z]/g);
  const wide = (b ? 0.57 : 0.52) * letters;
  const sizes = [1, 2, 3].map((lines) => {
    // Lines break between words and are never quite full.
    const room = lines === 1 ? w : 0.85 * lines * w;
    // The layout's own words have the room that it gives them.
    return Math.min(t === own ? sz : room / wide, (h * mh) / mw / (lineHeight * lines));
  });
  const fitting = Math.max(...sizes);
  return fitting >= sz ? sz : Math.max(1, Math.floor(2 * fitting) / 2);
}

/** The text of a layout that stands in the element's place. */
const textAt = (element: Part) => texts.find((one) => isAt(one, element));

const isAt = (one: Part, { k, x, y, w, h }: Part) =>
  one.k === k && one.x === x && one.y === y && one.w === w && one.h === h;

/** With bars of their full size, four dots each on a sheet of labels. */
const easyBarcodeMm = 37;

type Part = Omit<DesignElement, "id">;
type Box = readonly [x: number, y: number, w: number, h: number];

const at = ([x, y, w, h]: Box) => ({ x, y, w, h });

/** Centred and bold; `more` says otherwise. */
const text = (box: Box, t: string, sz: number, col: string, more?: Partial<Part>): Part => ({
  k: "text",
  ...at(box),
  t,
  sz,
  b: true,
  col,
  al: "c",
  ...more,
});
const shape = (box: Box, bg: string, more?: Partial<Part>): Part => ({
  k: "rect",
  ...at(box),
  bg,
  ...more,
});
const data = (box: Box, cv: CardLayout, pal: number): Part => ({ k: "card", ...at(box), cv, pal });
const frame = (box: Box, fs: number, col: string, bd: number): Part => ({
  k: "frm",
  ...at(box),
  fs,
  col,
  bd,
});
const picture = (box: Box): Part => ({ k: "img", ...at(box), img: "" });

interface BarcodePlace {
  box: Box;
  /** From where to where nothing else stands beside it, percent. */
  free: readonly [start: number, end: number];
}

const barcode = (place: BarcodePlace, size: PaperSize): Part => ({
  k: "bar",
  ...barcodeBox(place, size),
  t: "",
});

/** On small paper a barcode takes as much of its free room as a scanner needs. */
function barcodeBox({ box, free: [start, end] }: BarcodePlace, { mw }: PaperSize) {
  const [x, y, w, h] = box;
  const wide = Math.max(w, Math.min(end - start, Math.ceil((100 * easyBarcodeMm) / mw)));
  return at([Math.min(Math.max(start, x + (w - wide) / 2), end - wide), y, wide, h]);
}

const navy = "#17345c";
const brown = "#5a3a1c";
const gold = "#c9a24a";
const orange = "#d9822b";
const red = "#c0392b";
const white = "#ffffff";
const grey = "#555555";

const thin = { b: false };
const heavy = { fnt: 3 };
const atRight = { al: "r" } as const;

/** What stands on a paper until somebody writes over it. */
// No phrases: what is printed keeps its language.
export const samples = {
  text: "نص جديد",
  product: "اسم المنتج",
  company: "اسم الشركة",
  person: "الاسم - المسمى الوظيفي",
  phone: "تليفون: 01XXXXXXXXX",
  address: "العنوان: ................",
  price: "00.00 ج",
  business: "اسم النشاط",
  contact: "تليفون: ........ | العنوان: ........",
};

const belowCard: BarcodePlace = { box: [25, 83, 50, 14], free: [0, 100] };
const besideStorage: BarcodePlace = { box: [52, 83, 40, 11], free: [49, 94] };
const footOfLabel: BarcodePlace = { box: [25, 84, 50, 12], free: [4, 96] };
const footOfBag: BarcodePlace = { box: [30, 85, 40, 11], free: [5, 95] };
const besideCard: BarcodePlace = { box: [64, 24, 32, 22], free: [60, 98] };
const barcodePlaces = [belowCard, besideStorage, footOfLabel, footOfBag, besideCard];

// No phrases: what is printed keeps its language.
const layouts: Partial<Record<number, (title: string, size: PaperSize) => Part[]>> = {
  1: (title) => [
    shape([0, 0, 100, 14], brown),
    text([5, 3.5, 90, 8], title || samples.product, 7, white),
    data([4, 18, 92, 78], "tbl", 0),
  ],
  2: (title, size) => [
    text([5, 4, 90, 8], title || samples.product, 8, navy),
    data([6, 16, 88, 62], "ctr", 1),
    barcode(belowCard, size),
  ],
  3: () => [picture([5, 4, 90, 52]), data([5, 60, 90, 36], "strip", 2)],
  4: () => [data([3, 20, 94, 60], "wide", 3)],
  // Export label in both languages.
  5: (_, size) => [
    frame([1.5, 1.2, 97, 97.6], 1, navy, 3),
    frame([5, 4.5, 90, 91], 0, navy, 2),
    picture([30, 6.5, 40, 13]),
    text([8, 21, 84, 8], "{item}", 7, navy, heavy),
    text([8, 28.5, 84, 5], "{itemEn}", 4, navy),
    shape([10, 34.5, 80, 25], white, { rd: 12, bd: 2, col: navy }),
    text([12, 36.5, 76, 5], "الوزن الصافي / Net weight: {weight}", 3.6, navy),
    text([12, 42.5, 76, 5], "تاريخ الإنتاج / Production: {pdate}", 3.6, navy),
    text([12, 48.5, 76, 5], "تاريخ الانتهاء / Expiry: {valid}", 3.6, navy),
    text([12, 54.5, 76, 5], "المنشأ / Origin: {origin}", 3.6, navy),
    text([10, 61.5, 80, 4], "المستورد / Importer", 3, navy, thin),
    text([8, 65.5, 84, 7], "{imp}", 5.2, navy, heavy),
    text([8, 73, 84, 4], "{addr}", 3, "#333333", thin),
    text([8, 77, 84, 4], "{mobile}", 3, "#333333", thin),
    text([8, 83, 40, 11], "{stor}", 3, navy),
    barcode(besideStorage, size),
  ],
  // Business card.
  6: () => [
    shape([0, 0, 100, 100], navy, { bg2: "#0b1f3d", gd: 45 }),
    shape([0, 92, 100, 8], gold, { bg2: "#e8d08a", gd: 0 }),
    picture([6, 12, 28, 40]),
    text([38, 12, 56, 22], samples.company, 8, white, atRight),
    text([38, 36, 56, 12], samples.person, 4.5, gold, { ...atRight, ...thin }),
    text([38, 58, 56, 10], samples.phone, 4, white, { ...atRight, ...thin }),
    text([38, 72, 56, 10], samples.address, 4, white, { ...atRight, ...thin }),
  ],
  // Price card.
  7: (title) => [
    shape([0, 0, 100, 34], orange, { bg2: red, gd: 90 }),
    text([5, 5, 90, 24], title || "{item}", 9, white),
    shape([8, 40, 84, 38], white, { rd: 20, bd: 3, col: red }),
    text([10, 44, 80, 30], samples.price, 14, red, heavy),
    text([5, 83, 90, 12], "السعر شامل الضريبة", 4, grey, thin),
  ],
  // Product label.
  8: (title, size) => [
    shape([0, 0, 100, 100], "#fff3c4", { bg2: "#f2e6d0", gd: 90 }),
    shape([0, 0, 100, 22], brown, { bg2: "#3a2410", gd: 90 }),
    text([5, 3, 90, 10], title || "{item}", 9, white, heavy),
    text([5, 13, 90, 6], "{itemEn}", 4.5, "#f2e6d0", thin),
    data([6, 26, 88, 54], "ctr", 1),
    barcode(footOfLabel, size),
    frame([2, 1.5, 96, 97], 0, brown, 2),
  ],
  // Front of a bag.
  9: (title, size) => [
    shape([0, 0, 100, 100], "#f2e6d0", { bg2: white, gd: 90 }),
    picture([30, 5, 40, 14]),
    text([5, 21, 90, 14], title || "{item}", 11, navy, heavy),
    shape([30, 40, 40, 27], orange, { bg2: gold, gd: 135, rd: 50 }),
    text([32, 49, 36, 12], "{weight}", 9, white),
    text([5, 72, 90, 8], "{origin}", 4.5, navy, thin),
    barcode(footOfBag, size),
    frame([2, 2, 96, 96], 1, navy, 3),
  ],
  // Shipping carton.
  10: (title, size) => [
    shape([0, 0, 100, 18], "#7a4a22", { bg2: brown, gd: 90 }),
    text([3, 3, 94, 12], title || "{item}", 6, white, heavy),
    data([3, 22, 56, 70], "tbl", 0),
    barcode(besideCard, size),
    text([64, 50, 32, 9], "THIS SIDE UP ↑ هذا الجانب لأعلى", 2.4, "#111111"),
    text([64, 62, 32, 9], "قابل للكسر / FRAGILE", 3, red),
    text([64, 74, 32, 12], "يحفظ بعيدا عن الرطوبة / Keep dry", 2.4, grey, thin),
    frame([1, 1, 98, 98], 0, brown, 2),
  ],
  // Letterhead.
  11: (title) => [
    picture([76, 10, 21, 78]),
    text([30, 12, 44, 38], title || samples.business, 4.6, navy, atRight),
    text([30, 52, 44, 36], samples.contact, 2.4, grey, {
      ...atRight,
      ...thin,
    }),
    text([3, 14, 24, 40], "فاتورة", 6, gold, { al: "l" }),
    shape([3, 93, 94, 2], navy, { bg2: gold, gd: 0 }),
  ],
};

const texts = Object.values(layouts).flatMap(
  (layout) => layout?.("", packageShapes.flat).filter(({ k }) => k === "text") ?? [],
);
