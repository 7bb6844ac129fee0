import { logActivity } from "../../core/access/activityLog.ts";
import { a4CanvasesToPdf, canvasPng } from "../../core/paper/canvasPdf.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import { onA4 } from "../../core/paper/onA4.ts";
import { sharePdf, sharePicture } from "../../core/paper/outlets.ts";
import { type BrochureModel, renderBrochure } from "./renderBrochure.ts";

/** Shares the brochure. Answers with a text for the user, "" when there is nothing to say. */
export async function exportBrochure(model: BrochureModel, kind: "png" | "pdf"): Promise<string> {
  try {
    const canvas = await renderBrochure(model);
    logActivity(`تصدير بروشور: ${model.name}`);
    if (kind === "pdf")
      return await sharePdf(
        pdfFileName("بروشور", model.name, todayDashed()),
        await a4CanvasesToPdf([onA4(canvas)]),
        "بروشور",
      );
    const name = pdfFileName("بروشور", model.name).replace(/pdf$/, "png");
    const way = await sharePicture(name, await canvasPng(canvas));
    return way === "shared" ? "" : "تم تنزيل الصورة.";
  } catch {
    return "تعذر عمل البروشور.";
  }
}
