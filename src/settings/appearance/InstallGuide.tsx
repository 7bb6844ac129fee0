/*
 * Shows installation steps for three platforms as folding sections. The browser's user agent picks
 * the one to put first and open, and the rest keep their table order.
 */
import { Group } from "../../kit/Group.tsx";

interface Platform {
  title: string;
  /** Finds the platform in the browser's name for itself. */
  agent: RegExp;
  /**
   * Shown as a numbered list in this order. The text is also the React key, so no two steps of one
   * platform may be equal.
   */
  steps: string[];
}

/**
 * The order matters twice: the first matching `agent` wins, and it is the order shown when none
 * matches. The patterns carry no `g` flag, so `test` keeps no position between calls.
 */
const platforms: readonly Platform[] = [
  {
    title: "آيفون / آيباد",
    agent: /iphone|ipad|ipod/i,
    steps: [
      "افتح الرابط في سفاري، مش كروم.",
      "اضغط زرار المشاركة (المربع اللي فيه سهم لفوق).",
      "اختار «إضافة إلى الشاشة الرئيسية» وبعدها «إضافة».",
      "أيقونة البرنامج هتظهر على الشاشة وبتفتح بملء الشاشة.",
      "الآيفون ممكن يمسح بيانات المواقع اللي مش بتتفتح لفترة طويلة، فسيب مزامنة درايف شغالة واعمل نسخة احتياطية.",
    ],
  },
  {
    title: "ويندوز",
    agent: /windows/i,
    steps: [
      "افتح الرابط في إيدج أو كروم.",
      "اضغط علامة التثبيت في شريط العنوان (أو افتح القائمة واختار تثبيت التطبيق).",
      "البرنامج هيفتح في شباك لوحده وأيقونته على سطح المكتب.",
    ],
  },
  {
    title: "أندرويد",
    agent: /android/i,
    steps: [
      "ثبّت ملف APK من صفحة التحميل.",
      "أو افتح الرابط في كروم، وبعدها القائمة، واختار تثبيت التطبيق.",
    ],
  },
];

/** The guide for this device comes first and is open. */
export function InstallGuide() {
  const isHere = ({ agent }: Platform) => agent.test(navigator.userAgent);
  const here = platforms.find(isHere);
  // On Android the order becomes Android, iPhone, Windows. Without a match `here` is undefined, so
  // no section equals it and all start closed.
  const ordered = here ? [here, ...platforms.filter((other) => other !== here)] : platforms;
  return (
    <Group label="تثبيت البرنامج على جهازك" heading>
      <p>نفس البرنامج وبياناتك على كل الأجهزة لو المزامنة مع جوجل درايف شغالة.</p>
      <div className="tx-folds">
        {ordered.map((platform) => (
          <details key={platform.title} open={platform === here}>
            <summary>{platform.title}</summary>
            <ol>
              {platform.steps.map((step) => (
                <li key={step}>{step}</li>
              ))}
            </ol>
          </details>
        ))}
      </div>
    </Group>
  );
}
