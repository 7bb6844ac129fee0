import { refused, type Told } from "../messages.ts";
import { renderDocumentPdf } from "./documentPdf.ts";
import { sharePdf } from "./outlets.ts";
import type { PrintDocument } from "./printDocument.ts";

/**
 * Draws and shares a document. Answers as the outlets do, and with `failure` when its pages could not be drawn.
 */
export async function shareDocumentPdf(
  document: PrintDocument,
  fileName: string,
  title: string,
  failure = "تعذر تجهيز ملف PDF.",
): Promise<Told> {
  let pdf;
  try {
    pdf = await renderDocumentPdf(document);
  } catch {
    return refused(failure);
  }
  return sharePdf(fileName, pdf, title);
}
