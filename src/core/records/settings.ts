import { completeRecord, type Sample, shapeOf } from "./complete.ts";
import { type LogisticsData, logisticsSample } from "./logistics.ts";
import type { StoredRecord } from "./stored.ts";
import { type DevSuggestions, suggestionsSample } from "./suggestions.ts";

/** The business settings: one record, saved whole. */
export interface Settings {
  co: CompanyInfo;
  /** The user's own currencies by code. */
  cur: CustomCurrencies;
  /** Days after which a debt is overdue. */
  od: number;
  /** Currency of the logistics, tax and price-list screens. */
  dc: string;
  /** Currency that totals are told in. */
  bc: string;
  /** VAT percent of the cashier. */
  vat: number;
  /** The record went through the change to pounds as base currency. */
  m26: boolean;
  /** Photographed documents are posted without a review. */
  dp: boolean;
  wh?: Warehouse[];
  br?: Branch[];
  ct?: CollectionSettings;
  prj?: Project[];
  sg?: DevSuggestions;
  lg?: LogisticsData;
  tx?: StoredRecord;
}

export type CustomCurrencies = Record<string, { n?: string; s?: string }>;

/** Printed on top of documents; `tax` is the tax or register number, `note` stands under them. */
export interface CompanyInfo {
  name: string;
  phone: string;
  addr: string;
  tax: string;
  note: string;
}

export interface Warehouse {
  id: string;
  name: string;
  br?: string;
}

export interface Branch {
  id: string;
  name: string;
}

export interface CollectionSettings {
  /** Days after the last invoice; the second map holds a party's own term, the third its own date text. */
  def: number;
  per: Record<string, number>;
  ov: Record<string, string>;
  on?: boolean;
  /** The user typed `def`, so dates worked out from it count as agreed. */
  dok?: boolean;
  /** By party: muted, snoozed until a date text, balance acknowledged as collected. */
  no?: Record<string, boolean>;
  sn?: Record<string, string>;
  ok?: Record<string, number>;
  /** Contact log, newest first. */
  lg?: { c: string; n: string; t: number; k: string; tn: string }[];
  /** The user's own reminder texts by tone. */
  tpl?: Partial<Record<"f" | "o" | "s", string>>;
}

export interface Project {
  id: string;
  name: string;
  cur: string;
  budget: number;
  d: string;
  items: ProjectItem[];
  /** In charge. */
  own?: string;
  /** Delivery, "yyyy-mm-dd". */
  dl?: string;
  /** Progress in percent, while there are no tasks. */
  pr?: number;
  c?: number;
  sp0?: number;
  ts?: ProjectTask[];
}

/** A part of the budget, spent by the lines linked to it. */
export interface ProjectItem {
  id: string;
  n: string;
  b: number;
  l: ProjectLink[];
}

/** A line of a cash box ("c") or of a supplier's account ("p"). It holds no amount: that is read from the line. */
export interface ProjectLink {
  id: string;
  k: "c" | "p";
  ref: string;
  eid: string;
}

export interface ProjectTask {
  id: string;
  t: string;
  own: string;
  due: string;
  pr: number;
  dn: boolean;
  u: number;
}

const emptyCompany: CompanyInfo = { name: "", phone: "", addr: "", tax: "", note: "" };

export const defaultSettings: Settings = {
  co: emptyCompany,
  cur: {},
  od: 30,
  dc: "EGP",
  bc: "EGP",
  vat: 14,
  m26: true,
  dp: true,
};

export const defaultCollectionSettings: CollectionSettings = { def: 30, per: {}, ov: {} };

/** Built in and never stored. */
export const mainWarehouse: Warehouse = { id: "main", name: "المخزن الرئيسي" };

/** Goods between two warehouses lie here. The first sending stores it among the user's own. */
export const inTransitWarehouse: Warehouse = { id: "wtransit", name: "في الطريق" };

const settingsShape = shapeOf({
  ...defaultSettings,
  cur: { "*": { "n?": "", "s?": "" } },
  "wh?": [{ id: "", name: "", "br?": "" }],
  "br?": [{ id: "", name: "" }],
  "ct?": {
    def: defaultCollectionSettings.def,
    per: { "*": 0 },
    ov: { "*": "" },
    "no?": {},
    "sn?": { "*": "" },
    "ok?": { "*": 0 },
    "lg?": [{ c: "", n: "", t: 0, k: "", tn: "" }],
    "tpl?": { "*": "" },
  },
  "prj?": [
    {
      id: "",
      name: "",
      cur: "EGP",
      budget: 0,
      d: "",
      items: [{ id: "", n: "", b: 0, l: [{ id: "", k: "c", ref: "", eid: "" }] }],
      "own?": "",
      "dl?": "",
      "pr?": 0,
      "c?": 0,
      "sp0?": 0,
      "ts?": [{ id: "", t: "", own: "", due: "", pr: 0, dn: false, u: 0 }],
    },
  ],
  "sg?": suggestionsSample,
  "lg?": logisticsSample,
  "tx?": {},
} satisfies Sample<Settings>);

const normalized = new WeakMap<object, Settings>();

/**
 * The stored settings over the defaults, every part of its type: they come from other devices and versions too. The same
 * stored record gives the same result object.
 */
export function normalizeSettings(stored: Partial<Settings> | null | undefined): Settings {
  if (!stored) return defaultSettings;
  let settings = normalized.get(stored);
  if (!settings) {
    settings = completeRecord(stored, settingsShape, "set") as Settings;
    // Records from before the change held another base currency without the user having chosen it.
    if (stored.m26 !== true) settings = { ...settings, bc: "EGP", dc: "EGP", m26: true };
    normalized.set(stored, settings);
  }
  return settings;
}
