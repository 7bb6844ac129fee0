import { expect, test } from "vitest";

import { countingIds } from "../../../test/builders.ts";
import { loadEnglish } from "../../core/language/translate.ts";
import { computeFeasibility } from "./computeFeasibility.ts";
import {
  type FitPreferences,
  fittingIdeas,
  formatLargeAmount,
  ideaFitScore,
  weightedFitScore,
} from "./ideaFit.ts";
import { feasibilitySectors, findProjectIdea, projectIdeas, sectorIcons } from "./projectIdeas.ts";
import { feasibilitySensitivity } from "./sensitivity.ts";
import {
  defaultFeasibilityStudy,
  type FeasibilityStudy,
  readSavedStudies,
  readStudy,
  withSavedStudy,
} from "./study.ts";
import { inPaperLanguage, studiesComparison, studyDocument, studySheet } from "./studyPapers.ts";

const study = (fields: Partial<FeasibilityStudy>): FeasibilityStudy => ({
  ...defaultFeasibilityStudy,
  cap: "100,000",
  ...fields,
});
/** Earns 10,000 a month on an investment of 60,000. */
const shop = study({
  v: { rv: "١٠٠٬٠٠٠", gm: "25", fx: "8,000", hc: "1", eq: "40000", pre: "5000", st: "15000" },
});
const kpis = (one: FeasibilityStudy) => Object.fromEntries(computeFeasibility(one)?.kpis ?? []);

test("a shop's study is worked out from its own figures and the published wage", () => {
  expect(kpis(shop)).toEqual({
    "صافي شهري": "10,000 ج",
    "صافي سنوي": "120,000 ج",
    الاسترداد: "6 شهر",
  });
  const result = computeFeasibility(shop);
  expect([result?.todo, result?.warn]).toEqual([[], ""]);
  expect(computeFeasibility({ ...shop, cap: "50000" })?.warn).toContain("10,000 ج");
  for (const cap of ["", "0", "1O0"]) expect(computeFeasibility({ ...shop, cap })).toBeUndefined();
});

test("what depends on a missing figure is left out, and a loss is never paid back", () => {
  const missing = study({ v: { ...shop.v, fx: "", st: "5 كيلو" } });
  expect(kpis(missing)).toEqual({});
  expect(computeFeasibility(missing)?.todo).toHaveLength(2);
  // The published wage is in pounds.
  expect(computeFeasibility({ ...shop, cur: "USD" })?.todo).toEqual(["أجر العامل الشهري"]);
  const losing = kpis(study({ v: { ...shop.v, gm: "10" } }));
  expect(losing["صافي شهري"]).toBe("-5,000 ج");
  expect(losing.الاسترداد).toContain("مفيش");
});

test("a farm pays for feed, and what is rented needs no price of land", () => {
  const v = {
    cr: "1000",
    sl: "100",
    cc: "20",
    fd: "50",
    fx: "10000",
    hc: "0",
    eq: "60000",
    pre: "0",
    st: "0",
    area: "0",
  };
  const farm = study({ typ: "k31", v });
  expect(kpis(farm)).toMatchObject({ "صافي شهري": "20,000 ج", الاسترداد: "3 شهر" });
  expect(computeFeasibility(farm)?.todo).toEqual([]);
  const built = study({ typ: "k31", v: { ...v, area: "10", lp: "500" } });
  expect(kpis(built).الاسترداد).toBe("6 شهر");
});

test("the catalogue keeps its keys apart and fills every sector", () => {
  expect(new Set(projectIdeas.map(({ k }) => k)).size).toBe(projectIdeas.length);
  expect(feasibilitySectors).toEqual(Object.keys(sectorIcons));
  expect(findProjectIdea("k3").k).toBe("k9");
  expect(findProjectIdea("farm").t).toBe("farm");
});

const easy: FitPreferences = { pr: "any", sec: [], mx: "c", rk: "h" };

test.each([
  { capital: 300_000, gives: 40 },
  { capital: 1_000_000, gives: 40 },
  { capital: 1_000_001, gives: 25 },
  { capital: 240_001, gives: 15 },
  { capital: 240_000, gives: 0 },
])("a capital of $capital gives $gives points for a supermarket", ({ capital, gives }) => {
  expect(ideaFitScore(capital, easy, "k1").P.cap).toBe(gives);
});

test.each<{ answer: Partial<FitPreferences>; capital?: number; part: string; gives: number }>([
  { answer: { pr: "quick" }, part: "pb", gives: 15 },
  { answer: {}, part: "pb", gives: 10 },
  { answer: {}, part: "sec", gives: 5 },
  { answer: { sec: ["تجارة وتجزئة"] }, part: "sec", gives: 10 },
  { answer: { sec: ["خدمات"] }, part: "sec", gives: 0 },
  { answer: { mx: "a" }, part: "lab", gives: 5 },
  { answer: { rk: "l" }, capital: 360_000, part: "risk", gives: 10 },
  { answer: { rk: "l" }, capital: 359_999, part: "risk", gives: 5 },
  { answer: { rk: "m" }, capital: 200_000, part: "risk", gives: 5 },
])("$answer gives $gives for $part", ({ answer, capital = 300_000, part, gives }) => {
  const { P } = ideaFitScore(capital, { ...easy, ...answer }, "k1");
  expect(P[part as keyof typeof P]).toBe(gives);
});

test("a score counts each part by its weight", () => {
  const { sc, P } = ideaFitScore(300_000, easy, "k1");
  expect(weightedFitScore(P)).toBe(sc);
  expect(weightedFitScore(P, { cap: 0, data: 0, pb: 0, sec: 0, lab: 0, risk: 0 })).toBe(0);
  const best = fittingIdeas(300_000, easy, 5);
  expect(best).toHaveLength(5);
  expect(best[0]?.idea.k).toBe("k1");
  expect([2_051_000_000, 36_771_700, 1_500_000, 75_000].map(formatLargeAmount)).toEqual([
    "2.05 مليار",
    "36.77 مليون",
    "1.5 مليون",
    "75,000",
  ]);
});

test("the figures that matter most are found by moving each", () => {
  const found = feasibilitySensitivity(shop, 10);
  expect(found?.netL).toBe("صافي شهري");
  expect(found?.rows[0]).toMatchObject({ lo: "7,500 (-25%)", hi: "12,500 (+25%)", sw: 5000 });
  // The first stock, and what only is bought once, moves no month.
  expect(found?.rows.map(({ l }) => l)).toEqual([
    "مبيعات الشهر",
    "هامش الربح من البيع",
    "مصاريف ثابتة في الشهر (إيجار، كهربا...)",
    "عدد العمال",
    "أجر العامل الشهري",
  ]);
  // 90,000 × 22.5 % − 8,800 − 1.1 × 7,700
  expect(found?.scen.map(({ net }) => net)).toEqual(["2,980 ج", "10,000 ج", "17,380 ج"]);
  expect(feasibilitySensitivity(study({}), 10)).toBeUndefined();
});

test("a study is read whatever is stored, and thirty copies are kept", () => {
  expect(readStudy(null)).toEqual(defaultFeasibilityStudy);
  expect(readStudy({ cap: 5000, v: null, typ: 3 })).toEqual({
    ...defaultFeasibilityStudy,
    cap: "5000",
    typ: "3",
  });
  expect(readSavedStudies([null, { name: "أ", i: { cap: "7" } }])).toMatchObject([
    { name: "أ", i: { cap: "7", v: {} } },
  ]);
  const copy = { id: "fs-0", name: "", at: 0, i: shop };
  const saved = withSavedStudy(Array(30).fill(copy), " محل ", shop, 5, countingIds());
  expect([saved.length, saved[0]?.name]).toEqual([30, "محل"]);
});

test("the files hold the whole study", () => {
  const result = computeFeasibility({ ...shop, typ: "k1" })!;
  const sheet = studySheet(shop, result, feasibilitySensitivity(shop, 20)).map((row) => row[0]);
  for (const title of ["الملخص", "حساب الشهر", "أرقام منشورة لنوع المشروع", "الافتراضات ومصادرها"])
    expect(sheet).toContain(title);
  expect(sheet).toContain("حساسية صافي شهري لكل رقم (±20%)");
  const copy = { id: "fs-1", name: "محل", at: 0, i: shop };
  const [table] = studiesComparison([copy, { ...copy, i: study({ cap: "" }) }]).blocks;
  expect(table).toMatchObject({
    rows: [
      ["1", "محل", "مشروع تاني", "100,000 ج", "-", "120,000 ج /سنة", "6 شهر", "0"],
      ["2", "محل", "مشروع تاني", "0 ج", "-", "-", "-", "0"],
    ],
  });
});

test("an English paper leaves nothing in Arabic but the name of the study", async () => {
  await loadEnglish();
  const named = { ...shop, name: "مخبز الشركة" };
  const papers = [...projectIdeas.map(({ k }) => k), "k9"].flatMap((typ) =>
    ["900", "5000000"].flatMap((cap) => {
      const one = { ...named, typ, cap };
      const paper = studyDocument(one, computeFeasibility(one)!, feasibilitySensitivity(one, 10));
      const saved = { id: "fs-1", name: "مخبز الشركة", at: 0, i: one };
      return [
        inPaperLanguage(paper, undefined, "en"),
        inPaperLanguage(studiesComparison([saved]), 1, "en"),
      ];
    }),
  );
  const words = JSON.stringify(papers).replaceAll("مخبز الشركة", "");
  expect(words.match(/[\u0600-\u06ff][\u0600-\u06ff ]*/g)).toBeNull();
});
