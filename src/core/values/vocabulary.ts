// Choices and labels that several screens, reports and printouts share, in the order in which they are offered.

/** "sale" and "exp" post a debit, "buy" and "pay" a credit; "sale" and "buy" are lines of goods. */
export type EntryKind = "sale" | "buy" | "pay" | "exp";

export interface LabelledValue<Value extends string = string> {
  value: Value;
  label: string;
}

export const customerEntryKinds: readonly LabelledValue<EntryKind>[] = [
  { value: "sale", label: "بيع بضاعة (صادر)" },
  { value: "buy", label: "شراء بضاعة (وارد)" },
  { value: "pay", label: "حوالة / دفعة منه" },
  { value: "exp", label: "مصروف / دفعة له" },
];

/** A discount lowers what is owed to him, as a payment does. Money that he gives back raises it. */
export const supplierEntryKinds: readonly LabelledValue<EntryKind>[] = [
  { value: "buy", label: "شراء منه (علينا له)" },
  { value: "exp", label: "دفعة له / خصم منه" },
  { value: "pay", label: "استرداد منه" },
  { value: "sale", label: "مرتجع / بيع له" },
];

export const shipmentStates: readonly LabelledValue[] = [
  { value: "booked", label: "محجوزة" },
  { value: "transit", label: "في الطريق" },
  { value: "arrived", label: "وصلت" },
  { value: "cleared", label: "اتخلصت" },
];

/** The state itself when it has no label. */
export const shipmentStateLabel = (state: string) =>
  shipmentStates.find(({ value }) => value === state)?.label ?? state;

/** Of deals and shipments; the first is offered first. */
export const costTypes = ["شحن", "جمارك", "تخليص", "تأمين", "عمولة", "نقل داخلي", "أخرى"];

/** The type at the beginning of a cost line's text, before its note. */
export const costTypeKey = (text: string) => text.split(":")[0]?.trim() || text.trim();

/** Under which a paid salary leaves the cash box. */
export const salaryCategory = "مرتبات وعمال";
/** Under which one does that has no category of its own. */
export const otherExpense = "أخرى";

export const expenseCategories = [
  salaryCategory,
  "إيجار",
  "مواصلات وانتقالات",
  "اتصالات وإنترنت",
  "رسوم بنكية",
  "تسويق",
  "ضرائب ورسوم حكومية",
  otherExpense,
];

export const agingBucketLabels = ["اليوم", "1 - 30 يوم", "31 - 60 يوم", "أكثر من 60 يوم"];

/** Age of a debt without a date. */
export const undatedDays = 999;

export function oldestAgeLabel(days: number): string {
  if (days >= undatedDays) return "بدون تاريخ";
  return days === 0 ? "اليوم" : `${days} يوم`;
}

/** Where the business sells without an invoice: over the counter, over the scale. */
export type OtherSales = "" | "cashier" | "scale" | "both";

/** Under figures of invoices: which sales they leave out. */
export const otherSalesNotes = {
  "": "",
  cashier: "بيع الكاشير مش داخل في الأرقام دي.",
  scale: "بيع ميزان البسكول مش داخل في الأرقام دي.",
  both: "بيع الكاشير وميزان البسكول مش داخل في الأرقام دي.",
} satisfies Record<OtherSales, string>;

/** Of the contact directory. */
export const contactKinds = ["مورد", "مصنّع", "مصدّر", "مشتري / مستورد", "جهة ترويج", "أخرى"];

export const monthNames = [
  "يناير",
  "فبراير",
  "مارس",
  "أبريل",
  "مايو",
  "يونيو",
  "يوليو",
  "أغسطس",
  "سبتمبر",
  "أكتوبر",
  "نوفمبر",
  "ديسمبر",
];
