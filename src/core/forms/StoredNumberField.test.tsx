import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { draw } from "../../kit/testPage.tsx";
import { unclearNumberText } from "../../kit/unclearNumber.ts";
import { MoneyField } from "./MoneyField.tsx";

test("an unclear salary is not stored, stays in sight after leaving, and leaves the old one in force", async () => {
  const store = vi.fn<(amount: number) => void>();
  const show = (value: number) =>
    draw(<MoneyField label="المرتب" value={value} onCommit={store} />);
  show(5000);
  const field = page.getByLabelText("المرتب");
  // A pause in the middle of typing stores the beginning, which nobody meant.
  await field.fill("12");
  await vi.waitFor(() => expect(store).toHaveBeenLastCalledWith(12));
  show(12);
  await field.fill("12,5");
  await userEvent.tab();
  expect(store).toHaveBeenLastCalledWith(5000);
  show(5000);
  await expect.element(field).toHaveValue("12,5");
  await expect.element(page.getByText(unclearNumberText)).toBeVisible();

  await field.fill("5500.5");
  await userEvent.tab();
  expect(store).toHaveBeenLastCalledWith(5500.5);
});
