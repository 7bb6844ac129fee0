import { isEnglishUi } from "../../core/language/language.ts";
import type { SectionId } from "../../core/navigation/sectionTable.ts";

/** The Arabic word also names the list of balances, so its phrase would be wrong here. */
const duesTitle = isEnglishUi ? "Payments" : "المستحقات";

/** Sections that may stand in the bottom bar, with their titles there. */
export const bottomBarCatalogue = [
  { id: "dash", title: "الرئيسية" },
  { id: "home", title: "العملاء" },
  { id: "pos", title: "الكاشير" },
  { id: "wgh", title: "الميزان" },
  { id: "cash", title: "الخزينة" },
  { id: "inv", title: "المخزون" },
  { id: "chq", title: "الشيكات" },
  { id: "docs", title: "الفواتير والسندات" },
  { id: "rep", title: "التقارير" },
  { id: "due", title: duesTitle },
  { id: "hr", title: "الموارد البشرية" },
  { id: "deals", title: "الصفقات" },
] as const satisfies readonly { id: SectionId; title: string }[];

export const defaultBottomBar: readonly SectionId[] = ["dash", "home", "pos", "wgh", "cash"];

/** A quick button of the first screen. Its label is also its id in the preferences. */
export interface HomeButton {
  label: string;
  /** What it says instead. */
  title?: string;
  icon: string;
  section: SectionId;
  /** Starts a new document of this kind first. */
  document?: "inv" | "pinv" | "rcpt" | "pay";
  /** Green, blue, orange or purple. */
  tone: "g" | "b" | "o" | "p";
}

export const homeButtonCatalogue: readonly HomeButton[] = [
  { label: "فاتورة بيع", icon: "docs", section: "docs", document: "inv", tone: "g" },
  { label: "فاتورة شراء", icon: "inv", section: "docs", document: "pinv", tone: "b" },
  { label: "سند قبض", icon: "cash", section: "docs", document: "rcpt", tone: "g" },
  { label: "سند صرف", icon: "chq", section: "docs", document: "pay", tone: "o" },
  { label: "فاتورة تصدير", icon: "ship", section: "xin", tone: "b" },
  { label: "الكاشير", icon: "pos", section: "pos", tone: "p" },
  { label: "الميزان", icon: "wgh", section: "wgh", tone: "b" },
  { label: "العملاء", icon: "home", section: "home", tone: "g" },
  { label: "المخزن", icon: "inv", section: "inv", tone: "o" },
  { label: "التكليفات", icon: "asg", section: "asg", tone: "p" },
  { label: "بحث", icon: "find", section: "find", tone: "b" },
  { label: "الخزينة", icon: "cash", section: "cash", tone: "g" },
  { label: "الشيكات", icon: "chq", section: "chq", tone: "o" },
  { label: "التقارير", icon: "rep", section: "rep", tone: "b" },
  { label: "المستحقات", title: duesTitle, icon: "due", section: "due", tone: "p" },
  { label: "كشف المستحقات", icon: "dst", section: "dst", tone: "o" },
  { label: "الموارد البشرية", icon: "hr", section: "hr", tone: "g" },
  { label: "المصروفات", icon: "exp", section: "exp", tone: "o" },
  { label: "الصفقات", icon: "deals", section: "deals", tone: "b" },
];

export const defaultHomeButtons: readonly string[] = homeButtonCatalogue
  .slice(0, 11)
  .map(({ label }) => label);
