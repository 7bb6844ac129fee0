import type { Phrases } from "./phrases.ts";

/** Printed documents and the view that shows them. */
export const documentPhrases: Phrases = {
  فاتورة: "Invoice",
  "فاتورة مشتريات": "Purchase invoice",
  "عرض سعر": "Price quotation",
  "مرتجع مبيعات": "Sales return",
  "مرتجع مشتريات": "Purchase return",
  "سند قبض": "Receipt voucher",
  "إجمالي الفاتورة": "Invoice total",
  "إجمالي العرض": "Quotation total",
  "إجمالي المرتجع": "Return total",
  رقم: "No.",
  صفحة: "Page",
  من: "of",
  كجم: "kg",
  "سند صرف نقدية": "Cash payment voucher",
  "سند صرف": "Payment voucher",
  "طباعة / حفظ PDF": "Print / save PDF",
  "تكبير الشاشة": "Screen zoom",
  تصغير: "Smaller",
};
