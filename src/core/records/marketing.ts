export interface SalesRep {
  /** Starts "mr-". */
  id: string;
  name: string;
  ph: string;
  /** "pct": `rate` percent of every sale; "fix": `rate` for every sale. */
  mode: "pct" | "fix";
  rate: number;
}

export interface RepSale {
  /** Starts "ms-". */
  id: string;
  /** Id of the sales representative. */
  rep: string;
  /** dd/mm/yyyy */
  d: string;
  what: string;
  amt: number;
  /** Of the sale and of its commission. */
  cur: string;
  comm: number;
}

export interface RepPayment {
  /** Starts "mp-". */
  id: string;
  rep: string;
  /** dd/mm/yyyy */
  d: string;
  amt: number;
  cur: string;
  n: string;
}

/** Sales representatives, their sales and the commissions paid to them; sales and payments newest first. */
export interface MarketingData {
  reps: SalesRep[];
  sales: RepSale[];
  pays: RepPayment[];
}

export const emptyMarketingData: MarketingData = { reps: [], sales: [], pays: [] };

/** Whatever was stored or restored, as three lists. */
export function normalizeMarketingData(value: unknown): MarketingData {
  const stored = (value ?? {}) as Record<string, unknown>;
  const list = <T>(name: string) => (Array.isArray(stored[name]) ? (stored[name] as T[]) : []);
  return { reps: list("reps"), sales: list("sales"), pays: list("pays") };
}
