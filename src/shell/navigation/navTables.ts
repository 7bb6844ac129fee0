import type { SectionId } from "../../core/navigation/sectionTable.ts";

/** Groups of the side navigation. What may be opened and stands in none of them follows under "أخرى". */
export const navGroups: readonly { title: string; sections: readonly SectionId[] }[] = [
  { title: "الأساسية", sections: ["dash", "home", "docs", "pos", "cash", "inv", "chq", "rep"] },
  {
    title: "العمل اليومي",
    sections: [
      "due",
      "coll",
      "rcv",
      "dst",
      "ledger",
      "supp",
      "exp",
      "pri",
      "note",
      "asg",
      "find",
      "dir",
      "tl",
    ],
  },
  {
    title: "المخزون والتجارة",
    sections: [
      "wh",
      "deals",
      "ship",
      "ord",
      "csg",
      "pl",
      "lbl",
      "lost",
      "src",
      "cap",
      "xin",
      "prod",
      "prt",
    ],
  },
  {
    title: "التقارير والتحليل",
    sections: ["fsb", "prj", "rates", "mkt", "ai", "import", "impb", "impf", "sheet"],
  },
  { title: "التسويق والتطوير", sections: ["mkb", "mkc", "acc", "tax", "lgs", "sgs", "eta", "upd"] },
  { title: "الإدارة والنظام", sections: ["hr", "adm", "hc", "chat", "act"] },
  { title: "الإعدادات والأمان", sections: ["set", "backup", "sync", "usr", "bin", "aud"] },
];

/** Related sections that share a line of tabs under the header. */
export interface MenuHub {
  id: string;
  title: string;
  hint: string;
  tabs: readonly { section: SectionId; label: string }[];
}

export const menuHubs: readonly MenuHub[] = [
  {
    id: "imp",
    title: "استيراد وتصوير",
    hint: "من PDF أو إكسل أو صورة أو دفعة ملفات",
    tabs: [
      { section: "import", label: "من ملف أو صورة" },
      { section: "impb", label: "دفعة ملفات" },
      { section: "impf", label: "الملفات المستوردة" },
      { section: "cap", label: "تصوير فاتورة" },
    ],
  },
  {
    id: "dues",
    title: "المستحقات والتحصيل",
    hint: "تنبيهات التحصيل والمستحقات والمواعيد",
    tabs: [
      { section: "coll", label: "تنبيهات التحصيل" },
      { section: "dst", label: "المستحقات" },
      { section: "due", label: "مواعيد التحصيل" },
    ],
  },
  {
    id: "px",
    title: "الأسعار والعملات",
    hint: "أسعار الصرف والمعادن",
    tabs: [
      { section: "rates", label: "أسعار الصرف" },
      { section: "mkt", label: "عملات ومعادن" },
    ],
  },
  {
    id: "prt",
    title: "المطبوعات والملصقات",
    hint: "الشكاير والكارتات والباركود",
    tabs: [
      { section: "prt", label: "التصميمات والكارتات" },
      { section: "lbl", label: "ملصقات الباركود" },
    ],
  },
  {
    id: "tax",
    title: "الضرايب والمحاسب القانوني",
    hint: "الإقرار والفاتورة الإلكترونية",
    tabs: [
      { section: "tax", label: "الضرايب" },
      { section: "eta", label: "الفاتورة الإلكترونية" },
      { section: "acc", label: "المحاسب القانوني" },
    ],
  },
  {
    id: "shp",
    title: "النقل والشحن",
    hint: "الرحلات والشحنات والميزان",
    tabs: [
      { section: "lgs", label: "النقل واللوجستيات" },
      { section: "ship", label: "الشحنات والحاويات" },
      { section: "wgh", label: "ميزان البسكول" },
    ],
  },
  {
    id: "stk",
    title: "المخزون والمخازن",
    hint: "الأصناف والمخازن والأمانة",
    tabs: [
      { section: "inv", label: "المخزون" },
      { section: "wh", label: "المخازن" },
      { section: "csg", label: "بضاعة أمانة" },
    ],
  },
  {
    id: "tsk",
    title: "المهام والملاحظات",
    hint: "مهامك ومواعيدك واقتراحات الحسابات والملاحظات والتكليفات",
    tabs: [
      { section: "pri", label: "المهام والمواعيد والملاحظات" },
      { section: "asg", label: "التكليفات" },
    ],
  },
  {
    id: "ctc",
    title: "جهات الاتصال والأمان",
    hint: "دليل التواصل والقوائم البيضاء والحمراء",
    tabs: [
      { section: "dir", label: "دليل التواصل" },
      { section: "tl", label: "قوائم الأمان" },
    ],
  },
  {
    id: "log",
    title: "السجلات والمحذوفات",
    hint: "سلة المحذوفات وسجل الحذف والنشاط",
    tabs: [
      { section: "bin", label: "سلة المحذوفات" },
      { section: "aud", label: "سجل الحذف" },
      { section: "act", label: "سجل النشاط" },
    ],
  },
  {
    id: "rpt",
    title: "التقارير والمشاريع",
    hint: "التقارير والمشاريع والتكاليف",
    tabs: [
      { section: "rep", label: "التقارير" },
      { section: "prj", label: "المشاريع والتكاليف" },
    ],
  },
  {
    id: "upd",
    title: "التحديث والتطوير",
    hint: "التحديث المستمر واقتراحات التطوير",
    tabs: [
      { section: "upd", label: "التحديث المستمر" },
      { section: "sgs", label: "اقتراحات التطوير" },
    ],
  },
  {
    id: "fnd",
    title: "البحث",
    hint: "بحث عام وبحث عن بضاعة",
    tabs: [
      { section: "find", label: "بحث عام" },
      { section: "src", label: "بحث عن بضاعة" },
    ],
  },
  {
    id: "mk",
    title: "التسويق",
    hint: "بروشور وعمولات",
    tabs: [
      { section: "mkb", label: "بروشور وتسويق" },
      { section: "mkc", label: "العمولات" },
    ],
  },
];

/** Groups of the More view; an entry is a section, or "H:" and a hub that stands as one tile. */
export const moreMenuGroups: readonly {
  title: string;
  hint: string;
  entries: readonly (SectionId | `H:${string}`)[];
}[] = [
  {
    title: "العمل اليومي",
    hint: "الفواتير والشيكات والمستحقات والمصروفات والمتابعة",
    entries: [
      "docs",
      "slk",
      "tre",
      "chq",
      "H:dues",
      "ledger",
      "supp",
      "exp",
      "H:tsk",
      "H:ctc",
      "H:fnd",
    ],
  },
  {
    title: "المخزون والتجارة",
    hint: "المخازن والأصناف والصفقات والطلبات والمطبوعات والنقل",
    entries: ["xin", "prod", "H:stk", "deals", "ord", "pl", "lost", "H:prt", "H:shp"],
  },
  {
    title: "التقارير والتحليل",
    hint: "التقارير ودراسة الجدوى والأسعار والاستيراد",
    entries: ["H:rpt", "fsb", "H:px", "ai", "H:imp", "sheet"],
  },
  {
    title: "الضرايب والتسويق",
    hint: "الضرايب والمحاسب القانوني والتسويق والتحديثات",
    entries: ["H:tax", "H:mk", "H:upd"],
  },
  {
    title: "الإدارة والنظام",
    hint: "الإدارة وشؤون الموظفين وفحص النظام والدردشة",
    entries: ["adm", "hr", "hc", "chat"],
  },
  {
    title: "الإعدادات والأمان",
    hint: "الإعدادات والنسخ الاحتياطي والمزامنة والمستخدمين والسجلات",
    entries: ["set", "thm", "backup", "sync", "usr", "H:log"],
  },
];

const shortTitles: Readonly<Record<string, string>> = {
  "النسخ الاحتياطي والاسترجاع": "النسخ الاحتياطي",
  "المستخدمين والصلاحيات": "المستخدمين",
  "فاتورة تصدير (مرسلة العميل)": "فاتورة تصدير",
  "دفتر المبيعات والمخزن": "دفتر المبيعات",
  "دراسة جدوى لمشروع جديد": "دراسة الجدوى",
  "الضرايب والمحاسب القانوني": "الضرايب والمحاسب",
  "السجلات والمحذوفات": "السجلات",
  "جهات الاتصال والأمان": "جهات الاتصال",
  "المستحقات والتحصيل": "التحصيل",
  "التقارير والمشاريع": "التقارير",
  "المخزون والمخازن": "المخزون",
};

/** The title as a tile of the More view has room for it. */
export const shortTitle = (title: string) => shortTitles[title] ?? title;
