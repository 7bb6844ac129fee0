/** What the stylesheet draws for `data-look`. */
export const lookCatalogue = [
  { id: "clean", title: "نظيف", description: "كروت بيضا ناعمة وجداول واضحة" },
  { id: "glass", title: "زجاجي", description: "كروت شفافة بتأثير ضبابي" },
  { id: "navy", title: "ليلي أزرق", description: "كحلي عميق وأرقام هادية" },
  { id: "formal", title: "رسمي", description: "حواف حادة وجداول بخطوط" },
  { id: "warm", title: "دافئ", description: "كريمي بدرجات البني والذهبي" },
  {
    id: "cream",
    title: "كريمي ونيفي",
    description: "خلفية كريمية وكتابة كحلي، كروت مسطحة بإطار رفيع ومسافات منتظمة",
  },
  { id: "glow", title: "مشرق", description: "ألوان زاهية وهيدر منوّر وكروت بإضاءة خفيفة" },
  {
    id: "sage",
    title: "أخضر ورمادي",
    description: "أخضر هادي ورمادي ناعم وأزرار مدورة، على ألوان الإعلان",
  },
  { id: "orig", title: "الأخضر الأصلي", description: "الشكل القديم زي ما هو" },
];

/** Interface fonts. A headings font leaves the running text as it is. */
export const fontCatalogue = [
  { id: "s", title: "الأساسي", description: "واضح وهادي للقراءة الطويلة", headingsOnly: false },
  { id: "k", title: "كوفي عصري", description: "حروف عريضة متزنة", headingsOnly: false },
  { id: "n", title: "نسخ هادئ", description: "نسخ تقليدي مريح للنصوص", headingsOnly: false },
  { id: "a", title: "أميري كلاسيكي", description: "نسخ كتب فاخر", headingsOnly: false },
  { id: "r", title: "رقعة مزخرف", description: "خط رقعة للعناوين فقط", headingsOnly: true },
  { id: "e", title: "كوفي هندسي", description: "كوفي هندسي للعناوين فقط", headingsOnly: true },
  { id: "l", title: "عريض للعناوين", description: "عناوين سميكة بارزة", headingsOnly: true },
];

export interface Palette {
  /** Name under its button. */
  n: string;
  /** Main colour, which carries white text; darker and paler; accent. */
  g: string;
  gd: string;
  gl: string;
  au: string;
}

export const themePalettes: Readonly<Record<string, Palette>> = {
  korvane: { n: "أخضر وذهبي", g: "#0f5f52", gd: "#083f37", gl: "#e6f0ed", au: "#c99a2e" },
  nile: { n: "نيلي", g: "#1c5f8f", gd: "#103d5e", gl: "#e5eff6", au: "#d09a3a" },
  ocean: { n: "محيط", g: "#0b6e7a", gd: "#07484f", gl: "#e2f1f2", au: "#e08a4f" },
  indigo: { n: "نيلي غامق وذهبي", g: "#36448f", gd: "#232c61", gl: "#e9ebf6", au: "#c9a227" },
  royal: { n: "ملكي", g: "#68428f", gd: "#442a60", gl: "#f0eaf6", au: "#cf9f45" },
  ruby: { n: "ياقوت", g: "#8f2740", gd: "#5e1829", gl: "#f7e8ec", au: "#b98a3c" },
  copper: { n: "نحاسي", g: "#98502a", gd: "#63331a", gl: "#f7ebe4", au: "#2f9c95" },
  sand: { n: "رملي", g: "#7d6034", gd: "#523e20", gl: "#f4eee3", au: "#c2803a" },
  graphite: { n: "جرافيت", g: "#444c55", gd: "#2a3036", gl: "#eceef0", au: "#b08d3e" },
};

/** A look, a palette and a mode chosen together. */
export const themePresets = [
  {
    id: "t1",
    title: "الأساسي",
    description: "الأخضر والذهبي المعتاد",
    look: "orig",
    theme: "korvane",
    dark: "light",
  },
  {
    id: "t2",
    title: "كريمي أنيق",
    description: "خلفية كريمية وكتابة كحلي",
    look: "cream",
    theme: "korvane",
    dark: "light",
  },
  {
    id: "t3",
    title: "أخضر هادئ",
    description: "أخضر ورمادي ناعم وأزرار مدورة",
    look: "sage",
    theme: "korvane",
    dark: "light",
  },
  {
    id: "t4",
    title: "مشرق",
    description: "ألوان زاهية وهيدر منوّر",
    look: "glow",
    theme: "korvane",
    dark: "light",
  },
  {
    id: "t5",
    title: "ليلي أزرق",
    description: "كحلي عميق مريح للعين",
    look: "navy",
    theme: "nile",
    dark: "dark",
  },
  {
    id: "t6",
    title: "داكن أنيق",
    description: "وضع داكن بالأخضر",
    look: "clean",
    theme: "korvane",
    dark: "dark",
  },
  {
    id: "t7",
    title: "رسمي رصين",
    description: "حواف حادة وجداول بخطوط",
    look: "formal",
    theme: "graphite",
    dark: "light",
  },
  {
    id: "t8",
    title: "دافئ ذهبي",
    description: "كريمي بدرجات البني",
    look: "warm",
    theme: "sand",
    dark: "light",
  },
  {
    id: "t9",
    title: "نيلي نظيف",
    description: "كروت بيضا وأزرق النيل",
    look: "clean",
    theme: "nile",
    dark: "light",
  },
  {
    id: "t10",
    title: "زجاجي تركواز",
    description: "كروت شفافة بلون المحيط",
    look: "glass",
    theme: "ocean",
    dark: "light",
  },
  {
    id: "t11",
    title: "ملكي بنفسجي",
    description: "بنفسجي هادي ونظيف",
    look: "clean",
    theme: "royal",
    dark: "light",
  },
  {
    id: "t12",
    title: "ياقوت عنابي",
    description: "عنابي رسمي",
    look: "formal",
    theme: "ruby",
    dark: "light",
  },
  {
    id: "t13",
    title: "نيلي وذهبي",
    description: "نيلي عميق بلمسة ذهبية",
    look: "cream",
    theme: "indigo",
    dark: "light",
  },
  {
    id: "t14",
    title: "نحاسي أنيق",
    description: "نحاسي دافئ بلمسة فيروزي",
    look: "warm",
    theme: "copper",
    dark: "light",
  },
] as const;
