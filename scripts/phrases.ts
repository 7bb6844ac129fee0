import { readdirSync, readFileSync } from "node:fs";

import { arabicLetterPattern } from "../src/core/language/arabic.ts";
import { englishDictionary } from "../src/core/language/phrases/index.ts";
import { createTranslator } from "../src/core/language/translator.ts";
import { shownTexts } from "./shownTexts.ts";

/** The texts below a folder that the English interface would leave in Arabic or piece together word by word. */
export function untranslatedTexts(folder = "src"): { file: string; texts: string[] }[] {
  const dictionary = englishDictionary();
  const translate = createTranslator(dictionary);
  return sourceFiles(folder)
    .map((file) => {
      const texts = new Set(shownTexts(file, readFileSync(file, "utf8")));
      return { file, texts: [...texts].filter((text) => !hasPhrase(text)) };
    })
    .filter(({ texts }) => texts.length > 0);

  function hasPhrase(found: string): boolean {
    const text = found.replaceAll("{name}", "{}");
    if (arabicLetterPattern.test(translate(text.replaceAll("{}", "7")))) return false;
    // A row for a text with a name in it must say where the name stands.
    const named = found.replaceAll("{name}", "سعاد").replaceAll("{}", "7");
    if (dictionary.has(text) && translate(named) === named) return false;
    const core = text.replace(outerSigns, "");
    return (
      [text, text.replace(/[.:…!]+$/, ""), core].some((whole) => dictionary.has(whole)) ||
      partsOf(core).every((part) => dictionary.has(part))
    );
  }
}

const sourceFiles = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: "utf8" })
    .map((file) => `${folder}/${file}`)
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.|\/phrases\//.test(file))
    .sort();

const outerSigns = /^[^\u0600-\u06FF\w]+|[^\u0600-\u06FF\w]+$/g;

/** Between signs and values a text may consist of several phrases: «نقدي · آجل», «الرصيد: {}». */
const partsOf = (text: string): string[] =>
  text
    .split(/\{\}|[^\u0600-\u06FF\w\s]/)
    .map((part) => part.replace(/^[^\u0600-\u06FF]+|[^\u0600-\u06FF]+$/g, ""))
    .filter(Boolean);

export function printUntranslated(): void {
  const files = untranslatedTexts(process.argv[1]);
  for (const { file, texts } of files)
    console.log(`${file}\n${texts.map((text) => `  ${JSON.stringify(text)}`).join("\n")}`);
  const count = files.reduce((sum, { texts }) => sum + texts.length, 0);
  console.log(
    count
      ? `\n${count} Arabic texts without an English phrase`
      : "Every Arabic text has its English phrase",
  );
  process.exitCode = count ? 1 : 0;
}
