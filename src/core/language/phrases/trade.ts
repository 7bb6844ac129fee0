import type { Phrases } from "./phrases.ts";

export const tradePhrases: Phrases = {
  مصاريف: "Expenses",
};
