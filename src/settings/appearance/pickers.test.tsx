/*
 * Drives the appearance screens through real clicks in a document and checks the preferences that
 * result. The screens read and write one live value, `prefs`, so a press travels through `set`
 * into it and back into the page. `show` must run first in a test, as it resets that value and
 * mounts the screen.
 */
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { afterEach, expect, test } from "vitest";

import { live, useLive } from "../../core/live.ts";
import type { AppearancePrefs } from "../../core/records/appearance.ts";
import { AppearanceCenter } from "./AppearanceCenter.tsx";
import { defaultAppearancePrefs } from "./appearancePrefs.ts";
import { ThemesScreen } from "./ThemesScreen.tsx";

/**
 * Shared by all tests here; `show` overwrites it whole, so choices of an earlier test don't carry
 * over.
 */
const prefs = live<AppearancePrefs>(defaultAppearancePrefs);

async function show(
  Screen: typeof AppearanceCenter,
  start: Partial<AppearancePrefs>,
): Promise<void> {
  prefs.set({ ...defaultAppearancePrefs, ...start });
  // `useLive` renders the screen again after each `set`, which lets the next press work on the new
  // record.
  const Holder = () => <Screen p={useLive(prefs)} set={prefs.set} />;
  const root = createRoot(document.body.appendChild(document.createElement("div")));
  flushSync(() => root.render(<Holder />));
  // What lies behind the doors comes a moment later.
  await expect.poll(() => document.querySelector(".tx-room:empty")).toBeNull();
}

// `group` and some checks search the whole document and would otherwise find the screen of an
// earlier test.
afterEach(() => document.body.replaceChildren());

/**
 * Finds a section by the exact text of its heading. The `!` only quiets the type checker: a wrong
 * title gives undefined and fails at the first use.
 */
const group = (title: string) =>
  [...document.querySelectorAll("section")].find(
    (section) => section.querySelector("h2")?.textContent === title,
  )!;
/**
 * `flushSync` brings the result onto the page before the next line looks at it. A missing element
 * throws here, so a press can't be skipped silently.
 */
const press = (element: Element | null | undefined) =>
  flushSync(() => (element as HTMLElement).click());
/**
 * Matches the start of the text because theme, look and font buttons carry a description after
 * their title.
 */
const button = (within: Element, text: string) =>
  [...within.querySelectorAll("button")].find((one) => one.textContent.startsWith(text));

test("the bottom bar falls back to its default below two sections", async () => {
  await show(AppearanceCenter, { bar: ["dash", "pos"] });
  const bar = group("الشريط اللي تحت");
  press(bar.querySelector("[aria-label=لتحت]"));
  expect(prefs.get().bar).toEqual(["pos", "dash"]);
  press(button(bar, "+ العملاء"));
  expect(prefs.get().bar).toEqual(["pos", "dash", "home"]);
  press(bar.querySelector("[aria-label=شيل]"));
  // Each press removes the first entry: pos, dash, home becomes dash, home and then home alone.
  // One section is below the minimum of two, so the field is dropped and the five default sections
  // show.
  press(bar.querySelector("[aria-label=شيل]"));
  // `in` tells a removed key from one that is present but undefined.
  expect("bar" in prefs.get()).toBe(false);
  expect(bar.querySelectorAll("li").length).toBe(5);
});

test("home buttons beyond the limit stay, and none is offered", async () => {
  // These ids are in no catalogue, so all 20 also have to be shown without a title of their own.
  await show(AppearanceCenter, { tl: Array.from({ length: 20 }, (_, i) => `زر ${i}`) });
  const home = group("أزرار الصفحة الرئيسية");
  expect(home.querySelectorAll("li").length).toBe(20);
  expect(home.textContent).toContain("وصلت للحد الأقصى (16). شيل واحد عشان تضيف غيره.");
  expect(home.querySelector(".tx-chip")).toBeNull();
});

test("a palette empties the user's own colours, a switched-off feature can come back", async () => {
  await show(AppearanceCenter, { theme: "nile", cc: "#112233", ca: "#445566" });
  press(button(document.body, "نيلي"));
  expect(prefs.get()).toMatchObject({ theme: "nile", cc: "", ca: "" });
  const [first] = group("تفعيل وإلغاء الميزات").querySelectorAll("input");
  press(first);
  expect(prefs.get().off).toEqual({ pos: true });
  press(first);
  // The id stays with false, which counts as switched on just as a missing id does.
  expect(prefs.get().off).toEqual({ pos: false });
});

test("no ready theme is the current one while the mode follows the device", async () => {
  await show(ThemesScreen, { dark: "auto", off: { pos: true }, fnt: "k" });
  const themes = group("الموضوعات");
  expect(themes.querySelector("[aria-pressed=true]")).toBeNull();
  press(button(themes, "ليلي أزرق"));
  // Look, palette and mode come from the preset, while the switched-off feature must survive it.
  expect(prefs.get()).toMatchObject({
    look: "navy",
    theme: "nile",
    dark: "dark",
    off: { pos: true },
  });
  expect(themes.querySelector("[aria-pressed=true]")?.textContent).toContain("الحالي");
  press(button(group("الخط"), "الأساسي"));
  expect("fnt" in prefs.get()).toBe(false);
});
