/** "#" and six hexadecimal digits. */
export const isHexColor = (text: unknown): text is string =>
  typeof text === "string" && /^#[0-9a-f]{6}$/i.test(text);
