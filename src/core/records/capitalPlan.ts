import type { Sample } from "./complete.ts";

/** How a starting capital is divided. Planning only: nothing of it is posted. */
export interface CapitalPlan {
  /** Starts "pl-". */
  id: string;
  name: string;
  /** Key of a template. */
  type: string;
  cur: string;
  cap: number;
  desc: string;
  b: PlanBucket[];
  /** Last saved, ms. */
  ts: number;
  /** An AI suggestion was taken over. */
  ai?: boolean;
}

export interface PlanBucket {
  id: string;
  n: string;
  pct: number;
}

export const capitalPlanSample = {
  id: "",
  name: "",
  type: "factory",
  cur: "EGP",
  cap: 0,
  desc: "",
  b: [{ id: "", n: "", pct: 0 }],
  ts: 0,
  "ai?": false,
} satisfies Sample<CapitalPlan>;
