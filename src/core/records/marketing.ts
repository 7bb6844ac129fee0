import type { StoredRecord } from "./stored.ts";

/** Sales representatives, their sales and the commissions paid to them. */
export interface MarketingData {
  reps: StoredRecord[];
  sales: StoredRecord[];
  pays: StoredRecord[];
}

export const emptyMarketingData: MarketingData = { reps: [], sales: [], pays: [] };

/** Whatever was stored or restored, as three lists. */
export function normalizeMarketingData(value: unknown): MarketingData {
  const stored = (value ?? {}) as Record<string, unknown>;
  const list = (name: string) =>
    Array.isArray(stored[name]) ? (stored[name] as StoredRecord[]) : [];
  return { reps: list("reps"), sales: list("sales"), pays: list("pays") };
}
