import { expect, test, vi } from "vitest";

import { cashBox, item } from "../../test/builders.ts";
import { buttonOf, fillForm } from "../../test/fillForm.ts";
import { mainWarehouse } from "../core/records/settings.ts";
import { ManualMoveForm } from "../inventory/moves/ManualMoveForm.tsx";
import { draw } from "../kit/testPage.tsx";
import { CashEntryForm } from "../money/treasury/CashEntryForm.tsx";
import { CashStatement } from "../money/treasury/CashStatement.tsx";
import { CashTransferForm } from "../money/treasury/CashTransferForm.tsx";

const boxes = [cashBox({ id: "k-1", name: "الدرج" }), cashBox({ id: "k-2", name: "البنك" })];
const onChange = vi.fn<() => boolean>(() => true);
const ofBoxes = { boxes, onChange };

// The new balance lies out of sight on a phone: a form that only asks for the next amount gets the same one again. The
// side is told, since a form may have been left at the other one.
test.each([
  [
    "إضافة الحركة",
    "اتسجلت الحركة: صرف 5 ج.",
    <CashEntryForm key="" box={boxes[0]!} onChange={onChange} onMsg={() => {}} />,
  ],
  ["+ أضف", "اتسجلت الحركة: صرف 5 ج.", <CashStatement key="" {...ofBoxes} onNew={() => {}} />],
  [
    "تنفيذ التحويل",
    "اتحوّل 5 ج من الدرج إلى البنك.",
    <CashTransferForm key="" {...ofBoxes} rates={null} />,
  ],
  [
    "إضافة الحركة",
    "اتسجلت الحركة: 5 كيلو وارد للمخزن.",
    <ManualMoveForm key="" item={item()} whs={[mainWarehouse]} onChange={onChange} />,
  ],
])("«%s» tells what its emptied form does not: «%s»", (label, done, form) => {
  onChange.mockClear();
  draw(form);
  fillForm();
  buttonOf(label).click();
  expect(onChange).toHaveBeenCalledWith(expect.any(Function), { done });
});
