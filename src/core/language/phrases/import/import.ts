import type { Phrases } from "../phrases.ts";

/** Files, statements and photographed invoices. */
export const importPhrases: Phrases = {
  "اختار الحساب أو اكتب اسمه": "Choose the account or enter its name",
  "اكتب بند أو إجمالي الورقة": "Enter a line or the paper's total",
  // Shared
  "تنبيه العملة": "Check the currency",
  "الورقة بعملة": "The paper is in",
  وحساب: "and the account of",
  بعملة: "in",
  ". المبالغ هتتسجل زي ما هي بدون تحويل.": ". Sums are posted as they are, unconverted.",
  "الملف ده عليه كلمة سر. احفظه من غيرها وجرّب تاني.":
    "This file has a password. Save it without one and try again.",
  "اتقرا {} من {} صف": "{} of {} rows read",
  "اتقرا {} من {} صفحة": "{} of {} pages read",
  "اتقرا {} من {} صورة": "{} of {} photos read",
  "اتساب {} صف:": "{} rows left out:",
  "{} صف تاريخه مش مفهوم": "{} rows with an unclear date",
  "ما اتضافش، لأن الحساب موجود قبل كده": "not added: the account exists already",
  "نوع الحساب": "Kind of account",
  مشكلة: "Problem",
  "تعذرت قراءة الملف.": "The file could not be read.",

  // One statement
  "استيراد كشف حساب (PDF أو إكسل أو صورة)": "Import a statement (PDF, Excel or photo)",
  "اختار مصدر الكشف. الذكاء الاصطناعي يقرأه ويفهم الأعمدة والأرقام، وبعدين يعرضه عليك الأول. بعد ما تراجع، تقدر تضيفه على حساب عميل موجود أو تعمل حساب جديد. مفيش حاجة بتتسجل غير لما تدوس زرار التأكيد.":
    "Choose where the statement comes from. The AI reads its columns and figures and shows them to you first. After your review, add it to an existing account or open a new one. Nothing is posted until you tap the confirm button.",
  "ملف إكسل أو PDF": "Excel or PDF file",
  "صورة كشف أو فاتورة": "Photo of a statement or invoice",
  "لصق من إكسل": "Paste from Excel",
  "اختار ملف إكسل (xlsx أو xls) أو csv أو PDF": "Choose an Excel (xlsx or xls), CSV or PDF file",
  "صوّر صفحة الكشف أو اختار صورتها (القراءة بالذكاء الاصطناعي)":
    "Photograph the page or choose its photo (read by AI)",
  "الصق صفوف الشيت هنا": "Paste the rows here",
  "الصق الصفوف المنسوخة من إكسل": "Paste the rows copied from Excel",
  "قراءة الصفوف": "Read the rows",
  "جاري القراءة...": "Reading…",
  "قراءة الصور محتاجة مفتاح القراءة الذكية. من الإعدادات ادخل المفتاح، أو استخدم ملف إكسل.":
    "Reading photos needs the AI key. Enter it in the settings, or use an Excel file.",
  "تم إضافة {} حركة على حساب {}.": "{} entries added to the account of {name}.",
  "تم إضافة {} حركة على حساب جديد: {}.": "{} entries added to a new account: {name}.",
  "المراجعة قبل التسجيل": "Review before posting",
  الورقة: "Sheet",
  "ما لقيتش حركات": "No entries found",
  "قايمة أصناف أو حركة خزينة؟ افتحها من «دفعة ملفات»":
    "A list of items or cash movements? Open it under “Several files”",
  "الأعمدة المتوقعة: التاريخ، البيان، وارد، صادر، السعر، مدين، دائن (والرصيد اختياري). اتأكد إن الشيت فيه صف عناوين بالأسماء دي.":
    "Expected columns: date, description, in, out, price, debit, credit (balance is optional). Make sure that the sheet has a heading row with these names.",
  "ملاحظة من القراءة": "Note from the reading",
  "إضافة على:": "Add to:",
  "عدد الحركات المقروءة": "Entries read",
  "إجمالي مدين / دائن": "Total debit / credit",
  "رصيد سابق": "Earlier balance",
  "الرصيد بعد الإضافة": "Balance afterwards",
  "رصيد الحساب الجديد": "Balance of the new account",
  "فيه {} صف رصيده مش مطابق": "{} rows with a balance that does not fit",
  "الصفوف الملوّنة بالأحمر رصيدها المقروء بيختلف عن الحساب التراكمي. راجعها قبل التأكيد: ممكن رقم اتقرأ غلط أو صف ناقص.":
    "The balance stated in the red rows differs from the running balance. Check them before you confirm: a figure may be misread, or a row missing.",
  "الأرصدة المقروءة مطابقة للحساب التراكمي.": "The stated balances fit the running balance.",
  "تخطي {} حركة متكررة (موجودة فعلا في حساب": "Skip {} entries already in the account (",
  "إضافة {} حركة على حساب": "Add {} entries to the account of",
  "إنشاء حساب جديد بـ {} حركة": "Open a new account with {} entries",
  "صلّح الرقم اللي مش واضح": "Correct the unclear number",
  "اكتب اسم العميل": "Enter the customer's name",
  "بعد التأكيد مفيش تراجع عن الكشف كله مرة واحدة. لو عايز تقدر تتراجع، دخّله من استيراد دفعة ملفات.":
    "Once confirmed, the statement cannot be undone as a whole. To be able to undo it, bring it in under “Import several files”.",
  سعر: "Price",
  "شيل الصف": "Remove the row",
  "متكرر: هيتخطى": "Already there: will be skipped",
  "الرصيد المقروء": "The stated balance of",
  "مش مطابق": "does not fit",
  "القراءة بالذكاء الاصطناعي مش متاحة (مفيش مفتاح)، اتقرأ الشيت بالطريقة العادية. راجع كل صف.":
    "AI reading is not available (no key), so the sheet was read the ordinary way. Check every row.",
  "الكشف طويل ({} صف)، فاتقرأ بالطريقة العادية. راجع كل صف.":
    "The statement is long ({} rows), so it was read the ordinary way. Check every row.",
  "الذكاء الاصطناعي قرا {} صف من {} بس، فاتقرأ الشيت بالطريقة العادية. راجع كل صف.":
    "The AI read only {} of {} rows, so the sheet was read in the usual way. Check every row.",
  "الذكاء الاصطناعي ما ردش ({}) فاتقرأ الشيت بالطريقة العادية. راجع كل صف.":
    "The AI did not answer ({name}), so the sheet was read the ordinary way. Check every row.",
  "اتقرا من PDF مصوّر ({} صفحة). راجع كل صف.":
    "Read from a scanned PDF ({} pages). Check every row.",
  "نوع الملف مش معروف. المدعوم إكسل (xlsx وxls) وcsv وPDF.":
    "Unknown kind of file. Excel (xlsx and xls), CSV and PDF can be read.",
  "الـPDF ده صورة مش نص، وقراءته محتاجة مفتاح القراءة الذكية (من الإعدادات). أو احفظ الكشف إكسل.":
    "This PDF is a picture, not text: reading it needs the AI key (in the settings). Or save the statement as Excel.",
  "تعذرت قراءة الملف. جرّب تحفظه من إكسل كـ xlsx جديد.":
    "The file could not be read. Try saving it from Excel as a new xlsx.",
  "الصورة دي ما اتفتحتش. جرّب صورة JPG أو PNG.": "This photo could not be opened. Try a JPG or PNG.",

  // Many files
  "اختيار الملفات": "Choose files",
  قراءة: "Read",
  "استيراد دفعة ملفات": "Import several files",
  "اختار ملفات (لحد {})": "Choose files (up to {})",
  "إكسل xlsx وxls، csv، أو صور كشوف. اضغط واختار كذا ملف مرة واحدة (علّم على أكتر من ملف في نافذة الاختيار).":
    "Excel xlsx and xls, CSV, or photos of statements. Tap and choose several files at once (mark more than one in the file window).",
  'اختار ملف أو ألف ملف مرة واحدة (حتى {}): إكسل أو csv أو PDF أو صور كشوف. البرنامج بيقرأ كل ملف ويجهز حساب منه، وبتراجعهم قبل الحفظ. مفيش حاجة بتتسجل غير لما تدوس "احفظ". بتقدر تتراجع عن الدفعة كلها بعد الحفظ.':
    "Choose one file or a thousand at once (up to {}): Excel, CSV, PDF or photos of statements. The app reads each file and prepares an account from it, and you look through them before saving. Nothing is posted until you tap “Save”. The whole batch can be undone afterwards.",
  "اسم الحساب بيتاخد من اسم الملف زي ما هو (وتقدر تعدله في المعاينة). الحسابات بتتوزع طبيعي على شاشة العملاء والموردين، والسجل تحت لما تحب تعرف إيه اللي اتستورد.":
    "The account is named after its file (you can change it in the preview). The accounts appear among customers and suppliers as usual, and the log below tells what was imported.",
  القراءة: "Reading",
  "عادية + ذكاء لو فشلت": "Ordinary, AI where that fails",
  "بالذكاء (محتاج مفتاح)": "With AI (needs a key)",
  "عادية على الجهاز فقط": "Ordinary, on this device only",
  "القراءة بالذكاء محتاجة مفتاح من الإعدادات. شغّلت القراءة السريعة.":
    "AI reading needs a key from the settings. The quick reading is on.",
  "القراءة العادية بتتم على الجهاز. الذكاء (Gemini بمفتاحك) بيتستخدم بس للشيت اللي القراءة العادية ما فهمتوش، ومحتواه بيتبعت لجوجل.":
    "The ordinary reading happens on the device. The AI (Gemini with your key) is used only for sheets that it did not understand, and their content is sent to Google.",
  "نوع الملفات": "Kind of files",
  "كشف حساب عميل/مورد": "Customer or supplier statement",
  "خزينة (إيراد ومصروف)": "Cash box (income and expense)",
  "مخزن (أصناف وكميات)": "Stock (items and quantities)",
  "اخترت {} ملف. الحد {} في المرة، اتاخدت أول {} والباقي ارفعه في دفعة تانية.":
    "You chose {} files. The limit is {} at a time: the first {} were taken, bring the rest in another batch.",
  "بيقرأ الملفات": "Reading files",
  السرعة: "Speed",
  "ملف/ث": "files/s",
  ث: "s",
  "صف اتقرا": "Rows read",
  وقّف: "Stop",
  "خلص قراءة {} ملف: {} جاهز، {} محتاج مراجعة.": "{} files read: {} ready, {} to check.",
  "الملفات دلوقتي": "Files now",
  فشل: "Failed",
  بيقرأ: "Reading",
  "{} ك.ب": "{} KB",
  "+ {} ملف تاني ({} خلصوا)": "+ {} more files ({} done)",
  "مفيش ملف اتقرا": "No file was read",
  "(الملف:": "(file:",
  "ملفات محتاجة مراجعة ({})": "Files to check ({})",
  "وغيرهم {}.": "and {} more.",
  "طريقة التجميع": "Grouping",
  "تعمل إيه بالملفات؟": "What to do with the files?",
  "حساب لكل ملف": "One account a file",
  "دمج الملفات اللي ليها نفس العميل": "Join files of the same customer",
  "كل الملفات في حساب واحد": "All files in one account",
  "غيّر الطريقة وجهّز المعاينة من جديد": "Prepare the preview again",
  "المعاينة: {} حساب": "Preview: {} accounts",
  "مفيش حركات جاهزة للاستيراد.": "No entries to import.",
  "اعرض 30 كمان": "Show 30 more",
  "متعلّم على {} من {}": "{} of {} ticked",
  "احفظ {} صف على {} حساب": "Save {} rows to {} accounts",
  "ما اتحفظش حاجة: المساحة على الجهاز مش كفاية. اعمل نسخة احتياطية وقلل عدد الملفات.":
    "Nothing was saved: there is not enough room on the device. Make a backup and choose fewer files.",
  "من غير اسم": "No name",
  "حساب موجود": "Existing account",
  "حساب جديد": "New account",
  "خزينة ·": "Cash box ·",
  مخزن: "Stock",
  "اسم الخزينة": "Name of the cash box",
  "خزينة جديدة": "New cash box",
  "إخفاء الصفوف": "Hide rows",
  "عرض الصفوف": "Show rows",
  "غيّر الحساب": "Change account",
  "غيّر المخزن": "Change warehouse",
  منصرف: "out",
  "الأصناف الموجودة بنفس الاسم بيتضاف لها رصيد، والجديدة بتتعمل":
    "Stock is added to items of the same name, new ones are created",
  "من {} ملف": "From {} files",
  "{} مكررة بين الملفات اتشالت": "{} repeated between the files: left out",
  "{} موجودة قبل كده اتشالت": "{} already there: left out",
  "الاسم قريب من اسم الحساب ده بس. اتأكد إنه هو.":
    "The name is only close to that of this account. Make sure that it is the right one.",
  "الاسم قريب من اسم الحساب ده بس. لو مش هو، دوس «غيّر الحساب».":
    "The name is only close to that of this account. If it is another one, tap “Change account”.",
  "{} صف رصيده مش مطابق للي في الملف. راجعه.":
    "{} rows with a balance other than in the file. Check.",
  "حذف الصف": "Remove the row",
  "وغيرهم {} صف.": "and {} more rows.",
  "الملف ده اتستورد قبل كده": "This file was imported before",
  "لو ده جرد، سجله من «جرد واقتراح شراء». هنا الكميات هتتجمع على رصيد:":
    "If this is a stock-take, enter it under “Count and purchasing”. Here the quantities are added to the stock of:",
  "نفس الحركات موجودة في": "The same entries are in",
  "لو ده نفس الحساب علّم عليه، والجديد بس هيتضاف.":
    "If this is the same account, tick it, and only what is new is added.",
  "الصفوف من غير تاريخ، وزيها في الخزينة. لو اتسجلت قبل كده، سيب الجديد بس في الملف.":
    "The rows have no dates, and the cash box has the same ones. If they were recorded before, leave only the new ones in the file.",
  "اتساب، لأن زيه موجود في سنة تانية. لو جديد اكتب السنة في الملف:":
    "Left out, since another year holds the same. If it is new, write its year in the file:",
  "لو حساب لوحده علّم عليه، ولو تكملة دوس «غيّر الحساب» واختار:":
    "If this is an account of its own, tick it. If it continues another, tap “Change account” and choose:",
  "لو حساب لوحده علّم عليه، ولو تكملة استورده تاني بعد ما تحفظ:":
    "If this is an account of its own, tick it. If it continues another, import it again once you have saved:",
  "الورق بيكمل بعضه، فاتجمع في حساب واحد":
    "Its sheets follow on from each other, so they are one account",
  "الورقة دي شكلها ملخص لباقي الورق. لو كده، ما تحفظهاش.":
    "This sheet looks like a summary of the others. If so, do not save it.",
  "فيه أكتر من جدول في الشيت:": "The sheet holds more than one table:",
  "دي كميات بضاعة. لو فلوس، استوردها من كشف الخزينة.":
    "These are goods. If they are money, import them from Cash statement.",
  "اللي مش متعلّم عليه مش هيتحفظ. راجع أرقامه، ولو صح علّم عليه.":
    "What is not ticked is not saved. Check its figures, and tick it if they are right.",
  "ده مش جرد مخزن:": "This is no stock list:",
  "النقطة اتقرت كسر. لو ألوف، شيلها من الملف:":
    "The point was read as a decimal. If it separates thousands, take it out of the file:",
  "المبالغ بعملة أو وحدة تانية:": "The amounts are in another currency or unit:",
  "الرصيد بيزيد بالدائن: تمام لو مورد، ومعكوس لو كشف بنك":
    "The balance grows with credits: right for a supplier, the wrong way round for a bank statement",
  "ده شكله كشف خزنة أو بنك أو مصروف، مش عميل ولا مورد. لو كده، ما تحفظهوش.":
    "This looks like the account of cash, a bank or an expense, not of a customer or supplier. If so, do not save it.",
  "الكشف ده عنك، كتبه الطرف التاني: لو حفظته هيتسجل بالعكس":
    "This statement is about you, from the other side: saved, it counts the wrong way round",
  "فيه معادلات من غير نتيجة. افتح الملف في إكسل واحفظه، وجرّب تاني.":
    "Some formulas have no result. Open the file in Excel, save it, and try again.",
  "أعمدة الـPDF متقسمة على كذا صفحة. احفظ الكشف إكسل وجرّب تاني.":
    "The columns of the PDF are split over several pages. Save the statement as an Excel file and try again.",
  "فيه مبلغ ما اتقراش في صف:": "An amount was not read in the row:",
  "فيه عمود أرقام ما اتقراش:": "A column of figures was not read:",
  "فيه أكتر من اسم في عمود:": "There is more than one name in the column:",
  "الإجمالي ده مش مجموع اللي فوقه:": "This total is not the sum of the rows above it:",
  "مش واضح ده حركة ولا إجمالي:": "Not clear whether this is an entry or a total:",
  "الرصيد مش ماشي مع الحركات في صف:": "The balance does not follow from the entries in the row:",
  "الرصيد ده ما اتحسبش:": "This balance was not counted:",
  "الحساب ده عمره ما كان رصيده زي الرصيد السابق في الملف":
    "This account never had the earlier balance of the file",
  "في الحساب حركة شبه اللي في الملف. لو هي نفسها، امسح واحدة منهم الأول:":
    "The account has an entry much like one in the file. If it is the same, delete one of the two first:",
  "في الملف حركات من قبل الرصيد ده، وممكن تكون محسوبة فيه:":
    "The file has entries from before this balance, which may hold them already:",
  "رصيد سابق {} ما اتضافش، لأن الملفات اللي قبله معاه":
    "Earlier balance of {} not added: the files before it are here too",
  "حساب مستورد": "Imported account",
  "أصناف مستوردة": "Imported items",
  "تم الحفظ": "Saved",
  "اتحفظ {} صف على {} حساب": "{} rows saved to {} accounts",
  "{} عميل/مورد": "{} customer and supplier accounts",
  "افتح العملاء": "Open customers",
  "افتح الخزينة": "Open the cash box",
  "افتح المخزون": "Open the stock",
  تمام: "OK",
  "اتأكدت: كل حسابات العملاء/الموردين ظاهرة في القوائم.":
    "Checked: all customer and supplier accounts are in the lists.",
  "تحذير: {} حساب مش ظاهر في القائمة لسه. قفل البرنامج وافتحه وبلغني لو لسه مش ظاهر.":
    "Warning: {} accounts not in the list yet. Close the app and open it again, and tell us if they are still missing.",
  "تراجع عن دفعة": "Undo a batch",
  "{} حركة على {} حساب": "{} entries in {} accounts",
  "(منهم {} حساب جديد)": "({} of them new)",
  "تراجع عن الدفعة دي": "Undo this batch",
  "سجل الاستيراد ({} دفعة)": "Import log ({} batches)",
  "لسه ما استوردتش حاجة. كل دفعة هتظهر هنا بعدد ملفاتها والحسابات اللي اتعملت منها. الحسابات نفسها بتلاقيها في شاشة العملاء والموردين زي أي حساب.":
    "Nothing imported yet. Each batch will appear here with its files and the accounts made from them. The accounts themselves are among customers and suppliers like any other.",
  "{} ملف، {} حساب ({} جديد)، {} حركة": "{} files, {} accounts ({} new), {} entries",
  "- اتراجع": "- undone",
  التفاصيل: "Details",
  "مفيش تفاصيل محفوظة للدفعة دي.": "No details are kept of this batch.",
  "مخزن:": "Stock:",
  "(جديد)": "(new)",
  "اتراجع عن الدفعة.": "The batch is undone.",
  "اتراجع عن الملف ده.": "The file is undone.",
  "الدفعة دي اتراجع عنها أو اتشالت من السجل.": "This batch was undone or is no longer in the log.",

  // Why a file gave nothing, and how its columns were understood
  "الأعمدة:": "Columns:",
  "اتقرا {} صف من {}": "{} rows read of {}",
  "اتقرا {} صف من {} (باقي الصفوف مفيهاش مدين/دائن)":
    "{} rows read of {} (the others have no debit or credit)",
  "الملف فيه أسماء وأرصدة بس. لو دي حسابات عملاء مش أصناف، ما تحفظهاش.":
    "The file holds only names and balances. If they are customers, not items, don't save them.",
  "⚠ ما لقيتش عناوين أعمدة، اتخمّنت الترتيب.":
    "⚠ No column headings found: their order was guessed.",
  "الشيت ده مش شكل كشف حساب (مفيش أعمدة مدين ودائن أو كمية).":
    "This sheet does not look like a statement (no columns for debit, credit or quantity).",
  "ما لقيتش أعمدة الإيراد والمصروف في الشيت.":
    "No columns for income and expense in the sheet: their headings must be in Arabic.",
  "ما لقيتش أعمدة اسم الصنف والكمية في الشيت.":
    "No columns for item name and quantity in the sheet: their headings must be in Arabic.",
  "الصور محتاجة مفتاح القراءة الذكية (من الإعدادات).": "Photos need the AI key (in the settings).",
  "ما لقيتش حركات في الصورة.": "No entries found in the photo.",
  "القراءة اتوقفت قبل ما الملف يخلص.": "The reading was stopped before the file was done.",
  "نوع الملف ده مش معروف (مش إكسل ولا csv ولا صورة).":
    "Unknown kind of file (not Excel, CSV or a photo).",
  "الملف فاضي (النوع: {}، الحجم: {} بايت، الأوراق: {}).":
    "The file is empty (kind: {}, size: {} bytes, sheets: {}).",
  "القراءة وقفت أكتر من 90 ثانية.": "The reading took more than 90 seconds.",
  ". جرّب تحفظ الملف تاني من إكسل أو ابعته لنا.":
    ". Try saving the file from Excel again, or send it to us.",
  "الخطوة اللي وقفت: قراءة بايتات الملف": "Stopped at: reading the file",
  "الخطوة اللي وقفت: تحليل الصفوف": "Stopped at: reading the rows",
  "الخطوة اللي وقفت: فك الملف ({})": "Stopped at: opening the file ({})",
  "النوع المكتشف: {}": "Kind found: {}",
  "الحجم: {} بايت": "Size: {} bytes",
  "أول بايتات: {}": "First bytes: {}",
  "الخطأ: {}": "Error: {}",
  "xls قديم (BIFF)": "old xls (BIFF)",
  "PDF صورة": "scanned PDF",
  "صورة jpg": "JPG photo",
  "صورة png": "PNG photo",
  "نص/HTML/XML/csv": "text/HTML/XML/CSV",

  // The log of files
  "لسه ما استوردتش ملفات. بعد أول استيراد هتلاقي هنا صف لكل ملف: اسمه، وقته، نوعه، الصفوف اللي اتقرت واللي اتحفظت، والحساب اللي راح له.":
    "No files imported yet. After the first import each file has a line here: its name, time and kind, the rows read and saved, and the account they went to.",
  "اتحفظ {} ({} صف)": "{name} saved ({} rows)",
  "مكرر {}": "{} repeated",
  "فشل {}": "{} failed",
  "اتراجع {}": "{} undone",
  "استيراد ملفات جديدة": "Import new files",
  "بحث وتصفية": "Search and filter",
  "ابحث باسم الملف أو الحساب": "Search by file or account",
  اتحفظ: "Saved",
  مكرر: "Repeated",
  اتراجع: "Undone",
  "كل الأوقات": "Any time",
  "آخر 24 ساعة": "Last 24 hours",
  "كل الحسابات": "All accounts",
  "مفيش ملفات بالتصفية دي.": "No files fit this filter.",
  "نوع غير معروف": "Unknown kind",
  "اتقرا {} صف": "{} rows read",
  "اتحفظ {}": "{} saved",
  "· مخزن": "· stock",
  "· خزينة": "· cash box",
  "تراجع عن الملف ده": "Undo this file",
  "كل الصفوف كانت موجودة في الحساب قبل كده": "All rows were in the account already",
  "الحساب كان مقفول وقت الحفظ": "The account was not ticked",
  "اتدمج مع ملفات تانية في حساب واحد": "Joined with other files in one account",

  // Photographed papers
  "تصوير فاتورة أو سند صرف": "Photograph an invoice or goods voucher",
  "صوّر الورقة (مطبوعة أو بخط اليد) أو اختار صورتها. البرنامج يقرأ البنود ويملأها، وانت بتراجع كل حاجة قبل التسجيل على حساب العميل أو المورد.":
    "Photograph the paper (printed or handwritten) or choose its photo. The app reads the lines and fills them in, and you check everything before it is posted to the customer or supplier.",
  "طريقة القراءة": "How to read",
  "ذكاء اصطناعي (يدعم خط اليد، بإنترنت)": "AI (reads handwriting, needs internet)",
  "على الجهاز (مطبوع فقط، بدون إنترنت)": "On this device (printed only, no internet)",
  "نوع الورقة": "Kind of paper",
  "سند صرف بضاعة": "Goods-issue voucher",
  "محتاج مفتاح مرة واحدة": "Needs a key once",
  'اضغط "إعداد القراءة الذكية" تحت واتبع الخطوات.':
    "Tap “Set up AI reading” below and follow the steps.",
  "بتتبعت لجوجل وبتتقرأ، استنى ثواني": "Sent to Google and being read, wait a few seconds",
  "جاري القراءة… {}% على الجهاز": "Reading… {}% on this device",
  "تصوير بالكاميرا": "Take a photo",
  "صفحة واحدة": "One page",
  "اختيار من المعرض": "Choose photos",
  "تقدر تختار كذا صفحة مرة واحدة": "Several pages at once",
  "إعداد القراءة الذكية (متفعّل ✓)": "Set up AI reading (on ✓)",
  "إعداد القراءة الذكية (مرة واحدة)": "Set up AI reading (once)",
  "اضغط الزرار تحت لفتح صفحة المفتاح، وادخل بحساب جوجل بتاعك.":
    "Tap the button below to open the key page, and sign in with your Google account.",
  "دوس Create API key وانسخ المفتاح.": "Tap Create API key and copy the key.",
  "ارجع هنا والصقه في الخانة واضغط حفظ.": "Come back here, paste it into the field and tap Save.",
  "فتح صفحة المفتاح": "Open the key page",
  "المفتاح بيتحفظ على الجهاز ده بس ومش بيدخل في النسخ الاحتياطية ولا المزامنة، وما تبعتوش لأي حد.":
    "The key stays on this device only. It is in no backup and is not synchronised; send it to nobody.",
  "الصورة بتتبعت لجوجل عشان تتقرأ. على الخطة المجانية جوجل ممكن تستخدم المحتوى لتحسين خدماتها. لو الفواتير حساسة، فعّل الفوترة (Billing) على المشروع في جوجل.":
    "The photo is sent to Google to be read. On the free plan Google may use the content to improve its services. If your invoices are confidential, turn on billing for the project at Google.",
  "مفتاح جوجل (API key)": "Google key (API key)",
  "اسم الموديل (سيبه كده في الغالب)": "Model name (usually leave it as it is)",
  "تم حفظ إعداد القراءة الذكية": "AI reading is set up",
  "تعذرت قراءة الصورة. جرّب صورة أوضح أو أدخل الحركة يدويا.":
    "The photo could not be read. Try a clearer one, or enter it by hand.",
  "آخر التسجيلات التلقائية": "Latest automatic postings",
  "فاتورة {} -": "Invoice {} -",
  "اتسجلت تلقائي ✓": "Posted automatically ✓",
  "اتسجلت فاتورة رقم {}": "Invoice no. {} posted",
  "اتسجلت فاتورة": "Invoice posted",
  كاش: "cash",
  آجل: "on credit",
  "على حساب": "to the account of",
  ": دخلت الخزينة واتخصمت من المخزن": ": the money is in the cash box, the goods left the stock",
  "محتاج تأكيدك قبل التسجيل": "Needs your confirmation before posting",
  "راجع البيانات قبل التسجيل": "Check the details before posting",
  "اختار الحساب (أو أنشئ جديد تحت)": "Choose the account (or open a new one below)",
  "حساب جديد: لم يتم التعرف": "New account: not recognised",
  "لم يتم التعرف": "not recognised",
  "حساب جديد: {}": "New account: {name}",
  "اسم الحساب الجديد": "Name of the new account",
  نوعه: "Kind",
  "رقم الورقة": "Paper no.",
  "في حركة بنفس رقم الورقة ({}) على الحساب ده. اتأكد إنها مش مسجلة قبل كده.":
    "This account has an entry with the same paper number ({}). Make sure that it is not posted already.",
  "مفيش تاريخ اتقرا: اكتبه.": "No date was read: enter it.",
  "مفيش رقم ورقة اتقرا (اختياري).": "No paper number was read (optional).",
  البنود: "Lines",
  "بنود اتقرت: {}": "Read: {name}",
  "مطابقة للمخزن: {}": "In stock: {name}",
  "اقتراح اسم: {}": "Suggested: {name}",
  "صنف جديد: {}": "New: {name}",
  "الصنف {}": "Item {}",
  "الكمية {}": "Quantity {}",
  "السعر {}": "Price {}",
  "الإجمالي {}": "Total {}",
  "إضافة بند": "Add a line",
  "إجمالي الورقة (للمراجعة)": "Total on the paper (to check)",
  "الإجماليات مش متطابقة": "The totals do not agree",
  "مجموع البنود {} وإجمالي الورقة {}. راجع قبل التسجيل.":
    "The lines come to {}, the paper says {}. Check before posting.",
  "النص المقروء من الصورة": "Text read from the photo",
  "لم يتم قراءة نص": "No text was read",
  "كبّر الصورة": "Enlarge",
  "صغّر الصورة": "Make smaller",
  "هيتسجل دائن (له) وبضاعة واردة": "Posted as credit, goods in",
  "هيتسجل مدين (عليه) وبضاعة صادرة": "Posted as debit, goods out",
  "، والمخزون مايتغيرش": "; the stock doesn't change",
  "تسجيل في الحساب": "Post to the account",
  "تم تسجيل {} حركة في حساب {}": "{} entries posted to the account of {name}",
  "الكمية × السعر مش بيساوي الإجمالي. راجع الأرقام.":
    "Quantity × price is not the total. Check the figures.",
  "احسب الإجمالي": "Work out the total",
  "مطابق لصنف في المخزن": "Matches a stock item",
  "صنف جديد: مش موجود في المخزن بالاسم ده": "New item: not in stock by this name",
  "هل تقصد:": "Do you mean",
  "استخدم الاسم ده": "Use this name",
  "صفحة {} اتقرت.": "Page {} was read.",
  "صفحة {} ما اتقرتش.": "Page {} was not read.",
  "قراءة بدون إنترنت: مناسبة للمطبوع فقط، وراجع كل رقم.":
    "Read without internet: for printed papers only, check every figure.",
  "تم التراجع عن التسجيل": "The posting was undone",

  // Why a photographed invoice is not posted at once
  "نوع الورقة مش واضح كفاتورة": "The paper is not clearly an invoice",
  "القراءة سابت ملاحظة: {}": "The reading left a note: {name}",
  "العملة مش واضحة في الورقة": "The currency is not clear on the paper",
  "مفيش بنود مقروءة": "No lines were read",
  "البند {} ناقص (اسم أو كمية أو سعر)": "Line {} is incomplete (name, quantity or price)",
  "البند {}: الكمية × السعر مش بيساوي الإجمالي": "Line {}: quantity × price is not the total",
  "مجموع البنود {} وإجمالي الورقة {} مش متطابقين": "The lines come to {}, the paper says {}",
  '"{}" مورد مش عميل': "“{name}” is a supplier, not a customer",
  "عملة الورقة {} وحساب {} بعملة {}": "The paper is in {name}, the account of {name} in {name}",
  "التاريخ مش واضح في الورقة: {}": "The date on the paper is unclear: {name}",
  "اسم العميل مش مكتوب في الورقة": "The customer's name is not on the paper",
  'العميل "{}" مش موجود في حساباتك': "The customer “{name}” is not among your accounts",
  'الاسم "{}" ينطبق على أكتر من حساب': "The name “{name}” fits more than one account",
  'الصنف "{}" مش موجود في المخزن': "The item “{name}” is not in stock",
  'الصنف "{}" ينطبق على أكتر من صنف في المخزن': "The item “{name}” fits more than one stock item",
  'الكمية المطلوبة من "{}" أكبر من الرصيد ({})':
    "More of “{name}” is wanted than there is ({name})",
  "في أكتر من خزينة بعملة {}: اختار الخزينة": "More than one cash box in {name}: choose one",
  "مفيش خزينة بعملة {}": "No cash box in {}",
  "الفاتورة دي اتسجلت قبل كده (رقم {})": "This invoice was posted before (no. {})",
  "الفاتورة دي اتسجلت قبل كده": "This invoice was posted before",

  // Lines of the activity log and of accounts
  "استيراد حساب جديد {}: {} حركة": "New account imported, {name}: {} entries",
  "استيراد دفعة: {} صف على {} حساب": "Batch import: {} rows in {} accounts",
  "فاتورة مصورة رقم {}": "Photographed invoice no. {}",
  "القراءة وقفت أكتر من 90 ثانية. [الخطوة: {} | النوع: {} | الحجم: {}]. جرّب تحفظ الملف تاني من إكسل أو ابعته لنا.":
    "Reading stopped for over 90 seconds. [Step: {name} | kind: {} | size: {}]. Save the file again from Excel, or send it to us.",
  "قراءة بايتات الملف": "reading the file",
  "انتهت مهلة قراءة الملف (20 ثانية) والتلفون ما سلّمش البايتات":
    "The phone did not hand over the file within 20 seconds",
  "{} بايت": "{} bytes",
  "فك الملف ({})": "opening the file ({})",
  "PDF مصوّر: تحويل الصفحات لصور": "Scanned PDF: turning its pages into pictures",
  "تحليل الصفوف": "reading the rows",
  "تحليل الصفوف ({})": "reading the rows ({})",
  "ورقة {} من {}، {} صف": "sheet {} of {}, {} rows",
  "انتهت مهلة تحليل الورقة (40 ثانية)": "Reading the sheet took longer than 40 seconds",
  بداية: "start",
  بايت: "bytes",
  "الحجم: {}": "Size: {}",
  "الخطوة اللي وقفت: {}": "Stopped at: {}",
  "الأعمدة: {}": "Columns: {name}",
  "(باقي الصفوف مفيهاش مدين/دائن)": "(the other rows hold no debit or credit)",
  "{} | {} | mime: {} | حجم: {}": "{} | {} | mime: {} | size: {}",
  "اتساب {} صف: {}": "{} rows left out: {name}",
  "{} من {} ملف": "{} of {} files",
  "{} ملف": "{} files",
  "{} خزينة": "{} cash boxes",
};
