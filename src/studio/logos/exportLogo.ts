/*
 * Makes a file of a logo, PNG or SVG, shares it under the logo's name and answers with a message,
 * also when something throws.
 */
import { good, refused, type Told } from "../../core/messages.ts";
import { base64ToBytes } from "../../core/paper/base64.ts";
import { pdfFileName } from "../../core/paper/fileNames.ts";
import { sharePicture } from "../../core/paper/outlets.ts";
import type { Logo } from "../../core/records/studio.ts";
import { logoSvg } from "./logoSvg.ts";
import { logoToPng } from "./logoToPng.ts";

/** Shares or saves the logo. Answers as the outlets do. */
export async function exportLogo(logo: Logo, kind: "png" | "svg"): Promise<Told> {
  try {
    const file = kind === "png" ? await pngOf(logo) : svgOf(logo);
    // Only the PNG can be missing, when its drawing gave no data.
    if (!file) return refused("تعذر عمل الصورة.");
    const name = pdfFileName("لوجو", logo.name).replace(/pdf$/, kind);
    // After sharing there is nothing to tell, hence the empty text.
    return good((await sharePicture(name, file)) === "shared" ? "" : "تم التنزيل.");
  } catch {
    return refused("تعذر الحفظ.");
  }
}

async function pngOf(logo: Logo): Promise<Blob | undefined> {
  // A data address has its base64 after the comma; without one, data is undefined.
  const [, data] = (await logoToPng(logo)).split(",");
  return data ? new Blob([base64ToBytes(data)], { type: "image/png" }) : undefined;
}

const svgOf = (logo: Logo) => new Blob([logoSvg(logo)], { type: "image/svg+xml" });
