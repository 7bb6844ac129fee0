import { useState } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { draw, loadStyles } from "../../kit/testPage.tsx";
import { setDrugIndexEnabled } from "../itemSections/drugIndex.ts";
import { setCatalogueSource } from "../itemSections/liveSections.ts";
import { ItemNameField } from "./ItemNameField.tsx";

const oils = {
  id: "oils",
  name: "زيوت وسمن",
  unit: "كرتونة",
  items: ["زيت ذرة 1 لتر", "زيت تموين", "سمن بلدي"],
};
const stock = ["زيت تموين", "زَيت سمسم"];

beforeEach(() => {
  setDrugIndexEnabled(false);
  setCatalogueSource({ generalSections: () => [oils], businessTemplates: () => [] });
});

function Field({ onPick }: { onPick: (name: string, unit: string) => void }) {
  const [value, setValue] = useState("");
  return (
    <ItemNameField label="الصنف" value={value} onChange={setValue} extra={stock} onPick={onPick} />
  );
}

const offered = () =>
  [...document.querySelectorAll(".tx-suggest button")].map((b) => b.textContent);

test("a name of the stock and the catalogue is offered once, and a pick brings its section's unit", async () => {
  const onPick = vi.fn<(name: string, unit: string) => void>();
  draw(<Field onPick={onPick} />);
  const field = page.getByRole("textbox", { name: "الصنف" });
  await field.fill("زيت");
  expect(offered()).toEqual(["زيت تموينمن المخزن", "زيت ذرة 1 لترزيوت وسمن"]);

  await page.getByRole("button", { name: "زيت ذرة" }).click();
  await expect.element(field).toHaveValue("زيت ذرة 1 لتر");
  await field.fill("تموين");
  await page.getByRole("button", { name: "زيت تموين" }).click();
  expect(onPick.mock.calls).toEqual([
    ["زيت ذرة 1 لتر", "كرتونة"],
    ["زيت تموين", ""],
  ]);
});

test("a name chosen from a section closes the chooser, which opens anew", async () => {
  const onPick = vi.fn<(name: string, unit: string) => void>();
  draw(<Field onPick={onPick} />);
  await page.getByRole("button", { name: "اختار من الأقسام" }).click();
  await page.getByRole("combobox").selectOptions("oils");
  await page.getByRole("button", { name: "سمن بلدي" }).click();
  expect(onPick).toHaveBeenCalledExactlyOnceWith("سمن بلدي", "كرتونة");
  await page.getByRole("button", { name: "اختار من الأقسام" }).click();
  await expect.element(page.getByRole("combobox")).toHaveValue("");
});

test("medicines come from two letters on, when they are switched on", async () => {
  setDrugIndexEnabled(true);
  draw(<Field onPick={() => undefined} />);
  await page.getByRole("textbox", { name: "الصنف" }).click();
  await userEvent.keyboard("i");
  await new Promise((resolve) => setTimeout(resolve, 250));
  expect(offered()).toEqual([]);
  expect(document.querySelector("script[src='drugs.js']")).toBeNull();
  await userEvent.keyboard("bupr");
  await expect.element(page.getByRole("button", { name: "Ibuprofen 400 mg" })).toBeVisible();
});

test.each([
  ["{Tab}", "سكر"],
  ["{ArrowDown}{ArrowDown}{ArrowUp}{Enter}{Tab}", "سكر 1"],
])("behind «سكر%s» the name is «%s» and its quantity comes next", async (keys, name) => {
  await loadStyles(); // more names than the list shows
  const items = Array.from({ length: 9 }, (_, i) => `سكر ${i + 1}`);
  setCatalogueSource({ generalSections: () => [{ ...oils, items }], businessTemplates: () => [] });
  draw(
    <>
      <Field onPick={() => undefined} />
      <input aria-label="الكمية" />
    </>,
  );
  await page.getByRole("textbox", { name: "الصنف" }).click();
  await userEvent.keyboard(`سكر${keys}7`);
  await expect.element(page.getByRole("textbox", { name: "الصنف" })).toHaveValue(name);
  await expect.element(page.getByRole("textbox", { name: "الكمية" })).toHaveValue("7");
});
