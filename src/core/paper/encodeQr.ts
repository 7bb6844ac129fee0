import { encode } from "uqr";

/** The modules of a QR code, true for dark ones; undefined for a text that is too long for one. */
export function encodeQr(text: string): boolean[][] | undefined {
  try {
    return encode(text, { ecc: "M", border: 0 }).data;
  } catch {
    return undefined; // the paper is as good without it
  }
}
