import type { StoredRecord } from "./stored.ts";

/** The owner's own tools: planner, price watch, checklists, jobs and content. Dates are 2026-03-05. */
export interface DailyTools {
  /** CV and skills, as texts. */
  cv: string;
  sk: string;
  /** Portfolio, checklists, market notes, watch rules. */
  fl: StoredRecord[];
  cl: StoredRecord[];
  mk: StoredRecord[];
  wl: StoredRecord[];
  /** Daily digests by key. */
  wk: Record<string, unknown>;
  pw: PriceWatchItem[];
  /** Jobs, content, tasks, news. */
  jb: StoredRecord[];
  ct: StoredRecord[];
  tk: StoredRecord[];
  nw: StoredRecord[];
  /** Articles and projects of earlier versions. */
  ar: StoredRecord[];
  pj: StoredRecord[];
}

/** A product that the owner wants to buy. */
export interface PriceWatchItem {
  id: string;
  n: string;
  cur: string;
  /** Budget; 0 for none. */
  tg: number;
  link: string;
  note: string;
  h: PriceReading[];
}

export interface PriceReading {
  d: string;
  p: number;
  /** Shipping. */
  sh: number;
}

export const defaultDailyTools: DailyTools = {
  cv: "",
  sk: "",
  fl: [],
  cl: [],
  mk: [],
  wl: [],
  wk: {},
  pw: [],
  jb: [],
  ct: [],
  tk: [],
  nw: [],
  ar: [],
  pj: [],
};
