import { expect, test } from "vitest";

import { applyCustomCurrencies } from "../values/currencies.ts";
import { createTranslator } from "./translator.ts";

applyCustomCurrencies({ SAR: { n: "ريال", s: "ر.س" }, XAU: { n: "دهب (عيار 21)", s: "" } });

const numbers = { فاتورة: "Invoice", رقم: "No." };
const vouchers = { "سند صرف": "Payment voucher", "سند صرف نقدية": "Cash payment voucher" };
const counts = { "طبريكسو · {} عميل، {} مورد": "Tabrixo · {} customers, {} suppliers" };

const advice = {
  "حساب {} مقفول.": "The account of {name} is closed.",
  "جرّب تاني": "Try again",
};

test.each<[phrases: Record<string, string>, text: string, shown: string]>([
  [{ م: "PM" }, "م", "PM"],
  [{ م: "PM" }, "5 م", "5 م"],
  [{}, "١٢٬٥٠٠٫٧٥", "12,500.75"],
  [{}, "PDF 2024", "PDF 2024"],
  [{}, "", ""],
  [numbers, "  رقم ", "  No. "],
  [numbers, "رقمي", "رقمي"],
  [numbers, "رقم؟", "رقم؟"],
  [numbers, "فاتورة رقم 15", "Invoice No. 15"],
  [numbers, "فاتورة رقم 15 للعميل", "فاتورة رقم 15 للعميل"],
  [numbers, "فاتورة رقم ١٥ للعميل", "فاتورة رقم ١٥ للعميل"],
  [numbers, "رقم رقمي رقم", "رقم رقمي رقم"],
  [numbers, "رقم/رقم", "No./No."],
  [vouchers, "سند صرف نقدية 7", "Cash payment voucher 7"],
  [vouchers, "سند صرف 7", "Payment voucher 7"],
  [{ "{} د": "{} min" }, "٤٥ د", "45 min"],
  [{ "{} د": "{} min" }, " د", " د"],
  [counts, "طبريكسو · 12 عميل، 3 مورد", "Tabrixo · 12 customers, 3 suppliers"],
  [counts, "طبريكسو · 12 عميل، 3\n4 مورد", "طبريكسو · 12 عميل، 3\n4 مورد"],
  [{ "أهلاً {}": "Hello {}", أهلاً: "Hello", بيك: "there" }, "أهلاً Admin", "Hello Admin"],
  [{ "أهلاً {}": "Hello {}", أهلاً: "Hello", بيك: "there" }, "أهلاً بيك", "أهلاً بيك"],
  [counts, "طبريكسو · 1 عميل، 11 مورد", "Tabrixo · 1 customer, 11 suppliers"],
  [{ "{} حركة": "{} entries" }, "1 حركة", "1 entry"],
  [{ "{} حركة": "{} entries" }, "2.1 حركة", "2.1 entries"],
  [{ "اتضاف {} في {}": "{name} added to {}" }, "اتضاف أرز في 3", "\u2068أرز\u2069 added to 3"],
  [{ "اتضاف {} في {}": "{name} added to {}" }, "اتضاف أرز في مخزن", "اتضاف أرز في مخزن"],
  [{ "بند {}": "Item {name}", إيجار: "Rent" }, "بند إيجار", "Item Rent"],
  [{ "بند {}": "Item {name}", إيجار: "Rent" }, "بند أرز، إيجار", "Item \u2068أرز\u2069, Rent"],
  [{ "بند {}": "Item {name}" }, "بند النور، طنطا", "Item \u2068النور، طنطا\u2069"],
  [{ "بقى {} في {}": "{} left in {}", ج: "EGP" }, "بقى -1,250.5 ج في 7", "-1,250.5 EGP left in 7"],
  [{ "بقى {} في {}": "{} left in {}" }, "بقى 64 ر.س في 7", "64 \u2068ر.س\u2069 left in 7"],
  [
    { ربح: "Profit", بال: "in " },
    "ربح بالريال 5 ر.س",
    "Profit in \u2068ريال\u2069 5 \u2068ر.س\u2069",
  ],
  [{ رصيد: "Balance" }, "رصيد (دهب (عيار 21))", "Balance (\u2068دهب (عيار 21)\u2069)"],
  [{ "حذف {}": "Delete {name}" }, "حذف ريال مدريد", "Delete \u2068ريال مدريد\u2069"],
  [{ رصيد: "Balance" }, "رصيد ريال مدريد", "رصيد ريال مدريد"],
  [{}, "64 ر.س", "64 \u2068ر.س\u2069"],
  [{ أرز: "Rice" }, "\u2068أرز\u2069 added", "\u2068أرز\u2069 added"],
  [{ "نجمة ٥": "5-point star" }, "نجمة ٥", "5-point star"],
  [{ "نجمة ٥": "5-point star", نجمة: "Star" }, "نجمة ٥", "Star 5"],
  [{ "(من {}": "(of {}", من: "of" }, "(من 3", "(of 3"],
  [advice, "حساب سعاد مقفول. جرّب تاني.", "The account of \u2068سعاد\u2069 is closed. Try again."],
  [advice, "حساب سعاد مقفول. كلّم أحمد.", "حساب سعاد مقفول. كلّم أحمد."],
  [advice, "حساب سعاد مقفول. • جرّب تاني", "The account of \u2068سعاد\u2069 is closed. • Try again"],
])("with %o, «%s» shows as «%s»", (phrases, text, shown) => {
  expect(createTranslator(new Map(Object.entries(phrases)))(text)).toBe(shown);
});

test("answers stay right after the memory of earlier ones was emptied", () => {
  const translate = createTranslator(new Map(Object.entries(numbers)));
  for (let i = 0; i < 6100; i++) translate(`رقم ${i}`);
  expect(translate("رقم 7")).toBe("No. 7");
});
