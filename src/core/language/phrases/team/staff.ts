import type { Phrases } from "../phrases.ts";

const months = [
  ["يناير", "January"],
  ["فبراير", "February"],
  ["مارس", "March"],
  ["أبريل", "April"],
  ["مايو", "May"],
  ["يونيو", "June"],
  ["يوليو", "July"],
  ["أغسطس", "August"],
  ["سبتمبر", "September"],
  ["أكتوبر", "October"],
  ["نوفمبر", "November"],
  ["ديسمبر", "December"],
] as const;

/** What stands before a month and its year. */
const ofMonth = [
  ["", ""],
  ["كشف مرتبات ", "Payroll, "],
  ["بيانات ", "Figures of "],
  ["كشف الحضور ", "Attendance, "],
  ["كشف الغياب ", "Absence, "],
  ["كشف التأخير ", "Lateness, "],
  ["المرتبات ", "Salaries, "],
] as const;

/** Staff, attendance, requests and salaries. */
export const staffPhrases: Phrases = {
  ...Object.fromEntries(
    ofMonth.flatMap(([text, english]) =>
      months.map(([month, name]) => [
        `${text}${month} {}`,
        // A department may stand behind the year of a sheet.
        `${english}${name} ${text ? "{name}" : "{}"}`,
      ]),
    ),
  ),

  // Tabs and the first screen
  "لوحة الموارد البشرية": "Overview",
  الموظفين: "Employees",
  "الموظفين والحضور": "Attendance",
  "الطلبات والموافقات": "Requests",
  "ملف الموظف": "Employee file",
  "كشف المرتبات": "Payroll",
  "الموظفين والطلبات": "Staff and requests",
  "حضور النهارده": "Present today",
  "من إجمالي {} طلب.": "Out of {} requests.",
  "في إجازة النهارده (بموافقة):": "On approved leave today:",
  "مفيش حد في إجازة موافق عليها النهارده.": "Nobody is on approved leave today.",
  "عدد الموظفين لكل قسم": "People in each department",
  "مفيش موظفين لسه. ضيفهم من تبويب الموظفين والحضور.":
    "No employees yet. Add them under Attendance.",
  "القسم بتكتبه عند إضافة الموظف أو من كشف المرتبات. عرض فقط من بياناتك، مفيش أرقام جاهزة.":
    "You enter the department with the employee or in the payroll. These figures come from your data alone.",
  "حضور آخر ٧ أيام": "Present in the last 7 days",
  "حضور آخر 7 أيام": "Present in the last 7 days", // so read, it is none of «حضور {}»

  // Attendance
  الحضور: "Attendance",
  "اليوم اللي قبله": "Day before",
  "اليوم اللي بعده": "Day after",
  "مفيش موظفين لسه.": "No employees yet.",
  موقوفين: "Suspended",
  "(رجّعه)": "(bring back)",
  "حضور {}": "Attendance of {name}",
  "الشهر ده: حضور {} · غياب {} · إجازة {} · تأخير {}":
    "This month: present {} · absent {} · on leave {} · late {}",
  "إيقاف الموظف": "Suspend employee",
  حاضر: "Present",
  غايب: "Absent",
  إجازة: "Leave",
  حضور: "Present",
  غياب: "Absent",
  تأخير: "Late",
  "اتضاف الموظف: {}": "Added: {name}",
  "سجل الموظفين وحضورهم اليومي. المرتبات من تبويب كشف المرتبات.":
    "Your employees and their daily attendance. Salaries are under Payroll.",
  الوظيفة: "Job",
  "الوظيفة (اختياري)": "Job (optional)",
  "القسم (اختياري)": "Department (optional)",
  "المرتب الشهري بالجنيه (اختياري)": "Monthly salary in pounds (optional)",
  "أضف الموظف": "Add employee",

  // Requests
  الموظف: "Employee",
  "اختار موظف": "Choose an employee",
  "موظف اتمسح": "Deleted employee",
  "نوع الطلب": "Kind of request",
  مرضي: "Sick leave",
  إذن: "Short leave",
  سلفة: "Advance",
  "طلب تاني": "Other",
  "في الانتظار": "Pending",
  "تمت الموافقة": "Approved",
  مرفوض: "Refused",
  "في الانتظار ({})": "Pending ({})",
  "تمت الموافقة ({})": "Approved ({})",
  "مرفوض ({})": "Refused ({})",
  "الكل ({})": "All ({})",
  موافقة: "Approve",
  رفض: "Refuse",
  "رجّعه للانتظار": "Back to pending",
  "مفيش طلبات هنا.": "No requests here.",
  "مفيش طلبات.": "No requests.",
  "اتسجل الطلب وهو في الانتظار.": "Request saved. It is pending.",
  "سجل طلب إجازة أو إذن أو سلفة لموظف، وبعدين وافق عليه أو ارفضه. السلفة بتتسجل هنا كطلب بس، والخصم بتكتبه إنت في كشف المرتبات.":
    "Record an employee's request for leave, short leave or an advance, then approve or refuse it. An advance is only a request here: you enter the deduction in the payroll.",

  // The file of an employee
  "{} (موقوف)": "{name} (suspended)",
  البيانات: "Details",
  "رقم التليفون": "Phone",
  "الرقم القومي (اختياري)": "National ID (optional)",
  "الرقم القومي": "National ID",
  "تاريخ التعيين": "Hired on",
  "المرتب الشهري (بالجنيه)": "Monthly salary (pounds)",
  الوردية: "Shift",
  "بداية الوردية": "Shift begins",
  "نهاية الوردية": "Shift ends",
  "الوردية بتتكتب بإيدك وبتظهر جنب اسم الموظف في الحضور. التأخير لسه بتسجله إنت.":
    "The shift is shown beside the name under Attendance. You still mark lateness yourself.",
  "رصيد الإجازات سنة {}": "Leave in {}",
  "رصيد الإجازات السنوي (أيام)": "Leave a year (days)",
  "اتاخد (موافق عليه)": "Taken (approved)",
  "اكتب رصيد الإجازات المتفق عليه علشان يتحسب المتبقي. مفيش رقم جاهز.":
    "Enter the agreed leave to see what is left.",
  "المتبقي = الرصيد اللي كتبته ناقص أيام الإجازة اللي اتوافق عليها السنة دي.":
    "What is left is the agreed leave less the days approved this year.",
  "فيه {} يوم إجازة في الانتظار مش محسوبين.": "{} pending days of leave not counted.",
  "الحضور الشهر ده": "Attendance this month",
  "طلبات الموظف": "Requests",

  // Reports
  "تقارير الموارد البشرية": "Staff reports",
  "كل التقارير من بياناتك اللي كتبتها بس، وقابلة للطباعة أو حفظ PDF. كل عملة بتتجمع لوحدها.":
    "All reports come from your own data and can be printed or saved as PDF. Each currency has its own total.",
  "مفيش بيانات للتقرير ده.": "No data for this report.",
  "قائمة الموظفين": "Employees",
  "المرتب الأساسي": "Basic salary",
  "العدد: {} (شغال {})": "{} employees ({} active)",
  "كشف الحضور": "Attendance",
  الغياب: "Absence",
  "عدد أيام الغياب": "Days absent",
  التأخير: "Lateness",
  "عدد مرات التأخير": "Times late",
  الأيام: "Days",
  الإجازات: "Leave",
  "الإجازات الموافق عليها {}": "Approved leave, {}",
  "مجموع أيام الإجازة الموافق عليها (لسنة {}): {}. رصيد الإجازات المستحق مش محسوب لأنه محتاج لائحة الشركة.":
    "Approved days of leave in {}: {}. Leave entitlement is not worked out: it depends on your company's rules.",
  "الطلبات والسلف": "Requests and advances",
  "كل الطلبات": "All requests",
  "في الانتظار {} · تمت الموافقة {} · مرفوض {}": "Pending {} · approved {} · refused {}",
  "الموظفين لكل قسم": "People by department",
  "رصيد الإجازات": "Leave balances",
  "رصيد الإجازات {}": "Leave balances, {}",
  "الرصيد السنوي": "Leave a year",
  "الرصيد السنوي بتكتبه إنت في ملف الموظف. مفيش رقم جاهز.":
    "You enter the yearly leave in the employee's file.",
  "ملفات الموظفين": "Employee files",
  المرتب: "Salary",
  "المرتبات (شهر)": "Salaries (month)",
  "قيمة الإضافي": "Overtime pay",
  "(مفيش أرقام متسجلة للشهر ده، الأساسي من ملف الموظف)":
    "(nothing entered for this month; basic pay is from the employee's file)",
  "صافي {}: {}": "Net {}: {}",
  "صافي {}: {} (مفيش أرقام متسجلة للشهر ده، الأساسي من ملف الموظف)":
    "Net {}: {} (nothing entered for this month; basic pay is from the employee's file)",

  // Payroll
  "الشهر اللي قبله": "Month before",
  "الشهر اللي بعده": "Month after",
  "صافي المرتبات (جنيه)": "Net salaries (pounds)",
  "بدلات وإضافي": "Allowances, overtime",
  "خصومات وسلف": "Deductions, advances",
  "تعديل البيانات": "Edit",
  "الكشف للطباعة": "Sheet to print",
  "مفيش موظفين هنا. ضيف الموظفين من تبويب الحضور.": "Nobody here. Add employees under Attendance.",
  بدلات: "Allowances",
  إضافي: "Overtime",
  "ساعات إضافي": "Overtime hours",
  "سعر الساعة": "Pay per hour",
  سلف: "Advances",
  إجمالي: "Total",
  التوقيع: "Signature",
  "اتسجل في الخزينة": "Paid",
  "اتسجل في الخزينة: {} ج": "Paid: EGP {}",
  "اتدفع {} ج من الخزينة، والصافي اتغير بعدها. خلّيه كل اللي أخده عن الشهر، والغي التسجيل وسجّل تاني.":
    "EGP {} was paid, and the net has changed since. Make it all that was received for the month, undo the payment and pay again.",
  "المرتب ده متعلّم إنه اتدفع، بس حركته مش موجودة في الخزينة. إلغاء التسجيل بيشيل العلامة.":
    "This salary is marked as paid, but its entry is in no cash box. Undoing the payment clears the mark.",
  "اقترح خصم الغياب ({} يوم ÷ 30)": "Deduct absence ({} days ÷ 30)",
  "إلغاء التسجيل من الخزينة": "Undo payment",
  "اتلغى تسجيل المرتب من الخزينة.": "Payment undone.",
  "إعداد: ____________": "Prepared: ____________",
  "مراجعة: ____________": "Checked: ____________",
  "اعتماد: ____________": "Approved: ____________",
  "التصدير والتسجيل": "Export and pay",
  "حفظ / مشاركة Excel": "Save / share Excel",
  "مش هيتدفع لحد ما رقم عنده يتصلح:": "Not paid until a figure is corrected:",
  'عشان تسجل المرتبات في الخزينة، ضيف خزينة بالجنيه من "الخزينة والبنوك".':
    "To pay salaries, add a cash box in pounds under “Cash & banks”.",
  "تسجيل المرتبات من": "Pay out of",
  "هيتسجل صرف {} ج من": "EGP {} will be paid out of",
  "({} مرتب) بتصنيف مرتبات وعمال. تأكد؟": "({} salaries) as wages. Are you sure?",
  "أيوه سجّل": "Yes, pay",
  "كل المرتبات اتسجلت أو مفيش صافي": "Everything is paid, or there is no net",
  "سجّل {} مرتب في الخزينة": "Pay {} salaries",
  "اتسجل {} مرتب في {} بإجمالي {} ج (تصنيف مرتبات وعمال).":
    "{} salaries paid out of {name}, EGP {} in all (wages).",
  "المرتبات اتغيرت بعد ما فتحت السؤال. راجع الإجمالي وأكد تاني.":
    "The salaries have changed since you were asked. Check the total and confirm again.",
  "الكشف ده حسابات بالأرقام اللي بتكتبها بس. مفيش حساب تأمينات أو ضرائب أو قواعد قانون عمل تلقائي، وأي خصم بتكتبه بنفسك. خصم الغياب المقترح مجرد اقتراح (الأساسي ÷ 30 × أيام الغياب) وتقدر تعدله.":
    "This sheet uses only the figures you enter: no insurance, taxes or labour law. The deduction for absence is only a suggestion (basic ÷ 30 × days absent), and you can change it.",
  "مرتب {} {}": "Salary of {name}, {name}",
  "مرتبات {}": "Salaries {}",
  "المرتبات {}": "Salaries, {name}",
  لأ: "No",
  "كشف الغياب": "Absence",
  "كشف التأخير": "Lateness",
  "من إعداد: ____________": "Prepared by: ____________",
  "اعتماد المدير: ____________": "Approved by: ____________",
};
