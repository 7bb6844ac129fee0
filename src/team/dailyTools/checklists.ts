import { isEnglishUi } from "../../core/language/language.ts";
import { translateToEnglish } from "../../core/language/translate.ts";
import type { Checklist, ChecklistItem } from "../../core/records/dailyTools.ts";
import type { NewId } from "../../core/values/ids.ts";
import { typedAmount } from "../../core/values/numbers.ts";

export type ChecklistGroup = "ph" | "ps";

export interface ChecklistForm {
  t: string;
  k: string;
  d: string;
  bud: string;
}

const channel = "قناة يوتيوب";

export const checklistKinds = {
  ph: ["جلسة تصوير", "فيديو", channel],
  ps: ["رحلة", "مشتريات"],
} satisfies Record<ChecklistGroup, string[]>;

const channelSteps = [
  "حدد موضوع القناة ومين هيتفرج عليها",
  "اختار الاسم وصورة القناة والغلاف",
  "اكتب أفكار أول عشر حلقات",
  "اكتب سكريبت الحلقة الأولى",
  "جهّز المكان والإضاءة والصوت",
  "صوّر الحلقة الأولى",
  "اعمل المونتاج والصورة المصغّرة والعنوان والوصف",
  "انشر الحلقة وحدد ميعاد ثابت للي بعدها",
];

export function newChecklist(g: ChecklistGroup, form: ChecklistForm, newId: NewId): Checklist {
  const steps = form.k === channel ? channelSteps : [];
  return {
    id: newId("cl"),
    g,
    t: form.t.trim(),
    k: form.k,
    d: form.d,
    bud: typedAmount(form.bud),
    note: "",
    // From here on they are the owner's own words.
    it: steps.map((step) => newEntry(isEnglishUi ? translateToEnglish(step) : step, newId)),
  };
}

export const newEntry = (text: string, newId: NewId): ChecklistItem => ({
  id: newId("ci"),
  t: text.trim(),
  dn: false,
});
