/*
 * Turns a print document into PDF bytes: brush and logo are made ready side by side, the layout
 * turns the document into pages of drawings, and the brush paints those.
 */
import { hasCustomLogo, logoUrl } from "../forms/brand.ts";
import { companyHeader, companyLine } from "../forms/company.ts";
import { layOutDocument } from "./documentLayout.ts";
import { encodeQr } from "./encodeQr.ts";
import { loadImage } from "./loadImage.ts";
import { openPageBrush } from "./paintPages.ts";
import type { PrintDocument } from "./printDocument.ts";

/** The document on upright pages of A4. */
export async function renderDocumentPdf(document: PrintDocument): Promise<Uint8Array<ArrayBuffer>> {
  const [brush, logo] = await Promise.all([
    openPageBrush(),
    loadImage(document.logo ?? (hasCustomLogo() ? logoUrl() : "")),
  ]);
  // The brush that paints the pages also measures their texts, so line breaks worked out here hold
  // on paper.
  const pages = layOutDocument(document, {
    measure: brush.measure,
    logo: logo && { width: logo.naturalWidth, height: logo.naturalHeight },
    companyLine: companyLine(document.lg),
    companyNote: companyHeader.note,
    encodeQr,
    now: Date.now(),
  });
  return brush.toPdf(pages, logo);
}
