import type { Phrases } from "../phrases.ts";

/** Help from the AI, the barcode scanner and the zoom bar. */
export const aiPhrases: Phrases = {
  "قبل ما تستخدم الذكاء الاصطناعي": "Before you use AI",
  "الطلب بيتبعت لخدمة جوجل (Gemini) على الإنترنت. ممكن يتضمن أسماء ومبالغ من حساباتك حسب السؤال. الإجابة ممكن تكون غلط، راجع الأرقام قبل ما تعتمد عليها.":
    "Requests go to Google's Gemini service over the internet. Depending on the question they may include names and amounts from your books. Answers can be wrong: check the figures before you rely on them.",
  "موافق، فعّل الذكاء الاصطناعي": "I agree, turn AI on",

  "لصق المفتاح من الحافظة وحفظ": "Paste the key and save it",
  "أو الصق المفتاح هنا": "Or paste the key here",
  "حفظ المفتاح": "Save key",
  "الحافظة فاضية. انسخ المفتاح الأول وارجع اضغط الزرار.":
    "The clipboard is empty. Copy the key first, then tap the button again.",
  "الجهاز منعني أقرأ الحافظة. دوس مطولا في الخانة اللي تحت واختار لصق وبعدين احفظ.":
    "This device does not let the app read the clipboard. Tap and hold in the field below, choose Paste, then save.",
  "ده مش شكل مفتاح صحيح. المفتاح حروف وأرقام من غير مسافات، وطوله أكتر من 20 حرف.":
    "This does not look like a key. A key has letters and digits without spaces and is longer than 20 characters.",
  "المفتاح هيفضل لحد ما تقفل الصفحة: المتصفح بيحفظ المفاتيح على عناوين https بس.":
    "The key lasts until you close the page: browsers keep keys on https addresses only.",
  "✓ تم حفظ المفتاح على الجهاز ده بس. المساعد الذكي جاهز.":
    "✓ Key saved on this device only. The assistant is ready.",
  "المفتاح بيتخزن على الجهاز ده بس ومش بيدخل في النسخ الاحتياطي ولا المزامنة.":
    "The key stays on this device. It is not part of backups or sync.",

  "بالذكاء الاصطناعي (محتاج إنترنت):": "With AI (needs internet):",
  "صياغة عربي": "Rewrite in Arabic",
  اختصار: "Shorten",
  "بيكتب...": "Writing…",
  "مفيش رد مفهوم.": "The answer could not be understood.",
  "الرسالة اتغيرت قبل ما الرد يوصل. اضغط تاني.":
    "The message changed before the answer came. Tap again.",

  "الرد اتأخر أكتر من 45 ثانية. اتأكد من النت وجرّب تاني.":
    "No answer within 45 seconds. Check the internet and try again.",
  "خدمة جوجل مشغولة دلوقتي. استنى دقيقة وجرّب تاني.":
    "Google's service is busy. Wait a minute and try again.",
  "جوجل رفضت الطلب. راجع المفتاح أو اسم الموديل.":
    "Google refused the request. Check the key or the model name.",
  "المفتاح غير صالح أو غير مسموح.": "The key is invalid or not allowed.",
  "تعدّيت الحد المسموح من جوجل. استنى شوية وجرّب تاني.":
    "You have reached Google's limit. Wait a while and try again.",
  "ادخل المفتاح الأول.": "Enter the key first.",
  "القراءة رجعت فاضية. جرّب صورة أوضح.": "Nothing was read. Try a clearer photo.",
  "الرد رجع فاضي. جرّب تاني.": "The answer came back empty. Try again.",
  "تعذرت القراءة بالذكاء الاصطناعي. اتأكد من الإنترنت وجرّب تاني.":
    "AI could not read this. Check the internet and try again.",

  "وجّه الكاميرا على الباركود. كل صنف بيتضاف لوحده.":
    "Point the camera at the barcode. Each item is added automatically.",
  "وجّه الكاميرا على الباركود": "Point the camera at the barcode",
  "تعذر تشغيل الكاميرا. اسمح للبرنامج باستخدام الكاميرا، أو اكتب الباركود يدويا.":
    "The camera could not be started. Allow the app to use it, or type the barcode.",
  "إغلاق الكاميرا": "Close camera",

  تكبير: "Larger",

  "ورقة {}": "Sheet {}",
  "جدول {}": "Table {}",
  "اتكلم وهو يكتب": "Speak, and it is written down",
  "اضغط للإيقاف": "Tap to stop",
  "بيكتب كلامك…": "Writing down what you said…",
  "بحث بالصوت": "Search by voice",
  "جهازك مفيهوش خدمة التعرف على الصوت. حدّث تطبيق Google من متجر Play وجرب تاني، أو اكتب بإيدك.":
    "Your device has no speech recognition. Update the Google app from the Play Store and try again, or type.",
  "ما سمعتش كلام. اضغط على الميكروفون واتكلم بصوت واضح.":
    "Nothing was heard. Tap the microphone and speak clearly.",
  "الصوت محتاج مفتاح القراءة الذكية من الإعدادات، أو اكتب بإيدك.":
    "Voice needs the AI key from the settings. Or type.",
  "الميكروفون مش متاح. اسمح بالميكروفون للتطبيق.":
    "The microphone is not available. Allow it for this app.",
  "جاري التسجيل. لما تخلص، صوتك بيتبعت لجوجل تكتبه.":
    "Recording. When you finish, the recording goes to Google to be written down.",
  "ما سمعتش صوت. جرب تاني.": "No sound was heard. Try again.",
  "ما فهمتش الكلام. جرب تاني أو اكتب.": "That was not understood. Try again or type.",
  "تعذر تحويل الصوت لنص (محتاج إنترنت ومفتاح شغال).":
    "The recording could not be turned into text (it needs the internet and a working key).",
  "اسأل عن حساباتك وعملائك ومواعيدك ومخزونك بالعربي.":
    "Ask about your accounts, customers, due dates and stock, in Arabic.",
  "مفيش مفتاح ذكاء اصطناعي": "No AI key yet",
  "انسخ مفتاح Gemini من صفحة جوجل للمفاتيح والصقه هنا. المساعد هيشتغل بعدها، ومحتاج إنترنت.":
    "Copy a Gemini key from Google's page for keys and paste it here. Then the assistant works. It needs the internet.",
  "تصوير فاتورة بالذكاء الاصطناعي": "Photograph an invoice with AI",
  "مفيش إجابة.": "No answer.",
  سؤال: "Question",
  "اكتب سؤالك": "Type your question",
  اسأل: "Ask",
  "الإجابات من الذكاء الاصطناعي وممكن تكون غلط. راجع الأرقام من الشاشات. بيتبعت لجوجل ملخص حساباتك (أسماء وأرصدة ومواعيد وأرصدة أصناف) وقت السؤال. محتاج إنترنت.":
    "Answers come from an AI and can be wrong: check the figures on the screens. With each question a summary of your books goes to Google (names, balances, due dates and stock). It needs the internet.",
  "مين أكتر 5 عملاء عليهم فلوس؟": "Which 5 customers owe the most?",
  "إيه المواعيد المتأخرة؟": "Which payments are overdue?",
  "مين أكبر عميل من حيث حجم البيع؟": "Who is the largest customer by sales?",
  "إيه الأصناف اللي رصيدها صفر أو قليل؟": "Which items are out of stock or low?",
  "لخّصلي وضع الشغل النهاردة": "Sum up how business stands today",
};
