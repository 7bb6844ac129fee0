import { renderDocumentPdf } from "./documentPdf.ts";
import { sharePdf } from "./outlets.ts";
import type { PrintDocument } from "./printDocument.ts";

/**
 * Draws and shares a document. Answers with a text for the user, "" when there is nothing to say, and `failure` when
 * its pages could not be drawn.
 */
export async function shareDocumentPdf(
  document: PrintDocument,
  fileName: string,
  title: string,
  failure = "تعذر تجهيز ملف PDF.",
): Promise<string> {
  let pdf;
  try {
    pdf = await renderDocumentPdf(document);
  } catch {
    return failure;
  }
  return sharePdf(fileName, pdf, title);
}
