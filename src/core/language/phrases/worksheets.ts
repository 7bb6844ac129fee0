import type { Phrases } from "./phrases.ts";

export const worksheetPhrases: Phrases = {
  // Templates
  "ملف جديد": "New file",
  "ورقة {}": "Sheet {}",
  "ورقة 1": "Sheet 1",
  المرتبات: "Salaries",
  "الراتب الأساسي": "Basic salary",
  "عدد الموظفين": "Employees",
  الميزانية: "Budget",
  المخطط: "Planned",
  الفعلي: "Actual",
  الجرد: "Count",
  "سعر الوحدة": "Unit price",
};
