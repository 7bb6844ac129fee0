import type { PlanBucket } from "../../core/records/capitalPlan.ts";
import { isRecord } from "../../core/records/complete.ts";
import type { NewId } from "../../core/values/ids.ts";
import { draftCapital, type PlanDraft } from "./capitalPlans.ts";
import { normalizePercents, planTemplate } from "./planBuckets.ts";

export interface PlanSuggestion {
  b: (PlanBucket & { why: string })[];
  tips: string[];
}

const mostBuckets = 12;
const fewestBuckets = 3;
const mostTips = 4;

const answerShape =
  '{"buckets":[{"n":"category name","pct":number,"why":"one short reason"}],"tips":["short tip"]}';

export const splitQuestion = (draft: PlanDraft) =>
  [
    "You are a business planning assistant for an Egyptian entrepreneur. Suggest how to split starting capital across budget categories for this project.",
    `Project type: ${planTemplate(draft.type).l}.`,
    `Description: ${draft.desc || "not provided"}.`,
    `Capital: ${draftCapital(draft)} ${draft.cur} (for context only, do NOT compute amounts).`,
    "Reply in Egyptian Arabic.",
    `Return ONLY JSON: ${answerShape}.`,
    "6 to 11 categories, pct are percentages that add up to 100, always include an emergency reserve of at least 5.",
  ].join(" ");

/** What is usable of an answer, its percents brought to 100; nothing when too little is. */
export function readSuggestion(answer: unknown, newId: NewId): PlanSuggestion | undefined {
  const { buckets, tips } = isRecord(answer) ? answer : {};
  const usable = (Array.isArray(buckets) ? (buckets as unknown[]) : [])
    .flatMap((entry) => {
      if (!isRecord(entry) || typeof entry.n !== "string" || !entry.n.trim()) return [];
      const pct = Number(entry.pct);
      const why = typeof entry.why === "string" ? entry.why : "";
      return pct > 0 && Number.isFinite(pct) ? [{ n: entry.n.trim(), pct, why }] : [];
    })
    .slice(0, mostBuckets);
  if (usable.length < fewestBuckets) return undefined;
  return {
    b: normalizePercents(
      usable.map(({ n, pct, why }) => ({
        id: newId("pb"),
        n: n.slice(0, 40),
        pct,
        why: why.slice(0, 120),
      })),
    ),
    tips: (Array.isArray(tips) ? (tips as unknown[]) : [])
      .filter((tip) => typeof tip === "string")
      .slice(0, mostTips)
      .map((tip) => tip.slice(0, 160)),
  };
}
