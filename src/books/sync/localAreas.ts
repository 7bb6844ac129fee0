/**
 * Small records that single screens keep for themselves, each under "acct.", its field and ".v1". They travel in the
 * backup text at these places among the stores.
 */
export const localAreas = {
  fs: 21,
  fss: 22,
  clk: 23,
  opt: 24,
  eta: 25,
  acc: 26,
  imp: 27,
  dtk: 29,
  lang: 31,
  usg: 32,
  secx: 44,
} as const;

export type LocalArea = keyof typeof localAreas;

export const areaKey = (area: LocalArea) => `acct.${area}.v1`;
