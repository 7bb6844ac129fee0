const PHOTO_SIDE = 1400;
const LOGO_SIDE = 420;
const PNG_LIMIT = 380_000;
const LOGO_LIMIT = 390_000;

/** The photo as a JPEG data URL, at most 1400 pixels long; "" for a file that is no image. */
export async function shrinkPhoto(file: Blob): Promise<string> {
  try {
    return jpegUrl(await scaled(file, PHOTO_SIDE), 0.88);
  } catch {
    return ""; // the caller chooses the words
  }
}

/** A logo as a data URL that keeps its transparency; rejects with "read", "img" or "big". */
export async function readLogoImage(file: Blob, longest = LOGO_SIDE): Promise<string> {
  const canvas = await scaled(file, longest);
  const png = canvas.toDataURL("image/png");
  const logo = png.length > PNG_LIMIT ? jpegUrl(canvas, 0.85) : png;
  if (logo.length > LOGO_LIMIT) throw new Error("big");
  return logo;
}

/** The canvas as a JPEG data URL on white: what is transparent would turn black. */
export function jpegUrl(canvas: HTMLCanvasElement, quality: number): string {
  const context = canvas.getContext("2d");
  if (context) {
    context.globalCompositeOperation = "destination-over";
    context.fillStyle = "#fff";
    context.fillRect(0, 0, canvas.width, canvas.height);
  }
  return canvas.toDataURL("image/jpeg", quality);
}

/** The image on a canvas, its longer side brought down to `longest`, never enlarged. */
export async function scaled(file: Blob, longest: number): Promise<HTMLCanvasElement> {
  const image = await decoded(await readAsDataUrl(file));
  const factor = Math.min(1, longest / Math.max(image.naturalWidth, image.naturalHeight));
  const canvas = document.createElement("canvas");
  canvas.width = Math.max(1, Math.round(image.naturalWidth * factor));
  canvas.height = Math.max(1, Math.round(image.naturalHeight * factor));
  const context = canvas.getContext("2d");
  if (!context) throw new Error("img");
  context.imageSmoothingQuality = "high";
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas;
}

export const readAsDataUrl = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(new Error("read"));
    reader.readAsDataURL(file);
  });

const decoded = (url: string) =>
  new Promise<HTMLImageElement>((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error("img"));
    image.src = url;
  });
