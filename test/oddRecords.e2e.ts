import { expect, test } from "vitest";

import { completeRecords } from "../src/books/merge/completeRecords.ts";
import { storeList, type StoreRow } from "../src/books/storeList.ts";
import { services } from "../src/core/host/services.ts";
import type { Workbook } from "../src/core/records/worksheet.ts";
import { demoShop } from "./demoShop.ts";
import { openApp, type Page, shareBrowser } from "./walk.ts";

shareBrowser();

type Fields = Record<string, unknown>;
const isList = (value: unknown): value is Fields[] =>
  Array.isArray(value) && typeof value[0] === "object";

// Of a version to come, of a file that somebody wrote by hand, or broken.
const oddValues = [null, 7, -1, 1e300, "constructor", "32/13", true, {}, [], [null]];

/** The record again and again, each time with one wrong value in one field, also of the records inside it. */
function spoiled(record: Fields, isInside = false): Fields[] {
  const copies = Object.keys(record).flatMap((field) => {
    const value = record[field];
    const odd = oddValues.map((wrong) => ({ ...record, [field]: wrong }));
    if (isInside || !isList(value)) return odd;
    return [...odd, ...spoiled(value[0]!, true).map((line) => ({ ...record, [field]: [line] }))];
  });
  // An id that is no text can't be told from a missing one; accounts without any are refused at once.
  return copies.map((copy, i) => ({ ...copy, ...(record.id !== undefined && { id: `odd-${i}` }) }));
}

/** The demo shop's backup with every wrong value that one can think of. */
function oddBackup(): Fields {
  const shop = demoShop();
  const fields: Fields = { v: 7 };
  for (const { key, backup, fallback } of Object.values<StoreRow>(storeList)) {
    if (!backup) continue;
    const value = shop[key] ?? fallback;
    if (!Array.isArray(value)) {
      fields[backup] = value;
      continue;
    }
    const records = value as Fields[];
    const [empty = {}] = completeRecords(backup, [{}]);
    const model = Object.assign({}, empty, ...records) as Fields;
    // A text with an account that has no ledger is refused as a whole.
    const odd = spoiled(model).filter(({ e }) => backup !== "customers" || Array.isArray(e));
    const known = fields[backup] as Fields[] | undefined;
    fields[backup] = known ? [...known, ...records] : [...records, ...odd];
  }
  return fields;
}

const oddSettings = {
  ct: { per: null },
  br: null,
  wh: [{}],
  co: { name: 5 },
  cur: { X: null },
  prj: [{}],
  lg: null,
  od: "x",
  bc: 7,
};
const dueOf = (due: unknown) => {
  const [id, party] = ["d-1", "c-1"];
  return { id, party, dir: "in", amt: 5, cur: "EGP", due, st: "p", ts: 0 };
};
const odd = {
  set: oddSettings,
  fav: {},
  pl: { lists: [null], px: null },
  hr: { emps: [{}, { name: null, salary: "x" }], att: { x: null, y: { z: 5 } }, req: [{}, null] },
  opt: { syncSec: {} },
  lang: { ui: 5 },
  urs: [], // they would ask for their passwords
};

/** Opens every section that the side navigation names; those that could not be drawn, each with what it says. */
async function brokenSections(page: Page): Promise<string[]> {
  await page.locator(".tx-side a").first().waitFor();
  const links = await page
    .locator(".tx-side a")
    .evaluateAll((all) => all.map((a) => a.getAttribute("href")!));
  const broken: string[] = [];
  for (const link of new Set(links)) {
    const place = page.locator(`.tx-side a[href="${link}"]`).first();
    await place.click();
    // The section is drawn together with the mark of its link.
    await expect.poll(() => place.getAttribute("aria-current")).toBe("page");
    const alert = page.getByText("حصلت مشكلة في الشاشة دي");
    if (await alert.count()) broken.push(`${link}: ${await alert.locator("xpath=..").innerText()}`);
  }
  return broken;
}

test("every screen opens whatever a backup held", async () => {
  const app = await openApp({ stored: demoShop() });
  const { page } = app;
  await app.go("backup");
  const text = JSON.stringify({ ...oddBackup(), ...odd });
  await page
    .locator('input[type="file"]')
    .first()
    .setInputFiles({ name: "b.json", mimeType: "application/json", buffer: Buffer.from(text) });
  await page.getByRole("button", { name: "استبدال كل البيانات" }).click();
  await page.getByText("تم استرجاع النسخة الاحتياطية.", { exact: false }).waitFor();
  await app.reload();
  const broken = await brokenSections(page);
  // One letter finds nearly everything that they held.
  await page.locator('.tx-side a[href="#find"]').click();
  const search = page.getByRole("searchbox", { name: "بحث", exact: true });
  for (const text of ["n", "ا", "1", "الشيكات", "مواعيد", "مين عليه فلوس", "مبيعات", "نواقص"]) {
    await search.fill(text);
    const ask = page.getByRole("button", { name: "بحث ذكي بلغتك" });
    if (await ask.isEnabled()) await ask.click();
    await page.getByLabel("بحث سريع").fill(text);
    await page.locator(".tx-hits").waitFor();
    await page.keyboard.press("Escape");
  }
  await page.locator('.tx-side a[href="#pri"]').click();
  await page.getByRole("tab", { name: "اقتراحات من حساباتك" }).click();
  await page.getByText("مولّدة من أرقامك").waitFor();
  expect(broken).toEqual([]);
  await app.close();
});

test("every screen opens whatever lies on the device since an older version", async () => {
  const shop = demoShop();
  const [workbook] = shop["acct.sht.v1"] as Workbook[];
  const [logo] = shop["acct.lgo.v1"] as Fields[];
  const [sheet] = workbook!.sheets;
  const cells = { A1: { v: `=${"(".repeat(20_000)}` } };
  const stored = {
    ...shop,
    "acct.set.v1": { ...(shop["acct.set.v1"] as Fields), cur: { constructor: { n: "عملة" } } },
    "acct.clk.v1": { off: "x" },
    "acct.chat.v1": [null],
    "acct.due.v1": [dueOf([5])],
    "acct.lgo.v1": [{ ...logo, name: "\ud83d", ini: "\ud83d" }],
    "acct.sht.v1": [{ ...workbook, sheets: [{ ...sheet, cells }] }],
  };
  const app = await openApp({ stored });
  expect(await brokenSections(app.page)).toEqual([]);
  await app.close();
});

test("the page runs no script that came with a text, and reaches nobody but its services", async () => {
  const app = await openApp();
  const refused = await app.page.evaluate(async (known) => {
    const blocked: string[] = [];
    document.addEventListener("securitypolicyviolation", ({ effectiveDirective, blockedURI }) =>
      blocked.push(`${effectiveDirective} ${blockedURI}`),
    );
    const script = document.createElement("script");
    script.textContent = "document.title = 'taken'";
    document.body.append(script);
    for (const address of [known, "https://elsewhere.example"])
      await fetch(address, { signal: AbortSignal.timeout(2000) }).catch(() => undefined);
    await new Promise((resolve) => setTimeout(resolve, 100));
    return blocked;
  }, services.usdRates);
  expect(refused).toEqual(["script-src-elem inline", "connect-src https://elsewhere.example/"]);
  await app.close();
});

test("an odd record that lies on the device since an older version closes its own screen alone", async () => {
  const cheque = { ...dueOf({}), no: "", bank: "", note: "", d: "" };
  const app = await openApp({ stored: { ...demoShop(), "acct.chq.v1": [cheque] } });
  await app.go("chq");
  await app.page.getByText("باقي الشاشات شغالة", { exact: false }).waitFor();
  await app.go("backup");
  const save = app.page.getByRole("button", { name: "عمل نسخة احتياطية الآن" });
  await save.waitFor();
  expect(await save.isEnabled()).toBe(true);
  await app.close();
});
