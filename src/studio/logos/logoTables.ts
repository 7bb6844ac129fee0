/*
 * Holds the fixed choices a logo is drawn from: shapes, icons, fonts, colour pairs, backgrounds
 * and layouts. logoSvg.ts looks up shapes, icons and fonts by the index a logo stores, so
 * inserting, removing or moving a row changes what saved logos show. An index outside the table
 * falls back to the last shape, the first icon or the first font. Shape outlines and icon paths go
 * into the picture unescaped and must be well-formed as written here, while font families are
 * escaped there and may hold double quotes.
 */
import type { Logo, LogoLayout } from "../../core/records/studio.ts";
import { heavyFont, naskhFont } from "../words.ts";

/** Corner k of n lies at this radius, the first one straight up; every second one may lie further in. */
function polygon(corners: number, inner = 1): string {
  // With inner below 1 the number of corners must be even, or the first and last corner, which are
  // neighbours, would both lie at radius 1. A star of five points is therefore polygon(10, 0.42).
  const points = Array.from({ length: corners }, (_, k) => {
    // In SVG y grows downward, so taking off a quarter turn puts corner 0 at (0, -1), the top, and
    // the next corners follow clockwise.
    const angle = (2 * Math.PI * k) / corners - Math.PI / 2;
    // In polygon(10, 0.42) corner 1 lies at 0.42 and comes out as 0.247,-0.340.
    const radius = k % 2 === 0 ? 1 : inner;
    // The largest shape is drawn at a scale of 280, where rounding to three decimals shifts a
    // coordinate by at most 0.14 of the picture's 800 units.
    return `${(Math.cos(angle) * radius).toFixed(3)},${(Math.sin(angle) * radius).toFixed(3)}`;
  });
  return `<polygon points="${points.join(" ")}"/>`;
}

/**
 * The const helpers are used while logoShapeNames is being built, so they must stay above it.
 */
const path = (data: string) => `<path d="${data}"/>`;
/**
 * x and y are the top left corner and must be negative: doubling them with the sign turned centres
 * the shape on (0, 0). rectangle(-1, -0.6, 0.6) is 2 wide and 1.2 high, and a corner of half the
 * height makes its ends fully round.
 */
const rectangle = (x: number, y: number, corner: number) =>
  `<rect x="${x}" y="${y}" width="${-2 * x}" height="${-2 * y}" rx="${corner}"/>`;
/**
 * Without cx and cy the centre is (0, 0). Two rows share this outline; the ring that sets the
 * second apart is added by logoShapeGroup, which tests for index 1.
 */
const circle = `<circle r="1"/>`;

/**
 * An outline has no colour or scale of its own: logoShapeGroup wraps it in a group that sets them.
 * The badge layout multiplies room by its radius of 280 to get the width for the name: 1.4 gives
 * 392, but 0.6 gives 168, and below 336 a name of several words is split into two lines.
 */
interface LogoShape {
  name: string;
  /** Outline around (0, 0), most of radius 1. */
  outline: string;
  /** How much of its width takes a text. */
  room: number;
}

/** Their places are stored. */
export const logoShapeNames: readonly LogoShape[] = [
  { name: "دايرة", outline: circle, room: 1.5 },
  { name: "دايرة بإطار", outline: circle, room: 1.4 },
  { name: "مربع مدور", outline: rectangle(-0.9, -0.9, 0.28), room: 1.5 },
  {
    name: "درع",
    outline: path("M0-1L.85-.7V.1Q.85.7 0 1Q-.85.7-.85.1V-.7Z"),
    room: 1.4,
  },
  { name: "سداسي", outline: polygon(6), room: 1.4 },
  { name: "معين", outline: path("M0-1L1 0 0 1-1 0Z"), room: 1.1 },
  { name: "ثماني", outline: polygon(8), room: 1.5 },
  { name: "كبسولة", outline: rectangle(-1, -0.6, 0.6), room: 1.6 },
  { name: "نجمة مسننة", outline: polygon(32, 0.88), room: 1.5 },
  { name: "مستطيل أفقي", outline: rectangle(-1, -0.7, 0.08), room: 1.7 },
  { name: "مستطيل رأسي", outline: rectangle(-0.7, -1, 0.08), room: 1.1 },
  { name: "مثلث", outline: path("M0-1L.95.75H-.95Z"), room: 0.8 },
  { name: "خماسي", outline: polygon(5), room: 1.4 },
  { name: "نجمة ٥", outline: polygon(10, 0.42), room: 0.6 },
  { name: "نجمة ٦", outline: polygon(12, 0.55), room: 0.8 },
  { name: "نجمة ٨", outline: polygon(16, 0.7), room: 1.1 },
  { name: "ختم مسنن", outline: polygon(20, 0.85), room: 1.4 },
  { name: "قوس", outline: path("M-.85 1V-.1A.85.9 0 0 1 .85-.1V1Z"), room: 1.4 },
  {
    name: "قطرة",
    outline: path("M0-1C.6-.3.8.1.8.4A.8.8 0 0 1-.8.4C-.8.1-.6-.3 0-1Z"),
    room: 1.1,
  },
  { name: "شريط", outline: path("M-1-.7H1L.8 0 1 .7H-1L-.8 0Z"), room: 1.5 },
];

/** Name and outline on a grid of 24, drawn with a round pen. Their places are stored. */
export const logoIcons: readonly (readonly [name: string, outline: string])[] = [
  ["نجمة", "M12 2l3 7 7 .3-5.5 4.7 2 7L12 17l-6.5 4 2-7L2 9.3 9 9z"],
  ["ورقة شجر", "M5 19C4 9 10 3 21 3c1 11-5 17-16 16z M3 22c2-6 6-10 11-12"],
  [
    "شمس",
    "M12 8a4 4 0 1 0 .01 0 M12 2v3 M12 19v3 M2 12h3 M19 12h3 M5 5l2 2 M17 17l2 2 M19 5l-2 2 M7 17l-2 2",
  ],
  ["تاج", "M4 17L2 7l5.5 4L12 4l4.5 7L22 7l-2 10z M4 21h16"],
  [
    "ترس",
    "M12 9a3 3 0 1 0 .01 0 M12 5a7 7 0 1 0 .01 0 M12 2v3 M12 19v3 M2 12h3 M19 12h3 M5 5l2 2 M17 17l2 2 M19 5l-2 2 M7 17l-2 2",
  ],
  ["شنطة", "M4 8h16l1 13H3z M8 11V7a4 4 0 0 1 8 0v4"],
  ["علبة", "M12 2l9 5v10l-9 5-9-5V7z M3 7l9 5 9-5 M12 12v10"],
  [
    "شاحنة",
    "M5 17H2V5h12v12H9 M14 9h5l3 4v4h-2 M14 17h2 M7 15a2 2 0 1 0 .01 0 M18 15a2 2 0 1 0 .01 0",
  ],
  ["عربة", "M2 3h3l3 12h11l2-9H6 M9 18a1.5 1.5 0 1 0 .01 0 M18 18a1.5 1.5 0 1 0 .01 0"],
  ["مبنى", "M5 21V3h14v18 M3 21h18 M9 7h1 M14 7h1 M9 11h1 M14 11h1 M10 21v-5h4v5"],
  ["كرة أرضية", "M12 2a10 10 0 1 0 .01 0 M2 12h20 M12 2c-5 5-5 15 0 20 M12 2c5 5 5 15 0 20"],
  ["جوهرة", "M6 3h12l4 6-10 12L2 9z M2 9h20 M12 3L8.5 9 12 21l3.5-12z"],
  [
    "سنابل",
    "M12 22V6 M12 7c-2-2-2-3 0-5 2 2 2 3 0 5z M12 13C8 13 7 10 7 7c3 0 5 2 5 6z M12 13c4 0 5-3 5-6-3 0-5 2-5 6z M12 19c-4 0-5-3-5-6 3 0 5 2 5 6z M12 19c4 0 5-3 5-6-3 0-5 2-5 6z",
  ],
  ["قلب", "M12 21C5 16 2 12 2 8a5 5 0 0 1 10-2 5 5 0 0 1 10 2c0 4-3 8-10 13z"],
  ["كوب", "M4 8h13v8a5 5 0 0 1-5 5H9a5 5 0 0 1-5-5z M17 10h2a3 3 0 0 1 0 6h-2 M8 2v3 M13 2v3"],
  ["نقطة ماء", "M12 2c4 5 7 8.5 7 12.5a7 7 0 0 1-14 0C5 10.5 8 7 12 2z"],
  ["برق", "M13 2L4 14h7l-1 8 9-12h-7z"],
  ["لهب", "M12 22a7 7 0 0 1-7-7c0-4 3-6 4-10 1 1 2 3 2 5 2-1 3-4 2-8 4 3 6 8 6 13a7 7 0 0 1-7 7z"],
  ["مفتاح", "M7 11a4 4 0 1 0 .01 0 M9.8 12.2L20 2 M15 7l3 3 M18 4l2.5 2.5"],
  ["قفل", "M4 11h16v11H4z M8 11V7a4 4 0 0 1 8 0v4 M12 15v3"],
  ["كتاب", "M12 6C9 4 6 4 2 4v15c4 0 7 0 10 2 3-2 6-2 10-2V4c-4 0-7 0-10 2z M12 6v15"],
  ["عملة", "M12 2a10 10 0 1 0 .01 0 M12 5a7 7 0 1 0 .01 0 M12 9v6"],
  ["ميزان", "M12 3v18 M7 21h10 M4 6h16 M4 6l-3 8a3 3 0 0 0 6 0z M20 6l-3 8a3 3 0 0 0 6 0z"],
  ["بيت", "M2 12L12 3l10 9 M5 10v11h14V10 M10 21v-6h4v6"],
  ["رسم صاعد", "M3 3v18h18 M7 15l4-5 4 3 6-8 M17 5h4v4"],
  ["ساعة", "M12 2a10 10 0 1 0 .01 0 M12 6v6l4 2"],
  [
    "طيارة",
    "M12 2c-1 0-2 2-2 4v4l-8 5v2l8-2v4l-3 2v1l5-1 5 1v-1l-3-2v-4l8 2v-2l-8-5V6c0-2-1-4-2-4z",
  ],
  [
    "عربية",
    "M5 17H2v-5l3-1 2-5h9l3 5 3 1v5h-3 M9 17h6 M5 11h14 M7 15a2 2 0 1 0 .01 0 M17 15a2 2 0 1 0 .01 0",
  ],
  ["شاكوش", "M4 3h12c2 0 4 2 5 5H4z M9 8h4v14H9z"],
  ["مقص", "M6 3a3 3 0 1 0 .01 0 M6 15a3 3 0 1 0 .01 0 M8.5 7.5L21 18 M8.5 16.5L21 6"],
  ["شجرة", "M12 2l6 7h-3l5 7H4l5-7H6z M12 16v6"],
  ["حبة بن", "M12 2c5 0 8 5 8 10s-3 10-8 10-8-5-8-10 3-10 8-10z M12 2c-4 5 4 7 2 11s-5 5-2 9"],
  ["هلال", "M20 15A9 9 0 1 1 10 3a8 8 0 0 0 10 12z"],
  ["درع وعلامة", "M12 2l8 3v7c0 5-4 8-8 10-4-2-8-5-8-10V5z M8 12l3 3 5-6"],
  ["وسام", "M12 10a6 6 0 1 0 .01 0 M8.5 11L4 2h5l3 8 3-8h5l-4.5 9"],
  ["موقع", "M12 22c-5-6-8-9-8-13a8 8 0 0 1 16 0c0 4-3 7-8 13z M12 6a3 3 0 1 0 .01 0"],
  ["موبايل", "M7 2h10v20H7z M11 18h2"],
  ["بريد", "M3 5h18v14H3z M3 6l9 7 9-7"],
];

/** Fonts of the viewing device. Their places are stored. */
export const logoFonts: readonly (readonly [name: string, families: string])[] = [
  ["عادي", "Tahoma, Arial, sans-serif"],
  ["كلاسيك", 'Georgia, "Times New Roman", serif'],
  [naskhFont, '"Noto Naskh Arabic", "Traditional Arabic", serif'],
  [heavyFont, 'Impact, "Arial Black", Tahoma, sans-serif'],
  ["آلة كاتبة", '"Courier New", monospace'],
  ["مدور", '"Trebuchet MS", Verdana, sans-serif'],
  ["رفيع", '"Segoe UI", "Helvetica Neue", Arial, sans-serif'],
  ["فخم", 'Palatino, "Book Antiqua", Georgia, serif'],
  ["مضغوط", '"Arial Narrow", "Roboto Condensed", sans-serif'],
];

/**
 * c3 colours what stands inside the shape and the name on the band layout, so c1, which lies
 * behind both, has to be dark enough for white to be read.
 */
const pair = (name: string, c1: string, c2: string) => ({ name, c1, c2, c3: "#ffffff" });

/**
 * A logo keeps the colours themselves, not the index of a pair. The name here labels the pair,
 * whereas a Logo's name is the text drawn, so spreading a whole row over a logo would replace that
 * text.
 */
export const logoColorPairs: readonly ({ name: string } & Pick<Logo, "c1" | "c2" | "c3">)[] = [
  pair("كحلي وذهبي", "#17345c", "#c9a24a"),
  pair("أخضر وذهبي", "#0f5c4b", "#c9a24a"),
  pair("أحمر وكريمي", "#9b1c1c", "#f2e6d0"),
  pair("بني وكريمي", "#5b3a29", "#e0c9a6"),
  pair("أسود وذهبي", "#1a1a1a", "#c9a24a"),
  pair("أزرق وسماوي", "#1e6fd9", "#8cc4ff"),
  pair("بنفسجي وذهبي", "#5b2a86", "#e0b84a"),
  pair("برتقالي وبني", "#e0701a", "#5b3a29"),
  pair("زيتي", "#55672a", "#d8c27a"),
  pair("تركواز وأصفر", "#0e8f8f", "#f2c14e"),
  pair("وردي غامق", "#b0245a", "#f6d6a8"),
  pair("فحمي", "#37474f", "#cfd8dc"),
  pair("ترابي", "#8a5a2b", "#f2e6d0"),
  pair("بحري", "#0b3d5c", "#3fb8af"),
  pair("عنابي وذهبي", "#6d1030", "#d4af37"),
  pair("أخضر وكحلي", "#2e9e5b", "#17345c"),
];

/**
 * hasBackground takes "none" as no ground at all; another value becomes the fill of a rectangle
 * behind the whole picture.
 */
export const logoBackgrounds = [
  { value: "none", label: "شفافة" },
  { value: "#ffffff", label: "أبيض" },
  { value: "#f2e6d0", label: "كريمي" },
] as const;

/**
 * The two flags repeat what elementsOf in logoSvg.ts draws for the layout. It does not read them,
 * so a change there has to be made here too.
 */
interface LogoLayoutRow {
  value: LogoLayout;
  label: string;
  hasShape: boolean;
  hasName: boolean;
}

/**
 * A layout is stored by its value, not by its index. One that is added here without a case of its
 * own in elementsOf is drawn as a badge.
 */
export const logoLayouts: readonly LogoLayoutRow[] = [
  { value: "stack", label: "شكل فوق والاسم تحت", hasShape: true, hasName: true },
  { value: "side", label: "شكل جنب الاسم", hasShape: true, hasName: true },
  { value: "mono", label: "شكل بس", hasShape: true, hasName: false },
  { value: "word", label: "اسم بس", hasShape: false, hasName: true },
  { value: "badge", label: "الاسم جوه الشكل", hasShape: true, hasName: true },
  { value: "stackrev", label: "الاسم فوق والشكل تحت", hasShape: true, hasName: true },
  { value: "frame", label: "الاسم في إطار", hasShape: false, hasName: true },
  { value: "band", label: "الاسم على شريط", hasShape: false, hasName: true },
  { value: "inline", label: "شكل صغير والاسم كبير", hasShape: true, hasName: true },
];
