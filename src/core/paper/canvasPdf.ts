import { type PdfPageSize, jpegsToPdf } from "./pdfFile.ts";

const a4 = { width: 595, height: 842 };

/** The canvases as pages of a PDF. 1240 × 1754 pixels become a page of A4, 1754 × 1240 one on its side. */
export const canvasesToPdf = (
  pages: readonly HTMLCanvasElement[],
  pixelWidth: number,
  pixelHeight: number,
) => toPdf(pages, pdfPageSize(pixelWidth, pixelHeight));

/** The canvases, at least one, each stretched over a whole upright page of A4. */
export function a4CanvasesToPdf(
  pages: readonly HTMLCanvasElement[],
): Promise<Uint8Array<ArrayBuffer>> {
  const { width: pixelWidth, height: pixelHeight } = pages[0]!;
  return toPdf(pages, { ...a4, pixelWidth, pixelHeight });
}

export const pdfPageSize = (pixelWidth: number, pixelHeight: number): PdfPageSize => ({
  width: Math.round((pixelWidth * a4.width) / 1240),
  height: Math.round((pixelHeight * a4.height) / 1754),
  pixelWidth,
  pixelHeight,
});

const toPdf = async (pages: readonly HTMLCanvasElement[], size: PdfPageSize) =>
  jpegsToPdf(await Promise.all(pages.map((page) => canvasJpeg(page))), size);

export const canvasJpeg = async (canvas: HTMLCanvasElement, quality = 0.92) =>
  new Uint8Array(await (await encoded(canvas, "image/jpeg", quality)).arrayBuffer());

export const canvasPng = (canvas: HTMLCanvasElement) => encoded(canvas, "image/png");

async function encoded(canvas: HTMLCanvasElement, type: string, quality?: number): Promise<Blob> {
  const picture = await new Promise<Blob | null>((resolve) =>
    canvas.toBlob(resolve, type, quality),
  );
  if (!picture) throw new Error("no picture of the canvas"); // too large for this device
  return picture;
}
