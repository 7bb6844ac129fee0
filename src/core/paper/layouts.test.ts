/*
 * Checks the page layouts by the drawings they return, without a canvas or a PDF. A simple measure
 * makes widths predictable, and fixed surroundings keep dates and company texts the same in each
 * run. The helpers `layOut`, `plain` and `goods` fill in a small document or statement, so that a
 * test names just what matters to it. `textsOf`, `find` and `edges` then read texts, places and
 * widths back from the pages. Several tests go through many row counts, because faults at a page
 * break show only at certain lengths.
 */
import { expect, test } from "vitest";

import { loadEnglish } from "../language/translate.ts";
import { layOutDocument } from "./documentLayout.ts";
import type { Drawing, Measure, PaperPages, TextDrawing } from "./drawings.ts";
import { layOutGoodsStatement } from "./goodsStatement.ts";
import { layOutPlainStatement } from "./plainStatement.ts";
import type { PrintBlock, PrintDocument } from "./printDocument.ts";
import type { ReportRow } from "./reportModel.ts";
import { reportDocument } from "./reportPdf.ts";
import type { StatementModel, StatementRow } from "./statementModel.ts";

/** Every letter is half as wide as it is high. */
const measure: Measure = (text, { size }) => ([...text].length * size) / 2;

/**
 * `now` is built from local parts, with 2 for March, so the foot reads 05/03/2026 14:07 in
 * whatever time zone the tests run.
 */
const surroundings = {
  measure,
  logo: undefined,
  companyLine: "محل النور",
  companyNote: "شكرًا لكم",
  // A code of a single square: its `module` is then the width of the whole code, which the test of
  // its place relies on.
  encodeQr: () => [[true]],
  now: new Date(2026, 2, 5, 14, 7).getTime(),
  today: "05/03/2026",
};
const layOut = (document: Partial<PrintDocument>) =>
  layOutDocument({ title: "عنوان", meta: [], blocks: [], ...document }, surroundings);

const isText = (drawing: Drawing): drawing is TextDrawing => drawing.kind === "text";
const textsOf = ({ pages }: PaperPages) =>
  pages.map((drawings) => drawings.filter(isText).map(({ text }) => text));
/**
 * Gives the first text that matches exactly. If there is none, the result is undefined despite its
 * type, and the test fails when it reads a property.
 */
const find = ({ pages }: PaperPages, wanted: string) =>
  pages
    .flat()
    .filter(isText)
    .find(({ text }) => text === wanted)!;
/** Its two edges, from the left of an Arabic page 1240 wide. */
const edges = ({ text, start, align, shift = 0, size }: TextDrawing) => {
  // With ten letters of size 20, `start` 70 and align "start", the width is 100 and the edges are
  // 1070 and 1170. This holds for Arabic pages only; English ones count `start` from the left, so
  // their tests work out edges themselves.
  const width = measure(text, { size });
  const right = 1240 - start + shift + { start: 0, center: width / 2, end: width }[align];
  return [right - width, right] as const;
};

/**
 * The shares apply to 1100 pixels, the page without its margins of 70: columns of 110, 660 and
 * 330. `more` comes last and can replace the headings or widths.
 */
const table = (rows: string[][], more: object = {}): PrintBlock => ({
  k: "table",
  head: ["#", "الصنف", "السعر"],
  w: [0.1, 0.6, 0.3],
  rows,
  ...more,
});

test("a document without blocks is one page with head and foot", () => {
  // Texts are compared in the order they are drawn. Of four meta entries three appear; the fourth
  // is left out.
  expect(textsOf(layOut({ meta: ["1", "2", "3", "4"] }))).toEqual([
    [
      "زهرلون",
      "محل النور",
      "عنوان",
      "1",
      "2",
      "3",
      "شكرًا لكم",
      "صفحة 1 من 1",
      "زهرلون",
      "05/03/2026 14:07",
    ],
  ]);
  // An empty brand takes away the name at the top together with the company's line and note, but
  // the foot keeps the app's name.
  expect(textsOf(layOut({ brand: "", lg: "en" }))).toEqual([
    ["عنوان", "Page 1 of 1", "Zahralon", "05/03/2026 14:07"],
  ]);
});

test("an English paper names the business from left to right, part by part", () => {
  const companyLine = "محل النور — 0100 123 4567 — Tax no.: 123-456";
  const papers = layOutDocument(
    { lg: "en", title: "Invoice", meta: [], blocks: [] },
    { ...surroundings, companyLine },
  );
  const line = papers.pages[0]!.filter(isText).filter(({ y }) => y === 180);
  // The marks that isolate the direction of a text are invisible, so they are taken out before
  // comparing.
  expect(line.map(({ text }) => text.replace(/[\u2066-\u2069]/g, "")).join("")).toBe(companyLine);
  const starts = line.map(({ start }) => start);
  // Sorts a copy, as `sort` works in place and would otherwise make the comparison true for any
  // order.
  expect(starts).toEqual([...starts].sort((a, b) => a - b));
});

test("a long line about the business breaks between its parts", () => {
  const parts = [
    "محل النور للأدوات الكهربائية",
    "15 شارع الجمهورية وسط البلد",
    "رقم ضريبي/سجل: 123-456-789",
  ];
  const papers = layOutDocument(
    { title: "عنوان", meta: [], blocks: [] },
    { ...surroundings, companyLine: parts.join(" — ") },
  );
  // The first two parts still fit on one line together, separator included; the third moves whole
  // to the next.
  expect(textsOf(papers)[0]).toEqual(
    expect.arrayContaining([parts.slice(0, 2).join(" — "), parts[2]]),
  );
});

test("a long table repeats its head on every page and ends above the foot", () => {
  const rows = Array.from({ length: 60 }, (_, index) => [`${index + 1}`, "صنف", "5"]);
  const papers = layOut({ blocks: [table(rows, { foot: ["", "الإجمالي", "300"] })] });
  const texts = textsOf(papers);
  expect(texts).toHaveLength(3);
  for (const [index, page] of texts.entries()) {
    expect(page.filter((text) => text === "الصنف")).toHaveLength(1);
    expect(page).toContain(`صفحة ${index + 1} من 3`);
  }
  const drawn = texts.flat();
  for (const [number] of rows) expect(drawn).toContain(number);
  // What stands at 1676 or lower belongs to the foot of the page. All the rest, the table's last
  // row included, has to be placed at 1634 or above.
  const ends = papers.pages
    .flat()
    .filter(({ y }) => y < 1676)
    .map((drawing) => drawing.y);
  expect(Math.max(...ends)).toBeLessThanOrEqual(1634);
});

test("figures stand with units under units and are never cut", () => {
  const rows = [
    ["1", "أ", "1,126,480.25"],
    ["2", "ب", "37.5"],
    ["3", "ج", "-400"],
  ];
  // The last column is 0.08 of 1100, so 88 pixels, and lies at the left margin. The longest sum
  // has 12 characters, which fit at size 14 with 84 pixels but not at 15 with 90.
  const papers = layOut({ blocks: [table(rows, { w: [0.1, 0.82, 0.08] })] });
  const [long, short, whole] = rows.map((row) => find(papers, row[2]!));
  expect(new Set([long, short, whole].map((cell) => cell?.size)).size).toBe(1);
  const letter = long!.size / 2;
  // Leaving out ".25" takes three letters off the right edge and leaving out ".5" takes two; all
  // three figures must then end their units at the same place. One common size is what makes this
  // possible.
  const unitsEnd = edges(long!)[1] - 3 * letter;
  expect(edges(short!)[1] - 2 * letter).toBeCloseTo(unitsEnd);
  expect(edges(whole!)[1]).toBeCloseTo(unitsEnd);
  expect(edges(long!)[0]).toBeGreaterThanOrEqual(70);
  expect(edges(long!)[1]).toBeLessThanOrEqual(70 + 88);
});

test("a long name takes two lines of its row, an endless one ends in dots", () => {
  const long = "لمبة ليد ضوء أبيض ".repeat(4).trim();
  const rows = [
    ["1", long, ""],
    ["2", `${long} `.repeat(9), ""],
    ["3", "س".repeat(400), ""],
    ["4", `${"س7".repeat(60)} ${long} ${long} ${long}`, ""],
  ];
  const papers = layOut({ blocks: [table(rows)] });
  const names = papers.pages[0]!.filter(isText).filter(({ text }) =>
    /^(لمبة|ليد|ضوء|أبيض|س[س7])/.test(text),
  );
  const [first, second, ...others] = names;
  expect(`${first!.text} ${second!.text}`).toBe(long);
  // In order: two lines of the second row, two of the third, one of the fourth. A word of letters
  // alone can be broken anywhere, so 400 of them fill two lines. One with digits is not broken
  // and, being too wide, leaves a single line that is cut.
  expect(others.map(({ text }) => text.endsWith("…"))).toEqual([false, true, false, true, true]);
  // The names' column ends at 400: the right margin at 1170, less 110 for the numbers and 660 for
  // the names.
  for (const name of names) expect(edges(name)[0]).toBeGreaterThanOrEqual(1170 - 110 - 660);
});

test("words and headings too wide for their column take two lines instead of being cut", () => {
  const head = ["#", "Item", "Average days to pay"];
  // The last column has just 110 pixels, too few for its heading or its cell on one line.
  const block = table([["1", "Rice", "Egyptian pound"]], { head, w: [0.1, 0.8, 0.1] });
  const [texts] = textsOf(layOut({ blocks: [block], lg: "en" }));
  expect(texts).toEqual(expect.arrayContaining(["Average", "days to pay", "Egyptian", "pound"]));
});

test("a name too long for two lines of its row is drawn smaller before it loses its end", () => {
  const name = "مروحة سقف كبيرة ".repeat(10).trim();
  const papers = layOut({ blocks: [table([["1", name, ""]])] });
  const lines = papers.pages[0]!.filter(isText).filter(({ text }) => text.includes("مروحة"));
  // Joined by a blank, the lines must give back all 159 characters, so neither a lost word nor "…"
  // would pass.
  expect(lines.map(({ text }) => text).join(" ")).toBe(name);
});

test("pairs with long names and sums share their line without touching", () => {
  const key = "رصيد الحساب بعد الفاتورة اللي فاتت";
  const value = "1,126,480.25 ج عليه";
  const papers = layOut({
    blocks: [
      {
        k: "kv",
        strong: true,
        items: [
          ["أ", "5 ج"],
          [key, value],
        ],
      },
    ],
  });
  // On an Arabic page the name stands at the right, so the figure has to end before the name's
  // left edge.
  expect(edges(find(papers, value))[1]).toBeLessThan(edges(find(papers, key))[0]);
  const english = layOut({
    lg: "en",
    blocks: [
      {
        k: "kv",
        items: [
          ["Balance before this invoice", "1,126,480 EGP"],
          ["After", "5 EGP owes us"],
        ],
      },
    ],
  });
  // Mirrored: the name stands left of its figure.
  const [name, before] = [
    find(english, "Balance before this invoice"),
    find(english, "1,126,480 EGP"),
  ];
  // The figure is taken as centred on its `start`, moved by `shift`, so half its width leads to
  // its left edge.
  const figureStart = before.start + (before.shift ?? 0) - measure(before.text, before) / 2;
  expect(name.start + measure(name.text, name)).toBeLessThan(figureStart);
  const many = Array.from({ length: 40 }, (_, index) => [`بند ${index}`, "5"] as const);
  const last = find(layOut({ blocks: [{ k: "kv", items: many }] }), "بند 39");
  // Forty pairs are more than one page should hold; the last must still stand above the foot.
  expect(last.y).toBeLessThan(1634);
});

test("boxes and pairs show long texts whole, on as many lines as they need", () => {
  const account = "EL FAYOUMI INTERNATIONAL COMPANY FOR IMPORT AND EXPORT OF CROPS";
  const terms = `CFR Jeddah, ${"the balance against a copy of the documents, ".repeat(4)}`.trim();
  const email = `${"export.".repeat(9)}@example.com`;
  const papers = layOut({
    lg: "en",
    brand: "",
    blocks: [
      {
        k: "grid",
        cells: [
          { h: "Seller", l: [email] },
          { h: "Bank", l: [`Account Name: ${account}`, "SWIFT"] },
        ],
      },
      { k: "kv", items: [["Terms", terms]] },
      { k: "text", s: "1) Samples.\n\n2) Inspection." },
    ],
  });
  const [texts = []] = textsOf(papers);
  // Two ways of joining are needed. Lines broken at blanks read whole again with a blank between
  // them, while the mail address breaks behind its signs and must be joined with nothing.
  const all = texts.join(" ");
  for (const text of [account, terms]) expect(all).toContain(text);
  expect(texts.join("")).toContain(email);
  expect(texts).toEqual(expect.arrayContaining(["1) Samples.", "2) Inspection."]));
  const drawings = papers.pages.flat();
  expect(all).not.toContain("…");
  const ends = drawings
    .filter(isText)
    .filter(({ align }) => align === "start")
    .map((text) => text.start + measure(text.text, text));
  // English texts count from the left, so start plus width is the right edge, and 1170 is where
  // the margin begins. Centred texts and those aligned to the end would need another sum, hence
  // the filter.
  expect(Math.max(...ends)).toBeLessThanOrEqual(1170);
  // The last line of the box stands within its frame.
  const frame = drawings.find((drawing) => drawing.kind === "box" && drawing.outline === "#222");
  const bottom = frame?.kind === "box" ? frame.y + frame.height : 0;
  expect(find(papers, "SWIFT").y).toBeLessThan(bottom);
  expect(find(papers, "Terms").y).toBeGreaterThan(bottom);
});

test("a long name of the party gives way to the business, and neither is cut", () => {
  const name = "شركة النور الدولية لتجارة واستيراد وتصدير الحاصلات الزراعية والمواد الغذائية";
  const parts = [
    name,
    "المنطقة الصناعية الثالثة قطعة 125 شارع الجمهورية العاشر من رمضان",
    "123-456-789",
  ];
  const papers = layOutDocument(
    { title: "كشف", meta: [name, "العملة: EGP", "التاريخ"], blocks: [] },
    { ...surroundings, companyLine: parts.join(" — ") },
  );
  const texts = textsOf(papers)[0]!;
  for (const text of [name, ...parts]) expect(texts.join(" ")).toContain(text);
  // The range of `y` covers the lines under the heading, where company and party stand side by
  // side.
  const places = papers.pages[0]!.filter(isText).filter(({ y }) => y > 160 && y < 400);
  const clash = places.some((one) =>
    places.some((other) => {
      const [[left, right], [from, to]] = [edges(one), edges(other)];
      // Two texts clash when they share a baseline and their spans overlap. Spans of 100 to 200
      // and 200 to 300 only touch and pass. Each text would overlap itself, so that pair is left
      // out.
      return one !== other && one.y === other.y && left < to && from < right;
    }),
  );
  expect(clash).toBe(false);
});

test("a code stands at the right margin in both languages, its note beside it", () => {
  // Both starts mean the same place on paper: 1240 - 70 - 190 = 980 from the left. The note keeps
  // 24 from the code, at 70 + 190 + 24 = 284 or at 980 - 24 = 956.
  for (const [lg, start] of [
    ["ar", 70],
    ["en", 980],
  ] as const) {
    const papers = layOut({ lg, qr: "x", qrNote: "ملحوظة" });
    expect(papers.pages[0]).toContainEqual(
      expect.objectContaining({ kind: "code", start, module: 190 }),
    );
    expect(find(papers, "ملحوظة")).toMatchObject(
      lg === "en" ? { start: 956, align: "end" } : { start: 284, align: "start" },
    );
  }
  // Where the text cannot be encoded, the note goes too, as it would stand beside nothing.
  const without = layOutDocument(
    { title: "", meta: [], blocks: [], qr: "x", qrNote: "ملحوظة" },
    { ...surroundings, encodeQr: () => undefined },
  );
  expect(textsOf(without).flat()).not.toContain("ملحوظة");
});

// Widths count only if there is one for each column: two given for four columns are ignored.
// Otherwise the first column gets more and the rest share evenly, as in 0.31 + 3 × 0.23 = 1.
test.each([
  { columns: 1, w: undefined, shares: [1] },
  { columns: 4, w: undefined, shares: [0.31, 0.23, 0.23, 0.23] },
  { columns: 4, w: [0.5, 0.5], shares: [0.31, 0.23, 0.23, 0.23] },
  { columns: 2, w: [0.5, 0.5], shares: [0.5, 0.5] },
  { columns: 9, w: undefined, shares: [0.2, ...Array<number>(8).fill(0.1)] },
])("a report of $columns columns with widths $w", ({ columns, w, shares }) => {
  const secs = [{ h: "", head: Array<string>(columns).fill("ع"), rows: [() => ["1"]], w }];
  const [block] = reportDocument({ title: "", sub: "", secs, notes: [] }, "").blocks;
  expect(block).toMatchObject({ tc: 0, w: shares.map((share) => expect.closeTo(share) as number) });
});

test("a report's section without rows says so, and its last note never stands alone on a page", () => {
  const report = (rows: ReportRow[], notes = ["سعر ناقص", "كل المبالغ بالجنيه"]) =>
    textsOf(
      layOut(
        reportDocument({ title: "", sub: "", secs: [{ h: "بنود", head: ["ع"], rows }], notes }, ""),
      ),
    );
  expect(report([])[0]).toEqual(expect.arrayContaining(["بنود", "لا توجد بيانات."]));
  // From 0 to 29 rows, so that the page break comes before, between and after the notes.
  const pages = Array.from({ length: 30 }, (_, rows) =>
    report(Array<ReportRow>(rows).fill(() => ["1"])),
  );
  expect(pages.filter((texts) => !texts.at(-1)!.includes("سعر ناقص"))).toEqual([]);
  // At some lengths the second note is missing from the whole report instead of taking a page of
  // its own. Without this check the lengths might never reach that case.
  expect(pages.some((texts) => !texts.flat().includes("كل المبالغ بالجنيه"))).toBe(true);
});

test("a report in English leaves a customer's name as it was typed, even when it is a word of ours", async () => {
  // The words must be loaded before the report is built, or there is nothing to translate with.
  await loadEnglish();
  // Both cells hold words that could be translated. The one under "name" stays as typed, the one
  // under "word" becomes "Customer".
  const cols = ["name", "word"] as const;
  const rows = [() => ["شحن", "عميل"]];
  const report = { title: "الأرباح والخسائر", sub: "كل الحركات", notes: [] };
  const secs = [{ h: "بنود", head: ["العميل", "النوع"], rows, foot: ["الإجمالي", ""], cols }];
  expect(reportDocument({ ...report, secs }, "1/2/2026", "en")).toMatchObject({
    lg: "en",
    title: "Profit and loss",
    meta: ["All entries", "Date: 1/2/2026"],
    blocks: [{ head: ["Customer", "Type"], rows: [["شحن", "Customer"]], foot: ["Total", ""] }],
  });
});

const entry: StatementRow = {
  id: "e-1",
  d: "5/03",
  t: "فاتورة",
  db: 10,
  cr: 0,
  qi: 0,
  qo: 0,
  p: 0,
  bal: 10,
};
/**
 * The sums are fixed and do not follow the rows a test puts in, so totals in money stay at 10.
 */
const account: StatementModel = {
  name: "علي",
  cur: "EGP",
  per: "كل الحركات",
  opening: null,
  rows: [],
  tdb: 10,
  tcr: 0,
  last: 10,
  state: "عليه (مدين)",
  gdir: "o",
};
const row = (more: Partial<StatementRow>) => ({ ...entry, ...more });
const statement = (rows: StatementRow[], more: Partial<StatementModel> = {}) => ({
  ...account,
  rows,
  ...more,
});
const plain = (...model: Parameters<typeof statement>) =>
  layOutPlainStatement(statement(...model), surroundings);
const goods = (...model: Parameters<typeof statement>) =>
  layOutGoodsStatement(statement(...model), surroundings);

test("an upright statement: texts of 34 letters, opening balance, page numbers", () => {
  // The limit is a count of letters: 34 stay whole, the 35th is replaced by "…". An opening
  // balance of 0 still gets its row; only null leaves it out.
  const texts = textsOf(
    plain([row({ t: "س".repeat(34) }), row({ t: "ص".repeat(35) })], { opening: 0 }),
  );
  expect(texts[0]).toEqual(
    expect.arrayContaining(["س".repeat(34), `${"ص".repeat(34)}…`, "رصيد أول الفترة", "0", "1 / 1"]),
  );
  expect(texts[0]).toContain("الرصيد النهائي: 10 ج عليه (مدين)");
  expect(textsOf(plain([row({})])).flat()).not.toContain("رصيد أول الفترة");
  expect(textsOf(plain([row({})])).flat()).not.toContain("السعر");
  expect(textsOf(plain([row({ p: 5 })])).flat()).toContain("السعر");
});

test("a statement names a party whole, however long the name", () => {
  const name = "United Trading, General Supplies, Restaurants and Hotels Management Co. ".repeat(2);
  expect(textsOf(plain([row({})], { name }))[0]).toContain(`${name} — حساب بالجنيه`);
});

test("a price without an end leaves every figure readable", () => {
  // The endless price is shown with four decimals. The short price below it takes the same size,
  // since a column's figures are drawn alike.
  const papers = plain([row({ p: 33.333_333_333_333, qo: 3, db: 1_126_480.25 }), row({ p: 5 })]);
  const figures = papers.pages
    .flat()
    .filter(isText)
    .filter(({ text }) => /^[\d.,]+$/.test(text));
  expect(find(papers, "33.3333").size).toBeGreaterThanOrEqual(13);
  expect(find(papers, "5").size).toBe(find(papers, "33.3333").size);
  expect(Math.min(...figures.map(({ size }) => size))).toBeGreaterThanOrEqual(13);
});

test("whatever the number of rows, all are drawn and signatures stay above the page number", () => {
  // Each count from 18 to 49 moves the end of the table, so the signatures meet the bottom of a
  // page at one of them.
  for (let count = 18; count < 50; count++) {
    const papers = plain(Array.from({ length: count }, () => row({ p: 1 })));
    const rows = papers.pages
      .flat()
      .filter((drawing) => isText(drawing) && drawing.text === "فاتورة");
    expect(rows).toHaveLength(count);
    expect(find(papers, "توقيع المحاسب").y).toBeLessThan(1700);
  }
});

/**
 * Gives a document the same shape as the statements: rows, a total below them and a place to sign.
 * So one test can serve all three.
 */
const signed = (rows: StatementRow[]) =>
  layOut({
    sign: ["توقيع المحاسب", ""],
    blocks: [table(rows.map(({ t }) => ["", t, ""])), { k: "kv", items: [["الإجمالي", "10"]] }],
  });

test.each([
  { name: "upright statement", layOut: plain },
  { name: "goods statement", layOut: goods },
  { name: "document", layOut: signed },
])("who signs the $name sees its totals", ({ layOut: draw }) => {
  for (let count = 1; count < 60; count++) {
    const papers = draw(Array.from({ length: count }, () => row({ p: 1 })));
    // Both must be on the last page, for every count: neither may slip to a page without the
    // other.
    expect(textsOf(papers).at(-1)).toEqual(expect.arrayContaining(["الإجمالي", "توقيع المحاسب"]));
  }
});

test("a goods statement counts what came and went, in rows that grow with their text", () => {
  const words = Array.from({ length: 40 }, () => "كلمات").join(" ");
  const papers = goods([row({ qi: 2.5 }), row({ qo: 10, p: 3 }), row({ t: words, qo: 0 })]);
  // The stock after the second row is 2.5 - 10 = -7.5. Its column begins at 1270 and is 120 wide,
  // so its middle is 1330; 877 is half the page.
  expect(find(papers, "-7.5").start).toBe(1330);
  expect(find(papers, "صفحة 1 من 1").start).toBe(877);
  const lines = papers.pages[0]!.filter(isText).filter(({ text }) => text.startsWith("كلمات"));
  // A letter is 10.5 wide at size 21, so 434 pixels hold seven of these words. Forty would need
  // six lines; the third takes the rest and is cut.
  expect(lines).toHaveLength(3);
  expect(lines[2]!.text).toMatch(/…$/);
});

// The wording about quantity alone closes the other two notes as well, so the first pattern goes
// on to the words that only its own note has.
test.each([
  { gv: false, gdir: "o", note: /^رصيد الكمية = وارد ناقص صادر، وده للعرض فقط/ },
  { gv: true, gdir: "o", note: /الصادر للعميل مدين/ },
  { gv: true, gdir: "r", note: /الصادر دائن والوارد مدين/ },
] as const)("the note of a goods statement (valued $gv, direction $gdir)", ({ gv, gdir, note }) => {
  const texts = textsOf(goods([row({ qo: 1, gv })], { gdir })).flat();
  expect(texts.some((text) => note.test(text))).toBe(true);
});
