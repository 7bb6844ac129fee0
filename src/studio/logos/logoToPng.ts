import { loadImage } from "../../core/paper/loadImage.ts";
import type { Logo } from "../../core/records/studio.ts";
import { logoAddress } from "./logoSvg.ts";

/** A picture with its letters as this device draws them; "" when it can't be made. */
export async function logoToPng(logo: Logo, width = 1600): Promise<string> {
  const image = await loadImage(logoAddress(logo));
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = Math.round(width * 0.75);
  const context = canvas.getContext("2d");
  if (!image || !context) return "";
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL("image/png");
}
