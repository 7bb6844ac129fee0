import { currentUser } from "./currentUser.ts";

/** Whether the current user has a right; "" is everybody's, "@" an admin's. Without a login everything is open. */
export function hasRight(right: string): boolean {
  const user = currentUser();
  if (!user || user.role === "admin") return true;
  return right !== "@" && (right === "" || user.perms.includes(right));
}

/** Every right that can be given, in the order of the check boxes. */
export const rightsList = [
  { id: "pos", label: "الكاشير (البيع)" },
  { id: "tre", label: "الخزنة (رصيد الخزنة وسندات القبض والصرف فقط)" },
  { id: "wgh", label: "ميزان البسكول (عرض وإضافة وزنة)" },
  { id: "wghx", label: "ميزان البسكول: تصحيح وإلغاء الوزنات" },
  { id: "asg", label: "التكليفات (مصنع أو شركة أو مشروع) ودفعاتها" },
  { id: "docs", label: "الفواتير والسندات" },
  { id: "parties", label: "العملاء والموردين وكشف الحساب والأرصدة" },
  { id: "cash", label: "الخزينة والبنوك" },
  { id: "inv", label: "المخزون" },
  { id: "chq", label: "الشيكات" },
  { id: "deals", label: "الصفقات والشحنات" },
  { id: "rates", label: "أسعار الصرف" },
  { id: "rep", label: "لوحة المتابعة والتقارير" },
  { id: "del", label: "التعديل والحذف" },
] as const;

export const allRights: string[] = rightsList.map(({ id }) => id);

export type Right = (typeof rightsList)[number]["id"];

/** Jobs that preset the rights of a new employee. */
export const jobTemplates = [
  { key: "cashier", label: "كاشير", rights: ["pos"] },
  { key: "store", label: "أمين مخزن", rights: ["inv"] },
  { key: "scale", label: "مسؤول الميزان", rights: ["wgh"] },
  { key: "treasury", label: "موظف الخزنة", rights: ["tre"] },
  {
    key: "acct",
    label: "محاسب",
    rights: "pos wgh docs parties cash inv chq deals rates rep asg".split(" "),
  },
  { key: "custom", label: "مخصص", rights: [] },
] as const satisfies { key: string; label: string; rights: readonly string[] }[];
