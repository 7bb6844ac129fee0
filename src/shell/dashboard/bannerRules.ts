import type { SectionId } from "../../core/navigation/sectionTable.ts";
import type { AppearancePrefs } from "../../core/records/appearance.ts";

export interface Banner {
  id: string;
  icon: string;
  title: string;
  small: string;
  target: SectionId;
}

interface Circumstances {
  section: SectionId;
  canOpen: (id: string) => boolean;
  isAdmin: boolean;
  daysSinceBackup: number;
  salesWithoutMoves: number;
  collectionAlerts: number;
  health: { last: number; n: number };
  hasAiKey: boolean;
}

/** What the first screen wants to draw attention to, most pressing things first; only what the user may open. */
export function dashboardBanners(now: Circumstances): Banner[] {
  const { section, canOpen, daysSinceBackup, health } = now;
  const isDash = section === "dash";
  const banner = (
    shows: boolean,
    id: string,
    icon: string,
    title: string,
    small: string,
    target: SectionId,
  ): Banner[] => (shows && canOpen(target) ? [{ id, icon, title, small, target }] : []);
  return [
    ...banner(
      isDash && now.isAdmin && daysSinceBackup > 3,
      "backup",
      "backup",
      daysSinceBackup >= 999
        ? "لسه ما عملتش نسخة احتياطية"
        : `عدّى ${daysSinceBackup} يوم من آخر نسخة احتياطية`,
      "دوس هنا وبيطلعلك ملف النسخة فورا",
      "backup",
    ),
    ...banner(
      isDash && now.isAdmin,
      "adm",
      "adm",
      "الإدارة",
      "المستخدمين والنسخ والمزامنة والفحص في مكان واحد",
      "adm",
    ),
    ...banner(
      isDash && now.salesWithoutMoves > 0,
      "slk",
      "slk",
      `${now.salesWithoutMoves} فاتورة بيع مفيهاش حركة مخزن`,
      "افتح دفتر المبيعات وراجع الأصناف",
      "slk",
    ),
    ...banner(
      (isDash || section === "home") && now.collectionAlerts > 0,
      "coll",
      "coll",
      `${now.collectionAlerts} عميل موعد تحصيلهم جه`,
      "افتح وابعت تذكير واتساب بضغطة",
      "coll",
    ),
    ...banner(isDash, "dst", "dst", "كشف المستحقات", "اطبع كل اللي لينا وعلينا", "dst"),
    ...banner(
      isDash && health.n > 0 && health.last > 0,
      "hc",
      "hc",
      `فحص الصحة لقى ${health.n} ملاحظة`,
      "افتح مركز الفحص عشان تشوف إيه هي وإزاي تصلحها",
      "hc",
    ),
    ...banner(
      isDash && !now.hasAiKey,
      "ai",
      "ai",
      "فعّل المساعد الذكي",
      "الصق مفتاح Gemini مرة واحدة وكل أدوات الذكاء الاصطناعي تشتغل",
      "ai",
    ),
    ...banner(isDash, "wh", "stores", "المخازن", "كل المخازن والأقسام والأصناف في مكان واحد", "wh"),
  ];
}

/** The bright look is offered once, to who does not have it. */
export const offersBrightLook = (section: SectionId, { look }: AppearancePrefs, wasSeen: boolean) =>
  section === "dash" && look !== "glow" && look !== "sage" && !wasSeen;
