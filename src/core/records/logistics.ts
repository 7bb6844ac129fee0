import type { Sample } from "./complete.ts";

/** The transport book. Amounts are the texts as typed, in the settings' document currency. */
export interface LogisticsData {
  veh?: Vehicle[];
  drv?: Driver[];
  /** Newest first. */
  trips?: Trip[];
}

export interface Vehicle {
  id: string;
  n: string;
  /** Plate; kind or load capacity. */
  pl: string;
  t: string;
}

export interface Driver {
  id: string;
  n: string;
  ph: string;
}

export interface Trip {
  id: string;
  /** "yyyy-mm-dd" or empty. */
  d: string;
  /** Vehicle and driver ids; empty for none. */
  veh: string;
  drv: string;
  /** Loaded here, delivered there. */
  fr: string;
  to: string;
  /** Cargo and customer. */
  cg: string;
  cu: string;
  /** Fare, then the costs: fuel, driver's pay, tolls and fines, others. */
  rev: string;
  fuel: string;
  dp: string;
  tl: string;
  ot: string;
  st: string;
  note: string;
}

export const emptyTrip: Omit<Trip, "id"> = {
  d: "",
  veh: "",
  drv: "",
  fr: "",
  to: "",
  cg: "",
  cu: "",
  rev: "",
  fuel: "",
  dp: "",
  tl: "",
  ot: "",
  st: "مخططة",
  note: "",
};

export const logisticsSample = {
  "veh?": [{ id: "", n: "", pl: "", t: "" }],
  "drv?": [{ id: "", n: "", ph: "" }],
  "trips?": [{ id: "", ...emptyTrip }],
} satisfies Sample<LogisticsData>;
