/*
 * Makes whole papers in a real browser and reads them back: PDFs as text and as pictures, codes
 * with a barcode reader, a download through its link, a workbook through an XML parser. It needs a
 * page that truly draws, encodes and decodes. The tests share nothing but the document's body,
 * which is emptied after each.
 */
import { afterEach, expect, test } from "vitest";
import { readBarcodes, setZXingModuleOverrides } from "zxing-wasm/reader";

import { a4CanvasesToPdf, canvasesToPdf, canvasJpeg } from "./canvasPdf.ts";
import { renderDocumentPdf } from "./documentPdf.ts";
import { toExcelXml } from "./excelXml.ts";
import { saveFile } from "./outlets.ts";
import { renderStatementPdf } from "./statementPdf.ts";
import { asText, picturesIn } from "./testPdf.ts";

function canvas(width: number, height: number): HTMLCanvasElement {
  return Object.assign(document.createElement("canvas"), { width, height });
}

afterEach(() => document.body.replaceChildren());

test("canvases keep their size in pixels and become pages of A4", async () => {
  // Wider than high gives a page lying on its side, 842 by 595 points; the card below is higher
  // than wide and stands. The pixels stay as they were drawn in both.
  const flat = asText(await canvasesToPdf([canvas(1754, 1240)], 1754, 1240));
  expect(flat).toContain("MediaBox[0 0 842 595]");
  expect(flat).toContain("/Width 1754/Height 1240");
  const card = asText(await a4CanvasesToPdf([canvas(1080, 1350)]));
  expect(card).toContain("MediaBox[0 0 595 842]");
  expect(card).toContain("/Width 1080/Height 1350");
});

test("every page of a PDF is the picture in full quality", async () => {
  // Two colours make the pages differ, so a swapped or repeated page would be noticed.
  const pages = ["#c0392b", "#0b4f3c"].map((colour) => {
    const page = canvas(300, 100);
    const context = page.getContext("2d")!;
    context.fillStyle = colour;
    context.font = "40px sans-serif";
    context.fillText("زهرة النيل 250", 10, 60);
    return page;
  });
  const expected = await Promise.all(pages.map((page) => canvasJpeg(page)));
  const pictures = picturesIn(await canvasesToPdf(pages, 300, 100));
  const bytes = await Promise.all(pictures.map((picture) => picture.arrayBuffer()));
  // Equal bytes prove that the pictures were neither compressed a second time nor put in another
  // order.
  expect(bytes.map((picture) => new Uint8Array(picture))).toEqual(expected);
});

test("a drawn invoice carries a code that reads back exactly", async () => {
  const qr = "زهرلون | #ف-0042 | 22/12/2026 | 1,150 EGP | شركة الأمل";
  const blocks = [{ k: "text", s: "السادة: شركة الأمل" } as const];
  // Both languages are tried because an Arabic sheet is laid out from the right, and the code must
  // not be turned with it.
  for (const lg of ["ar", "en"] as const) {
    const pdf = await renderDocumentPdf({
      lg,
      title: "فاتورة",
      meta: [],
      blocks,
      qr,
      logo: "none.png",
    });
    const [page, ...others] = picturesIn(pdf);
    expect(others).toEqual([]);
    // The reader fetches its binary from this path of the same site instead of the library's
    // default address.
    setZXingModuleOverrides({ locateFile: () => "/ocr/zxing_reader.wasm" });
    const codes = await readBarcodes(page!, { formats: ["QRCode"] });
    expect(codes.map(({ text }) => text)).toEqual([qr]);
  }
});

test("goods turn a statement on its side; every page holds its picture", async () => {
  const row = { id: "e-1", d: "5/3", t: "فاتورة", db: 10, cr: 0, qi: 0, qo: 0, p: 0, bal: 10 };
  const model = { name: "علي", cur: "EGP", per: "", opening: null, tdb: 10, tcr: 0, last: 10 };
  const render = (rows: (typeof row)[]) =>
    renderStatementPdf({ ...model, rows, state: "عليه (مدين)", gdir: "o" });
  // Seventy equal rows are enough to fill more than one page: the file must count three.
  const upright = await render(Array<typeof row>(70).fill(row));
  expect(asText(upright)).toContain("/Count 3/");
  expect(asText(upright)).toContain("MediaBox[0 0 595 842]");
  for (const picture of picturesIn(upright))
    expect(await createImageBitmap(picture)).toMatchObject({ width: 1240, height: 1754 });
  // Compared with the rows above only `qo` has changed, so it alone accounts for the page lying on
  // its side.
  expect(asText(await render([{ ...row, qo: 1 }]))).toContain("MediaBox[0 0 842 595]");
});

test("a plain browser downloads the file under its name", async () => {
  // The listener must stand before `saveFile` runs, since the link is clicked and removed within
  // that call. Preventing the default keeps the browser from really downloading; the link itself
  // stays usable through the promise.
  const download = new Promise<HTMLAnchorElement>((resolve) =>
    document.addEventListener(
      "click",
      (event) => {
        event.preventDefault();
        resolve(event.target as HTMLAnchorElement);
      },
      { once: true },
    ),
  );
  expect(await saveFile("كشف.txt", "text/plain", "نص")).toMatchObject({ tone: "done", text: "" });
  const link = await download;
  expect(link.download).toBe("كشف.txt");
  // This works after the link has gone because its object URL is not released.
  expect(await (await fetch(link.href)).text()).toBe("نص");
  expect(document.querySelector("a")).toBeNull();
});

test("a workbook is sound XML, whatever the cells hold", () => {
  // The second text holds a null, half a surrogate pair and U+FFFF, none of which XML allows even
  // when escaped. They have to vanish, which leaves "ab".
  const texts = ['<b> & "', "a\u0000\ud800\uffffb", "]]>", "سطر\nتاني"];
  const xml = toExcelXml('"<&\u0007', [texts, [Number.NaN, Infinity, 0.1]]);
  const book = new DOMParser().parseFromString(xml, "application/xml");
  // The parser does not throw on broken XML but puts a `parsererror` element into its result.
  expect(book.querySelector("parsererror")).toBeNull();
  const cells = [...book.querySelectorAll("Data")].map((cell) => cell.textContent);
  // Four texts and three numbers make seven cells. Numbers that are not finite become empty ones.
  expect(cells).toEqual(['<b> & "', "ab", "]]>", "سطر\nتاني", "", "", "0.1"]);
});
