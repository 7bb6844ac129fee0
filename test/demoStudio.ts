/*
 * Builds a set of studio records for a demo shop: three print designs, two product cards, two
 * logos and a sales rep with his sales and one payment. Three small factories fill in the
 * defaults, and each call names just what differs. Every record takes its id from the newId passed
 * in, and designs, cards and logos share one timestamp. The emblem stands below demoStudio as a
 * constant, so the function can run only once the module has finished loading.
 */
import type { SalesRep } from "../src/core/records/marketing.ts";
import type { Logo, PrintDesign, ProductCard, ProductFields } from "../src/core/records/studio.ts";
import { formatDayDate } from "../src/core/values/dates.ts";
import type { NewId } from "../src/core/values/ids.ts";
import { templateElements } from "../src/studio/designs/layouts.ts";
import { designTemplateSizes, packageShapes } from "../src/studio/designs/packageTables.ts";

/**
 * Used for both a print design and a product card, which hold this same object. A change made to
 * it in place would show in both.
 */
const rice: ProductFields = {
  item: "أرز مصري فاخر",
  itemEn: "Egyptian Rice",
  weight: "5 كجم",
  origin: "إنتاج مصر",
  pdate: "11/2026",
  valid: "سنة من تاريخ الإنتاج",
  exp: "شركة النور للحبوب",
  pack: "بقالة زهرة النيل",
  bar: "622100000000",
};
const onion: ProductFields = {
  item: "بصل أحمر مجفف",
  itemEn: "Dried Red Onion",
  weight: "25 كجم",
  pdate: "11/2026",
  valid: "11/2028",
  origin: "مصر",
  exp: "بقالة زهرة النيل",
  imp: "مؤسسة الشرق للتوريدات",
  addr: "12 شارع الميناء، جدة",
  mobile: "+966 500 000 000",
  stn: "W-07",
  bar: "622100555012",
  stor: "يحفظ في مكان بارد وجاف Keep cool & dry",
};

/** What the shop had printed: bag, export label and price card, with their cards and logos. */
export function demoStudio(at: number, newId: NewId) {
  // Later spreads win: the template's size replaces the defaults, and more replaces anything
  // before it, such as the name taken from the item. A template without a size of its own falls
  // back to the flat package shape. Image elements get the emblem, and an element's text is
  // swapped only when the whole text is a key in changes, as "00.00 ج" becomes "96 ج" on the price
  // card.
  const design = (
    template: number,
    f: ProductFields,
    more: Partial<PrintDesign>,
    changes: Record<string, string> = {},
  ): PrintDesign => ({
    id: newId("pd"),
    at,
    name: f.item ?? "",
    cust: "",
    prod: f.item ?? "",
    bg: "#ffffff",
    f,
    x: [],
    lg: "ar",
    ...(designTemplateSizes[template] ?? { ...packageShapes.flat, shape: "flat" }),
    els: templateElements(template, f.item ?? "", newId).map((element) => ({
      ...element,
      ...(element.k === "img" && { img: emblem }),
      ...(element.t && changes[element.t] && { t: changes[element.t] }),
    })),
    ...more,
  });
  // The fields object is stored as passed, not copied, and more comes last so that it can override
  // the table view, palette and language.
  const card = (f: ProductFields, more: Partial<ProductCard>): ProductCard => ({
    id: newId("pt"),
    at,
    title: "",
    f,
    x: [],
    pal: 0,
    v: "tbl",
    lg: "ar",
    ...more,
  });
  const logo = (more: Partial<Logo>): Logo => ({
    id: newId("lg"),
    at,
    name: "زهرة النيل",
    tag: "بقالة وحبوب",
    ini: "",
    lay: "stack",
    shp: 1,
    ico: 12,
    fnt: 0,
    inner: "icon",
    c1: "#17345c",
    c2: "#c9a24a",
    c3: "#ffffff",
    bg: "none",
    ...more,
  });
  const d = formatDayDate(at);
  const cur = "EGP";
  // Both sales and the payment point to this rep by id, so the id is made once here and reused.
  const rep: SalesRep = {
    id: newId("mr"),
    name: "وليد حسن",
    ph: "01098765432",
    mode: "pct",
    rate: 2.5,
  };
  // The commissions are written out, not calculated, and have to agree with the rep's rate: 2.5 %
  // of 12,500 is 312.5 and of 4,200 is 105. Together that is 417.5, and with 300 paid 117.5 is
  // still open. Whoever changes an amount or the rate must change these too.
  return {
    printDesigns: [
      design(9, rice, { name: "كيس أرز 5 كجم", bl: 3, cm: true }),
      design(5, onion, { name: "ملصق تصدير البصل", cust: "مؤسسة الشرق للتوريدات", lg: "both" }),
      design(7, { item: "بن محوج 200 جم" }, { name: "بطاقة سعر البن" }, { "00.00 ج": "96 ج" }),
    ],
    productCards: [card(rice, { v: "strip", pal: 1 }), card(onion, { lg: "both" })],
    logos: [
      logo({}),
      logo({ name: "Nile Flower", tag: "Grains", lay: "inline", shp: 4, c1: "#0f5c4b" }),
    ],
    marketing: {
      reps: [rep],
      sales: [
        { id: newId("ms"), rep: rep.id, d, what: "أرز بالجملة", amt: 12_500, cur, comm: 312.5 },
        { id: newId("ms"), rep: rep.id, d, what: "زيت للكافيهات", amt: 4200, cur, comm: 105 },
      ],
      pays: [{ id: newId("mp"), rep: rep.id, d, amt: 300, cur, n: "نقدي" }],
    },
  };
}

/** A round seal with an ear of wheat, as a customer would send his logo. */
const emblem = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400" viewBox="-10 -10 20 20">' +
    '<circle r="9.6" fill="#17345c" stroke="#c9a24a" stroke-width=".5"/>' +
    '<circle r="8" fill="none" stroke="#c9a24a" stroke-width=".3"/>' +
    '<g fill="#fff">' +
    '<rect x="-.3" y="-3" width=".6" height="9" rx=".3"/><ellipse cy="-4.6" rx="1" ry="1.7"/>' +
    [-2, 0.6, 3.2]
      .flatMap((y) =>
        [-1, 1].map(
          (side) =>
            `<ellipse rx="1" ry="1.8" transform="translate(${1.7 * side} ${y}) rotate(${35 * side})"/>`,
        ),
      )
      .join("") +
    "</g></svg>",
)}`;
