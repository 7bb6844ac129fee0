import { afterEach, beforeAll, expect, test } from "vitest";
import { page } from "vitest/browser";

import { startPageTranslator } from "./pageTranslator.ts";
import { loadEnglish } from "./translate.ts";

await loadEnglish();

// Reports of changes come before the next task.
const settle = () => new Promise((done) => setTimeout(done));

async function show(html: string): Promise<HTMLElement> {
  document.body.insertAdjacentHTML("beforeend", html);
  await settle();
  return document.body.lastElementChild as HTMLElement;
}

beforeAll(() => startPageTranslator());
afterEach(() => document.body.replaceChildren());

test("a text that appears or changes is shown in English, in the same node", async () => {
  const span = await show("<span>تكبير الشاشة</span>");
  const text = span.firstChild as Text;
  expect(text.data).toBe("Screen zoom");
  text.nodeValue = "فاتورة";
  await settle();
  expect(span.firstChild).toBe(text);
  expect(text.data).toBe("Invoice");
});

test("names and documents under data-nolang stay as they are, also after a change", async () => {
  const box = await show('<div data-nolang><b title="تصغير">تكبير الشاشة</b></div>');
  const name = box.firstElementChild as HTMLElement;
  expect(name.outerHTML).toBe('<b title="تصغير">تكبير الشاشة</b>');
  (name.firstChild as Text).data = "فاتورة";
  await settle();
  expect(name.textContent).toBe("فاتورة");
});

test("labels are translated, what the user typed is not", async () => {
  const form = await show(`<form>
    <button title="تصغير" aria-label="تصغير"></button><input type="button" value="تصغير">
    <input value="تصغير" placeholder="رقم"><textarea placeholder="رقم">تصغير</textarea>
  </form>`);
  const [button, label, field, lines] = form.querySelectorAll<HTMLInputElement>("*");
  expect([button?.title, button?.ariaLabel, label?.value]).toEqual([
    "Smaller",
    "Smaller",
    "Smaller",
  ]);
  expect([field?.value, field?.placeholder]).toEqual(["تصغير", "No."]);
  expect([lines?.value, lines?.placeholder]).toEqual(["تصغير", "No."]);
  button?.setAttribute("title", "فاتورة");
  await settle();
  expect(button?.title).toBe("Invoice");
});

test("a text with an unknown word is not touched at all", async () => {
  const span = await show("<span>فاتورة رقم ٥ لأحمد</span>");
  expect(span.textContent).toBe("فاتورة رقم ٥ لأحمد");
});

test("brackets beside a text that was drawn in Arabic turn with it", async () => {
  document.body.innerHTML = `<div lang="en" dir="ltr" style="line-height:20px"><p><b><span></span> (21/12)</b></p><p><b>Invoice (21/12)</b></p></div>`;
  const [line, asWritten] = document.querySelectorAll("p") as unknown as [HTMLElement, HTMLElement];
  const word = line.querySelector("span") as HTMLElement;
  const picture = (of: Element) => page.elementLocator(of).screenshot({ save: false });
  for (const _ of ["new", "changed"]) {
    word.textContent = "فاتورة";
    expect(line.offsetWidth).toBeGreaterThan(0);
    await settle();
    expect(await picture(line)).toBe(await picture(asWritten));
  }
});
