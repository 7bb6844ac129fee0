/** The font family of the page, for canvases that look like it. */
export const pageFont = () => getComputedStyle(document.body).fontFamily || "sans-serif";

/** Waits for fonts such as "700 40px Amiri": a canvas draws at once, in whatever the device has. */
export async function loadFonts(fonts: readonly string[]): Promise<void> {
  // Arabic and Latin letters lie in files of their own. Without its file a text comes in the device's font.
  await Promise.allSettled(
    fonts.flatMap((font) => ["ا", "1"].map((text) => document.fonts.load(font, text))),
  );
}
