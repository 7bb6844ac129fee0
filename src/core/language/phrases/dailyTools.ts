import type { Phrases } from "./phrases.ts";

/** The owner's daily tools and notes. */
export const dailyToolsPhrases: Phrases = {
  "المساعد الذكي مش شغال لأنه محتاج مفتاح Gemini. الصق المفتاح مرة واحدة من شاشة «المساعد الذكي» وبعدها الأزرار دي تشتغل. بدونه تقدر تكتب كل حاجة بإيدك.":
    "The assistant needs a Gemini key. Paste it once under “Assistant” and these buttons work. Without it you can write everything yourself.",

  "مهامي ومواعيدي": "My tasks",
  "المخطط ده جوه البرنامج بس. مش بيتربط بتقويم جوجل ولا بأي تقويم تاني إلا لو أنت وافقت وطلبت ده بنفسك، ومفيش تنبيهات بتتبعت لحد.":
    "This planner stays inside the program. It is linked to no Google or other calendar unless you ask for it yourself, and nobody is sent reminders.",
  "مهمة أو موعد جديد": "New task or appointment",
  "إيه هو؟": "What is it?",
  ضيف: "Add",
  مهمة: "Task",
  "اكتب المهمة أو الموعد.": "Enter the task or appointment.",
  "رجّع المهمة": "Reopen task",
  "خطة النهارده ({})": "Today ({})",
  "متأخرة من قبل كده": "Late from earlier days",
  "مفيش حاجة النهارده. استمتع!": "Nothing for today. Enjoy it!",
  "آخر اليوم: انقل المتبقي لبكرة": "End of day: move what is left to tomorrow",
  "مفيش مهام متبقية لإعادة جدولتها.": "No tasks are left to move.",
  "تنقل {} مهمة متبقية ليوم بكرة؟": "Move the {} tasks that are left to tomorrow?",
  "اتنقلت {} مهمة ليوم بكرة.": "{} tasks moved to tomorrow.",
  "الأسبوع الجاي": "The next seven days",
  "تقرير الأسبوع": "This week",
  "من {} لحد {}": "{} to {}",
  "اتخلّصوا ({}%)": "done ({}%)",

  "بحث في الملاحظات": "Search notes",
  "ابحث في الملاحظات": "Search notes",
  "+ ملاحظة جديدة": "+ New note",
  "مفيش ملاحظة بالاسم ده.": "No note holds this.",
  'لسه مفيش ملاحظات. اضغط "ملاحظة جديدة" وسجّل أي حاجة تفتكرها.':
    "No notes yet. Tap “New note” and write down whatever comes to mind.",
  "بدون عنوان": "Untitled",
  "عنوان الملاحظة": "Title",
  "نص الملاحظة": "Note",
  "اكتب ملاحظتك هنا...": "Write your note here…",
  "لون {}": "Colour {name}",
  أبيض: "white",
  تثبيت: "Pin",
  مثبّتة: "Pinned",
  "تم حفظ الملاحظة": "Note saved",
  "تم حذف الملاحظة": "Note deleted",

  منافس: "Competitor",
  يومي: "Daily",
  "داخل البرنامج": "In the program",
  منشور: "Post",
  فكرة: "Idea",
  مقال: "Article",
  مجدول: "Scheduled",
};
