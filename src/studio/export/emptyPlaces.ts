import { encodeEan13 } from "../../core/barcodes/encodeEan13.ts";
import type { PrintDesign, ProductFields } from "../../core/records/studio.ts";
import { samples } from "../designs/layouts.ts";
import { designSize } from "../designs/packageTables.ts";
import { filledText } from "../drawing/drawDesignText.ts";
import { isPicture } from "../drawing/renderDesign.ts";

const sampleTexts = new Set(Object.values(samples));

/** Printed at 300 dots an inch, narrower ones no longer read back. */
const narrowestBarcodeMm = 20;

/** What would be printed as a hint in place of a picture, a barcode or a text, or could not be scanned: a sentence each. */
export function emptyPlaces(design: PrintDesign): string[] {
  const { els, f } = design;
  const { mw } = designSize(design);
  const visible = els.filter(({ hid }) => !hid);
  const texts = visible.flatMap(({ k, t = "" }) => (k === "text" && leftText(t, f)) || []);
  const left = [...new Set(texts)].map((text) => `«${text}»`);
  return [
    visible.some(({ k, img = "" }) => k === "img" && !isPicture(img)) &&
      "مكان الصورة لسه فاضي، وهيتطبع كده.",
    visible.some(({ k, t }) => k === "bar" && !encodeEan13(t || f.bar || "")) &&
      "الباركود لسه من غير رقم صحيح، وهيتطبع كده.",
    visible.some(({ k, w }) => k === "bar" && (w * mw) / 100 < narrowestBarcodeMm) &&
      `الباركود أضيق من ${narrowestBarcodeMm} مم، فممكن الماسح ما يقراهوش.`,
    left.length > 0 && `لسه فيه كلام من القالب هيتطبع زي ما هو: ${left.join("، ")}`,
  ].filter((sentence) => sentence !== false);
}

/** What stands on the paper only because nobody wrote there: a sample, or a caption whose value is missing. */
function leftText(typed: string, fields: ProductFields): string {
  const text = typed.trim();
  if (sampleTexts.has(text)) return text;
  const caption = filledText(text, {}).trim();
  return caption !== text && caption === filledText(text, fields).trim() ? caption : "";
}
