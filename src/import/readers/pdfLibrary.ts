import type { PDFDocumentProxy } from "pdfjs-dist";

import { newPace, type Pace } from "./pace.ts";
import { pdfRows } from "./pdfRows.ts";
import type { PdfText } from "./pdfText.ts";
import type { Sheet } from "./sheet.ts";

type PdfLibrary = typeof import("pdfjs-dist");

const pdfLibBase = () => new URL("pdf/", document.baseURI).href;
const readPages = 40;
const picturedPages = 8;

/** A load that failed is forgotten: the next file tries again. */
let library: Promise<PdfLibrary> | undefined;

function loadPdfLibrary(): Promise<PdfLibrary> {
  library ??= new Promise<PdfLibrary>((resolve, reject) => {
    const fail = () => {
      library = undefined;
      reject(new Error("pdflib"));
    };
    const script = document.createElement("script");
    script.type = "module";
    script.src = `${pdfLibBase()}pdf.min.mjs`;
    script.addEventListener("error", fail);
    script.addEventListener("load", () => {
      const { pdfjsLib } = globalThis as { pdfjsLib?: PdfLibrary };
      if (!pdfjsLib) return fail();
      pdfjsLib.GlobalWorkerOptions.workerSrc = `${pdfLibBase()}pdf.worker.min.mjs`;
      resolve(pdfjsLib);
    });
    document.head.append(script);
  });
  return library;
}

/** Opens a file for one piece of work. Fails with "password" for one that asks for it. */
async function withPdf<Answer>(
  bytes: Uint8Array<ArrayBuffer>,
  work: (pdf: PDFDocumentProxy) => Promise<Answer>,
): Promise<Answer> {
  const { getDocument } = await loadPdfLibrary();
  const loading = getDocument({
    data: bytes.slice(), // the worker takes the bytes away
    isEvalSupported: false,
    wasmUrl: `${pdfLibBase()}wasm/`,
    standardFontDataUrl: `${pdfLibBase()}standard_fonts/`,
    verbosity: 0,
  });
  try {
    return await work(await loading.promise);
  } catch (error) {
    throw error instanceof Error && error.name === "PasswordException"
      ? new Error("password")
      : error;
  } finally {
    void loading.destroy();
  }
}

const splitText = "أعمدة الـPDF متقسمة على كذا صفحة. احفظ الكشف إكسل وجرّب تاني.";

/** The text of a PDF as one sheet. Fails with "pdfscan" when its pages are pictures, with "pdflib" without the library. */
export const readPdfRows = (
  bytes: Uint8Array<ArrayBuffer>,
  fileName: string,
  pace: Pace = newPace(),
): Promise<Sheet[]> =>
  withPdf(bytes, async (pdf) => {
    const pages: PdfText[][] = [];
    const count = Math.min(pdf.numPages, readPages);
    for (let number = 1; number <= count; number++) {
      const page = await pdf.getPage(number);
      const { items } = await page.getTextContent();
      pages.push(items.flatMap((item) => ("str" in item ? [textOf(item)] : [])));
      page.cleanup();
      if (pace.isDue()) await pace.rest();
    }
    const { rows, characters, isSplit } = pdfRows(pages);
    if (characters < 20) throw new Error("pdfscan");
    const sheet: Sheet = { name: fileName.replace(/\.[^.]*$/, ""), rows };
    if (isSplit) sheet.doubt = { text: splitText };
    if (count < pdf.numPages) sheet.cut = { unit: "page", read: count, total: pdf.numPages };
    return [sheet];
  });

function textOf(item: { str: string; transform: unknown[]; width: number }): PdfText {
  const [, , , , x = 0, y = 0] = item.transform as number[];
  return { text: item.str, x, y, width: item.width || 0 };
}

export interface PdfPictures {
  pictures: File[];
  /** Pages of the file, of which the first few are pictured. */
  total: number;
}

/** The first pages of a scanned PDF as JPEG files. */
export const pdfPagesToImages = (
  bytes: Uint8Array<ArrayBuffer>,
  pace: Pace = newPace(),
): Promise<PdfPictures> =>
  withPdf(bytes, async (pdf) => {
    const pictures: File[] = [];
    const count = Math.min(pdf.numPages, picturedPages);
    for (let number = 1; number <= count; number++) {
      pictures.push(await pagePicture(pdf, number));
      await pace.rest();
    }
    return { pictures, total: pdf.numPages };
  });

async function pagePicture(pdf: PDFDocumentProxy, number: number): Promise<File> {
  const page = await pdf.getPage(number);
  const { width, height } = page.getViewport({ scale: 1 });
  const viewport = page.getViewport({ scale: Math.min(2.2, 1800 / Math.max(width, height)) });
  const canvas = document.createElement("canvas");
  canvas.width = Math.max(1, Math.round(viewport.width));
  canvas.height = Math.max(1, Math.round(viewport.height));
  await page.render({ canvas, viewport }).promise;
  page.cleanup();
  const type = "image/jpeg";
  const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, 0.88));
  if (!picture) throw new Error("img");
  return new File([picture], `page-${number}.jpg`, { type });
}
