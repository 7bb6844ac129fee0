import { flushSync } from "react-dom";
import { createRoot, type Root } from "react-dom/client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { type LangPrefs, readLangPrefs, saveLangPrefs } from "../core/language/language.ts";
import { LanguagePanel } from "./LanguagePanel.tsx";

const reload = vi.fn<() => void>();
let root: Root;

beforeEach(() => {
  vi.useFakeTimers();
  root = createRoot(document.body.appendChild(document.createElement("div")));
});
afterEach(() => {
  flushSync(() => root.unmount());
  vi.useRealTimers();
  reload.mockReset();
  document.body.replaceChildren();
});

const radio = (group: string, language: string) =>
  document.querySelectorAll<HTMLInputElement>(
    `fieldset:nth-of-type(${group}) input[value=${language}]`,
  )[0];

test.each<
  [stored: LangPrefs, row: "1" | "2", language: "ar" | "en", kept: LangPrefs, reloads: number]
>([
  [{ app: "ar", doc: "ar" }, "1", "en", { app: "en", doc: "en" }, 1],
  [{ app: "ar", doc: "ar" }, "2", "en", { app: "ar", doc: "en" }, 0],
  [{ app: "ar", doc: "en" }, "1", "ar", { app: "ar", doc: "ar" }, 0],
  // The page is still Arabic: a full device refused to open it anew.
  [{ app: "en", doc: "en" }, "1", "en", { app: "en", doc: "en" }, 1],
  [{ app: "en", doc: "ar" }, "1", "ar", { app: "ar", doc: "ar" }, 0],
])("with %o, row %s set to %s stores %o", (stored, row, language, kept, reloads) => {
  saveLangPrefs(stored);
  flushSync(() => root.render(<LanguagePanel reload={reload} />));
  flushSync(() => radio(row, language)?.click());
  expect(readLangPrefs()).toEqual(kept);
  expect(radio("2", kept.doc)?.checked).toBe(true);
  vi.advanceTimersByTime(119);
  expect(reload).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(reload).toHaveBeenCalledTimes(reloads);
});
