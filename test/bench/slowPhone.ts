import type { BrowserContext, Page } from "playwright";

import type { Figure } from "./figure.ts";

type Tell = (name: string, figure: Figure) => void;
type Step = { open: string } | { press: string } | { field: string; text: string };

/** What a shopkeeper does on a day, in this order. */
const steps = {
  returningToTheDashboard: { open: "dash" },
  openingTheCustomers: { open: "home" },
  aLetterInTheCustomerSearch: { field: "[placeholder$='رقم الموبايل']", text: "م" },
  openingALongAccount: { press: ".tx-row:has-text('تاجر الجملة')" },
  openingTheInvoices: { open: "docs" },
  openingAllDocuments: { press: "[role=tab]:text-is('كل المستندات')" },
  openingTheTreasury: { open: "cash" },
  openingTheCashStatement: { press: "[role=tab]:text-is('كشف الخزينة')" },
  openingTheCashMovements: { press: "[role=tab]:text-is('الحركات')" },
  openingTheReconciliation: { press: "[role=tab]:text-is('مطابقة')" },
  openingTheStock: { open: "inv" },
  openingTheStockMovements: { press: "[role=tab]:text-is('الحركات')" },
  openingTheCashier: { open: "pos" },
  openingTheSalesBook: { open: "slk" },
  aLetterInTheSalesBook: { field: "main .tx-input", text: "م" },
  openingTheReceivables: { open: "rcv" },
  openingTheBalances: { press: "[role=tab]:text-is('أرصدة المستحقات')" },
  openingTheDebtAges: { press: "[role=tab]:text-is('أعمار الديون')" },
  openingTheDirectory: { open: "dir" },
  openingTheTrustLists: { open: "tl" },
  openingTheReports: { open: "rep" },
  openingTheBackup: { open: "backup" },
  openingTheSettings: { open: "set" },
} satisfies Record<string, Step>;

/** The same steps on a phone four times slower than this machine, in a big shop and in a small one. */
export async function measureSlowPhone(
  big: BrowserContext,
  small: BrowserContext,
  address: string,
  tell: Tell,
): Promise<void> {
  const inBig = await walk(big, address);
  const inSmall = await walk(small, address);
  for (const name of Object.keys(steps)) {
    const value = inBig.get(name) ?? 0;
    const floor = inSmall.get(name) ?? 0;
    tell(name, {
      value,
      floor,
      unit: "ms",
      than: "the same in a small shop, both on a slow phone",
    });
  }
}

async function walk(context: BrowserContext, address: string): Promise<Map<string, number>> {
  const page = await context.newPage();
  await page.setViewportSize({ width: 360, height: 780 });
  await page.addInitScript(noteWaits);
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  await page.goto(address);
  await page.waitForSelector(".tx-hero");
  // In its first seconds the program reads ahead and checks the books.
  await page.waitForTimeout(20_000);
  const waits = new Map<string, number>();
  for (const [name, step] of Object.entries(steps)) {
    const act = await prepare(page, step).catch(() => undefined);
    if (!act) {
      console.error(`no way to ${name}`);
      continue;
    }
    await page.waitForTimeout(500);
    await page.evaluate("startWait()");
    await act();
    await page.waitForTimeout(300);
    waits.set(name, await page.evaluate<number>("waitMs()"));
  }
  await page.close();
  return waits;
}

async function prepare(page: Page, step: Step): Promise<() => Promise<void>> {
  if ("field" in step) {
    const field = page.locator(step.field).first();
    await field.focus({ timeout: 5000 });
    return () => page.keyboard.insertText(step.text);
  }
  // The side navigation is there on a phone too, only not seen.
  const place = "open" in step ? `.tx-side [href='#${step.open}']` : step.press;
  const target = page.locator(place).first();
  await target.waitFor({ state: "attached", timeout: 5000 });
  return () => target.dispatchEvent("click");
}

/** In the page: until the next frame is drawn, or as long as the page stands still afterwards. */
function noteWaits(): void {
  let started = 0;
  let longest = 0;
  const drawn = new MessageChannel();
  drawn.port1.onmessage = () => (longest = Math.max(longest, performance.now() - started));
  const note = () => {
    started = performance.now();
    requestAnimationFrame(() => drawn.port2.postMessage(0));
  };
  addEventListener("input", note, true);
  addEventListener("click", note, true);
  const observer = new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) longest = Math.max(longest, duration);
  });
  observer.observe({ entryTypes: ["longtask"] });
  Object.assign(window, {
    startWait: () => (longest = 0),
    waitMs: () => longest,
  });
}
