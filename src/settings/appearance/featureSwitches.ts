import type { SectionId } from "../../core/navigation/sectionTable.ts";

/**
 * Features that can be hidden; their data stays. An id is the section it closes, except "br" and "chqp",
 * which the stylesheet hides, and "margin", a kind of report.
 */
export const featureSwitches = [
  { id: "pos", title: "الكاشير", description: "شاشة البيع السريع" },
  { id: "wgh", title: "ميزان البسكول", description: "تسجيل أوزان الدخول والخروج" },
  { id: "asg", title: "التكليفات", description: "تكليفات الموردين والدفعات" },
  { id: "chq", title: "الشيكات", description: "متابعة الشيكات واستحقاقها" },
  { id: "deals", title: "الصفقات", description: "صفقات الاستيراد والتصدير" },
  { id: "ship", title: "الشحنات والحاويات", description: "تتبع الشحنات" },
  { id: "inv", title: "المخزون", description: "الأصناف والحركة" },
  { id: "docs", title: "فواتير وسندات", description: "إصدار ومتابعة المستندات" },
  { id: "cap", title: "تصوير فاتورة / سند", description: "قراءة الصور بالذكاء الاصطناعي" },
  { id: "rates", title: "أسعار الصرف", description: "أسعار الصرف المسجلة" },
  { id: "import", title: "استيراد إكسل", description: "استيراد كشوف الحسابات" },
  { id: "rep", title: "التقارير", description: "تقارير وطباعة" },
  { id: "tre", title: "الخزنة", description: "خزنة اليوم" },
  { id: "act", title: "سجل النشاط", description: "من عدّل إيه ومتى" },
  { id: "br", title: "الفروع", description: "تقسيم المخازن والخزائن على فروع" },
  { id: "exp", title: "المصروفات", description: "تسجيل وتصنيف المصروفات من الخزينة" },
  { id: "lbl", title: "ملصقات الباركود", description: "طباعة ملصقات الأصناف" },
  { id: "lost", title: "مبيعات ضايعة", description: "أسباب خسارة البيع" },
  { id: "pl", title: "قوائم الأسعار", description: "أسعار جملة وتجزئة" },
  { id: "ord", title: "الطلبات", description: "متابعة حالة الطلبات" },
  { id: "csg", title: "بضاعة أمانة", description: "بضاعة عند العملاء والمناديب" },
  { id: "hr", title: "شؤون الموظفين", description: "الموظفين والحضور اليومي" },
  { id: "chqp", title: "محفظة الشيكات", description: "عرض الشيكات حسب الاستحقاق والبنك" },
  { id: "margin", title: "ربح الأصناف", description: "تقرير الربح من الفواتير" },
] satisfies { id: SectionId | "br" | "chqp" | "margin"; title: string; description: string }[];
