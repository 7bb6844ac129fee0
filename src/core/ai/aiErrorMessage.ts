const busy = "خدمة جوجل مشغولة دلوقتي. استنى دقيقة وجرّب تاني.";
const refused = "المفتاح غير صالح أو غير مسموح.";

const messages: Record<string, string> = {
  timeout: "الرد اتأخر أكتر من 45 ثانية. اتأكد من النت وجرّب تاني.",
  gem_503: busy,
  gem_500: busy,
  gem_400: "جوجل رفضت الطلب. راجع المفتاح أو اسم الموديل.",
  gem_403: refused,
  gem_401: refused,
  gem_429: "تعدّيت الحد المسموح من جوجل. استنى شوية وجرّب تاني.",
  missing_key: "ادخل المفتاح الأول.",
  empty: "القراءة رجعت فاضية. جرّب صورة أوضح.",
};

/** What the user reads when a question to the AI failed with a code. */
export const aiErrorMessage = (code: string) =>
  (Object.hasOwn(messages, code) && messages[code]) ||
  "تعذرت القراءة بالذكاء الاصطناعي. اتأكد من الإنترنت وجرّب تاني.";

/** The same after a question that sent no photo. */
export const askErrorMessage = (code: string) =>
  code === "empty" ? "الرد رجع فاضي. جرّب تاني." : aiErrorMessage(code);
