/** A due: what is to be collected from a party, or paid to it, on a day. */
export interface Due {
  id: string;
  /** Party id. */
  party: string;
  dir: "in" | "out";
  amt: number;
  cur: string;
  /** Date text. */
  due: string;
  note: string;
  /** Pending or done. */
  st: "p" | "d";
  ts: number;
  /** Ledger entry or document it came from. */
  ref?: string;
  /** Time of day, HH:MM. */
  tm?: string;
  /** Minutes of warning before it. */
  pre?: number;
  /** Last WhatsApp reminder, ms. */
  wa?: number;
  /** Its completion was also posted to the party's account. */
  posted?: boolean;
  /** Instalment plan. */
  plan?: string;
  /** Contacts, the oldest first: time, kind, and the note or new date that goes with it. */
  log?: { t: number; k: string; x?: string }[];
}

/** What the due sub-form holds while it is typed. */
export interface DueForm {
  on: boolean;
  d: string;
  tm: string;
  pre: number;
  amt: string;
  ph: string;
}

/** What a due sub-form asks for, checked and read. */
export interface DueRequest {
  d: string;
  tm: string;
  pre: number;
  amt: number;
  ph: string;
}

export const emptyDueForm: DueForm = { on: false, d: "", tm: "", pre: 0, amt: "", ph: "" };
