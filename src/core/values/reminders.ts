/** Friendly, formal, strict. */
export type ReminderTone = "f" | "o" | "s";

export const reminderTones: readonly { value: ReminderTone; label: string }[] = [
  { value: "f", label: "ودي" },
  { value: "o", label: "رسمي" },
  { value: "s", label: "حازم" },
];

export function toneForLateness(daysLate: number): ReminderTone {
  if (daysLate <= 0) return "f";
  return daysLate <= 7 ? "o" : "s";
}

/** Kinds of lines in a contact log. */
export const contactLogKinds: Readonly<Record<string, string>> = {
  call: "اتصال",
  wa: "واتساب",
  sms: "رسالة SMS",
  note: "ملاحظة",
  snz: "تأجيل",
};

// No phrases: the customer reads Arabic, whatever the page speaks.
export const reminderTemplates: Readonly<Record<ReminderTone, string>> = {
  f: [
    "السلام عليكم {اسم}،",
    "تذكير ودي إن موعد التحصيل {موعد} ({حالة})، والمبلغ المستحق {مبلغ}.",
    "{كشف}",
    "شكراً لتعاونكم.",
  ].join("\n"),
  o: [
    "السادة {اسم}،",
    "تحية طيبة وبعد،",
    "نفيدكم بأن موعد سداد المبلغ {مبلغ} كان بتاريخ {موعد} ({حالة}).",
    "{كشف}",
    "نرجو التكرم بالسداد أو إفادتنا بموعد محدد.",
    "مع الشكر.",
  ].join("\n"),
  s: [
    "السلام عليكم {اسم}،",
    "المبلغ {مبلغ} متأخر عن موعد {موعد} ({حالة}). برجاء السداد اليوم أو إبلاغنا بموعد محدد.",
    "{كشف}",
    "شكراً.",
  ].join("\n"),
};
