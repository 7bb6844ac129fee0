import { expect, test } from "vitest";
import { page } from "vitest/browser";

import { item, party } from "../../../test/builders.ts";
import type { WeighTicket } from "../../core/records/money.ts";
import { draw } from "../../kit/testPage.tsx";
import { NewWeighingForm, type NewWeighing } from "./NewWeighingForm.tsx";

const inKilos = { iid: "i-1", unit: "kg" } as WeighTicket;

test.each([
  ["lie there in kilos", item(), [], { unit: "kg", price: 30 }],
  ["were weighed in kilos", item({ unit: "" }), [inKilos], { unit: "kg", price: 30 }],
  ["are new", item({ name: "ملح" }), [inKilos], { unit: "t", price: 30_000 }],
])("goods priced by the ton that %s", async (_, known, tickets, stored) => {
  let weighing: NewWeighing | undefined;
  const store = (draft: NewWeighing) => {
    weighing = draft;
    return true;
  };
  const books = { tickets, parties: [party()], items: [known] };
  draw(<NewWeighingForm {...books} onNew={store} />);
  await page.getByLabelText("رقم السيارة").fill("1");
  await page.getByText("أحمد").click();
  await page.getByLabelText("أو اسم صنف جديد").fill("سكر");
  await page.getByLabelText("الوزنة الأولى").fill("9000");
  await page.getByText("كيلو", { exact: true }).click();
  await page.getByLabelText("سعر الكيلو").fill("30");
  await page.getByText("طن", { exact: true }).click();
  const save = page.getByText("حفظ الوزنة الأولى");
  await expect.element(save).toBeDisabled(); // or the value would be missing in the account
  await page.getByLabelText("سعر الطن").fill("30000");
  await save.click();
  expect(weighing).toMatchObject(stored);
});
