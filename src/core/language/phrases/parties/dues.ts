import type { Phrases } from "../phrases.ts";

/** The due book and the receivables. */
export const duesPhrases: Phrases = {
  "التقسيط للبيع بس: اختار عميل": "Instalments are for sales only: choose a customer",
  "دي مواعيد بس. لو البيعة مش متسجلة، اكتب بيها فاتورة بيع.":
    "These are dates only. If the sale is not recorded yet, write a sales invoice for it.",
  "اختار العميل أو المورد": "Choose the customer or supplier",
  "اختار التاريخ": "Choose the date",
  "راجع المقدم وعدد الأقساط": "Check the down payment and the number of instalments",
  "واتساب هيفتح والرسالة جاهزة، وإنت اللي بتدوس إرسال. مفيش حاجة بتتبعت من غير كده.":
    "WhatsApp opens with the message ready, and you tap send. Nothing is sent otherwise.",
  "، آخر دفعة من 0 يوم": ", last payment today",
  المواعيد: "Payment dates",
  "اتحذف الميعاد. المبلغ لسه متسجل في حساب «{}».":
    "Due date deleted. The money is still recorded in the account of “{name}”.",
  "مواعيد محتاجة متابعة": "Payments that need attention",
  "المواعيد القادمة متسجلة في منبه التليفون.":
    "Upcoming payment dates are set as alarms on the phone.",
  "المواعيد المستحقة بتظهر في لوحة المتابعة وإنت فاتح البرنامج.":
    "Payment dates appear on the dashboard while the app is open.",
  "، سدّد {}% من اللي اتفوتر": ", paid {}% of what was invoiced",
  "، كل {} يوم تقريبا": ", about every {} days",
  "، آخر دفعة من {} يوم": ", last payment {} days ago",
  "قسط {} من {}": "Instalment {} of {}",
  "{} من {} اتسددت": "{} of {} paid",
  "سجّل التحصيل في حساب": "Record the collection in the account of",
  "سجّل السداد في حساب": "Record the payment in the account of",
  "لو بتسجلها بسند أو شيك، اقفل الزرار.":
    "If you enter it as a voucher or a cheque, turn the switch off.",
  "فيه دفعة متسجلة يوم {}. لو دي فلوس تانية، شغّل الزرار.":
    "A payment was recorded on {}. If this is another one, turn the switch on.",
  "فيه دفعة متسجلة يوم {}.": "A payment was recorded on {}.",
  "فيه دفعة {} متسجلة يوم {}.": "{} was paid on {}.",
  "تأكيد التحصيل": "Confirm the collection",
  "تأكيد السداد": "Confirm the payment",
  "({} حساب)": "({} accounts)",
  "إجمالي المستحق لنا بالجنيه": "Total owed to us in pounds",
  "إجمالي المستحق لنا بالدولار": "Total owed to us in dollars",
  "إجمالي المستحق لنا بالدينار": "Total owed to us in dinars",
  "إجمالي المستحق علينا بالجنيه": "Total owed by us in pounds",
  "إجمالي المستحق علينا بالدولار": "Total owed by us in dollars",
  "إجمالي المستحق علينا بالدينار": "Total owed by us in dinars",
  "إجمالي المستحق لنا بال{}": "Total owed to us in {}",
  "إجمالي المستحق علينا بال{}": "Total owed by us in {}",
  "حسابات بالجنيه (ج)": "Accounts in pounds (EGP)",
  "حسابات بالدولار ($)": "Accounts in dollars ($)",
  "حسابات بالدينار (د.ك)": "Accounts in dinars (KWD)",
  "تعذر تجهيز ملف PDF.": "The PDF could not be prepared.",
  "الموعد ده مبقاش موجود.": "This due date no longer exists.",
};
