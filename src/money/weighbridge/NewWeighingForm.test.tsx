import { expect, test } from "vitest";
import { page } from "vitest/browser";

import { item, party } from "../../../test/builders.ts";
import { draw } from "../../kit/testPage.tsx";
import { NewWeighingForm, type NewWeighing } from "./NewWeighingForm.tsx";

test("what the stock holds in kilos may be priced by the ton", async () => {
  let weighing: NewWeighing | undefined;
  const store = (draft: NewWeighing) => {
    weighing = draft;
    return true;
  };
  const books = { tickets: [], parties: [party()], items: [item()] };
  draw(<NewWeighingForm {...books} onNew={store} />);
  await page.getByLabelText("رقم السيارة").fill("1");
  await page.getByText("أحمد").click();
  await page.getByLabelText("أو اسم صنف جديد").fill("سكر");
  await page.getByText("طن", { exact: true }).click();
  await page.getByLabelText("سعر الطن").fill("30000");
  await page.getByLabelText("الوزنة الأولى").fill("9000");
  await page.getByText("حفظ الوزنة الأولى").click();
  expect(weighing).toMatchObject({ unit: "kg", price: 30 });
});
