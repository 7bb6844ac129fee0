import type { PrintBlock } from "../../core/paper/printDocument.ts";

/** What a screen shows, read from the page. */
export interface ScreenCapture {
  title: string;
  blocks: PrintBlock[];
  /** The same as lines of a spreadsheet. */
  rows: string[][];
  /** Rows of tables, paragraphs and pairs; headings don't count. */
  n: number;
}

const headings = "h1, h2, h3, h4";
/** A name and its value: key figures, sums, results, definitions. */
const pairs =
  ".ac-sum > div, .tx-tx-bk > div, .tx-tx-t > div, .tx-tx-b > b, [class*='-kv'] > div, dl > div, .tx-kpis > *, .tx-hero > div:has(> .tx-hero-fig)";
const readable = `${headings}, p, table, li, .ac-total, .tx-order-card, ${pairs}`;
/** What one presses or types into, inside a row too; of a choice its answer stays. */
const controls =
  ".tx-btn, .tx-iconbtn, .tx-link, .tx-field:has(input), .tx-actions button, :is(.tx-marks, .tx-states) > [aria-pressed='false']";
const leftOut = `.tx-tabbar, header:not(.tx-order-card > *), .tx-srch, .tx-sx, nav, [data-noexp], .tx-toast, textarea, select, [aria-hidden='true'], ${controls}`;

const longestText = 600;
const longestKey = 80;
const lineLength = 95;
/** Rows of one table in the PDF; spreadsheet and text take them all. */
const pdfRows = 300;

/** Reads what the page shows at this moment and changes nothing. */
export function scrapeVisibleScreen(): ScreenCapture {
  const root =
    document.querySelector(".tx-page") ?? document.querySelector("main") ?? document.body;
  const capture: ScreenCapture = { title: "", blocks: [], rows: [], n: 0 };
  let taken: Element | undefined;
  for (const element of root.querySelectorAll(readable)) {
    if (taken?.contains(element) || element.closest(leftOut) || !isShown(element)) continue;
    if (readElement(element, capture)) taken = element;
  }
  capture.title ||= "تقرير";
  return capture;
}

// Browsers of the tests and old ones may lack it: then what is in the page counts as shown.
const isShown = (element: Element) =>
  typeof element.checkVisibility !== "function" || element.checkVisibility();

/** False for an element that is too long or not of its kind: what lies in it may still be read. */
function readElement(element: Element, capture: ScreenCapture): boolean {
  if (element instanceof HTMLTableElement) return readTable(element, capture);
  if (element.matches(headings)) return readHeading(textOf(element), capture);
  if (element.matches(pairs)) return readPair(element, capture);
  // However long: an order that is missing in the list would not be delivered. Customer and goods may end in a number.
  if (element.matches(".tx-order-card")) {
    const parts = element.querySelectorAll(":scope > :not(header), :scope > header > *");
    return readParagraph([...parts].map(textOf).filter(Boolean).join(" · "), capture);
  }
  const text = textOf(element);
  return text.length < longestText && readParagraph(text, capture);
}

function readHeading(text: string, capture: ScreenCapture): boolean {
  if (!text || text === capture.title) return true;
  capture.title ||= text;
  capture.blocks.push({ k: "text", s: text, h: true });
  capture.rows.push([text]);
  return true;
}

function readTable(table: HTMLTableElement, capture: ScreenCapture): boolean {
  // The panel of an open line holds buttons and fields.
  const [head, ...body] = [...table.rows].filter((row) => !row.matches(".is-panel")).map(cellsOf);
  if (!head) return true;
  capture.rows.push(head, ...body, []);
  capture.n += body.length;

  const fit = (cells: readonly string[]) => head.map((_, place) => cells[place] ?? "");
  const hasFoot = table.tFoot !== null && table.tFoot.rows.length === 1 && body.length > 0;
  const lines = hasFoot ? body.slice(0, -1) : body;
  capture.blocks.push({
    k: "table",
    head,
    w: head.map(() => 1 / head.length),
    tc: 0,
    rows: lines.slice(0, pdfRows).map(fit),
    foot: hasFoot ? fit(body.at(-1) ?? []) : undefined,
  });
  if (lines.length > pdfRows)
    capture.blocks.push({
      k: "text",
      s: `${lines.length - pdfRows} سطر مش في الملف ده. كل السطور في ملف Excel.`,
    });
  return true;
}

/**
 * A cell over several columns leaves the others empty, so that totals stay under theirs. One that is only a field tells
 * what is typed there, such as the counted stock.
 */
const cellsOf = (row: HTMLTableRowElement) =>
  [...row.cells].flatMap((cell) => [
    textOf(cell) || (cell.querySelector<HTMLInputElement>("input.tx-input")?.value ?? ""),
    ...Array<string>(Math.max(0, cell.colSpan - 1)).fill(""),
  ]);

function readParagraph(text: string, capture: ScreenCapture): boolean {
  if (!text) return true;
  for (const s of linesOf(text)) capture.blocks.push({ k: "text", s });
  capture.rows.push([text]);
  capture.n++;
  return true;
}

const linesOf = (text: string) =>
  [...text.matchAll(new RegExp(`.{1,${lineLength}}(?=\\s|$)|\\S{${lineLength}}`, "g"))].map(
    ([line]) => line.trim(),
  );

function readPair(element: Element, capture: ScreenCapture): boolean {
  const { children } = element;
  if (children.length < 2 || children.length > 4) return false;
  const key = textOf(children[0]!);
  // A key figure may have a note below it.
  const value = textOf(element.querySelector(".tx-hero-fig") ?? children[children.length - 1]!);
  if (!key || !value || key === value || key.length >= longestKey) return true;
  capture.blocks.push({ k: "kv", items: [[key, value]] });
  capture.rows.push([key, value]);
  capture.n++;
  return true;
}

const textOf = (element: Element) => joinedText(element).replace(/\s+/g, " ").trim();

/** Texts of different elements stand apart, else a minimum of 80 and a stock of 36 become 8036. */
function joinedText(element: Element): string {
  let text = "";
  for (const node of element.childNodes) {
    if (node instanceof Text) text += node.data;
    else if (node instanceof Element && !node.matches(leftOut))
      text += isWithinText(node) ? joinedText(node) : ` ${joinedText(node)} `;
  }
  return text;
}

/** `bdi` only turns the reading, but the number and the date of an invoice stand side by side. */
const isWithinText = ({ tagName, previousSibling }: Element) =>
  tagName === "BDI" && !(previousSibling instanceof Element);

// For hosts that print or hand on a screen by themselves.
(globalThis as { __sxCap?: () => ScreenCapture }).__sxCap = scrapeVisibleScreen;
