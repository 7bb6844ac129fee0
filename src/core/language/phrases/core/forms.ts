import type { Phrases } from "../phrases.ts";

/** The page's own controls and the form pieces on them. */
export const formsPhrases: Phrases = {
  "عرض الأقدم": "Show older",
  "اتنسخ ✓": "Copied ✓",
  "النسخ مش متاح هنا": "Copying is not available here",
  إيقاف: "Stop",
  "اكتب أرقام بس، من غير حروف.": "Type figures only, without letters.",
  النهاردة: "Today",
  "الشهر ده": "This month",
  مسح: "Clear",
  "القيمة الحالية «": "Current value “",
  "» اختار تاريخ من التقويم يحلّ محلها.": "”. Pick a date from the calendar to replace it.",
  عليه: "owes us",
  له: "we owe",
};
