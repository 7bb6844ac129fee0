import type { ProjectTask } from "./settings.ts";

/** Where the owner's own tools lie on the device. */
export const dailyToolsKey = "acct.dtk.v1";

/** The owner's own tools: planner, price watch, checklists, jobs and content. Dates are 2026-03-05, "" for none. */
export interface DailyTools {
  cv: string;
  /** Skills that job adverts ask for, one a line. */
  sk: string;
  fl: PortfolioRow[];
  cl: Checklist[];
  mk: MarketNote[];
  wl: WatchRule[];
  /** Daily digests: "dg-" and the date. */
  wk: Record<string, unknown>;
  pw: PriceWatchItem[];
  jb: JobApplication[];
  ct: ContentItem[];
  tk: PlannerTask[];
  nw: NewsItem[];
  /** Articles of earlier versions; they stand in `ct` now. */
  ar: [];
  /** Projects of earlier versions, until they have moved to the settings. */
  pj: OldProject[];
}

export interface PlannerTask {
  id: string;
  t: string;
  d: string;
  /** 09:30, or "". */
  tm: string;
  /** An appointment, no task. */
  ap: boolean;
  /** When it was ticked off, ms; 0 while it is open. */
  dn: number;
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

export interface JobApplication {
  id: string;
  t: string;
  /** Company. */
  co: string;
  link: string;
  st: string;
  /** How well the CV fits. */
  fit: string;
  letter: string;
  /** When it was added. */
  d: string;
}

export interface ContentItem {
  id: string;
  t: string;
  /** Post, article, script or story. */
  k: string;
  /** Platform. */
  pf: string;
  /** The draft. */
  b: string;
  /** When it is to appear. */
  d: string;
  st: string;
  /** How it did. */
  perf: string;
}

export interface NewsItem {
  id: string;
  t: string;
  src: string;
  url: string;
  d: string;
  /** 3 very important, 2 important, 1 usual. */
  imp: number;
  why: string;
  /** What the owner could make of it. */
  opp: string;
}

/** "f" is a piece of work; "p" a quotation and any other kind an invoice of an earlier version. */
export interface PortfolioRow {
  id: string;
  k: string;
  a: string;
  b: string;
  amt: number;
  d: string;
  st: string;
}

export interface Checklist {
  id: string;
  /** "ph" films and photos, "ps" trips and purchases. */
  g: string;
  t: string;
  k: string;
  d: string;
  bud: number;
  note: string;
  it: ChecklistItem[];
}

export interface ChecklistItem {
  id: string;
  t: string;
  dn: boolean;
}

export interface MarketNote {
  id: string;
  k: string;
  t: string;
  note: string;
  d: string;
}

/** What the owner would like to have watched. Nothing runs it: `on` is always false. */
export interface WatchRule {
  id: string;
  k: string;
  q: string;
  fq: string;
  ch: string;
  th: string;
  on: boolean;
}

export interface OldProject {
  id: string;
  n: string;
  own: string;
  bud: number;
  sp: number;
  cur: string;
  dl: string;
  pr: number;
  c: number;
  ts: ProjectTask[];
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
