import { completeList, completeRecord, isRecord, shapeOf } from "../../core/records/complete.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import type { NewId } from "../../core/values/ids.ts";
import { readTypedNumber } from "../../core/values/numbers.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { findProjectIdea } from "./projectIdeas.ts";
import { type FeasibilityInput, ideaInputs } from "./studyInputs.ts";

export interface FeasibilityStudy {
  /** Key of the idea. */
  typ: string;
  name: string;
  /** Capital as typed. */
  cap: string;
  cur: string;
  /** By input: what the user typed; nothing where the published figure holds. */
  v: Record<string, string>;
}

export interface SavedFeasibilityStudy {
  id: string;
  name: string;
  /** When it was saved, ms. */
  at: number;
  i: FeasibilityStudy;
}

export const studyCurrencies = ["EGP", "USD", "KWD", "SAR", "AED", "EUR"];

export const defaultFeasibilityStudy: FeasibilityStudy = {
  typ: "k9",
  name: "",
  cap: "",
  cur: "EGP",
  v: {},
};

const studySample = { ...defaultFeasibilityStudy, v: { "*": "" } };
const studyShape = shapeOf(studySample);
const savedShape = shapeOf({ id: "", name: "", at: 0, i: studySample });

/** Both lie in small texts that an older version or a backup may have written. */
export const readStudy = (stored: unknown) =>
  completeRecord(isRecord(stored) ? stored : {}, studyShape) as unknown as FeasibilityStudy;

export const readSavedStudies = (stored: unknown) =>
  completeList(
    Array.isArray(stored) ? stored : [],
    savedShape,
    "fs",
  ) as unknown as SavedFeasibilityStudy[];

const mostSaved = 30;

export const withSavedStudy = (
  saved: readonly SavedFeasibilityStudy[],
  name: string,
  study: FeasibilityStudy,
  at: number,
  newId: NewId,
): SavedFeasibilityStudy[] =>
  [{ id: newId("fs"), name: name.trim(), at, i: study }, ...saved].slice(0, mostSaved);

/** NaN without a number; a unit may follow it. */
export const parseStudyNumber = (text: string) => readTypedNumber(text);

/** A study that was saved with "12,5" keeps its figures, but a new one isn't made of it. */
export const hasUnclearFigure = ({ typ, cap, v }: FeasibilityStudy) =>
  [cap, ...ideaInputs(findProjectIdea(typ)).map(({ k }) => v[k] ?? "")].some(isUnclearNumber);

const hasLetters = (text: string) => /\p{L}/u.test(text);

export const studyName = ({ name, typ }: FeasibilityStudy) => name || findProjectIdea(typ).n;

export const studyMark = ({ cur }: FeasibilityStudy) => currencySymbol(cur);

/** A capital that nobody could mean, such as "1O0", is none. */
export const studyCapital = ({ cap }: FeasibilityStudy) =>
  hasLetters(cap) ? Number.NaN : parseStudyNumber(cap);

/**
 * What an input stands at: the typed figure, else the published one. That is in pounds and never converted, so a study
 * in another currency has only typed ones. Nothing where a figure is still missing.
 */
export function inputValue(study: FeasibilityStudy, input: FeasibilityInput): number | undefined {
  const typed = study.v[input.k]?.trim() ?? "";
  if (!typed) return study.cur === "EGP" ? input.def : undefined;
  const value = hasLetters(typed) ? Number.NaN : parseStudyNumber(typed);
  return Number.isNaN(value) ? undefined : value;
}
