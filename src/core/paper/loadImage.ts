/** The picture at an address; nothing when there is none or it cannot be read. */
export async function loadImage(address: string): Promise<HTMLImageElement | undefined> {
  if (!address) return undefined;
  const picture = new Image();
  // A picture that another page does not lend would lock the canvas.
  picture.crossOrigin = "anonymous";
  picture.src = address;
  try {
    await picture.decode();
  } catch {
    return undefined; // the paper is drawn without it
  }
  return picture.naturalWidth > 0 ? picture : undefined;
}
