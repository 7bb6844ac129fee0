/*
 * Draws a brochure, logs the export and shares it as a PDF page or a PNG. Whatever throws on the
 * way, from drawing to sharing, ends in one refusal message.
 */
import { logActivity } from "../../core/access/activityLog.ts";
import { good, refused, type Told } from "../../core/messages.ts";
import { a4CanvasesToPdf, canvasPng } from "../../core/paper/canvasPdf.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import { onA4 } from "../../core/paper/onA4.ts";
import { sharePdf, sharePicture } from "../../core/paper/outlets.ts";
import { type BrochureModel, renderBrochure } from "./renderBrochure.ts";

/** Shares the brochure. Answers as the outlets do. */
export async function exportBrochure(model: BrochureModel, kind: "png" | "pdf"): Promise<Told> {
  try {
    const canvas = await renderBrochure(model);
    logActivity(`تصدير بروشور: ${model.name}`);
    // Awaited before returning, so that a failed share is caught below.
    if (kind === "pdf")
      return await sharePdf(
        pdfFileName("بروشور", model.name, todayDashed()),
        await a4CanvasesToPdf([onA4(canvas)]),
        "بروشور",
      );
    // Only the ending is replaced; the same letters inside a product name stay.
    const name = pdfFileName("بروشور", model.name).replace(/pdf$/, "png");
    const way = await sharePicture(name, await canvasPng(canvas));
    return good(way === "shared" ? "" : "تم تنزيل الصورة.");
  } catch {
    return refused("تعذر عمل البروشور.");
  }
}
