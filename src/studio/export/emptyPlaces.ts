import { encodeEan13 } from "../../core/barcodes/encodeEan13.ts";
import type { DesignElement, PrintDesign } from "../../core/records/studio.ts";
import { isPicture } from "../drawing/renderDesign.ts";

/** What would be printed as a hint in place of a picture or barcode, as a sentence; "" when nothing is empty. */
export function emptyPlaces(design: PrintDesign): string {
  const visible = design.els.filter(({ hid }) => !hid);
  const isEmpty = ({ k, img, t }: DesignElement) =>
    k === "img" ? !isPicture(img ?? "") : k === "bar" && !encodeEan13(t || design.f.bar || "");
  const kinds = new Set(visible.filter(isEmpty).map(({ k }) => k));
  if (kinds.size === 0) return "";
  if (kinds.size === 2) return "مكان الصورة والباركود لسه فاضيين، وهيتطبعوا كده.";
  return kinds.has("img")
    ? "مكان الصورة لسه فاضي، وهيتطبع كده."
    : "الباركود لسه من غير رقم صحيح، وهيتطبع كده.";
}
