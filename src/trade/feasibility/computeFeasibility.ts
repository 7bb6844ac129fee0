import { formatCount, formatMoney, formatSigned, round2 } from "../../core/values/numbers.ts";
import { findProjectIdea, type ProjectIdea } from "./projectIdeas.ts";
import {
  figureGaps,
  publishedAreas,
  publishedCapitalRanges,
  publishedPaybackMonths,
  publishedWorkforce,
} from "./publishedFigures.ts";
import { type FeasibilityStudy, inputValue, studyCapital, studyMark } from "./study.ts";
import { ideaInputs, inputUnit } from "./studyInputs.ts";

export const monthlyNetLabel = "صافي شهري";
export const yearlyNetLabel = "صافي سنوي";
export const paybackLabel = "الاسترداد";
export const capacityLabel = "الطاقة";

export type Labelled = readonly [label: string, value: string];

export interface FeasibilityResult {
  /** Name of the idea. */
  nm: string;
  /** Capital. */
  C: number;
  kpis: Labelled[];
  secs: { t: string; rows: (readonly [label: string, value: string, note: string])[] }[];
  /** Figures that the user still has to type. */
  todo: string[];
  warn: string;
  ref: IdeaReference | undefined;
  /** What the study assumes, with its source and date. */
  srcs: { l: string; v: string; s: string; d: string }[];
}

export interface IdeaReference {
  r: (readonly [label: string, value: string, source: string, date: string])[];
  /** Figures that are not available. */
  g: string[];
}

const ownFigure = "رقم كتبته إنت";

/** A first estimate. Nothing until a capital is typed; what depends on a missing figure is left out, never taken as 0. */
export function computeFeasibility(study: FeasibilityStudy): FeasibilityResult | undefined {
  const C = studyCapital(study);
  if (!(C > 0)) return undefined;
  const idea = findProjectIdea(study.typ);
  const mark = studyMark(study);
  const money = (amount: number) => `${formatSigned(amount)} ${mark}`;
  const inputs = ideaInputs(idea).map((input) => ({ input, value: inputValue(study, input) }));
  const value = (key: string) => inputs.find(({ input }) => input.k === key)?.value;

  const sums = workOut(idea, value);
  const { gross, wages, net, building, investment } = sums;
  const capacity = value("cr");
  const payback = net === undefined || investment === undefined ? undefined : investment / net;
  const isEarning = net !== undefined && net > 0;
  const kpis: (Labelled | undefined)[] = [
    net === undefined ? undefined : [monthlyNetLabel, money(net)],
    net === undefined ? undefined : [yearlyNetLabel, money(round2(net * 12))],
    payback === undefined
      ? undefined
      : [
          paybackLabel,
          isEarning ? `${formatMoney(Math.round(payback * 10) / 10)} شهر` : "مفيش ربح",
        ],
    capacity === undefined ? undefined : [capacityLabel, `${formatCount(capacity)} وحدة/شهر`],
  ];
  const rows = (list: readonly (readonly [string, number | undefined, string?])[]) =>
    list.flatMap(([label, amount, note = ""]) =>
      amount === undefined ? [] : [[label, money(amount), note] as const],
    );
  const secs = [
    {
      t: "حساب الشهر",
      rows: rows([
        ["مجمل الربح", gross],
        ["مصاريف ثابتة", value("fx")],
        ["أجور العمال", wages, product(value("hc"), value("wage"))],
        [monthlyNetLabel, net],
      ]),
    },
    {
      t: "تكلفة البداية",
      rows: rows([
        ["معدات وتجهيز", value("eq")],
        ["تأسيس وتراخيص", value("pre")],
        ["بضاعة وخامات أول مدة", value("st")],
        ["أرض ومباني", building, product(value("area"), plus(value("bc"), value("lp")))],
        ["إجمالي تكلفة البداية", investment],
        ["الباقي من رأس المال", investment === undefined ? undefined : round2(C - investment)],
      ]),
    },
  ];
  const isNeeded = (key: string) =>
    !((value("area") === 0 && /^(bc|lp)$/.test(key)) || (value("hc") === 0 && key === "wage"));
  return {
    nm: idea.n,
    C,
    kpis: kpis.filter((kpi) => kpi !== undefined),
    secs: secs.filter((section) => section.rows.length > 0),
    todo: inputs
      .filter((row) => row.value === undefined && isNeeded(row.input.k))
      .map(({ input }) => input.l),
    warn:
      investment !== undefined && investment > C
        ? `تكلفة البداية أعلى من رأس مالك بـ ${money(round2(investment - C))}.`
        : "",
    ref: ideaReference(idea),
    srcs: [
      { l: "رأس المال", v: money(C), s: ownFigure, d: "" },
      ...inputs.flatMap(({ input, value: amount }) => {
        if (amount === undefined) return [];
        const isTyped = study.v[input.k]?.trim();
        const v = `${formatSigned(amount)} ${inputUnit(input, mark)}`.trim();
        const source = isTyped ? { s: ownFigure, d: "" } : { s: input.s, d: input.d ?? "" };
        return [{ l: input.l, v, ...source }];
      }),
    ],
  };
}

type Amount = number | undefined;

/** The sums of a study; undefined wherever a figure is missing. */
function workOut({ t }: ProjectIdea, value: (key: string) => Amount) {
  const gross =
    t === "sell"
      ? times(value("rv"), times(value("gm"), 0.01))
      : times(value("cr"), minus(value("sl"), value("cc"), t === "farm" ? value("fd") : 0));
  const wages = times(value("hc"), value("wage"));
  const building = t === "sell" ? 0 : times(value("area"), plus(value("bc"), value("lp")));
  return {
    gross: rounded(gross),
    wages: rounded(wages),
    net: rounded(minus(gross, value("fx"), wages)),
    building: t === "sell" ? undefined : rounded(building),
    investment: rounded(plus(value("eq"), value("pre"), value("st"), building)),
  };
}

/** "2 × 7,000", for who wonders where a sum comes from. */
const product = (one: Amount, other: Amount) =>
  one && other ? `${formatMoney(one)} × ${formatMoney(other)}` : "";

const rounded = (amount: Amount) => (amount === undefined ? undefined : round2(amount));

const plus = (...amounts: Amount[]): Amount =>
  amounts.reduce<Amount>(
    (sum, amount) => (sum === undefined || amount === undefined ? undefined : sum + amount),
    0,
  );

const minus = (from: Amount, ...amounts: Amount[]): Amount => {
  const taken = plus(...amounts);
  return from === undefined || taken === undefined ? undefined : from - taken;
};

/** None of something costs nothing, whatever its price. */
const times = (one: Amount, other: Amount): Amount => {
  if (one === 0 || other === 0) return 0;
  return one === undefined || other === undefined ? undefined : one * other;
};

const range = (least: number, most: number) =>
  least === most ? formatMoney(least) : `${formatMoney(least)} إلى ${formatMoney(most)}`;

/** What is published about this kind of project. */
function ideaReference({ k }: ProjectIdea): IdeaReference | undefined {
  const capital = publishedCapitalRanges[k];
  const payback = publishedPaybackMonths[k];
  const workforce = publishedWorkforce[k];
  const area = publishedAreas[k];
  const gap = figureGaps[k];
  if (!capital && !gap) return undefined;
  const [least = 0, most = 0, source = "", date = ""] = capital ?? [];
  return {
    r: [
      ...(capital ? [["رأس المال", `${range(least, most)} ج`, source, date] as const] : []),
      ...(payback ? [[paybackLabel, `${payback[0]} شهر`, payback[1], payback[2]] as const] : []),
      ...(workforce
        ? [["العمالة", range(workforce[0], workforce[1]), workforce[2], date] as const]
        : []),
      ...(area ? [["المساحة", area, source, date] as const] : []),
    ],
    g: gap ? [gap] : [],
  };
}
