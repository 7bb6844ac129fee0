import type { Phrases } from "../phrases.ts";

/** New versions, and ideas for the program. */
export const updatePhrases: Phrases = {
  "التحديث التلقائي": "Automatic updates",
  'النسخة دي بتفحص لوحدها كل كام ساعة. لو فيه تحديث بينزل في الخلفية وبيتفعّل لما تضغط "حدّث دلوقتي" أو في المرة الجاية اللي تفتح فيها البرنامج. بياناتك مش بتتلمس':
    'This version checks automatically every few hours. An update downloads in the background and starts when you tap "Update now", or the next time you open the app. Your data is not touched',
  "النسخة دي بتفحص لوحدها. لو فيه تحديث بتضغط تثبيت، وأندرويد هيطلب منك تأكيد. أول مرة هيطلب تسمح لطبريكسو بالتثبيت":
    "This version checks automatically. When there is an update, tap Install, and Android asks you to confirm. The first time it asks you to let Tabrixo install apps",
  "تحديث جاهز {}": "Update {} is ready",
  "حدّث دلوقتي": "Update now",
  "تثبيت التحديث": "Install update",
  "افحص التحديث التلقائي": "Check for updates",
  "فيه تحديث جديد {}": "New update: {}",
  "جاهز. بياناتك زي ما هي": "is ready. Your data stays as it is",
  "مفيش اتصال أو مفيش إصدار موقّع متاح دلوقتي":
    "No connection, or no signed release available right now",
  "إنت على آخر إصدار": "You have the latest version",
  "اسمح لطبريكسو بتثبيت التحديثات من الشاشة اللي اتفتحت، وارجع واضغط تحديث تاني":
    "Let Tabrixo install updates on the screen that opened, then come back and tap Install again",
  "اضغط تثبيت في الشاشة اللي ظهرت. بياناتك مش بتتمسح":
    "Tap Install on the screen that appeared. Your data is not deleted",
  "التحديث ما كملش. جرّب تاني بعد شوية": "The update did not finish. Try again in a little while",
  "فيه كلام مكتوب في الشاشة دي ممكن يكون لسه ما اتحفظش. تحب تحدّث دلوقتي؟":
    "Something you typed on this screen may not be saved yet. Update now?",
  "فيه إصدار جديد {}": "New version: {}",
  إصدارك: "Your version",
  "آخر إصدار أعلنه المالك للعملاء (مش إصدار جهازك)":
    "Latest version announced to customers (not the one on this device)",
  محدّث: "Up to date",
  "جهازك أحدث من الإعلان": "Newer than announced",
  "مفيش اتصال بالنت. الفحص محتاج نت، ولو فيه إعلان قديم محفوظ بيظهر":
    "No internet connection. The check needs one; an earlier announcement is shown if there is one",
  "مفيش إصدار جديد معلن لحد دلوقتي": "No new version has been announced yet",
  "افحص دلوقتي": "Check now",
  "قبل التحديث: اعمل نسخة احتياطية": "Before you update, make a backup",
  "لسه ما عملتش نسخة ملف": "You have not made a backup file yet",
  "آخر نسخة ملف النهاردة": "Your last backup file is from today",
  "بعدها نزّل الملف الجديد وثبّته فوق القديم. بياناتك بتفضل زي ما هي":
    "Then download the new file and install it over the old one. Your data stays as it is",
  "اعمل نسخة احتياطية": "Make a backup",
  "تنزيل الإصدار الجديد": "Download the new version",
  "إزاي التطوير بيشتغل: التعديلات بتتعمل وبتتجرب عندنا الأول، وبعدين بتتنزّل كإصدار موقّع. البرنامج مش بيعدّل نفسه ومفيش حاجة بتنزل على جهازك من غير ما تثبّتها إنت. المالك هو اللي بيقرر إمتى إصدار جديد يتعلن للعملاء":
    "How development works: changes are made and tested on our side first, then published as a signed release. The app does not change itself, and nothing is installed on your device unless you install it. The owner decides when a new version is announced to customers",
  "الجديد في كل إصدار": "What each release brought",
  "الإصدارات اللي قبلها": "Earlier releases",
  "التحسينات والاقتراحات": "Improvements and ideas",
  "مفيش اقتراحات لسه": "No ideas yet",
  "اقتراح جديد": "New idea",
  "اكتب فكرة تحسين": "Write an idea for an improvement",
  "من عندك": "Yours",
  مخطط: "Planned",
  "شغال عليه": "Doing",
  "القايمة دي بتتحفظ في النسخة الاحتياطية. الحالة بتتغير بإيدك":
    "This list is kept in backups. You change the state yourself",
  "إزاي بتشتغل (بصراحة)": "How this works, honestly",
  "الذكاء الاصطناعي بيقترح أفكار تطوير، وانت بتوافق أو ترفض. الموافقة بتسجّل الفكرة كطلب تطوير عندك، ومش بتغيّر البرنامج لوحدها: البرنامج المثبت مينفعش يعدّل كوده بنفسه. الأفكار الموافق عليها بتبعتها لينا ونضيفها في تحديث جاي. الاقتراحات من نموذج الذكاء الاصطناعي (مش بحث مباشر في الإنترنت)":
    "The AI suggests ideas for the app, and you approve or dismiss them. Approving one notes it as a request; it changes nothing in the app, since an installed app cannot change its own code. You send us the ideas you approve, and we add them in a coming update. The ideas come from an AI model, not from a live internet search",
  "محتاج مفتاح الذكاء الاصطناعي": "An AI key is needed",
  "افتح «تصوير فاتورة أو سند» وأكمل إعداد القراءة الذكية مرة واحدة، وبعدين ارجع هنا":
    'Open "Photograph an invoice or voucher", set up smart reading once, then come back here',
  "اقتراحات جديدة ({})": "New ideas ({})",
  موافق: "Approve",
  "مش مهم": "Dismiss",
  "موافق عليها ({})": "Approved ({})",
  "بانتظار التنفيذ في تحديث": "waits for an update",
  "رجّعها للاقتراحات": "Back to the ideas",
  "نسخ قائمة الطلبات (لإرسالها)": "Copy the list to send it",
  "مشاركة القائمة": "Share the list",
  "{} اقتراح مرفوض اتخفى.": "{} dismissed ideas hidden.",
  "عايز تطوير في إيه؟ (اختياري)": "What should be better? (optional)",
  "مثال: تقارير أسهل للمحاسب": "e.g. easier reports for the accountant",
  "هيتبعت لجوجل (Gemini) النص ده بس": "Only this text is sent to Google (Gemini)",
  "مفيش أي بيانات من حساباتك (عملاء، مبالغ، فواتير) بتتبعت":
    "Nothing from your books is sent: no customers, amounts or invoices",
  "موافق، ابعت": "Agree and send",
  "جاري التفكير…": "Thinking…",
  "هات اقتراحات جديدة": "Get new ideas",
  "الاتصال أخد وقت طويل. جرّب تاني": "The connection took too long. Try again",
  "الذكاء الاصطناعي ما رجّعش اقتراحات جديدة مفهومة. جرّب تكتب ملاحظة أو حاول تاني بعد شوية":
    "The AI returned no new ideas that make sense. Add a note, or try again in a little while",
  "تعذر الحصول على اقتراحات. اتأكد من الإنترنت ومن مفتاح جوجل":
    "No ideas could be fetched. Check the internet connection and your Google key",
};
