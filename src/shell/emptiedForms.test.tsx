import { expect, test, vi } from "vitest";

import { cashBox } from "../../test/builders.ts";
import { buttonOf, fillForm } from "../../test/fillForm.ts";
import { draw } from "../kit/testPage.tsx";
import { CashEntryForm } from "../money/treasury/CashEntryForm.tsx";
import { CashTransferForm } from "../money/treasury/CashTransferForm.tsx";

const boxes = [cashBox({ id: "k-1" }), cashBox({ id: "k-2" })];
const onChange = vi.fn<() => boolean>(() => true);

// The new balance lies out of sight on a phone: a form that only asks for the next amount gets the same one again.
test.each([
  [
    "إضافة الحركة",
    "اتسجلت الحركة: صرف 5 ج.",
    <CashEntryForm key="" {...{ box: boxes[0]!, onChange }} onMsg={() => {}} />,
  ],
  [
    "تنفيذ التحويل",
    "اتسجلت الحركة.",
    <CashTransferForm key="" {...{ boxes, onChange }} rates={null} />,
  ],
])("«%s» tells what its emptied form does not: that it is stored", (label, done, form) => {
  onChange.mockClear();
  draw(form);
  fillForm();
  buttonOf(label).click();
  expect(onChange).toHaveBeenCalledWith(expect.any(Function), { done });
});
