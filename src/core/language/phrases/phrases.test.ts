import { expect, test } from "vitest";

import { applyCustomCurrencies } from "../../values/currencies.ts";
import { arabicLetterPattern } from "../arabic.ts";
import { inSingular } from "../inSingular.ts";
import { createTranslator } from "../translator.ts";
import { englishDictionary, mergePhrases, phraseTables } from "./index.ts";

const slots = (text: string) => text.split(/\{(?:name)?\}/).length;

test.each(phraseTables)("%s holds sound rows", (_name, phrases) => {
  const faults = Object.entries(phrases).filter(
    ([arabic, english]) =>
      arabic !== arabic.trim() ||
      !arabicLetterPattern.test(arabic) ||
      arabicLetterPattern.test(english) ||
      slots(arabic) !== slots(english),
  );
  expect(faults).toEqual([]);
});

test("whatever is counted, one of it reads in the singular", () => {
  // An exchange rate, and what the program itself has many of.
  const neverOne = /\$ = 1 pounds|1 shapes, 1 icons/;
  const plural =
    /(?<![\d.,/:-])1 (?:[a-z-]+ )?(?!(?:has|is|less|this|was)\b)[a-z]+s\b|(?<![\d.,/:-])1 [a-z -]+ (?<!they )(?:are|have|were)\b/;
  const faults = [...englishDictionary().values()]
    .filter((english) => /\{\} \w/.test(english))
    .map((english) => inSingular(english.replace(/\{(name)?\}/g, "1")))
    .filter((english) => plural.test(english) && !neverOne.test(english));
  expect(faults).toEqual([]);
});

test("two tables give a text the same English", () => {
  const merged = englishDictionary();
  const others = phraseTables.flatMap(([name, phrases]) =>
    Object.entries(phrases)
      .filter(([arabic, english]) => merged.get(arabic) !== english)
      .map(
        ([arabic, english]) => `${name}: ${arabic} → ${english}, elsewhere ${merged.get(arabic)}`,
      ),
  );
  expect(others).toEqual([]);
});

test("a later table gives the English and the first one the place", () => {
  const merged = mergePhrases([{ يمين: "Right side", وسط: "Middle" }, { يمين: "Right" }]);
  expect([...merged]).toEqual([
    ["يمين", "Right"],
    ["وسط", "Middle"],
  ]);
});

test("of two patterns the one that says more is asked first", () => {
  const translate = createTranslator(
    mergePhrases([{ "{} يوم": "{} days" }, { "بعد {} يوم": "in {} days" }]),
  );
  expect(translate("بعد 3 يوم")).toBe("in 3 days");
});

test.each([
  ["بالجنيه", "in pounds"],
  ["بالريال", "in \u2068ريال\u2069"],
  ["بالAED", "in AED"],
])("a report %s says so %s", (arabic, english) => {
  applyCustomCurrencies({ SAR: { n: "ريال", s: "ر.س" }, AED: {} });
  const translate = createTranslator(englishDictionary());
  const note = `كل المبالغ ${arabic} حسب آخر سعر صرف مسجل، إلا لو اتكتب غير كده. التواريخ بدون سنة بتتحسب على سنة تسجيلها.`;
  expect(translate(note)).toContain(`All amounts ${english} at the latest recorded`);
  expect(translate(`الملخص ${arabic}`)).toBe(`Summary ${english}`);
});
