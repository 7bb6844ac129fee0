import type { Phrases } from "../phrases.ts";

export const storagePhrases: Phrases = {
  "جزء من سجلاتك على الجهاز ده مش راضي يتقرأ أو الجهاز مسحه. اقفل البرنامج وافتحه تاني، ولو التنبيه فضل استرجع آخر نسخة احتياطية. لحد ما يتصلح النسخ التلقائي والمزامنة واقفين.":
    "Some of your records on this device cannot be read, or the device erased them. Close the app and open it again; if this message stays, restore your latest backup. Until then automatic backup and sync are paused.",
  "مساحة الجهاز امتلأت أو مش راضية تتقرأ، فسجلاتك مش ظاهرة. فضّي مساحة، وبعدين اقفل البرنامج وافتحه تاني.":
    "The storage on this device is full or cannot be read, so your records are not shown. Make room, then close the app and open it again.",
  "آخر تغييرات لسه ما اتحفظتش على الجهاز. سيب البرنامج مفتوح وانسخ نسخة احتياطية دلوقتي.":
    "Your latest changes are not saved on this device yet. Keep the app open and make a backup now.",
  "مساحة التخزين امتلأت، وآخر تغييرات لسه ما اتحفظتش على الجهاز. سيب البرنامج مفتوح وانسخ نسخة احتياطية وفضّي مساحة.":
    "Storage is full, and your latest changes are not saved on this device yet. Keep the app open, make a backup and make room.",
  "مساحة التخزين على هذا الجهاز امتلأت. انسخ نسخة احتياطية أولا.":
    "The storage on this device is full. Make a backup first.",
  "دفاترك مفتوحة في نافذة تانية على الجهاز ده. اقفلها وجرب تاني من هنا.":
    "Your books are open in another window on this device. Close it, then try again here.",
  "الخزن والبنوك": "Cash & banks",
  "نقط الاسترجاع": "Restore points",
  التكليفات: "Assignments",
  الأرشيف: "Archive",
  "كارتات الشكاير": "Bag cards",
  اللوجوهات: "Logos",
  "ملفات الإكسيل": "Excel files",
  "الملفات المستوردة": "Imported files",
  "أوقات التعديل": "Times of changes",
  "بيانات تانية": "Other data",
  "فواتير التصدير": "Export invoices",
  "الموظفين والمرتبات": "Staff and salaries",
  "سجل الكاشير": "Cashier's log",
  "دراسات الجدوى": "Feasibility studies",
  "أكواد الفاتورة الإلكترونية": "E-invoice codes",
  "أفكار التطوير": "Ideas for the app",
  "أقسام الأصناف": "Item sections",
};
