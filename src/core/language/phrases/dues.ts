import type { Phrases } from "./phrases.ts";

/** The due book and the receivables. */
export const duesPhrases: Phrases = {
  المواعيد: "Appointments",
  "مواعيد محتاجة متابعة": "Appointments that need attention",
  "المواعيد القادمة متسجلة في منبه التليفون.":
    "Coming appointments are set as alarms on the phone.",
  "المواعيد المستحقة بتظهر في لوحة المتابعة وإنت فاتح البرنامج.":
    "Due appointments appear on the dashboard while the program is open.",
  "، سدّد {}% من اللي اتفوتر": ", paid {}% of what was invoiced",
  "، كل {} يوم تقريبا": ", about every {} days",
  "، آخر دفعة من {} يوم": ", last payment {} days ago",
  "قسط {} من {}": "Instalment {} of {}",
  "{} من {} اتسددت": "{} of {} paid",
  "سجّل التحصيل في حساب": "Record the collection in the account of",
  "سجّل السداد في حساب": "Record the payment in the account of",
  "تأكيد التحصيل": "Confirm the collection",
  "تأكيد السداد": "Confirm the payment",
  "({} حساب)": "({} accounts)",
  "إجمالي المستحق لنا بالجنيه": "Total due to us in pounds",
  "إجمالي المستحق لنا بالدولار": "Total due to us in dollars",
  "إجمالي المستحق لنا بالدينار": "Total due to us in dinars",
  "إجمالي المستحق علينا بالجنيه": "Total due by us in pounds",
  "إجمالي المستحق علينا بالدولار": "Total due by us in dollars",
  "إجمالي المستحق علينا بالدينار": "Total due by us in dinars",
  "حسابات بالجنيه (ج)": "Accounts in pounds (EGP)",
  "حسابات بالدولار ($)": "Accounts in dollars ($)",
  "حسابات بالدينار (د.ك)": "Accounts in dinars (KWD)",
  "تعذر تجهيز ملف PDF.": "The PDF could not be prepared.",
  "الموعد ده مبقاش موجود.": "This appointment no longer exists.",
};
