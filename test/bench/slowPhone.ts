import type { BrowserContext, Page } from "playwright";

import type { Figure } from "./figure.ts";

type Tell = (name: string, figure: Figure) => void;
type Step = { open: string } | { press: string } | { field: string; text: string };

const tab = (label: string) => ({ press: `[role=tab]:text-is('${label}')` });
const chip = (label: string) => ({ press: `main .tx-chip:text-is('${label}')` });
const button = (label: string) => ({ press: `main button:text-is('${label}')` });
const letter = (field: string) => ({ field, text: "م" });

/** What a shopkeeper does on a day, in this order. */
const steps = {
  openingTheCustomers: { open: "home" },
  aLetterInTheCustomerSearch: letter("[placeholder$='رقم الموبايل']"),
  openingALongAccount: { press: ".tx-row:has-text('تاجر الجملة')" },
  openingTheCashier: { open: "pos" },
  aLetterAtTheCashier: letter("[aria-labelledby=pos-find]"),
  anItemIntoTheCart: { press: ".tx-tile" },
  choosingTheBoxOfTheSale: { press: ".tx-till-boxes label:has-text('الخزنة') input" },
  aSaleAtTheCashier: button("إتمام البيع"),
  theDashboardAfterASale: { open: "dash" },
  openingTheInvoices: { open: "docs" },
  openingTheCustomersOfAnInvoice: button("اختيار"),
  aLetterOfItsCustomer: letter("[placeholder$='رقم الموبايل']"),
  choosingItsCustomer: { press: ".tx-search .tx-row" },
  aLetterOfItsItem: letter("[aria-label='الصنف 1']"),
  choosingItsItem: { press: ".tx-suggest button" },
  typingItsQuantity: { field: "[aria-label='الكمية 1']", text: "2" },
  savingTheInvoice: button("حفظ الفاتورة"),
  theDashboardAfterAnInvoice: { open: "dash" },
  openingTheInvoicesAgain: { open: "docs" },
  openingAllDocuments: tab("كل المستندات"),
  openingTheTreasury: { open: "cash" },
  openingTheCashStatement: tab("كشف الخزينة"),
  openingTheCashMovements: tab("الحركات"),
  openingTheReconciliation: tab("مطابقة"),
  openingTheCheques: { open: "chq" },
  openingTheStock: { open: "inv" },
  openingTheStockMovements: tab("الحركات"),
  openingTheItems: tab("الأصناف"),
  aLetterInTheItems: letter("[placeholder^='ابحث في الأصناف']"),
  openingTheWeighbridge: { open: "wgh" },
  openingTheDues: { open: "due" },
  openingTheCollectionAlerts: { open: "coll" },
  openingTheListOfDebts: { open: "dst" },
  openingTheReceivables: { open: "rcv" },
  openingTheBalances: tab("أرصدة المستحقات"),
  aLetterInTheBalances: letter("[placeholder='ابحث بالاسم']"),
  openingTheDebtAges: tab("أعمار الديون"),
  openingTheSalesBook: { open: "slk" },
  aLetterInTheSalesBook: letter("main .tx-input"),
  openingTheDirectory: { open: "dir" },
  openingTheTrustLists: { open: "tl" },
  aLetterInTheTrustLists: letter("main .tx-input"),
  openingTheReports: { open: "rep" },
  closingTheDay: button("إقفال اليوم (تقرير النهاردة)"),
  theProfitOfItems: chip("ربح الأصناف من الفواتير"),
  theReportOfBalances: chip("أرصدة العملاء والموردين"),
  theReportOfDebtAges: chip("أعمار الديون"),
  openingTheAccountant: { open: "acc" },
  theAccountantsLedger: chip("دفتر الأستاذ"),
  theAccountantsStatements: chip("القوائم المالية"),
  openingTheEInvoices: { open: "eta" },
  openingTheBackup: { open: "backup" },
  openingTheSettings: { open: "set" },
} satisfies Record<string, Step>;

type Waits = Map<string, number>;

/**
 * The same day on a phone four times slower than this machine, in a big shop and in a small one. `only` measures the
 * steps within one section, such as "pos", or the first minute as "start".
 */
export async function measureSlowPhone(
  big: BrowserContext,
  small: BrowserContext,
  address: string,
  tell: Tell,
  only = "",
): Promise<void> {
  const inBig = await walk(big, address, only);
  const inSmall = await walk(small, address, only);
  for (const [name, value] of inBig)
    tell(name, {
      value,
      floor: inSmall.get(name) ?? 0,
      unit: "ms",
      than: "the same in a small shop, both on a slow phone",
    });
}

async function walk(context: BrowserContext, address: string, only: string): Promise<Waits> {
  const waits: Waits = new Map();
  const measure = async (page: Page, name: string, step: Step) => {
    const act = await prepare(page, step).catch(() => undefined);
    if (!act) {
      console.error(`no way to ${name}`);
      return;
    }
    await page.evaluate("untilQuiet()");
    await page.evaluate("startWait()");
    await act();
    await page.evaluate("untilQuiet()");
    waits.set(name, await page.evaluate<number>("waitMs()"));
  };

  if (!only || only === "start") {
    const early = await openSlowly(context, address);
    const openCustomers = await prepare(early, steps.openingTheCustomers);
    await early.evaluate("startWait()");
    await openCustomers();
    await early.evaluate("untilQuiet()");
    waits.set("theCustomersRightAfterTheStart", await early.evaluate<number>("waitMs()"));
    await early.close();
  }
  const page = await openSlowly(context, address);
  await page.evaluate("startWait()");
  // In its first seconds the program reads ahead and checks the books; nobody touches it.
  await page.waitForTimeout(only && only !== "start" ? 20_000 : 60_000);
  if (!only || only === "start")
    waits.set("standingStillByItself", await page.evaluate<number>("waitMs()"));
  let section = "";
  for (const [name, step] of Object.entries<Step>(steps)) {
    if ("open" in step) section = step.open;
    if (!only || only === section) await measure(page, name, step);
  }
  await page.close();
  return waits;
}

async function openSlowly(context: BrowserContext, address: string): Promise<Page> {
  const page = await context.newPage();
  await page.setViewportSize({ width: 360, height: 780 });
  await page.addInitScript(noteWaits);
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  await page.goto(address);
  await page.waitForSelector(".tx-hero");
  // Then it reads the rest of the books, and may answer nothing meanwhile.
  await page.evaluate("untilQuiet()");
  return page;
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
  /** What an event leaves for later, such as storing it, belongs to it. */
  const untilQuiet = async () => {
    for (let quiet = 0; quiet < 5;) {
      const before = performance.now();
      await new Promise((resolve) => setTimeout(resolve, 100));
      quiet = performance.now() - before < 140 ? quiet + 1 : 0;
    }
  };
  Object.assign(window, {
    untilQuiet,
    startWait: () => (longest = 0),
    waitMs: () => longest,
  });
}
