import type { Phrases } from "./phrases.ts";

export const currenciesPhrases: Phrases = {
  "{} ج": "{} EGP",
  "{} د.ك": "{} KWD",
};
