import { hasRight, sectionRights } from "../access/rights.ts";

/** Every section with its title, in the order of menus and searches. */
export const sectionTitles = {
  dash: "لوحة المتابعة",
  dtk: "مهامي اليومية",
  slk: "دفتر المبيعات والمخزن",
  thm: "الموضوعات",
  xin: "فاتورة تصدير (مرسلة العميل)",
  prod: "أوامر التصنيع",
  prt: "المطبوعات (كارتات الشكاير)",
  adm: "الإدارة",
  coll: "تنبيهات التحصيل",
  dst: "كشف المستحقات",
  upd: "التحديث المستمر",
  mkb: "تسويق وبروشور",
  acc: "المحاسب القانوني",
  tax: "الضرايب",
  lgs: "النقل واللوجستيات",
  sgs: "اقتراحات التطوير",
  eta: "جاهزية الفاتورة الإلكترونية",
  impf: "الملفات المستوردة",
  fsb: "دراسة جدوى لمشروع جديد",
  bin: "سلة المحذوفات",
  aud: "سجل الحذف والإلغاء",
  pri: "المهمات والأولويات",
  exp: "المصروفات",
  lbl: "ملصقات الباركود",
  lost: "مبيعات ضايعة",
  pl: "قوائم الأسعار",
  ord: "الطلبات",
  csg: "بضاعة أمانة",
  hr: "شؤون الموظفين",
  impb: "استيراد دفعة ملفات (PDF وإكسل وصور)",
  sheet: "ورقة عمل",
  hc: "مركز الفحص والصحة",
  home: "العملاء",
  supp: "الموردين",
  ledger: "كشف الحساب",
  cash: "الخزينة والبنوك",
  pos: "الكاشير",
  chq: "الشيكات",
  docs: "فواتير وسندات",
  cap: "تصوير فاتورة / سند",
  rates: "أسعار الصرف",
  mkt: "أسعار العملات والمعادن والرقمية",
  prj: "المشاريع والتكاليف",
  inv: "المخزون",
  wh: "إدارة المخازن",
  deals: "الصفقات",
  ship: "الشحنات والحاويات",
  rcv: "المستحقات المالية",
  due: "مواعيد التحصيل",
  dir: "دليل التواصل",
  ai: "المساعد الذكي",
  mkc: "التسويق والعمولات",
  src: "بحث عن بضاعة",
  tl: "قوائم الأمان (بيضاء وحمراء)",
  note: "ملاحظات",
  chat: "دردشة الفريق",
  rep: "التقارير",
  sync: "المزامنة",
  import: "استيراد من PDF أو إكسل أو صورة",
  backup: "النسخ الاحتياطي والاسترجاع",
  tre: "الخزنة",
  find: "بحث",
  wgh: "ميزان البسكول",
  asg: "التكليفات",
  usr: "المستخدمين والصلاحيات",
  act: "سجل النشاط",
  set: "الإعدادات",
} as const satisfies Record<string, string>;

/** "stmt" is the statement of the selected party, "more" the menu of everything. */
export type SectionId = keyof typeof sectionTitles | "stmt" | "more";

export interface Section {
  id: SectionId;
  title: string;
}

// What may never be switched off: the user would have no way to switch it on again.
const alwaysOn = new Set<string>(["set", "dash", "more"]);

const fallbackSections = [
  "dash",
  "tre",
  "pos",
  "wgh",
  "docs",
  "inv",
  "home",
  "cash",
  "chq",
  "deals",
  "rates",
] as const;

let built: ReadonlySet<string> = new Set();

/** Told once at start: a section without a screen does not exist for the user. */
export function setBuiltSections(ids: Iterable<string>): void {
  built = new Set(ids);
}

/** Whether the section exists, the user has its right and its feature is on. */
export function canOpenSection(id: string, off: Readonly<Record<string, boolean>>): boolean {
  return built.has(id) && hasRight(sectionRights[id] ?? "@") && (alwaysOn.has(id) || !off[id]);
}

/** The section to show: the one asked for, else the first that may be opened. */
export const effectiveSection = (
  requested: SectionId,
  canOpen: (id: string) => boolean,
): SectionId => [requested, ...fallbackSections].find(canOpen) ?? "more";

/** Every section that may be opened, with its title. */
export function openSections(canOpen: (id: string) => boolean, unreadMessages: number): Section[] {
  return Object.entries(sectionTitles)
    .filter(([id]) => canOpen(id))
    .map(([id, title]) => ({
      id: id as SectionId,
      title: id === "chat" && unreadMessages > 0 ? `${title} (${unreadMessages})` : title,
    }));
}

/** What the header says beside the back button. */
export function crumbTitle(section: SectionId): string {
  if (section === "dash") return "";
  if (section === "more") return "المزيد";
  return sectionTitles[section === "stmt" ? "ledger" : section];
}
