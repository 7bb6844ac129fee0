import type { PackageShape, PrintDesign } from "../../core/records/studio.ts";
import { heavyFont } from "../words.ts";

/** Name and size in mm that a new design of a shape gets. */
export const packageShapes = {
  flat: { label: "كيس مسطح", mw: 200, mh: 300 },
  gus: { label: "كيس بجوانب (Gusset)", mw: 250, mh: 400 },
  sack: { label: "شوال منسوج", mw: 500, mh: 800 },
  shop: { label: "شنطة تسوق", mw: 300, mh: 400 },
  box: { label: "علبة", mw: 200, mh: 300 },
  lbl: { label: "ملصق", mw: 100, mh: 150 },
} satisfies Record<PackageShape, { label: string; mw: number; mh: number }>;

export const studioColours = [
  "#111111",
  "#ffffff",
  "#5a3a1c",
  "#d9822b",
  "#17345c",
  "#c9a24a",
  "#1f5a3a",
  "#c0392b",
  "#7a1f3d",
  "#f2e6d0",
  "#e8eef7",
  "#fff3c4",
] as const;

/** By a text's `fnt`. */
export const designFontNames = ["عادي", "كلاسيك", "آلة كاتبة", heavyFont] as const;

// Phones have neither Georgia nor Impact, and neither holds Arabic: the program's own fonts stand behind them.
const families = [
  "",
  'Georgia, "Times New Roman", "Tabrixo Amiri", serif',
  '"Courier New", "Tabrixo Naskh", monospace',
  'Impact, "Arial Black", "Tabrixo Bold", sans-serif',
];

/** The font family of a text's `fnt`; `pageFont` is that of the page. */
export const designFontFamily = (font: number | undefined, pageFont: string) =>
  families[font ?? 0] || pageFont;

/** From one line of a text to the next, by its font size. */
export const lineHeight = 1.35;

/** By a frame's `fs`. */
export const frameStyleNames = ["خطين", "حلقات", "موج", "أركان مقوّسة", "معينات", "لآلئ"] as const;

/** By the number of the ready layout; the first has no elements and is not offered. */
export const designTemplateNames = [
  "فاضي",
  "جدول بيانات + عنوان",
  "بطاقة في النص + باركود",
  "صورة كارت العميل + شريط بيانات",
  "ملصق عريض",
  "ملصق تصدير بإطار زخرفي (عربي + إنجليزي)",
  "بطاقة أعمال بتدرج",
  "بطاقة سعر",
  "ملصق منتج بتدرج وإطار",
  "واجهة كيس بإطار وختم",
  "كرتونة شحن (بيانات + باركود + تحذيرات)",
  "ترويسة فاتورة",
] as const;

/** What some ready layouts set besides the elements. The export label also prints both languages. */
export const designTemplateSizes: Partial<
  Record<number, Pick<PrintDesign, "mw" | "mh" | "shape">>
> = {
  5: { mw: 100, mh: 140, shape: "lbl" },
  6: { mw: 90, mh: 50, shape: "lbl" },
  7: { mw: 60, mh: 40, shape: "lbl" },
  8: { mw: 100, mh: 150, shape: "lbl" },
  9: { mw: 200, mh: 300, shape: "flat" },
  10: { mw: 400, mh: 300, shape: "box" },
  11: { mw: 210, mh: 60, shape: "lbl" },
};

const smallest = 20;

/** Width and height in mm as they are drawn: a restored design may hold anything. */
export const designSize = ({ mw, mh }: PrintDesign) => ({
  mw: Math.max(smallest, Number(mw) || smallest),
  mh: Math.max(smallest, Number(mh) || smallest),
});
