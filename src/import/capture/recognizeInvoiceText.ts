import { loadScript, ocrBaseUrl } from "../../core/host/loadScript.ts";

interface OcrWorker {
  setParameters: (parameters: Record<string, string>) => Promise<unknown>;
  recognize: (picture: HTMLCanvasElement) => Promise<{ data?: { text?: string } }>;
}

interface OcrLibrary {
  createWorker: (languages: string, mode: number, options: object) => Promise<OcrWorker>;
}

/** Made by the first reading and kept: it holds the data of both languages. One that could not start is forgotten. */
let ocrWorker: Promise<OcrWorker> | undefined;

async function startWorker(): Promise<OcrWorker> {
  const page = globalThis as { Tesseract?: OcrLibrary };
  if (!page.Tesseract) await loadScript(`${ocrBaseUrl}tesseract.min.js`);
  if (!page.Tesseract) throw new Error("load");
  // Without all this it asks a public server and opens a database of its own.
  return page.Tesseract.createWorker("ara+eng", 1, {
    workerPath: `${ocrBaseUrl}worker.min.js`,
    corePath: `${ocrBaseUrl}core.wasm.js`,
    langPath: ocrBaseUrl.slice(0, -1),
    gzip: false,
    workerBlobURL: false,
    cacheMethod: "none",
  });
}

/** A column of lines, then whatever text stands anywhere. */
const pageLayouts = ["4", "11"];

/** The text of a prepared photo, read twice on the device; `onProgress` hears 0.5 and 1. */
export async function recognizeInvoiceText(
  canvas: HTMLCanvasElement,
  onProgress: (share: number) => void,
): Promise<string> {
  ocrWorker ??= startWorker();
  const worker = await ocrWorker.catch((error: unknown) => {
    ocrWorker = undefined;
    throw error;
  });
  let text = "";
  for (const [index, layout] of pageLayouts.entries()) {
    await worker.setParameters({ tessedit_pageseg_mode: layout });
    const { data } = await worker.recognize(canvas);
    text += `${data?.text ?? ""}\n`;
    onProgress((index + 1) / pageLayouts.length);
  }
  return text;
}
