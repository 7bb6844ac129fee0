/** Standard Base64. Works in slices: one call cannot take the bytes of a whole file as arguments. */
export function bytesToBase64(bytes: Uint8Array): string {
  let text = "";
  for (let from = 0; from < bytes.length; from += sliceLength)
    text += String.fromCharCode(...bytes.subarray(from, from + sliceLength));
  return btoa(text);
}

const sliceLength = 32_768;

/** Throws when the text is no Base64. */
export function base64ToBytes(text: string): Uint8Array<ArrayBuffer> {
  const characters = atob(text);
  const bytes = new Uint8Array(characters.length);
  for (let i = 0; i < characters.length; i++) bytes[i] = characters.charCodeAt(i);
  return bytes;
}
