import type { Locator, Page } from "playwright";
import { afterAll, beforeAll, expect, inject, test } from "vitest";

import { storeList } from "../src/books/storeList.ts";
import { isOnlyLocal } from "../src/core/storage/trifles.ts";
import { formatDayMonthYear } from "../src/core/values/dates.ts";
import { cashBox, cashEntry, item, party, stockMove } from "./builders.ts";
import { openDevice } from "./killedBrowser.ts";
import { untilStored } from "./walk.ts";

// The browser's process is killed at random moments around an event. At the next start the event is there in every
// store, or in none. `npm run kills` does it a hundred times.

const kills = Number(process.env.KILLS ?? 6);

const shop = {
  "acct.lockskip.v1": 1,
  "acct.inv.v1": [item({ id: "i-1", name: "سكر", sp: 34, m: [stockMove({ qi: 9000 })] })],
  "acct.slot1.v1": [party({ id: "c-1", name: "كافيه ركن الشاي" })],
  "acct.cash.v1": [cashBox({ id: "k-1", name: "الخزنة", e: [cashEntry({ inn: 1000 })] })],
  "acct.due.v1": Array.from({ length: kills + 5 }, (_, i) => ({
    id: `d-${i}`,
    party: "c-1",
    dir: "in",
    amt: 10,
    cur: "EGP",
    due: formatDayMonthYear(new Date()),
    note: `قسط ${i}`,
    st: "p",
    ts: 1,
  })),
};

const button = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true });
/** Past the first screen: a section that is open already would stay as it is. */
async function go(page: Page, section: string) {
  for (const id of ["dash", section])
    await page.locator(`.tx-side a[href="#${id}"]`).first().click();
}

/** Each event up to its last button. */
const events: Record<string, (page: Page) => Promise<Locator>> = {
  sale: async (page) => {
    await go(page, "pos");
    await page.locator(".tx-tile").first().click();
    return button(page, "إتمام البيع");
  },
  invoice: async (page) => {
    await go(page, "docs");
    await page.getByRole("tab", { name: "فاتورة بيع" }).click();
    await page.getByRole("radio", { name: "كافيه ركن الشاي" }).check();
    await page.getByRole("textbox", { name: "الصنف 1" }).fill("سكر");
    await page.getByRole("textbox", { name: "الكمية 1" }).fill("2");
    await page.getByRole("textbox", { name: "السعر 1" }).fill("30");
    return button(page, "حفظ الفاتورة");
  },
  deletion: async (page) => {
    await (await events.invoice!(page)).click();
    await go(page, "docs");
    await page.getByRole("tab", { name: "كل المستندات" }).click();
    await page
      .getByRole("button", { name: /ف-\d{4}/ })
      .first()
      .click();
    await page.getByRole("button", { name: /^حذف فاتورة/ }).click();
    await page.getByLabel("سبب الحذف").fill("اتسجلت غلط");
    return button(page, "تأكيد الحذف");
  },
  collection: async (page) => {
    await go(page, "due");
    await page.locator(".tx-due-row").first().getByRole("button").click();
    await button(page, "تم التحصيل").click();
    return button(page, "تأكيد التحصيل");
  },
};

const keys = [
  ...Object.values(storeList).map(({ key }) => key),
  "acct.pos.cart.v1",
  "acct.pos.hold.v1",
  "acct.docs.begun.v1",
].filter((key) => !isOnlyLocal(key));

/** Everything that the page holds, as texts; it has been read as a whole by then. */
async function booksOf(page: Page): Promise<Record<string, string>> {
  await page.locator(".tx-side a").first().waitFor();
  await page.getByText("جاري التحميل").waitFor({ state: "hidden" });
  // A start may still mend what was broken off: two readings agree only when nothing writes any more.
  for (let before = ""; ;) {
    await untilStored(page);
    const books = await readBooks(page);
    const now = JSON.stringify(books);
    if (now === before) return books;
    before = now;
    await wait(300);
  }
}

const readBooks = (page: Page): Promise<Record<string, string>> =>
  page.evaluate(async (names) => {
    type Load = (key: string) => Promise<{ value?: unknown }>;
    const { idbLoad } = (window as unknown as { __txTest: { idbLoad: Load } }).__txTest;
    const read = async (key: string) => {
      const { value } = await idbLoad(key);
      return [key, JSON.stringify(value) ?? localStorage.getItem(key) ?? ""] as const;
    };
    return Object.fromEntries(await Promise.all(names.map(read)));
  }, keys);

const changedKeys = (before: Record<string, string>, after: Record<string, string>) =>
  keys.filter((key) => before[key] !== after[key]);

let device: Awaited<ReturnType<typeof openDevice>>;
let page: Page;
beforeAll(async () => {
  device = await openDevice();
  page = await device.start(inject("address"));
  await page.evaluate((texts) => {
    for (const [key, value] of Object.entries(texts))
      localStorage.setItem(key, JSON.stringify(value));
  }, shop);
  await page.reload();
});
afterAll(() => device.remove());

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

test(
  "a browser killed around an event leaves it whole or not there",
  { timeout: 60_000 + kills * 20_000 },
  async () => {
    const touched: Record<string, string[]> = {};
    for (const [name, prepare] of Object.entries(events)) {
      const last = await prepare(page);
      const before = await booksOf(page);
      await last.click();
      touched[name] = changedKeys(before, await booksOf(page));
      expect([name, touched[name].length > 3]).toEqual([name, true]);
    }

    const outcomes = { old: 0, new: 0 };
    for (let i = 0; i < kills; i++) {
      const [name, prepare] = Object.entries(events)[i % 4]!;
      const last = await prepare(page);
      const before = await booksOf(page);
      const delayMs = Math.round(Math.random() * 800);
      await last.evaluate((element) => setTimeout(() => (element as HTMLElement).click(), 30));
      await wait(delayMs);
      await device.kill();
      page = await device.start(inject("address"));
      const changed = changedKeys(before, await booksOf(page));
      expect([[], touched[name]], `${name}, ${delayMs} ms`).toContainEqual(changed);
      outcomes[changed.length > 0 ? "new" : "old"]++;
    }
    console.log(`${kills} kills: ${outcomes.old} events not there, ${outcomes.new} whole`);
  },
);

/** A whole shop of which every record bears the letter. */
const backupOf = (letter: string) =>
  JSON.stringify({
    v: 7,
    customers: [party({ id: `c-${letter}`, name: `حساب ${letter}` })],
    inv: [item({ id: `i-${letter}`, name: `صنف ${letter}` })],
    cash: [cashBox({ id: `k-${letter}` })],
    due: [{ ...shop["acct.due.v1"][0], id: `d-${letter}` }],
    notes: [{ id: `n-${letter}`, t: "ملاحظة" }],
    pl: { lists: [{ id: `p-${letter}`, name: "جملة" }], px: {} },
  });

test(
  "a browser killed in the middle of a restore leaves the old books or the new ones",
  { timeout: 60_000 + kills * 20_000 },
  async () => {
    const restore = async (letter: string) => {
      await go(page, "backup");
      const file = { name: "backup.json", mimeType: "application/json" };
      const buffer = Buffer.from(backupOf(letter));
      await page
        .locator('input[type="file"]')
        .first()
        .setInputFiles({ ...file, buffer });
      await button(page, "استبدال كل البيانات").click();
    };
    const letters = async () => {
      const books = Object.values(await booksOf(page)).join(" ");
      return [...new Set(books.match(/(?<="id":"[cikdnp]-)[A-Z]/g))].join("");
    };
    await restore("A");
    await page.getByText("تم استرجاع النسخة الاحتياطية.", { exact: false }).waitFor();
    let now = await letters();
    expect(now).toBe("A");
    for (let i = 0; i < kills / 3; i++) {
      const next = now === "A" ? "B" : "A";
      const delayMs = Math.round(Math.random() * 1500);
      await restore(next);
      await wait(delayMs);
      await device.kill();
      page = await device.start(inject("address"));
      await booksOf(page);
      now = await letters();
      expect(now, `${delayMs} ms`).toMatch(/^[AB]$/);
    }
  },
);
