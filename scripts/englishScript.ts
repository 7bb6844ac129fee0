import { runnerImport } from "vite";

type PhraseModule = typeof import("../src/core/language/phrases/index.ts");

/** The English phrases as a classic script, which works from a file too. */
export async function englishScript(): Promise<string> {
  const environment = process.env.NODE_ENV;
  const { module } = await runnerImport<PhraseModule>("./src/core/language/phrases/index.ts");
  process.env.NODE_ENV = environment; // The runner sets "development".
  return `window.tabrixEnglish=${JSON.stringify([...module.englishDictionary()])};`;
}
