import type { Phrases } from "../phrases.ts";

/** The page's own controls and the form pieces on them. */
export const formsPhrases: Phrases = {
  "عرض الأقدم": "Show older",
  "اتنسخ ✓": "Copied ✓",
  "النسخ مش متاح هنا": "Copying is not available here",
  إيقاف: "Stop",
  "اكتب رقم بس، والكسر بنقطة (زي 12.5).":
    "Type a number only, with a point for decimals (like 12.5).",
  "الفلوس دي مش هتتسجل في أي خزينة.": "No cash box records this money.",
  "اكتب الاسم": "Enter the name",
  النهاردة: "Today",
  "الشهر ده": "This month",
  مسح: "Clear",
  "القيمة الحالية «": "Current value “",
  "» اختار تاريخ من التقويم يحلّ محلها.": "”. Pick a date from the calendar to replace it.",
  عليه: "owes us",
  له: "we owe",
};
