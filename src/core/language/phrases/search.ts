import type { Phrases } from "./phrases.ts";

/** The search of the header and through all books, questions in everyday words, and what the books suggest to do. */
export const searchPhrases: Phrases = {
  "بحث سريع": "Quick search",
  "بحث سريع: عميل، صنف، قسم، مخزن (حتى لو ناسي الاسم)":
    "Customer, item, section or warehouse, even half a name",
  الذكاء: "AI",
  "الأقسام والإعدادات": "Sections and settings",
  "اضغط لفتح القسم": "tap to open the section",
  "اضغط لفتحه": "tap to open it",
  "مفيش نتيجة لـ": "Nothing found for",
  "جرّب جزء من الاسم": "Try part of the name",
};
