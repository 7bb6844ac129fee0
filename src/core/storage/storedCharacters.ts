import { storedLength } from "./chunkStore.ts";

/** Characters that the books take on this device: the small texts and the chunks of the large stores. */
export function storedCharacters(): number {
  let characters = 0;
  try {
    for (const [key, text] of Object.entries(localStorage as Record<string, string>))
      if (key.startsWith("acct.")) characters += text.length;
  } catch {
    // Closed to the page: what was counted so far is what there is.
  }
  return characters + storedLength();
}
