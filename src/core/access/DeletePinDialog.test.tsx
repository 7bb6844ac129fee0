import { afterEach, expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";

import { draw } from "../../kit/testPage.tsx";
import { confirmDeletePin, pinAttempts, removeDeletePin, saveDeletePin } from "./deletePin.ts";
import { DeletePinDialog } from "./DeletePinDialog.tsx";

const pin = page.getByLabelText("الرقم السري", { exact: true });
const type = async (text: string) => {
  await pin.fill(text);
  await userEvent.keyboard("{Enter}");
};

afterEach(() => {
  removeDeletePin();
  pinAttempts.clear();
});

test("Escape keeps the record, the right PIN lets it go", async () => {
  saveDeletePin("2580");
  draw(<DeletePinDialog hasBackButton={false} />);
  const given = confirmDeletePin();
  await expect.element(pin).toHaveFocus();
  await userEvent.keyboard("{Escape}");
  expect(await given).toBe(false);
  const allowed = confirmDeletePin();
  await type("2581");
  await expect.element(page.getByText("الرقم السري غلط.")).toBeVisible();
  await type(" 2580 ");
  expect(await allowed).toBe(true);
  await expect.element(pin).not.toBeInTheDocument();
});

test("after five wrong PINs even the right one has to wait", async () => {
  saveDeletePin("2580");
  draw(<DeletePinDialog hasBackButton={false} />);
  const answer = confirmDeletePin();
  for (let i = 0; i < 5; i++) await type("1111");
  await expect.element(page.getByText("محاولات كتير غلط. استنى 30 ثانية.")).toBeVisible();
  await type("2580");
  await expect.element(page.getByText("استنى شوية وجرّب تاني.")).toBeVisible();
  await page.getByRole("button", { name: "إلغاء" }).click();
  expect(await answer).toBe(false);
});
