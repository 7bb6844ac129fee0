import type { Phrases } from "../phrases.ts";

/** Lock screen, users and rights, delete PIN, logs. */
export const accessPhrases: Phrases = {
  "من غير رقم سري للحذف، أي حد ماسك الجهاز يقدر يمسح بيانات المحل من شاشة القفل.":
    "Without a delete PIN, anyone who holds this device can erase your books from the lock screen.",
  "فعّل الرقم السري": "Set the PIN",
  "حفظت الكود، فعّل الرقم السري": "I saved the code, set the PIN",
  // Lock screen
  "أهلاً بيك. اعمل حساب المدير لحماية بياناتك":
    "Welcome. Create the administrator account to protect your data",
  "أنت المدير وليك كل الصلاحيات. بعد كده تضيف موظفينك من (المزيد ثم المستخدمين) وتحدد لكل واحد يشوف إيه ويعمل إيه. وكل عملية بتتسجل باسم اللي عملها.":
    "You are the administrator and have every right. Later you add your staff under (More, then Users) and decide what each of them may see and do. Every action is logged under the name of whoever did it.",
  "اسمك (يظهر في السجل)": "Your name (shown in the log)",
  اليوزر: "User name",
  "اكتب اليوزر": "Enter the user name",
  "اكتب الباسورد": "Enter the password",
  الباسورد: "Password",
  "أعد كتابة الباسورد": "Repeat the password",
  "تفعيل القفل": "Turn on the lock",
  "تخطي دلوقتي (تقدر تفعله بعدين من الإعدادات)":
    "Skip for now (you can turn it on later in Settings)",
  "اليوزر لازم يكون 3 حروف على الأقل.": "The user name needs at least 3 letters.",
  "الباسورد لازم يكون 4 حروف أو أرقام على الأقل.": "The password needs at least 4 letters or digits.",
  "الباسورد مش متطابق في المرتين.": "The two passwords differ.",
  المدير: "Administrator",
  "تسجيل الدخول": "Log in",
  دخول: "Log in",
  "نسيت الباسورد؟": "Forgot your password?",
  "اليوزر أو الباسورد غلط، أو الحساب متوقف.":
    "Wrong user name or password, or the account is suspended.",
  "محاولات كتير غلط. استنى 30 ثانية.": "Too many wrong attempts. Wait 30 seconds.",
  "محاولات كتير غلط. استنى 30 ثانية. ({})": "Too many wrong attempts. Wait 30 seconds. ({})",
  "نسيت الباسورد": "Forgotten password",
  "لو أنت المدير: اكتب كود الاسترجاع اللي اتعرض وقت التفعيل واختار باسورد جديد. لو موظف: اطلب من المدير يغيّر الباسورد من شاشة المستخدمين.":
    "If you are the administrator, enter the recovery code shown when the lock was turned on and choose a new password. If you are staff, ask the administrator to change your password on the users screen.",
  "كود الاسترجاع (للمدير) أو اتركه فاضي واستخدم جوجل":
    "Recovery code (administrator), or leave it empty and use Google",
  "الباسورد الجديد": "New password",
  "أعد كتابة الباسورد الجديد": "Repeat the new password",
  "تغيير الباسورد بالكود": "Change the password with the code",
  "استرجاع بحساب جوجل (اكتب الباسورد الجديد فوق)":
    "Recover with Google (enter the new password above)",
  "المدير مش معاه الكود": "The administrator has lost the code",
  "كود الاسترجاع غلط.": "Wrong recovery code.",
  "الباسورد الجديد لازم يكون 4 على الأقل.": "The new password needs at least 4 characters.",
  "اكتب الباسورد الجديد الأول (4 على الأقل).":
    "Enter the new password first (at least 4 characters).",
  "بيانات جوجل مش متاحة على الجهاز ده.": "Google sign-in is not set up on this device.",
  "اتفتحت صفحة جوجل. سجّل الدخول وارجع هنا.":
    "Google's page has opened. Sign in there and come back here.",
  "حساب جوجل ده مش المربوط بالمدير.":
    "This Google account is not the one linked to the administrator.",
  "تم تفعيل القفل": "The lock is on",
  "احتفظ بكود الاسترجاع ده في مكان آمن (اكتبه في ورقة أو صوّره). لو المدير نسي الباسورد هو الوسيلة الوحيدة لتغييره من غير ما تمسح البيانات. مش هيظهر تاني.":
    "Keep this recovery code in a safe place (write it down or photograph it). If the administrator forgets the password, it is the only way to change it without erasing the data. It will not be shown again.",
  "نسخ الكود": "Copy the code",
  "حفظت الكود": "I have saved the code",
  "مفيش كود استرجاع": "No recovery code",
  "الطريقة الوحيدة هي مسح بيانات البرنامج من الجهاز ده، وبعدها ترجّع بياناتك من النسخة الاحتياطية أو من جوجل درايف (لو كنت عاملهم)، وتعمل حساب مدير جديد.":
    "The only way is to erase the app's data from this device, then restore your data from a backup or from Google Drive (if you made one), and create a new administrator account.",
  "تحذير: أي بيانات مش متسجلة في نسخة احتياطية أو درايف على الجهاز ده هتضيع.":
    "Warning: any data on this device that is not in a backup or on Drive will be lost.",
  "اكتب كلمة": "Type the word",
  للتأكيد: "to confirm",
  "مسح البيانات وبدء من جديد": "Erase the data and start over",
  "قائمة المستخدمين على الجهاز ده تالفة ومش راضية تتقرأ.":
    "The list of users on this device is damaged and cannot be read.",

  // Google sign-in
  "ادخل Client ID وClient secret الأول.": "Enter the Client ID and Client secret first.",
  "لازم تسجل الدخول بجوجل تاني.": "You need to sign in with Google again.",
  "ما تمش تسجيل الدخول.": "The sign-in was not completed.",
  "انتهى الوقت. جرب تاني.": "Time ran out. Try again.",
  "جوجل رفض الدخول. اتأكد إن إيميلك مضاف كمستخدم تجريبي.":
    "Google refused the sign-in. Make sure your address is listed as a test user.",
  "جوجل رفض الوصول للمساحة. اتأكد إن Google Drive API متفعل في المشروع.":
    "Google refused access to the storage. Make sure the Google Drive API is enabled in the project.",
  "تعذرت المزامنة ({}).": "Synchronisation failed ({}).",

  // Delete PIN and reason
  "الرقم السري للحذف": "Delete PIN",
  "الرقم السري": "PIN",
  "الحذف أو المسح محتاج الرقم السري اللي إنت حطيته.": "Deleting or erasing needs the PIN you set.",
  "استنى شوية وجرّب تاني.": "Wait a moment and try again.",
  "الرقم السري غلط.": "Wrong PIN.",
  "سبب الحذف (إجباري)": "Reason for deleting (required)",
  "مثال: اتسجلت غلط / مكررة / رجوع بضاعة": "e.g. entered by mistake / duplicate / goods returned",
  "تأكيد الحذف": "Confirm deletion",
};
