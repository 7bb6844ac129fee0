/** What a product's data can say; only what is typed is printed. */
export type ProductFieldKey =
  /** Product, its English name, weight of a bag. */
  | "item"
  | "itemEn"
  | "weight"
  | "origin"
  /** Made when, good for how long. */
  | "pdate"
  | "valid"
  /** Exporter, importer and how to reach them. */
  | "exp"
  | "imp"
  | "email"
  | "mobile"
  | "addr"
  /** Packing, codes of packing station and farm. */
  | "pack"
  | "stn"
  | "farm"
  /** Barcode digits, ingredients, how to store it. */
  | "bar"
  | "ing"
  | "stor";

export type ProductFields = Partial<Record<ProductFieldKey, string>>;

/** A line that the user added: label and value. */
export interface ExtraLine {
  l: string;
  v: string;
}

/** Of the printed captions; whatever else is stored counts as Arabic. */
export type CaptionLanguage = "ar" | "en" | "both";

/** Table, centred card, small strip, wide label. */
export type CardLayout = "tbl" | "ctr" | "strip" | "wide";

/** A product's data in a ready layout, to be printed on bags and cartons. */
export interface ProductCard {
  /** Starts "pt-". */
  id: string;
  /** Made, ms. */
  at: number;
  /** Empty: the layout's own title. */
  title: string;
  f: ProductFields;
  x: ExtraLine[];
  /** Number of its palette. */
  pal: number;
  v: CardLayout;
  lg: CaptionLanguage;
  /** Made with the sample values. */
  demo?: boolean;
}

/** Flat bag, bag with side folds, woven sack, shopping bag, box, label. */
export type PackageShape = "flat" | "gus" | "sack" | "shop" | "box" | "lbl";

/** What a printing house prints on a bag, box or label. */
export interface PrintDesign {
  /** Starts "pd-". */
  id: string;
  at: number;
  name: string;
  /** Customer and product. */
  cust: string;
  prod: string;
  shape: PackageShape;
  /** Width and height, mm. */
  mw: number;
  mh: number;
  /** Background colour, #rrggbb like all colours here. */
  bg: string;
  f: ProductFields;
  x: ExtraLine[];
  lg: CaptionLanguage;
  /** The first lies at the back. */
  els: DesignElement[];
  /** The user's own layout. */
  tpl?: boolean;
  /** Bleed, mm, and crop marks of the exported file. */
  bl?: number;
  cm?: boolean;
}

/** Text, product data, picture, barcode, rectangle or ellipse, ornamental frame. */
export type ElementKind = "text" | "card" | "img" | "bar" | "rect" | "frm";

/** Every length follows the design, so that one record draws at any size. */
export interface DesignElement {
  /** Starts "pe-". */
  id: string;
  k: ElementKind;
  /** Its box in percent of the design's width and height, from the top left corner in either language. */
  x: number;
  y: number;
  w: number;
  h: number;
  /** Hidden; locked against dragging. */
  hid?: boolean;
  lk?: boolean;
  /** Opacity, 0 to 1. */
  op?: number;
  /** Text, in which "{item}" stands for a product field; title of product data; digits of a barcode. */
  t?: string;
  /** Font size in percent of the design's width; bold; italic; right, centred or left; number of the font. */
  sz?: number;
  b?: boolean;
  it?: boolean;
  al?: "r" | "c" | "l";
  fnt?: number;
  /** Letter spacing in thousandths of the design's width. */
  ls?: number;
  /** Colour of a text, a border or a frame. */
  col?: string;
  /** Layout and palette of product data. */
  cv?: CardLayout;
  pal?: number;
  /** Picture as a data URL; "" is a place for one. */
  img?: string;
  /** Fill; the second colour makes it a gradient, whose angle is in degrees (90: downwards). */
  bg?: string;
  bg2?: string;
  gd?: number;
  /** Rounding in percent of the shorter side; 50 makes a circle of a square, a capsule of a long box. */
  rd?: number;
  /** Line of a border or frame in thousandths of the design's width. */
  bd?: number;
  /** Style of a frame. */
  fs?: number;
}

export type LogoLayout =
  | "stack"
  | "side"
  | "mono"
  | "word"
  | "badge"
  | "stackrev"
  | "frame"
  | "band"
  | "inline";

/** A company's logo, put together from ready parts. */
export interface Logo {
  /** Starts "lg-". */
  id: string;
  at: number;
  /** Company, the line under it, the letters in the shape ("" takes them from the name). */
  name: string;
  tag: string;
  ini: string;
  lay: LogoLayout;
  /** Numbers of shape, icon and font. */
  shp: number;
  ico: number;
  fnt: number;
  /** What stands in the shape. */
  inner: "ini" | "icon" | "none";
  /** Main colour, details, what stands in the shape. */
  c1: string;
  c2: string;
  c3: string;
  /** A colour, or "none". */
  bg: string;
}
