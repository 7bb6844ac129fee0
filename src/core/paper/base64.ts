/** Standard Base64. Works in slices: one call cannot take the bytes of a whole file as arguments. */
export function bytesToBase64(bytes: Uint8Array): string {
  let text = "";
  for (let from = 0; from < bytes.length; from += sliceLength)
    text += String.fromCharCode(...bytes.subarray(from, from + sliceLength));
  return btoa(text);
}

const sliceLength = 32_768;
