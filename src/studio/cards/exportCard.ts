/*
 * Refuses a card with nothing to draw, otherwise draws it once and hands the canvas on as a PNG or
 * as a PDF of one A4 page.
 */
import { good, refused, type Told } from "../../core/messages.ts";
import { a4CanvasesToPdf, canvasPng } from "../../core/paper/canvasPdf.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import { onA4 } from "../../core/paper/onA4.ts";
import { sharePdf, sharePicture } from "../../core/paper/outlets.ts";
import type { ProductCard } from "../../core/records/studio.ts";
import { renderProductCard } from "./drawCard.ts";
import { productCardLines } from "./productFields.ts";

const widthPx = 1400;

/** Shares the card. Answers as the outlets do. */
export async function exportProductCard(card: ProductCard, kind: "png" | "pdf"): Promise<Told> {
  if (productCardLines(card).length === 0) return refused("اكتب بيانات الكارتة الأول.");
  // No phrases: a file keeps one name in both languages.
  const parts = ["كارتة", (card.f.item || "كارتة").trim()];
  try {
    const canvas = await renderProductCard(card, widthPx);
    if (kind === "pdf") {
      const pdf = await a4CanvasesToPdf([onA4(canvas)]);
      // Awaited here, not just returned, so that a failure while sharing also lands in the catch
      // below and is answered with a refusal.
      return await sharePdf(pdfFileName(...parts, todayDashed()), pdf, "كارتة تعريف");
    }
    // Only a closing pdf is swapped, so the same letters inside an item's name stay.
    const name = pdfFileName(...parts).replace(/pdf$/, "png");
    const way = await sharePicture(name, await canvasPng(canvas));
    return good(way === "shared" ? "" : "تم تنزيل الصورة.");
  } catch {
    return refused("تعذر عمل الكارتة.");
  }
}
