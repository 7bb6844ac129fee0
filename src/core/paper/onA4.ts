/** A picture in its own proportions, centred on a white page of A4 that is as wide as it needs to be. */
export function onA4(picture: HTMLCanvasElement): HTMLCanvasElement {
  const { width, height } = picture;
  const ratio = 842 / 595;
  const page = document.createElement("canvas");
  page.width = Math.max(width, Math.ceil(height / ratio));
  page.height = Math.round(page.width * ratio);
  const context = page.getContext("2d");
  if (!context) throw new Error("no canvas");
  context.fillStyle = "#fff";
  context.fillRect(0, 0, page.width, page.height);
  context.drawImage(picture, (page.width - width) / 2, (page.height - height) / 2);
  return page;
}
