import type { Phrases } from "../phrases.ts";

/** Help and installing on the settings page, and the health check of the books. */
export const carePhrases: Phrases = {
  العملات: "Currencies",
  المظهر: "Appearance",

  "أضيف عميل أو مورد إزاي؟": "How do I add a customer or supplier?",
  "افتح العملاء أو الموردين، اكتب الاسم والعملة واضغط إضافة. كشف حسابه بيتفتح على طول.":
    "Open Customers or Suppliers, enter the name and currency and tap Add. The account statement opens at once.",
  "أسجل فاتورة أو دفعة إزاي؟": "How do I record an invoice or a payment?",
  "من «فواتير وسندات» اختار النوع والعميل واكتب الأصناف أو المبلغ. الحساب والمخزن والخزينة بيتحدثوا لوحدهم.":
    "Under Invoices and vouchers choose the kind and the customer and enter the items or the amount. Account, stock and cash box are updated automatically.",
  "المخزن والأصناف فين؟": "Where are the stock and its items?",
  "في المخزون. كل صنف له رصيد وسعر بيع وحد أدنى، والبيع والشراء بيحركوه.":
    "Under Stock. Each item has a quantity, a sale price and a minimum, and sales and purchases move it.",
  "أشوف كل المخازن والخزائن مع بعض إزاي؟":
    "How do I see all warehouses and cash boxes in one place?",
  "«إدارة المخازن» فيها كل المخازن، و«الخزينة والبنوك» فيها كل الخزائن والبنوك بأرصدتها.":
    "“Warehouses” holds all of them; “Cash & banks” holds all cash boxes and banks with their balances.",
  "عندي أكتر من فرع، أعمل إيه؟": "I have more than one branch. What now?",
  "ضيف الفروع من إدارة المخازن، وحدد لكل مخزن وخزينة الفرع بتاعها.":
    "Add the branches under Warehouses and give each warehouse and cash box its branch.",
  "المواعيد والتحصيل والأقساط فين؟": "Where are due dates, collection and instalments?",
  "«مواعيد التحصيل» فيها كل موعد بمبلغه وتنبيهه، وتقدر تقسّم المبلغ على أقساط.":
    "Under Payment dates every amount stands with its date and reminder, and you can split an amount into instalments.",
  "أتابع الشيكات إزاي؟": "How do I follow cheques?",
  "سجّل الشيك بتاريخ استحقاقه من الشيكات. المحفظة بترتبهم، ولما يتصرف سجّل صرفه على الخزينة.":
    "Enter the cheque with its due date under Cheques. The portfolio sorts them; when one is cleared, record it into the cash box.",
  "التقارير وربح الأصناف فين؟": "Where are the reports and the profit by item?",
  "في التقارير: المبيعات والمشتريات والأرصدة، وربح كل صنف من فواتيره.":
    "Under Reports: sales, purchases and balances, and the profit of each item from its invoices.",
  "أغيّر الشكل والألوان منين؟": "Where do I change the look and colours?",
  "من «مركز التحكم بالمظهر» في الإعدادات، أو من «الموضوعات» بضغطة واحدة.":
    "In the Appearance centre of the settings, or under Themes with one tap.",
  "أحافظ على بياناتي إزاي؟": "How do I keep my data safe?",
  "اعمل نسخة احتياطية كل كام يوم واحفظها بره الجهاز. لو الجهاز ضاع ترجّع كل حاجة منها.":
    "Make a backup every few days and keep it outside the device. If the device is lost, everything comes back from it.",
  "افتح صفحة جوجل لمفاتيح Gemini من الرابط، اعمل مفتاح وانسخه، وارجع هنا اضغط الزرار الكبير.":
    "Open Google's page for Gemini keys through the link, create a key, copy it, then come back here and tap the big button.",

  "افتح الرابط في سفاري، مش كروم.": "Open the link in Safari, not in Chrome.",
  "اضغط زرار المشاركة (المربع اللي فيه سهم لفوق).":
    "Tap the share button (the square with an arrow pointing up).",
  "اختار «إضافة إلى الشاشة الرئيسية» وبعدها «إضافة».": 'Choose "Add to Home Screen", then "Add".',
  "أيقونة البرنامج هتظهر على الشاشة وبتفتح بملء الشاشة.":
    "The app's icon then shows on the home screen and opens full-screen.",
  "الآيفون ممكن يمسح بيانات المواقع اللي مش بتتفتح لفترة طويلة، فسيب مزامنة درايف شغالة واعمل نسخة احتياطية.":
    "An iPhone may erase the data of sites that stay unopened for a long time, so keep Drive sync on and make a backup.",
  "افتح الرابط في إيدج أو كروم.": "Open the link in Edge or Chrome.",
  "اضغط علامة التثبيت في شريط العنوان (أو افتح القائمة واختار تثبيت التطبيق).":
    "Tap the install icon in the address bar (or open the menu and choose to install the app).",
  "البرنامج هيفتح في شباك لوحده وأيقونته على سطح المكتب.":
    "The app opens in a window of its own, with an icon on the desktop.",
  "ثبّت ملف APK من صفحة التحميل.": "Install the APK file from the download page.",
  "أو افتح الرابط في كروم، وبعدها القائمة، واختار تثبيت التطبيق.":
    "Or open the link in Chrome, then the menu, and choose to install the app.",

  "أرصدة مش بتتحسب": "Balances that cannot be worked out",
  "فيه حركة مبلغها أو كميتها مش رقم، فالرصيد كله مش بيتجمع.":
    "An entry's amount or quantity is not a number, so the whole balance does not add up.",
  "افتح الحساب وصلّح الحركة اللي مبلغها غريب، أو استرجع آخر نسخة احتياطية.":
    "Open the account and correct the entry with the odd amount, or restore the last backup.",
  "مساحة الحسابات قربت تتملي": "The room for accounts is nearly full",
  "لما المساحة تتملي البرنامج مش هيقدر يحفظ حركات جديدة.":
    "When it is full, the app cannot save new entries.",
  "اعمل نسخة احتياطية، وبعدها انقل السنين القديمة للأرشيف من شاشة النسخ الاحتياطي.":
    "Make a backup, then move old years to the archive on the backup screen.",
  "مفيش نسخة احتياطية حديثة": "No recent backup",
  "لو الجهاز ضاع أو باظ، اللي اتسجل بعد آخر نسخة بيضيع معاه.":
    "If the device is lost or breaks, everything recorded since the last backup is lost with it.",
  "اعمل نسخة احتياطية من شاشة الإدارة واحفظها بره الجهاز.":
    "Make a backup from the management screen and keep it outside the device.",
  "آخر نسخة من {} يوم": "Last backup {} days ago",
  "لسه ما اتعملتش أي نسخة": "No backup was ever made",
  "بضاعة في مخزن محذوف": "Goods in a deleted warehouse",
  "الكمية دي متسجلة على مخزن مبقاش موجود، فمش بتظهر في أي مخزن.":
    "This quantity is recorded in a warehouse that no longer exists, so no warehouse shows it.",
  "اعمل جرد للصنف في المخزن اللي البضاعة موجودة فيه دلوقتي.":
    "Count the item in the warehouse where the goods are now.",
  "خزينة رصيدها بالسالب": "A cash box below zero",
  "خرج منها فلوس أكتر من اللي دخل، يعني فيه مبلغ دخل وما اتسجلش.":
    "More money went out than came in, so an amount that came in was not recorded.",
  "راجع حركات الخزينة وسجّل الرصيد الافتتاحي أو المبلغ الناقص.":
    "Check the entries of the cash box and record the opening balance or the missing amount.",
  "أصناف رصيدها بالسالب": "Items below zero",
  "اتباع منها أكتر من اللي اتسجل شراؤه، فالربح وقيمة المخزون مش مظبوطين.":
    "More was sold than was recorded as bought, so profit and stock value are not right.",
  "سجّل فاتورة الشراء الناقصة، أو اعمل جرد للصنف.":
    "Record the missing purchase invoice, or count the item.",
  "حركات فاضية في كشوف الحساب": "Empty entries in account statements",
  "حركات من غير مبلغ ولا كمية. مش بتغيّر الرصيد، بس بتطوّل الكشف.":
    "Entries without an amount or quantity. They change no balance, they only lengthen the statement.",
  "احذفها بالزرار اللي تحت. تقدر تتراجع بعدها.":
    "Remove them with the button below. You can undo it afterwards.",
  "حركات تاريخها مش مفهوم": "Entries with a date that cannot be read",
  "من غير تاريخ مقروء، الحركة مش بتتحسب صح في أعمار الديون والتقارير.":
    "Without a readable date an entry counts wrongly in debt ageing and reports.",
  "افتح الحساب وعدّل تاريخ الحركة، مثلا 5/3.":
    "Open the account and correct the date of the entry, for example 5/3.",
  "حسابات مكررة بنفس الاسم": "Accounts with the same name",
  "نفس الاسم بنفس العملة متسجل أكتر من مرة، فرصيده متقسم على أكتر من حساب.":
    "The same name in the same currency was entered more than once, so its balance is split over several accounts.",
  "اتأكد لو هو نفس الشخص، وخلّي التعامل كله على حساب واحد.":
    "Check whether it is the same person, and keep all dealings on one account.",
  "مستندات رقمها مكرر": "Documents with the same number",
  "مستندين من نفس النوع بنفس الرقم. ده بيحصل لما جهازين يسجلوا في نفس الوقت.":
    "Two documents of one kind carry the same number. This happens when two devices record at the same time.",
  "راجعهم، ولو الفاتورة اتسجلت مرتين احذف واحدة.":
    "Check them, and if an invoice was recorded twice, delete one.",
  "مواعيد وشيكات وصفقات حسابها اتمسح": "Payment dates, cheques and deals of deleted accounts",
  "لسه مفتوحة، بس العميل أو المورد بتاعها مبقاش موجود.":
    "They are still open, but their customer or supplier no longer exists.",
  "رجّع الحساب من سلة المحذوفات، أو اقفل الموعد أو الشيك.":
    "Bring the account back from the recycle bin, or close the due date or cheque.",
  "آخر فحص": "Last check",
  "{} ملاحظة": "{} findings",
  "فحص الصحة لقى {} ملاحظة": "The health check has {} findings",
  "من {} دقيقة": "{} minutes ago",
  "من {} ساعة": "{} hours ago",
  "من {} يوم": "{} days ago",
  "و{} كمان": "and {} more",
  "فحص: حذف {} حركة فاضية": "Check: {} empty entries removed",
};
