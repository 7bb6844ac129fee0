import type { Phrases } from "../phrases.ts";

export const worksheetPhrases: Phrases = {
  // Templates
  "ملف جديد": "New file",
  "ورقة {}": "Sheet {}",
  "ورقة 1": "Sheet 1",
  المرتبات: "Salaries",
  "الراتب الأساسي": "Basic salary",
  "عدد الموظفين": "Employees",
  الميزانية: "Budget",
  المخطط: "Planned",
  الفعلي: "Actual",
  الجرد: "Count",
  "سعر الوحدة": "Unit price",

  // The screen
  "اختار الملف": "Choose a file",
  'لسه مفيش ملفات. اضغط "ملف جديد".': 'No files yet. Tap "New file".',
  "جداول زي الإكسل بمعادلات شغالة. اعمل ملف من قالب جاهز (مرتبات، ميزانية، جرد) أو فاضي، أو اطلب من الذكاء يصمم لك الجدول بالكتابة أو بالصوت. بتتحفظ لوحدها وبتتنسخ مع النسخة الاحتياطية.":
    "Spreadsheets with working formulas. Start from a template (payroll, budget, stock count) or an empty file, or ask the AI for a table by typing or speaking. They are saved automatically and are part of the backup.",
  "محتوى الخلية": "Cell content",
  "اكتب قيمة أو معادلة زي =SUM(B2:B9)": "Type a value or a formula, such as =SUM(B2:B9)",
  "لون #ffffff": "White",
  "لون #1f6b4f": "Dark green",
  "لون #e8f2ec": "Light green",
  "لون #fff3cd": "Light yellow",
  "لون #f8d7da": "Light red",
  "لون #d6e4ff": "Light blue",
  "أدوات الورقة": "Sheet tools",
  "+ 5 صفوف": "+ 5 rows",
  "+ عمود": "+ Column",
  "مسح الخلية": "Clear cell",
  الأوراق: "Sheets",
  "+ ورقة": "+ Sheet",
  "التصدير بيطلع القيم الحالية للمعادلات (مش المعادلات نفسها).":
    "Exports hold the current values of formulas, not the formulas themselves.",
  "اسم الملف": "File name",
  "حذف الورقة دي": "Delete this sheet",
  "لازم يفضل ورقة واحدة على الأقل.": "At least one sheet has to stay.",
  "حذف الملف": "Delete file",
  "اضغط تاني للتأكيد": "Tap again to confirm",

  // The AI command
  "الذكاء الاصطناعي: اكتب أو قول اللي عايزه": "AI: type or say what you want",
  الأمر: "Command",
  "مثال: اعمللي جدول مرتبات احترافي وحديث": "e.g. make me a modern payroll sheet",
  نفّذ: "Run",
  "بينفذ...": "Working...",
  "الأمر ونص الورقة الحالية بيتبعتوا لجوجل Gemini بمفتاحك. الذكاء بيجهز الخطوات والمعادلات، والحسابات بيعملها البرنامج.":
    "Your command and the text of this sheet are sent to Google Gemini with your key. The AI prepares steps and formulas; the app calculates.",
  "الأوامر بالذكاء محتاجة مفتاح Gemini من الإعدادات (القوالب بتشتغل من غيره).":
    "AI commands need a Gemini key from Settings (templates work without it).",
  "الأوامر بالذكاء محتاجة مفتاح Gemini من الإعدادات. القوالب الجاهزة شغالة من غيره.":
    "AI commands need a Gemini key from Settings. Templates work without it.",
  "فتحت حاجة تانية قبل ما الرد يوصل، فما اتنفذش حاجة. افتح الورقة واطلب تاني.":
    "You opened something else before the answer came, so nothing was done. Open the sheet and ask again.",
  "(اتنفذ {} خطوة. تقدر تتراجع)": "(Steps done: {}. You can undo them)",
  "(اتنفذ {} خطوة، و{} اتجاهلت. تقدر تتراجع)": "(Steps done: {}, ignored: {}. You can undo them)",
  "(ما اتنفذش حاجة)": "(Nothing was done)",
  "إملاء صوتي": "Dictate",
  "بيسمع... اضغط للإيقاف": "Listening... tap to stop",
  "الإملاء الصوتي ما اشتغلش. اكتب الأمر.": "Dictation did not work. Type the command.",
  "الإملاء الصوتي ما اشتغلش. اتأكد من إذن الميكروفون أو اكتب الأمر.":
    "Dictation did not work. Check the microphone permission or type the command.",
  "الإملاء الصوتي مش متاح جوه البرنامج على الجهاز ده. استخدم زر الميكروفون اللي في كيبورد الموبايل جوه خانة الأمر.":
    "Dictation isn't available in the app on this device. Use the microphone key of your phone's keyboard in the command field.",
};
