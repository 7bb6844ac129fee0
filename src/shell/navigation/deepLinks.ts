import type { SectionId } from "../../core/navigation/sectionTable.ts";

/** A place inside a section that the search finds by itself. */
export interface DeepLink {
  /** As it reads on the screen. */
  title: string;
  /** Other words for it, which nobody sees. */
  keywords: string;
  section: SectionId;
  /** For `walkToElement`, where the title alone does not lead there. */
  path?: string;
}

const set = "set" as const;

// No phrases: titles have theirs on their own screens, keywords need none.
export const deepLinks: readonly DeepLink[] = [
  { title: "أزرار الصفحة الرئيسية", keywords: "سريعة اختصارات ترتيب", section: set },
  { title: "الشريط اللي تحت", keywords: "سفلي ازرار تنقل ترتيب", section: set },
  { title: "تفعيل وإلغاء الميزات", keywords: "اخفاء اظهار اقسام قفل فتح", section: set },
  { title: "مركز التحكم بالمظهر", keywords: "شكل الوان داكن ليلي dark", section: set },
  { title: "تثبيت البرنامج على جهازك", keywords: "ايفون ويندوز اندرويد تنزيل", section: set },
  { title: "تكبير الشاشة", keywords: "زوم خط كبير صغير zoom", section: set },
  { title: "اللغة", keywords: "انجليزي عربي english", section: set },
  { title: "بيانات الشركة", keywords: "اسم المحل عنوان تليفون سجل تجاري", section: set },
  { title: "إدارة العملات", keywords: "عملة جديدة ريال درهم يورو رمز", section: set },
  { title: "خيارات عامة", keywords: "ضريبة القيمة المضافة نسبة vat تأخير اساسية", section: set },
  { title: "خيارات التشغيل", keywords: "سرعة مزامنة مدة سلة", section: set },
  { title: "حماية البرنامج والمستخدمين", keywords: "قفل باسورد خروج", section: set },
  { title: "رقم سري للحذف والمسح", keywords: "pin باسورد حماية", section: set },
  { title: "فحص سلامة البيانات", keywords: "تالف ملفات حجم مساحة", section: set },
  { title: "الخط", keywords: "شكل الكتابة font", section: "thm" },
  { title: "نسخة احتياطية الآن", keywords: "حفظ ملف backup", section: "backup" },
  { title: "استرجاع", keywords: "نسخة ملف رجوع بيانات restore", section: "backup" },
  { title: "أرشيف أقدم سنة", keywords: "سنين قديمة مساحة", section: "backup" },
  {
    title: "الموظفين والحضور",
    keywords: "غياب تأخير انصراف عمال",
    section: "hr",
    path: "*الموظفين والحضور>الموظفين والحضور",
  },
  {
    title: "الطلبات والموافقات",
    keywords: "اجازة اذن سلفة مرضي",
    section: "hr",
    path: "*الطلبات والموافقات>الطلبات والموافقات",
  },
  {
    title: "كشف المرتبات",
    keywords: "مرتب راتب اجور",
    section: "hr",
    path: "*كشف المرتبات>كشف المرتبات",
  },
  {
    title: "تقارير الموارد البشرية",
    keywords: "موظفين حضور اجازات",
    section: "hr",
    path: "*التقارير>تقارير الموارد البشرية",
  },
];
