import { expect, test } from "vitest";

import { inReadingOrder } from "./readingOrder.ts";

const marked = (text: string) =>
  text
    .replace(/[\u2066\u2067]/g, "«")
    .replaceAll("\u2069", "»")
    .replaceAll("\u200e", "›");

// « and » stand for the beginning and end of a part that keeps its own order.
test.each([
  ["ورق A4 للطابعات", "rtl", "ورق A4 للطابعات"],
  ["(علبة 50) Pen", "rtl", "(علبة 50) Pen"],
  ["Bill to: مكتبة X للأدوات", "ltr", "Bill to: «مكتبة X للأدوات»"],
  ["7,743.5 ر.س owes us", "ltr", "7,743.5 ر.س owes us"],
  ["شركة النور 0100 123 4567", "rtl", "شركة النور «0100 123 4567»"],
  ["Invoice 12", "ltr", "Invoice 12"],
])("on an English paper «%s» runs %s", (text, direction, expected) => {
  const { ordered, ...rest } = inReadingOrder(text, true);
  expect(rest).toEqual({ direction });
  expect(marked(ordered)).toBe(expected);
});

// › begins or ends a part that runs as Latin does.
test.each([
  ["250 جم / 250 g", "250 جم / ›250 g"],
  ["يحفظ بين 5-25 °C، السعر $12.5", "يحفظ بين ›5-25 °C، السعر ›$12.5"],
  ["عبوة 6 × 250 g", "عبوة ›6 × 250 g"],
  ["الصلاحية / Validity: 18 شهر", "الصلاحية / Validity: «18» شهر"],
  ["Pepsi 330 مل", "Pepsi «330» مل"],
  ["iPhone 15 أسود", "iPhone 15 أسود"],
  ["صافي الوزن Net 1 kg", "صافي الوزن Net 1 kg"],
  ["النيل / Nile Foods Co.", "النيل / Nile Foods Co.›"],
  ["كود W-07 للمحطة", "كود W-07 للمحطة"],
  ["الإيراد -10% والتكاليف", "الإيراد «-10%» والتكاليف"],
  ["ت: ٠١٠٠ ١٢٣ ٤٥٦٧", "ت: «\u202d٠١٠٠ ١٢٣ ٤٥٦٧\u202c»"],
  ["٧٨٩-٤٥٦-١٢٣", "«\u202d٧٨٩-٤٥٦-١٢٣\u202c»"],
  ["\u2067Nile Foods Co.", "Nile Foods Co."],
])("in «%s» a part stays with its word", (text, expected) => {
  expect(marked(inReadingOrder(text, false).ordered)).toBe(expected);
});
