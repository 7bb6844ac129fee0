export interface AdminFigures {
  /** Synchronisation is switched on. */
  syncOn: boolean;
  /** Findings of the last health check; 0 before the first. */
  hcN: number;
  usersN: number;
  /** Whole days since the last backup file, 999 for none. */
  backupDays: number;
  /** Version of a release that is newer than this one; "" for none. */
  newRelease: string;
}

export type AdminSection =
  | "usr"
  | "backup"
  | "sync"
  | "upd"
  | "mkb"
  | "acc"
  | "fsb"
  | "impf"
  | "hc"
  | "bin"
  | "aud"
  | "thm"
  | "set";

export interface AdminTile {
  id: AdminSection;
  title: string;
  line: string;
  /** Wants a look, or is well. */
  tone?: "warn" | "ok" | undefined;
}

/** The sections of an owner in their order, with a word on how each stands. */
export const adminTiles = ({
  syncOn,
  hcN,
  usersN,
  backupDays,
  newRelease,
}: AdminFigures): AdminTile[] => [
  {
    id: "usr",
    title: "المستخدمين والصلاحيات",
    line:
      usersN > 0 ? `${usersN} مستخدم. حدد كل واحد يشوف إيه` : "ضيف موظفينك وحدد كل واحد يشوف إيه",
  },
  {
    id: "backup",
    title: "نسخة احتياطية واسترجاع",
    line: backupLine(backupDays),
    tone: backupDays > 3 ? "warn" : "ok",
  },
  {
    id: "sync",
    title: "المزامنة بين الأجهزة",
    line: syncOn
      ? "شغالة. بياناتك على كل أجهزتك"
      : "مش متفعلة. فعّلها عشان الموبايل والكمبيوتر يتطابقوا",
    tone: syncOn ? "ok" : "warn",
  },
  {
    id: "upd",
    title: "التحديث المستمر",
    line: newRelease ? `فيه إصدار جديد ${newRelease}` : "فحص الإصدارات وسجل الجديد وقايمة التحسينات",
    tone: newRelease ? "warn" : undefined,
  },
  {
    id: "mkb",
    title: "تسويق وبروشور",
    line: "اختار صنف واعمل له بروشور جاهز للطباعة والواتساب",
  },
  {
    id: "acc",
    title: "المحاسب القانوني",
    line: "ميزان المراجعة والضريبة وحزمة PDF وExcel للمحاسب",
  },
  {
    id: "fsb",
    title: "دراسة جدوى لمشروع جديد",
    line: "اكتب نوع المشروع ورأس المال وهو يحسب التكلفة والربح",
  },
  {
    id: "impf",
    title: "استيراد ملفات",
    line: "ارفع PDF أو إكسل أو صورة (فاتورة أو كشف) وهو يرتبه",
  },
  {
    id: "hc",
    title: "مركز الفحص والصحة",
    line: hcN > 0 ? `${hcN} ملاحظة محتاجة نظرة` : "كل حاجة سليمة",
    tone: hcN > 0 ? "warn" : "ok",
  },
  { id: "bin", title: "سلة المحذوفات", line: "أي حاجة اتمسحت ترجعها خلال ٩٠ يوم" },
  { id: "aud", title: "سجل الحذف والإلغاء", line: "مين مسح إيه ولسه ليه وإمتى" },
  { id: "thm", title: "الموضوعات", line: "الألوان والشكل والوضع الداكن" },
  { id: "set", title: "الإعدادات", line: "الأسماء والخيارات العامة" },
];

function backupLine(days: number): string {
  if (days >= 999) return "لسه ما عملتش نسخة ملف. اعمل واحدة دلوقتي";
  return days === 0 ? "آخر نسخة ملف: النهاردة" : `آخر نسخة ملف من ${days} يوم`;
}
