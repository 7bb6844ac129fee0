import { expect, test } from "vitest";

import { asksDeletePin, needsDeleteRight } from "./deleteLabels.ts";

test.each([
  { label: "حذف الشحنة", right: true, pin: true },
  { label: "احذف", right: true, pin: true },
  { label: "تعديل", right: true, pin: false },
  { label: " تعديل السعر", right: true, pin: false },
  { label: "حفظ التعديل", right: true, pin: false },
  { label: "سجل الحذف", right: true, pin: false },
  { label: "مسح", right: false, pin: true },
  { label: "امسح الكل", right: false, pin: true },
  { label: "مسح بالكاميرا", right: false, pin: false },
  { label: "مسح  الباركود", right: false, pin: false },
  { label: "آخر تعديل", right: false, pin: false },
  { label: "حفظ", right: false, pin: false },
])("«$label» needs the right: $right, asks the PIN: $pin", ({ label, right, pin }) => {
  expect([needsDeleteRight(label), asksDeletePin(label)]).toEqual([right, pin]);
});
