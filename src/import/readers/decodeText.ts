/** The text of a text file: Unicode where it is sound, else the Arabic code page of old programs. */
export function decodeText(bytes: Uint8Array): string {
  if (bytes[0] === 0xff && bytes[1] === 0xfe) return new TextDecoder("utf-16le").decode(bytes);
  if (bytes[0] === 0xfe && bytes[1] === 0xff) return new TextDecoder("utf-16be").decode(bytes);
  try {
    return new TextDecoder("utf-8", { fatal: true }).decode(bytes);
  } catch {
    return arabicDecoder().decode(bytes);
  }
}

function arabicDecoder(): TextDecoder {
  try {
    return new TextDecoder("windows-1256");
  } catch {
    return new TextDecoder(); // a browser without old code pages
  }
}
