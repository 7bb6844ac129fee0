import type { Phrases } from "../phrases.ts";

export const currenciesPhrases: Phrases = {
  "جنيه ج": "Egyptian pound",
  "دينار د.ك": "Dinars KWD",
  "{} ج": "{} EGP",
  "{} د.ك": "{} KWD",
};
