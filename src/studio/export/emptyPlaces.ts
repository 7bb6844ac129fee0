import { encodeEan13 } from "../../core/barcodes/encodeEan13.ts";
import type { DesignElement, PrintDesign } from "../../core/records/studio.ts";
import { productCardLines, productCardTitle } from "../cards/productFields.ts";
import { samples } from "../designs/layouts.ts";
import { designSize } from "../designs/packageTables.ts";
import { filledText } from "../drawing/drawDesignText.ts";
import { isPicture } from "../drawing/renderDesign.ts";

const partsOf = (text: string) => text.split(" | ");
const sampleParts = new Set(Object.values(samples).flatMap(partsOf));

/** Printed at 300 dots an inch, narrower ones no longer read back. */
const narrowestBarcodeMm = 20;

/** What would be printed as a hint in place of a picture, a barcode or a text, or could not be scanned: a sentence each. */
export function emptyPlaces(design: PrintDesign): string[] {
  const { els } = design;
  const { mw } = designSize(design);
  const visible = els.filter(({ hid }) => !hid);
  const texts = new Set(visible.map((element) => leftText(element, design)).filter(Boolean));
  const left = [...texts].map((text) => `«${text}»`);
  return [
    visible.some(({ k, img = "" }) => k === "img" && !isPicture(img)) &&
      "مكان الصورة لسه فاضي، وهيتطبع كده.",
    visible.some(({ k, t }) => k === "bar" && !encodeEan13(t || design.f.bar || "")) &&
      "الباركود لسه من غير رقم صحيح، وهيتطبع كده.",
    visible.some(({ k, w }) => k === "bar" && (w * mw) / 100 < narrowestBarcodeMm) &&
      `الباركود أضيق من ${narrowestBarcodeMm} مم، فممكن الماسح ما يقراهوش.`,
    left.length > 0 && `لسه فيه كلام من القالب هيتطبع زي ما هو: ${left.join("، ")}`,
  ].filter((sentence) => sentence !== false);
}

/** What stands there only because nobody wrote anything: a sample, a caption without its value, a card without data. */
function leftText({ k, t = "" }: DesignElement, { f, x, lg }: PrintDesign): string {
  const text = t.trim();
  if (k === "card")
    return text || productCardLines({ f, x, lg }).length > 0
      ? ""
      : productCardTitle({ title: "", lg });
  if (k !== "text") return "";
  const left = partsOf(text).filter((part) => sampleParts.has(part));
  if (left.length > 0) return left.join(" | ");
  const caption = filledText(text, {}).trim();
  return caption !== text && caption === filledText(text, f).trim() ? caption : "";
}
