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

// How the reader looks at a page, and how it tells ink from paper.
const [column, anywhere] = ["4", "11"];
const [evenLight, shadedPaper] = ["0", "2"];

/**
 * The text of a prepared photo: as a column of lines, then whatever stands anywhere. A shade swallows the lines of the
 * first reading, which is then done again; in even light it is the better one. `onProgress` hears 0.5 and 1.
 */
export async function recognizeInvoiceText(
  canvas: HTMLCanvasElement,
  onProgress: (share: number) => void,
): Promise<string> {
  ocrWorker ??= startWorker();
  const worker = await ocrWorker.catch((error: unknown) => {
    ocrWorker = undefined;
    throw error;
  });
  const read = async (layout: string, light: string) => {
    await worker.setParameters({ tessedit_pageseg_mode: layout, thresholding_method: light });
    const { data } = await worker.recognize(canvas);
    return data?.text ?? "";
  };
  let lines = await read(column, evenLight);
  onProgress(0.5);
  const all = await read(anywhere, shadedPaper);
  if (lines.length < all.length / 3) lines = await read(column, shadedPaper);
  onProgress(1);
  return `${lines}\n${all}\n`;
}
