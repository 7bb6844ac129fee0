import type { CapitalPlan, PlanBucket } from "../../core/records/capitalPlan.ts";
import { currencyName } from "../../core/values/currencies.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { bucketAmounts, percentTotal, planTemplate } from "./planBuckets.ts";

/** What stands in the editor: the capital as typed, and the id of the saved plan that is being edited. */
export interface PlanDraft extends Omit<CapitalPlan, "cap" | "ts" | "ai"> {
  capital: string;
  ai: boolean;
}

export const emptyPlan: PlanDraft = {
  id: "",
  name: "",
  type: "factory",
  cur: "EGP",
  capital: "",
  desc: "",
  b: [],
  ai: false,
};

export const draftOfPlan = ({ cap, ai, ts: _ts, ...plan }: CapitalPlan): PlanDraft => ({
  ...plan,
  capital: String(cap),
  ai: ai === true,
});

export const draftCapital = ({ capital }: PlanDraft) => Math.max(0, typedAmount(capital));

export function planOfDraft(draft: PlanDraft, id: string, ts: number): CapitalPlan {
  const { name, type, cur, desc, b, ai } = draft;
  const cap = draftCapital(draft);
  return {
    id,
    name: name.trim() || `${planTemplate(type).l} ${formatMoney(cap)}`,
    type,
    cur,
    cap,
    desc: desc.trim(),
    b,
    ts,
    ...(ai && { ai }),
  };
}

/** An edited plan keeps its place; a new one, or one that was deleted meanwhile, goes first. */
export const withPlan = (plans: CapitalPlan[], plan: CapitalPlan) =>
  findRecord(plans, plan.id) ? replaceRecords(plans, [plan]) : [plan, ...plans];

const tenth = (number: number) => Math.round(number * 10) / 10;
const inRange = (percent: number) => Math.min(100, Math.max(0, percent || 0));

export const withPercent = (bucket: PlanBucket, percent: number): PlanBucket => ({
  ...bucket,
  pct: inRange(percent),
});

/** The share that an amount is of the capital, with one decimal. */
export const withAmount = (bucket: PlanBucket, amount: number, capital: number): PlanBucket => ({
  ...bucket,
  pct: inRange(tenth((amount / capital) * 100)),
});

/** For the clipboard. */
// No phrases: a text for others
export function planText(draft: PlanDraft): string {
  const { name, type, cur, b } = draft;
  const capital = draftCapital(draft);
  const amounts = bucketAmounts(capital, b);
  return [
    "خطة توزيع رأس المال (تخطيط فقط)",
    `${name || "بدون اسم"} · ${planTemplate(type).l}`,
    `رأس المال: ${formatMoney(capital)} ${currencyName(cur)}`,
    "",
    ...b.map(({ n, pct }, place) => `${n}: ${pct}% = ${formatMoney(amounts[place] ?? 0)}`),
    "",
    `الإجمالي: ${percentTotal(b)}%`,
  ].join("\n");
}
