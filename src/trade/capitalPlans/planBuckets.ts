import type { PlanBucket } from "../../core/records/capitalPlan.ts";
import type { NewId } from "../../core/values/ids.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";

interface PlanTemplate {
  type: string;
  l: string;
  b: readonly (readonly [name: string, percent: number])[];
}

// No phrases: it becomes the user's own word.
const reserve = "احتياطي طوارئ";

/** In the order in which they are offered. */
// No phrases: names of parts become the user's own words.
export const planTemplates: readonly PlanTemplate[] = [
  {
    type: "factory",
    l: "مصنع",
    b: [
      ["معدات وآلات", 35],
      ["خامات ومخزون أول مدة", 20],
      ["مباني وتجهيزات", 10],
      ["عمالة ورواتب (٣ شهور)", 10],
      ["إيجار ومرافق", 5],
      ["تراخيص وتأسيس", 3],
      ["تسويق", 5],
      ["نقل وتوزيع", 3],
      [reserve, 9],
    ],
  },
  {
    type: "company",
    l: "شركة خدمات",
    b: [
      ["مقر وتجهيزات", 15],
      ["أنظمة وتقنية", 10],
      ["رواتب (٦ شهور)", 30],
      ["تسويق وإعلان", 20],
      ["تراخيص وتأسيس", 5],
      ["رأس مال تشغيل", 10],
      [reserve, 10],
    ],
  },
  {
    type: "inst",
    l: "مؤسسة",
    b: [
      ["مقر وتجهيزات", 12],
      ["معدات", 15],
      ["بضاعة وخامات", 25],
      ["عمالة ورواتب", 15],
      ["تسويق", 8],
      ["إيجار ومرافق", 7],
      ["تراخيص وتأسيس", 3],
      [reserve, 15],
    ],
  },
  {
    type: "trade",
    l: "تجارة",
    b: [
      ["بضاعة", 55],
      ["محل / مخزن وتجهيز", 10],
      ["إيجار", 8],
      ["عمالة", 8],
      ["تسويق", 6],
      ["نقل وشحن", 3],
      ["تراخيص", 2],
      [reserve, 8],
    ],
  },
];

/** A plan of another version may name a type that this one doesn't know. */
export const planTemplate = (type: string): PlanTemplate =>
  planTemplates.find((template) => template.type === type) ?? planTemplates[0]!;

export const templateBuckets = (type: string, newId: NewId): PlanBucket[] =>
  planTemplate(type).b.map(([n, pct]) => ({ id: newId("pb"), n, pct }));

const colours = [
  "#0f5f52",
  "#c99a2e",
  "#2e6fa8",
  "#8e4b9e",
  "#c0362c",
  "#3d8f5f",
  "#d9772b",
  "#5b6b8c",
  "#a3475b",
  "#7a8f2e",
  "#2b8f9b",
  "#8c6b3d",
];

/** Ties a bucket's part of the bar to its row. */
export const planColour = (place: number) => colours[place % colours.length]!;

const tenth = (number: number) => Math.round(number * 10) / 10 + 0;
/** What a damaged plan holds in the place of a number counts as 0. */
const percentOf = ({ pct }: Pick<PlanBucket, "pct">) => Number(pct) || 0;

export const percentTotal = (buckets: readonly PlanBucket[]) => round2(sumBy(buckets, percentOf));

const placeOfLargest = (numbers: readonly number[]) => numbers.indexOf(Math.max(...numbers));

/** The same shares as percents of one decimal that make exactly 100; the largest takes what rounding leaves. */
export function normalizePercents<Bucket extends PlanBucket>(buckets: Bucket[]): Bucket[] {
  const share = (bucket: Bucket) => Math.max(0, percentOf(bucket));
  const total = sumBy(buckets, share);
  if (!(total > 0)) return buckets;
  const shares = buckets.map((bucket) => tenth((share(bucket) / total) * 100));
  const rest = tenth(100 - round2(sumBy(shares, (pct) => pct)));
  const largest = placeOfLargest(shares);
  return buckets.map((bucket, place) => ({
    ...bucket,
    pct: tenth(shares[place]! + (place === largest ? rest : 0)),
  }));
}

/** Each bucket's money. Of a plan that makes 100 % the largest takes the rest, so that all is placed. */
export function bucketAmounts(capital: number, buckets: readonly PlanBucket[]): number[] {
  const amounts = buckets.map((bucket) => round2((capital * percentOf(bucket)) / 100));
  if (percentTotal(buckets) !== 100) return amounts;
  const rest = round2(capital - sumBy(amounts, (amount) => amount));
  const largest = placeOfLargest(amounts);
  return amounts.map((amount, place) => (place === largest ? round2(amount + rest) : amount));
}

// No phrases: what a part is known by
const reserveWords = ["احتياط"];
// No phrases: what a part is known by
const marketingWords = ["تسويق", "إعلان"];

export function planWarnings(buckets: readonly PlanBucket[]): string[] {
  if (buckets.length === 0) return [];
  const named = (...words: string[]) =>
    buckets.find(({ n }) => words.some((word) => n.includes(word)));
  const kept = named(...reserveWords);
  const marketing = named(...marketingWords);
  const total = percentTotal(buckets);
  return [
    (!kept || percentOf(kept) < 5) && "الاحتياطي أقل من 5%: غير آمن لمشروع جديد.",
    marketing && percentOf(marketing) > 25 && "التسويق أكتر من 25% من رأس المال.",
    buckets.some(({ n }) => !n.trim()) && "في بند بدون اسم.",
    total !== 100 && `مجموع النسب ${total}% وليس 100%. اضغط "ضبط المجموع 100%".`,
  ].filter((warning) => typeof warning === "string");
}
