/*
 * Holds the fields, palettes and sample values of a product card, and turns a card's record into
 * the captioned lines that are drawn. The fixed fields come first, in table order, and the card's
 * own extra lines follow. Captions of the fixed fields depend on the card's language choice, and a
 * line lacking either caption or value is left out.
 */
import type {
  CaptionLanguage,
  ProductCard,
  ProductFieldKey,
  ProductFields,
} from "../../core/records/studio.ts";

/** In the order in which they are typed and drawn. */
export const productCardFields: readonly [key: ProductFieldKey, arabic: string, english: string][] =
  [
    ["item", "الصنف", "Product"],
    ["weight", "وزن الشكارة", "Bag weight"],
    ["origin", "بلد المنشأ", "Origin"],
    ["pdate", "تاريخ الإنتاج", "Production date"],
    ["valid", "الصلاحية", "Validity"],
    ["exp", "الشركة المصدرة", "Exporter"],
    ["imp", "الشركة المستوردة", "Importer"],
    ["email", "Email", "Email"],
    ["mobile", "Mobile", "Mobile"],
    ["addr", "العنوان", "Address"],
    ["pack", "التعبئة", "Packing"],
    ["stn", "كود المحطة", "Station code"],
    ["farm", "كود المزرعة", "Farm code"],
    ["bar", "الباركود", "Barcode"],
    ["ing", "المكونات", "Ingredients"],
  ];

/** Main colour, details, light ground. */
export const productCardPalettes = [
  { name: "بني وذهبي", main: "#5a3a1c", accent: "#d9822b", tint: "#fdf3ea" },
  { name: "كحلي وذهبي", main: "#17345c", accent: "#c9a24a", tint: "#eef3fa" },
  { name: "أخضر", main: "#1f5a3a", accent: "#d4a72c", tint: "#eef7f0" },
  { name: "أسود وأحمر", main: "#222222", accent: "#c0392b", tint: "#f4f4f4" },
] as const;

// No phrases: what is drawn keeps its own language.
export const productCardDemo: ProductFields = {
  item: "منتج تجريبي",
  weight: "30 kg",
  pdate: "نوفمبر 2026",
  valid: "عامين من تاريخ الإنتاج",
  exp: "شركة التصدير التجريبية",
  imp: "شركة الاستيراد التجريبية",
  email: "info@example.com",
  mobile: "00000000",
  addr: "عنوان تجريبي - مدينة تجريبية",
  pack: "محطة تجريبية",
  stn: "DEMO-00.00.00.01",
  farm: "DEMO-00.00.00.02",
};

/** What the drawing of a card needs of its record. */
export type CardData = Pick<ProductCard, "title" | "f" | "x" | "pal" | "v" | "lg">;

export type CardLine = [caption: string, value: string];

/**
 * Any choice but en and both gives the Arabic alone. With both, the first field reads "الصنف /
 * Product", while Email, whose two captions are equal, is not written twice.
 */
export function cardCaption(arabic: string, english: string, lg: CaptionLanguage): string {
  if (lg === "en") return english;
  return lg === "both" && arabic !== english ? `${arabic} / ${english}` : arabic;
}

/** What was filled in, with its captions. */
export function productCardLines({ f, x, lg }: Pick<CardData, "f" | "x" | "lg">): CardLine[] {
  // A field missing from the record counts as blank, as does one holding only spaces.
  const fields = productCardFields.map(([key, arabic, english]): CardLine => [
    cardCaption(arabic, english, lg),
    (f[key] ?? "").trim(),
  ]);
  // An extra line has a single caption, so lg has no effect on it.
  const own = x.map(({ l, v }): CardLine => [l.trim(), v.trim()]);
  // Filtering comes after trimming, so spaces alone don't keep a line. When nothing is left,
  // exportProductCard refuses the card.
  return [...fields, ...own].filter(([caption, value]) => caption && value);
}

// No phrases: what is drawn keeps its own language.
export const productCardTitle = ({ title, lg }: Pick<CardData, "title" | "lg">): string =>
  title.trim() || (lg === "en" ? "Product ID card" : "كارتة تعريف منتج");
