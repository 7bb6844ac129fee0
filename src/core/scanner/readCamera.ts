import type * as Decoder from "zxing-wasm/reader";

import { loadScript, ocrBaseUrl } from "../host/loadScript.ts";

const page = globalThis as { ZXingWASM?: typeof Decoder };
const pauseMs = 50;

/**
 * Shows the camera in a video element and hands over every code in sight, again and again, until the signal stops it.
 * Rejects when there is no camera, no permission or no decoder.
 */
export async function readCamera(
  video: HTMLVideoElement,
  signal: AbortSignal,
  onCode: (code: string) => void,
): Promise<void> {
  const decoder = await loadDecoder();
  if (signal.aborted) return;
  // On a phone the one at the back; a computer has only one.
  const camera = await navigator.mediaDevices.getUserMedia({
    video: { facingMode: "environment", width: { ideal: 1280 }, height: { ideal: 720 } },
  });
  const release = () => {
    for (const track of camera.getTracks()) track.stop();
    video.srcObject = null;
  };
  signal.addEventListener("abort", release);
  try {
    if (signal.aborted) return;
    video.srcObject = camera;
    await video.play();
    const canvas = document.createElement("canvas");
    const context = canvas.getContext("2d", { willReadFrequently: true });
    while (!signal.aborted && context) {
      const code = await readFrame(decoder, video, context);
      if (code && !signal.aborted) onCode(code);
      await new Promise((resolve) => setTimeout(resolve, pauseMs));
    }
  } finally {
    release();
  }
}

async function loadDecoder(): Promise<typeof Decoder> {
  if (!page.ZXingWASM) await loadScript(`${ocrBaseUrl}zxing.js`);
  if (!page.ZXingWASM) throw new Error("load");
  // Without this it would fetch its second half from a public server.
  await page.ZXingWASM.prepareZXingModule({ overrides: { locateFile }, fireImmediately: true });
  return page.ZXingWASM;
}

const locateFile = (file: string) => ocrBaseUrl + file;

async function readFrame(
  { readBarcodes }: typeof Decoder,
  video: HTMLVideoElement,
  context: CanvasRenderingContext2D,
): Promise<string | undefined> {
  const { videoWidth: width, videoHeight: height } = video;
  if (width === 0) return undefined;
  if (context.canvas.width !== width || context.canvas.height !== height)
    Object.assign(context.canvas, { width, height });
  context.drawImage(video, 0, 0);
  const [found] = await readBarcodes(context.getImageData(0, 0, width, height), {
    tryHarder: false, // a frame takes 8 ms instead of 40; the next one comes at once
    tryInvert: false,
    textMode: "Plain",
    maxNumberOfSymbols: 1,
  });
  return found?.text;
}
