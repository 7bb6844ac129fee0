import { jpegUrl, scaled } from "../icons/pictures.ts";

/** A photo as the AI reads it, and an address that shows it. The caller releases the address. */
export async function imageToJpegBase64(file: Blob): Promise<{ url: string; b64: string }> {
  const [, b64 = ""] = jpegUrl(await scaled(file, 1800), 0.85).split(",");
  return { url: URL.createObjectURL(file), b64 };
}
