import type { Phrases } from "../phrases.ts";

/** The search of the header and through all books, questions in everyday words, and what the books suggest to do. */
export const searchPhrases: Phrases = {
  "بحث سريع": "Quick search",
  "بحث سريع: عميل، صنف، قسم، مخزن (حتى لو ناسي الاسم)":
    "Customer, item, section or warehouse, even half a name",
  الذكاء: "AI",
  "الأقسام والإعدادات": "Sections and settings",
  "اضغط لفتح القسم": "tap to open the section",
  "اضغط لفتحه": "tap to open it",
  "مفيش نتيجة لـ": "Nothing found for",
  "جرّب جزء من الاسم": "Try part of the name",
  "ابحث: اسم عميل، رقم فاتورة، بيع، شراء، توريد، دفعة، مبلغ": "Customer, invoice or amount",
  "مفيش نتائج لـ": "Nothing found for",
  "وفيه {} نتيجة كمان. اكتب كلمة أدق.": "{} more. Type a more exact word.",
  "حركات الحسابات (بيع وشراء وتوريد ودفعات)": "Account entries",
  "حركات الخزينة": "Cash box entries",
  "بحث ذكي بلغتك": "Answer my question",
  "بفهم سؤالك...": "Reading your question…",
  "الذكاء الاصطناعي مردش (النت أو المفتاح). جربت فهم سريع من غيره.":
    "The AI did not answer (connection or key). The question was read without it.",
  "وافق على شروط المساعد الذكي الأول من شاشة المساعد الذكي. جربت فهم سريع من غيره.":
    "Accept the AI assistant's terms first, on its screen. The question was read without it.",
  "مفيش مفتاح ذكاء اصطناعي، فاستخدمت فهم سريع للسؤال. فعّل المساعد من الإعدادات علشان يفهم أي سؤال.":
    "Without an AI key only simple questions in Arabic are understood. Turn on the assistant in Settings to ask anything.",
  "مفهمتش السؤال ده. جرب تكتبه بشكل تاني، ونتايج البحث العادي تحت.":
    "The question was not understood. Try other words; the plain search results are below.",
  "فهمت السؤال، بس مفهمتش الفترة. اكتبها كده مثلا: «نوفمبر» أو «من 1/12 لحد 10/12».":
    "The question is clear, but not its dates. Write a month or two dates.",
  "الإجابة دي عن كل الحسابات، مش حساب واحد. افتح الحساب علشان تشوفه لوحده.":
    "This covers all accounts, not a single one. Open the account to see it alone.",
  "الأرصدة دي لحد النهارده، مش لفترة.": "These are today's balances, not those of a period.",
  "فهمها الذكاء الاصطناعي، والأرقام من بياناتك": "Read by the AI, figures from your books",
  "فهم سريع، والأرقام من بياناتك": "Figures from your books",
  "مفيش نتايج.": "Nothing found.",
  "وفي {} كمان.": "And {} more.",
  "الإجمالي ({}):": "Total ({}):",
  "فواتير البيع": "Sales invoices",
  "فواتير المشتريات": "Purchase invoices",
  "الأصناف اللي وصلت للحد الأدنى": "Items at their minimum",
  "الشيكات المعلقة": "Pending cheques",
  "بحث عن حساب": "Find an account",
  "بحث بالكلمات": "Search by words",
  "(المتأخرة)": "(overdue)",
  "(أكتر من {} يوم)": "(more than {} days)",
  دخل: "In",
  خرج: "Out",
  "من الفواتير المسجلة في البرنامج بس.": "Only invoices entered here are counted.",
  "مفيش أصناف ليها حد أدنى. اضبط الحد الأدنى لكل صنف في المخزن علشان أعرف أنبهك.":
    "No item has a minimum yet. Set one for each item in stock to be warned.",
  "{} بند": "{} items",
  "اقتراحات من حساباتك": "From your books",
  "مولّدة من أرقامك المسجلة بس: تحصيلات وسداد ومواعيد، شيكات، أصناف قربت تخلص، وأرصدة قديمة.":
    "Made only from your own figures: payment dates, cheques, items running out and old balances.",
  "الترتيب العادي شغال بدون إنترنت": "The usual order works offline",
  "فعّل الترتيب والاقتراحات بالذكاء الاصطناعي بإنك تلصق مفتاح Gemini هنا.":
    "Paste your Gemini key here to have the AI order the tasks and add tips.",
  "✓ تم حفظ المفتاح على الجهاز ده. المساعد الذكي جاهز، وافق على شروط الاستخدام تحت وابدأ.":
    "✓ The key is saved on this device. Accept the terms below to start.",
  "رتّب بالذكاء الاصطناعي": "Order with AI",
  "رتّب تاني بالذكاء الاصطناعي": "Order again with AI",
  "الذكاء الاصطناعي بيرتّب... (لحد 45 ثانية)": "The AI is ordering… (up to 45 seconds)",
  "الذكاء الاصطناعي ما رجّعش ترتيب مفهوم. الترتيب العادي شغال.":
    "The AI gave no clear order. The usual one still works.",
  "ملخص الذكاء الاصطناعي (اقتراح مش حساب)": "AI summary (a suggestion, not a calculation)",
  "مفيش مهمات دلوقتي. مفيش تحصيلات متأخرة ولا شيكات قريبة ولا أصناف ناقصة.":
    "Nothing to do now: no overdue collections, no cheques due soon, no items running out.",
  "الأرقام كلها من قيودك وبدون أي حساب من الذكاء الاصطناعي. هو بيرتّب ويصيغ بس، وكل بند بيفتح الشاشة المعنية.":
    "Every figure comes from your own entries; the AI only orders and phrases. Each line opens its screen.",
  عاجل: "Urgent",
  قريب: "Soon",
  للمتابعة: "Follow up",
  "تحصيل متأخر:": "To collect, overdue:",
  "تحصيل قريب:": "To collect soon:",
  "سداد متأخر:": "To pay, overdue:",
  "سداد قريب:": "To pay soon:",
  "شيك وارد": "Incoming cheque",
  "شيك صادر": "Outgoing cheque",
  "استحقه عدى:": "is past its date:",
  "مستحق قريب:": "is due soon:",
  "خلص من المخزن:": "Out of stock:",
  "قرب يخلص:": "Running out:",
  المتاح: "Available",
  "مستحق لمورد:": "Owed to a supplier:",
  "حساب محظور عليه رصيد:": "Blocked account that owes:",
  "رصيد قديم بدون حركة:": "Old balance without entries:",
  "آخر حركة من {} يوم": "last entry {} days ago",
};
