import type { Page } from "playwright";

import type { Figure } from "./figure.ts";

type Tell = (name: string, figure: Figure) => void;

/** What a user does, in this order: a press on something, or keys in a field. */
const steps = {
  openingTheCustomers: { press: ".tx-side [href='#home']" },
  oneKeyInTheCustomerSearch: { field: "[placeholder$='رقم الموبايل']", text: "الجمل" },
  openingAHugeLedger: { press: ".tx-row:has-text('تاجر الجملة')" },
  oneKeyInTheLedgerForm: { field: "[placeholder^='وصف الحركة']", text: "بضا" },
  openingTheStock: { press: ".tx-side [href='#inv']" },
  openingTheSections: { press: "[role=tab]:text-is('الأصناف')" },
  openingAllItems: { press: "button:has-text('كل الأصناف')" },
  oneKeyInTheItemSearch: { field: "[placeholder^='ابحث في الأصناف']", text: "سك" },
  openingTheCashier: { press: ".tx-side [href='#pos']" },
  oneKeyInTheCashierSearch: { field: "[aria-labelledby=pos-find]", text: "سك" },
  openingTheDocuments: { press: ".tx-side [href='#docs']" },
  oneKeyInTheDocumentsEditor: { field: "[aria-label='الصنف 1']", text: "سك" },
  openingTheTreasury: { press: ".tx-side [href='#cash']" },
  openingTheDashboard: { press: ".tx-side [href='#dash']" },
  openingTheMoreView: { press: ".tx-tabbar button:last-child" },
  oneKeyInTheMoreSearch: { field: "main input[type=search]", text: "سك" },
  openingTheSearchOfAllBooks: { press: ".tx-side [href='#find']" },
  oneKeyInTheSearchOfAllBooks: { field: ".tx-question input", text: "سك" },
  oneKeyInTheHeaderSearch: { field: ".tx-find input", text: "سك" },
} satisfies Record<string, { press: string } | { field: string; text: string }>;

/** Measures the built page on a phone's screen, with the big shop's books in its database. */
export async function walkPage(page: Page, address: string, tell: Tell) {
  await page.setViewportSize({ width: 360, height: 780 });
  await page.addInitScript(noteFrames);
  await page.goto(address);
  await page.waitForSelector(".tx-hero");
  // In its first seconds the program reads ahead and checks the books.
  await page.waitForTimeout(8000);
  const floor = await frameAfter(page, () => page.keyboard.press("Shift"));
  for (const [name, step] of Object.entries(steps)) {
    const act = await prepare(page, step);
    tell(name, {
      value: await frameAfter(page, act),
      floor,
      unit: "ms",
      than: "drawing one frame",
    });
  }
}

async function prepare(page: Page, step: { press: string } | { field: string; text: string }) {
  if ("press" in step) {
    const target = page.locator(step.press).first();
    await target.waitFor({ state: "attached" });
    // The side navigation is there on a phone too, only not seen.
    return () => target.dispatchEvent("click");
  }
  const field = page.locator(step.field).first();
  await field.focus();
  await page.keyboard.insertText(step.text);
  return () => page.keyboard.press("Backspace");
}

/** From the event until its frame is drawn, once the page has come to rest. */
async function frameAfter(page: Page, act: () => Promise<void>): Promise<number> {
  await page.waitForTimeout(500);
  await act();
  await page.waitForTimeout(500);
  return page.evaluate("frameMs");
}

function noteFrames(): void {
  const drawn = new MessageChannel();
  let started = 0;
  drawn.port1.onmessage = () => Object.assign(window, { frameMs: performance.now() - started });
  const note = () => {
    started = performance.now();
    requestAnimationFrame(() => drawn.port2.postMessage(0));
  };
  addEventListener("keydown", note, true);
  addEventListener("click", note, true);
}
