import { expect, test } from "vitest";

import { inReadingOrder } from "./readingOrder.ts";

// « and » stand for the beginning and end of a part that keeps its own order.
test.each([
  ["ورق A4 للطابعات", "rtl", "ورق A4 للطابعات"],
  ["(علبة 50) Pen", "rtl", "(علبة 50) Pen"],
  ["Bill to: مكتبة X للأدوات", "ltr", "Bill to: «مكتبة X للأدوات»"],
  ["7,743.5 ر.س owes us", "ltr", "7,743.5 ر.س owes us"],
  ["شركة النور 0100 123 4567", "rtl", "شركة النور «0100 123 4567»"],
  ["Invoice 12", "ltr", "Invoice 12"],
])("on an English paper «%s» runs %s", (text, direction, marked) => {
  const { ordered, ...rest } = inReadingOrder(text, true);
  expect(rest).toEqual({ direction });
  expect(ordered.replace(/[\u2066\u2067]/g, "«").replaceAll("\u2069", "»")).toBe(marked);
});
