/*
 * Checks picture scaling and encoding with real canvases, so it needs a browser that can draw and
 * decode. Test images are painted and encoded here and go through `shrinkPhoto` and
 * `readLogoImage`; the data URLs that come back are decoded again to measure them. The built-in
 * logos are measured the same way, and the icon outlines are put to the browser's own path parser.
 */
import { expect, test } from "vitest";

import { iconPaths } from "./iconPaths.ts";
import { defaultLogo, defaultLogoMark } from "./logos.ts";
import { readLogoImage, shrinkPhoto } from "./pictures.ts";

async function imageFile(
  width: number,
  height: number,
  paint?: (context: CanvasRenderingContext2D) => void,
) {
  const canvas = Object.assign(document.createElement("canvas"), { width, height });
  const context = canvas.getContext("2d");
  if (context) paint?.(context);
  return new Promise<Blob>((resolve) => canvas.toBlob((blob) => resolve(blob as Blob)));
}

async function sizeOf(url: string) {
  const image = Object.assign(new Image(), { src: url });
  await image.decode();
  return [image.naturalWidth, image.naturalHeight];
}

const noise = (context: CanvasRenderingContext2D) => {
  const pixels = context.createImageData(420, 420);
  // `getRandomValues` refuses more than 65,536 bytes a call, so the 420 × 420 × 4 = 705,600 bytes
  // are filled in twelve pieces, the last one shorter.
  for (let start = 0; start < pixels.data.length; start += 60_000)
    crypto.getRandomValues(pixels.data.subarray(start, start + 60_000));
  context.putImageData(pixels, 0, 0);
};

// For 2000 × 1 the logo's factor is 0.21, which would round the height to 0; `scaled` keeps at
// least 1 pixel.
test.each([
  { from: [3000, 2000], photo: [1400, 933], logo: [420, 280] },
  { from: [1000, 800], photo: [1000, 800], logo: [420, 336] },
  { from: [100, 50], photo: [100, 50], logo: [100, 50] },
  { from: [2000, 1], photo: [1400, 1], logo: [420, 1] },
])(
  "a picture of $from becomes a photo of $photo and a logo of $logo",
  async ({ from, photo, logo }) => {
    const file = await imageFile(from[0] ?? 0, from[1] ?? 0);
    const [asPhoto, asLogo] = [await shrinkPhoto(file), await readLogoImage(file)];
    expect(asPhoto).toMatch(/^data:image\/jpeg/);
    expect(asLogo).toMatch(/^data:image\/png/);
    expect([await sizeOf(asPhoto), await sizeOf(asLogo)]).toEqual([photo, logo]);
  },
);

// Noise hardly compresses, so its PNG passes the limit of 380,000 characters. At 420 pixels a side
// nothing is scaled, which would smooth the noise.
test("a logo too large as PNG is kept as JPEG", async () => {
  expect(await readLogoImage(await imageFile(420, 420, noise))).toMatch(/^data:image\/jpeg/);
});

// A canvas that nobody painted is fully transparent; without the white ground its JPEG would be
// black.
test("a transparent picture stands on white", async () => {
  const photo = Object.assign(new Image(), { src: await shrinkPhoto(await imageFile(10, 10)) });
  await photo.decode();
  const context = document.createElement("canvas").getContext("2d");
  context?.drawImage(photo, 0, 0);
  expect([...(context?.getImageData(5, 5, 1, 1).data ?? [])]).toEqual([255, 255, 255, 255]);
});

test("a file that is no image", async () => {
  const file = new Blob(["text"], { type: "image/png" });
  expect(await shrinkPhoto(file)).toBe("");
  await expect(readLogoImage(file)).rejects.toThrow("img");
});

test("the built-in logos have the size that screens and printouts count on", async () => {
  expect([await sizeOf(defaultLogo), await sizeOf(defaultLogoMark)]).toEqual([
    [429, 479],
    [264, 258],
  ]);
});

test("every icon has an outline that the browser can draw", () => {
  const broken = Object.entries(iconPaths).filter(
    ([, path]) => !CSS.supports("d", `path("${path}")`),
  );
  expect(broken).toEqual([]);
});
