import { arabicLetterPattern } from "./arabic.ts";
import { translateToEnglish } from "./translate.ts";

/** `data-l` names a table's cell where its column has no heading in sight. */
const translatedAttributes = ["placeholder", "aria-label", "title", "alt", "data-l"];
const keepsLanguage = "[data-nolang]";
const foreignText = "script, style, textarea";

/** Keeps the page in English: from now on every Arabic text is translated as soon as it appears. */
export function startPageTranslator(): void {
  if (document.body) watch(document.body);
  else document.addEventListener("DOMContentLoaded", () => watch(document.body), { once: true });
}

function watch(body: HTMLElement): void {
  translateNode(body);
  // Our own changes are reported too: they meet English or a refused text and end there.
  new MutationObserver((records) => {
    for (const node of changedNodes(records)) translateNode(node);
    drawAnew();
  }).observe(body, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: translatedAttributes,
  });
}

/** Lines that may have been drawn in Arabic before their words turned English. */
const turnedLines = new Set<HTMLElement>();

/** Chromium leaves the brackets and dots between such words in Arabic order until the line's language changes. */
function drawAnew(): void {
  for (const line of turnedLines) line.lang = line.lang === "en-GB" ? "en" : "en-GB";
  turnedLines.clear();
}

function changedNodes(records: MutationRecord[]): Set<Node> {
  const nodes = new Set<Node>();
  for (const { type, target, addedNodes } of records)
    if (type === "childList") for (const node of addedNodes) nodes.add(node);
    else nodes.add(target);
  return nodes;
}

/** Translates a node and all below it. Nodes stay the same ones: the screens hold on to them. */
export function translateNode(node: Node): void {
  const element = node instanceof Element ? node : node.parentElement;
  if (element?.closest(keepsLanguage)) return;
  if (node === element || !element?.matches(foreignText)) translateOpen(node);
}

function translateOpen(node: Node): void {
  if (node instanceof Text) {
    const english = translateToEnglish(node.data);
    if (english === node.data) return;
    node.nodeValue = english;
    const line = node.parentElement?.closest<HTMLElement>(":not(span, b, bdi)");
    const isAlone = line?.firstChild === node && !node.nextSibling;
    if (line && !isAlone) turnedLines.add(line);
  } else if (node instanceof Element && !node.matches(keepsLanguage)) {
    translateAttributes(node);
    if (!node.matches(foreignText)) for (const child of node.childNodes) translateOpen(child);
  }
}

function translateAttributes(element: Element): void {
  for (const name of translatedAttributes) {
    const text = element.getAttribute(name);
    if (!text) continue;
    const english = translateToEnglish(text);
    if (english !== text) element.setAttribute(name, english);
  }
  if (
    element instanceof HTMLInputElement &&
    element.type === "button" &&
    arabicLetterPattern.test(element.value)
  )
    element.value = translateToEnglish(element.value);
}
