/*
 * Shows how a study's net reacts when its figures change by a percentage. feasibilitySensitivity
 * computes the study as it stands, then again on changed copies: one input at a time for the rows,
 * and all revenue and cost inputs together for the scenarios. Results are read back from the
 * displayed KPIs, found by label and parsed from text, so a figure is only as exact as its
 * display.
 */
import { formatSigned } from "../../core/values/numbers.ts";
import {
  computeFeasibility,
  type FeasibilityResult,
  monthlyNetLabel,
  paybackLabel,
  yearlyNetLabel,
} from "./computeFeasibility.ts";
import { findProjectIdea } from "./projectIdeas.ts";
import { type FeasibilityStudy, inputValue, parseStudyNumber } from "./study.ts";
import { costInputKeys, ideaInputs, revenueInputKeys } from "./studyInputs.ts";

export const sensitivityPercents = [5, 10, 20, 30] as const;

export interface SensitivityResult {
  pct: number;
  baseNet: string;
  /** Which net is compared. */
  netL: string;
  /**
   * At most mostRows of them, the widest swing first.
   */
  rows: SensitivityRow[];
  /**
   * Cautious, current and optimistic, in this order.
   */
  scen: Scenario[];
}

export interface SensitivityRow {
  l: string;
  /** The net with the input lowered and raised, and how far these two lie apart. */
  lo: string;
  hi: string;
  sw: number;
}

export interface Scenario {
  n: string;
  net: string;
  pb: string;
}

const mostRows = 8;
const notAvailable = "غير متاح";

/**
 * Needs the exact label, so callers pass the constants exported by computeFeasibility. Undefined
 * if there is no result or no such KPI.
 */
export const kpiValue = (result: FeasibilityResult | undefined, label: string) =>
  result?.kpis.find(([own]) => own === label)?.[1];

/** How the net moves when the user's own figures do; nothing while the study has no net. */
export function feasibilitySensitivity(
  study: FeasibilityStudy,
  pct: number,
): SensitivityResult | undefined {
  const base = computeFeasibility(study);
  const kpi = base?.kpis.find(([label]) => label === yearlyNetLabel || label === monthlyNetLabel);
  if (!kpi) return undefined;
  const [netL, baseNet] = kpi;
  const baseAmount = parseStudyNumber(baseNet);
  if (Number.isNaN(baseAmount)) return undefined;

  const inputs = ideaInputs(findProjectIdea(study.typ));
  // Recomputes a copy of the study with each input multiplied by its factor. A published default
  // is written out as if typed: a wage of 7000 at 0.9 becomes "6300.000000". Inputs with factor 1
  // or without a value stay as they are.
  const varied = (factorOf: (key: string) => number) => {
    // A copy, because the loop below writes into it and the caller's study must keep its typed
    // figures.
    const v = { ...study.v };
    for (const input of inputs) {
      const value = inputValue(study, input);
      const factor = factorOf(input.k);
      if (value !== undefined && factor !== 1) v[input.k] = plainText(value * factor);
    }
    return computeFeasibility({ ...study, v });
  };
  // Reads the same net as the base, yearly or monthly, so that the two are comparable; NaN when a
  // changed study no longer shows it.
  const netOf = (result: FeasibilityResult | undefined) =>
    parseStudyNumber(kpiValue(result, netL) ?? "");
  const [less, more] = [1 - pct / 100, 1 + pct / 100];

  // First stock ("st") gets no row, nor does an input that is missing or 0, as a percentage of 0
  // changes nothing.
  const rows = inputs
    .filter((input) => input.k !== "st" && (inputValue(study, input) ?? 0) > 0)
    .flatMap(({ k, l }): SensitivityRow[] => {
      // Nothing is rounded to whole units: 3 workers less 10% go into the computation as 2.7.
      const [low, high] = [less, more].map((factor) =>
        netOf(varied((key) => (key === k ? factor : 1))),
      ) as [number, number];
      // The sum is NaN as soon as either net is, so one test covers both. An input that moves
      // neither net is left out too.
      if (Number.isNaN(low + high) || (low === baseAmount && high === baseAmount)) return [];
      const [lo, hi] = [changedNet(low, baseAmount), changedNet(high, baseAmount)];
      return [{ l, lo, hi, sw: Math.abs(high - low) }];
    })
    .sort((a, b) => b.sw - a.sw)
    .slice(0, mostRows);

  const scenario = (n: string, result: FeasibilityResult | undefined): Scenario => ({
    n,
    net: kpiValue(result, netL) ?? notAvailable,
    pb: kpiValue(result, paybackLabel) ?? "-",
  });
  // Inputs in neither key list, such as "area" and "st", keep their value in every scenario.
  const both = (revenue: number, cost: number) =>
    varied((key) =>
      revenueInputKeys.includes(key) ? revenue : costInputKeys.includes(key) ? cost : 1,
    );
  return {
    pct,
    baseNet,
    netL,
    rows,
    scen: [
      scenario(`متحفظ (الإيراد -${pct}% والتكاليف +${pct}%)`, both(less, more)),
      scenario("الأساسي (أرقامك الحالية)", base),
      scenario(`متفائل (الإيراد +${pct}% والتكاليف -${pct}%)`, both(more, less)),
    ],
  };
}

/** Never as "1e-7", which would read as 1. */
const plainText = (value: number) => value.toFixed(6);

function changedNet(net: number, base: number): string {
  // Dividing by the absolute base keeps the sign right for a loss: from -1000 to -500 is +50%. A
  // base of 0 has no percentage and shows 0.
  const change = base === 0 ? 0 : Math.round(((net - base) / Math.abs(base)) * 100) + 0;
  return `${formatSigned(Math.round(net))} (${net >= base ? "+" : ""}${change}%)`;
}
