import { scaled } from "../icons/pictures.ts";

/** A photo as the AI reads it, and an address that shows it. The caller releases the address. */
export async function imageToJpegBase64(file: Blob): Promise<{ url: string; b64: string }> {
  const canvas = await scaled(file, 1800);
  const [, b64 = ""] = canvas.toDataURL("image/jpeg", 0.85).split(",");
  return { url: URL.createObjectURL(file), b64 };
}
