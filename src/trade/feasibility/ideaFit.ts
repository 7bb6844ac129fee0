/*
 * Rates how well a project idea suits a user's capital and preferences, and ranks the ideas by
 * that rating. ideaFitScore asks one helper per component for its points and an optional sentence,
 * then adds the points up and sorts the sentences into reasons and warnings. The table of
 * components sets the order of those sentences and the highest points used for weighting.
 * fittingIdeas leaves out ideas without a published capital range before it scores the others,
 * because ideaFitScore can't work without one. It ranks by weightedFitScore over the separate
 * points, which equals the plain sum while no weights are given.
 */
import { formatQuantity, sumBy } from "../../core/values/numbers.ts";
import { findProjectIdea, projectIdeas } from "./projectIdeas.ts";
import {
  publishedCapitalRanges,
  publishedPaybackMonths,
  publishedWorkforce,
} from "./publishedFigures.ts";

export interface FitPreferences {
  /** "quick" for a quick payback. */
  pr: string;
  /** Sectors that the user knows or likes. */
  sec: readonly string[];
  /** How many workers he can manage: "a" up to 3, "b" up to 10, else any number. */
  mx: string;
  /** Risk: "l" low, "m" medium, else high. */
  rk: string;
}

/**
 * The highest points add up to 100 (40 + 20 + 15 + 10 + 5 + 10), so an unweighted sum can be read
 * as a percentage. Changing one max shifts every weighted score, since they are divided by this
 * total.
 */
export const fitScoreComponents = [
  { k: "cap", l: "ملاءمة رأس المال", max: 40 },
  { k: "data", l: "جودة البيانات", max: 20 },
  { k: "pb", l: "سرعة الاسترداد", max: 15 },
  { k: "sec", l: "القطاع", max: 10 },
  { k: "lab", l: "العمالة", max: 5 },
  { k: "risk", l: "الاحتياطي والمخاطرة", max: 10 },
] as const;

/**
 * The keys come from the table above, so a component added there doesn't compile in ideaFitScore
 * until it is given points.
 */
export type FitScoreParts = Record<(typeof fitScoreComponents)[number]["k"], number>;

export interface IdeaFit {
  sc: number;
  /** Reasons and warnings. */
  rs: string[];
  ws: string[];
  /**
   * Points by component, kept apart so that weightedFitScore can weigh them again without a new
   * scoring.
   */
  P: FitScoreParts;
}

/** What a component gives, with the sentence that says why. */
type Points = readonly [points: number, reason?: string, warning?: string];

/** Only for ideas with a published capital. */
export function ideaFitScore(capital: number, preferences: FitPreferences, key: string): IdeaFit {
  // Destructuring throws for a key without a published range, so callers must check for one first.
  const [least, most] = publishedCapitalRanges[key]!;
  const found: Record<keyof FitScoreParts, Points> = {
    cap: capitalPoints(capital, least, most),
    data:
      findProjectIdea(key).q === "P"
        ? [12, "", "بيانات جزئية، باقي الأرقام تكتبها إنت"]
        : [0, "", "بيانات غير موثقة"],
    pb: paybackPoints(key, preferences),
    sec: sectorPoints(key, preferences),
    lab: workforcePoints(key, preferences),
    risk: riskPoints(capital, least, preferences),
  };
  // Follows the order of the table, not that of the object above, so both sentence lists come out
  // in table order.
  const points = fitScoreComponents.map(({ k }) => found[k]);
  return {
    sc: sumBy(points, ([own]) => own),
    rs: points.map(([, reason = ""]) => reason).filter(Boolean),
    ws: points.map(([, , warning = ""]) => warning).filter(Boolean),
    P: Object.fromEntries(fitScoreComponents.map(({ k }) => [k, found[k][0]])) as FitScoreParts,
  };
}

/**
 * For a range of 100,000 to 300,000: 350,000 gives 25, 100,000 gives 40, 90,000 gives 15, and
 * 80,000 gives 0 because the last comparison is strict. Capital above the range scores less than
 * capital inside it.
 */
function capitalPoints(capital: number, least: number, most: number): Points {
  if (capital > most) return [25, "رأس مالك أعلى من النطاق، تقدر تكبّر الحجم أو تحتفظ باحتياطي"];
  if (capital >= least) return [40, "رأس مالك جوه النطاق المنشور"];
  return capital > least * 0.8
    ? [15, "", "رأس مالك أقل من الحد الأدنى المنشور بأقل من 20%، محتاج تمويل بسيط"]
    : [0, "", "رأس مالك أقل بكتير من الحد الأدنى المنشور"];
}

/**
 * The length of the payback counts only for a user who wants a quick one: 18 months give 15, 30
 * give 8 and 48 give 3. Others get 10 for any published payback.
 */
function paybackPoints(key: string, { pr }: FitPreferences): Points {
  const payback = publishedPaybackMonths[key];
  if (!payback) return [0, "", "مدة الاسترداد غير منشورة، مش محسوبة في الدرجة"];
  const [months, source] = payback;
  const quick = months <= 24 ? 15 : months <= 36 ? 8 : 3;
  return [pr === "quick" ? quick : 10, `استرداد منشور حوالي ${months} شهر (${source})`];
}

/**
 * Without chosen sectors the idea gets half the points and no sentence, so that ideas are neither
 * favoured nor warned about.
 */
function sectorPoints(key: string, { sec }: FitPreferences): Points {
  if (sec.length === 0) return [5];
  return sec.includes(findProjectIdea(key).s)
    ? [10, "في قطاع عندك فيه خبرة أو اهتمام"]
    : [0, "", "خارج القطاعات اللي اخترتها"];
}

/**
 * The upper end of the published range decides: 2 to 5 workers fail for "a", since 5 is more than
 * 3.
 */
function workforcePoints(key: string, { mx }: FitPreferences): Points {
  const workforce = publishedWorkforce[key];
  if (!workforce) return [0, "", "عدد العمال غير منشور"];
  const [least, most] = workforce;
  const manageable = mx === "a" ? 3 : mx === "b" ? 10 : 1000;
  return most <= manageable
    ? [5, `العمالة المنشورة ${least === most ? least : `${least} إلى ${most}`} تناسب قدرتك`]
    : [0, "", `العمالة المنشورة ${most} أكتر من اللي تقدر تديره`];
}

/**
 * With a minimum of 100,000 and low risk, 120,000 gives 10, 110,000 gives 5 and 90,000 gives 0,
 * the last two with a warning. Medium risk asks only for the minimum itself, and any other value
 * gives full points whatever the capital.
 */
function riskPoints(capital: number, least: number, { rk }: FitPreferences): Points {
  if (rk === "m") return [capital >= least ? 10 : 5];
  if (rk !== "l") return [10];
  // In whole numbers: 1.2 times a sum is not always the sum that was meant.
  if (capital * 10 >= least * 12) return [10, "عندك احتياطي 20% فوق الحد الأدنى"];
  return [capital >= least ? 5 : 0, "", "مفيش احتياطي كافي لمستوى مخاطرة منخفض"];
}

/** 0 to 100. A component without a weight counts once, one of weight 0 not at all. */
export function weightedFitScore(
  parts: FitScoreParts,
  weights: Partial<FitScoreParts> = {},
): number {
  // With ?? a weight of 0 stays 0; || would turn it into 1.
  const weight = (k: keyof FitScoreParts) => weights[k] ?? 1;
  const most = sumBy(fitScoreComponents, ({ k, max }) => weight(k) * max);
  const own = sumBy(fitScoreComponents, ({ k }) => weight(k) * parts[k]);
  // With every weight at 0 there is nothing to divide by, and the score is 0 instead of NaN.
  return most === 0 ? 0 : Math.round((own / most) * 100);
}

/** The ideas that suit best, of those whose capital is published. */
export const fittingIdeas = (capital: number, preferences: FitPreferences, count: number) =>
  projectIdeas
    .filter(({ k }) => publishedCapitalRanges[k])
    .map((idea) => ({ idea, ...ideaFitScore(capital, preferences, idea.k) }))
    .sort((a, b) => weightedFitScore(b.P) - weightedFitScore(a.P))
    .slice(0, count);

/** 1.5 مليون */
export function formatLargeAmount(amount: number): string {
  // Going back through Number drops trailing zeros: 1,500,000 becomes "1.50" and then "1.5".
  const short = (unit: number) => String(Number((amount / unit).toFixed(2)));
  // The larger unit is tested first, since a billion would pass the test for a million too.
  if (amount >= 1e9) return `${short(1e9)} مليار`;
  if (amount >= 1e6) return `${short(1e6)} مليون`;
  return formatQuantity(amount);
}
