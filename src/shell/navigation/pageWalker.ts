import { translateToEnglish } from "../../core/language/translate.ts";
import { normalizeSearchWords } from "../../core/values/textKeys.ts";
import { goToSection } from "./navigation.ts";

const landmarks = "h1, h2, h3, h4, summary, legend, label, b, strong, button, span";
// A line of jumps names the places that it leads to.
const outside = ".tx-tabbar, header, nav, .tx-srch, .tx-qf";

/**
 * Takes the user to a place inside a section: the path names texts on the way, joined by ">",
 * and a step that begins with "*" presses its button. Ends quietly when a text never appears.
 */
export function walkToElement(path: string): void {
  if (path) attempt(path.split(">"), 0, 200);
}

/** To the card of the settings that sets the PIN. */
export function goToDeletePin(): void {
  goToSection("set");
  walkToElement("رقم سري للحذف والمسح");
}

function attempt(steps: string[], tries: number, delayMs: number): void {
  setTimeout(() => {
    const [step = "", ...rest] = steps;
    const found = findStep(step);
    if (!found) {
      if (tries < 19) attempt(steps, tries + 1, 150);
      return;
    }
    openAround(found);
    if (step.startsWith("*")) (found.closest<HTMLElement>("button") ?? found).click();
    else requestAnimationFrame(() => flash(found)); // a door opens with the next drawing
    if (rest.length > 0) attempt(rest, 0, 350);
  }, delayMs);
}

/** The shortest text on the page that holds the step, in Arabic or as the English interface shows it. */
function findStep(step: string): HTMLElement | undefined {
  const text = step.replace(/^\*/, "");
  const wanted = [text, translateToEnglish(text)].map(normalizeSearchWords);
  const length = (element: HTMLElement) => element.textContent.length;
  return [...document.querySelectorAll<HTMLElement>(landmarks)]
    .filter((element) => {
      if (element.closest(outside) || (step.startsWith("*") && !element.closest("button")))
        return false;
      const shown = normalizeSearchWords(element.textContent);
      return shown.length < 90 && wanted.some((words) => shown.includes(words));
    })
    .sort((a, b) => length(a) - length(b))[0];
}

/** What lies in a folded card is opened with it. */
function openAround(element: HTMLElement): void {
  element
    .closest(".tx-door")
    ?.querySelector<HTMLElement>(':scope > [aria-expanded="false"]')
    ?.click();
  const fold = element.closest<HTMLDetailsElement>("details:not([open])");
  if (!fold) return;
  fold.open = true;
  if (fold.parentElement) openAround(fold.parentElement);
}

function flash(element: HTMLElement): void {
  element.scrollIntoView({ block: "center", behavior: "smooth" });
  element.classList.add("tx-flash");
  setTimeout(() => element.classList.remove("tx-flash"), 2200);
}
