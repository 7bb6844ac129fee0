import { expect, test } from "vitest";

import { emptyExportInvoices, type ExportInvoice } from "../src/core/records/exportInvoice.ts";
import { documentRecord, entry, party } from "./builders.ts";
import { openApp, type Page, shareBrowser } from "./walk.ts";

shareBrowser();

const sixty = Array.from({ length: 60 }, (_, i) => i + 1);
const invoiceForAbroad: Partial<ExportInvoice> = {
  id: "x-1",
  lines: sixty.map((n) => ({ b: "1", kpb: "", d: `Bean ${n}`, p: "1", basis: "bag" })),
  note: "Goodbye",
};

test.each([
  {
    section: "docs",
    stored: {
      "acct.docs.v1": [
        documentRecord({
          no: "ف-0001",
          total: 1830,
          lines: sixty.map((n) => ({ n: "بن", q: 1, p: n })),
        }),
      ],
    },
    below: ["60", "1,830"],
  },
  {
    section: "xin",
    stored: { "acct.xin.v1": { ...emptyExportInvoices, recs: [invoiceForAbroad] } },
    below: ["Bean 60", "TOTAL", "Goodbye"],
  },
])(
  "on paper of several pages from $section the sums stand once, below the last row",
  async (paper) => {
    const { page, go, close } = await openApp({ stored: paper.stored });
    await go(paper.section);
    if (paper.section === "docs") await page.getByRole("tab", { name: "كل المستندات" }).click();
    await page.locator("main button.tx-row").first().click();
    await page.locator(".tx-paper, .tx-export-paper").waitFor();
    const texts = await printedTexts(page);
    const places = paper.below.map((text) => texts.filter(({ str }) => str === text));
    for (const [i, ones] of places.entries()) {
      expect(ones.length).toBeGreaterThan(0);
      const above = places[i - 1]?.at(-1)?.top ?? 0;
      for (const { top } of i > 0 ? ones : []) expect(top).toBeGreaterThan(above + 12);
    }
    await close();
  },
);

test("the lines to sign on stand on one page with the sum that is signed and the last items", async () => {
  const lengths = [15, 17, 19];
  const documents = lengths.map((length) =>
    documentRecord({
      id: `doc-${length}`,
      no: `N-${length}`,
      total: 1830,
      lines: sixty.slice(0, length).map((n) => ({ n: "بن", q: 1, p: n })),
    }),
  );
  const stored = { "acct.docs.v1": documents, "acct.lang.v1": { app: "ar", doc: "en" } };
  const { page, go, close } = await openApp({ stored });
  await go("docs");
  await page.getByRole("tab", { name: "كل المستندات" }).click();
  for (const length of lengths) {
    await page.locator("main button.tx-row", { hasText: `N-${length}` }).click();
    await page.locator(".tx-paper").waitFor();
    const texts = await printedTexts(page);
    const pageOf = (text: string) =>
      Math.floor(texts.find(({ str }) => str === text)!.top / a4Height);
    const signed = [`${length}`, "1,830"].map(pageOf);
    expect(signed, `${length} lines`).toEqual([pageOf("Seller"), pageOf("Seller")]);
    await page.getByRole("button", { name: "رجوع", exact: true }).last().click();
  }
  await close();
});

test("the look for a receipt printer takes the width of its roll", async () => {
  const stored = { "acct.docs.v1": [documentRecord()], "acct.doctpl.v1": "compact" };
  const { page, go, close } = await openApp({ stored });
  await go("docs");
  await page.getByRole("tab", { name: "كل المستندات" }).click();
  await page.locator("main button.tx-row").first().click();
  await page.locator(".tx-paper").waitFor();
  const pdf = (await page.pdf({ preferCSSPageSize: true })).toString("latin1");
  expect(pdf).toMatch(/MediaBox \[0 0 22[67]\b/);
  await close();
});

test("a printed account with goods tells what each line left", async () => {
  const e = [entry({ qo: 2, p: 50, db: 100 }), entry({ id: "e-2", db: 7 })];
  const { page, go, close } = await openApp({ stored: { "acct.slot1.v1": [party({ e })] } });
  await go("home");
  await page.getByText("أحمد").first().click();
  await page.locator(".is-goods").waitFor();
  const texts = await printedTexts(page);
  expect(texts.filter(({ str }) => str === "100")).toHaveLength(2);
  await close();
});

/** In points. */
const a4Height = 841.9;

/** The texts as a printer gets them, each with its distance from the top of the first page, in points. */
async function printedTexts(page: Page): Promise<{ str: string; top: number }[]> {
  const pdf = (await page.pdf({ format: "A4" })).toString("base64");
  await page.addScriptTag({ type: "module", url: "pdf/pdf.min.mjs" });
  await page.waitForFunction(() => "pdfjsLib" in window);
  return page.evaluate(async (base64) => {
    const { pdfjsLib } = window as unknown as { pdfjsLib: typeof import("pdfjs-dist") };
    pdfjsLib.GlobalWorkerOptions.workerSrc = new URL(
      "pdf/pdf.worker.min.mjs",
      document.baseURI,
    ).href;
    const data = Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));
    const paper = await pdfjsLib.getDocument({ data }).promise;
    const texts = [];
    for (let number = 1; number <= paper.numPages; number++) {
      const sheet = await paper.getPage(number);
      const { height } = sheet.getViewport({ scale: 1 });
      for (const item of (await sheet.getTextContent()).items)
        if ("str" in item)
          texts.push({
            str: item.str.trim(),
            top: number * height - (item.transform[5] as number),
          });
    }
    return texts;
  }, pdf);
}
