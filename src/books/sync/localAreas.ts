import type { MergeRule } from "../merge/mergeRecords.ts";
import type { Merging } from "../storeList.ts";

/**
 * Small records that single screens keep for themselves, each under "acct.", its field and ".v1". They travel in the
 * backup text at these places among the stores.
 */
export const localAreas = {
  fs: { place: 21, merge: "ifNone" },
  fss: { place: 22, merge: "ifNone" },
  clk: { place: 23, merge: "never" },
  opt: { place: 24, merge: "never" },
  eta: { place: 25, merge: "ifNone" },
  acc: { place: 26, merge: "ifNone" },
  imp: { place: 27, merge: "ifNone" },
  dtk: { place: 29, merge: "ifNone" },
  lang: { place: 31, merge: "never" },
  usg: { place: 32, merge: "never" },
  secx: { place: 44, merge: "ifNone" },
} satisfies Record<string, { place: number; merge: Exclude<Merging, MergeRule> }>;

export type LocalArea = keyof typeof localAreas;

export const areaKey = (area: LocalArea) => `acct.${area}.v1`;
