import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { liveSections } from "../core/itemSections/liveSections.ts";
import { readUserSections } from "../core/itemSections/userSections.ts";
import { good, type Tell } from "../core/messages.ts";
import { localStore } from "../core/storage/localStore.ts";
import { draw } from "../kit/testPage.tsx";
import { loadCatalogue } from "./loadCatalogue.ts";
import { SectionEditor } from "./SectionEditor.tsx";

const onMsg = vi.fn<Tell>();
const key = "acct.secx.v1";

function open(stored?: unknown) {
  if (stored === undefined) localStore.del(key);
  else localStore.set(key, JSON.stringify(stored));
  loadCatalogue();
  draw(<SectionEditor onMsg={onMsg} />);
}

beforeEach(() => void onMsg.mockClear());

test("every key is stored and in force at once", async () => {
  open([{ id: "a", name: "زيوت", unit: "لتر", items: ["زيت"] }]);
  await page.getByRole("button", { name: "زيوت" }).click();
  await page.getByRole("textbox", { name: "أصناف القسم" }).fill("زيت\n\nسمن ");
  await page.getByRole("textbox", { name: "اسم القسم" }).fill("زيوت وسمن");
  const expected = [{ id: "a", name: "زيوت وسمن", unit: "لتر", items: ["زيت", "", "سمن "] }];
  expect(liveSections()).toEqual(expected);
  expect(readUserSections()).toEqual(expected);
  await expect.element(page.getByText("(3 صنف، لتر)")).toBeVisible();
});

test("a trade joins the general sections, and two presses lead back to them", async () => {
  open();
  const general = liveSections();
  const back = page.getByRole("button", { name: "رجوع للأقسام العامة" });
  expect(back.elements()).toHaveLength(0);
  await page.getByRole("combobox", { name: "اختيار نشاط" }).selectOptions("fv");
  await page.getByRole("button", { name: "إضافة الأقسام" }).click();
  expect(onMsg).toHaveBeenLastCalledWith(
    good("اتضافت أقسام: فواكه وخضروات. أقسامك الحالية فضلت زي ما هي."),
  );
  expect(
    liveSections()
      .slice(general.length)
      .map(({ id }) => id),
  ).toContain("v-leaf");
  await back.click();
  expect(liveSections()).not.toBe(general);
  await page.getByRole("button", { name: "تأكيد الحذف" }).click();
  expect(liveSections()).toBe(general);
  expect(localStore.get(key)).toBeNull();
});

test("without the last section the general ones are in force again", async () => {
  open([{ id: "a", name: "زيوت", unit: "لتر", items: [] }]);
  await page.getByRole("button", { name: "زيوت" }).click();
  await page.getByRole("button", { name: "مسح القسم" }).click();
  await expect.element(page.getByRole("button", { name: "رجوع للأقسام العامة" })).toBeVisible();
  expect(liveSections().length).toBeGreaterThan(20);
});

test("a full device is told, and the pickers keep what they had", async () => {
  open([{ id: "a", name: "زيوت", unit: "لتر", items: [] }]);
  const before = liveSections();
  const write = vi.spyOn(Storage.prototype, "setItem").mockImplementation(() => {
    throw new DOMException("", "QuotaExceededError");
  });
  await page.getByRole("button", { name: "+ قسم جديد" }).click();
  write.mockRestore();
  expect(onMsg).toHaveBeenCalledExactlyOnceWith("مفيش مساحة كفاية");
  expect(liveSections()).toBe(before);
  await expect.element(page.getByRole("textbox", { name: "اسم القسم" })).toHaveValue("قسم جديد");
});
