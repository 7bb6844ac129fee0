import type { Phrases } from "../phrases.ts";

/** Backup, restore, archive and sync. */
export const backupPhrases: Phrases = {
  ملف: "File",
  "نص ملصوق": "Pasted text",
  "نقطة استرجاع": "Restore point",
  "نسخة احتياطية تلقائية": "Automatic backup",
  "نسخة مشفّرة (ملف)": "Encrypted backup (file)",
  "نسخة يدوية (ملف)": "Manual backup (file)",
  "تم عمل النسخة وحفظ الملف": "Backup made and file saved",
  مشفّر: "encrypted",
  "وحفظ نسخة داخل البرنامج": "and a copy kept inside the app",
  "تم عمل نسخة احتياطية": "Backup made",
  "اتلغى الحفظ": "Saving was cancelled",
  "اتلغى الفتح": "Opening was cancelled",
  "دمج ملف": "Merged a file",
  "الملف ده فاضي. ما اتغيّرتش أي بيانات": "This file is empty. Nothing was changed",
  "لو استبدلت بياناتك بالملف ده، أو لسه ما عندكش بيانات، البرنامج هيطلب كلمة سر المستخدمين اللي فيه":
    "If you replace your data with this file, or have no data yet, the app will ask for the passwords of its users",
  "تعذر فتح الملف": "The file could not be opened",
  "الملف مش مقروء. ما اتغيّرتش أي بيانات": "The file cannot be read. No data was changed",
  "كلمة السر غلط أو الملف تالف": "Wrong password or damaged file",
  "الملف تالف أو ناقص، ما اتغيّرتش أي بيانات":
    "The file is damaged or incomplete; no data was changed",
  "فحص السلامة فشل: الملف اتعدّل أو اتلف. ما اتغيّرتش أي بيانات":
    "The integrity check failed: the file was changed or damaged. No data was changed",
  "ده مش ملف نسخة احتياطية صحيح. ما اتغيّرتش أي بيانات":
    "This is not a valid backup file. No data was changed",
  "كلمة السر لازم تكون 6 حروف أو أكتر": "The password needs at least 6 characters",
  "التشفير مش متاح على المتصفح ده": "Encryption is not available in this browser",
  "تعذر عمل النسخة": "The backup could not be made",
  يدوية: "Manual",
  "نقطة استرجاع يدوية": "Manual restore point",
  "نسخة تلقائية يومية": "Automatic daily backup",
  تلقائية: "Automatic",
  "تلقائي قبل الاسترجاع (للتراجع)": "Automatic before a restore (to undo it)",
  "قبل استرجاع": "before restoring",
  "تم حفظ نقطة استرجاع داخل البرنامج": "Restore point saved inside the app",
  "النسخة دي فشل فيها فحص السلامة، ما اتغيّرتش أي بيانات":
    "This copy failed the integrity check; no data was changed",
  سليمة: "OK",
  تالفة: "Damaged",
  "رصيد مرحّل": "Balance brought forward",
  "حركة في الأرشيف": "entries in the archive",
  "بتنقل أقدم سنة بس من الحركات القديمة من الشاشات لأرشيف مستقل في جهازك، وبتسيب في كل حساب سطر واحد اسمه":
    "Moves only the oldest year of entries from the screens to a separate archive on this device, and leaves one line in each account named",
  "بنفس الرصيد بالظبط. يدوي فقط: مفيش حاجة بتتأرشف لوحدها، ومش بتظهر غير لما يبقى عندك بيانات ٥ سنين (السنة الحالية جواهم): وقتها بتتأرشف أقدم سنة بس وبتفضل حوالي ٤ سنين ظاهرة، وبعد سنة بتتأرشف اللي بعدها. الأرشيف القديم (كل ٥ سنين) بيفضل زي ما هو. قبل الأرشفة لازم يتحفظ ملف نسخة احتياطية كاملة، ولو اتلغى الحفظ الأرشفة بتتلغي. تقدر تتفرج على الحركات المؤرشفة وترجّع أي فترة":
    "with exactly the same balance. By hand only: nothing is archived automatically, and this appears only once you have 5 years of data (this year included). Then the oldest year is archived and about 4 years stay in sight; a year later the next one follows. Older archives (every 5 years) stay as they are. Before archiving, a full backup file must be saved; if saving is cancelled, so is archiving. You can look at archived entries and bring back any period",
  "الأرشفة متاحة في تطبيق الموبايل والويندوز بس، مش في النسخة اللي على المتصفح":
    "Archiving works only in the phone and Windows apps, not in the browser version",
  "المزامنة شغالة: الأرشفة مش متاحة معاها لأن الأرشيف بيتحفظ على الجهاز ده بس. اقفل المزامنة الأول":
    "Sync is on: archiving does not work with it, because the archive is kept on this device only. Turn off sync first",
  "لسه مفيش ٥ سنين بيانات، فمفيش سنة تستاهل الأرشفة دلوقتي":
    "There are not yet 5 years of data, so no year needs archiving now",
  "الحركات اللي هتتنقل": "Entries to be moved",
  الحسابات: "Accounts",
  "مدين / دائن (مجموع)": "Debit / credit (total)",
  "فاهم إن البرنامج هيحفظ ملف نسخة احتياطية الأول وبعدين ينقل حركات":
    "I understand that the app first saves a backup file and then moves the entries of",
  للأرشيف: "to the archive",
  أرشف: "Archive",
  "جاري النسخ والأرشفة": "Backing up and archiving",
  "الملف اتحفظ على الموبايل؟": "Was the file saved on the phone?",
  "البرنامج مش قادر يتأكد إن ملف النسخة الاحتياطية اتحفظ فعلا. لو الحفظ اتلغى أو ما ظهرش الملف، اضغط":
    "The app cannot be sure that the backup file was really saved. If saving was cancelled or no file appeared, tap",
  "وهتتلغي الأرشفة": "and archiving is cancelled",
  "أيوه، الملف اتحفظ، كمّل الأرشفة": "Yes, the file is saved, go on archiving",
  "لأ، الغي الأرشفة": "No, cancel archiving",
  "اتلغت الأرشفة وما اتغيّرتش أي بيانات": "Archiving was cancelled and no data was changed",
  "فيه {} حركة تاريخها بدون سنة ومن غير وقت تسجيل، دي بتفضل ظاهرة ومش بتتأرشف.":
    "{} entries without a year in their date and without a time of entry: they stay in sight and are not archived.",
  "الأرشيف الحالي": "Current archive",
  "عرض الحركات": "Show entries",
  "الحركات المؤرشفة": "Archived entries",
  "للعرض فقط": "view only",
  "اختار حساب": "Choose an account",
  "حركة · مدين": "entries · debit",
  "بيعرض أول 200 حركة": "Showing the first 200 entries",
  اقفل: "Close",
  تمت: "Done",
  اتعمل: "Made",
  "الأرشفة بتقلّل الذاكرة بس لو عندك ٥ سنين بيانات أو أكتر. الأرشيف جزء من ملف النسخة الاحتياطية وبيرجع مع الاسترجاع. النسخ القديمة من البرنامج مش هتقدر تفتح نسخة فيها أرشيف":
    "Archiving saves memory only if you have 5 years of data or more. The archive is part of the backup file and comes back when you restore. Older versions of the app cannot open a backup that holds an archive",
  "اتلغى حفظ ملف النسخة الاحتياطية، فالأرشفة اتلغت وما اتغيّرتش أي بيانات":
    "Saving the backup file was cancelled, so archiving was cancelled and no data was changed",
  "تعذر إتمام الأرشفة، فما اتغيّرتش أي بيانات":
    "Archiving could not be completed, so no data was changed",
  "ما اتأرشفش حاجة: فحص الأرصدة رفض العملية علشان ما يتغيّرش أي رصيد":
    "Nothing was archived: the balance check refused, so that no balance changes",
  "تعذر حفظ الأرشيف بشكل سليم، فما اتغيّرتش أي بيانات":
    "The archive could not be saved soundly, so no data was changed",
  "تمت أرشفة": "Archived",
  "الأرصدة زي ما هي، وتقدر تتراجع من تحت": "The balances are as before, and you can undo this below",
  "ملف الأرشيف ده مش موجود، ما اتغيّرتش أي بيانات":
    "This archive file does not exist; no data was changed",
  "فيه حسابات في الأرشيف ده اتمسحت. رجّعها من سلة المحذوفات الأول وبعدين اعمل تراجع":
    "Some accounts of this archive were deleted. Restore them from the recycle bin first, then undo",
  "فحص الأرصدة رفض التراجع، ما اتغيّرتش أي بيانات":
    "The balance check refused the undo; no data was changed",
  "اتعمل تراجع: رجعت": "Undone: back are",
  "حركة من": "entries of",
  "تعذر التراجع، ما اتغيّرتش أي بيانات": "The undo failed; no data was changed",
  "ملف الأرشيف ده مش موجود": "This archive file does not exist",
  "ملف الأرشيف تالف": "The archive file is damaged",
  "آخر نسخة ملف": "Last backup file",
  "آخر نقطة داخل البرنامج": "Last restore point in the app",
  "فاتورة/سند": "invoices/vouchers",
  "نسخة احتياطية الآن": "Back up now",
  "بضغطة واحدة: يتحفظ ملف فيه كل بياناتك مع بصمة سلامة، وبيتحفظ كمان نقطة استرجاع داخل البرنامج":
    "One tap saves a file with all your data and an integrity seal, and keeps a restore point inside the app",
  "تشفير الملف بكلمة سر": "Protect the file with a password",
  "ما حدش يفتحه من غيرها": "nobody can open it without",
  "كلمة السر (6 حروف على الأقل)": "Password (at least 6 characters)",
  "احفظ كلمة السر. لو ضاعت، ما فيش أي طريقة لفتح الملف":
    "Keep the password. If it is lost, there is no way to open the file",
  "عمل نسخة احتياطية الآن": "Make a backup now",
  "نقطة استرجاع سريعة": "Quick restore point",
  "افتح ملف نسخة احتياطية. قبل أي تغيير بنفحص سلامة الملف وبنوريك محتواه، وبنحفظ نسخة بحالتك الحالية علشان تقدر ترجع":
    "Open a backup file. Before any change we check the file, show you what it holds and keep a copy of your present data, so that you can go back",
  "فتح ملف واسترجاعه": "Open and restore a file",
  "الملف مشفّر": "The file is encrypted",
  "اكتب كلمة السر": "Enter the password",
  فتح: "Open",
  "نتيجة الفحص قبل الاسترجاع": "Result of the check before restoring",
  "بصمة السلامة سليمة، الملف ما اتعدّلش": "The seal is intact; the file was not changed",
  "نسخة قديمة بدون بصمة، اتفحصت البنية فقط وهي سليمة":
    "An old backup without a seal; only its structure was checked and is in order",
  المصدر: "Source",
  "دمج مع بياناتي (الأفضل)": "Merge with my data (best)",
  "دمج مع بياناتي": "Merge with my data",
  "النسخة دي مفيهاش ولا حساب من اللي على جهازك. لو هي لمحل تاني، الدمج هيخلط دفاتر المحلين":
    "Not one account of this copy is on this device. If it belongs to another shop, merging will mix the books of both",
  "استبدال كل البيانات": "Replace all data",
  "نقاط الاسترجاع": "Restore points",
  "لسه ما فيش نقاط. بتتعمل تلقائياً مرة كل يوم، وعند كل نسخة":
    "No points yet. One is made automatically every day and with every backup",
  "فحص السلامة": "Integrity check",
  "نسخة سحابية (Google Drive)": "Cloud copy (Google Drive)",
  "المزامنة شغالة": "Sync is on",
  على: "under",
  "بياناتك بتتحفظ على حسابك في Drive وتتزامن بين الموبايل والكمبيوتر":
    "your data is kept in your Drive account and synced between phone and computer",
  "المزامنة السحابية مش متفعلة. فعّلها علشان تبقى عندك نسخة تانية خارج الجهاز":
    "Cloud sync is off. Turn it on to have a second copy outside this device",
  "فتح شاشة المزامنة": "Open the sync screen",
  "تفعيل المزامنة": "Turn on sync",
  "فحص صحة البيانات": "Data health check",
  "افحص بياناتي الآن": "Check my data now",
  "نصيحة: اعمل نسخة ملف كل أسبوع واحفظها خارج الجهاز (فلاش أو إيميل)":
    "Tip: make a backup file every week and keep it outside this device (USB stick or email)",
  "حجم البيانات والسرعة": "Data size and speed",
  "التقدير مبني على قياسات تجريبية على جهاز كمبيوتر، مش على موبايل حقيقي: السرعة مريحة لحد حوالي 50 ألف حركة، وبتبدأ تبطأ بعد حوالي 150 ألف. ملايين الحركات والمليارات محتاجة نظام سيرفر مش تطبيق موبايل":
    "The estimate comes from tests on a computer, not on a real phone: comfortable up to about 50 thousand entries, slower from about 150 thousand. Millions of entries need a server, not a phone app",
  "أرشيف أقدم سنة": "Archive of the oldest year",
  "خيارات متقدمة (نسخ ولصق)": "Advanced options (copy and paste)",
  "نسخ النسخة الاحتياطية كنص": "Copy the backup as text",
  "النسخ كنص مش متاح مع وجود أرشيف، استخدم":
    "Copying as text is not possible while there is an archive; use",
  "الصق نسخة هنا": "Paste a backup here",
  "فحص النسخة الملصوقة": "Check the pasted backup",
  "ما فيش نسخة ملف لحد دلوقتي": "No backup file so far",
  "محتاج نسخة جديدة": "A new backup is due",
  "بياناتك محمية": "Your data is protected",
  "تم دمج النسخة مع بياناتك": "The backup was merged with your data",
  "تم الاسترجاع. اتحفظت نسخة بحالتك قبل الاسترجاع علشان تقدر ترجع لها":
    "Restored. A copy of your data before the restore was kept, so that you can go back to it",
  لقينا: "Found",
  "حساب مكرر و": "duplicate accounts and",
  "حركة بقيمة غير سليمة من": "entries with an invalid amount out of",
  "حساب و": "accounts and",
  "حركة، لا يوجد تكرار ولا قيم تالفة": "entries, no duplicates and no damaged amounts",
  "تعذر فحص البيانات": "The data could not be checked",
  "سريع: الحجم ده مريح للموبايل": "Fast: this size is comfortable on a phone",
  "قرّب من الحد المريح: ممكن تحس ببطء في الفتح والبحث. اعمل نسخة ملف وخلي بالك من الحجم":
    "Close to the comfortable limit: opening and searching may feel slower. Make a backup file and keep an eye on the size",
  "كبير على الموبايل: ممكن البرنامج يبطأ أو يقفل لو الجهاز ضعيف. اعمل نسخة ملف دلوقتي وكلّمنا قبل ما تكمل":
    "Large for a phone: the app may slow down or close on a weak device. Make a backup file now and contact us before you go on",
  "حجم النسخة الاحتياطية": "Backup size",
  "الذاكرة المتوقعة (تقدير)": "Expected memory (estimate)",
  "النسخة دي فيها أرشيف ومش هينفع تتسترجع هنا. ما اتغيّرتش أي بيانات":
    "This backup holds an archive and cannot be restored here. No data was changed",
  "ملف الأرشيف ناقص في النسخة دي. ما اتغيّرتش أي بيانات":
    "The archive file is missing from this backup. No data was changed",
  "تعذر حفظ الأرشيف بشكل سليم. ما اتغيّرتش أي بيانات":
    "The archive could not be saved soundly. No data was changed",
  "النص غير صحيح. الصق النسخة الاحتياطية كاملة": "The text is not valid. Paste the whole backup",
  "الحجم أكبر من المساحة المتاحة": "This is larger than the space available",
  "تم استرجاع النسخة الاحتياطية": "Backup restored",
  "الدمج مش متاح مع وجود أرشيف، لأنه ممكن يكرر حركات. استخدم الاسترجاع الكامل أو رجّع الأرشيف الأول":
    "Merging is not possible while there is an archive, because entries could be doubled. Use a full restore or bring back the archive first",
  "الملف ده فيه أرشيف، استخدم الاسترجاع الكامل مش الدمج":
    "This file holds an archive; use a full restore, not a merge",
  "تم دمج الملف مع بياناتك الحالية.": "The file was merged with your data.",
  "ما اتمسحش حاجة.": "Nothing was erased.",
  "ما اتنقلش من الملف، لأن عندك منه على الجهاز ده":
    "Not brought from the file, because this device has its own",
  "الملف غير صحيح": "The file is not valid",
  "ادخل Client ID وClient secret الأول": "Enter the Client ID and Client secret first",
  "لازم تسجل الدخول بجوجل تاني": "You have to sign in with Google again",
  "انتهى الوقت. جرب تاني": "Time ran out. Try again",
  "جوجل رفض الدخول. اتأكد إن إيميلك مضاف كمستخدم تجريبي":
    "Google refused the sign-in. Make sure your email is added as a test user",
  "جوجل رفض الوصول للمساحة. اتأكد إن Google Drive API متفعل في المشروع":
    "Google refused access to the space. Make sure the Google Drive API is enabled in the project",
  "تعذرت المزامنة": "Sync failed",
  "المزامنة موقوفة لأن فيه أرشيف على الجهاز ده. رجّع الأرشيف الأول":
    "Sync is stopped because there is an archive on this device. Bring back the archive first",
  "ملف المزامنة على Drive تالف": "The sync file on Drive is damaged",
  "اتفتحت صفحة جوجل. سجّل الدخول ووافق، وبعدين ارجع هنا":
    "The Google page has opened. Sign in, allow access and come back here",
  تشخيص: "Diagnosis",
  "جاري إكمال الدخول من الرابط": "Finishing sign-in from the link",
  "الرابط مش مظبوط. انسخ الرابط كله من شريط العنوان بعد ما جوجل يرجّعك، لازم فيه code":
    "The link is not right. Copy the whole link from the address bar after Google sends you back; it must hold code",
  "ابدأ تسجيل الدخول من الأول (الزر اللي فوق) وبعدين الصق الرابط خلال 10 دقايق":
    "Start the sign-in again (the button above), then paste the link within 10 minutes",
  "ابدأ تسجيل الدخول من الأول": "Start the sign-in again",
  "أيوه، دي دفاتري، ادمجهم": "Yes, these are my books, merge them",
  "اكتب الملف من جديد من بيانات الجهاز ده": "Write the file anew from this device's data",
  "سجل ممسوح في الملف اتمسح من هنا كمان": "records deleted in the file went from this device too",
  "سجل كان ممسوح قبل كده ما رجعش": "records deleted earlier did not come back",
  "لو عايزه دوّر عليه في سلة المحذوفات": "If you miss anything, look in the recycle bin",
  "المزامنة اتقفلت علشان النسخة دي ما تتخلطش مع اللي على Drive. تقدر تشغلها تاني من شاشة المزامنة.":
    "Sync was switched off so that this copy does not mix with the one on Drive. You can switch it on again on the sync screen.",
  "الحساب ده عليه دفاتر تانية مفيهاش ولا حساب من اللي على جهازك. لو دي دفاترك إنت كمان وافق على دمجهم، ولو لأ سجّل خروج.":
    "This account holds other books, without a single account of those on your device. If they are yours too, agree to merge them; if not, sign out.",
  "تعذر حفظ نقطة استرجاع قبل أول مزامنة، فما اتغيّرتش أي بيانات.":
    "No restore point could be kept before the first sync, so no data was changed.",
  "الصنف ده اتمسح. رجّعه الأول من السلة.":
    "This item was deleted. Restore it from the recycle bin first.",
  'جوجل رجّعني لصفحة فيها خطأ ("يتعذر الوصول")':
    'Google sent me back to an error page ("This site can\'t be reached")',
  "١ · نسخة احتياطية الآن": "1 · Back up now",
  "٢ · استرجاع": "2 · Restore",
  "٣ · نقاط الاسترجاع ({})": "3 · Restore points ({})",
  "٤ · نسخة سحابية (Google Drive)": "4 · Cloud copy (Google Drive)",
  "٥ · فحص صحة البيانات": "5 · Data health check",
  "٦ · حجم البيانات والسرعة": "6 · Data size and speed",
  "٧ · أرشيف أقدم سنة": "7 · Archive of the oldest year",
  'بتنقل أقدم سنة بس من الحركات القديمة من الشاشات لأرشيف مستقل في جهازك، وبتسيب في كل حساب سطر واحد اسمه "رصيد مرحّل" بنفس الرصيد بالظبط. يدوي فقط: مفيش حاجة بتتأرشف لوحدها، ومش بتظهر غير لما يبقى عندك بيانات ٥ سنين (السنة الحالية جواهم): وقتها بتتأرشف أقدم سنة بس وبتفضل حوالي ٤ سنين ظاهرة، وبعد سنة بتتأرشف اللي بعدها. الأرشيف القديم (كل ٥ سنين) بيفضل زي ما هو. قبل الأرشفة لازم يتحفظ ملف نسخة احتياطية كاملة، ولو اتلغى الحفظ الأرشفة بتتلغي. تقدر تتفرج على الحركات المؤرشفة وترجّع أي فترة.':
    'Moves only the oldest year of entries from the screens to a separate archive on this device, and leaves one line in each account named "Balance brought forward", with exactly the same balance. By hand only: nothing is archived automatically, and this appears only once you have 5 years of data (this year included). Then the oldest year is archived and about 4 years stay in sight; a year later the next one follows. Older archives (every 5 years) stay as they are. Before archiving, a full backup file must be saved; if saving is cancelled, so is archiving. You can look at archived entries and bring back any period.',
  'البرنامج مش قادر يتأكد إن ملف النسخة الاحتياطية اتحفظ فعلا. لو الحفظ اتلغى أو ما ظهرش الملف، اضغط "لأ" وهتتلغي الأرشفة.':
    'The app cannot be sure that the backup file was really saved. If saving was cancelled or no file appeared, tap "No" and archiving is cancelled.',
  "تعذرت المزامنة (ملف المزامنة على Drive تالف).":
    "Sync failed (the sync file on Drive is damaged).",
  "تعذرت المزامنة (الحجم أكبر من المساحة المتاحة).":
    "Sync failed (the data is larger than the space available).",
  "تعذر حفظ نسخة بحالتك الحالية، فما اتغيّرتش أي بيانات. احذف نقطة استرجاع قديمة أو فضّي مساحة على الجهاز وجرّب تاني.":
    "No copy of your present data could be kept, so no data was changed. Delete an old restore point or free some space on the device, then try again.",
  "مساحة الجهاز ما كفتش النسخة دي، فبياناتك رجعت زي ما كانت. فضّي مساحة على الجهاز وجرّب تاني.":
    "The device has no room for this backup, so your data is back as it was. Free some space on the device, then try again.",
  "تعذر تطبيق النسخة دي، فبياناتك رجعت زي ما كانت.":
    "This copy could not be used, so your data is as it was before.",
  "اتحفظت نسخة بحالتك قبل الاسترجاع علشان تقدر ترجع لها.":
    "A copy of your data before the restore was kept, so that you can go back to it.",
  "المزامنة شغالة، فالأرشفة اتلغت وما اتغيّرتش أي بيانات. اقفل المزامنة الأول.":
    "Sync is on, so archiving was cancelled and no data was changed. Turn off sync first.",
  "اتعمل تراجع: رجعت {} حركة من {} إلى {}.":
    "Undone. Brought back: {} entries from {name} to {name}.",
  "تمت أرشفة {} حركة سنة {}. الأرصدة زي ما هي، وتقدر تتراجع من تحت.":
    "{} entries of {} archived. The balances are as before, and you can undo this below.",
  "تم عمل النسخة وحفظ الملف وحفظ نسخة داخل البرنامج.":
    "Backup made: the file is saved, and a copy is kept inside the app.",
  "تم عمل النسخة وحفظ الملف (مشفّر) وحفظ نسخة داخل البرنامج.":
    "Backup made: the encrypted file is saved, and a copy is kept inside the app.",
  "تم عمل النسخة وحفظ الملف. مساحة الجهاز ما كفتش نسخة داخل البرنامج.":
    "Backup made and file saved. There was no room on the device for a copy inside the app.",
  "تم عمل النسخة وحفظ الملف (مشفّر). مساحة الجهاز ما كفتش نسخة داخل البرنامج.":
    "Backup made and encrypted file saved. There was no room on the device for a copy inside the app.",
  "أرشيف {} مش في الملف لأنه تالف على الجهاز.":
    "The archive of {} is not in the file because it is damaged on this device.",
  "الملف ناقص: فيه سجلات على الجهاز ما اتقرتش.":
    "The file is incomplete: some records on this device could not be read.",
  "تلقائي قبل أول مزامنة (للتراجع)": "Automatic before the first sync (to undo it)",
  "مساحة الجهاز ما كفتش نقطة استرجاع جديدة. احذف نقطة قديمة وجرّب تاني.":
    "There is no room on the device for another restore point. Delete an old one and try again.",
  "نسخة الأمان اتحفظت؟": "Was the safety copy saved?",
  "أيوه، الملف اتحفظ، كمّل الحذف": "Yes, the file is saved, go on deleting",
  "لأ، الغي الحذف": "No, cancel the deletion",
  "البرنامج مش قادر يتأكد إن نسخة الأمان اتحفظت فعلا. لو الحفظ اتلغى أو ما ظهرش الملف، الغي الحذف.":
    "The app cannot be sure that the safety copy was really saved. If saving was cancelled or no file appeared, cancel the deletion.",
  "Tabrixo-قبل-حذف-كل-العملاء-{}.json": "Tabrixo-before-deleting-all-customers-{}.json",
  "اتحذف {} عميل. نسخة الأمان اتحفظت قبل الحذف، وكمان الحسابات في سلة المحذوفات.":
    "{} customers deleted. The safety copy was saved first. You find what was deleted in the recycle bin.",
  "اتحذف {} عميل. نسخة الأمان اتحفظت قبل الحذف، وكمان {} حساب منهم في سلة المحذوفات.":
    "{} customers deleted. The safety copy was saved first. Accounts in the recycle bin: {}.",
  "{} حساب": "{} accounts",
  "{} حركة": "{} entries",
  "· {} حساب · {} حركة ·": "· {} accounts · {} entries ·",
  "{} حركة · {} حساب": "{} entries · {} accounts",
  "فاهم إن البرنامج هيحفظ ملف نسخة احتياطية الأول وبعدين ينقل حركات سنة {} للأرشيف":
    "I understand that the app first saves a backup file and then moves the entries of {} to the archive",
  "أرشف سنة {} دلوقتي": "Archive {} now",
  "البيانات سليمة: {} ملف و{} جزء اتفحصوا، والمساحة المستخدمة {} ميجا.":
    "The data is in order. Checked: {} files and {} parts, {} MB in use.",
};
