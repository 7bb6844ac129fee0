/** The photo on a canvas as the text reader likes it: not too large, grey, and with all its contrast. */
export async function prepareImageForOcr(photo: Blob): Promise<HTMLCanvasElement> {
  const image = await createImageBitmap(photo);
  const factor = ocrScale(image.width, image.height);
  const canvas = document.createElement("canvas");
  canvas.width = Math.round(image.width * factor);
  canvas.height = Math.round(image.height * factor);
  const context = canvas.getContext("2d", { willReadFrequently: true });
  if (!context) throw new Error("img");
  context.imageSmoothingQuality = "high";
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  image.close();
  const pixels = context.getImageData(0, 0, canvas.width, canvas.height);
  stretchGreys(pixels.data);
  context.putImageData(pixels, 0, 0);
  return canvas;
}

/** Never larger; a long narrow paper keeps its letters readable. */
export const ocrScale = (width: number, height: number) =>
  Math.min(1, Math.max(2000 / Math.max(width, height), 1400 / Math.min(width, height)));

/** Makes pixels (red, green, blue, alpha) grey, the darkest black and the lightest white. */
export function stretchGreys(data: Uint8ClampedArray): void {
  let [darkest, lightest] = [255, 0];
  for (let at = 0; at < data.length; at += 4) {
    data[at] = 0.3 * data[at]! + 0.59 * data[at + 1]! + 0.11 * data[at + 2]!;
    darkest = Math.min(darkest, data[at]!);
    lightest = Math.max(lightest, data[at]!);
  }
  const stretch = lightest > darkest ? 255 / (lightest - darkest) : 1;
  for (let at = 0; at < data.length; at += 4) {
    const grey = (data[at]! - darkest) * stretch;
    data[at] = data[at + 1] = data[at + 2] = grey;
  }
}
