/*
 * Supplies the demo content for the daily tools, the notes and the team chat. Dates are offsets
 * from the day or time passed in, so the content looks current whenever it is loaded. Ids are
 * built from a prefix and a number instead of being generated, which makes them the same on every
 * call. The three functions are independent of each other and change nothing outside themselves.
 */
import type { DailyTools } from "../src/core/records/dailyTools.ts";
import { defaultDailyTools } from "../src/core/records/dailyTools.ts";
import type { ChatMessage, Note } from "../src/core/records/notes.ts";
import { addDays, isoDate } from "../src/core/values/dates.ts";

/** Days from today, what, hour, appointment, done. */
const tasks = [
  [-2, "أراجع فاتورة الكهربا", "", false, false],
  [-1, "أدفع إيجار المخزن", "", false, true],
  [0, "أفتح الخزينة وأعد الدرج", "09:00", false, true],
  [0, "استلام بضاعة مصنع الوادي", "11:30", true, false],
  [0, "أكلم مخبز السلام على الدفعة", "14:30", false, false],
  [0, "أطلب أكياس للمحل", "", false, false],
  [3, "جرد المخزن الرئيسي", "10:00", false, false],
  [5, "ميعاد المحاسب", "13:00", true, false],
] as const;

/** The owner's own workbench beside the books. */
export function demoTools(today: Date): DailyTools {
  // Negative numbers lie in the past: day(-1) is yesterday and day(3) is three days ahead.
  const day = (days: number) => isoDate(addDays(today, days));
  // The number must be unique only within its prefix. Rows made by a map count from 0, as in
  // tk-demo0, and the ones written out count from 1.
  const id = (prefix: string, i: number) => `${prefix}-demo${i}`;
  // Starts from the defaults so that any tool not filled here still has its value. The field dn
  // differs between lists: in tk it is a time in milliseconds, or 0 for a task that is not done,
  // while in the list inside cl it is a plain true or false, true for the middle entry alone. The
  // second record in ct has an empty date, unlike the first, which is set for tomorrow.
  return {
    ...defaultDailyTools,
    tk: tasks.map(([days, t, tm, ap, isDone], i) => ({
      id: id("tk", i),
      t,
      d: day(days),
      tm,
      ap,
      dn: isDone ? today.getTime() : 0,
    })),
    pw: [
      {
        id: id("pw", 1),
        n: "ثلاجة عرض 3 باب",
        cur: "EGP",
        tg: 42_000,
        link: "https://example.com/fridge",
        note: "",
        h: [
          { d: day(-20), p: 46_500, sh: 800 },
          { d: day(-1), p: 41_000, sh: 800 },
        ],
      },
      {
        id: id("pw", 2),
        n: "ميزان ديجيتال 40 كجم",
        cur: "EGP",
        tg: 0,
        link: "",
        note: "",
        h: [{ d: day(-6), p: 2350, sh: 0 }],
      },
    ],
    cl: [
      {
        id: id("cl", 1),
        g: "ps",
        t: "مشوار سوق العبور",
        k: "مشتريات",
        d: day(2),
        bud: 3500,
        note: "",
        it: ["أكياس بلاستيك", "لفة بون للكاشير", "خضار للأسبوع"].map((t, i) => ({
          id: id("ci", i),
          t,
          dn: i === 1,
        })),
      },
    ],
    jb: [
      {
        id: id("jb", 1),
        t: "مدير فرع",
        co: "هايبر النيل",
        link: "https://example.com/job",
        st: "قدّمت",
        fit: "",
        letter: "",
        d: day(-4),
      },
    ],
    ct: [
      {
        id: id("ct", 1),
        t: "عروض رمضان على الأرز والسكر",
        k: "منشور",
        pf: "فيسبوك",
        b: "",
        d: day(1),
        st: "مجدول",
        perf: "",
      },
      {
        id: id("ct", 2),
        t: "5 نصايح لتخزين الدقيق",
        k: "مقال",
        pf: "",
        b: "",
        d: "",
        st: "فكرة",
        perf: "",
      },
    ],
    nw: [
      {
        id: id("nw", 1),
        t: "سعر السكر نزل في البورصة السلعية",
        src: "الأهرام",
        url: "https://example.com/news",
        d: day(-1),
        imp: 3,
        why: "هامش السكر ممكن يزيد الشهر ده.",
        opp: "نشتري كمية قبل رمضان",
      },
    ],
    mk: [
      {
        id: id("mk", 1),
        k: "منافس",
        t: "ماركت الأمانة",
        note: "بيوصل للبيت ببلاش فوق 200 جنيه.",
        d: day(-9),
      },
    ],
  };
}

/**
 * The rows mix texts with a boolean, so TypeScript sees each cell as either one; String and
 * Boolean give every field its proper type back without changing the value. The first note carries
 * the time passed in, and each later one is a day older.
 */
export const demoNotes = (today: Date): Note[] =>
  [
    ["تليفون كهربائي التلاجات", "الأسطى رجب 01098765432", "y", true],
    ["أسئلة للمحاسب", "ميعاد الإقرار الضريبي؟\nفاتورة المخزن باسم مين؟", "b", false],
    ["", "أم كريم عايزة جبنة رومي قديمة أول ما توصل.", "", false],
  ].map(([t, b, c, pin], i) => ({
    id: `nt-demo${i}`,
    t: String(t),
    b: String(b),
    c: String(c),
    pin: Boolean(pin),
    ts: today.getTime() - i * 86_400_000,
  }));

/**
 * Turns the chat's offsets in hours into milliseconds. With a morning of 09:00, -15 is 18:00 the
 * evening before, -14.8 follows 12 minutes later, and 0.2 is 720,000 ms, or 09:12.
 */
const hourMs = 3_600_000;

/** Yesterday evening and this morning, by three people. */
export const demoChat = (morning: number): ChatMessage[] =>
  (
    [
      [-15, "يوسف", "سلّمت طلب مطعم البركة، وناقص عليهم 10 كراتين زيت."],
      [-14.8, "منى", "تمام، هنزلهم بكرة مع أول عربية."],
      [0.2, "حسن", "الشاي خلص من الرف، نطلب كام كرتونة؟"],
    ] as const
  ).map(([hours, n, x], i) => ({
    id: `ch-demo${i}`,
    t: morning + hours * hourMs,
    by: n,
    n,
    x,
  }));
