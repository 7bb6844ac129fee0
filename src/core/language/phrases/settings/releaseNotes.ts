import type { Phrases } from "../phrases.ts";

/** What each release brought. */
export const releaseNotePhrases: Phrases = {
  "لو فيه إصدار جديد بيظهرلك شريط صغير تحت، فوق الأزرار. ما بيحرّكش الشاشة تحت إيدك، وبيسألك لو كنت بتكتب حاجة":
    "When a new version is ready, a small bar shows at the bottom, above the buttons. It moves nothing under your thumb, and it asks first if you were typing",
  "البحث اللي فوق بيلاقي عميل أو صنف أو مخزن أو شاشة من أول حروف، من أي مكان في البرنامج":
    "The search at the top finds a customer, an item, a warehouse or a screen from its first letters, wherever you are",
  "مواعيد اليوم بقت في سطور ورا بعض، والمتأخر فوق بالأحمر. اللي خلص علّم عليه بلمسة":
    "Your day is one list in order of time, with what is late on top in red. Tick off what is done with one touch",
  "شاشة الملاحظات: اكتب اللي مش عايز تنساه، ولوّنه، وثبّته فوق":
    "Notes: write down what you must not forget, give it a colour and pin it to the top",
  "كشف المرتبات الشهري بيتحسب من الحضور والبدلات والخصومات، وبيتطبع بمكان لإمضاء كل موظف":
    "The monthly payroll is worked out from attendance, allowances and deductions, and prints with room for each signature",
  "لما تصرف المرتبات، المبلغ بيخرج من الخزينة اللي تختارها وبيتسجل في المصروفات في نفس اللحظة":
    "When you pay salaries, the money leaves the cash box you choose and is entered as an expense at the same moment",
  "سجّل حضور الموظفين بلمسة لكل واحد: حاضر أو غايب أو متأخر أو إجازة":
    "Record attendance with one touch a person: present, absent, late or on leave",
  "زر تصدير الشاشة بيطلّع اللي قدامك PDF أو إكسل أو نص، وما بيغطّيش على أي سطر":
    "The export button turns the screen in front of you into PDF, Excel or text, and covers no line of it",
  "ملصقات الباركود بتتطبع على ورقة كاملة، والكاشير بيقراها بنفس الماسح":
    "Barcode labels print as a whole sheet, and the scanner at your cashier reads them",
  "الإنجليزي بقى في كل الشاشات، وأسماء عملائك وأصنافك بتفضل زي ما كتبتها":
    "English is now on every screen. The names of your customers and items stay as you wrote them",
  "في المشروع بتشوف كل بند جنب ميزانيته، واللي عدّى الميزانية بس هو اللي بيحمرّ":
    "In a project each item stands beside its budget, and only what exceeds it turns red",
  "دراسة الجدوى بتقولك كل رقم جه منين، وبتتطبع في ورقة واحدة":
    "The feasibility study says where each figure comes from, and prints on one page",
  "وزّع رأس مال مشروع جديد على بنوده، واعرف المتوقع يكسب كام":
    "Divide the capital of a new project among its items, and see what it is expected to earn",
  "شاشة بحث عن بضاعة بتقولك مين من الموردين باعلك الصنف الناقص قبل كده وبكام":
    "Find goods tells which suppliers sold you the missing item before, and at what price",
  "دفتر النقل: العربيات والرحلات ومصاريف كل رحلة في مكان واحد":
    "The transport book keeps vehicles, trips and the costs of each trip in one place",
  "ميزان البسكول بيسجل وزنة الدخول ووزنة الخروج ويحسب الصافي لوحده":
    "The weighbridge records the weight in and the weight out and works out the net automatically",
  "دوّر على العربية المفتوحة على الميزان برقم لوحتها":
    "Find a lorry that is still open on the weighbridge by its plate",
  "الشيكات مترتبة حسب ميعاد الصرف: المتأخر والنهاردة والأسبوع ده واللي بعده":
    "Cheques are ordered by due date: late, today, this week and later",
  "لما الشيك يتصرف، المبلغ بيدخل البنك وبينزل من حساب العميل بضغطة واحدة":
    "When a cheque clears, one tap puts the money into the bank and takes it off the customer's account",
  "فاتورة التصدير بتتكتب بالإنجليزي لعميلك بره، ومربوطة بالشحنة بتاعتها":
    "The export invoice is written in English for your buyer abroad, and linked to its shipment",
  "الشاشات اللي محتاجها كل يوم قدامك، واللي بتفتحه مرة في الشهر مطوي في سطر":
    "What you need every day is in front of you; what you open once a month is folded into one line",
  "البرنامج بيتثبّت من المتصفح وبيفتح من غير نت":
    "The app installs from the browser and opens without the internet",
  "صفحة الإعدادات بقت قايمة: كل سطر بيقولك هو مظبوط على إيه، واضغط عليه تفتحه":
    "The settings are now a list: each line says how it is set, and a tap opens it",
  "مبيعات اليوم في الكاشير: كل بيعة وإجمالي اليوم، وتقدر تنسخ الملخص وتبعته":
    "Today's sales at the cashier: each sale and the day's total, ready to copy and send",
  "اكتب الزبون دفع كام، والكاشير يحسبلك الباقي":
    "Enter what the customer paid, and the cashier works out the change",
  "استورد دفعة ملفات مرة واحدة، وراجع كل حساب قبل ما يتسجل":
    "Import a whole batch of files at once, and check each account before it is saved",
  "لو استوردت ملف غلط، زر واحد بيرجّع كل اللي دخل منه":
    "If you imported the wrong file, one button takes back everything that came from it",
  "صوّر الفاتورة الورق، والبرنامج يقراها ويجهّزها، وإنت تراجع وتحفظ":
    "Take a photo of a paper invoice; the app reads it and fills in the form, and you check and save",
  "البرنامج بيقرا كشوف الحساب من PDF وإكسل وبيفهم مين عليه ومين له":
    "The app reads statements from PDF and Excel and understands who owes whom",
  "حزمة المحاسب القانوني: ميزان المراجعة والفواتير والضريبة في ملف واحد تبعته له":
    "The accountant's pack: trial balance, invoices and tax in one file to send them",
  "الضرايب بتتحسب تقديريًا من فواتيرك، وبتفكّرك بمواعيد الإقرارات":
    "Taxes are estimated from your invoices, and you are reminded when returns are due",
  "جاهزية الفاتورة الإلكترونية: بتقولك إيه الناقص في كل فاتورة قبل ما تبعتها":
    "E-invoice readiness tells what each invoice still lacks before you send it",
  "تقرير ربح الأصناف: كل صنف كسّبك كام، واتكلف كام":
    "The item profit report shows what each item earned you and what it cost",
  "تقرير الأرباح والخسائر لأي فترة تختارها": "Profit and loss for any period you choose",
  "تقرير أعمار الديون: مين متأخر عليك شهر، ومين شهرين، ومين أكتر":
    "Debt ageing: who is a month late, who two, and who more",
  "اطلب التقرير، واطبعه أو ابعته إكسل للمحاسب من نفس الشاشة":
    "Open a report, then print it or send it to your accountant as Excel from the same screen",
  "لما تنفّذ أمر تصنيع، الخامات بتتخصم من المخزن والمنتج بيتضاف بتكلفته الحقيقية":
    "A production order takes the raw materials out of stock and adds the product at its real cost",
  "لو أمر التصنيع اتسجل غلط، ارجع فيه: الخامات بترجع مكانها":
    "If a production order was wrong, take it back: the raw materials return to stock",
  "جرد المخزن: عدّ اللي على الرف، والبرنامج يقولك الفرق ويظبطه بموافقتك":
    "Stock-take: count what is on the shelf, and the app shows the difference and corrects it when you agree",
  "اقتراح الشراء بيحسب تطلب كام من كل صنف حسب بيعك ورصيدك":
    "Purchase suggestions work out how much of each item to order from your sales and stock",
  "شاشة الطلبات: كل طلب ماشي في خط واحد من الانتظار لحد التسليم":
    "Orders: each one moves along a line from waiting to delivered",
  "سجّل الصنف اللي الزبون طلبه ومالقاهوش، واعرف أكتر حاجة بتضيع منك":
    "Note what a customer asked for and you did not have, and see what you lose most often",
  "بضاعة الأمانة: عند مين، وكام اتباع منها، وكام لسه هترجع":
    "Goods on consignment: who has them, how many were sold and how many are still to come back",
  "قوائم الأسعار: اعمل سعر جملة وسعر قطاعي، والكاشير يبيع بالقايمة اللي تختارها":
    "Price lists: keep wholesale and retail prices, and let the cashier sell by the list you choose",
  "انقل بضاعة من مخزن لمخزن، صنف واحد أو دفعة كاملة":
    "Move goods from one warehouse to another, one item or a whole batch",
  "البضاعة اللي لسه في السكة بين مخزنين بتتحسب لوحدها، لا بتضيع ولا بتتعد مرتين":
    "Goods on their way between two warehouses are counted separately, neither lost nor counted twice",
  "الفروع: اربط كل مخزن وكل خزينة بفرعها وشوف كل فرع لوحده":
    "Branches: link each warehouse and cash box to its branch and look at each branch on its own",
  "حط حد أدنى للصنف، والبرنامج ينبهك قبل ما يخلص":
    "Set a minimum for an item, and the app warns you before it runs out",
  "كل المخازن في شاشة واحدة: كل مخزن فيه إيه وبكام":
    "All warehouses on one screen: what each one holds and what it is worth",
  "حركة الصنف كلها قدامك: دخل إمتى، وخرج لمين، وبكام":
    "The whole history of an item: when it came in, who it went to and at what price",
  "الصفقات: اشتريت بكام ومصاريفها كام وهتكسب كام قبل ما تبيع":
    "Deals: what you paid, what it cost and what you will earn before you sell",
  "الشحنات والحاويات: الحاوية فين دلوقتي، وتكلفة البضاعة لحد باب المخزن كام":
    "Shipments and containers: where the container is now, and what the goods cost up to your warehouse door",
  "التكليفات: اتفقت مع صنايعي على شغل؟ سجّل المتفق عليه واللي دفعته والباقي":
    "Assignments: agreed on a job with a craftsman? Record the price, what you paid and what is left",
  "مركز الفحص والصحة بيراجع دفاترك كل يوم ويقولك المشكلة وحلها بكلام بسيط":
    "The health check goes over your books every day and tells you each problem and its solution in plain words",
  "الحركات الفاضية في كشوف الحساب بتتشال بضغطة، وتقدر ترجّعها":
    "Empty entries in accounts are removed with one tap, and you can bring them back",
  "سلة المحذوفات: أي حاجة اتمسحت بترجع كاملة، بحركاتها وفلوسها":
    "The recycle bin brings back whatever was deleted, whole, with its entries and its money",
  "سجل الحذف بيقولك مين مسح إيه وليه وإمتى":
    "The deletion log tells who deleted what, why and when",
  "رقم سري للحذف: محدش يمسح حاجة من غير ما يكتبه":
    "A PIN for deletions: nobody deletes anything without it",
  "ضيف موظفينك وحدد كل واحد يفتح أنهي شاشات":
    "Add your staff and choose which screens each of them may open",
  "نسيت الباسورد؟ ارجع بكود الاسترجاع أو بحساب جوجل":
    "Forgot your password? Come back with the recovery code or your Google account",
  "سجل النشاط بيوريك مين عمل إيه النهاردة": "The activity log shows who did what today",
  "المزامنة بين الموبايل والكمبيوتر عن طريق جوجل درايف بتاعك إنت":
    "Sync your phone and computer through your own Google Drive",
  "لو جهازين سجلوا في نفس الوقت، الاتنين بيوصلوا ومفيش حركة بتضيع":
    "If two devices record at the same time, both entries arrive and nothing is lost",
  "النسخة الاحتياطية ملف واحد فيه كل دفاترك، وتقدر تقفله بكلمة سر":
    "A backup is one file with all your books, and you can lock it with a password",
  "نقط الاسترجاع: البرنامج بيحفظ صورة من دفاترك على الجهاز ترجعلها لو حصل غلط":
    "Restore points: the app keeps a copy of your books on the device, to go back to after a mistake",
  "قبل ما تسترجع نسخة بتشوف فيها كام عميل وكام فاتورة":
    "Before you restore a backup you see how many customers and invoices it holds",
  "ادمج دفاتر جهازين في دفتر واحد من ملف النسخة":
    "Join the books of two devices into one from a backup file",
  "أرشيف السنين القديمة: البرنامج بيفضل خفيف، والأرصدة زي ما هي":
    "Archive old years: the app stays light, and the balances stay as they are",
  "إدارة في شاشة واحدة: النسخ والمزامنة والفحص والمستخدمين، واللي محتاج نظرة بيبان":
    "Management on one screen: backups, sync, checks and users, and what needs a look stands out",
  "موضوعات جاهزة: غيّر الشكل واللون بضغطة واحدة":
    "Ready themes: change look and colour with one tap",
  "الوضع الداكن لشغل بالليل، وممكن يمشي مع الجهاز لوحده":
    "A dark mode for working at night; it can follow your device automatically",
  "كبّر الكلام أو صغّره من الإعدادات لحد ما يريّح عينك":
    "Make the text larger or smaller in the settings until it suits your eyes",
  "سبع خطوط عربي تختار منهم": "Seven Arabic fonts to choose from",
  "اختار الأقسام اللي تظهر في الشريط اللي تحت ورتّبها على مزاجك":
    "Choose which sections show in the bottom bar, and put them in your own order",
  "اقفل الأقسام اللي مش بتستعملها، وبياناتها بتفضل محفوظة":
    "Switch off sections you do not use; their data is kept",
  "أسعار الصرف: سجّل سعر اليوم، وكل الإجماليات تتحسب بيه":
    "Exchange rates: enter today's rate, and all totals use it",
  "أسعار الدهب والفضة والعملات الرقمية في شاشة واحدة، وبتتحدث لوحدها":
    "Prices of gold, silver and crypto on one screen, refreshed automatically",
  "ضيف أي عملة بتتعامل بيها باسمها ورمزها":
    "Add any currency you deal in, with its name and symbol",
  "الخزنة: كل خزينة وبنك ومحفظة برصيدها، والتحويل بينهم بخطوة واحدة":
    "Cash & banks: each cash box, bank and wallet with its balance, and transfers between them in one step",
  "جرد الخزينة: عدّ الفلوس اللي في الدرج، والبرنامج يقولك مظبوطة ولا فيه فرق":
    "Count the money in the drawer, and the app tells you whether it agrees with the books",
  "المصروفات بتتقسم على بنود، وتشوف كل بند أخد كام الشهر ده":
    "Expenses are sorted by category, and you see what each one took this month",
  "سندات القبض والصرف بتتسجل في الحساب وفي الخزينة مع بعض":
    "Receipt and payment vouchers are entered in the account and in the cash box together",
  "عرض السعر بيتحول لفاتورة بيع بضغطة لما العميل يوافق":
    "A quotation becomes a sales invoice at once when the customer agrees",
  "ابعت الفاتورة للعميل على واتساب بضغطة":
    "Send an invoice to the customer on WhatsApp with one tap",
  "مرتجع المبيعات بيرجّع البضاعة للمخزن وينزّل حساب العميل لوحده":
    "A sales return puts the goods back into stock and reduces the customer's account automatically",
  "لو مسحت فاتورة، المخزن والخزينة والحساب بيرجعوا زي ما كانوا":
    "When you delete an invoice, stock, cash and account go back to what they were",
  "دفتر المبيعات بيوريك كل فاتورة وحركتها في المخزن جنبها":
    "The sales book shows each invoice with its stock movement beside it",
  "الكاشير بيقرا الباركود بالكاميرا أو بالماسح، والصنف ينزل بسعره":
    "The cashier reads barcodes with the camera or a scanner, and the item comes with its price",
  "زبون هيجيب حاجة ويرجع؟ علّق السلة وكمّل مع اللي بعده":
    "A customer goes back for something? Hold the cart and serve the next one",
  "إيصال الكاشير بيتطبع على ورق 80 مللي أو A4": "The cashier's receipt prints on 80 mm paper or A4",
  "بيع بالآجل من الكاشير: اختار العميل والباقي ينزل على حسابه":
    "Sell on account at the cashier: choose the customer, and the rest goes on their account",
  "البيع بالتقسيط: البرنامج يعمل جدول الأقساط ويفكّرك بكل قسط":
    "Selling by instalments: the app draws up the plan and reminds you of each payment",
  "منبه المواعيد بيرن في اليوم والساعة اللي تحددها":
    "Reminders ring on the day and at the hour you choose",
  "رسالة التذكير للعميل مكتوبة وجاهزة، ابعتها على واتساب بضغطة":
    "The reminder to a customer is written and ready; send it on WhatsApp with one tap",
  "تنبيهات التحصيل بتقولك كلّم مين النهاردة": "Reminders tell you whom to call today",
  "كشف حساب العميل لأي فترة، بيتطبع أو يتبعت PDF":
    "A customer's statement for any period, printed or sent as PDF",
  "قوائم الأمان: علّم على العميل اللي تثق فيه واللي تتعامل معاه بحذر":
    "Trust lists: mark the customers you trust and those to be careful with",
  "وقّف التعامل مع عميل، والبرنامج ينبهك قبل ما تبيعله":
    "Block a customer, and the app warns you before you sell to them",
  "دليل التواصل: كل عملائك ومورديك وأي رقم تاني، والاتصال بلمسة":
    "Contacts: all customers, suppliers and any other number, and a call with one touch",
  "التحديث المستمر: شاشة بتقولك إصدارك كام، وفيه أحدث منه ولا لأ، وإيه اللي اتغير في كل إصدار، وقايمة تكتب فيها أفكارك للتحسين":
    "Updates: a screen that shows your version, whether there is a newer one and what each release changed, with a list for your own ideas",
  "حساب العميل بيفتح على آخر حركاته، وتسجيل الحركة الجديدة تحت إيدك":
    "A customer's account opens at its latest entries, with the new entry under your thumb",
  "لوحة المتابعة بتبدأ بالرقم الأهم: ليك كام وعليك كام":
    "The dashboard begins with the figure that matters most: what is yours after all you owe",
  "أكبر ديون العملاء وأكبر مستحقات الموردين قدامك في أول شاشة":
    "The largest debts of customers and the largest sums due to suppliers stand on the first screen",
  "اختار نشاطك، وتلاقي أقسام أصنافه جاهزة من أول يوم":
    "Choose your trade, and its item sections are ready from the first day",
  "اكتب أول حروف من اسم الصنف والبرنامج يكمّله":
    "Type the first letters of an item's name, and the app completes it",
  "الأرقام العربي والإنجليزي بيتكتبوا في أي خانة وبيتقروا صح":
    "Arabic and English digits can be typed in any field and are read correctly",
  "لو كتبت حرف مكان رقم، الخانة بتنبهك قبل ما تحفظ":
    "If you type a letter in place of a digit, the field tells you before you save",
  "بيانات شركتك بتظهر فوق كل كشف وفاتورة وتقرير":
    "Your company's details stand at the top of every statement, invoice and report",
  "كل اللي بتكتبه بيتحفظ على جهازك إنت، من غير ما يروح لأي حد":
    "Everything you enter is kept on your own device and goes to nobody",
  "ساعة في الرئيسية بخمس أشكال، ومعاها عداد بيقولك اشتغلت على البرنامج قد إيه":
    "A clock on the first screen in five styles, with a counter of how long you have worked in the app",
};
