/*
 * Lists the sections of the program as constant data, from which the type of their ids is derived
 * as well. A row's key is the section's id, and the row says what it is called, who may open it
 * and how a search finds it. Nothing here checks a right or hides a row: code that reads the table
 * acts on what it states. The rows are written once in an inner object, whose keys give the id
 * type, and go out under a wider type in which every row has the same optional fields.
 */
import type { Right } from "../access/rights.ts";

/** What a section has of its own; its screen stands in the shell. */
export interface SectionRow {
  /**
   * Not unique, so it can't stand in for the id: "ledger" and "stmt" carry the same title, and
   * only the first of them is listed.
   */
  title: string;
  /** Who may open it; "" is everybody. Without a right it is the administrator's. */
  right?: Right | "";
  /** Words by which the search finds it beside its title. Nobody sees them. */
  keywords?: string;
  /** Opened from where it belongs, and listed in no menu or search. */
  isUnlisted?: true;
}

/**
 * The check by "satisfies" holds every row to SectionRow and still keeps the exact keys; a plain
 * annotation as Record<string, SectionRow> would turn the id type into any string. Leaving out the
 * right and giving "" are opposites: "note" has none and is the administrator's, "chat" has "" and
 * is open to everybody, so a test that treats both as empty would mix them up. Moving a row moves
 * its section in the menus. A key made of digits alone would come before all others, wherever it
 * was written.
 */
const rows = {
  dash: { title: "لوحة المتابعة", right: "rep", keywords: "رئيسية لوحة متابعة ملخص احصائيات" },
  dtk: {
    title: "مهامي اليومية",
    keywords: "ادوات اسعار منتجات وظايف سيره محتوى اخبار منافسين تصوير رحلات",
  },
  slk: { title: "دفتر المبيعات والمخزن", right: "docs" },
  thm: { title: "الموضوعات" },
  xin: {
    title: "فاتورة تصدير (مرسلة العميل)",
    keywords: "تصدير مرسلة تصدير فاتورة شحن عميل خارجي",
  },
  prod: { title: "أوامر التصنيع", right: "inv", keywords: "تصنيع مصنع انتاج اوامر" },
  prt: {
    title: "المطبوعات (كارتات الشكاير)",
    right: "inv",
    keywords: "طباعة مطبوعات كارتات شكاير اكياس",
  },
  adm: { title: "الإدارة", keywords: "ادارة مدير" },
  coll: {
    title: "تنبيهات التحصيل",
    keywords: "تنبيه تحصيل تذكير واتساب موعد متأخر عميل سداد مطالبة",
  },
  dst: { title: "كشف المستحقات", keywords: "مستحقات كشف" },
  upd: { title: "التحديث المستمر", keywords: "تحديث نسخة جديدة" },
  mkb: { title: "تسويق وبروشور", keywords: "تسويق بروشور اعلان" },
  acc: { title: "المحاسب القانوني", keywords: "محاسب قانوني مراجع" },
  tax: {
    title: "الضرايب",
    keywords:
      "ضرايب ضريبة قيمة مضافة ارباح مرتبات خصم اضافة نموذج 41 عقارية تأمينات اقرار ضريبي مواعيد",
  },
  lgs: {
    title: "النقل واللوجستيات",
    keywords: "نقل لوجستيات سواق عربية سيارة رحلة شحن توصيل وقود",
  },
  sgs: { title: "اقتراحات التطوير", keywords: "اقتراحات تطوير افكار ذكاء اصطناعي تحسين موافقة" },
  eta: {
    title: "جاهزية الفاتورة الإلكترونية",
    keywords: "فاتوره الكترونيه ضرائب مصلحة الضرائب eta",
  },
  impf: {
    title: "الملفات المستوردة",
    keywords: "ملفات مستورده استيراد pdf بي دي اف PDF صورة صور فاتورة تصوير",
  },
  fsb: { title: "دراسة جدوى لمشروع جديد", keywords: "جدوى مشروع دراسه" },
  bin: { title: "سلة المحذوفات", keywords: "سله محذوفات مسح استرجاع" },
  aud: { title: "سجل الحذف والإلغاء", keywords: "سجل حذف الغاء" },
  pri: { title: "المهمات والأولويات", keywords: "مهمات اولويات مهام" },
  exp: { title: "المصروفات", right: "cash", keywords: "مصروفات مصاريف نفقات" },
  lbl: { title: "ملصقات الباركود", right: "inv", keywords: "ملصقات باركود" },
  lost: { title: "مبيعات ضايعة", right: "pos", keywords: "مبيعات ضايعه خسارة" },
  pl: { title: "قوائم الأسعار", right: "inv", keywords: "قوائم اسعار سعر" },
  ord: { title: "الطلبات", right: "pos", keywords: "طلبات اوردر" },
  csg: { title: "بضاعة أمانة", right: "inv", keywords: "امانه بضاعه" },
  hr: {
    title: "شؤون الموظفين",
    right: "rep",
    keywords: "موظفين شؤون عمال مرتبات حضور انصراف اجازات",
  },
  impb: {
    title: "استيراد دفعة ملفات (PDF وإكسل وصور)",
    keywords: "استيراد دفعة ملفات (PDF وإكسل وصور) pdf بي دي اف PDF صورة صور فاتورة تصوير",
  },
  sheet: { title: "ورقة عمل", keywords: "ورقه عمل شيت" },
  hc: { title: "مركز الفحص والصحة", keywords: "فحص صحه النظام" },
  home: { title: "العملاء", right: "parties", keywords: "عملاء زباين" },
  supp: { title: "الموردين", right: "parties", keywords: "موردين" },
  ledger: { title: "كشف الحساب", right: "parties", keywords: "كشف حساب" },
  cash: { title: "الخزينة والبنوك", right: "cash", keywords: "خزينه خزنه بنوك بنك محفظه نقدية" },
  pos: { title: "الكاشير", right: "pos", keywords: "كاشير نقطه بيع" },
  chq: { title: "الشيكات", right: "chq", keywords: "شيكات" },
  docs: { title: "فواتير وسندات", right: "docs", keywords: "فواتير سندات فاتوره قبض صرف" },
  cap: { title: "تصوير فاتورة / سند", right: "docs", keywords: "تصوير فاتوره سند كاميرا" },
  rates: { title: "أسعار الصرف", right: "rates", keywords: "اسعار صرف دولار عملات" },
  mkt: {
    title: "أسعار العملات والمعادن والرقمية",
    right: "",
    keywords: "اسعار عملات معادن ذهب فضه رقميه",
  },
  prj: { title: "المشاريع والتكاليف", right: "cash", keywords: "مشاريع تكاليف" },
  inv: { title: "المخزون", right: "inv", keywords: "مخزون مخزن اصناف بضاعه جرد" },
  wh: { title: "إدارة المخازن", right: "inv", keywords: "مخازن فروع" },
  deals: { title: "الصفقات", right: "deals", keywords: "صفقات" },
  ship: { title: "الشحنات والحاويات", right: "deals", keywords: "شحنات حاويات" },
  rcv: { title: "المستحقات المالية", right: "parties", keywords: "مستحقات ماليه ديون" },
  due: { title: "مواعيد التحصيل", right: "parties", keywords: "مواعيد تحصيل استحقاق" },
  dir: { title: "دليل التواصل", right: "parties", keywords: "دليل تواصل تليفونات جهات اتصال" },
  ai: { title: "المساعد الذكي", right: "rep", keywords: "مساعد ذكي ذكاء اصطناعي" },
  mkc: { title: "التسويق والعمولات", right: "parties", keywords: "تسويق عمولات مندوب" },
  src: { title: "بحث عن بضاعة", right: "inv", keywords: "بحث بضاعه" },
  tl: {
    title: "قوائم الأمان (بيضاء وحمراء)",
    right: "parties",
    keywords: "قوائم امان بيضاء حمراء حظر",
  },
  note: { title: "ملاحظات", keywords: "ملاحظات مذكرات" },
  chat: { title: "دردشة الفريق", right: "", keywords: "دردشه فريق رسائل" },
  rep: { title: "التقارير", right: "rep", keywords: "تقارير" },
  sync: { title: "المزامنة", keywords: "مزامنه جوجل درايف سحابه اون لاين" },
  import: {
    title: "استيراد من PDF أو إكسل أو صورة",
    keywords: "استيراد اكسل excel pdf بي دي اف PDF صورة صور فاتورة تصوير",
  },
  backup: { title: "النسخ الاحتياطي والاسترجاع", keywords: "نسخ احتياطي استرجاع باك اب" },
  tre: { title: "الخزنة", right: "tre", keywords: "خزنه سندات" },
  find: { title: "بحث", right: "", keywords: "بحث" },
  wgh: { title: "ميزان البسكول", right: "wgh", keywords: "ميزان بسكول وزن" },
  asg: { title: "التكليفات", right: "asg", keywords: "تكليفات رأس مال" },
  usr: { title: "المستخدمين والصلاحيات", keywords: "مستخدمين صلاحيات موظفين كلمة سر" },
  act: { title: "سجل النشاط", keywords: "سجل نشاط" },
  set: { title: "الإعدادات", keywords: "اعدادات ضبط" },
  stmt: { title: "كشف الحساب", right: "parties", isUnlisted: true },
  more: { title: "المزيد", right: "", isUnlisted: true },
} satisfies Record<string, SectionRow>;

/**
 * Follows the rows by itself: a new row adds its key, and taking one out makes the type check fail
 * wherever that id is still written. Ids that arrive as plain strings at run time are not covered
 * by this and need a lookup of their own. The table below is the same object as the rows, seen
 * through SectionRow, so that the right or keywords of any id can be read even where its row
 * leaves them out. Readonly there guards the list of rows, not the fields inside a row.
 */
export type SectionId = keyof typeof rows;

/** Every section, in the order of menus and searches. */
export const sectionTable: Readonly<Record<SectionId, SectionRow>> = rows;
