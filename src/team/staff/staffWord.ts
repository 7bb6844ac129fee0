import { isEnglishUi } from "../../core/language/language.ts";

// The dictionary knows these as something else: a late invoice, a section of goods, an order, emptying a field.
const english: Readonly<Record<string, string>> = {
  متأخر: "Late",
  القسم: "Department",
  "بدون قسم": "No department",
  "كل الأقسام": "All departments",
  الأساسي: "Basic",
  خصومات: "Deductions",
  شغال: "Active",
  موقوف: "Suspended",
  الطلبات: "Requests",
  "طلب جديد": "New request",
  "سجّل الطلب": "Save request",
  من: "From",
  إلى: "To",
  مسح: "Delete",
  "إجمالي بدون قسم": "Total without department",
};

/** A word of the staff screens, in the language of the page. */
export const staffWord = (text: string) => (isEnglishUi ? (english[text] ?? text) : text);
